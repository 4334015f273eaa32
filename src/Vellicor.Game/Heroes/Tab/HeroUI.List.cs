namespace Vellicor.Game;

/// <summary>
/// The list of the party's heroes. One of them is selected, and also marked on the battlefield, in the damage meter and at the skill buttons.
/// </summary>
public sealed partial class HeroUI
{
    readonly List<HeroItem> heroList = [];

    /// <summary>Whether heroes of other players fight beside the player's own. Only the player's own ones can be selected then.</summary>
    static bool IsBattleWithOtherPlayers => GameManager.Instance.Kind.Has(eBattleTrait.WithGuildMembers);

    /// <summary>Called when the formation has changed. Builds the list anew, and selects the first hero.</summary>
    public void UpdateHeroList()
    {
        dpsUI.Init();
        heroList.Clear();
        list.Clear();
        foreach (UserCharacterInfo hero in Heroes.GetAllocatedCharacterList(Formation.InUse))
            heroList.Add(HeroItem.Build(list.Content, hero));
        ResetView();
        if (heroList.Count > 0)
            SetSelect(heroList[0], justSelect: false);
        ShowQuestArrow();
    }

    /// <summary>Selects a hero in the list, and shows the hero's skills below the battlefield.</summary>
    /// <param name="justSelect">If false, selecting the same hero once more opens the hero's page, unless the list is shown.</param>
    public void SetSelect(HeroItem item, bool justSelect)
    {
        bool canOpenHeroPages = !IsBattleWithOtherPlayers;
        bool isSelectedOnceMore = item.IsSelected() && canOpenHeroPages;
        if (!isSelectedOnceMore)
            SelectAndShowSkills(item);
        else if (!justSelect && !IsShow())
            OpenHeroPage(item.hero);
    }

    void SelectAndShowSkills(HeroItem item)
    {
        ResetSelectHero();
        item.SetSelect(true);
        skillUI.SetHero(item.hero);
    }

    void OpenHeroPage(UserCharacterInfo hero)
    {
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        ShowHeroInfo(hero);
    }

    /// <summary>Selects a hero that the player has touched on the battlefield or in the damage meter.</summary>
    /// <param name="justSelect">If false, selecting the same hero once more opens the hero's page, unless the list is shown.</param>
    /// <param name="setSelect">If false, marks the hero only in the damage meter.</param>
    public void SetSelect(UserCharacterInfo hero, bool justSelect, bool setSelect)
    {
        bool isOwnHero = hero.userNo == DataManager.GetUserNo();
        if (IsBattleWithOtherPlayers && !isOwnHero)
            return;

        HeroItem? row = heroList.Find(item => item.hero == hero);
        bool isFighting = UnitManager.Instance.GetHero(hero) is not null;
        if (row is null && !isFighting)
            return;

        bool isAlsoSelectedInList = setSelect;
        if (isAlsoSelectedInList)
            SelectInListOrShowSkills(hero, row, justSelect);
        dpsUI.SetSelect(hero);
    }

    /// <param name="row">The hero's row in the list. Null for heroes of the islands' team, which the list doesn't contain.</param>
    void SelectInListOrShowSkills(UserCharacterInfo hero, HeroItem? row, bool justSelect)
    {
        if (row is null)
            skillUI.SetHero(hero);
        else
            SetSelect(row, justSelect);
    }

    public void SetSelectFirstHero()
    {
        if (heroList.Count == 0)
            return;
        SetSelect(heroList[0], justSelect: false);
        dpsUI.SetSelect(heroList[0].hero);
    }

    public UserCharacterInfo? GetSelectedHero() => GetSelectHeroItem()?.hero;
    public HeroItem? GetSelectHeroItem() => heroList.Find(item => item.IsSelected());

    /// <summary>
    /// The row at which the arrow points during the mission for a promotion. If the hero to promote isn't in the party, this is the selected row, because the
    /// page of the selected hero leads to all other heroes.
    /// </summary>
    HeroItem? GetItemToPromote()
    {
        HeroItem? selectedItem = GetSelectHeroItem();
        if (selectedItem is null)
            return null;
        UserCharacterInfo heroToPromote = Heroes.GetHeroToPromote(selectedItem.hero);
        return heroList.Find(item => item.hero == heroToPromote) ?? selectedItem;
    }

    public void ResetSelectHero()
    {
        foreach (HeroItem item in heroList)
            item.SetSelect(false);
    }

    public void UpdateAll()
    {
        foreach (HeroItem item in heroList)
            item.UpdateInfo();
    }

    /// <summary>Called when an artifact has changed: one of them, the hero's book, raises the highest level of all heroes.</summary>
    public void UpdateHeroBook() => UpdateAll();

    public void ResetView()
    {
        list.Reposition();
        list.Scroll.ResetView();
    }
}
