namespace Vellicor.Game;

/// <summary>What the player owns would make this hero clearly stronger at once. Marks lead to it, and only for those who fight.</summary>
public sealed partial class UserCharacterInfo
{
    /// <summary>What adds less than this part to the battle power can wait for more.</summary>
    public const int LeastPart = 10;

    public bool IsGrowthDue => IsPromotionDue || Array.Exists(HeroInfoUI.Steps, IsReinforcingDue);

    /// <summary>What is missing for another star can be bought.</summary>
    public bool IsPromotionDue => Fights && !IsHeroMaxGrade() && ItemShop.IsWithinReach(GetPromotionMaterials(), GetPromotionAmount(), isWorthJewels: true);

    /// <summary>The rebirth points would do for such a step of everybody who isn't further yet.</summary>
    public bool IsReinforcingDue(int levels) => Fights && DataManager.Instance.GetAssetAmount(eAssetType.RebirthPoint) is var points
        && points >= GetAmountHonorForReinforce(levels) && GetGainOfGrowth(levels, power: 0) >= 1.0 / LeastPart
        && points >= userData!.userCharacterData.GetAllocatedCharacterList(Formation.InUse)
            .Where(hero => hero.reinforceLevel <= reinforceLevel).Sum(hero => hero.GetAmountHonorForReinforce(levels));

    public bool IsGearDue => IsDressingDue || Array.Exists(GetCharacterItemList(), IsBetteringDue);

    /// <summary>Better gear lies in the bag.</summary>
    public bool IsDressingDue => Fights && InventoryManager.Instance.IsDressingDue(this);

    /// <summary>A worn piece can be raised, by levels or by grades.</summary>
    public static bool IsBetteringDue(ItemInfoClass? worn) => worn is ItemInfo item && Bettering.IsDue(item);

    /// <summary>It stands in the party.</summary>
    public bool Fights => GetUnitPosition(Formation.InUse) != eUnitPosition.None;
}
