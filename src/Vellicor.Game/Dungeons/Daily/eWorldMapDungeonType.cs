namespace Vellicor.Game;

/// <summary>The dungeons that can be entered once a day.</summary>
public enum eWorldMapDungeonType
{
    InfinityDungeon = 0,
    MaterialDungeon = 1,
    BasementDungeon = 2,
}
