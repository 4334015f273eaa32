namespace Vellicor.Game;

/// <summary>What marks may lead to spending on something. What helps most is saved for: the boots first, then the next star, for which no gear makes up.</summary>
public readonly record struct Budget(long Gold, long Jewels)
{
    static Budget Owned => new(DataManager.Instance.GetAssetAmount(eAssetType.Gold), DataManager.Instance.GetAssetAmount(eAssetType.Jewel));

    public static Budget ForStars => Owned.Without(new(0, ArtifactUI.SavedJewels));

    /// <summary>Small things are bought all the same: who saves for days would stand still.</summary>
    public static Budget ForGear => ForStars.Without(new(GoldForStar, 0)) is var free && Owned / 10 is var small
        ? new(Math.Max(free.Gold, small.Gold), Math.Max(free.Jewels, small.Jewels)) : default;

    static long GoldForStar => DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse)
        .FindAll(hero => !hero.IsHeroMaxGrade()).Select(hero => hero.GetPromotionAmount()).DefaultIfEmpty().Min();

    public static Budget operator /(Budget budget, int part) => new(budget.Gold / part, budget.Jewels / part);

    Budget Without(Budget saved) => new(Math.Max(0, Gold - saved.Gold), Math.Max(0, Jewels - saved.Jewels));
}
