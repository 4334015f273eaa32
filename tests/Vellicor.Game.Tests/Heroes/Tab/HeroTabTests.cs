/*
 * Checks the hero tab as a player uses it: the list, a hero's page, the team editor, the
 * catalogue, the skills below the battlefield, the back key and the arrow for missions. Tests
 * change the game's data or touch the screen, let time pass with Wait or RunBattle, and then read
 * what is shown. All of them work on the singletons that the test's ShellPlay provides and Dispose
 * ends. Show opens a screen of the tab, and ShowHeroes pairs the heroes of a place with the
 * components that display them, so that one theory can cover many places.
 */
using System.Numerics;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The screens of the hero tab, and the ways between them.</summary>
public sealed class HeroTabTests : IDisposable
{
    readonly ShellPlay play = new();

    static HeroData Heroes => DataManager.Instance.userData.heroData;
    /// <summary>
    /// Fetched at each use, and in the order in which the tests number the heroes: Party[0] and
    /// Party[1] are the first two of the team in use.
    /// </summary>
    static List<Hero> Party => Heroes.GetAllocatedHeroList(Formation.InUse);
    static HeroUI Tab => HeroUI.Instance;

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_first_touch_on_a_hero_selects_him_and_the_second_opens_his_page()
    {
        // The touch goes to a label, because a touch on a price in the same row buys a level and
        // doesn't select the hero.
        SceneObject name = FindRow(Party[1]).Object.GetComponentsInChildren<Label>().First().Object;

        Touch(name);
        // Has to be stored between the touches, since the list is no longer shown after the
        // second.
        bool isSelectedInList = Tab.GetSelectedHero() == Party[1] && Tab.IsListShown();
        Touch(name);

        Assert.True(isSelectedInList);
        Assert.True(HeroInfoUI.Instance.IsShown());
        Assert.False(Tab.IsListShown());
    }

    [Fact]
    public void A_touch_on_a_heros_price_buys_a_level_and_doesnt_select_him()
    {
        Hero? selectedHero = Tab.GetSelectedHero();
        // Must not be the selected hero, or the last check couldn't tell whether the touch has
        // selected him.
        Hero otherHero = Party.First(hero => hero != selectedHero);
        // Pays for exactly one level, from 1 to 2.
        Own(eAssetType.Silver, otherHero.GetLevelPrice(1));
        play.RunBattle(seconds: 1.1f);    // The buttons become bright.

        Touch(FindRow(otherHero).FirstLevelUpButton);

        Assert.Equal(2, otherHero.level);
        Assert.Contains(Phrase.ShortLevel(2), FindRow(otherHero).Read());
        Assert.Same(selectedHero, Tab.GetSelectedHero());
    }

    [Fact]
    public void When_a_level_has_cost_the_last_silver_the_buttons_of_all_heroes_are_grey_at_once()
    {
        // Enough for one level of one hero, so nothing is left after the touch and no hero of the
        // party can pay.
        Own(eAssetType.Silver, Party[1].GetLevelPrice(1));
        play.RunBattle(seconds: 1.1f);    // The buttons become bright.

        Touch(FindRow(Party[1]).FirstLevelUpButton);

        // No battle runs between the touch and this check, so the purchase itself has to refresh
        // all rows and not only the one that was touched.
        Assert.All(Party, hero => Assert.False(FindRow(hero).FirstLevelUpButton.GetRequiredComponent<PriceButton>().IsPayable));
    }

    [Theory]
    [InlineData("book of heroes", Kind.HeroCatalogue)]
    [InlineData("rebirth",        Kind.RebirthConfirm)]
    [InlineData("level up",       Kind.AutoLevelUp)]
    [InlineData("magic",          Kind.HeroLevelPowerUp)]
    public void The_buttons_above_the_list_of_heroes_open_their_windows(string icon, eWindowType window)
    {
        Tab.Touch(icon);

        Assert.Equal(window, ShownWindow);
    }

    [Fact]
    public void The_list_of_heroes_soon_shows_a_level_that_one_has_got_by_himself()
    {
        // Changes only the hero and refreshes nothing, so the list has to notice the new level
        // during the second of battle that follows.
        Party[0].SetLevel(7);
        play.RunBattle(seconds: 1f);

        Assert.Contains(Phrase.ShortLevel(7), FindRow(Party[0]).Read());
    }

    [Fact]
    public void The_list_of_heroes_soon_shows_an_enhancement_from_another_screen()
    {
        // Set directly, as if it came from elsewhere. The row must pick it up without a call of
        // UpdateRows.
        Party[0].reinforceLevel = 5;
        play.RunBattle(seconds: 1f);

        Assert.Contains("+5", FindRow(Party[0]).Read());
    }

    [Fact]
    public void The_list_of_heroes_soon_shows_the_stars_of_a_promotion_from_another_screen()
    {
        Party[0].grade = 4;
        play.RunBattle(seconds: 1f);

        Assert.Equal(4, CountStars(FindRow(Party[0])));
    }

    [Fact]
    public void The_open_team_editor_soon_shows_levels_that_a_hero_gains()
    {
        Show(eHeroMenu.TeamManagement);

        // Conspicuous numbers: the level 777 also serves below to find the hero's cell among the
        // positions by its text.
        Party[0].SetLevel(777);
        Party[0].reinforceLevel = 55;
        // The editor has to refresh itself while it stays open; no battle is run for it here.
        Wait(seconds: 1.1f);

        string row = Tab.Object.Find<TeamManagementRow>(Party[0].GetHeroName()).Read();
        Assert.Contains(Phrase.ShortLevel(777), row);
        Assert.Contains("+55", row);
        string position = Tab.Object.Find<PositionCell>("777").Read();
        Assert.Contains("+55", position);
    }

    [Fact]
    public void A_hero_who_is_bought_over_the_team_editor_appears_in_its_list_and_among_the_portraits_of_the_heroes_pages()
    {
        // A hero who costs nothing can be bought without owning any currency first, with the
        // button that says so.
        Hero freeHero = Heroes.GetAllHeroList().First(hero => !hero.purchased && hero.GetPurchasePrice() == 0);
        Show(eHeroMenu.TeamManagement);

        OpenWindow(Kind.HeroCatalogue, freeHero);
        Touch(Captions.Free);

        // The editor stayed open below the catalogue and isn't opened again, so the purchase has
        // to reach its list and the strip of portraits by itself.
        Assert.Contains(Tab.Object.GetComponentsInChildren<TeamManagementRow>(), row => row.Hero == freeHero);
        Assert.Contains(HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>(), portrait => portrait.hero == freeHero);
    }

    /// <summary>The second click would remove the hero whom the first one has placed.</summary>
    [Fact]
    public void Of_a_double_click_on_a_position_of_the_team_only_the_first_click_counts()
    {
        Show(eHeroMenu.TeamManagement);
        // The cells are stored once and asked for their state again after each click.
        PositionCell[] positions = [.. Tab.Object.GetComponentsInChildren<PositionCell>()];
        Vector2 heroInTeam = positions.First(position => !position.IsEmpty()).Object.GetCanvasBounds().Centre;
        Touch(Tab.Object.GetComponentsInChildren<TeamManagementRow>().First());    // chooses another hero for the position

        // Counts the filled positions after each click, with 0.2 seconds between them. If 4 are
        // filled after the first click, the second must leave 4, and the third must remove the
        // hero and leave 3. The third click thus shows that the lock of the first one has ended by
        // then.
        List<int> heroesAfterEachClick = [];
        for (int click = 0; click < 3; click++)
        {
            TouchAtOnce(heroInTeam);
            heroesAfterEachClick.Add(positions.Count(position => !position.IsEmpty()));
            Wait(seconds: 0.2f);
        }

        Assert.Equal(heroesAfterEachClick[0], heroesAfterEachClick[1]);
        Assert.Equal(heroesAfterEachClick[1] - 1, heroesAfterEachClick[2]);
    }

    [Fact]
    public void In_a_battle_without_the_selected_hero_the_skills_of_one_who_fights_are_shown()
    {
        Hero fighter = StartIslandBattle(eUnitID.Druid);

        // The test selects nobody, so the panel has to find the fighter by itself.
        Assert.Same(fighter, HeroSkillUI.Instance.Hero);
    }

    [Fact]
    public void After_a_look_into_the_chat_the_skills_of_the_same_hero_are_shown_again()
    {
        Hero fighter = StartIslandBattle(eUnitID.Druid);

        // The chat is opened and closed again with a pause after each step, so that the panel has
        // time to lose the hero and to show him again.
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        Wait(seconds: 0.2f);
        ChatManager.Instance.OnClick_Close();
        Wait(seconds: 0.2f);

        Assert.Same(fighter, HeroSkillUI.Instance.Hero);
    }

    [Fact]
    public void The_skills_of_a_hero_stay_when_a_stronger_one_joins_the_battle()
    {
        Hero fighter = StartIslandBattle(eUnitID.Druid);

        Hero strongerHero = Heroes.GetHero(eUnitID.Champion)!;
        // Makes the newcomer clearly stronger, so a panel that kept choosing the strongest fighter
        // would change over to him.
        strongerHero.SetLevel(500);
        ShellPlay.PlaceHero(strongerHero, eUnitPosition.C);
        Wait(seconds: 0.2f);

        Assert.Same(fighter, HeroSkillUI.Instance.Hero);
    }

    /// <summary>On the islands and in battles of the guild, other heroes fight than those of the list.</summary>
    [Theory]
    //          battle                          is own  shows skills
    [InlineData(eGameType.ResourcesIslandVSCom, true,   true)]
    [InlineData(eGameType.MaterialDungeon,      true,   true)]
    [InlineData(eGameType.MaterialDungeon,      false,  false)]
    public void The_skills_of_any_own_hero_can_be_shown_but_not_those_of_guild_members(eGameType battle, bool isOwn, bool showsSkills)
    {
        GameManager.Instance.EnterBattle(battle);
        // A hero who hasn't been purchased isn't one of the player's list, as is usual in these
        // battles.
        Hero hero = Heroes.GetHeroList().Find(hero => !hero.purchased)!;
        // The owner is told by the user number, and a number that is one higher belongs to
        // somebody else.
        hero.userNo = isOwn ? DataManager.GetUserNo() : DataManager.GetUserNo() + 1;
        ShellPlay.PlaceHero(hero);

        Tab.SelectHero(hero, opensPageIfSelected: false);

        // One comparison serves both cases: the panel must have this hero if his skills can be
        // shown, and must not have him otherwise.
        Assert.Equal(showsSkills, HeroSkillUI.Instance.Hero == hero);
    }

    [Fact]
    public void On_any_tab_the_first_touch_on_a_fighting_hero_shows_his_skills_and_the_second_opens_his_page()
    {
        Unit unit = ShellPlay.PlaceHero(Party[1]);
        // With another tab open, the touches on the unit can't rely on the hero tab.
        OpenTab(eMainMenu.Quest);

        unit.OnTouched();
        // Stored before the second touch, which opens the page and would make this false.
        bool showsOnlySkills = HeroSkillUI.Instance.Hero == Party[1] && !HeroInfoUI.Instance.IsShown();
        unit.OnTouched();

        Assert.True(showsOnlySkills);
        Assert.Contains(Party[1].GetHeroName(), HeroInfoUI.Instance.Read());
        Assert.True(HeroInfoUI.Instance.IsShown());
    }

    [Fact]
    public void The_hero_catalogue_opens_with_its_first_hero()
    {
        Tab.Touch(Captions.HeroCatalogue);

        CatalogueHeroCard firstCard = Window.GetComponentsInChildren<CatalogueHeroCard>().First();
        Assert.True(firstCard.Object.GetRequiredComponent<KitButton>().IsChosen);
    }

    [Fact]
    public void In_the_hero_catalogue_a_red_dot_marks_the_first_hero_whom_the_player_doesnt_own()
    {
        Tab.Touch(Captions.HeroCatalogue);
        // The dot may appear a moment after the window.
        Wait(seconds: 1f);

        CatalogueHeroCard[] cards = [.. Window.GetComponentsInChildren<CatalogueHeroCard>()];
        // Single fails if no card has a dot and also if several have one.
        CatalogueHeroCard cardWithDot = Assert.Single(cards, card => card.Object.ShowsMark());
        // Goes by the order of the cards in the window, so the dot belongs to the first one that
        // the player would come upon.
        Assert.Same(cards.First(card => !card.hero.purchased), cardWithDot);
    }

    [Fact]
    public void The_hero_catalogue_leads_from_any_tab_to_the_comparison_of_all_heroes()
    {
        OpenTab(eMainMenu.Quest);
        OpenWindow(Kind.HeroCatalogue, Party[0]);

        Touch("team");
        Wait(seconds: 0.5f);

        // The button has to do two things: close the catalogue and, although the quest tab was
        // open, bring up the comparison.
        Assert.Equal(Kind.None, ShownWindow);
        Assert.Contains(Tab.Object.GetComponentsInChildren<HeroComparison>(), screen => screen.Object.IsActive);
    }

    [Fact]
    public void The_question_before_a_hero_is_deleted_names_his_price_and_level()
    {
        // Only a hero with a price above zero shows that the question names the price.
        Hero hero = Own(Heroes.GetHeroList().First(hero => hero.GetPurchasePrice() > 0).unitID);
        hero.SetLevel(7);
        OpenGear(hero);

        HeroEquipmentUI.Instance.Touch(Captions.Remove);

        Assert.Contains(hero.GetPurchasePrice().ToNumberFormat(), WindowText);
        Assert.Contains(Phrase.ShortLevel(7), WindowText);
    }

    [Theory]
    [InlineData("list of the party")]
    [InlineData("team editor")]
    [InlineData("positions of the team")]
    [InlineData("hero's page")]
    [InlineData("portraits below a hero's page")]
    [InlineData("equipment window")]
    [InlineData("portraits of the equipment window")]
    [InlineData("catalogue")]
    [InlineData("chosen hero of the catalogue")]
    public void Wherever_heroes_are_shown_each_has_his_own_face(string place)
    {
        (Hero? Hero, Component Place)[] shownHeroes = ShowHeroes(place);

        // Checked first, because Assert.All would accept an empty list, and a place that shows
        // nobody would pass.
        Assert.NotEmpty(shownHeroes);
        // A component without a hero fails here too, since reading his portrait throws.
        Assert.All(shownHeroes, shown => Assert.Equal(shown.Hero!.GetPortrait(), GetFace(shown.Place)));

        // Takes the first icon below the component, so the face has to come before other icons of
        // heroes there.
        static string GetFace(Component place) => place.Object.GetComponentsInChildren<HeroIcon>().First().Icon.SpriteName;
    }

    [Theory]
    [InlineData("list of the party")]
    [InlineData("team editor")]
    [InlineData("hero's page")]
    public void Heroes_are_shown_with_the_stars_that_they_have(string place)
    {
        // Gives the heroes 1, 2, 3 and more stars in turn, so a row with somebody else's stars
        // fails. The hero's page shows Party[1] and must therefore have two.
        for (int i = 0; i < Party.Count; i++)
            Party[i].grade = i + 1;

        (Hero? Hero, Component Place)[] shownHeroes = ShowHeroes(place);

        Assert.NotEmpty(shownHeroes);
        Assert.All(shownHeroes, shown => Assert.Equal(shown.Hero!.grade, CountStars(shown.Place)));
    }

    [Theory]
    [InlineData(eUnitID.GrandKnight, "ability_sword")]
    [InlineData(eUnitID.Marksman,    "ability_bow")]
    public void In_the_list_the_icon_for_a_heros_attack_is_his_weapon(eUnitID hero, string weapon) =>
        Assert.True(FindRow(Heroes.GetHero(hero)!).Object.ShowsSprite(weapon));

    /// <summary>So the key can ask whether to quit the game.</summary>
    [Fact]
    public void In_the_list_of_heroes_the_hero_tab_doesnt_use_the_back_key()
    {
        // Makes sure that the test starts in the list; on another screen the key would have a use.
        Assert.True(Tab.IsListShown());

        bool hasUsedBackKey = Tab.TryGoBack();

        // False leaves the key to whoever is asked next.
        Assert.False(hasUsedBackKey);
    }

    /// <summary>During a dungeon, the hero tab only has the damage meter. From there, the key leads out of the battle.</summary>
    [Fact]
    public void In_a_dungeon_the_back_key_doesnt_open_the_list_of_heroes()
    {
        // The battle begins before the tab is opened, so the tab opens with what it offers during
        // a dungeon.
        GameManager.Instance.EnterBattle(eGameType.MaterialDungeon);
        OpenTab(eMainMenu.Hero);

        bool hasUsedBackKey = Tab.TryGoBack();

        // True means that the tab has handled the key, yet it must have done so without opening
        // the list.
        Assert.True(hasUsedBackKey);
        Assert.False(Tab.IsListShown());
    }

    [Theory]
    [InlineData(eHeroMenu.HeroInfo)]
    [InlineData(eHeroMenu.Comparison)]
    [InlineData(eHeroMenu.DPS)]
    public void The_back_key_leads_from_each_screen_of_the_hero_tab_to_the_list_of_heroes(eHeroMenu screen)
    {
        // Show fails if the list is still visible, so the last check proves that the key has led
        // back to it.
        Show(screen);

        PressBack();

        Assert.True(Tab.IsListShown());
    }

    [Theory]
    [InlineData(eHeroMenu.HeroInfo)]
    [InlineData(eHeroMenu.Comparison)]
    [InlineData(eHeroMenu.DPS)]
    public void In_the_list_of_heroes_the_back_key_doesnt_lead_into_a_closed_screen_but_asks_whether_to_quit_the_game(eHeroMenu closedScreen)
    {
        // Opens a screen and leaves it through the menu and not with the key. A tab that
        // remembered the closed screen would go back to it instead of asking.
        Show(closedScreen);
        Tab.ShowMenu(eHeroMenu.Main, tabIndex: 0);

        PressBack();

        Assert.Contains(Locale.Text(HeroTexts.QuitGame), WindowText);
    }

    /// <summary>The arrow points at the selected hero for some missions. Later, the player's choice stays.</summary>
    [Theory]
    [InlineData("first",  false)]
    [InlineData("second", true)]
    public void During_the_missions_the_list_opens_with_the_first_hero_and_later_with_the_one_whom_the_player_has_selected(
        string selectedHero, bool areMissionsDone)
    {
        // Comes before the tab is left and opened again, since opening it is what chooses the
        // hero.
        if (areMissionsDone)
            MissionManager.Instance.SkipAllMissions();
        Hero[] list = [.. Tab.Object.GetComponentsInChildren<HeroRow>().Select(row => row.hero)];
        // The second hero is selected in both cases, so "first" can only come true if opening the
        // tab resets the choice.
        Tab.SelectHero(list[1], opensPageIfSelected: false);

        OpenTab(eMainMenu.Quest);
        OpenTab(eMainMenu.Hero);

        Assert.Same(selectedHero == "first" ? list[0] : list[1], Tab.GetSelectedHero());
    }

    [Theory]
    [InlineData(eMissionID.HeroAutoLevelUp, "level up")]
    [InlineData(eMissionID.Rebirth,         "rebirth")]
    public void When_the_window_for_a_mission_is_closed_the_arrow_returns_to_its_button(eMissionID mission, string icon)
    {
        MissionProgress.StartMission(mission);
        SceneObject button = Tab.FindButton(icon).Object;

        Touch(button);
        Wait(seconds: 1f);
        // Read while the window is open. The arrow must not point at a button that the window
        // covers.
        bool pointsAtButtonBehindWindow = SelectArrow.Instance.IsPointingAt(button);
        Touch("close");
        Wait(seconds: 1f);

        Assert.False(pointsAtButtonBehindWindow);
        // Closing the window is enough to bring the arrow back; the test starts no mission a
        // second time.
        Assert.True(SelectArrow.Instance.IsPointingAt(button));
    }

    /// <summary>A touch on the hero tab leads from its other screens back to the list.</summary>
    [Theory]
    //          open screen               mission                      points at tab
    [InlineData(eHeroMenu.TeamManagement, eMissionID.HeroLevelUp,      true)]
    [InlineData(eHeroMenu.TeamManagement, eMissionID.HeroFormation,    false)]    // is done on this screen
    [InlineData(eHeroMenu.TeamManagement, eMissionID.ArtifactPurchase, false)]    // is done on another tab
    [InlineData(eHeroMenu.DPS,            eMissionID.HeroLevelUp,      true)]
    [InlineData(eHeroMenu.DPS,            eMissionID.ArtifactPurchase, false)]
    public void If_the_mission_is_done_in_the_list_of_heroes_the_arrow_points_at_the_hero_tab(eHeroMenu openScreen, eMissionID mission, bool pointsAtTab)
    {
        MissionProgress.StartMission(mission);
        // Starting the mission may already place the arrow. Hiding it makes sure that the result
        // comes from opening the screen.
        SelectArrow.Instance.Hide();

        Tab.ShowMenu(openScreen, tabIndex: 0);
        Wait(seconds: 0.5f);

        // Finds the tab by the number of its enum value, so the order of the tab buttons has to
        // match eMainMenu.
        SceneObject heroTab = MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().ElementAt((int)eMainMenu.Hero).Object;
        Assert.Equal(pointsAtTab, SelectArrow.Instance.IsPointingAt(heroTab));
    }

    [Fact]
    public void A_question_mark_explains_the_best_base_stats()
    {
        OpenWindow(Kind.HeroMaxStat, Party[0]);

        Touch("question");

        Assert.Equal(Kind.SimpleOK, ShownWindow);
    }

    [Fact]
    public void For_a_skill_with_a_damage_radius_a_button_shows_the_radius()
    {
        // Searches the skills of all heroes in the list, and throws if none has a radius.
        SkillData skill = Heroes.GetHeroList().SelectMany(hero => hero.GetAllSkills()).First(skill => skill.HasDamageRadius);
        ShowSkill(skill);
        // Stored before the touch, because Window then means the one with the radius.
        bool showsSkill = Window.ShowsSprite(skill.icon);

        Touch(Captions.DamageRadius);

        Assert.True(showsSkill);
        Assert.Equal(Kind.DamageRadius, ShownWindow);
    }

    /// <summary>Names of values are recognised by their colon, which Chinese writes in its own way.</summary>
    [Theory]
    [InlineData(eSupportLanguage.Korean)]
    [InlineData(eSupportLanguage.French)]
    [InlineData(eSupportLanguage.ChineseSimplified)]
    public void In_the_descriptions_of_all_skills_only_headings_have_the_light_colour(eSupportLanguage language)
    {
        // Has to come before the skills are shown and the headings are translated, as both use the
        // current language.
        ChooseLanguage(language);
        string[] headings = [HeroTexts.GrowthOfSkill, HeroTexts.BuffsOfSkill, HeroTexts.EffectsOfSkill, HeroTexts.FurtherEffectsOfSkill];

        // Collects the light lines of all skills, as a single skill needn't have every heading.
        // Comparing the sets at the end checks two things: no other line is light, and each of the
        // four headings occurs at least once.
        HashSet<string> lightLines = [];
        foreach (eSkillID skill in Enum.GetValues<eSkillID>())
        {
            // Builds the skill for Party[0] whoever it belongs to, so that every value of the enum
            // can be shown.
            ShowSkill(new SkillData(Party[0], skill, skillIndex: 0));
            lightLines.UnionWith(ReadLightLines());
            // Closes the window in each round, so that the next one is the only one to be read.
            CloseWindows();
        }

        Assert.Equal(headings.Select(Locale.Text).ToHashSet(), lightLines);
    }

    /// <summary>
    /// Single throws if the hero has no row or more than one, which ends the test with a clear
    /// failure.
    /// </summary>
    static HeroRow FindRow(Hero hero) => Tab.Object.GetComponentsInChildren<HeroRow>().Single(row => row.hero == hero);

    /// <summary>
    /// Each star is a sprite of its own, so grade 4 must give four sprites with this name.
    /// </summary>
    static int CountStars(Component place) => place.Object.GetComponentsInChildren<Sprite>().Count(star => star.SpriteName == "star");

    static void Show(eHeroMenu screen)
    {
        // A hero's page needs a hero, so it has its own method, and the other screens open through
        // the menu.
        if (screen == eHeroMenu.HeroInfo)
            Tab.ShowHeroInfo(Party[0]);
        else
            Tab.ShowMenu(screen, tabIndex: 0);
        // Guards the tests that later expect the list: without it, they would pass if the screen
        // had never opened.
        Assert.False(Tab.IsListShown());
    }

    void PressBack()
    {
        // Gives the last screen time to settle before the key, and the shorter wait afterwards
        // gives the key time to work.
        Wait(seconds: 0.6f);
        play.World.PressBack();
        Wait(seconds: 0.1f);
    }

    /// <summary>Begins a battle in which none of the party's heroes fights, but another one.</summary>
    static Hero StartIslandBattle(eUnitID fighter)
    {
        Hero hero = Heroes.GetHero(fighter)!;
        // If he were in the party, the panel could show him without having looked for a fighter,
        // and the tests would prove nothing.
        Assert.DoesNotContain(hero, Party);
        GameManager.Instance.EnterBattle(eGameType.ResourcesIslandVSCom);
        ShellPlay.PlaceHero(hero);
        Wait(seconds: 0.2f);
        return hero;
    }

    /// <summary>Opens a screen or a window with heroes.</summary>
    /// <returns>The heroes that it shows, each with his row or card.</returns>
    static (Hero? Hero, Component Place)[] ShowHeroes(string place)
    {
        // The names come from the InlineData of the tests. A new place needs its own case, because
        // any unknown name ends in the default and opens the catalogue.
        switch (place)
        {
            case "list of the party":
                // Refreshes the rows, since a test may have changed the heroes just before.
                Tab.UpdateHeroList();
                return Find<HeroRow>(Tab.Object, row => row.hero);

            case "team editor" or "positions of the team":
                Show(eHeroMenu.TeamManagement);
                if (place == "team editor")
                    return Find<TeamManagementRow>(Tab.Object, row => row.Hero);
                // Only filled cells can be matched with heroes.
                IEnumerable<PositionCell> filledPositions = Tab.Object.GetComponentsInChildren<PositionCell>().Where(position => !position.IsEmpty());
                // Pairs the heroes, sorted by position, with the filled cells in the order of the
                // screen, so both orders have to agree. Zip stops at the shorter list: with five
                // heroes and four filled cells, the fifth hero would be left out without a
                // failure.
                return [.. Party.OrderBy(hero => hero.GetUnitPosition(Formation.InUse)).Zip<Hero?, Component>(filledPositions)];

            case "hero's page" or "portraits below a hero's page":
                // The page is opened for Party[1], so his card is paired with him directly, while
                // each portrait below it names its own hero.
                Tab.ShowHeroInfo(Party[1]);
                return place == "hero's page"
                    ? Find<HeroCard>(HeroInfoUI.Instance.Object, _ => Party[1])
                    : Find<HeroStripPortrait>(HeroInfoUI.Instance.Object, portrait => portrait.hero);

            case "equipment window" or "portraits of the equipment window":
                // The window has one panel for the hero it was opened for, and this gives a single
                // pair.
                OpenGear(Party[1]);
                return place == "equipment window"
                    ? [(Party[1], HeroEquipmentUI.Instance.gearPanel)]
                    : Find<EquipmentHeroPortrait>(HeroEquipmentUI.Instance.Object, portrait => portrait.Hero);

            default:
                // The catalogue opens with Party[1] chosen, so the part with the chosen hero must
                // show him, and each card shows its own.
                OpenWindow(Kind.HeroCatalogue, Party[1]);
                return place == "catalogue"
                    ? Find<CatalogueHeroCard>(Window, card => card.hero)
                    : Find<HeroCatalogue>(Window, _ => Party[1]);
        }

        // Keeps only active components, because hidden ones may still hold an earlier hero, and
        // returns them in the order of the screen.
        static (Hero? Hero, Component Place)[] Find<T>(SceneObject screen, Func<T, Hero?> getHero) where T : Component =>
            [.. screen.GetComponentsInChildren<T>().Where(row => row.Object.IsActive).Select(row => (getHero(row), (Component)row))];
    }

    /// <summary>
    /// The option counts from 1 and the array from 0, so the language at index 2 is stored as 3.
    /// </summary>
    static void ChooseLanguage(eSupportLanguage language) =>
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, known => known.ID == language));

    static void ShowSkill(SkillData skill)
    {
        // Handed to the window after the skill; the tests here only read the description and don't
        // buy anything.
        const bool canBuyLevels = false;
        WindowManager.Instance.Show(caller: null, Kind.SkillInfo, skill, canBuyLevels);
        Wait(seconds: 0.1f);
    }

    /// <summary>The lines of the longest text in the open window that have the colour of headings.</summary>
    static IEnumerable<string> ReadLightLines() => Window.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!.Text.Split('\n')
        .Where(line => line.StartsWith("[FFEBAB]", StringComparison.Ordinal))
        .Select(line => Markup.Strip(line).Trim())
        .Where(line => line.Length > 0);
}
