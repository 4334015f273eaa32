namespace Vellicor.Game;

/// <summary>What the guild master researches with guild points.</summary>
public enum eMasterResearchType
{
    StoreFreeGoldAmountIncrease = 0,
    AutoExtractNeedGoldDecrease = 1,
    AutoLevelUpNeedJewelDecrease = 2,
    StageGoldIncrease = 3,
    Game3xSpeedDurationIncrease = 4,
    MagicItemChangeB = 5,
    MagicItemChangeA = 6,
    DungeonTicketMaxHoldIncrease = 7,
    PvPTicketMaxHoldIncrease = 8,
    Max = 9,
}
