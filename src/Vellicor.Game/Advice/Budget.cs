namespace Vellicor.Game;

/// <summary>What marks may lead to spending on something. What helps most is saved for: the boots first, then the next star, for which no gear makes up.</summary>
public readonly record struct Budget(long Gold, long Jewels)
{
    public static Budget ForStars => new(DataManager.Instance.GetAssetAmount(eAssetType.Gold),
        Math.Max(0, DataManager.Instance.GetAssetAmount(eAssetType.Jewel) - ArtifactUI.SavedJewels));

    public static Budget ForGear => ForStars with { Gold = Math.Max(0, ForStars.Gold - GoldForStar) };

    static long GoldForStar => DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse)
        .FindAll(hero => !hero.IsHeroMaxGrade()).Select(hero => hero.GetPromotionAmount()).DefaultIfEmpty().Min();

    public static Budget operator /(Budget budget, int part) => new(budget.Gold / part, budget.Jewels / part);
}
