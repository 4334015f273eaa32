namespace Vellicor.Game;

/// <summary>What the guild's members research with their time.</summary>
public enum eUserResearchType
{
    StageDefence = 0,
    StageMDefence = 1,
    StageVitality = 2,
    StageAttack = 3,
    DungeonDefence = 4,
    DungeonMDefence = 5,
    DungeonVitality = 6,
    DungeonAttack = 7,
    Max = 8,
}
