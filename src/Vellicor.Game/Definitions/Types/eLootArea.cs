/*
 * Names places where loot is found, with the same values as eLootWhere.
 */
namespace Vellicor.Game;

public enum eLootArea
{
    All = 0,
    WorldMapDungeon = 1,
    Raid = 2,
}
