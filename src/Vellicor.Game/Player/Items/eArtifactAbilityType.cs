namespace Vellicor.Game;

/// <summary>The abilities of artifacts. An artifact's ability has the artifact's number plus 1.</summary>
public enum eArtifactAbilityType
{
    None = 0,
    HPRecoveryWhenStageClear = 1,
    DeadHeroHPRecoveryWhenStageClear = 2,
    GameSpeedUpDurationIncrease = 3,
    QuestRewardIncrease = 4,
    QuestOpenCostDecrease = 5,
    SilverDropRateIncrease = 6,
    MeleeAttackIncrease = 7,
    RangeAttackIncrease = 8,
    MageAttackIncrease = 9,
    StageJump = 10,
    WorldMapDungeonTimer = 11,
    GoldenFishingNeedle = 12,
    MagesHand = 13,
    HerosBook = 14,
}
