namespace Vellicor.Game;

/// <summary>The kinds of battles.</summary>
public enum eGameType
{
    /// <summary>A battle of the stage ladder, or none at all.</summary>
    Stage = 0,
    PvP = 1,
    Dungeon = 2,
    WorldMapDungeon = 3,
    TestMatch = 4,
    GuildHeadHeroBattle = 5,
    GuildEliteBattle = 6,
    InfinityDungeon = 7,
    ResourcesIslandVSCom = 8,
    ResourcesIslandVsPlayer = 9,
    MaterialDungeon = 10,
    BasementDungeon = 11,
    Training = 12,
    Raid = 13,
}
