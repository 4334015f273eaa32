namespace Vellicor.Game;

/// <summary>
/// Decides where the hero tab has red dots. They lead to heroes who cost nothing, to empty positions of the party, and to what makes the party stronger.
/// </summary>
public sealed partial class HeroUI
{
    static HeroData Heroes => DataManager.Instance.userData.heroData;

    static bool HasEmptyPosition => Heroes.GetAllocatedHeroList(Formation.InUse).Count < Formation.PositionCount;

    /// <summary>Whether the formation has an empty position, and the player owns a hero that could fill it.</summary>
    internal static bool HasHeroForEmptyPosition
    {
        get
        {
            if (!HasEmptyPosition)
                return false;
            int availableCount = Heroes.GetPurchasedHeroList(sort: false, Formation.InUse).Count;
            return availableCount > Heroes.GetAllocatedHeroList(Formation.InUse).Count;
        }
    }

    /// <summary>Whether the player owns fewer heroes than the formation has positions, and can get another one without paying.</summary>
    internal static bool CanGetFreeHero
    {
        get
        {
            int ownedCount = Heroes.GetAllPurchasedHeroList(sort: false).Count;
            return ownedCount < Formation.PositionCount && Heroes.GetHeroList().Exists(HeroCatalogue.IsFree);
        }
    }

    public bool HasMark() => HasHeroForEmptyPosition
        || CanGetFreeHero
        || DataManager.Instance.userData.IsRebirthDue
        || HeroLevelPowerUp.IsUpgradeDue
        || rows.Exists(row => row.hero.IsGrowthDue);

    /// <summary>Whether the party could have another fighter at once.</summary>
    public bool HasUrgentMark() => HasHeroForEmptyPosition || CanGetFreeHero;

    public void ScrollToMark()
    {
        HeroRow? markedRow = rows.Find(row => row.hero.IsGrowthDue);
        if (markedRow is not null)
            listPanel.ScrollTo(markedRow.Object);
    }
}
