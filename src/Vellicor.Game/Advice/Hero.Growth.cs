namespace Vellicor.Game;

/// <summary>
/// This part of the class decides whether a red dot tells the player that the hero can be made stronger now. Only heroes in the party get such a dot.
/// </summary>
public sealed partial class Hero
{
    public bool IsInParty => GetUnitPosition(Formation.InUse) != eUnitPosition.None;

    /// <summary>
    /// Whether the hero should get a star, better base stats, reinforce levels or skill levels. Gear isn't included; <see cref="IsGearDue"/> tells about it.
    /// </summary>
    public bool IsGrowthDue => IsPromotionDue
        || IsMaxStatDue
        || Array.Exists(HeroInfoUI.ReinforceSteps, IsReinforcingDue)
        || GetSkillList().Exists(skill => skill.IsLevelUpDue);

    /// <summary>Whether the hero should get the next star now: the hero is in the party, and the player can pay the price and get the materials.</summary>
    public bool IsPromotionDue => IsInParty && !IsHeroMaxGrade() && ItemShop.CanObtainAll(GetPromotionMaterials(), Budget.ForPromotion, GetPromotionPrice());

    /// <summary>
    /// Whether the hero has all stars, and the player can pay the jewels that raise the hero's base stats to those of the most expensive heroes. The stars come
    /// first, because they help more.
    /// </summary>
    public bool IsMaxStatDue
    {
        get
        {
            if (!IsInParty || !IsHeroMaxGrade())
                return false;
            int price = GetMaxStatPrice();
            return price > 0 && price <= Budget.ForPromotion.Jewels;
        }
    }

    /// <summary>
    /// Whether red dots tell the player to improve the hero's gear: to put on better pieces from the bag, or to upgrade a piece that the hero wears.
    /// </summary>
    public bool IsGearDue =>
        Advisor.Instance.ShouldEquipBetterGear(this) || Array.Exists(GetWornItems(), worn => Advisor.Instance.IsMarkedForUpgrade(worn as ItemInfo));

    /// <summary>
    /// Whether a red dot tells the player to reinforce the hero by this number of levels. The player must have enough rebirth points to reinforce all heroes in
    /// the party that have as many reinforce levels or fewer, so that all of them grow evenly.
    /// </summary>
    public bool IsReinforcingDue(int levels)
    {
        if (!IsInParty)
            return false;
        long rebirthPoints = DataManager.Instance.GetAssetAmount(eAssetType.RebirthPoint);
        long priceInRebirthPoints = GetReinforcePrice(levels);
        if (rebirthPoints < priceInRebirthPoints)
            return false;

        const float minStrengthGain = 1f / Advisor.UpgradeGainDivisor;
        bool isWorthwhile = GetStrengthGain(levels, addedPower: 0) >= minStrengthGain;
        if (!isWorthwhile)
            return false;

        List<Hero> party = userData!.heroData.GetAllocatedHeroList(Formation.InUse);
        int heroesUpToThisLevel = party.Count(hero => hero.reinforceLevel <= reinforceLevel);
        long priceForAllOfThem = priceInRebirthPoints * heroesUpToThisLevel;
        return rebirthPoints >= priceForAllOfThem;
    }

    /// <summary>The ratio by which reinforce levels and "Power" would raise the hero's strength: 0.1 stands for 10 %.</summary>
    /// <param name="addedPower">Levels of "Power", which the player buys for all heroes.</param>
    public float GetStrengthGain(int addedReinforceLevels, int addedPower) =>
        GetStrengthGain(CombatStats.GetStatsWithoutGear(this, addedReinforceLevels, addedPower));

    /// <summary>The ratio by which the hero would be stronger with the stats of a copy and the same gear: 0.1 stands for 10 %.</summary>
    public float GetStrengthGain(Hero improvedCopy) => GetStrengthGain(CombatStats.GetStatsWithoutGear(improvedCopy));

    float GetStrengthGain(CombatStats newStatsWithoutGear)
    {
        var outfit = new Outfit(this, CombatStats.GetStats);
        CombatStats addedStats = newStatsWithoutGear - CombatStats.GetStatsWithoutGear(this);
        return outfit.GetGain(addedStats) / outfit.Strength;
    }
}
