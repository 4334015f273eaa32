namespace Vellicor.Game.Tests;

/// <summary>What the player's island yields, and the storage in which it waits for him.</summary>
public sealed class IslandYieldTests : IslandPlay
{
    /// <summary>The boxes for which the storage has room.</summary>
    const int StorageSize = 18;

    static List<IslandStorageInfoClass> Boxes => User.islandStorageData.GetBoxesFromNewest();

    [Theory]
    //          hours away  hours until the island was lost  boxes
    [InlineData(5.5,        null,                            5)]
    [InlineData(6.0,        2.4,                             2)]
    [InlineData(54.0,       null,                            StorageSize)]
    public void During_an_absence_an_island_yields_a_box_for_each_full_hour_until_it_is_lost_or_the_storage_is_full(
        double hoursAway, double? hoursUntilLoss, int boxes)
    {
        TakePart(ownIsland: 3);

        SkipTime(hours: hoursAway);
        ReceiveIslandLostBefore(hours: hoursAway - hoursUntilLoss);

        Assert.Equal(boxes, Boxes.Count);
    }

    [Fact]
    public void An_hour_that_has_begun_during_an_absence_is_continued_afterwards()
    {
        TakePart(ownIsland: 3);
        SkipTime(hours: 5.5);
        ReceiveSeason(ownIsland: 3);
        int boxesAfterAbsence = Boxes.Count;

        SkipTime(hours: 0.5);
        ReceiveSeason(ownIsland: 3);

        Assert.Equal(5, boxesAfterAbsence);
        Assert.Equal(6, Boxes.Count);
    }

    [Fact]
    public void Hours_for_which_the_storage_had_no_room_are_lost()
    {
        TakePart(ownIsland: 3);
        SkipTime(hours: 54);
        ReceiveSeason(ownIsland: 3);

        Boxes.ForEach(User.islandStorageData.RemoveBox);
        SkipTime(hours: 1);
        ReceiveSeason(ownIsland: 3);

        Assert.Single(Boxes);
    }

    [Fact]
    public void A_box_holds_what_its_island_yields_in_an_hour_and_waits_for_a_week()
    {
        TakePart(ownIsland: 3);
        string inAWeek = Util.GetAddDayTime(7);

        User.islandStorageData.AddYieldOfHour(Util.Now());

        IslandStorageInfoClass box = Assert.Single(Boxes);
        Assert.Equal(Season, box.season);
        Assert.Equal(3, box.islandLevel);
        Assert.Equal(inAWeek, box.remainTime);
        Assert.Equal(User.islandData.GetIslandInfo(3)!.GetHourlyYield().Select(yield => yield.amount), box.assets!.Select(asset => asset.amount));
    }

    /// <summary>The save contains the end of the last hour for which there was a box.</summary>
    [Fact]
    public void Without_the_time_of_a_last_box_the_storage_begins_empty()
    {
        Save.islandLastGetItemTime = "";

        ReceiveSeason(ownIsland: 3);

        Assert.Empty(Boxes);
    }

    /// <summary>Here, the save contains the first day of the calendar in place of the time at which there was a box.</summary>
    [Fact]
    public void If_the_last_box_seems_to_be_two_thousand_years_old_the_storage_is_filled_once()
    {
        Save.islandLastGetItemTime = "0001-01-01 00:00:00";

        ReceiveSeason(ownIsland: 3);

        Assert.Equal(StorageSize, Boxes.Count);
    }

    /// <summary>Another player may have taken the island meanwhile.</summary>
    [Fact]
    public void What_an_island_yields_while_the_server_is_silent_comes_when_it_answers_again()
    {
        TakePart(ownIsland: 3);
        LoseConnection();

        SkipTime(hours: 2);
        Wait(seconds: 2.5f);
        int boxesWithoutServer = Boxes.Count;
        ReceiveSeason(ownIsland: 3);

        Assert.Equal(0, boxesWithoutServer);
        Assert.Equal(2, Boxes.Count);
    }

    /// <summary>Otherwise the storage would get nothing until the next regular request for the season, which comes every three minutes.</summary>
    [Fact]
    public void When_the_server_answers_again_the_game_asks_at_once_whether_the_player_still_has_the_island()
    {
        const eServerAPIType season = eServerAPIType.GetIslandInfo, connection = eServerAPIType.JustCheckConnect;
        TakePart(ownIsland: 3);
        Wait(seconds: 31f);    // The game has asked whether the server can be reached.
        User.islandData.OnResult(season, eServerResult.ERROR, "");
        int earlierRequests = CountRequests(season);

        Play.Server.Answer(connection, "OK");

        Assert.Equal(earlierRequests + 1, CountRequests(season));
    }

    /// <summary>A new box comes after an hour.</summary>
    [Fact]
    public void Beside_the_storage_the_player_reads_when_the_next_box_comes_until_it_is_full()
    {
        TakePart(ownIsland: 3);
        string textAtFirst = User.islandStorageData.GetStateText();
        SkipTime(hours: 0.5);
        string textAfterHalfAnHour = User.islandStorageData.GetStateText();

        SkipTime(hours: 20);
        ReceiveSeason(ownIsland: 3);

        Assert.Equal(Locale.Text("{0}시간", 1), textAtFirst);
        Assert.Equal(Locale.Text("{0}분", 30), textAfterHalfAnHour);
        Assert.Equal(Locale.Text("가득 참"), User.islandStorageData.GetStateText());
    }

    [Fact]
    public void Without_the_server_the_player_reads_nothing_beside_the_storage()
    {
        TakePart(ownIsland: 3);

        LoseConnection();

        Assert.Equal("", User.islandStorageData.GetStateText());
    }

    [Theory]
    //          boxes        has island  has mark
    [InlineData(1,           true,       false)]    // The storage gets more.
    [InlineData(StorageSize, true,       true)]     // It is full.
    [InlineData(1,           false,      true)]     // The island is lost.
    [InlineData(0,           false,      false)]    // There is nothing to fetch.
    public void A_red_dot_leads_to_the_islands_storage_when_it_gets_nothing_more(int boxes, bool hasIsland, bool hasMark)
    {
        ReceiveStorage(boxes, hasIsland);

        Assert.Equal(hasMark, WorldMap.Instance.HasMark());
        Assert.Equal(hasMark, WorldMap.Instance.ShouldMarkRegionList());
        Assert.Equal(hasMark, WorldMap.Instance.HasMark(eMapRegion.Island));
        Assert.False(WorldMap.Instance.HasMark(eMapRegion.IceKingdom));
    }

    [Fact]
    public void The_list_of_regions_has_no_red_dot_while_the_player_sees_the_storage_itself()
    {
        ReceiveStorage(boxes: StorageSize);

        WorldMap.Instance.ShowRegion(eMapRegion.Island);

        Assert.False(WorldMap.Instance.ShouldMarkRegionList());
    }

    /// <summary>Most tabs rest for half an hour after the player has looked into them.</summary>
    [Theory]
    //          has island  is marked
    [InlineData(true,       true)]     // The yield of each further hour is lost.
    [InlineData(false,      false)]
    public void With_a_full_storage_the_maps_tab_has_a_red_dot_right_after_a_look_while_the_island_yields_more(bool hasIsland, bool isMarked)
    {
        MissionManager.Instance.SkipAllMissions();
        ReceiveStorage(StorageSize, hasIsland);

        TabMarks.LookInto(eMainMenu.WorldMap);
        Wait(TabMarks.MarkDelay);

        Assert.Equal(isMarked, TabMarks.IsMarked(eMainMenu.WorldMap));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    public void Islands_without_a_valid_level_yield_nothing(int level) => Assert.Empty(new IslandInfo(level).GetHourlyYield());

    [Fact]
    public void A_player_who_leaves_the_season_keeps_what_his_island_has_yielded_until_then()
    {
        TakePart(ownIsland: 3);
        SkipTime(hours: 2.5);

        WorldMapIsland.Instance.FinishChangeOfParticipation(participant: false, usedPurchasedTicket: false);

        Assert.Equal(2, Boxes.Count);
    }

    [Fact]
    public void On_another_island_a_new_hour_begins_and_the_boxes_of_the_last_one_are_kept()
    {
        TakePart(ownIsland: 3);
        SkipTime(hours: 2.5);

        WinPlaceOnIsland(4);
        SkipTime(minutes: 59);
        ReceiveSeason(ownIsland: 4);
        int boxesAfter59Minutes = Boxes.Count;
        SkipTime(minutes: 1);
        ReceiveSeason(ownIsland: 4);

        Assert.Equal(2, boxesAfter59Minutes);
        Assert.Equal([4, 3, 3], Boxes.Select(box => box.islandLevel));
    }

    /// <summary>With this experience, the guild brings 5 % more.</summary>
    [Fact]
    public void The_guild_increases_the_gold_of_an_island()
    {
        long goldWithoutGuild = GetHourlyGold(island: 6);

        User.userGuildData.guildInfo.guildExperience = 127_573;

        Assert.Equal(1.05 * goldWithoutGuild, GetHourlyGold(island: 6));
    }

    [Fact]
    public void On_later_main_servers_an_island_yields_half_the_gold()
    {
        long goldOnServer20 = GetHourlyGold(island: 6);

        using var laterServer = Headless.NewPlayer(seed: 1, mainServer: 21);

        Assert.Equal(goldOnServer20 / 2, GetHourlyGold(island: 6));
    }

    /// <summary>Lets the server tell the game that the player has lost his island some hours ago, or still has it.</summary>
    static void ReceiveIslandLostBefore(double? hours)
    {
        string lossTime = hours is null ? "" : Util.GetAddTime(-(long)(hours.Value * 3600));
        ReceiveSeason(new MyIslandInfoClass { hasDomination = hours is null, islandLevel = 3, finishedDominationTime = lossTime });
    }

    /// <summary>Waits until the game asks whether the server can be reached, and lets this fail.</summary>
    void LoseConnection()
    {
        Wait(seconds: 31f);
        Play.Server.LoseAnswer(eServerAPIType.JustCheckConnect);
    }

    static void WinPlaceOnIsland(int level)
    {
        var battle = new IslandBattle(level, usedPurchasedTicket: false, eServerAPIType.RequestIslandDomination, report: "");
        battle.OnResult(eServerAPIType.RequestIslandDomination, eServerResult.OK, new IslandDominationResultClass());
    }

    /// <summary>Gives the player an island, or takes it away, and puts boxes into its storage. There is room for <see cref="StorageSize"/>.</summary>
    static void ReceiveStorage(int boxes, bool hasIsland = true)
    {
        var box = new IslandStorageInfoClass { islandLevel = 3, assets = [Reward.Asset(eAssetType.Silver, 70)] };
        User.islandStorageData.LoadSave(Json.Write(Enumerable.Repeat(box, boxes)));
        ReceiveSeason(ownIsland: hasIsland ? 3 : 0);
    }
}
