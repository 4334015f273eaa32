using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The screens of the hero tab, and the windows that are opened from them.</summary>
public sealed class HeroTabTests : IDisposable
{
    readonly ShellPlay play = new();

    static HeroData Heroes => DataManager.Instance.userData.heroData;
    static List<Hero> Party => Heroes.GetAllocatedHeroList(Formation.InUse);
    public void Dispose() => play.Dispose();

    [Fact]
    public void The_first_touch_selects_a_hero_the_second_opens_the_heros_page_and_a_price_button_only_buys()
    {
        HeroUI heroTab = HeroUI.Instance;
        SceneObject row = heroTab.Object.GetComponentsInChildren<HeroRow>().ElementAt(1).Object;
        SceneObject name = row.GetComponentsInChildren<Label>().First().Object;
        SceneObject levelUpButton = row.GetComponentsInChildren<PriceButton>().First().Object;
        long silver = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        DataManager.Instance.UpdateAsset(eAssetType.Silver, Party[1].GetLevelPrice(1) - silver);
        play.RunBattle(seconds: 1.1f);

        play.Touch(levelUpButton);
        Assert.Equal(2, Party[1].level);
        Assert.Contains(Phrase.ShortLevel(2), row.GetVisibleTexts());
        Assert.DoesNotContain(heroTab.Object.GetComponentsInChildren<HeroRow>(), other => other.FirstLevelUpButton.GetRequiredComponent<PriceButton>().IsPayable);
        Assert.Same(Party[0], heroTab.GetSelectedHero());

        play.Touch(name);
        Assert.Same(Party[1], heroTab.GetSelectedHero());
        Assert.True(heroTab.IsListShown());

        play.Touch(name);
        Assert.True(HeroInfoUI.Instance.IsShown());
        Assert.False(heroTab.IsListShown());
    }

    [Fact]
    public void A_hero_who_is_bought_over_the_team_editor_appears_in_its_list()
    {
        Hero freeHero = Heroes.GetAllHeroList().First(hero => !hero.purchased && hero.GetPurchasePrice() == 0);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        ShellPlay.Windows.Show(play, Kind.HeroCatalogue, freeHero);
        Window.GetComponentsInChildren<PriceButton>().First().KitButton.Button.Click();
        Assert.True(freeHero.purchased);
        Assert.Contains(HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementRow>(), row => row.Hero == freeHero);
        Assert.Contains(HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>(), portrait => portrait.hero == freeHero);
    }

    [Fact]
    public void In_a_battle_without_the_selected_hero_the_skill_buttons_show_a_fighting_one_also_after_a_look_into_the_chat()
    {
        Hero fightingHero = Heroes.GetHero(eUnitID.Druid)!;
        GameManager.Instance.EnterBattle(eGameType.ResourcesIslandVSCom);
        ShellPlay.PlaceHero(fightingHero);
        play.Step(0.2f);
        Assert.Same(fightingHero, HeroSkillUI.Instance.Hero);

        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        play.Step(0.2f);
        ChatManager.Instance.OnClick_Close();
        play.Step(0.2f);
        Assert.Same(fightingHero, HeroSkillUI.Instance.Hero);

        Hero strongerHero = Heroes.GetHero(eUnitID.Champion)!;
        strongerHero.SetLevel(500);
        ShellPlay.PlaceHero(strongerHero, eUnitPosition.C);
        play.Step(0.2f);
        Assert.Same(fightingHero, HeroSkillUI.Instance.Hero);
    }

    [Fact]
    public void The_catalogue_opens_with_its_first_hero_and_marks_the_first_free_one()
    {
        play.Touch(Captions.FindButton(HeroUI.Instance.Object, Captions.HeroCatalogue).Object);
        play.Step(1f);
        CatalogueHeroCard[] rows = [.. Window.GetComponentsInChildren<CatalogueHeroCard>()];
        Assert.True(rows[0].Object.GetRequiredComponent<KitButton>().IsChosen);
        CatalogueHeroCard markedRow = Assert.Single(rows, row => row.Object.ShowsMark());
        Assert.Same(rows.First(row => !row.hero.purchased), markedRow);
    }

    [Fact]
    public void The_catalogue_leads_from_any_tab_to_the_comparison_of_all_heroes()
    {
        MainMenu.Instance.ShowMenu(eMainMenu.Quest, reload: false);
        ShellPlay.Windows.Show(play, Kind.HeroCatalogue, Party[0]);
        play.Step(0.5f);
        play.Touch(Captions.FindIconButton(Window, "team").Object);
        play.Step(0.5f);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Contains(play.World.Root.GetComponentsInChildren<HeroComparison>(), screen => screen.Object.IsActive);
    }

    [Fact]
    public void The_question_before_a_hero_is_deleted_names_the_heros_price_and_level()
    {
        Hero hero = Heroes.GetHeroList().First(hero => hero.GetPriceGrade() == 3);
        hero.purchased = true;
        hero.SetLevel(7);
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        HeroEquipmentUI.Instance.ShowOrHide();
        HeroEquipmentUI.Instance.SetHero(hero);
        Captions.FindButton(HeroEquipmentUI.Instance.Object, Captions.Remove).Button.Click();
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label =>
            label.Text.Contains("1,000", StringComparison.Ordinal) && label.Text.Contains(Phrase.ShortLevel(7), StringComparison.Ordinal));
    }

    [Fact]
    public void A_second_touch_on_a_fighting_hero_leads_from_any_tab_to_his_page()
    {
        Unit unit = ShellPlay.PlaceHero(Party[1]);
        MainMenu.Instance.ShowMenu(eMainMenu.Quest, reload: false);
        unit.OnTouched();
        Assert.Same(Party[1], HeroSkillUI.Instance.Hero);
        Assert.False(HeroInfoUI.Instance.IsShown());
        unit.OnTouched();
        Assert.True(HeroInfoUI.Instance.IsShown());
        Assert.Contains(HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>(), portrait => portrait.hero == Party[1]);
    }

    /// <summary>On the islands and in battles of the guild, other heroes fight than those of the list.</summary>
    [Theory]
    [InlineData(eGameType.ResourcesIslandVSCom, true, true)]
    [InlineData(eGameType.MaterialDungeon, true, true)]
    [InlineData(eGameType.MaterialDungeon, false, false)]
    public void The_skills_of_any_own_hero_can_be_shown_but_not_those_of_guild_members(eGameType battle, bool isOwnHero, bool isShown)
    {
        GameManager.Instance.EnterBattle(battle);
        Hero hero = Heroes.GetHeroList().Find(hero => !hero.purchased)!;
        hero.userNo = isOwnHero ? DataManager.GetUserNo() : DataManager.GetUserNo() + 1;
        ShellPlay.PlaceHero(hero);
        HeroUI.Instance.SelectHero(hero, opensPageIfSelected: false);
        Assert.Equal(isShown, HeroSkillUI.Instance.Hero == hero);
    }

    [Fact]
    public void Each_list_shows_the_heroes_with_their_own_portraits_and_grades()
    {
        for (int i = 0; i < Party.Count; i++)
            Party[i].grade = i + 1;
        HeroUI.Instance.UpdateHeroList();
        HeroUI.Instance.ShowHeroInfo(Party[1]);
        HeroEquipmentUI.Instance.ShowOrHide();
        ShellPlay.Windows.Show(play, Kind.HeroCatalogue);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        SceneObject root = play.World.Root;
        Hero[] heroesByPosition = [.. Party.OrderBy(hero => hero.GetUnitPosition(Formation.InUse))];
        (Component Row, Hero Hero)[] rows =
        [
            .. root.GetComponentsInChildren<HeroRow>().Select(row => ((Component)row, row.hero)),
            .. root.GetComponentsInChildren<HeroStripPortrait>().Select(row => ((Component)row, row.hero)),
            .. root.GetComponentsInChildren<CatalogueHeroCard>().Select(row => ((Component)row, row.hero)),
            .. root.GetComponentsInChildren<EquipmentHeroPortrait>().Select(row => ((Component)row, row.Hero!)),
            .. root.GetComponentsInChildren<TeamManagementRow>().Select(row => ((Component)row, row.Hero!)),
            .. root.GetComponentsInChildren<PositionCell>().Where(cell => !cell.IsEmpty()).Select((cell, i) => ((Component)cell, heroesByPosition[i])),
            (HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroCard>().Single(), Party[1]),
            (HeroEquipmentUI.Instance.gearPanel, HeroEquipmentUI.Instance.gearPanel.GetHero()!),
            (root.GetComponentsInChildren<HeroCatalogue>().Single(), Heroes.GetAllHeroList()[0]),
        ];
        Assert.All(rows, row => Assert.Equal(
            row.Hero.unitID.ToString(),
            row.Row.Object.GetComponentsInChildren<HeroIcon>().First().Icon.SpriteName,
            ignoreCase: true));
        Assert.All(rows.Where(row => row.Row is HeroRow or HeroCard or TeamManagementRow), row => Assert.Equal(
            row.Hero.GetGrade(),
            row.Row.Object.GetComponentsInChildren<Sprite>().Count(star => star.SpriteName == "star")));
        Assert.Equal(9, rows.Select(row => row.Row.GetType()).Distinct().Count());

        (eUnitID Hero, string Icon)[] weapons = [(eUnitID.GrandKnight, "ability_sword"), (eUnitID.Marksman, "ability_bow")];
        Assert.Equal(weapons.Select(weapon => weapon.Icon), weapons.Select(weapon => root.GetComponentsInChildren<HeroRow>()
            .Single(row => row.hero.unitID == weapon.Hero).Object.GetComponentsInChildren<Sprite>()
            .First(icon => icon.SpriteName.StartsWith("ability_", StringComparison.Ordinal)).SpriteName));
    }

    [Fact]
    public void The_buttons_of_the_list_and_of_a_heros_page_open_their_windows()
    {
        (string Icon, eWindowType Window)[] listButtons =
            [("book of heroes", Kind.HeroCatalogue), ("rebirth", Kind.RebirthConfirm), ("level up", Kind.AutoLevelUp), ("magic", Kind.HeroLevelPowerUp)];
        (string Caption, eWindowType Window)[] pageButtons =
            [("승급", Kind.HeroPromotion), (Captions.Reset, Kind.HeroReset), ("기본 스텟\r\n최대화", Kind.HeroMaxStat)];

        foreach (var (icon, window) in listButtons)
            AssertOpens(button => button.Icon?.SpriteName == icon, window);
        HeroUI.Instance.ShowHeroInfo(Party[0]);
        foreach (var (caption, window) in pageButtons)
            AssertOpens(button => button.HasCaption(caption), window);

        void AssertOpens(Func<KitButton, bool> isWanted, eWindowType window)
        {
            play.Touch(HeroUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && isWanted(button)).Object);
            Assert.Equal(window, ShellPlay.Windows.GetTopWindowType());
            ShellPlay.Windows.CloseAll();
            play.Step(0.5f);
        }
    }

    [Fact]
    public void On_a_heros_page_tabs_switch_between_skills_and_stats_and_portraits_lead_to_the_other_heroes()
    {
        SceneObject page = HeroInfoUI.Instance.Object;
        HeroUI.Instance.ShowHeroInfo(Party[0]);
        play.Step(0.1f);
        Assert.Equal((true, false), (IsShown<HeroSkillRow>(), IsShown<HeroStatRow>()));
        play.Touch(page.GetComponentsInChildren<TabControl>().Single().GetTabObject(1));
        Assert.Equal((false, true), (IsShown<HeroSkillRow>(), IsShown<HeroStatRow>()));

        play.Touch(page.GetComponentsInChildren<HeroStripPortrait>().Single(portrait => portrait.hero == Party[2]).Object);
        Assert.Contains(page.GetComponentsInChildren<Label>(), label => label.Text.StartsWith(Party[2].GetHeroName(), StringComparison.Ordinal));
        Assert.True(IsShown<HeroSkillRow>());
        Assert.Same(Party[2], GetHighlightedHero());

        Party[2].statLevel[(int)eStatType.Attack] = 1000;
        play.Touch(Captions.FindIconButton(page, "close").Object);
        Assert.True(HeroUI.Instance.IsListShown());
        string newAttack = Party[2].GetTotalStatLongValue(eStatType.Attack, eUserInfoType.Normal).ToAbbFormat();
        Assert.Contains(newAttack, HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().ElementAt(2).Object.GetVisibleTexts());

        bool IsShown<T>() where T : Component => page.GetComponentsInChildren<T>().Any(row => row.Object.IsActive);
    }

    /// <summary>The strip has room for nearly nine portraits. Three portraits stay visible to the left of the shown hero.</summary>
    [Fact]
    public void The_portraits_below_a_heros_page_scroll_to_the_hero_unless_the_player_has_touched_one_of_them()
    {
        Heroes.GetHeroList().ForEach(hero => hero.purchased = true);
        HeroInfoUI.Instance.UpdateHeroList();
        play.Step(0.1f);
        HeroStripPortrait[] portraits = [.. HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>()];
        ScrollPanel strip = portraits[0].Object.GetComponentInParents<ScrollPanel>()!;
        Rect visibleArea = strip.Object.GetCanvasBounds();
        HeroUI.Instance.ShowHeroInfo(portraits[^1].hero);
        Assert.True(visibleArea.Contains(portraits[^1].Object.GetCanvasBounds().Centre));
        Assert.Equal(strip.MaxOffset, strip.Offset);

        HeroUI.Instance.ShowHeroInfo(portraits[10].hero);
        Assert.Equal(portraits[7].Object.GetCanvasBounds().X, visibleArea.X, tolerance: 8f);

        float offset = strip.Offset;
        play.Touch(portraits[12].Object);
        Assert.Equal((portraits[12].hero, offset), (GetHighlightedHero(), strip.Offset));

        HeroInfoUI.Instance.UpdateHeroList();    // The player has left the islands' season, for example.
        play.Step(0.1f);
        Assert.Same(portraits[12].hero, GetHighlightedHero());
    }

    /// <summary>Buttons that only explain something, each with the text of the explanation.</summary>
    [Fact]
    public void Buttons_for_explanations_open_them()
    {
        ShellPlay.Windows.Show(play, Kind.HeroMaxStat, Party[0]);
        play.Touch(Captions.FindIconButton(Window, "question").Object);
        Assert.Equal(Kind.SimpleOK, ShellPlay.Windows.GetTopWindowType());
        ShellPlay.Windows.CloseAll();

        SkillData skill = Heroes.GetHeroList().SelectMany(hero => hero.GetAllSkills()).First(skill => skill.HasDamageRadius);
        ShellPlay.Windows.Show(play, Kind.SkillInfo, skill, true);
        play.Step(0.5f);
        Assert.Contains(Window.GetComponentsInChildren<Sprite>(), icon => icon.SpriteName == skill.icon);
        play.Touch(Captions.FindVisibleButton(Window, Captions.DamageRadius).Object);
        Assert.Equal(Kind.DamageRadius, ShellPlay.Windows.GetTopWindowType());
    }

    [Fact]
    public void The_list_shows_how_heroes_grow_by_themselves_or_on_other_screens()
    {
        SceneObject row = HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First().Object;
        Party[0].SetLevel(7);
        play.RunBattle(seconds: 1f);
        Assert.Contains(Phrase.ShortLevel(7), GetTexts());
        Party[0].reinforceLevel = 5;
        play.RunBattle(seconds: 1f);
        Assert.Contains("+5", GetTexts());
        Party[0].grade = 4;
        play.RunBattle(seconds: 1f);
        Assert.Equal(4, row.GetComponentsInChildren<Sprite>().Count(star => star.SpriteName == "star"));

        IEnumerable<string> GetTexts() => row.GetComponentsInChildren<Label>().Select(label => label.Text);
    }

    /// <summary>In a dungeon, the hero tab only has the damage meter. Its way back leads out of the battle, and not to the list of heroes.</summary>
    [Fact]
    public void Only_the_damage_meter_has_a_way_back_of_its_own()
    {
        Assert.False(HeroUI.Instance.TryGoBack());
        GameManager.Instance.EnterBattle(eGameType.MaterialDungeon);
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        Assert.True(HeroUI.Instance.TryGoBack());
    }

    /// <summary>Without another screen behind it, the back key asks whether to quit the game.</summary>
    [Theory]
    [InlineData(eHeroMenu.HeroInfo)]
    [InlineData(eHeroMenu.Comparison)]
    [InlineData(eHeroMenu.DPS)]
    public void The_back_key_leads_from_each_screen_to_the_list_but_not_into_a_closed_screen(eHeroMenu screen)
    {
        OpenScreen();
        PressBack();
        Assert.True(HeroUI.Instance.IsListShown());
        OpenScreen();
        HeroUI.Instance.ShowMenu(eHeroMenu.Main, tabIndex: 0);
        PressBack();
        Assert.Equal(Kind.SimpleConfirm, ShellPlay.Windows.GetTopWindowType());
        Assert.Contains(Locale.Text("게임을 종료할까요?"), Window.GetVisibleTexts());

        void OpenScreen()
        {
            if (screen == eHeroMenu.HeroInfo)
                HeroUI.Instance.ShowHeroInfo(Party[0]);
            else
                HeroUI.Instance.ShowMenu(screen, tabIndex: 0);
            Assert.False(HeroUI.Instance.IsListShown());
        }

        void PressBack()
        {
            play.Step(0.6f);
            play.World.PressBack();
            play.Step(0.1f);
        }
    }

    [Fact]
    public void A_heros_page_shows_each_purchase_at_once_and_the_hero_is_stronger_in_the_present_battle()
    {
        Unit unit = ShellPlay.PlaceHero(Party[0]);
        long previousAttack = unit.GetStatLongValue(eStatType.Attack);
        SkillData skill = Party[0].GetSkillList()[0];
        DataManager.Instance.UpdateAsset(eAssetType.RebirthPoint, Party[0].GetReinforcePrice(1));
        DataManager.Instance.UpdateAsset(eAssetType.Gold, skill.GetLevelUpCost(1));
        HeroUI.Instance.ShowHeroInfo(Party[0]);
        SceneObject page = HeroInfoUI.Instance.Object;
        SceneObject skillRow = page.GetComponentsInChildren<HeroSkillRow>().First().Object;
        Assert.Equal($"{skill.GetSkillName()} {Phrase.ShortLevel(1)}", skillRow.GetComponentsInChildren<Label>().First().Text);
        Assert.Contains(Locale.Text("+{0} 레벨업", 1), skillRow.GetVisibleTexts());

        foreach (SceneObject parent in (SceneObject[])[page, skillRow])
            parent.GetComponentsInChildren<PriceButton>().First().KitButton.Button.Click();
        Assert.Contains("+1", page.GetVisibleTexts());
        Assert.Equal($"{skill.GetSkillName()} {Phrase.ShortLevel(2)}", skillRow.GetComponentsInChildren<Label>().First().Text);
        Assert.InRange(unit.GetStatLongValue(eStatType.Attack), previousAttack + 1, long.MaxValue);
    }

    /// <summary>The arrow points at the selected hero for some missions. Later, the player's choice stays.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void During_the_missions_the_list_opens_with_the_first_hero_selected(bool areMissionsDone, int expectedHero)
    {
        if (areMissionsDone)
            MissionManager.Instance.SkipAllMissions();
        HeroUI.Instance.SelectHero(Party[1], opensPageIfSelected: false);
        MainMenu.Instance.ShowMenu(eMainMenu.Quest, reload: false);
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        Assert.Same(Party[expectedHero], HeroUI.Instance.GetSelectedHero());
    }

    [Theory]
    [InlineData(eMissionID.HeroAutoLevelUp, Kind.AutoLevelUp, "level up")]
    [InlineData(eMissionID.Rebirth, Kind.RebirthConfirm, "rebirth")]
    public void When_the_window_for_a_mission_is_closed_the_arrow_returns_to_its_button(eMissionID mission, eWindowType window, string icon)
    {
        MissionProgress.StartMission(mission);
        SceneObject button = Captions.FindIconButton(HeroUI.Instance.Object, icon).Object;
        play.Touch(button);
        play.Step(1f);
        Assert.Equal((window, false), (ShellPlay.Windows.GetTopWindowType(), SelectArrow.Instance.IsPointingAt(button)));
        ShellPlay.Windows.CloseWindow();
        play.Step(1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(button));
    }

    /// <summary>The way to some missions begins in the list of heroes, which a touch on the tab opens again.</summary>
    [Theory]
    [InlineData(eHeroMenu.TeamManagement, eMissionID.HeroLevelUp, true)]
    [InlineData(eHeroMenu.TeamManagement, eMissionID.HeroFormation, false)]
    [InlineData(eHeroMenu.TeamManagement, eMissionID.ArtifactPurchase, false)]
    [InlineData(eHeroMenu.DPS, eMissionID.HeroLevelUp, true)]
    [InlineData(eHeroMenu.DPS, eMissionID.ArtifactPurchase, false)]
    public void The_arrow_leads_back_to_the_list_for_missions_that_begin_there(eHeroMenu screen, eMissionID mission, bool leadsBack)
    {
        MissionProgress.StartMission(mission);
        SelectArrow.Instance.Hide();
        HeroUI.Instance.ShowMenu(screen, tabIndex: 0);
        play.Step(0.5f);
        SceneObject heroTab = MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().ElementAt((int)eMainMenu.Hero).Object;
        Assert.Equal(leadsBack, SelectArrow.Instance.IsPointingAt(heroTab));
    }

    /// <param name="shownNumbers">How often the level is written. The team editor's small portraits have only room for the number.</param>
    [Theory]
    [InlineData(eHeroMenu.HeroInfo, 2, 0)]    // also a skill
    [InlineData(eHeroMenu.TeamManagement, 1, 1)]
    public void A_screen_shows_levels_that_heroes_gain_while_it_is_open(eHeroMenu screen, int shownLevels, int shownNumbers)
    {
        HeroUI.Instance.ShowMenu(screen, tabIndex: 0);
        if (screen == eHeroMenu.HeroInfo)
            HeroUI.Instance.ShowHeroInfo(Party[0]);
        Party[0].SetLevel(777);
        Party[0].reinforceLevel = 55;
        SkillData skill = Party[0].GetSkillList()[0];
        skill.level = 777;
        play.Step(1.1f);
        string[] texts = [.. play.World.Root.GetVisibleTexts()];
        Assert.Equal(shownLevels, texts.Count(text => text.EndsWith(Phrase.ShortLevel(777), StringComparison.Ordinal)));
        Assert.Equal(shownNumbers, texts.Count(text => text == "777"));
        Assert.Equal(screen == eHeroMenu.HeroInfo ? 1 : 2, texts.Count(text => text == "+55"));
        Assert.DoesNotContain("+0", texts);
    }

    /// <summary>Names of values are recognised by their colon, which Chinese writes in its own way.</summary>
    [Theory]
    [InlineData(eSupportLanguage.Korean)]
    [InlineData(eSupportLanguage.French)]
    [InlineData(eSupportLanguage.ChineseSimplified)]
    public void In_the_descriptions_of_all_skills_only_headings_have_the_light_colour(eSupportLanguage language)
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, known => known.ID == language));
        HashSet<string> lightLines = [];
        foreach (eSkillID id in Enum.GetValues<eSkillID>())
        {
            ShellPlay.Windows.Show(null, Kind.SkillInfo, new SkillData(Party[0], id, skillIndex: 0), false);
            string description = Window.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!.Text;
            lightLines.UnionWith(description.Split('\n')
                .Where(line => line.StartsWith("[FFEBAB]", StringComparison.Ordinal))
                .Select(line => Markup.Strip(line).Trim())
                .Where(line => line.Length > 0));
            ShellPlay.Windows.CloseAll();
        }
        string[] headings = [Locale.Text("레벨업 시"), Locale.Text("버프 효과"), Locale.Text("스킬 효과"), Locale.Text("추가 효과")];
        Assert.Equal(headings.Order(StringComparer.Ordinal), lightLines.Order(StringComparer.Ordinal));
    }

    /// <summary>The hero whose portrait is framed in the strip below a hero's page.</summary>
    static Hero GetHighlightedHero() => HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>()
        .Single(portrait => portrait.Object.GetComponentsInChildren<Sprite>().Any(frame => frame.Object.ActiveSelf && frame.SpriteName == "cell chosen")).hero;
}
