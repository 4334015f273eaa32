namespace Vellicor.Game;

/// <summary>
/// The list of the party's heroes. One of them is selected, and also marked on the battlefield, in the damage meter and at the skill buttons.
/// </summary>
public sealed partial class HeroUI
{
    readonly List<HeroRow> rows = [];

    /// <summary>Whether heroes of other players fight beside the player's own. Only the player's own ones can be selected then.</summary>
    static bool IsBattleWithOtherPlayers => GameManager.Instance.Kind.Has(eBattleTrait.WithGuildMembers);

    /// <summary>Called when the formation may have changed. Builds the list anew, and selects the first hero.</summary>
    public void UpdateHeroList()
    {
        damageMeter.Init();
        rows.Clear();
        listPanel.Clear();
        foreach (Hero hero in Heroes.GetAllocatedHeroList(Formation.InUse))
            rows.Add(HeroRow.Build(listPanel.Content, hero));
        ScrollListToTop();
        if (rows.Count > 0)
            SelectRow(rows[0]);
        ShowMissionArrow();
    }

    /// <summary>Selects a hero in the list, and shows the hero's skills below the battlefield.</summary>
    /// <param name="opensPageIfSelected">
    /// Whether the hero's page opens if this hero has already been selected. It never opens while the list of heroes is shown.
    /// </param>
    public void SelectRow(HeroRow row, bool opensPageIfSelected = true)
    {
        if (!row.IsSelected() || IsBattleWithOtherPlayers)
        {
            SelectAndShowSkills(row);
            return;
        }

        if (opensPageIfSelected && !IsListShown())
            OpenHeroPage(row.hero);
    }

    void SelectAndShowSkills(HeroRow row)
    {
        DeselectAllHeroes();
        row.SetSelected(true);
        skillUI.SetHero(row.hero);
    }

    void OpenHeroPage(Hero hero)
    {
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        ShowHeroInfo(hero);
    }

    /// <summary>Selects a hero that the player has touched on the battlefield or in the damage meter.</summary>
    /// <param name="opensPageIfSelected">
    /// Whether the hero's page opens if this hero has already been selected. It never opens while the list of heroes is shown.
    /// </param>
    public void SelectHero(Hero hero, bool opensPageIfSelected)
    {
        if (!CanBeSelected(hero))
            return;

        HeroRow? row = FindRow(hero);
        if (row is null)
            skillUI.SetHero(hero);    // heroes of the islands' team, which the list doesn't contain
        else
            SelectRow(row, opensPageIfSelected);
        damageMeter.SetSelect(hero);
    }

    HeroRow? FindRow(Hero hero) => rows.Find(row => row.hero == hero);

    bool CanBeSelected(Hero hero)
    {
        bool isOwnHero = hero.userNo == DataManager.GetUserNo();
        if (IsBattleWithOtherPlayers && !isOwnHero)
            return false;

        bool isFighting = UnitManager.Instance.GetUnitOf(hero) is not null;
        return isFighting || FindRow(hero) is not null;
    }

    /// <summary>Selects the first hero of the list, because the arrow for some missions points at the selected hero.</summary>
    public void SelectFirstHero()
    {
        if (rows.Count == 0)
            return;
        SelectRow(rows[0]);
        damageMeter.SetSelect(rows[0].hero);
    }

    public Hero? GetSelectedHero() => GetSelectedRow()?.hero;
    public HeroRow? GetSelectedRow() => rows.Find(row => row.IsSelected());

    /// <summary>
    /// The row at which the arrow points during the mission for a promotion. If the hero to promote isn't in the party, this is the selected row, because the
    /// page of the selected hero leads to all other heroes.
    /// </summary>
    HeroRow? GetRowToPromote()
    {
        HeroRow? selectedRow = GetSelectedRow();
        if (selectedRow is null)
            return null;
        Hero heroToPromote = Heroes.GetHeroToPromote(selectedRow.hero);
        return rows.Find(row => row.hero == heroToPromote) ?? selectedRow;
    }

    public void DeselectAllHeroes()
    {
        foreach (HeroRow row in rows)
            row.SetSelected(false);
    }

    /// <summary>Updates what all rows show. Called when heroes have become stronger, or when an artifact has raised their highest level.</summary>
    public void UpdateRows()
    {
        foreach (HeroRow row in rows)
            row.UpdateCardAndButtons();
    }

    void ScrollListToTop()
    {
        listPanel.Reposition();
        listPanel.Scroll.ResetView();
    }
}
