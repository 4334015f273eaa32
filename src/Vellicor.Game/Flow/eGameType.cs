namespace Vellicor.Game;

/// <summary>The kinds of battles.</summary>
public enum eGameType
{
    /// <summary>A stage of the ladder. Also the value while no battle is running.</summary>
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
