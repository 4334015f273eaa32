namespace Vellicor.Game;

/// <summary>What the player owns would make this hero clearly stronger at once. Marks lead to it, and only for those who fight.</summary>
public sealed partial class UserCharacterInfo
{
    /// <summary>It stands in the party.</summary>
    public bool IsInParty => GetUnitPosition(Formation.InUse) != eUnitPosition.None;

    public bool IsGrowthDue => IsPromotionDue || IsMaxStatDue || Array.Exists(HeroInfoUI.Steps, IsReinforcingDue) || GetSkillList().Exists(skill => skill.IsLevelUpDue);

    /// <summary>What is missing for another star can be bought.</summary>
    public bool IsPromotionDue => IsInParty && !IsHeroMaxGrade() && ItemShop.IsWithinReach(GetPromotionMaterials(), Budget.ForPromotion, GetPromotionAmount());

    /// <summary>Better base stats can be paid. Stars help more, and come first.</summary>
    public bool IsMaxStatDue => IsInParty && IsHeroMaxGrade() && GetAmountForMaxStat() is > 0 and var price && price <= Budget.ForPromotion.Jewels;

    /// <summary>The rebirth points would do for such a step of everybody who isn't further yet.</summary>
    public bool IsReinforcingDue(int levels) => IsInParty && DataManager.Instance.GetAssetAmount(eAssetType.RebirthPoint) is var points
        && points >= GetAmountHonorForReinforce(levels) && GetStrengthGain(levels, power: 0) >= 1f / Advisor.UpgradeGainDivisor
        && points >= GetAmountHonorForReinforce(levels)
            * userData!.userCharacterData.GetAllocatedCharacterList(Formation.InUse).Count(hero => hero.reinforceLevel <= reinforceLevel);

    /// <summary>What so many reinforcements and so much power more add to the strength, as a share.</summary>
    public float GetStrengthGain(int reinforcements, int power)
    {
        Outfit now = new(this, CombatStats.GetStats);
        return now.GetGain(CombatStats.GetStats(this, reinforcements, power) - CombatStats.GetStats(this)) / now.Strength;
    }

    public bool IsGearDue => Advisor.Instance.ShouldEquipBetterGear(this) || Array.Exists(GetCharacterItemList(), worn => Advisor.Instance.IsMarkedForUpgrade(worn as ItemInfo));
}
