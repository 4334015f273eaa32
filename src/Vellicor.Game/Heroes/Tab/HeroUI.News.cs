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

    /// <summary>Who joins without a price while the party has room, if possible one of a new job.</summary>
    static UserCharacterInfo? FreeHero
    {
        get
        {
            List<UserCharacterInfo> owned = Heroes.GetAllPurchasedCharacterList(sort: false);
            return owned.Count >= Formation.Places ? null : Heroes.GetAllCharacterList().Where(hero => !hero.purchased && hero.GetAmountForPurchase() == 0)
                .MinBy(hero => owned.Exists(other => other.GetJob() == hero.GetJob()));
        }
    }

    public bool HasNews() => HasNewHero || FreeHero is not null;

    /// <summary>The missions teach both first.</summary>
    void BuildMarks()
    {
        (freeHeroMark, newHeroMark) = (AddMark(allHeroButton), AddMark(formationButton));

        static Badge AddMark(KitButton button)
        {
            Badge mark = Kit.Badge(button.Object, new(button.Size.X, 0f));
            mark.Show(isNew: false);
            MissionManager.Instance.LetRest(mark, until: eMissionID.ReQuestOpen);
            return mark;
        }
    }

    void UpdateMarks()
    {
        freeHeroMark.Show(isNew: FreeHero is not null);
        newHeroMark.Show(HasNewHero);
    }

    /// <summary>The catalogue opens with a hero who costs nothing.</summary>
    void OpenCatalogue()
    {
        if (FreeHero is { } hero)
            MessageBoxManager.Instance.Show(this, eMessageBoxType.AllHeroList, hero);
        else
            Open(eMessageBoxType.AllHeroList);
    }
}
