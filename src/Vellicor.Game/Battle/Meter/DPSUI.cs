using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The damage meter in the hero tab, which shows how much damage each hero deals. Its close button leads back to the list of heroes. In battles away from the
/// stage ladder, the player leaves the battle with this button, which counts as a defeat before the battle's end.
/// </summary>
public sealed class DPSUI : SingletonComponent<DPSUI>, iTabControl
{
    const float Left = 10f, Top = 580f, Width = 700f, ListHeight = 528f;

    /// <summary>The names of the tabs, in the order of <see cref="eMeter"/>.</summary>
    static readonly string[] tabNames = ["스테이지", "PvP", "던전", "길드전"];

    readonly List<DPSRow> rows = [];

    /// <summary>The heroes on the player's side, in battles to which each member of the guild sends one hero.</summary>
    readonly List<Hero> guildAllyList = [];

    TabControl tabs = null!;    // assigned by Build
    ListPanel list = null!;
    KitButton pauseButton = null!, closeButton = null!;
    eMeter shownTab;

    static GameManager game => GameManager.Instance;
    static DPSManager dpsManager => DPSManager.Instance;

    static SceneObject Build()
    {
        const float buttonSize = TabControl.Height;
        const float buttonPitch = buttonSize + 8f;
        const float tabsWidth = Width - 3f * buttonPitch;
        const float buttonsLeft = Left + tabsWidth + 8f;

        var root = new SceneObject(nameof(DPSUI));
        DPSUI screen = root.AddComponent<DPSUI>();
        screen.tabs = Kit.Tabs(root, new Rect(Left, Top, tabsWidth, buttonSize), tabNames);
        screen.tabs.Init(screen, 0);

        Kit.SquareButton(root, new Rect(buttonsLeft, Top, buttonSize, buttonSize), "refresh", screen.OnClick_Clear, "button secondary");
        var pauseBox = new Rect(buttonsLeft + buttonPitch, Top, buttonSize, buttonSize);
        screen.pauseButton = Kit.SquareButton(root, pauseBox, "pause", screen.OnClick_Pause, "button secondary");
        var closeBox = new Rect(buttonsLeft + 2f * buttonPitch, Top, buttonSize, buttonSize);
        screen.closeButton = Kit.SquareButton(root, closeBox, "close", screen.OnClick_Close, "button close");

        var listBox = new Rect(Left, Top + buttonSize + 12f, Width, ListHeight);
        screen.list = Kit.List(root, listBox, new Vector2(Width, DPSRow.Pitch), hasBackground: false);
        screen.list.EmptyNote = Locale.Text("로그가 없습니다.");
        return root;
    }

    /// <summary>Called when the player's party may have changed. Replaces the heroes in the damage meter by those of the present party.</summary>
    public void Init()
    {
        dpsManager.RemovePlayersHeroes();
        UpdateHeroList();
    }

    public bool IsShown() => Object.IsActive;

    /// <param name="tab">The index of a tab, in the order of <see cref="eMeter"/>.</param>
    public void ShowTab(int tab)
    {
        bool hasOnlyOneTab = game.Kind.Has(eBattleTrait.HasSingleMeterTab);
        int? onlyTab = hasOnlyOneTab ? tab : null;
        tabs.ShowAllTabsOrOnly(onlyTab);
        for (int i = 0; i < tabNames.Length; i++)
        {
            // If only one tab is shown, its name depends on the battle. The other tabs get the same name, which nobody sees.
            string name = hasOnlyOneTab ? GetNameOfOnlyTab(game.GetCurrentGameType()) : tabNames[i];
            tabs.SetCaption(i, Locale.Text(name));
        }
        tabs.OpenTab(tab);
        ShowArrowBackToMission();
    }

    /// <summary>
    /// Points an arrow at the hero tab of the main menu if the player can fulfil the present mission there. A touch of this tab leads from the damage meter
    /// back to the list of heroes.
    /// </summary>
    static void ShowArrowBackToMission()
    {
        eMissionID mission = MissionManager.Instance.GetCurrentMissionID();
        if (MissionPlace.Get(mission).Menu == eMainMenu.Hero)
            MainMenu.Instance.ShowArrow(eMainMenu.Hero);
    }

    /// <summary>
    /// The name above the damage meter in a battle for which the meter shows only one tab: "Dungeon" in the material dungeon, and "Guild battle" in the
    /// guild's battles.
    /// </summary>
    static string GetNameOfOnlyTab(eGameType gameType)
    {
        eMeter fittingTab = gameType == eGameType.MaterialDungeon ? eMeter.Dungeon : eMeter.Guild;
        return tabNames[(int)fittingTab];
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        shownTab = (eMeter)Math.Max(tabIndex, 0);
        closeButton.Icon!.SpriteName = game.IsOnLadder ? "close" : "exit";
        UpdatePauseButton();
        UpdateHeroList();
    }

    /// <summary>Called when a battle of many players starts. Shows a row for each hero on the player's side.</summary>
    public void UpdateGuildAllyList()
    {
        guildAllyList.Clear();
        guildAllyList.AddRange(UnitManager.Instance.GetAllyList().Select(unit => unit.hero).OfType<Hero>());
        // Removes the heroes of the previous battle from the damage meter.
        dpsManager.RestartCounting(game.GetCurrentGameType());
        UpdateHeroList();
    }

    /// <summary>Replaces the rows of the tab by new ones, one for each hero who fights now.</summary>
    public void UpdateHeroList()
    {
        rows.Clear();
        list.Clear();
        foreach (Hero hero in GetHeroes())
        {
            rows.Add(DPSRow.Build(list.Content, Width));
            dpsManager.StartCountingIfNew(shownTab, hero);
        }
        list.Reposition();
        UpdateRows();
    }

    /// <summary>Updates the rows once a second during a battle, also while another screen hides them.</summary>
    public void BattleUpdate()
    {
        if (dpsManager.IsOn && dpsManager.ShouldUpdateRows(shownTab))
            UpdateRows();
    }

    /// <summary>Updates the rows after the end of a battle, even when BattleUpdate isn't called any more.</summary>
    protected override void OnFixedStep()
    {
        if (game.IsBattleOver() && dpsManager.ShouldUpdateRows(shownTab))
            UpdateRows();
    }

    public void SetSelect(Hero hero)
    {
        foreach (DPSRow row in rows)
            row.SetSelect(row.GetHero() == hero);
    }

    /// <summary>Returns to the list of heroes on the stage ladder. In other battles, asks whether the player wants to leave.</summary>
    public void DoClose()
    {
        if (game.IsOnLadder)
            HeroUI.Instance.ShowMenu(eHeroMenu.Main, tabIndex: 0);
        else
            game.AskToLeave();
    }

    [BackKey(eBackKeyOrder.Battle)]
    static bool LeaveBattleByBackKey() => BackKeyAttribute.CloseIfOpen(!game.IsOnLadder, Instance.DoClose);

    IEnumerable<Hero> GetHeroes()
    {
        if (shownTab == eMeter.Guild)
            return guildAllyList;
        int formation = game.Kind.Has(eBattleTrait.Island) ? Formation.Island : Formation.InUse;
        return DataManager.Instance.userData.heroData.GetAllocatedHeroList(formation);
    }

    void UpdateRows()
    {
        bool isWithGuildMembers = game.Kind.Has(eBattleTrait.WithGuildMembers);
        Hero? selectedHero = isWithGuildMembers ? UnitManager.Instance.FindHeroOfThisPlayer() : HeroSkillUI.Instance.Hero;
        IReadOnlyList<KeyValuePair<Hero, DPSInfo>> ranking = dpsManager.GetRanking(shownTab);
        for (int i = 0; i < Math.Min(rows.Count, ranking.Count); i++)
        {
            Hero hero = ranking[i].Key;
            DPSInfo damage = ranking[i].Value;
            string name = isWithGuildMembers ? hero.GetUserNickname() : hero.GetHeroName();
            rows[i].UpdateRow(hero, rank: i + 1, damage, dpsManager.GetTotal(shownTab), isSelected: hero == selectedHero, name);
        }
        dpsManager.MarkRowsAsUpdated(shownTab);
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        DoClose();
    }

    void OnClick_Clear()
    {
        SoundManager.PlayButtonClick();
        dpsManager.SetAllToZero();
        UpdateRows();
    }

    void OnClick_Pause()
    {
        SoundManager.PlayButtonClick();
        dpsManager.IsOn = !dpsManager.IsOn;
        UpdatePauseButton();
        Toast.Show(dpsManager.IsOn ? "DPS 보기가 활성화되었습니다." : "DPS 보기가 비활성화되었습니다.");
    }

    void UpdatePauseButton() => pauseButton.Icon!.SpriteName = dpsManager.IsOn ? "pause" : "play";
}
