namespace Vellicor.Game;

/// <summary>
/// The gold and jewels that the game advises the player to spend. A red dot on a button recommends an upgrade only if the budget covers its price. The rest is
/// saved: first the jewels for the artifact "Swift Boots", then the gold for the next promotion, because no gear makes up for a missing star.
/// </summary>
public readonly record struct Budget(long Gold, long Jewels)
{
    /// <summary>
    /// The budget for gear is at least the player's gold and jewels divided by this number. Without this minimum, a player who saves for a promotion couldn't
    /// buy even the cheapest upgrade.
    /// </summary>
    const int GearDivisor = 50;

    /// <summary>The budget for promotions: all gold, and the jewels that aren't saved for the artifact "Swift Boots".</summary>
    public static Budget ForPromotion => Owned.GetRest(new Budget(Gold: 0, ArtifactUI.JewelsSavedForBoots));

    /// <summary>The budget for gear: what is left once the gold for the next promotion has been saved, or a small part of everything if that is more.</summary>
    public static Budget ForGear
    {
        get
        {
            Budget rest = ForPromotion.GetRest(new Budget(GoldForNextPromotion, Jewels: 0));
            Budget minimum = Owned / GearDivisor;
            return new Budget(Math.Max(rest.Gold, minimum.Gold), Math.Max(rest.Jewels, minimum.Jewels));
        }
    }

    static Budget Owned => new(DataManager.Instance.GetAssetAmount(eAssetType.Gold), DataManager.Instance.GetAssetAmount(eAssetType.Jewel));

    /// <summary>The gold for the cheapest promotion in the party, or 0 once all heroes have the highest grade.</summary>
    static long GoldForNextPromotion
    {
        get
        {
            List<Hero> party = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
            return party.FindAll(hero => !hero.IsHeroMaxGrade()).Select(hero => hero.GetPromotionPrice()).DefaultIfEmpty().Min();
        }
    }

    public static Budget operator /(Budget budget, int divisor) => new(budget.Gold / divisor, budget.Jewels / divisor);

    Budget GetRest(Budget saved) => new(Math.Max(0, Gold - saved.Gold), Math.Max(0, Jewels - saved.Jewels));
}
