namespace Vellicor.Game;

/// <summary>What marks may lead to spending on something. What helps most is saved for: the boots first, then the gold for the next star, for which no gear makes up.</summary>
public readonly record struct Budget(long Gold, long Jewels)
{
    static Budget Owned => new(DataManager.Instance.GetAssetAmount(eAssetType.Gold), DataManager.Instance.GetAssetAmount(eAssetType.Jewel));

    public static Budget ForPromotion => Owned.Without(new(0, ArtifactUI.SavedJewels));

    /// <summary>Next to nothing may go all the same: who saves for days would stand still, beside promotions for ten jewels.</summary>
    public static Budget ForGear
    {
        get
        {
            Budget free = ForPromotion.Without(new(GoldForStar, 0)), small = Owned / 50;
            return new(Math.Max(free.Gold, small.Gold), Math.Max(free.Jewels, small.Jewels));
        }
    }

    static long GoldForStar => DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse)
        .FindAll(hero => !hero.IsHeroMaxGrade()).Select(hero => hero.GetPromotionAmount()).DefaultIfEmpty().Min();

    public static Budget operator /(Budget budget, int part) => new(budget.Gold / part, budget.Jewels / part);

    Budget Without(Budget saved) => new(Math.Max(0, Gold - saved.Gold), Math.Max(0, Jewels - saved.Jewels));
}
