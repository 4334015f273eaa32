/*
 * Decides how EventInfoClass.eventValue reads: for Reinforce, the item's level before it.
 */
namespace Vellicor.Protocol;

public enum eEventType
{
    Reinforce = 0,
    StageClear = 1,
    ItemGet = 2,
    Rebirth = 3,
    Dungeon = 4,
    WorldMapDungeon = 5,
}
