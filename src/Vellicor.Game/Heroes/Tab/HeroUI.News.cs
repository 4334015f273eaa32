namespace Vellicor.Game;

/// <summary>Marks the way to a larger party, as long as it costs nothing.</summary>
public sealed partial class HeroUI
{
    const int NewsInterval = 60;

    Badge freeHeroMark = null!, newHeroMark = null!;    // bound by BuildMarks

    static UserCharacterData Heroes => DataManager.Instance.userData.userCharacterData;

    static bool HasPlace => Heroes.GetAllocatedCharacterList(Formation.InUse).Count < Formation.Places;

    /// <summary>Somebody owned stands beside a free place.</summary>
    static bool HasNewHero => HasPlace
        && Heroes.GetPurchasedCharacterList(sort: false, Formation.InUse).Count > Heroes.GetAllocatedCharacterList(Formation.InUse).Count;

    /// <summary>Somebody would join without a price, and the party has room.</summary>
    internal static bool HasFreeHero => Heroes.GetAllPurchasedCharacterList(sort: false).Count < Formation.Places
        && Heroes.GetCharacterList().Exists(hero => !hero.purchased && hero.GetAmountForPurchase() == 0);

    public bool HasNews() => HasNewHero || HasFreeHero;

    void BuildMarks()
    {
        (freeHeroMark, newHeroMark) = (AddMark(allHeroButton), AddMark(formationButton));

        static Badge AddMark(KitButton button)
        {
            Badge mark = Kit.Badge(button.Object, new(button.Size.X, 0f));
            mark.Show(isNew: false);
            return mark;
        }
    }

    void UpdateMarks()
    {
        freeHeroMark.Show(HasFreeHero);
        newHeroMark.Show(HasNewHero);
    }
}
