namespace Vellicor.Protocol;

/// <summary>
/// What a reward or a price can consist of. The save has an amount for each of the types before Max. The types after Max are only given or sold.
/// </summary>
public enum eAssetType
{
    Jewel = 0,
    Gold = 1,
    Silver = 2,
    RebirthPoint = 3,
    DungeonTicket = 4,
    PvPTicket = 5,
    HonorPoint = 6,
    ResetTicket = 7,
    Max = 8,
    Item = 9,
    Speed = 10,
    Speed3X = 11,
    Cash = 12,
    Character = 13,
    Package = 14,
    RandomBox = 15,
    StageJump = 16,
    GoldBuff = 17,
    IslandShield = 18,
    IslandTicket = 19,
    IslandParticipantCancelTicket = 20,
}
