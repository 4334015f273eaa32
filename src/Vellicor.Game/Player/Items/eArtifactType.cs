namespace Vellicor.Game;

/// <summary>The artifacts. A player can own one of each.</summary>
public enum eArtifactType
{
    AncientScroll = 0,
    ReviveBook = 1,
    MagicTimer = 2,
    PiggyBank = 3,
    RuneScroll = 4,
    SilverDrop = 5,
    AncientSword = 6,
    AncientBow = 7,
    AncientStaff = 8,
    StageJump = 9,
    WorldMapDungeonTimer = 10,
    GoldenFishingNeedle = 11,
    MagesHand = 12,
    HerosBook = 13,
    Max = 14,
}
