namespace Vellicor.Game;

/// <summary>Marks the way to a larger party, as long as it costs nothing, and to a stronger one.</summary>
public sealed partial class HeroUI
{
    static UserCharacterData Heroes => DataManager.Instance.userData.userCharacterData;

    static bool HasPlace => Heroes.GetAllocatedCharacterList(Formation.InUse).Count < Formation.Places;

    /// <summary>Somebody owned stands beside a free place.</summary>
    internal static bool HasNewHero => HasPlace
        && Heroes.GetPurchasedCharacterList(sort: false, Formation.InUse).Count > Heroes.GetAllocatedCharacterList(Formation.InUse).Count;

    /// <summary>Somebody would join without a price, and the party has room.</summary>
    internal static bool HasFreeHero => Heroes.GetAllPurchasedCharacterList(sort: false).Count < Formation.Places
        && Heroes.GetCharacterList().Exists(AllHeroList.IsFree);

    public bool HasMark() => HasNewHero || HasFreeHero || DataManager.Instance.userData.IsRebirthDue || HeroLevelPowerUp.IsDue
        || heroList.Exists(item => item.hero.IsGrowthDue);

    public void ShowMarked()
    {
        if (heroList.Find(item => item.hero.IsGrowthDue) is { } due)
            list.ScrollTo(due.Object);
    }
}
