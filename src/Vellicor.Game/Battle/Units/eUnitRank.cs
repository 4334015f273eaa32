namespace Vellicor.Game;

/// <summary>The rank of a unit, which decides its stats, its skills and its size.</summary>
public enum eUnitRank
{
    Normal = 0,
    Elite = 1,
    StageBoss = 2,
    DungeonBoss = 3,
    InfinityDungeonBoss = 4,
    /// <summary>A hero of the player or of anybody else.</summary>
    Hero = 5,
    WorldMapDungeonBoss = 6,
    WorldBoss = 7,
    MaterialEnemy = 8,
    RaidBoss = 9,
}
