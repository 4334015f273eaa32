/*
 * Mirrors eLootArea in names and numbers, but needs a cast to convert.
 */
namespace Vellicor.Game;

public enum eLootWhere
{
    All = 0,
    WorldMapDungeon = 1,
    Raid = 2,
}
