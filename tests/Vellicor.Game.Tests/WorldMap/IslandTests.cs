namespace Vellicor.Game.Tests;

/// <summary>The islands' season, yield and windows. The tests give the game the server's answers.</summary>
public class IslandTests
{
    static UserData User => DataManager.Instance.userData;
    static WindowManager Windows => ShellPlay.Windows;

    /// <summary>The player's time is 2026-01-05 09:00:00.</summary>
    /// <param name="lastHour">The end of the last hour for which the island's yield was stored.</param>
    /// <param name="lostTime">When the player lost the island, or an empty text while the player holds one.</param>
    /// <param name="newLastHour">The end of the last hour afterwards. Hours for which there was no room are lost.</param>
    [Theory]
    [InlineData("2026-01-05 03:30:00", "", 5, "2026-01-05 08:30:00")]
    [InlineData("2026-01-05 03:00:00", "2026-01-05 05:20:00", 2, "2026-01-05 05:00:00")]
    [InlineData("2026-01-03 09:00:00", "", 18, "2026-01-05 09:00:00")]
    [InlineData("0001-01-01 00:00:00", "", 18, "2026-01-05 09:00:00")]
    [InlineData("", "", 0, "")]
    public void An_island_yields_an_entry_for_every_full_hour(string lastHour, string lostTime, int entryCount, string newLastHour)
    {
        using var play = Headless.NewPlayer(seed: 1);
        User.userSaveData.islandLastGetItemTime = lastHour;
        ReceiveSeason(6, new() { hasDomination = lostTime.Length == 0, islandLevel = 3, finishedDominationTime = lostTime });
        List<IslandStorageInfoClass> entries = User.islandStorageData.GetBoxesFromNewest();
        Assert.Equal(entryCount, entries.Count);
        Assert.Equal(newLastHour, User.userSaveData.islandLastGetItemTime);
        Assert.All(entries, entry =>
        {
            Assert.Equal(6, entry.season);
            Assert.Equal(3, entry.islandLevel);
            Assert.Equal(15, entry.assets!.Length);
            Assert.Equal("2026-01-12 09:00:00", entry.remainTime);
        });
    }

    /// <summary>Which monsters guard an island is random, and so is a small part of their power.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(6)]
    public void The_window_names_the_power_of_the_monsters_that_fight(int islandLevel)
    {
        using Headless play = Veteran.Start(stage: 30, strength: 0);
        long namedPower = UnitManager.Instance.MeasurePowerOfIslandGuards(islandLevel);

        GameManager.Instance.StartIslandBattleVsMonsters(islandLevel, usedPurchasedTicket: false);
        play.StepUntil(() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause(), seconds: 5f);

        long realPower = UnitManager.Instance.GetEnemyList().Sum(GetPower);
        Assert.InRange((double)namedPower / realPower, 0.85, 1.15);

        static long GetPower(Unit unit) => new[] { eStatType.Attack, eStatType.Stamina, eStatType.Defence, eStatType.MagicDefence }.Sum(unit.GetStatLongValue);
    }

    [Fact]
    public void A_new_season_begins_without_the_player()
    {
        using var play = Headless.NewPlayer(seed: 1);
        ReceiveSeason(6);
        User.userSaveData.participateIsland = true;
        ReceiveSeason(6);
        User.islandData.LeaveEndedSeason(currentSeason: 6);
        Assert.True(User.userSaveData.participateIsland);
        ReceiveSeason(7);
        Assert.False(User.userSaveData.participateIsland);

        // The server also tells the number of the season with its regular messages.
        User.userSaveData.participateIsland = true;
        User.islandData.LeaveEndedSeason(currentSeason: 8);
        Assert.False(User.userSaveData.participateIsland);
    }

    /// <summary>While the server is silent, nobody knows whether the player still holds the island.</summary>
    [Fact]
    public void An_island_yields_nothing_until_the_server_answers_again()
    {
        using var play = new ShellPlay();
        User.userSaveData.participateIsland = true;
        User.userSaveData.islandLastGetItemTime = Util.Now();
        ReceiveOwnIsland();
        Assert.Equal((0, "1시간"), GetStorageState());
        play.Step(31f);
        play.Server.Answer(eServerAPIType.JustCheckConnect, "", error: "gone");
        TimeManager.serverTime = TimeManager.serverTime.AddHours(2);
        play.Step(2.5f);
        Assert.Equal((0, ""), GetStorageState());
        ReceiveOwnIsland();
        Assert.Equal((2, "59분"), GetStorageState());
        TimeManager.serverTime = TimeManager.serverTime.AddHours(20);
        play.Step(2.5f);
        Assert.Equal((18, "Full"), GetStorageState());

        // The request for the season has failed, but then the server answers again.
        play.Step(31f);
        User.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.ERROR, "");
        int seasonRequests = play.Server.CountRequests(eServerAPIType.GetIslandInfo);
        play.Server.Answer(eServerAPIType.JustCheckConnect, "OK");
        Assert.Equal(seasonRequests + 1, play.Server.CountRequests(eServerAPIType.GetIslandInfo));

        static (int Boxes, string Text) GetStorageState() => (User.islandStorageData.GetBoxesFromNewest().Count, User.islandStorageData.GetStateText());

        static void ReceiveOwnIsland() => ReceiveSeason(6, new() { hasDomination = true, islandLevel = 3 }, seasonEnd: "2026-03-08 00:00:00");
    }

    /// <summary>
    /// The game asks for the season every three minutes, at the end of the season, and when a message of the server names another one.
    /// </summary>
    [Fact]
    public void The_season_is_requested_regularly()
    {
        const eServerAPIType request = eServerAPIType.GetIslandInfo;
        using var play = new ShellPlay();
        ReceiveSeason(6, seasonEnd: "2026-03-01 13:00:00");
        int before = play.Server.CountRequests(request);
        play.Step(175f);
        Assert.Equal(before, play.Server.CountRequests(request));
        play.Step(6f);
        Assert.Equal(before + 1, play.Server.CountRequests(request));
        AnswerRequest();
        play.Step(20f);
        Assert.Equal(before + 1, play.Server.CountRequests(request));

        TimeManager.serverTime = new DateTime(2026, 3, 1, 13, 0, 1);
        play.Step(3f);
        Assert.Equal(before + 2, play.Server.CountRequests(request));
        AnswerRequest();
        play.Step(5f);
        Assert.Equal(before + 2, play.Server.CountRequests(request));
        User.islandData.LeaveEndedSeason(currentSeason: 7);
        Assert.Equal(before + 3, play.Server.CountRequests(request));

        void AnswerRequest() =>
            play.Server.Answer(request, Json.Write(new IslandAllInfoClass { season = 6, seasonFinishDate = "2026-03-01 13:00:00" }).ToZip());
    }

    [Theory]
    //          entries  has island  has mark
    [InlineData(1,       true,       false)]    // The storage gets more.
    [InlineData(18,      true,       true)]     // It is full.
    [InlineData(1,       false,      true)]     // The island is lost.
    [InlineData(0,       false,      false)]    // There is nothing to fetch.
    public void A_red_dot_leads_to_the_islands_storage_when_it_gets_nothing_more(int entries, bool hasIsland, bool hasMark)
    {
        using var play = new ShellPlay();

        ReceiveStorage(entries, hasIsland);

        Assert.Equal(hasMark, WorldMap.Instance.HasMark());
        Assert.Equal(hasMark, WorldMap.Instance.ShouldMarkRegionList());
        Assert.Equal(hasMark, WorldMap.Instance.HasMark(eMapRegion.Island));
        Assert.False(WorldMap.Instance.HasMark(eMapRegion.IceKingdom));
    }

    [Fact]
    public void The_list_of_regions_has_no_red_dot_while_the_player_sees_the_storage_itself()
    {
        using var play = new ShellPlay();
        ReceiveStorage(entries: 18);

        WorldMap.Instance.ShowRegion(eMapRegion.Island);

        Assert.False(WorldMap.Instance.ShouldMarkRegionList());
    }

    /// <summary>The gate may lie in a part of the forest that the player doesn't see.</summary>
    [Theory]
    //          cleared stage                          has mark
    [InlineData(WorldMap.INFINITY_DUNGEON_STAGE - 1,   false)]
    [InlineData(WorldMap.INFINITY_DUNGEON_STAGE,       true)]
    public void In_the_forest_the_list_of_regions_leads_to_the_gate_of_the_infinity_dungeon_once_it_is_open(int clearedStage, bool hasMark)
    {
        using var play = new ShellPlay();
        WorldMap.Instance.ShowRegion(eMapRegion.Forest);

        User.SetHighestStageEver(eStageMode.Forest, clearedStage);

        Assert.Equal(hasMark, WorldMap.Instance.ShouldMarkRegionList());
    }

    [Fact]
    public void Only_the_title_of_the_sea_names_the_remaining_time_of_the_season()
    {
        using var play = new ShellPlay();
        ReceiveSeason(6, seasonEnd: "2026-03-08 00:00:00");
        ShowSea();
        Assert.Contains(play.World.Root.GetVisibleTexts(), IsTimeOfSeason);
        WorldMap.Instance.ShowRegion(eMapRegion.Forest);
        Assert.DoesNotContain(play.World.Root.GetVisibleTexts(), IsTimeOfSeason);

        ReceiveSeason(6, seasonEnd: "2026-03-01 11:00:00");
        ShowSea();
        Assert.Contains("시즌: 종료", play.World.Root.GetVisibleTexts());

        static bool IsTimeOfSeason(string text) => text.StartsWith("시즌: 6일 12시간", StringComparison.Ordinal);
    }

    /// <param name="window">The window that the button of the season opens, or none if it only shows the message.</param>
    [Theory]
    //          participates  season's end           missions  window                                   message
    [InlineData(false,        "2026-03-08 00:00:00", true,     eWindowType.IslandBattleFormation,       "")]
    [InlineData(true,         "2026-03-08 00:00:00", true,     eWindowType.NeedIslandParticipantTicket, "")]
    [InlineData(false,        "2026-03-08 00:00:00", false,    eWindowType.None,                        "초보자 미션을 모두 완료해야 합니다.")]
    [InlineData(false,        "2026-03-01 11:00:00", true,     eWindowType.None,                        "시즌이 종료되었습니다.")]
    public void The_button_of_the_season_lets_the_player_join_or_leave(bool participates, string seasonEnd, bool areMissionsDone, eWindowType window, string message)
    {
        using var play = new ShellPlay();
        if (areMissionsDone)
            MissionManager.Instance.SkipAllMissions();
        User.userSaveData.participateIsland = participates;
        ReceiveSeason(6, seasonEnd: seasonEnd);
        ShowSea();
        WorldMapIsland.Instance.OnClick_JoinOrLeave();
        Assert.Equal((window, message), (ShownWindow, ShownMessage));
    }

    [Fact]
    public void The_window_of_the_island_team_shows_each_hero_once_and_leads_to_the_formation()
    {
        const int positions = 9;
        const string noHeroes = "자원섬 점령전에 배치된 영웅이 없습니다.";
        using var play = new ShellPlay();
        ShowSea();
        OpenWindow(eWindowType.IslandBattleFormation);
        Assert.Contains(noHeroes, play.World.Root.GetVisibleTexts());
        Hero[] team = [.. User.heroData.GetHeroList().Take(positions)];
        foreach (var (index, hero) in team.Index())
        {
            hero.purchased = true;
            hero.islandPosition = (eUnitPosition)(index + 1);
        }
        for (int i = 0; i < 2; i++)
            OpenWindow(eWindowType.IslandBattleFormation);
        string[] texts = [.. Windows.GetTopWindow()!.GetVisibleTexts()];
        Assert.All(team, hero => Assert.Single(texts, hero.GetHeroName()));
        Assert.DoesNotContain(noHeroes, texts);
        Windows.GetTopWindow()!.GetRequiredComponent<IslandBattleFormation>().OnClick_GoToFormationMenu();
        play.Step(0.2f);
        Assert.False(Windows.IsAnyWindowOpen());
        SceneObject formation = HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementUI>().Single(team => team.Object.IsActive).Object;
        Assert.Equal((int)eTeamType.Island, formation.GetComponentsInChildren<TabControl>().First().GetActiveIndex());
    }

    [Fact]
    public void The_heroes_of_the_island_team_are_locked_until_the_season_ends()
    {
        using var play = Headless.NewPlayer(seed: 1);
        ReceiveSeason(6);
        GetFirstHero().islandPosition = eUnitPosition.A;
        WorldMapIsland.Instance.FinishChangeOfParticipation(participant: true, usedPurchasedTicket: false);
        Assert.Equal(1, CountLocks());
        ReceiveSeason(7);
        Assert.Equal(0, CountLocks());

        static int CountLocks() => HeroInfoUI.Instance.Object.GetComponentsInChildren<Sprite>().Count(sprite => sprite.SpriteName == "lock");
    }

    /// <summary>The player's time is 2026-01-05 09:00:00.</summary>
    /// <param name="remainTime">The Korean text for the remaining time.</param>
    [Theory]
    [InlineData("2026-01-12 00:00:00", "6일 15시간")]
    [InlineData("2026-01-05 09:20:00", "20분")]
    [InlineData("2026-01-05 08:59:59", "종료")]
    public void The_season_shows_its_remaining_time(string seasonEnd, string remainTime)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.Equal("-", User.islandData.GetRemainingTimeText());
        ReceiveSeason(6, seasonEnd: seasonEnd);
        Assert.Equal(remainTime, User.islandData.GetRemainingTimeText());
    }

    [Fact]
    public void Islands_without_a_valid_level_yield_nothing()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.All([new IslandInfo(), new IslandInfo(0), new IslandInfo(7)], island => Assert.Empty(island.GetHourlyYield()));
    }

    /// <summary>The player leaves the season after two and a half hours on an island. If a free ticket is left, the server takes that one.</summary>
    /// <param name="free">The free tickets that the player has before. The server may have sent their new number already.</param>
    [Theory]
    //          free  purchased  usesPurchased  freeLeft  purchasedLeft
    [InlineData(2,    1,         false,         1,        1)]
    [InlineData(0,    1,         false,         0,        1)]
    [InlineData(1,    2,         true,          0,        1)]
    public void Leaving_a_season_costs_a_ticket_and_keeps_what_the_island_has_yielded(int free, int purchased, bool usesPurchased, int freeLeft, int purchasedLeft)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserSaveData save = User.userSaveData;
        save.islandParticipantTicket = free;
        save.islandParticipantTicketPurchase = purchased;
        save.islandLastGetItemTime = Util.Now();
        ReceiveSeason(6, new() { hasDomination = true, islandLevel = 3 });
        TimeManager.serverTime = TimeManager.serverTime.AddHours(2.5);
        WorldMapIsland.Instance.FinishChangeOfParticipation(participant: false, usesPurchased);
        Assert.Equal((freeLeft, purchasedLeft), (save.islandParticipantTicket, save.islandParticipantTicketPurchase));
        Assert.Equal((2, Util.Now()), (User.islandStorageData.GetBoxesFromNewest().Count, save.islandLastGetItemTime));
    }

    /// <summary>The player wins a place on another island after two and a half hours.</summary>
    [Fact]
    public void Another_island_begins_with_a_new_hour_and_the_yield_of_the_last_one_is_kept()
    {
        using var play = new ShellPlay();
        User.userSaveData.islandLastGetItemTime = Util.Now();
        ReceiveSeason(6, new() { hasDomination = true, islandLevel = 3 }, seasonEnd: "2026-03-08 00:00:00");
        TimeManager.serverTime = TimeManager.serverTime.AddHours(2.5);
        var victory = new IslandVictory(islandLevel: 4, usedPurchasedTicket: false, eServerAPIType.RequestIslandDomination, report: "");
        victory.OnResult(eServerAPIType.RequestIslandDomination, eServerResult.OK, new IslandDominationResultClass());
        Assert.Equal((2, Util.Now()), (User.islandStorageData.GetBoxesFromNewest().Count, User.userSaveData.islandLastGetItemTime));
    }

    [Fact]
    public void The_window_for_leaving_a_season_shows_the_tickets_and_says_where_to_buy_them()
    {
        using var play = new ShellPlay();
        User.userSaveData.islandParticipantTicket = 3;
        OpenWindow(eWindowType.NeedIslandParticipantTicket);
        SceneObject window = Windows.GetTopWindow()!;
        Assert.Equal(["1", "3"], window.GetComponentsInChildren<AmountRow>().Select(row => row.Object.GetComponentsInChildren<Label>().Last().Text));
        window.GetRequiredComponent<NeedIslandParticipantTicket>().OnClick_Purchase();
        Assert.Equal("상점을 통해 구매할 수 있습니다.", ShownMessage);
    }

    /// <summary>
    /// The player has won a battle, but another player has taken the place meanwhile, or the server can't be reached and the player doesn't want to try again.
    /// So the ticket is given back.
    /// </summary>
    /// <param name="free">The free tickets that the player has afterwards.</param>
    /// <param name="purchased">The purchased tickets that the player has afterwards.</param>
    [Theory]
    //          isPurchased  isRefused  free  purchased  message
    [InlineData(false,       true,      1,    0,         "다른 유저에 의해 이미 점령되어")]
    [InlineData(true,        true,      0,    1,         "다른 유저에 의해 이미 점령되어")]
    [InlineData(true,        false,     0,    1,         "서버에 알리지 못해 자원섬을 점령하지 못했습니다.")]
    public void A_purchased_ticket_is_given_back_as_a_purchased_one(bool isPurchased, bool isRefused, int free, int purchased, string message)
    {
        using var play = new ShellPlay();
        User.userSaveData.islandTicket = 0;
        User.userSaveData.islandTicketPurchase = 0;
        var victory = new IslandVictory(islandLevel: 2, isPurchased, eServerAPIType.RequestIslandDomination, report: "");
        victory.ReportAndShowResult();
        Assert.True(LoadingManager.Instance.Object.IsActive);
        victory.OnResult(eServerAPIType.RequestIslandDomination, eServerResult.ERROR, isRefused ? new Refused("") : "");
        Assert.False(LoadingManager.Instance.Object.IsActive);
        if (!isRefused)
            victory.OnResult(eWindowType.SimpleConfirm, eWindowResult.Cancel, Windows.Object);
        Assert.Equal(free, User.userSaveData.islandTicket);
        Assert.Equal(purchased, User.userSaveData.islandTicketPurchase);

        ServerPlay.SentRequest request = play.Server.Requests.Single(request => request.IsFor(eServerAPIType.IncreaseIslandTicket));
        string sentData = request.Data;
        Assert.Equal(isPurchased, Json.Read<RequestIncreaseIslandTicket>(sentData).purchased);

        play.Step(10f);
        Assert.Contains(message, PeoplePlay.WindowText, StringComparison.Ordinal);
    }

    /// <summary>While the player holds an island, the map also shows the time until the next box of its yield. It is due in half an hour.</summary>
    /// <param name="remainTime">The text beside the shield's picture.</param>
    /// <param name="laterTime">This text after two hours.</param>
    [Theory]
    [InlineData(false, 0, "-", "-")]
    [InlineData(false, 9, "9h", "7h")]
    [InlineData(true, 9, "9h", "7h")]
    public void The_map_shows_the_remaining_time_of_a_shield(bool hasIsland, int shieldHours, string remainTime, string laterTime)
    {
        using var play = new ShellPlay();
        User.userSaveData.participateIsland = hasIsland;
        ReceiveSeason(6, new() { hasDomination = hasIsland, islandLevel = 3 });
        if (shieldHours > 0)
            User.userSaveData.AddShieldTime(shieldHours);
        User.userSaveData.islandLastGetItemTime = Util.GetAddTime(-1800);
        ShowSea();
        Assert.Contains(remainTime, play.World.Root.GetVisibleTexts());
        Assert.Equal(hasIsland, play.World.Root.GetVisibleTexts().Contains("30분"));
        TimeManager.serverTime = TimeManager.serverTime.AddMinutes(119);
        play.Step(2.5f);
        Assert.Contains(laterTime, play.World.Root.GetVisibleTexts());
    }

    /// <summary>Near the lower edge of the view, buttons push the name up to the height of the pin's tip.</summary>
    [Fact]
    public void The_pin_never_covers_the_name_of_the_players_island()
    {
        using var play = new ShellPlay();
        User.userSaveData.participateIsland = true;
        ReceiveSeason(6, new() { hasDomination = true, islandLevel = 3 });
        ShowSea();
        MapScroll sea = play.World.Root.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);
        SceneObject pin = sea.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName.StartsWith("own ") && sprite.Object.IsActive).Object;
        SceneObject name = pin.Parent!.GetComponentsInChildren<Label>().Single().Object;

        const float maxDistance = 300f, step = 10f;
        float startY = sea.MiddleY;
        for (float distance = 0f; distance <= maxDistance; distance += step)
        {
            sea.MoveTo(startY + distance);
            play.Step(0.1f);
            Assert.True(pin.Y <= name.Y, $"The pin covers the name when the sea has moved by {distance}.");
        }
    }

    [Fact]
    public void A_touch_of_the_shields_picture_explains_where_to_buy_one()
    {
        using var play = new ShellPlay();
        ShowSea();
        Sprite shield = WorldMapIsland.Instance.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "magic shield");
        play.Touch(shield.Object);
        Assert.Equal(eWindowType.SimpleOK, ShownWindow);
    }

    [Fact]
    public void The_counter_of_tickets_explains_how_many_are_free_and_how_many_were_bought()
    {
        using var play = new ShellPlay();
        User.userSaveData.islandTicket = 3;
        User.userSaveData.islandTicketPurchase = 4;
        ShowSea();
        Assert.Contains("3[13FF00](4)[-]", play.World.Root.GetVisibleTexts());
        WorldMapIsland.Instance.OnClick_BattleTicketInfo();
        Assert.Contains("기본 제공 티켓 수: 3\r\n추가 구매 티켓 수: [13FF00]4[-]\r\n총 보유 티켓 수: 7", PeoplePlay.WindowText, StringComparison.Ordinal);
    }

    /// <summary>The request for the players on the island fails. The player is told when the window opens, and again at a touch of the monsters' button.</summary>
    [Fact]
    public void A_window_without_an_answer_says_that_the_server_cannot_be_reached()
    {
        using var play = new ShellPlay();
        string message = Locale.Text(Messages.CheckConnection);
        SceneObject window = OpenIsland(play, error: "gone", new());
        Assert.Contains(message, play.World.Root.GetVisibleTexts());
        play.Step(3f);
        Assert.DoesNotContain(message, play.World.Root.GetVisibleTexts());

        play.Touch(GetMonsterButton(window));
        Assert.Contains(message, play.World.Root.GetVisibleTexts());
        play.Step(3f);
        Assert.DoesNotContain(message, play.World.Root.GetVisibleTexts());
    }

    [Fact]
    public void A_touch_of_another_players_shield_explains_it()
    {
        using var play = new ShellPlay();
        var details = new IslandDetailInfoClass
        {
            isMine = true,
            userList =
            [
                new() { userNo = DataManager.GetUserNo() },
                new() { userNo = 5, finishedShieldTime = Util.GetAddHourTime(Util.Now(), 3) },
            ],
        };
        OpenIsland(play, error: null, details);
        SceneObject window = OpenIsland(play, error: null, details);
        Assert.Equal(2, window.GetComponentsInChildren<PersonRow>().Count());
        string[] texts = [.. window.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Contains("3 레벨 자원섬", texts);
        Assert.Contains("210,000", texts);
        PersonRow lastRow = window.GetComponentsInChildren<PersonRow>().Last();
        KitButton shieldButton = lastRow.Object.GetComponentsInChildren<KitButton>().Last(button => button.Object.IsActive);
        play.Touch(shieldButton.Object);
        Assert.Contains(Locale.Text("쉴드 시간 동안 다른 유저의 공격에 면역됩니다."), play.World.Root.GetVisibleTexts());
    }

    [Fact]
    public void The_monsters_of_each_island_are_stronger_than_those_of_the_one_before()
    {
        using var play = Headless.NewPlayer(seed: 1);
        GameManager.Instance.SetCurrentGameType(eGameType.ResourcesIslandVSCom);
        long previousHealth = 0;
        for (int level = 1; level <= IslandData.MAX_ISLAND_LEVEL; level++)
        {
            GameManager.Instance.islandLevel = level;
            UnitManager.Instance.CreateAllUnitsOfIsland();
            long health = UnitManager.Instance.GetEnemyList().Sum(enemy => enemy.GetMaxHP());
            Assert.True(health > previousHealth, $"Island {level}: {health} after {previousHealth}");
            previousHealth = health;
        }
    }

    /// <summary>On main server 21, the best island yields 300,000 gold. The guild's experience brings 5 % more.</summary>
    [Fact]
    public void The_guild_increases_the_gold_of_an_island()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 21);
        User.userGuildData.guildInfo.guildExperience = 127_573;
        Assert.Equal(315_000, User.islandData.GetIslandInfo(6)!.GetHourlyYield()[1].amount);
    }

    /// <summary>The player asks for a battle on the island of level 3.</summary>
    /// <param name="ownLevel">The level of the island that the player holds, or 0 for none.</param>
    [Theory]
    [InlineData(0, false)]
    [InlineData(2, false)]
    [InlineData(6, true)]
    public void A_player_who_would_lose_a_better_island_is_asked_first(int ownLevel, bool isAsked)
    {
        using var play = new ShellPlay();
        TimeManager.serverTime = new DateTime(2026, 1, 5);
        User.userSaveData.participateIsland = true;
        User.userSaveData.islandTicket = 5;
        ReceiveSeason(6, new() { hasDomination = ownLevel > 0, islandLevel = ownLevel });
        SceneObject window = OpenIsland(play, error: null, new() { maximumUserCount = 10 });
        play.Touch(GetMonsterButton(window));
        Assert.Equal(!isAsked, IsBattleRequested());
        if (!isAsked)
        {
            play.Server.Answer(eServerAPIType.CheckIslandCanFightWithMonster, "", error: "gone");
            Assert.Equal(Messages.CheckConnection, ShownMessage);
            return;
        }

        // The question names the gold of both islands.
        string question = play.World.Root.GetVisibleTexts().Single(text => text.Contains(Locale.Text("1시간당 획득 자원"), StringComparison.Ordinal) && text.Contains('→'));
        Assert.Matches("600,000[^→]*→[^→]*210,000", question);
        Windows.OnClick_Confirm();
        Assert.True(IsBattleRequested());

        bool IsBattleRequested() => play.Server.Requests.Exists(request => request.IsFor(eServerAPIType.CheckIslandCanFightWithMonster));
    }

    /// <summary>Runes have no effect in battles for islands. With them, the player's team couldn't be compared with those of other players.</summary>
    [Fact]
    public void The_power_of_the_island_team_is_shown_without_runes()
    {
        const eItemID runeOfAttack = (eItemID)2000;
        using var play = new ShellPlay();
        Hero hero = GetFirstHero();
        hero.islandPosition = eUnitPosition.A;
        Assert.True(RuneInventoryManager.Instance.AddItem(ItemData.Instance.GetItem(runeOfAttack)!));
        long islandPower = hero.GetTotalBattlePower(eUserInfoType.Island);
        Assert.True(islandPower < hero.GetTotalBattlePower(eUserInfoType.Normal));

        var team = new Formation();
        team.Load(Formation.Island);
        Assert.Equal(islandPower, team.GetBattlePower());
        ShowSea();
        WorldMapIsland.Instance.OnClick_MyInfo();
        Windows.GetTopWindow()!.GetRequiredComponent<PlayerProfile>().ShowHeroPage(hero);
        Assert.Contains(islandPower.ToNumberFormat(), play.World.Root.GetVisibleTexts());
    }

    [Fact]
    public void The_sea_shows_its_texts_without_an_answer_of_the_server()
    {
        using var play = new ShellPlay();
        ShowSea();
        Assert.Contains(Phrase.Level(1), play.World.Root.GetVisibleTexts());
        Assert.Contains(Locale.Text(Captions.JoinIslandBattles), play.World.Root.GetVisibleTexts());
        Assert.Contains("자원섬 티켓 리셋: 12시간 남음", play.World.Root.GetVisibleTexts());

        // The answer says how many players hold places on each island.
        var answer = new IslandAllInfoClass { season = 6, islandList = [new IslandInfoClass { currentUserCount = 4, maximumUserCount = 10 }] };
        User.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK, answer);
        Assert.Contains(Phrase.WithNote(Phrase.Level(1), "4/10"), play.World.Root.GetVisibleTexts());
    }

    /// <summary>
    /// The server answers slowly. Meanwhile, the player closes the window, opens it again and touches the button once more. A second request would undo
    /// the first one. When the answer comes, another window is open, which mustn't be closed instead.
    /// </summary>
    [Fact]
    public void Touching_join_twice_sends_one_request_and_closes_no_other_window()
    {
        using var play = new ShellPlay();
        for (int i = 0; i < 2; i++)
        {
            Windows.Show(play, eWindowType.IslandBattleFormation);
            Windows.GetTopWindow()!.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
            play.Step(0.2f);
            CloseWindows();
        }
        Windows.Show(play, eWindowType.SimpleConfirm, "?");
        ServerPlay.SentRequest join = Assert.Single(play.Server.Requests, request => request.IsFor(eServerAPIType.DoIslandParticipant));
        join.Call.Complete(null, Json.Write(new IslandParticipantResult { participant = true }).ToZip());
        play.Step(0.2f);
        Assert.True(User.IsParticipantIslandNow());
        Assert.Contains(Locale.Text("자원섬 점령전에 참가되었습니다."), play.World.Root.GetVisibleTexts());
        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
        Assert.Empty(play.ClosedWindows);

        play.Step(2.5f);    // until the message has disappeared
        WorldMapIsland.Instance.FinishChangeOfParticipation(participant: false, usedPurchasedTicket: false);
        Assert.Contains(Locale.Text("자원섬 점령전 참가가 취소되었습니다."), play.World.Root.GetVisibleTexts());
    }

    /// <summary>A player who has joined meanwhile sends no further request, because that would undo the first one.</summary>
    [Fact]
    public void A_refused_request_to_join_can_be_repeated()
    {
        const eServerAPIType join = eServerAPIType.DoIslandParticipant;
        using var play = new ShellPlay();
        Windows.Show(play, eWindowType.IslandBattleFormation);
        IslandBattleFormation window = Windows.GetTopWindow()!.GetRequiredComponent<IslandBattleFormation>();
        window.OnClick_Apply();
        Assert.True(LoadingManager.Instance.Object.IsActive);
        play.Server.Answer(join, "", error: "409");
        Assert.Equal((false, true), (LoadingManager.Instance.Object.IsActive, Windows.IsAnyWindowOpen()));
        Assert.Equal(Messages.Error, ShownMessage);

        window.OnClick_Apply();
        int seasonRequests = play.Server.CountRequests(eServerAPIType.GetIslandInfo);
        play.Server.Answer(join, Json.Write(new IslandParticipantResult { participant = true }).ToZip());
        Assert.False(Windows.IsAnyWindowOpen());
        Assert.Equal(seasonRequests + 1, play.Server.CountRequests(eServerAPIType.GetIslandInfo));    // the islands may have changed
        Windows.Show(play, eWindowType.IslandBattleFormation);
        window.OnClick_Apply();
        Assert.Equal((false, 2), (Windows.IsAnyWindowOpen(), play.Server.CountRequests(join)));
    }

    /// <param name="button">The button of the monsters (0) or that of a player who holds a place (1).</param>
    /// <param name="isSentToServer">Whether the player lacks nothing, so that it is the server that refuses the battle.</param>
    [Theory]
    //          participates  tickets  season's end           button  isSentToServer  message
    [InlineData(true,         5,       "2026-03-01 11:00:00", 0,      false,          "시즌이 종료되었습니다.")]
    [InlineData(false,        5,       "2026-03-08 00:00:00", 0,      false,          "먼저 자원섬 점령전에 참여를 결정해야 합니다.")]
    [InlineData(true,         0,       "2026-03-08 00:00:00", 0,      false,          "자원섬 티켓이 없습니다.")]
    [InlineData(true,         5,       "2026-03-08 00:00:00", 0,      true,           "다른 플레이어들에 의해 모두 점령되어")]
    [InlineData(true,         5,       "2026-03-08 00:00:00", 1,      true,           Messages.Error)]
    public void A_player_who_cant_fight_for_an_island_is_told_why(
        bool participates, int tickets, string seasonEnd, int button, bool isSentToServer, string message)
    {
        using var play = new ShellPlay();
        User.userSaveData.participateIsland = participates;
        User.userSaveData.islandTicket = tickets;
        ReceiveSeason(6, seasonEnd: seasonEnd);
        SceneObject window = OpenIsland(play, error: null, new() { maximumUserCount = 10, userList = [new() { userNo = 5 }] });
        play.Touch(window.GetComponentsInChildren<PriceButton>().ElementAt(button).Object);
        bool isRequested = !play.Server.Requests[^1].IsFor(eServerAPIType.GetIslandDetailInfo);
        Assert.Equal(isSentToServer, isRequested);
        if (isRequested)
        {
            int listRequests = play.Server.CountRequests(eServerAPIType.GetIslandDetailInfo);
            play.Server.Answer("", error: "409");
            Assert.False(window.GetRequiredComponent<WorldMapIslandInformation>().IsBusy);
            play.Step(0.3f);
            Assert.Equal(listRequests + 1, play.Server.CountRequests(eServerAPIType.GetIslandDetailInfo));    // the list was out of date
        }
        Assert.Contains(play.World.Root.GetVisibleTexts(), text => text.StartsWith(message, StringComparison.Ordinal));
        Assert.Equal(!participates, Windows.IsTopWindow(eWindowType.IslandBattleFormation));
    }

    /// <summary>The server repeats its message until the player has read the notice about the lost battle.</summary>
    [Fact]
    public void The_notice_of_a_lost_island_is_read_once()
    {
        using var play = new ShellPlay();
        User.userSaveData.participateIsland = true;
        ReceiveSeason(6, new() { hasDomination = true, islandLevel = 3 });
        LostIslandNotice notice = LostIslandNotice.Instance;
        notice.Show(battleNo: 0);
        Assert.Equal(0, play.Server.CountRequests(eServerAPIType.GetIslandInfo));
        notice.Show(battleNo: 8);    // the game doesn't know yet that the island is lost
        Assert.Equal((false, 1), (notice.IsShown(), play.Server.CountRequests(eServerAPIType.GetIslandInfo)));

        ReceiveSeason(6);
        notice.Show(battleNo: 8);
        Assert.True(notice.IsShown());
        notice.OnClick_Notice();
        Assert.True(Windows.IsTopWindow(eWindowType.SimpleOK));
        notice.Show(battleNo: 8);
        Assert.False(notice.IsShown());
        notice.Show(battleNo: 9);
        play.Step(2.5f);
        Assert.True(notice.IsShown());

        // Whoever has left the season needs no notice any more.
        User.userSaveData.participateIsland = false;
        play.Step(2.5f);
        Assert.False(notice.IsShown());
    }

    [Fact]
    public void The_log_lists_attacks_on_the_players_island_and_opens_the_attackers_profile()
    {
        using var play = new ShellPlay();
        string answer = Json.Write(new IslandBattleLogDataClass
        {
            battleLogList =
            [
                new() { userNo = 5, nickname = "Oda", islandLevel = 3, date = "2026-03-01 10:00:00", result = eBattleResult.Win },
                new() { userNo = 6, nickname = "Iven", islandLevel = 3, date = "2026-03-01 11:00:00", result = eBattleResult.Lose },
            ],
        }).ToZip();
        for (int i = 0; i < 2; i++)
        {
            OpenWindow(eWindowType.IslandBattleLog);
            play.Server.Answer(eServerAPIType.IslandBattleLogList, answer);
        }
        PersonRow[] rows = [.. Windows.GetTopWindow()!.GetComponentsInChildren<PersonRow>()];
        play.Step(0.5f);    // until the window has its full size
        Assert.Empty(LayoutCheck.FindFaults(play.World));
        Assert.Equal([$"Oda {Messages.Victory}", $"Iven {Messages.Defeat}"], rows.Select(row => $"{GetText(row, "Oda", "Iven")} {GetText(row, Messages.Victory, Messages.Defeat)}"));
        play.Touch(rows[1].Object);
        Assert.True(Windows.IsTopWindow(eWindowType.PlayerProfile));

        static string GetText(PersonRow row, params string[] possibleTexts) =>
            row.Object.GetComponentsInChildren<Label>().Select(label => label.Text).Single(possibleTexts.Contains);
    }

    /// <summary>The season ends while the window is open. The server would let the player join or leave the next season instead.</summary>
    /// <param name="caption">The Korean caption of the button that joins or leaves the season.</param>
    [Theory]
    [InlineData(eWindowType.IslandBattleFormation, false, Captions.ConfirmHeroesOfSeason)]
    [InlineData(eWindowType.NeedIslandParticipantTicket, true, Captions.CancelIslandBattles)]
    public void Nobody_joins_or_leaves_a_season_that_has_ended(eWindowType window, bool participates, string caption)
    {
        using var play = new ShellPlay();
        User.userSaveData.participateIsland = participates;
        User.userSaveData.islandParticipantTicket = 1;
        GetFirstHero().islandPosition = eUnitPosition.A;
        ReceiveSeason(6, seasonEnd: Util.Now());
        Windows.Show(play, window);
        KitButton button = Windows.GetTopWindow()!.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(caption));
        play.Touch(button.Object);
        Assert.Contains(Locale.Text("시즌이 종료되었습니다."), play.World.Root.GetVisibleTexts());
        Assert.DoesNotContain(play.Server.Requests, request => request.IsFor(eServerAPIType.DoIslandParticipant));
    }

    static Hero GetFirstHero() => User.heroData.GetAllocatedHeroList(Formation.InUse)[0];

    static void ShowSea()
    {
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.ShowRegion(eMapRegion.Island);
    }

    /// <summary>Opens the list of players on the island of level 3, and answers the game's request for them.</summary>
    /// <param name="error">The error with which the request fails, or null if it succeeds.</param>
    static SceneObject OpenIsland(ShellPlay play, string? error, IslandDetailInfoClass details)
    {
        Windows.Show(play, eWindowType.WorldMapIslandInformation, 3);
        SceneObject window = Windows.GetTopWindow()!;
        window.GetComponentsInChildren<TabControl>().First().OpenTab(1);
        play.Server.Answer(Json.Write(details).ToZip(), error);
        play.Step(0.3f);
        return window;
    }

    /// <summary>Gets the button that starts a battle against the island's monsters.</summary>
    static SceneObject GetMonsterButton(SceneObject islandWindow) => islandWindow.GetComponentsInChildren<PriceButton>().First().Object;

    /// <summary>Gives the game the server's answer about the season and the player's island.</summary>
    static void ReceiveSeason(int season, MyIslandInfoClass? ownIsland = null, string seasonEnd = "2026-01-12 00:00:00")
    {
        var answer = new IslandAllInfoClass { season = season, seasonFinishDate = seasonEnd, myIslandInfo = ownIsland };
        User.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK, answer);
    }

    /// <summary>Gives the player an island, or takes it away, and puts entries into its storage. There is room for 18.</summary>
    static void ReceiveStorage(int entries, bool hasIsland = true)
    {
        var entry = new IslandStorageInfoClass { islandLevel = 3, assets = [Reward.Asset(eAssetType.Silver, 70)] };
        User.islandStorageData.LoadSave(Json.Write(Enumerable.Repeat(entry, entries)));
        ReceiveSeason(6, new() { hasDomination = hasIsland, islandLevel = 3 });
    }
}
