namespace Vellicor.Game;

/// <summary>The research that the guild's master raises with guild points.</summary>
public enum eMasterResearchType
{
    StoreFreeGoldAmountIncrease = 0,
    AutoExtractNeedGoldDecrease = 1,
    AutoLevelUpNeedJewelDecrease = 2,
    StageGoldIncrease = 3,

    /// <summary>Lengthens the time for which the player gets triple game speed for free.</summary>
    Game3xSpeedDurationIncrease = 4,

    QualityAChanceIncrease = 5,

    QualityBChanceIncrease = 6,
    DungeonTicketMaxHoldIncrease = 7,
    PvPTicketMaxHoldIncrease = 8,
    Max = 9,
}
