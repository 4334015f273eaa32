/*
 * Plays through the battle menu of a game without a display and checks what a player reads there
 * and what his touches change: rows of dungeons and the raid, their levels, prices, tickets,
 * rewards and hints. Nearly all tests begin with OpenBattleMenu, which starts a new player's game;
 * the one about the mission's arrow starts a veteran's game itself. The static helpers find
 * everything through singletons such as PvPUI.Instance and DataManager.Instance, so they need a
 * started game. Tests set up tickets, stages and levels first, then open a list or touch a button,
 * and often let some game time pass before they look at the result.
 */
using System.Numerics;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>The lists of dungeons and raids in the battle menu, and of their levels.</summary>
public sealed class BattleMenuTests : IDisposable
{
    const string BuyDungeonTickets = "던전 티켓 구입";
    /// <summary>
    /// ToLevel and PossibleRewards are compared without Locale.Text, so their tests rely on a game
    /// that shows Korean texts.
    /// </summary>
    const string ToLevel = "{0} 레벨";
    const string ClearStageFirst = "{0} 스테이지를 클리어해야 합니다.", PossibleRewards = "획득 가능 보상";

    /// <summary>
    /// Null until a test has started its game. xUnit creates a new instance of the class for each
    /// test case, so no two cases share this field.
    /// </summary>
    Headless? play;

    static UserData Player => DataManager.Instance.userData;
    /// <summary>
    /// Looked up anew at each use, so it belongs to the game that runs now.
    /// </summary>
    static DungeonInfo Swamp => Player.dungeonData.GetDungeonList().Find(dungeon => dungeon.dungeonType == eDungeonType.Swamp)!;
    static DungeonInfo RaidDungeon => Player.dungeonData.GetRaidList()[0];

    /// <summary>The list with the levels of a dungeon or a raid.</summary>
    static SceneObject Levels => PvPUI.Instance.selectDungeonLevel.Object;

    /// <summary>
    /// The query runs again whenever it is enumerated, and so follows a change of tab. Rows that
    /// are switched off don't count.
    /// </summary>
    static IEnumerable<DungeonRow> DungeonRows => PvPUI.Instance.Object.GetComponentsInChildren<DungeonRow>().Where(row => row.Object.IsActive);

    /// <summary>
    /// Also runs after a failed test. The field is still null if the game could not be started.
    /// </summary>
    public void Dispose() => play?.Dispose();

    /// <summary>Two tickets are missing, and the player is asked to pay for both. While he still reads the question, one comes by itself.</summary>
    [Theory]
    //          server  currency
    [InlineData(1,      HonorPoint)]
    [InlineData(20,     Jewel)]
    public void The_player_gets_as_many_dungeon_tickets_as_he_was_asked_to_pay_for(int mainServer, eAssetType currency)
    {
        // With no tickets, two are missing, which cost 2 * 100 = 200 of the 250. One ticket
        // arrives meanwhile, so the player ends with 1 + 2 = 3 tickets and 50 of the currency.
        const int missingTickets = 2, price = 100;
        OpenBattleMenu(mainServer);
        Own(currency, 250);
        Own(DungeonTicket, 0);

        PvPUI.Instance.Touch("plus");
        // The question is already open and names two tickets. If the purchase counted the missing
        // ones again now, it would bring one ticket for 100, and the player would end with 2
        // tickets and 150.
        Own(DungeonTicket, 1);
        Touch(BuyDungeonTickets);

        Assert.Equal(1 + missingTickets, CountOwned(DungeonTicket));
        Assert.Equal(250 - missingTickets * price, CountOwned(currency));
    }

    [Theory]
    //          missing material     where it is found
    [InlineData(eItemID.StrangeEgg,  eDungeonType.Swamp)]
    [InlineData(eItemID.DragonTeeth, eDungeonType.DragonLair)]
    [InlineData(eItemID.EvilEssence, eDungeonType.Hell)]
    public void The_red_dot_leads_to_the_dungeon_whose_material_the_player_has_least_of(eItemID missingMaterial, eDungeonType dungeon)
    {
        OpenBattleMenu();
        SetLevelOfHeroes(100);    // enough for all dungeons
        // The other dungeons' materials are raised to five each, while the missing one keeps the
        // amount that a new player has.
        OwnMaterialsOfDungeons(except: missingMaterial);
        Own(DungeonTicket, 10);

        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        Wait(seconds: 1f);

        // Assert.Single also fails if a second row is marked, so the dot has to single out one
        // dungeon.
        DungeonRow markedRow = Assert.Single(DungeonRows, row => row.EnterButton.Object.ShowsMark());
        Assert.Contains(DungeonInfo.GetDungeonName(dungeon), markedRow.Read());
    }

    [Fact]
    public void Above_the_list_of_dungeons_the_player_sees_his_tickets_and_the_materials_that_he_finds_there()
    {
        OpenBattleMenu();

        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        Wait(seconds: 0.1f);

        Assert.NotNull(AssetUI.Instance.FindCounter(DungeonTicket));
        Assert.All(Player.dungeonData.GetDungeonList(), dungeon =>
            Assert.NotNull(AssetUI.Instance.FindCounter(ItemData.Instance.GetItem(dungeon.MainMaterial, eItemQuality.B)!)));
    }

    [Theory]
    //          server  stage
    [InlineData(20,     1000)]
    [InlineData(21,     5000)]
    public void Before_the_player_has_cleared_a_certain_stage_the_raid_names_it_and_sells_no_tickets(int mainServer, int stage)
    {
        OpenBattleMenu(mainServer);
        // The last stage at which the raid is still closed: 999 or 4999.
        Player.SetClearedStageLevel(stage - 1);

        DungeonRow raid = ShowRaid();

        Assert.False(raid.EnterButton.IsEnabled);
        Assert.Contains(Locale.Text(ClearStageFirst, stage.ToNumberFormat()), raid.Read());
        Assert.False(IsTicketCounterShown());
    }

    [Theory]
    //          server  stage
    [InlineData(20,     1000)]
    [InlineData(21,     5000)]
    public void When_the_player_has_cleared_the_raids_stage_he_can_enter_it_for_two_tickets(int mainServer, int stage)
    {
        OpenBattleMenu(mainServer);
        Player.SetClearedStageLevel(stage);
        // Exactly the price of one entry, so IsPayable is tested at its limit.
        Own(DungeonTicket, 2);

        DungeonRow raid = ShowRaid();
        // All that concerns the row is read before the touch, because the touch leads on to the
        // list of levels.
        bool isTicketCounterShown = IsTicketCounterShown();
        bool isOpen = raid.EnterButton.IsEnabled;
        string textOfRaid = raid.Read();
        Touch(raid.EnterButton);
        PriceButton firstLevel = FindLevel(1).EnterButton;

        Assert.True(isOpen);
        Assert.True(isTicketCounterShown);
        Assert.Contains(PossibleRewards, textOfRaid);
        Assert.Equal(2, firstLevel.Price);
        Assert.True(firstLevel.IsPayable);
    }

    /// <summary>The tickets are taken when the battle begins.</summary>
    [Fact]
    public void A_touch_on_a_level_of_the_raid_chooses_it_and_takes_no_tickets_yet()
    {
        OpenBattleMenu();
        Player.SetClearedStageLevel(1000);
        Own(DungeonTicket, 2);
        // Opens the levels directly, without the tab and the row of the raid.
        PvPUI.Instance.ShowSelectDungeonLevel(RaidDungeon);

        Touch(FindLevel(1).EnterButton);

        Assert.Same(RaidDungeon, Raid.Instance.dungeon);
        Assert.Equal(2, CountOwned(DungeonTicket));
    }

    [Fact]
    public void On_main_server_20_the_levels_of_the_closed_raid_can_be_seen_but_not_entered()
    {
        OpenBattleMenu(mainServer: 20);
        // Without tickets, two things prevent the entry: the closed raid and the missing price.
        // The message about the stage has to win, and no window may offer tickets.
        Own(DungeonTicket, 0);
        Touch(ShowRaid().EnterButton);

        Touch(FindLevel(1).EnterButton);

        Assert.Equal(Locale.Text(ClearStageFirst, "1,000"), ShownMessage);
        Assert.Null(Raid.Instance.dungeon);
        Assert.Equal(eWindowType.None, ShownWindow);    // Nobody offers tickets that can't be used yet.
    }

    [Fact]
    public void From_main_server_21_on_the_levels_of_the_closed_raid_cant_even_be_seen()
    {
        // The stage isn't set here: the test relies on a new player being below stage 5000.
        OpenBattleMenu(mainServer: 21);

        Touch(ShowRaid().EnterButton);

        Assert.False(Levels.IsActive);
        Assert.Equal(Locale.Text(ClearStageFirst, "5,000"), ShownMessage);
    }

    [Fact]
    public void The_levels_of_the_raid_get_their_price_when_the_party_clears_the_stage_that_opens_it()
    {
        OpenBattleMenu();
        // One stage below the one that opens the raid on server 20, which OpenBattleMenu uses by
        // default.
        Player.SetClearedStageLevel(999);
        PvPUI.Instance.ShowSelectDungeonLevel(RaidDungeon);
        long previousPrice = FindLevel(1).EnterButton.Price;

        Player.SetClearedStageLevel(1000);
        // The list stays open and isn't shown again, so the running game itself has to notice the
        // new stage.
        Wait(seconds: 0.1f);

        Assert.Equal(0, previousPrice);
        Assert.Equal(2, FindLevel(1).EnterButton.Price);
    }

    [Fact]
    public void Above_its_levels_a_dungeon_shows_how_strong_its_boss_is_at_the_highest_level()
    {
        OpenBattleMenu();
        Swamp.maxClearLevel = 10;

        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);

        // The expected numbers come from the game's own calculation. The test checks that they are
        // shown, in this order and after the name, not that they are right.
        IEnumerable<string> stats = UnitManager.Instance.GetDungeonBossStats(Swamp, level: 10).Select(stat => stat.ToAbbFormat());
        Assert.Equal([Swamp.GetName(), .. stats], FindBoss().GetVisibleTexts());
    }

    /// <summary>The boss of a raid becomes stronger during the battle.</summary>
    [Fact]
    public void The_boss_of_the_raid_is_shown_without_strength_even_after_that_of_a_dungeon()
    {
        OpenBattleMenu();
        // Fills the boss row with stats first, so that any left over from the dungeon would make
        // the comparison fail.
        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);

        PvPUI.Instance.ShowSelectDungeonLevel(RaidDungeon);

        Assert.Equal([RaidDungeon.GetName()], FindBoss().GetVisibleTexts());
    }

    /// <summary>A victory brings the first of the five rewards for certain, so it has no text.</summary>
    [Fact]
    public void Each_level_of_a_dungeon_names_the_chances_of_its_four_uncertain_rewards()
    {
        OpenBattleMenu();
        Swamp.maxClearLevel = 10;

        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);

        IEnumerable<string> chances = FindLevel(10).Object.GetVisibleTexts().Where(text => text.Contains('%'));
        Assert.Equal(["20%", "1.5%", "0.75%", "0.75%"], chances);    // one material of quality A, and three of the best quality
    }

    [Fact]
    public void After_the_list_of_levels_was_closed_the_back_key_asks_whether_to_end_the_game()
    {
        OpenBattleMenu();
        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);

        Levels.Touch("close");
        // Read before the back key is pressed, to prove that the close button has hidden the list
        // and not the key.
        bool areLevelsShown = Levels.IsActive;
        DeviceManager.Instance.HandleBackKey();

        Assert.False(areLevelsShown);
        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
    }

    /// <summary>After a rebirth, the mission for a dungeon can be current while all heroes have level 1.</summary>
    [Fact]
    public void The_missions_arrow_waits_until_the_party_can_win_in_a_dungeon()
    {
        play = Veteran.Start(stage: 1, strength: 0);
        KeepFourHeroesInParty();
        RepeatMission(eMissionID.DungeonClear);
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        // The arrow needs time in which it could appear, or its absence would prove nothing.
        Wait(seconds: 2f);
        bool isShownToWeakParty = SelectArrow.Instance.IsShown();

        SetLevelOfHeroes(100);
        WaitUntil(SelectArrow.Instance.IsShown, seconds: 3f);

        Assert.False(isShownToWeakParty);
        Assert.Contains(DungeonRows, row => SelectArrow.Instance.IsPointingAt(row.EnterButton.Object));
    }

    /// <summary>The first level always stays open.</summary>
    [Theory]
    //          highest  button     new highest
    [InlineData(25,      "Lv.−10",  15)]
    [InlineData(5,       "Lv.−4",   1)]
    public void A_button_sets_a_dungeon_back_by_up_to_ten_levels_after_a_question_that_names_the_new_one(int highestLevel, string button, int newHighestLevel)
    {
        OpenBattleMenu();
        Swamp.maxClearLevel = highestLevel;
        // Must follow the change of maxClearLevel, so that the list is opened with the level under
        // test.
        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);

        // The caption has to match entirely, and contains a real minus sign instead of a hyphen.
        // From level 25 the button takes off ten and leads to 15. From level 5 only four can go,
        // since 5 - 4 = 1 is the lowest level.
        Touch(FindButtonOfLevels(button));
        // Kept before the touch on OK, which answers the question.
        string question = WindowText;
        Touch(Captions.OK);
        Wait(seconds: 0.1f);

        Assert.Contains(string.Format(ToLevel, newHighestLevel), question);
        Assert.Equal(newHighestLevel, Swamp.maxClearLevel);
        Assert.Contains(Phrase.ShortLevel(newHighestLevel), Levels.Read());
        Assert.DoesNotContain(Phrase.ShortLevel(highestLevel), Levels.Read());
    }

    [Fact]
    public void The_arrow_scrolls_through_all_rewards_of_the_raid_and_none_is_cut_off()
    {
        OpenBattleMenu();
        var (rewards, arrow) = ShowRewardsOfRaid();

        HashSet<ItemCell> seenRewards = [];
        // The first page is visible at the start, so the condition can only be checked after a
        // click. The two seconds let the list come to rest: a cell caught halfway would count as
        // cut off.
        do
        {
            seenRewards.UnionWith(FindWholeCells(rewards));
            arrow.Click();
            Wait(seconds: 2f);
        }
        while (!IsFirstPageShown(rewards));    // After the last page, the first one follows.

        Assert.Equal(RaidDungeon.GetRaidItems().Count, seenRewards.Count);
    }

    /// <summary>The game creates a unit for a moment to measure the strength of a monster.</summary>
    [Fact]
    public void Looking_at_the_monsters_of_a_dungeon_doesnt_change_the_running_battle()
    {
        OpenBattleMenu();
        UnitManager.Instance.CreateAllUnits();
        // A copy, so that units which are added to or removed from the game's list later don't
        // change the expected ones.
        Unit[] enemiesBefore = [.. UnitManager.Instance.GetEnemyList()];

        DungeonMonsterRow.Build(PvPUI.Instance.Object, Vector2.Zero).Init(eUnitID.Golem);
        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);

        Assert.Equal(eGameType.Stage, GameManager.Instance.GetCurrentGameType());
        // Two empty lists would be equal too, and the comparison below would prove nothing.
        Assert.NotEmpty(enemiesBefore);
        Assert.Equal(enemiesBefore, UnitManager.Instance.GetEnemyList());
    }

    /// <summary>
    /// Starts the game first, since the managers used after it belong to a running game. The fixed
    /// seed keeps the random numbers the same in each run. On the default server 20, the raid opens
    /// at stage 1000 and tickets cost jewels.
    /// </summary>
    void OpenBattleMenu(int mainServer = 20)
    {
        play = Headless.NewPlayer(seed: 1, mainServer);
        UIManager.Instance.Init();
        MissionManager.Instance.SkipAllMissions();
        OpenTab(eMainMenu.PvP);
        Wait(seconds: 0.1f);
    }

    static DungeonRow ShowRaid()
    {
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        // Single fails if rows of the dungeon tab are still active, or if there is more than one
        // raid.
        return DungeonRows.Single();
    }

    /// <summary>
    /// Compares the whole first word of a row's first text, so that level 1 isn't confused with
    /// level 10.
    /// </summary>
    static DungeonLevelRow FindLevel(int level) =>
        Levels.GetComponentsInChildren<DungeonLevelRow>().Single(row => row.Object.GetVisibleTexts().First().Split(' ')[0] == Phrase.ShortLevel(level));

    static KitButton FindButtonOfLevels(string caption) => Levels.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == caption);

    static SceneObject FindBoss() => Levels.GetComponentsInChildren<DungeonMonsterRow>().Single().Object;

    static bool IsTicketCounterShown() => PvPUI.Instance.Object.GetComponentsInChildren<TicketCounter>().Any(counter => counter.Object.IsActive);

    static void SetLevelOfHeroes(int level) => Player.heroData.GetHeroList().ForEach(hero => hero.SetLevel(level));

    static void OwnMaterialsOfDungeons(eItemID except)
    {
        foreach (DungeonInfo dungeon in Player.dungeonData.GetDungeonList())
            if (dungeon.MainMaterial != except)
                Own(dungeon.MainMaterial, eItemQuality.B, count: 5);
    }

    static void KeepFourHeroesInParty()
    {
        // ToList completes the selection before any position changes, so that the heroes who leave
        // can't disturb the enumeration. A party of four or fewer stays as it is.
        foreach (Hero spareHero in Player.heroData.GetAllocatedHeroList(Formation.InUse).Skip(4).ToList())
            spareHero.allPosition = eUnitPosition.None;
    }

    /// <summary>Lets a player who has done all missions do one of them again.</summary>
    static void RepeatMission(eMissionID missionID)
    {
        MissionInfo mission = Player.missionData.missionList.Single(mission => mission.missionID == missionID);
        mission.completed = false;
        mission.getReward = false;
        // Has to come after both flags are reset, because the current mission is chosen anew here.
        MissionManager.Instance.UpdateCurrentMission();
    }

    static (Panel Rewards, Button Arrow) ShowRewardsOfRaid()
    {
        // Builds a row of its own below the menu, so the raid tab needn't be open. Panel and
        // button are then found by the names of their objects.
        SceneObject raid = DungeonRow.Build(PvPUI.Instance.Object, RaidDungeon).Object;
        return (raid.GetComponentsInChildren<Panel>().Single(panel => panel.Object.Name == "drops"),
            raid.GetComponentsInChildren<Button>().Single(button => button.Object.Name == "next"));
    }

    static bool IsFirstPageShown(Panel list) => list.Object.GetRequiredComponent<ScrollPanel>().Offset <= 0f;

    /// <summary>The cells that can be seen on a panel. Fails if one of them is cut off at its edge.</summary>
    static IEnumerable<ItemCell> FindWholeCells(Panel panel)
    {
        Rect view = panel.Object.GetCanvasBounds();
        // Cells entirely outside the view belong to other pages and are left out. The array makes
        // the check run at the call and not when the result is enumerated.
        ItemCell[] visibleCells = [.. panel.Object.GetComponentsInChildren<ItemCell>().Where(cell => cell.Object.GetCanvasBounds().Overlaps(view))];
        // A cell that is cut off is larger than its part inside the view. With a view from 0 to
        // 100, a cell from 90 to 110 overlaps it, but the common part ends at 100, so the two
        // differ.
        Assert.All(visibleCells, cell => Assert.Equal(cell.Object.GetCanvasBounds(), cell.Object.GetCanvasBounds().Intersect(view)));
        return visibleCells;
    }
}
