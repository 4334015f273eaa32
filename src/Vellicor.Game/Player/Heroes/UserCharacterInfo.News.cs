namespace Vellicor.Game;

/// <summary>What the player owns would make this hero clearly stronger at once. Marks lead to it, and only for those who fight.</summary>
public sealed partial class UserCharacterInfo
{
    /// <summary>Points that add less than this part of what was spent before can wait for more, and so can gear that adds less to the battle power.</summary>
    public const int LeastPart = 10;

    public bool IsGrowthDue => IsPromotionDue || IsReinforcingDue(levels: 1);

    public bool IsPromotionDue => Fights && CanBePromoted;

    /// <summary>The rebirth points would do for such a step of everybody.</summary>
    public bool IsReinforcingDue(int levels) => Fights && DataManager.Instance.GetAssetAmount(eAssetType.RebirthPoint) is var points
        && points >= Formation.Places * GetAmountHonorForReinforce(levels) && points >= GetTotalAmountHonorForRefund() / LeastPart;

    public bool IsGearDue => IsDressingDue || Array.Exists(GetCharacterItemList(), IsBetteringDue);

    /// <summary>Better gear lies in the bag.</summary>
    public bool IsDressingDue => Fights && InventoryManager.Instance.GetGainOfDressing(this) >= 1.0 / LeastPart;

    /// <summary>A worn piece can be raised, by a level or by a grade.</summary>
    public static bool IsBetteringDue(ItemInfoClass? worn) => worn is ItemInfo item && (Reinforcing.IsDue(item) || Upgrading.IsDue(item));

    /// <summary>It stands in the party.</summary>
    public bool Fights => GetUnitPosition(Formation.InUse) != eUnitPosition.None;
}
