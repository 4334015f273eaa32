/*
 * Follows a battle for an island from the touch on a fight button to what the server's verdict
 * brings. OpenIsland opens the window and supplies the list of players; TouchFight then leads to a
 * request, a question or a message, and the tests tell these apart by counted requests and by what
 * is shown. What comes after a victory is tested without fighting: WinBattle creates an
 * IslandBattle that reports at once, and the test hands it the server's result through OnResult.
 * Just the comparison of powers lets a whole battle run, in a game of its own. The notice of a
 * lost island and the log of attacks are tested apart from this path.
 */
namespace Vellicor.Game.Tests;

/// <summary>Battles for places on the islands: who may fight, what the player is told, and what happens after a victory or a loss.</summary>
public sealed class IslandBattleTests : IslandPlay
{
    /// <summary>
    /// In the order of a battle: the list of players is fetched with the window, then permission to
    /// fight is requested, and after a victory the island is claimed.
    /// </summary>
    const eServerAPIType AskForPlayers = eServerAPIType.GetIslandDetailInfo, FightMonsters = eServerAPIType.CheckIslandCanFightWithMonster,
        FightPlayer = eServerAPIType.RequestIslandCanFightWithPlayer, ReportVictory = eServerAPIType.RequestIslandDomination;

    // What the player is told
    const string JoinFirst = "먼저 자원섬 점령전에 참여를 결정해야 합니다.";
    const string NoTicket = "자원섬 티켓이 없습니다.";
    /// <summary>
    /// Just the beginning of the message, which is why the test that uses it compares with
    /// StartsWith.
    /// </summary>
    const string AllPlacesAreTaken = "다른 플레이어들에 의해 모두 점령되어";
    const string PlaceWasTaken = "다른 유저에 의해 이미 점령되어 더 이상 점령할 수 없습니다.";
    const string CouldNotReport = "서버에 알리지 못해 자원섬을 점령하지 못했습니다. 티켓은 돌려받았습니다.";
    const string ShieldProtects = "쉴드 시간 동안 다른 유저의 공격에 면역됩니다.";

    /// <summary>
    /// User numbers of two invented opponents; they need only differ from each other.
    /// </summary>
    const int Oda = 5, Iven = 6;

    /// <summary>The player reads both numbers before the battle: the power of the monsters that guard the island, and that of his team.</summary>
    [Theory]
    //          island  power compared with the monsters'  wins
    [InlineData(1,      0.5f,                              false)]
    [InlineData(1,      2f,                                true)]
    [InlineData(2,      0.5f,                              false)]
    [InlineData(2,      2f,                                true)]
    [InlineData(3,      0.5f,                              false)]
    [InlineData(3,      2f,                                true)]
    public void A_team_with_half_the_power_of_an_islands_monsters_loses_and_one_with_twice_their_power_wins(int island, float ratio, bool wins)
    {
        using Headless play = Veteran.Start(stage: 30, strength: 0);
        // SendPartyToIslands can only add power. The party therefore has to start below half of
        // the guards' power, or the ratio of 0.5 wouldn't hold.
        SendPartyToIslands(power: (long)(User.islandData.GetIslandInfo(island)!.GuardPower * ratio));

        GameManager.Instance.StartIslandBattleVsMonsters(island, usedPurchasedTicket: false);
        // A side without living units counts as defeated, and that is also true before any units
        // exist. So the battle must be running before the next line asks who has fallen.
        WaitUntil(() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause(), seconds: 5f);
        WaitUntil(() => IsDefeated(eUnitTeam.Ally) || IsDefeated(eUnitTeam.Enemy), seconds: 300f);

        Assert.Equal(wins, IsDefeated(eUnitTeam.Enemy));
    }

    [Fact]
    public void The_monsters_of_each_island_are_stronger_than_those_of_the_one_before()
    {
        // Set before any monsters are created, so that they are created for a battle against an
        // island's monsters.
        GameManager.Instance.SetCurrentGameType(eGameType.ResourcesIslandVSCom);

        // The array is filled right here, so the monsters of each level are created once, although
        // the checks below go through the values several times.
        long[] healthOfMonsters = [.. Enumerable.Range(1, IslandData.MAX_ISLAND_LEVEL).Select(CreateMonstersAndGetHealth)];

        // Sorting alone would let equal neighbours pass, such as 100, 100, 200. Together with the
        // check for distinct values, each island has to be strictly stronger than the one before.
        Assert.Equal(healthOfMonsters.Order(), healthOfMonsters);
        Assert.Distinct(healthOfMonsters);
    }

    /// <summary>Runes have no effect in battles for islands. With them, the player's team couldn't be compared with those of other players.</summary>
    [Fact]
    public void The_power_of_the_island_team_is_shown_without_runes()
    {
        FirstHero.islandPosition = eUnitPosition.A;
        // Measured before the rune is owned; all later values are compared with this one.
        long powerWithoutRunes = FirstHero.GetTotalBattlePower(eUserInfoType.Normal);

        OwnRuneOfAttack();

        // Proves that the rune does count elsewhere. Without this, the equalities below would also
        // hold for a rune without any effect.
        Assert.True(FirstHero.GetTotalBattlePower(eUserInfoType.Normal) > powerWithoutRunes);    // on the stages
        Assert.Equal(powerWithoutRunes, FirstHero.GetTotalBattlePower(eUserInfoType.Island));
        // The team consists of this one hero, so its power must equal his.
        Assert.Equal(powerWithoutRunes, GetPowerOfIslandTeam());
        Assert.Contains(powerWithoutRunes.ToNumberFormat(), ReadOwnProfileOnIslands(FirstHero));
    }

    [Fact]
    public void The_window_of_an_island_says_when_the_server_cannot_be_reached()
    {
        OpenIslandWithoutAnswer();

        Assert.Equal(Messages.CheckConnection, ShownMessage);
    }

    [Fact]
    public void Without_the_list_of_players_no_battle_for_an_island_begins()
    {
        // The failed list and the refused battle give the same message. The first one has to be
        // gone, or it could be taken for the second.
        OpenIslandWithoutAnswer();
        Wait(seconds: 3f);    // until the first message has disappeared

        TouchFight("monsters");

        Assert.Equal(Messages.CheckConnection, ShownMessage);
        Assert.Equal(0, CountRequests(FightMonsters));
    }

    [Fact]
    public void The_window_of_an_island_shows_its_level_and_its_gold()
    {
        OpenIsland(level: 3);

        // OpenIsland leaves the tab with the battles open, so the texts are collected from both
        // tabs and not just from the visible one.
        Assert.Contains(Locale.Text("{0} 레벨 자원섬", 3), AllTextsOfWindow);
        Assert.Contains(GetHourlyGold(island: 3).ToNumberFormat(), AllTextsOfWindow);
    }

    [Fact]
    public void An_island_that_is_opened_twice_lists_each_player_once()
    {
        OpenIsland(level: 3, new() { userNo = Oda, nickname = "Oda" }, new() { userNo = Iven, nickname = "Iven" });

        OpenIsland(level: 3, new() { userNo = Oda, nickname = "Oda" }, new() { userNo = Iven, nickname = "Iven" });

        // The second opening brings the same list again; rows that were kept from the first would
        // make 4.
        Assert.Equal(2, Window.GetComponentsInChildren<PersonRow>().Count());
    }

    [Fact]
    public void A_touch_of_another_players_shield_explains_it()
    {
        string inThreeHours = Util.GetAddHourTime(Util.Now(), 3);
        OpenIsland(level: 3, new IslandUserInfo { userNo = Oda, nickname = "Oda", finishedShieldTime = inThreeHours });

        // The button's caption is the time that is left, so a shield that ends in three hours is
        // found by the text for 3 hours.
        TouchButtonWithText(Window.Find<PersonRow>("Oda"), Locale.Text("{0}시간", 3));

        Assert.Equal(Locale.Text(ShieldProtects), ShownMessage);
    }

    /// <summary>He fights for the island of level 3.</summary>
    [Theory]
    //          own island  asked
    [InlineData(0,          false)]
    [InlineData(2,          false)]
    [InlineData(6,          true)]
    public void Only_a_player_who_would_lose_a_better_island_is_asked_first(int ownIsland, bool isAsked)
    {
        // 0 means that he holds no island. Island 2 is worse than the one he fights for, and 6 is
        // better, so just the last case gives him something to lose.
        TakePart(ownIsland);
        Save.islandTicket = 5;
        OpenIsland(level: 3);

        TouchFight("monsters");

        Assert.Equal(isAsked, ShownWindow == eWindowType.SimpleConfirm);
        // When he is asked, nothing may be sent before he agrees; otherwise the request goes out
        // with the touch.
        Assert.Equal(isAsked ? 0 : 1, CountRequests(FightMonsters));
    }

    [Fact]
    public void The_question_whether_to_give_up_a_better_island_names_the_gold_of_both()
    {
        TakePart(ownIsland: 6);
        Save.islandTicket = 5;
        OpenIsland(level: 3);

        TouchFight("monsters");
        // The question has the form "old → new". Splitting it at the arrow checks that each amount
        // of gold stands on the right side, and not merely that both appear.
        string[] islands = WindowText.Split('→');
        ShellPlay.Windows.OnClick_Confirm();

        Assert.Equal(2, islands.Length);
        Assert.Contains(GetHourlyGold(island: 6).ToNumberFormat(), islands[0]);
        Assert.Contains(GetHourlyGold(island: 3).ToNumberFormat(), islands[1]);
        Assert.Equal(1, CountRequests(FightMonsters));    // The player has agreed.
    }

    [Fact]
    public void A_lost_request_for_a_battle_is_reported_to_the_player()
    {
        TakePart();
        Save.islandTicket = 5;
        OpenIsland(level: 3);

        TouchFight("monsters");
        Play.Server.LoseAnswer(FightMonsters);

        Assert.Equal(Messages.CheckConnection, ShownMessage);
    }

    /// <summary>
    /// Each row fails exactly one of the three conditions and meets the other two, so the message
    /// can be traced to a single cause.
    /// </summary>
    [Theory]
    //          takes part  tickets  season ends in days  message
    [InlineData(true,       5,       0,                   Messages.SeasonIsOver)]
    [InlineData(false,      5,       7,                   JoinFirst)]
    [InlineData(true,       0,       7,                   NoTicket)]
    public void A_player_who_lacks_something_for_a_battle_is_told_what(bool takesPart, int tickets, int seasonEndsInDays, string message)
    {
        Save.participateIsland = takesPart;
        Save.islandTicket = tickets;
        // The season must be known before the touch, since its end decides which message appears.
        ReceiveSeason(endsInDays: seasonEndsInDays);
        OpenIsland(level: 3);

        TouchFight("monsters");

        Assert.Equal(message, ShownMessage);
        Assert.Equal(0, CountRequests(FightMonsters));
        Assert.Equal(!takesPart, ShownWindow == eWindowType.IslandBattleFormation);    // That is where he joins.
    }

    /// <summary>The list of players on the island was out of date, so it is requested again.</summary>
    [Theory]
    //          opponent    request        message
    [InlineData("monsters", FightMonsters, AllPlacesAreTaken)]
    [InlineData("Oda",      FightPlayer,   Messages.Error)]
    public void When_the_server_refuses_a_battle_the_player_is_told_and_sees_a_new_list(string opponent, eServerAPIType request, string message)
    {
        TakePart();
        Save.islandTicket = 5;
        OpenIsland(level: 3, new IslandUserInfo { userNo = Oda, nickname = "Oda" });
        // Opening the window has already requested one list, so the new request is measured
        // against this number.
        int earlierLists = CountRequests(AskForPlayers);

        TouchFight(opponent);
        Play.Server.Answer(request, "", error: "409");
        Wait(seconds: 0.3f);

        // Looks at the whole screen, because the message lies over the window of the island.
        Assert.Contains(TextsOnScreen, text => text.StartsWith(message, StringComparison.Ordinal));
        Assert.Equal(earlierLists + 1, CountRequests(AskForPlayers));
        Assert.False(IslandWindow.IsBusy);    // The player can try again.
    }

    /// <summary>Another player has taken the place meanwhile.</summary>
    [Theory]
    //          used ticket    free, purchased afterwards
    [InlineData("free",        1,    0)]
    [InlineData("purchased",   0,    1)]
    public void Who_has_won_a_battle_but_gets_no_place_gets_back_the_ticket_that_he_has_used(string usedTicket, int free, int purchased)
    {
        // WinBattle leaves both kinds of ticket at 0, so a 1 afterwards can only be the returned
        // one, and it also shows which kind came back.
        IslandBattle battle = WinBattle(usedTicket);

        // Refused is the server's definite no, so the ticket comes back without a question. A
        // plain error text, as in the next test, leads to the offer to try again.
        battle.OnResult(ReportVictory, eServerResult.ERROR, new Refused(""));

        Assert.Equal(free, Save.islandTicket);
        Assert.Equal(purchased, Save.islandTicketPurchase);
        Assert.Equal(usedTicket == "purchased", ReadReportOfReturnedTicket().purchased);    // The server learns it, too.
        Assert.Contains(Locale.Text(PlaceWasTaken), WaitForResultAndRead());
    }

    [Fact]
    public void Who_cannot_report_a_victory_and_gives_up_gets_back_his_ticket()
    {
        IslandBattle battle = WinBattle(usedTicket: "purchased");

        battle.OnResult(ReportVictory, eServerResult.ERROR, "");
        // Plays the player's reply to the question that the failed report has raised. The ticket
        // is returned only when he cancels.
        battle.OnResult(eWindowType.SimpleConfirm, eWindowResult.Cancel, ShellPlay.Windows.Object);    // He doesn't want to try again.

        Assert.Equal(1, Save.islandTicketPurchase);
        Assert.Contains(Locale.Text(CouldNotReport), WaitForResultAndRead());
    }

    [Fact]
    public void While_a_victory_is_reported_the_game_shows_that_it_waits_for_the_server()
    {
        IslandBattle battle = WinBattle(usedTicket: "free");
        // Stored before the result arrives, because the result is what ends the waiting.
        bool isBusy = LoadingManager.Instance.Object.IsActive;

        battle.OnResult(ReportVictory, eServerResult.ERROR, new Refused(""));

        Assert.True(isBusy);
        Assert.False(LoadingManager.Instance.Object.IsActive);
    }

    /// <summary>The server repeats its message about the lost battle until the player has another island.</summary>
    [Fact]
    public void The_notice_of_a_lost_island_comes_back_only_when_another_one_is_lost()
    {
        // He holds no island here, so the notice appears at once. With an island in his data, the
        // game would first ask the server, as a later test shows.
        TakePart();
        LostIslandNotice.Instance.Show(battleNo: 8);
        bool isShownAtFirst = LostIslandNotice.Instance.IsShown();

        LostIslandNotice.Instance.OnClick_Notice();
        eWindowType explanation = ShownWindow;
        // Repeats the number of the battle that he has just acknowledged by touching the notice,
        // so it must stay hidden.
        LostIslandNotice.Instance.Show(battleNo: 8);
        bool isShownAgain = LostIslandNotice.Instance.IsShown();
        LostIslandNotice.Instance.Show(battleNo: 9);
        // As long as the test about leaving the season gives a notice to disappear, so this one
        // must also outlast the game's own checks.
        Wait(seconds: 2.5f);

        Assert.True(isShownAtFirst);
        Assert.Equal(eWindowType.SimpleOK, explanation);
        Assert.False(isShownAgain);
        Assert.True(LostIslandNotice.Instance.IsShown());
    }

    [Fact]
    public void While_no_battle_was_lost_there_is_no_notice()
    {
        TakePart(ownIsland: 3);
        int earlierRequests = CountRequests(eServerAPIType.GetIslandInfo);

        // Number 0 stands for no lost battle. He has an island, for which any real number would
        // cause a request, so 0 must stop before that.
        LostIslandNotice.Instance.Show(battleNo: 0);

        Assert.False(LostIslandNotice.Instance.IsShown());
        Assert.Equal(earlierRequests, CountRequests(eServerAPIType.GetIslandInfo));
    }

    [Fact]
    public void Before_the_notice_of_a_lost_island_the_game_asks_which_island_the_player_has()
    {
        TakePart(ownIsland: 3);    // The game doesn't know yet that it is lost.
        int earlierRequests = CountRequests(eServerAPIType.GetIslandInfo);

        // The game's data still says that he holds island 3. This contradicts the message, so it
        // fetches the current state before it shows anything.
        LostIslandNotice.Instance.Show(battleNo: 8);

        Assert.False(LostIslandNotice.Instance.IsShown());
        Assert.Equal(earlierRequests + 1, CountRequests(eServerAPIType.GetIslandInfo));
    }

    [Fact]
    public void The_notice_of_a_lost_island_disappears_when_the_player_leaves_the_season()
    {
        TakePart();
        LostIslandNotice.Instance.Show(battleNo: 8);

        Save.participateIsland = false;
        // Nobody tells the notice that the season was left; it has to see the changed save by
        // itself within this time.
        Wait(seconds: 2.5f);

        Assert.False(LostIslandNotice.Instance.IsShown());
    }

    [Fact]
    public void The_log_says_who_has_attacked_the_players_island_and_how_it_has_ended()
    {
        // The two attacks end differently, so a result in the wrong row would be noticed.
        OpenLog(("Oda", eBattleResult.Win), ("Iven", eBattleResult.Lose));

        Assert.Contains(Messages.Victory, Window.Find<PersonRow>("Oda").Read());
        Assert.Contains(Messages.Defeat, Window.Find<PersonRow>("Iven").Read());
    }

    [Fact]
    public void When_the_log_is_opened_again_no_attack_appears_twice()
    {
        OpenLog(("Oda", eBattleResult.Win), ("Iven", eBattleResult.Lose));

        OpenLog(("Oda", eBattleResult.Win), ("Iven", eBattleResult.Lose));

        // Rows that were left from the first opening would make 4.
        Assert.Equal(2, Window.GetComponentsInChildren<PersonRow>().Count());
    }

    [Fact]
    public void In_the_log_of_attacks_nothing_overlaps()
    {
        OpenLog(("Oda", eBattleResult.Win), ("Iven", eBattleResult.Lose));

        // Checks everything in the scene, not only the log. This needs the window at its full
        // size, which OpenLog waits for.
        Assert.Empty(LayoutCheck.FindFaults(Play.World));
    }

    [Fact]
    public void A_touch_in_the_log_opens_the_attackers_profile()
    {
        OpenLog(("Oda", eBattleResult.Win));

        Touch(Window.Find<PersonRow>("Oda"));

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    /// <summary>The window of the island, also while a message lies over it.</summary>
    WorldMapIslandInformation IslandWindow => Play.World.Root.GetComponentsInChildren<WorldMapIslandInformation>().Single();

    /// <summary>The texts on both tabs of the window.</summary>
    static IEnumerable<string> AllTextsOfWindow => Window.GetComponentsInChildren<Label>().Select(label => label.Text);

    /// <summary>Moves all heroes of the party to the islands' team, and reinforces them until the team has this power.</summary>
    static void SendPartyToIslands(long power)
    {
        // Taken before the loop, which empties allPosition; the same heroes are needed again below
        // for reinforcing.
        List<Hero> heroes = User.heroData.GetAllocatedHeroList(Formation.InUse);
        foreach (Hero hero in heroes)
        {
            // The place is copied before it is cleared. In the other order, the hero would arrive
            // on the island without a position.
            hero.islandPosition = hero.allPosition;
            hero.allPosition = eUnitPosition.None;
        }
        // Each round adds one level plus a hundredth of those already there: 0 becomes 1, and 250
        // becomes 253. High powers are thus reached quickly without overshooting much. The party
        // must have a hero, or the power never rises.
        while (User.GetTotalBattlePower(eUserInfoType.Island, Formation.Island) < power)
            foreach (Hero hero in heroes)
                hero.reinforceLevel += 1 + hero.reinforceLevel / 100;
    }

    /// <summary>
    /// Asks for a single living unit, which is enough to know that the team still stands.
    /// </summary>
    static bool IsDefeated(eUnitTeam team) => UnitManager.Instance.GetFirstLivingUnits(team, 1).Count == 0;

    static long CreateMonstersAndGetHealth(int islandLevel)
    {
        // CreateAllUnitsOfIsland takes no level, so the level has to be set on the GameManager
        // first.
        GameManager.Instance.islandLevel = islandLevel;
        UnitManager.Instance.CreateAllUnitsOfIsland();
        return UnitManager.Instance.GetEnemyList().Sum(enemy => enemy.GetMaxHP());
    }

    static void OwnRuneOfAttack()
    {
        const eItemID runeOfAttack = (eItemID)2000;
        // Owning the rune is enough to raise the normal power. The assertion stops the test here
        // if the inventory doesn't accept it.
        Assert.True(RuneInventoryManager.Instance.AddItem(ItemData.Instance.GetItem(runeOfAttack)!));
    }

    static long GetPowerOfIslandTeam()
    {
        // Loads the team afresh from the island formation, so its power is calculated from the
        // heroes' current positions.
        var team = new Formation();
        team.Load(Formation.Island);
        return team.GetBattlePower();
    }

    /// <summary>Opens the player's profile from the sea, and reads the page of a hero.</summary>
    static IEnumerable<string> ReadOwnProfileOnIslands(Hero hero)
    {
        ShowSea();
        TouchOnMap("team");
        Window.GetRequiredComponent<PlayerProfile>().ShowHeroPage(hero);
        return TextsOnScreen;
    }

    /// <summary>Opens the battles of an island with ten places, and answers who holds some of them.</summary>
    void OpenIsland(int level, params IslandUserInfo[] players)
    {
        ShowBattlesOfIsland(level);
        // With ten places and only a few players, there are free ones left. Without any arguments,
        // the list is empty and not null.
        Play.Server.Answer(AskForPlayers, new IslandDetailInfoClass { maximumUserCount = 10, userList = players });
        Wait(seconds: 0.3f);
    }

    void OpenIslandWithoutAnswer()
    {
        ShowBattlesOfIsland(level: 3);
        // The counterpart of Answer: the request has been sent, but its reply never comes.
        Play.Server.LoseAnswer(AskForPlayers);
        Wait(seconds: 0.3f);
    }

    static void ShowBattlesOfIsland(int level) =>
        OpenWindow(eWindowType.WorldMapIslandInformation, level).GetComponentsInChildren<TabControl>().First().OpenTab(1);

    /// <param name="opponent">The island's monsters, or a player who holds a place.</param>
    static void TouchFight(string opponent)
    {
        // Players' rows can have price buttons too, so the monsters' one is known by not lying
        // inside a PersonRow. Anything other than "monsters" is taken as the nickname of a listed
        // player.
        if (opponent == "monsters")
            Touch(Window.GetComponentsInChildren<PriceButton>().First(button => button.Object.GetComponentInParents<PersonRow>() is null));
        else
            Window.Find<PersonRow>(opponent).Touch(Captions.Battle);
    }

    /// <summary>
    /// Some buttons have no caption and are passed over by the null check. Single makes the test
    /// fail when the text is missing or ambiguous.
    /// </summary>
    static void TouchButtonWithText(PersonRow row, string text) =>
        Touch(row.Object.GetComponentsInChildren<KitButton>().Single(button => button.Object.IsActive && button.Caption?.Text == text));

    /// <summary>Wins a battle with the player's last ticket, and begins to report this to the server.</summary>
    /// <param name="usedTicket">"free" or "purchased".</param>
    static IslandBattle WinBattle(string usedTicket)
    {
        // Both counts are 0, as after spending the last ticket, so a returned one stands out. No
        // fight takes place; the battle object starts with its report.
        Save.islandTicket = 0;
        Save.islandTicketPurchase = 0;
        var battle = new IslandBattle(islandLevel: 2, usedPurchasedTicket: usedTicket == "purchased", ReportVictory, report: "");
        battle.ReportAndShowResult();
        return battle;
    }

    /// <summary>
    /// Single also guards against a ticket that is returned twice, since a second request would
    /// make it fail.
    /// </summary>
    RequestIncreaseIslandTicket ReadReportOfReturnedTicket() =>
        Json.Read<RequestIncreaseIslandTicket>(Play.Server.Requests.Single(request => request.IsFor(eServerAPIType.IncreaseIslandTicket)).Data);

    static string WaitForResultAndRead()
    {
        // The result doesn't appear together with the server's verdict, so its text is read only
        // after a generous wait.
        Wait(seconds: 10f);
        return WindowText;
    }

    void OpenLog(params (string Nickname, eBattleResult Result)[] battles)
    {
        OpenWindow(eWindowType.IslandBattleLog);
        // Opening the window requests the log, which is answered here. The rows differ by nickname
        // and result, while the user number is the same in each, so tests must look them up by
        // name.
        Play.Server.Answer(eServerAPIType.IslandBattleLogList, new IslandBattleLogDataClass
        {
            battleLogList =
            [
                .. battles.Select(battle => new IslandBattleLogInfoClass
                {
                    userNo = Oda,
                    nickname = battle.Nickname,
                    islandLevel = 3,
                    date = Util.Now(),
                    result = battle.Result,
                }),
            ],
        });
        Wait(seconds: 0.5f);    // until the window has its full size
    }
}
