namespace Vellicor.Game;

/// <summary>Marks the way to a larger party, as long as it costs nothing, and to a stronger one.</summary>
public sealed partial class HeroUI
{
    static UserCharacterData Heroes => DataManager.Instance.userData.userCharacterData;

    static bool HasEmptySlot => Heroes.GetAllocatedCharacterList(Formation.InUse).Count < Formation.SlotCount;

    /// <summary>Somebody owned stands beside a free place.</summary>
    internal static bool HasHeroForEmptySlot => HasEmptySlot
        && Heroes.GetPurchasedCharacterList(sort: false, Formation.InUse).Count > Heroes.GetAllocatedCharacterList(Formation.InUse).Count;

    /// <summary>Somebody would join without a price, and the party has room.</summary>
    internal static bool CanGetFreeHero => Heroes.GetAllPurchasedCharacterList(sort: false).Count < Formation.SlotCount
        && Heroes.GetCharacterList().Exists(AllHeroList.IsFree);

    public bool HasMark() => HasHeroForEmptySlot || CanGetFreeHero || DataManager.Instance.userData.IsRebirthDue || HeroLevelPowerUp.IsUpgradeDue
        || heroList.Exists(item => item.hero.IsGrowthDue);

    public void ScrollToMark()
    {
        if (heroList.Find(item => item.hero.IsGrowthDue) is { } due)
            list.ScrollTo(due.Object);
    }
}
