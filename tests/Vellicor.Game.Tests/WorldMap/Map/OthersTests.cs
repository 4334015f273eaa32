using System.Numerics;
using Api = Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>The markers of other players on the forest's path, their names, their gifts and the requests for them.</summary>
public sealed class OthersTests : IDisposable
{
    /// <summary>The players who are on the map at first. Mina is at stage 40, Oda at 60 and Lenka at 90. Each of them has once reached stage 100.</summary>
    const int Mina = 7, Oda = 9, Lenka = 8;

    /// <summary>Somebody who comes to the map later.</summary>
    const int Newcomer = 11;

    /// <summary>The gold that one of these players leaves for every ten stages.</summary>
    const long Gift = 100;

    /// <summary>The jewels that new players on the map cost.</summary>
    const long Price = CommonDefinition.CHANGE_STAGE_OTHER_USER_FEE;

    const string NobodyElseIsThere = "지금은 다른 유저가 없습니다.";

    readonly ShellPlay play = new();
    readonly WorldMap map = WorldMap.Instance;

    OtherPlayerMarker[] OtherPlayers => [.. map.TabContent.GetComponentsInChildren<OtherPlayerMarker>()];
    OwnMarker OwnMarker => map.TabContent.GetComponentsInChildren<OwnMarker>().Single();
    MapScroll Forest => map.TabContent.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);

    public OthersTests()
    {
        map.Init();
        WaitUntil(() => ForestGrid.Instance.IsBuilt, seconds: 5f);
        map.BuildForest();
        OpenTab(eMainMenu.WorldMap);
        GameManager.HasFirstBattleBegun = true;
        map.RequestOtherPlayers();
        Answer(Api.RequestOtherStageUser, CreateList((Mina, 40), (Lenka, 90), (Oda, 60)));
    }

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(5)]
    [InlineData(100)]
    [InlineData(460)]
    [InlineData(1133)]    // near the right edge
    [InlineData(2000)]
    [InlineData(4800)]
    public void The_map_opens_where_nothing_covers_the_players_own_marker(int stage)
    {
        OpenMapAtStageWithOthers(stage);

        Touch(OwnMarker);

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
        Assert.Equal(0, play.Server.CountRequests(Api.GetUserInfo));    // The profile of somebody else would have been requested.
    }

    [Theory]
    [InlineData(5)]
    [InlineData(100)]
    [InlineData(460)]
    [InlineData(1133)]    // near the right edge
    [InlineData(2000)]
    [InlineData(4800)]
    public void The_map_opens_where_the_players_name_can_be_read_at_his_marker(int stage)
    {
        DataManager.Instance.userData.userSaveData.nickName = "Mina von Lindenberg";

        OpenMapAtStageWithOthers(stage);

        Label name = OwnMarker.Object.GetComponentsInChildren<Label>().Single();
        Rect bounds = name.Object.GetCanvasBounds();
        Assert.Equal("Mina von Lindenberg", name.Text);
        Assert.InRange(bounds.Centre.X - OwnMarker.Object.GetCanvasBounds().Centre.X, -60f, 60f);
        Assert.True(bounds.Bottom <= WorldMapUI.BottomButtonsY, "The buttons cover it.");
        Assert.True(bounds.Centre.X + name.TextSize.X / 2f <= WorldMap.viewArea.Right, "The edge cuts it off.");
    }

    [Fact]
    public void A_pin_with_his_portrait_shows_the_player_where_he_is()
    {
        OpenMapAtStageWithOthers(stage: 100);

        Sprite pin = OwnMarker.Object.GetComponentsInChildren<Sprite>().Single();
        Assert.EndsWith(Util.GetPortrait(DataManager.Instance.userData.userSaveData.portraitIndex), pin.SpriteName);
        Assert.False(pin.Object.GetCanvasBounds().IsEmpty);
    }

    /// <summary>After the first hour, the player has overtaken most of those who began with him.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(100)]
    [InlineData(200)]
    public void Players_who_were_overtaken_near_the_start_stand_apart(int stage)
    {
        GoToStage(stage);

        ReceiveTwentyPlayersBelow(stage);

        AssertFacesStandApart([OwnMarker.PinBounds, .. OtherPlayers.Select(player => player.FaceBounds)], minDistance: 36f);
    }

    [Fact]
    public void Names_of_players_cover_neither_names_of_buildings_nor_remaining_times_of_dungeons()
    {
        ReceivePlayerAtEveryFortiethStage();

        Rect[] playerNames = GetShownNames();
        Rect[] otherTexts =
        [
            .. Forest.Land.GetComponentsInChildren<BuildingName>().Select(name => name.BoundsOnLand),
            .. Forest.Land.GetComponentsInChildren<ClosedDungeonBadge>().Select(remainTime => remainTime.ReservedArea),
        ];
        Assert.All(otherTexts, text => Assert.DoesNotContain(playerNames, text.Overlaps));
    }

    [Fact]
    public void The_edges_of_the_map_cut_off_no_name_of_a_player()
    {
        float rightEdge = WorldMap.viewArea.Width / 2f;

        ReceivePlayerAtEveryFortiethStage(nickname: "Mina von Lindenberg");

        Assert.All(GetShownNames(), name => Assert.InRange(name.Right, -rightEdge, rightEdge));
    }

    [Fact]
    public void Nearly_all_names_find_room_on_the_map()
    {
        ReceivePlayerAtEveryFortiethStage();

        Assert.InRange(GetShownNames().Length, 0.99 * OtherPlayers.Length, OtherPlayers.Length);
    }

    [Fact]
    public void Each_name_on_the_map_has_its_progress_bar()
    {
        ReceivePlayerAtEveryFortiethStage();

        Rect[] names = GetShownNames();
        Rect[] progressBars = GetShownProgressBars();
        Assert.Equal(names.Length, progressBars.Length);
        Assert.All(progressBars, bar => Assert.Contains(names, name => name.Contains(bar.Centre)));
    }

    [Fact]
    public void The_name_of_a_single_player_never_covers_the_mark_of_a_dungeon()
    {
        Rect[] marks = [.. map.TabContent.GetComponentsInChildren<DungeonOnMap>().Select(dungeon => dungeon.IconArea)];

        for (int stage = 20; stage < 4800; stage += 20)
        {
            ReceiveList(CreateList((Mina, stage)));

            Assert.DoesNotContain(marks, OtherPlayers.Single().NameBounds.Overlaps);
        }
    }

    [Fact]
    public void The_signs_on_the_path_show_the_faces_of_both_dragons_in_turn()
    {
        DragonSign[] signsFromBelow = [.. map.TabContent.GetComponentsInChildren<DragonSign>().OrderByDescending(sign => sign.BoundsOnLand.Centre.Y)];

        string[] faces = [.. signsFromBelow.Select(sign => sign.Object.GetComponentsInChildren<KitButton>().Single().Icon!.SpriteName)];

        Assert.Equal(["boss1", "boss2", "boss1", "boss2", "boss1", "boss2", "boss1", "boss2", "boss1"], faces);
    }

    /// <summary>A dragon waits at every 500th stage.</summary>
    [Fact]
    public void Players_at_a_dragons_stage_stand_beside_the_dragon()
    {
        Vector2[] dragons = [.. map.TabContent.GetComponentsInChildren<DragonSign>().Select(dragon => dragon.BoundsOnLand.Centre)];

        ReceivePlayers(dragons.Length, firstStage: 500, stagesApart: 500);

        Assert.All(OtherPlayers, player => Assert.DoesNotContain(dragons, player.FaceBounds.Contains));
        Assert.All(OtherPlayers, player => Assert.Contains(dragons, dragon => Vector2.Distance(player.FaceBounds.Centre, dragon) < 100f));
    }

    /// <summary>The path winds, so a pin can also cover the sign of a stage that is far away along the path.</summary>
    [Fact]
    public void No_pin_covers_the_sign_of_a_dragon()
    {
        const int lastDragon = 4500, stagesBetweenDragons = 500;
        Rect[] signs = [.. map.TabContent.GetComponentsInChildren<DragonSign>().Select(sign => sign.BoundsOnLand)];

        for (int dragonStage = stagesBetweenDragons; dragonStage <= lastDragon; dragonStage += stagesBetweenDragons)
        {
            for (int stage = dragonStage - 60; stage <= dragonStage + 60; stage += 5)
            {
                ReceiveList(CreateList((Mina, stage)));

                Rect pin = OtherPlayers.Single().FaceBounds;
                Assert.False(Array.Exists(signs, pin.Overlaps), $"stage {stage}");
            }
        }
    }

    /// <summary>The others stand around the dragon of stage 2,000, and the player not far behind it.</summary>
    [Fact]
    public void A_pin_that_makes_room_for_a_dragon_does_not_cover_the_players_own()
    {
        const int dragon = 2000;
        GoToStage(dragon - 45);

        ReceiveTwelvePlayersAround(dragon);

        Assert.All(OtherPlayers, player => Assert.False(player.FaceBounds.Overlaps(OwnMarker.PinBounds)));
    }

    /// <summary>The path winds, so neighbours on the map can be far apart along the path.</summary>
    [Fact]
    public void Faces_and_gifts_of_twenty_players_cover_neither_each_other_nor_dragons_nor_names_of_buildings()
    {
        const int endOfPath = 4800, stagesBetweenVisits = 250;    // The player's marker jumps so far, and needn't walk.
        for (int stage = stagesBetweenVisits; stage <= endOfPath + 2 * stagesBetweenVisits; stage += stagesBetweenVisits)
        {
            SetStage(stage);
            ReceiveTwentyPlayersWithGiftsAround(stage);

            Rect[] faces = [.. OtherPlayers.Select(player => player.FaceBounds)];
            Rect[] others =
            [
                OwnMarker.PinBounds,
                .. map.TabContent.GetComponentsInChildren<DragonSign>().Select(sign => sign.BoundsOnLand),
                .. Forest.Land.GetComponentsInChildren<BuildingName>().Select(name => name.BoundsOnLand),
            ];
            Rect[] coveredOrCovering = [.. faces.Where(face => faces.Count(face.Overlaps) > 1 || others.Any(face.Overlaps))];
            Assert.True(coveredOrCovering.Length == 0, $"stage {stage}: {string.Join(", ", coveredOrCovering)}");
        }
    }

    /// <summary>Players stand alternately on the left and the right side of the path. When Mina overtakes Oda, both change sides.</summary>
    [Fact]
    public void A_pin_changes_the_side_of_the_path_even_if_its_player_stays_at_his_stage()
    {
        ReceiveList(CreateList((Mina, 700), (Oda, 1200)));
        ReceiveStages((Mina, 1400));
        Vector2 odaWhenOvertaken = FindMarker(Oda).FaceBounds.Centre;

        ReceiveList(CreateList((Oda, 1200), (Mina, 1400)));

        Assert.Equal(FindMarker(Oda).FaceBounds.Centre, odaWhenOvertaken);
    }

    /// <summary>The players stand so close together that there is one in front of each building.</summary>
    [Fact]
    public void No_face_covers_the_name_of_a_building()
    {
        ReceivePlayers(count: 60, firstStage: 40, stagesApart: 40);

        IEnumerable<BuildingName> shownNames = map.TabContent.GetComponentsInChildren<BuildingName>().Where(name => name.Object.IsActive);
        Rect[] buildingNames = [.. shownNames.Select(name => name.BoundsOnLand)];
        Assert.All(OtherPlayers, player => Assert.DoesNotContain(buildingNames, player.FaceBounds.Overlaps));
    }

    /// <summary>The players stand as close together as markers can. With another first stage, each stands on the other side of the path.</summary>
    [Theory]
    [InlineData(36)]
    [InlineData(44)]
    public void No_marker_takes_the_touches_that_are_meant_for_a_worker(int firstStage)
    {
        WorldMapObjectManager.Instance.Init();

        ReceivePlayers(count: 80, firstStage, stagesApart: 16);

        Assert.All(FindPeopleAndBoxes(), worker =>
        {
            ScrollTo(worker);
            Touch(worker.GetCanvasBounds().Centre);

            Assert.NotEqual(eWindowType.PlayerProfile, ShownWindow);
            ReturnToMap();
        });
    }

    [Fact]
    public void Where_there_is_no_room_for_all_names_some_are_hidden_together_with_their_progress_bars()
    {
        ReceivePlayers(count: 80, firstStage: 36, stagesApart: 16, nickname: "Mina von Lindenberg");

        int shownNames = GetShownNames().Length;
        Assert.InRange(shownNames, 1, OtherPlayers.Length - 1);
        Assert.Equal(shownNames, GetShownProgressBars().Length);
    }

    [Fact]
    public void The_map_follows_the_players_marker()
    {
        GoToStage(1700);

        GoToStage(2300);

        Assert.True(IsMarkerInMiddle());
    }

    /// <summary>A page has 800 stages.</summary>
    [Theory]
    //          next stage  follows
    [InlineData(2100,       false)]
    [InlineData(2500,       true)]
    public void After_the_player_has_scrolled_the_map_it_follows_him_only_to_another_page(int nextStage, bool follows)
    {
        GoToStage(2300);
        DragMap();
        float scrolledTo = Forest.MiddleY;

        GoToStage(nextStage);

        Assert.Equal(follows, IsMarkerInMiddle());
        Assert.Equal(follows, Forest.MiddleY != scrolledTo);
    }

    /// <summary>The map opens again at the dungeon. Meanwhile, the party has cleared further stages.</summary>
    [Fact]
    public void After_a_dungeon_the_map_stays_where_the_dungeon_lies()
    {
        GoToStage(2500);
        ScrollToDungeonFarBelowMarker();
        float dungeon = Forest.MiddleY;

        GoToStage(2600);

        Assert.Equal(dungeon, Forest.MiddleY);
    }

    [Fact]
    public void A_button_leads_back_to_the_players_marker()
    {
        const int lowestFrameRate = 0;    // With it, the map jumps there instead of gliding.
        GameOption.SetOptionValue(eOptionType.GameFPS, lowestFrameRate);
        GoToStage(2300);
        DragMap();

        map.worldMapUI.OnClick_OwnMarker();

        Assert.True(IsMarkerInMiddle());
    }

    [Fact]
    public void When_the_map_opens_again_it_shows_the_players_marker()
    {
        GoToStage(2300);
        DragMap();

        OpenTab(eMainMenu.Hero);
        OpenTab(eMainMenu.WorldMap);

        Assert.True(IsMarkerInMiddle());
    }

    [Theory]
    [InlineData(3)]
    [InlineData(500)]
    [InlineData(4800)]
    [InlineData(9000)]    // The path ends at stage 4800.
    public void Players_at_nearly_the_same_stage_stand_apart_but_not_far_from_their_stage(int stage)
    {
        const int endOfPath = 4800, stagesThatArentFar = 350;
        GoToStage(stage);

        ReceiveList(CreateList(playerCount: 8, number => number % 2 == 0 ? stage : stage - 1));

        int stageOnPath = Math.Min(stage, endOfPath);
        AssertFacesStandApart([.. OtherPlayers.Select(player => player.FaceBounds)], minDistance: 25f);
        Assert.All(OtherPlayers, player => Assert.InRange(player.stage, stageOnPath - stagesThatArentFar, stageOnPath + stagesThatArentFar));
    }

    /// <summary>After a start, the list of other players arrives before the player's marker has its first position.</summary>
    [Fact]
    public void Other_players_make_room_when_the_players_marker_appears()
    {
        const int stageBesideLenka = 88, minDistance = 20;

        GoToStage(stageBesideLenka);

        Assert.All(OtherPlayers, player => Assert.True(Math.Abs(player.stage - stageBesideLenka) > minDistance, $"{player.stage}"));
    }

    [Theory]
    [InlineData("map")]
    [InlineData("guild's home")]
    public void A_new_nickname_is_shown_at_once(string place)
    {
        if (place == "guild's home")
            ShowHomeOfGuild();

        NicknameAndPortrait.Set("Lenka");
        Wait(seconds: 1f);

        Assert.Contains("Lenka", World.Current.Root.GetVisibleTexts());
    }

    /// <summary>Mina was at stage 40, and her record is stage 100.</summary>
    [Theory]
    //          Mina's stage  coins on the map
    [InlineData(49,           0)]
    [InlineData(50,           1)]
    public void Another_player_leaves_gold_after_climbing_a_tenth_of_the_own_record(int stage, int coins)
    {
        ReceiveStages((Mina, stage));

        Assert.Equal(coins, CountCoinsOnMap());
        Assert.Equal(coins * Gift, map.GetGoldOfAllGifts());
    }

    /// <summary>Mina and Oda have climbed far enough to leave a gift each.</summary>
    [Fact]
    public void A_button_picks_up_all_gifts()
    {
        ReceiveStages((Mina, 50), (Oda, 70));
        Wait(seconds: 2.5f);

        map.TabContent.Touch(Captions.ClaimAll);

        Assert.Equal(Phrase.Gained(eAssetType.Gold, 2 * Gift), ShownMessage);
        Assert.Equal(0, CountCoinsOnMap());
    }

    /// <summary>Mina and Oda have climbed far enough to leave a gift each.</summary>
    [Fact]
    public void Each_gift_brings_its_gold_once()
    {
        ReceiveStages((Mina, 50), (Oda, 70));
        Own(eAssetType.Gold, 0);

        map.CollectAllGifts();
        map.CollectAllGifts();

        Assert.Equal(2 * Gift, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void The_button_for_gifts_is_only_bright_while_there_is_one()
    {
        bool isBrightAtFirst = map.TabContent.FindButton(Captions.ClaimAll).IsEnabled;

        ReceiveStages((Mina, 50));
        Wait(seconds: 2.5f);

        Assert.False(isBrightAtFirst);
        Assert.True(map.TabContent.FindButton(Captions.ClaimAll).IsEnabled);
    }

    /// <summary>If the game is closed in between, the gift must come back rather than be lost.</summary>
    [Fact]
    public void The_server_learns_that_a_gift_was_picked_up_a_second_after_the_gold_was_saved()
    {
        const Api report = Api.RequestOtherStageUserClearStageUpdate;
        ReceiveStages((Mina, 50));
        Wait(seconds: 20f);    // until the game has reported these stages
        Answer(report, "OK");
        int earlierReports = play.Server.CountRequests(report);

        map.CollectAllGifts();
        Wait(seconds: 0.5f);
        int reportsAfterHalfASecond = play.Server.CountRequests(report);
        Wait(seconds: 1f);

        Assert.Equal(earlierReports, reportsAfterHalfASecond);
        Assert.Equal(earlierReports + 1, play.Server.CountRequests(report));
    }

    /// <summary>Each of them leaves a gift for ten stages. Mina was at stage 40, Oda at 60 and Lenka at 90.</summary>
    [Fact]
    public void After_a_gift_only_its_givers_progress_bar_begins_anew()
    {
        ReceiveStages((Mina, 50), (Oda, 69), (Lenka, 95));

        map.CollectAllGifts();

        Assert.Equal(0f, GetProgress(Mina));
        Assert.Equal(0.9f, GetProgress(Oda));
        Assert.Equal(0.5f, GetProgress(Lenka));
    }

    /// <summary>Mina was at stage 40, Oda is at 60 and Lenka at 90.</summary>
    [Fact]
    public void A_player_who_overtakes_others_stands_ahead_of_them()
    {
        ReceiveStages((Mina, 95));

        Assert.Equal([Oda, Lenka, Mina], OtherPlayers.OrderBy(player => player.stage).Select(player => player.OtherPlayer.userNo));
        Assert.Equal([Oda, Lenka, Mina], map.PossibleCompanions.Select(player => player.userNo));    // also in the list of companions for a dungeon
    }

    /// <summary>The player may have aimed at the next gift beside the marker.</summary>
    [Fact]
    public void After_a_gift_was_picked_up_touches_open_no_profile_for_some_seconds()
    {
        OtherPlayerMarker giver = LetPlayerLeaveGift(Mina);

        giver.OnClick_Gift();
        giver.OnClick_Marker();
        eWindowType windowAtOnce = ShownWindow;
        Wait(seconds: 5.1f);
        giver.OnClick_Marker();

        Assert.Equal(eWindowType.None, windowAtOnce);
        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    /// <summary>Mina and Oda have left a gift each. Then others replace some of the players on the map, but not Oda.</summary>
    [Theory]
    //          player has paid for new players
    [InlineData(false)]
    [InlineData(true)]
    public void Gifts_of_players_who_leave_the_map_are_paid_and_those_of_the_others_stay(bool isPaid)
    {
        Own(eAssetType.Jewel, Price);
        ReceiveStages((Mina, 50), (Oda, 70));
        Own(eAssetType.Gold, 0);

        ReplaceAllPlayersButOda(isPaid);

        Assert.Equal(Gift, CountOwned(eAssetType.Gold));
        Assert.Equal(Gift, map.GetGoldOfAllGifts());
    }

    [Theory]
    //          paid   jewels then
    [InlineData(false, 1000)]
    [InlineData(true,  1000 - Price)]
    public void New_players_on_the_map_only_cost_jewels_if_they_dont_come_for_free(bool isPaid, long jewelsThen)
    {
        Own(eAssetType.Jewel, 1000);

        ReplaceAllPlayersButOda(isPaid);

        Assert.Equal(jewelsThen, CountOwned(eAssetType.Jewel));
    }

    /// <summary>Otherwise a player's rebirth would take the stages that he has climbed before it from the count.</summary>
    [Fact]
    public void The_stages_of_other_players_are_also_counted_while_the_map_is_not_shown()
    {
        OpenTab(eMainMenu.Hero);

        Wait(seconds: 601f);    // While the map isn't shown, the game asks for them every ten minutes.
        AnswerWithStages((Mina, 50));

        Assert.Equal(Gift, map.GetGoldOfAllGifts());
    }

    /// <summary>The report says how many stages the others have climbed since their last gifts. It is also sent while another tab is open.</summary>
    [Fact]
    public void A_report_of_climbed_stages_is_repeated_until_it_succeeds()
    {
        const Api report = Api.RequestOtherStageUserClearStageUpdate;
        const float timeBetweenReports = 21f;
        ReceiveStages((Mina, 45));    // She was at stage 40.
        OpenTab(eMainMenu.Hero);

        Wait(timeBetweenReports);
        play.Server.LoseAnswer(report);
        Wait(timeBetweenReports);
        string repeatedReport = play.Server.Requests.Last(request => request.IsFor(report)).Data;
        Answer(report, "OK");
        Wait(2 * timeBetweenReports);

        Assert.Equal(2, play.Server.CountRequests(report));
        Assert.Contains("\"clearedStage\":5", repeatedReport);
    }

    [Fact]
    public void New_players_on_the_map_are_paid_when_they_arrive()
    {
        Own(eAssetType.Jewel, 1000);

        BuyNewPlayers();
        long jewelsBeforeAnswer = CountOwned(eAssetType.Jewel);
        Answer(Api.RequestResetOtherStageUser, CreateList((Newcomer, 30)));

        Assert.Equal(1000, jewelsBeforeAnswer);
        Assert.Equal(1000 - Price, CountOwned(eAssetType.Jewel));
        Assert.Equal([Newcomer], map.PossibleCompanions.Select(player => player.userNo));
    }

    [Fact]
    public void Before_new_players_are_paid_the_game_says_when_they_come_for_free()
    {
        ReceiveListFromHoursAgo(18);

        map.TabContent.Touch(Captions.ChangeOtherPlayers);

        const int secondsOfSixHours = 6 * Util.HourSeconds;
        Assert.Contains(Util.GetDurationWithUnitLetter(secondsOfSixHours), Window.Read(), StringComparison.Ordinal);
    }

    [Fact]
    public void New_players_are_free_if_their_day_has_begun_while_the_game_asked_for_the_price()
    {
        Own(eAssetType.Jewel, 1000);
        ReceiveListFromHoursAgo(23);

        map.TabContent.Touch(Captions.ChangeOtherPlayers);
        SkipTime(hours: 2);
        Window.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
        Answer(Api.RequestResetOtherStageUser, CreateList((Newcomer, 30)));

        Assert.Equal(1000, CountOwned(eAssetType.Jewel));
        Assert.Equal([Newcomer], map.PossibleCompanions.Select(player => player.userNo));
    }

    [Fact]
    public void If_no_new_players_can_be_found_the_old_ones_stay_and_the_player_pays_nothing()
    {
        Own(eAssetType.Jewel, 1000);

        BuyNewPlayers();
        Answer(Api.RequestResetOtherStageUser, CreateList());

        Assert.Equal(NobodyElseIsThere, ShownMessage);
        Assert.Equal(1000, CountOwned(eAssetType.Jewel));
        Assert.Equal(3, OtherPlayers.Length);
    }

    /// <summary>The player was told that the request has failed. If it were repeated, it could still cost something later.</summary>
    [Fact]
    public void A_failed_request_for_new_players_costs_nothing_and_isnt_repeated()
    {
        Own(eAssetType.Jewel, 1000);

        BuyNewPlayers();
        play.Server.LoseAnswer(Api.RequestResetOtherStageUser);
        string message = ShownMessage;
        Wait(seconds: 61f);

        Assert.Equal(Messages.CheckConnection, message);
        Assert.Equal(1000, CountOwned(eAssetType.Jewel));
        Assert.Equal(1, play.Server.CountRequests(Api.RequestResetOtherStageUser));
    }

    [Fact]
    public void Until_the_new_players_arrive_the_button_for_them_is_locked()
    {
        Own(eAssetType.Jewel, 1000);

        BuyNewPlayers();
        bool isLockedBeforeAnswer = NewPlayersButton.IsLocked;
        bool isBusyBeforeAnswer = LoadingManager.Instance.Object.IsActive;
        Answer(Api.RequestResetOtherStageUser, CreateList((Newcomer, 30)));

        Assert.True(isLockedBeforeAnswer);
        Assert.True(isBusyBeforeAnswer);
        Assert.False(NewPlayersButton.IsLocked);
        Assert.False(LoadingManager.Instance.Object.IsActive);
    }

    /// <summary>Here, a request for new players has failed before, which must not matter.</summary>
    [Fact]
    public void Once_a_minute_the_game_asks_how_far_the_others_have_come_and_tells_how_far_the_player_has()
    {
        Own(eAssetType.Jewel, 1000);
        BuyNewPlayers();
        play.Server.LoseAnswer(Api.RequestResetOtherStageUser);
        int earlierQuestions = play.Server.CountRequests(Api.RequestOtherStageUserUpdate);

        Wait(seconds: 61f);

        Assert.Equal(earlierQuestions + 1, play.Server.CountRequests(Api.RequestOtherStageUserUpdate));
        Assert.Equal(1, play.Server.CountRequests(Api.RequestStageProgress));
    }

    /// <summary>The player has meanwhile climbed far beyond the others, which doesn't matter.</summary>
    [Theory]
    //          hours  replaced
    [InlineData(23,    false)]
    [InlineData(24,    true)]
    public void After_a_day_others_take_the_place_of_the_players_on_the_map(int hours, bool areReplaced)
    {
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, 4000);

        ReceiveListFromHoursAgo(hours);
        Wait(seconds: 65f);

        Assert.Equal(areReplaced ? 1 : 0, play.Server.CountRequests(Api.RequestResetOtherStageUser));
    }

    [Fact]
    public void A_bar_shows_how_long_the_players_on_the_map_stay()
    {
        ReceiveListFromHoursAgo(6);
        float barAtFirst = GetBarOfNewPlayersButton();

        SkipTime(hours: 6);
        Wait(seconds: 2.5f);

        Assert.Equal(18f / 24f, barAtFirst, tolerance: 0.001f);
        Assert.Equal(12f / 24f, GetBarOfNewPlayersButton(), tolerance: 0.002f);
    }

    KitButton NewPlayersButton => map.TabContent.FindButton(Captions.ChangeOtherPlayers);

    float GetBarOfNewPlayersButton() => NewPlayersButton.Object.GetComponentsInChildren<ProgressBar>().Single().Value;

    /// <summary>Touches the button for new players and agrees to pay for them.</summary>
    void BuyNewPlayers()
    {
        map.TabContent.Touch(Captions.ChangeOtherPlayers);
        Window.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
    }

    static void ShowHomeOfGuild()
    {
        var member = new GuildUserInfo { userNo = DataManager.GetUserNo(), userNickName = "Mina" };
        DataManager.Instance.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMemerList = [member] });
        WorldMapGuild.Instance.Show((int)eGuildMenu.Main);
        Wait(seconds: 1f);
    }

    /// <summary>Lets the player reach a stage, and gives his marker time to walk there.</summary>
    void GoToStage(int stage)
    {
        SetStage(stage);
        Wait(seconds: 4f);
    }

    void SetStage(int stage)
    {
        DataManager.Instance.userData.SetCurrentStageLevel(eStageMode.Forest, stage);
        map.MoveOwnMarkerToStage();
    }

    /// <summary>Opens the map for a player whom others surround.</summary>
    void OpenMapAtStageWithOthers(int stage)
    {
        OpenTab(eMainMenu.Hero);
        GoToStage(stage);
        OpenTab(eMainMenu.WorldMap);
        ReceiveList(CreateList((Mina, stage - 1), (Lenka, stage), (Oda, stage)));
        Wait(seconds: 0.2f);
    }

    bool IsMarkerInMiddle() => MathF.Abs(OwnMarker.PathPosition.Y - Forest.MiddleY) <= 1f;

    /// <summary>Scrolls the forest away from the player's marker, and waits until the land stands still.</summary>
    void DragMap()
    {
        var start = new Vector2(300f, 1000f);
        play.World.Pointer.Press(start);
        for (int i = 1; i <= 10; i++)
        {
            play.World.Pointer.Move(start - new Vector2(0f, 30f * i));
            Wait(seconds: 0.03f);
        }
        play.World.Pointer.Release();
        Wait(seconds: 3f);
        Assert.True(MathF.Abs(OwnMarker.PathPosition.Y - Forest.MiddleY) > 50f);
    }

    /// <summary>Checks that each face is only near to itself.</summary>
    static void AssertFacesStandApart(Rect[] faces, float minDistance) =>
        Assert.All(faces, face => Assert.Single(faces, other => Vector2.Distance(face.Centre, other.Centre) < minDistance));

    Rect[] GetShownNames() => [.. OtherPlayers.Select(player => player.NameBounds).Where(bounds => !bounds.IsEmpty)];

    /// <summary>The areas of the progress bars below the names, on the same land.</summary>
    Rect[] GetShownProgressBars()
    {
        Vector2 origin = map.ToCanvas(default);
        return
        [
            .. Forest.Land.GetComponentsInChildren<ProgressBar>()
                .Where(bar => bar.Object.IsActive)
                .Select(bar => bar.Object.GetCanvasBounds())
                .Select(bounds => bounds with { X = bounds.X - origin.X, Y = bounds.Y - origin.Y }),
        ];
    }

    /// <summary>All people and boxes that do something at a touch. The mine's wagon does nothing, so markers may cover it.</summary>
    SceneObject[] FindPeopleAndBoxes() =>
    [
        .. map.workerContainer.GetComponentsInChildren<Button>()
            .Select(button => button.Object)
            .Where(part => part.Name != nameof(eWorldMapObjectType.MineWagon)),
    ];

    /// <summary>Closes a window, or the storage that has opened in the map's place.</summary>
    static void ReturnToMap()
    {
        CloseWindows();
        OpenTab(eMainMenu.Hero);
        OpenTab(eMainMenu.WorldMap);
    }

    int CountCoinsOnMap() => Forest.Land.GetComponentsInChildren<Sprite>().Count(sprite => sprite.SpriteName == "gold" && sprite.Object.IsActive);

    OtherPlayerMarker FindMarker(int userNo) => OtherPlayers.Single(player => player.OtherPlayer.userNo == userNo);

    /// <summary>How near a player's next gift is, from 0 to 1, as the bar below the name shows it.</summary>
    float GetProgress(int userNo)
    {
        Rect name = FindMarker(userNo).NameBounds;
        int index = Array.FindIndex(GetShownProgressBars(), bar => name.Contains(bar.Centre));
        return Forest.Land.GetComponentsInChildren<ProgressBar>().Where(bar => bar.Object.IsActive).ElementAt(index).Value;
    }

    OtherPlayerMarker LetPlayerLeaveGift(int userNo)
    {
        OtherPlayerMarker giver = FindMarker(userNo);
        giver.OtherPlayer.clearedStageCount = giver.GetStagesPerGift();
        return giver;
    }

    /// <summary>Answers the last request of a kind.</summary>
    void Answer<T>(Api apiType, T record) where T : notnull
    {
        play.Server.Answer(apiType, record);
        Wait(seconds: 0.2f);
    }

    /// <summary>Gives the map a list of other players as if the server had answered.</summary>
    void ReceiveList(ArmyUserDataClass list) => map.OnResult(Api.RequestOtherStageUser, eServerResult.OK, list);

    void ReceivePlayerAtEveryFortiethStage(string nickname = "") => ReceiveList(CreateList(119, i => 40 * i, nickname));

    void ReceivePlayers(int count, int firstStage, int stagesApart, string nickname = "") =>
        ReceiveList(CreateList(count, number => firstStage + stagesApart * (number - 1), nickname));

    /// <summary>Puts players on the first four fifths of the way to a stage.</summary>
    void ReceiveTwentyPlayersBelow(int stage) => ReceiveList(CreateList(20, i => stage * i / 25));

    /// <summary>Puts players on the path from 288 stages before a dragon to 240 behind it.</summary>
    void ReceiveTwelvePlayersAround(int dragon) => ReceiveList(CreateList(12, i => dragon - 336 + 48 * i));

    /// <summary>Puts players on the path from half a stage's number to the stage itself and a quarter beyond it. Every other one has left a gift.</summary>
    void ReceiveTwentyPlayersWithGiftsAround(int stage)
    {
        ArmyUserDataClass list = CreateList(20, i => stage / 2 + stage * i * 3 / 80);
        for (int i = 0; i < list.armyUserList!.Length; i += 2)
            list.armyUserList[i].clearedStageCount = 10;
        ReceiveList(list);
    }

    /// <summary>Lets the server send Oda, who has still left a gift, and a newcomer.</summary>
    void ReplaceAllPlayersButOda(bool isPaid)
    {
        map.RequestNewPlayers(isPaid);
        Answer(Api.RequestResetOtherStageUser, CreateListWithGiftOf(Oda, Newcomer));
    }

    /// <summary>Scrolls as the map does when it opens again after a dungeon.</summary>
    void ScrollToDungeonFarBelowMarker() => map.ScrollForestTo(OwnMarker.PathPosition - new Vector3(0f, 700f, 0f));

    void ReceiveListFromHoursAgo(int hours)
    {
        ArmyUserDataClass list = CreateList((Mina, 40));
        list.loadedStageUserDataTime = Util.GetAddHourTime(Util.Now(), -hours);
        ReceiveList(list);
    }

    /// <summary>Waits until the game asks how far the others have come, and answers with their new stages.</summary>
    void ReceiveStages(params (int UserNo, int Stage)[] players)
    {
        Wait(seconds: 61f);
        AnswerWithStages(players);
    }

    void AnswerWithStages(params (int UserNo, int Stage)[] players) => Answer(Api.RequestOtherStageUserUpdate, new ArmyUserUpdateDataClass
    {
        armyUserList = [.. players.Select(player => new ArmyUserUpdateInfoClass { userNo = player.UserNo, stage = player.Stage })],
    });

    static ArmyUserDataClass CreateListWithGiftOf(int giver, int otherPlayer)
    {
        ArmyUserDataClass list = CreateList((giver, 70), (otherPlayer, 30));
        list.armyUserList![0].clearedStageCount = 10;
        return list;
    }

    /// <param name="getStage">Gets the stage of each player, who are counted from 1.</param>
    static ArmyUserDataClass CreateList(int playerCount, Func<int, int> getStage, string nickname = "")
    {
        ArmyUserDataClass list = CreateList([.. Enumerable.Range(1, playerCount).Select(i => (i + 1, getStage(i)))]);
        foreach (ArmyUserInfoClass player in list.armyUserList!)
            player.nickname = nickname;
        return list;
    }

    static ArmyUserDataClass CreateList(params (int UserNo, int Stage)[] players) => new()
    {
        loadedStageUserDataTime = Util.Now(),
        armyUserList =
        [
            .. players.Select(player => new ArmyUserInfoClass { userNo = player.UserNo, stage = player.Stage, realMaxStage = 100, portrait = 1, nickname = "" }),
        ],
    };
}
