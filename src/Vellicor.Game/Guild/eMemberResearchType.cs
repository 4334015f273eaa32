namespace Vellicor.Game;

/// <summary>The research on which the guild's members spend their time. Each kind raises one stat of the heroes in one kind of battle.</summary>
public enum eMemberResearchType
{
    StageDefence = 0,
    StageMagicDefence = 1,
    StageVitality = 2,
    StageAttack = 3,
    DungeonDefence = 4,
    DungeonMagicDefence = 5,
    DungeonVitality = 6,
    DungeonAttack = 7,
    Max = 8,
}
