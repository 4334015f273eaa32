using System.Numerics;
using Api = Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>The markers of other players on the forest's path, their names, their gifts and the requests for them.</summary>
public sealed class OthersTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly WorldMap map = WorldMap.Instance;

    static long Gold => CountOwned(eAssetType.Gold);
    static long Jewels => CountOwned(eAssetType.Jewel);

    OtherPlayerMarker[] OtherPlayers => [.. map.TabContent.GetComponentsInChildren<OtherPlayerMarker>()];
    MapScroll ForestLand => map.TabContent.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);

    public OthersTests()
    {
        map.Init();
        while (!ForestGrid.Instance.IsBuilt)
            play.Step(0.1f);
        map.BuildForest();
        OpenTab(eMainMenu.WorldMap);
        GameManager.HasFirstBattleBegun = true;
        map.RequestOtherPlayers();
        AnswerLastRequest(Api.RequestOtherStageUser, CreateList((7, 40), (8, 90), (9, 60)));
    }

    public void Dispose() => play.Dispose();

    /// <summary>Neither the land's edges nor buttons nor the markers of other players cover the player's marker.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(100)]
    [InlineData(460)]
    [InlineData(1133)]    // near the right edge
    [InlineData(2000)]
    [InlineData(4800)]
    public void The_map_opens_where_the_players_marker_can_be_touched(int stage)
    {
        const string nickname = "Mina von Lindenberg";
        OpenTab(eMainMenu.Hero);
        SetStage(stage);
        DataManager.Instance.userData.userSaveData.nickName = nickname;
        OpenTab(eMainMenu.WorldMap);
        ReceiveList(CreateList((7, stage - 1), (8, stage), (9, stage)));
        play.Step(0.2f);

        // The name stands above or below the marker, and no button covers it.
        OwnMarker marker = map.TabContent.GetComponentsInChildren<OwnMarker>().Single();
        Label name = marker.Object.GetComponentsInChildren<Label>().Single();
        Rect nameBounds = name.Object.GetCanvasBounds();
        Assert.Equal(nickname, name.Text);
        Assert.All(marker.Object.GetComponentsInChildren<Sprite>(), pin => Assert.False(pin.Object.GetCanvasBounds().IsEmpty));
        Assert.InRange(nameBounds.Centre.X - marker.Object.GetCanvasBounds().Centre.X, -60f, 60f);
        Assert.True(nameBounds.Bottom <= WorldMapUI.BottomButtonsY);
        Assert.True(nameBounds.Centre.X + name.TextSize.X / 2f <= WorldMap.viewArea.Right);
        play.Touch(map.TabContent.GetComponentsInChildren<OwnMarker>().Single().Object);
        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
        // The profile of another player would have been requested.
        Assert.Empty(GetRequests(Api.GetUserInfo));
    }

    /// <summary>After the first hour, the player has overtaken most of those who began with him.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(100)]
    [InlineData(200)]
    public void Players_who_were_overtaken_near_the_start_stand_apart(int stage)
    {
        const float minFaceDistance = 36f;
        SetStage(stage);
        ReceiveList(CreateList([.. Enumerable.Range(1, 20).Select(i => (i + 1, stage * i / 25))]));
        Vector2 ownFace = map.TabContent.GetComponentsInChildren<OwnMarker>().Single().PinBounds.Centre;
        Vector2[] faces = [ownFace, .. OtherPlayers.Select(player => player.FaceBounds.Centre)];
        Assert.All(faces, face => Assert.Single(faces, otherFace => Vector2.Distance(face, otherFace) < minFaceDistance));
    }

    /// <summary>There is a player at every twentieth stage.</summary>
    [Fact]
    public void Names_of_players_cover_no_names_of_buildings_and_no_remaining_times_of_dungeons()
    {
        const int playerCount = 237, maxHiddenNames = 37;
        ReceiveList(CreateList([.. Enumerable.Range(2, playerCount).Select(i => (i, 20 * i))]));
        SceneObject land = ForestLand.Land;
        Rect[] playerNames = [.. OtherPlayers.Select(player => player.NameBounds).Where(bounds => !bounds.IsEmpty)];
        Rect[] otherTexts =
        [
            .. land.GetComponentsInChildren<BuildingName>().Select(name => name.BoundsOnLand),
            .. land.GetComponentsInChildren<ClosedDungeonBadge>().Select(remainTime => remainTime.ReservedArea),
        ];
        Assert.InRange(playerNames.Length, playerCount - maxHiddenNames, playerCount);
        Assert.All(otherTexts, text => Assert.DoesNotContain(playerNames, text.Overlaps));
        Assert.All(playerNames, name => Assert.InRange(name.Right, -WorldMap.viewArea.Width / 2f, WorldMap.viewArea.Width / 2f));

        // Below each name that is shown, there is a progress bar.
        Vector2 origin = map.ToCanvas(default);
        ProgressBar[] bars = [.. land.GetComponentsInChildren<ProgressBar>().Where(bar => bar.Object.IsActive)];
        Assert.Equal(playerNames.Length, bars.Length);
        Assert.All(bars, bar => Assert.Contains(playerNames, name => name.Contains(bar.Object.GetCanvasBounds().Centre - origin)));
    }

    [Fact]
    public void The_name_of_a_single_player_never_covers_the_mark_of_a_dungeon()
    {
        Rect[] marks = [.. map.TabContent.GetComponentsInChildren<DungeonOnMap>().Select(dungeon => dungeon.IconArea)];
        for (int stage = 20; stage < 4800; stage += 20)
        {
            ReceiveList(CreateList((7, stage)));
            Assert.DoesNotContain(marks, OtherPlayers.Single().NameBounds.Overlaps);
        }
    }

    [Fact]
    public void Players_at_a_dragons_stage_stand_beside_the_dragon()
    {
        DragonSign[] dragons = [.. map.TabContent.GetComponentsInChildren<DragonSign>()];

        // The ancient dragon waits at stage 500, the golden one at stage 1,000, and so on in turn. Each sign shows the face of its dragon.
        string[] faces = [.. dragons.Select(dragon => dragon.Object.GetComponentsInChildren<KitButton>().Single().Icon!.SpriteName)];
        Assert.Equal(faces.Select((_, i) => i % 2 == 0 ? "boss1" : "boss2"), faces);

        ReceiveList(CreateList([.. Enumerable.Range(1, dragons.Length).Select(i => (i, 500 * i))]));
        Assert.All(OtherPlayers, player => Assert.DoesNotContain(dragons, dragon => player.FaceBounds.Contains(dragon.BoundsOnLand.Centre)));
        Assert.All(OtherPlayers, player => Assert.Contains(dragons, dragon => Vector2.Distance(player.FaceBounds.Centre, dragon.BoundsOnLand.Centre) < 100f));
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
                ReceiveList(CreateList((7, stage)));
                Rect pin = OtherPlayers.Single().FaceBounds;
                Assert.False(Array.Exists(signs, pin.Overlaps), $"stage {stage}");
            }
        }
    }

    /// <summary>The players stand around the dragon of stage 2,000, and this player not far behind it.</summary>
    [Fact]
    public void A_pin_that_makes_room_for_a_dragon_does_not_cover_the_players_own()
    {
        SetStage(1955);

        ReceiveList(CreateList([.. Enumerable.Range(1, 12).Select(i => (i + 1, 1664 + 48 * i))]));

        OwnMarker ownMarker = map.TabContent.GetComponentsInChildren<OwnMarker>().Single();
        Assert.All(OtherPlayers, player => Assert.False(player.FaceBounds.Overlaps(ownMarker.PinBounds)));
    }

    /// <summary>The players stand so close together that there is one in front of each building.</summary>
    [Fact]
    public void No_face_covers_the_name_of_a_building()
    {
        ReceiveList(CreateList([.. Enumerable.Range(1, 60).Select(i => (i, 40 * i))]));
        Rect[] buildingNames = [.. map.TabContent.GetComponentsInChildren<BuildingName>().Where(name => name.Object.IsActive).Select(name => name.BoundsOnLand)];
        Assert.All(OtherPlayers, player => Assert.DoesNotContain(buildingNames, player.FaceBounds.Overlaps));
    }

    /// <summary>The players stand as close together as markers can. With another first stage, each stands on the other side of the path.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(28)]
    public void No_marker_takes_the_touches_that_are_meant_for_a_worker(int firstStage)
    {
        WorldMapObjectManager.Instance.Init();
        ArmyUserDataClass list = CreateList([.. Enumerable.Range(1, 80).Select(i => (i, firstStage + 16 * i))]);
        foreach (ArmyUserInfoClass player in list.armyUserList!)
            player.nickname = "Mina von Lindenberg";
        ReceiveList(list);

        // A touch of the mine's wagon does nothing, so markers may cover the wagon.
        Vector2[] workers =
        [
            .. map.workerContainer.GetComponentsInChildren<Button>()
                .Where(button => button.Object.Name != nameof(eWorldMapObjectType.MineWagon))
                .Select(button => button.Object.GetCanvasBounds().Centre),
        ];
        Assert.All(OtherPlayers, player => Assert.DoesNotContain(workers, worker => IsTouchedAt(player, worker)));

        // There isn't room for all names.
        int shownNames = OtherPlayers.Count(player => !player.NameBounds.IsEmpty);
        Assert.InRange(shownNames, 1, OtherPlayers.Length - 1);
        Assert.Equal(shownNames, ForestLand.Land.GetComponentsInChildren<ProgressBar>().Count(bar => bar.Object.IsActive));

        static bool IsTouchedAt(OtherPlayerMarker player, Vector2 position) =>
            player.Object.GetRequiredComponent<Button>().TouchBox.Contains(position - player.Object.Position);
    }

    [Fact]
    public void The_view_follows_the_player_until_the_land_is_scrolled()
    {
        OwnMarker marker = map.TabContent.GetComponentsInChildren<OwnMarker>().Single();
        MapScroll land = ForestLand;
        SetStage(1700);
        SetStage(2300);
        Assert.Equal(marker.PathPosition.Y, land.MiddleY, tolerance: 1f);

        // After the player has scrolled the land, the view only follows to another page.
        DragLand();
        float scrolledY = land.MiddleY;
        SetStage(2100);
        Assert.Equal(scrolledY, land.MiddleY);
        SetStage(2500);
        Assert.Equal(marker.PathPosition.Y, land.MiddleY, tolerance: 1f);

        // After a dungeon, the view stays where the dungeon lies.
        map.ScrollForestTo(marker.PathPosition - new Vector3(0f, 700f, 0f));
        scrolledY = land.MiddleY;
        SetStage(2600);
        Assert.Equal(scrolledY, land.MiddleY);

        // A button leads back to the marker. At the lowest frame rate, the view jumps there.
        GameOption.SetOptionValue(eOptionType.GameFPS, 0);
        map.worldMapUI.OnClick_OwnMarker();
        Assert.Equal(marker.PathPosition.Y, land.MiddleY, tolerance: 1f);

        // So does another look at the map.
        DragLand();
        Assert.NotEqual(marker.PathPosition.Y, land.MiddleY, tolerance: 50f);
        OpenTab(eMainMenu.Hero);
        OpenTab(eMainMenu.WorldMap);
        Assert.Equal(marker.PathPosition.Y, land.MiddleY, tolerance: 1f);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(500)]
    [InlineData(4800)]
    [InlineData(9000)]
    public void Players_at_nearly_the_same_stage_stand_beside_each_other(int stage)
    {
        const int playerCount = 8;
        const float minFaceDistance = 25f;
        SetStage(stage);
        ReceiveList(CreateList([.. Enumerable.Range(1, playerCount).Select(userNo => (userNo, stage - userNo % 2))]));
        Vector2[] faces = [.. OtherPlayers.Select(player => player.FaceBounds.Centre)];
        Assert.Equal(playerCount, faces.Length);
        // Each face is only near to itself.
        Assert.All(faces, face => Assert.Single(faces, otherFace => Vector2.Distance(face, otherFace) < minFaceDistance));

        // The other players stand as near to this stage as they can. The path ends at stage 4800.
        const int maxDistance = 48 + 36 * playerCount;
        int pathStage = Math.Min(stage, 4799);
        Assert.All(OtherPlayers, player => Assert.InRange(player.stage, pathStage - maxDistance, pathStage + maxDistance));
    }

    /// <summary>After a start, the list of other players arrives before the player's marker has its first position. One of them is at stage 90.</summary>
    [Fact]
    public void Other_players_keep_away_from_the_players_first_position()
    {
        const int playerStage = 88, minDistance = 20;
        SetStage(playerStage);
        Assert.All(OtherPlayers, player => Assert.True(Math.Abs(player.stage - playerStage) > minDistance, $"{player.stage}"));
    }

    /// <param name="isInGuild">Whether the guild's home is shown in place of the map.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_nickname_is_shown_at_once(bool isInGuild)
    {
        if (isInGuild)
        {
            var member = new GuildUserInfo { userNo = DataManager.GetUserNo(), userNickName = "Mina" };
            DataManager.Instance.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMemerList = [member] });
            WorldMapGuild.Instance.Show((int)eGuildMenu.Main);
            play.Step(1f);
        }
        NicknameAndPortrait.Set("Lenka");
        play.Step(1f);
        Assert.Contains("Lenka", World.Current.Root.GetVisibleTexts());
    }

    /// <summary>All players have a record of 100 stages, so they leave a gift for every 10 stages that they climb.</summary>
    [Fact]
    public void Players_leave_gold_when_they_have_climbed_a_tenth_of_their_record()
    {
        const long giftGold = 100;
        Assert.Equal([7, 9, 8], map.PossibleCompanions.Select(friend => friend.userNo));
        ReceiveStages((7, 49), (8, 80), (9, 69));
        Assert.Equal((0, 0), (map.GetGoldOfAllGifts(), CountCoins()));
        KitButton collectButton = Captions.FindIconButton(map.worldMapUI.Object, "gold");
        Assert.False(collectButton.IsEnabled);
        ReceiveStages((7, 50), (8, 85));
        Assert.Equal((giftGold, 1), (map.GetGoldOfAllGifts(), CountCoins()));
        play.Step(2.5f);
        Assert.True(collectButton.IsEnabled);

        play.Step(20f);    // until the game has reported these stages
        AnswerLastRequest(Api.RequestOtherStageUserClearStageUpdate, "OK");
        int reports = GetRequests(Api.RequestOtherStageUserClearStageUpdate).Count;
        long goldBefore = Gold;
        map.worldMapUI.OnClick_CollectGifts();
        Assert.Equal(Phrase.Gained(eAssetType.Gold, giftGold), ShownMessage);
        map.worldMapUI.OnClick_CollectGifts();
        Assert.Equal(goldBefore + giftGold, Gold);
        // The server is told a second later, when the gold has been saved.
        play.Step(0.5f);
        Assert.Equal(reports, GetRequests(Api.RequestOtherStageUserClearStageUpdate).Count);
        play.Step(1f);
        Assert.Equal(reports + 1, GetRequests(Api.RequestOtherStageUserClearStageUpdate).Count);

        // The count of player 7 begins anew. Those of the others go on.
        Assert.Equal([(7, 0), (9, 9), (8, 5)], map.PossibleCompanions.Select(friend => (friend.userNo, friend.clearedStageCount)));
        Assert.Equal([0f, 0.5f, 0.9f], ForestLand.Land.GetComponentsInChildren<ProgressBar>().Select(bar => bar.Value).Order());

        // Player 7 climbs past the other two.
        ReceiveStages((7, 95));
        Assert.Equal([9, 8, 7], map.PossibleCompanions.Select(friend => friend.userNo));
        Assert.Equal(OtherPlayers.OrderBy(player => player.OtherPlayer.stage), OtherPlayers.OrderBy(player => player.stage));

        int CountCoins() => ForestLand.Land.GetComponentsInChildren<Sprite>().Count(sprite => sprite.SpriteName == "gold" && sprite.Object.IsActive);
    }

    /// <summary>The player may have aimed at the next gift beside the marker.</summary>
    [Fact]
    public void After_a_gift_was_picked_up_touches_open_no_profile_for_some_seconds()
    {
        OtherPlayerMarker marker = OtherPlayers[0];
        marker.OtherPlayer.clearedStageCount = 10;
        marker.OnClick_Gift();
        marker.OnClick_Marker();
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        play.Step(5.1f);
        marker.OnClick_Marker();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.PlayerProfile));
    }

    /// <summary>Player 7 has left a gift, and player 8 hasn't. Player 9 has left one, too, but stays on the map.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Gifts_of_players_who_leave_the_map_are_not_lost(bool isPaid)
    {
        const long giftGold = 100;
        play.GiveAsset(eAssetType.Jewel, 1000 - Jewels);
        ReceiveStages((7, 50), (8, 95), (9, 70));
        long goldBefore = Gold;
        map.RequestNewPlayers(isPaid);
        ArmyUserDataClass newList = CreateList((11, 30), (9, 70));
        newList.armyUserList![1].clearedStageCount = 10;
        AnswerLastRequest(Api.RequestResetOtherStageUser, newList);
        Assert.Equal((goldBefore + giftGold, giftGold), (Gold, map.GetGoldOfAllGifts()));
        Assert.Equal(isPaid ? 800 : 1000, Jewels);
    }

    /// <summary>Otherwise a player's rebirth would take the stages that he has climbed before it from the count.</summary>
    [Fact]
    public void The_stages_of_other_players_are_also_counted_while_the_map_is_not_shown()
    {
        OpenTab(eMainMenu.Hero);
        play.Step(601f);
        AnswerLastRequest(Api.RequestOtherStageUserUpdate, new ArmyUserUpdateDataClass { armyUserList = [new() { userNo = 7, stage = 50 }] });
        Assert.Equal(100, map.GetGoldOfAllGifts());
    }

    /// <summary>The counts of climbed stages are also reported while the player looks at another tab.</summary>
    [Fact]
    public void A_report_of_climbed_stages_is_repeated_until_it_succeeds()
    {
        const Api report = Api.RequestOtherStageUserClearStageUpdate;
        ReceiveStages((7, 45));
        OpenTab(eMainMenu.Hero);
        foreach (string? error in new[] { "gone", null })
        {
            int earlierRequests = GetRequests(report).Count;
            play.Step(21f);
            Assert.Equal(earlierRequests + 1, GetRequests(report).Count);
            ServerPlay.SentRequest request = GetRequests(report).Last();
            Assert.Contains("\"clearedStage\":5", request.Data);
            request.Call.Complete(error, "OK");
        }
        int requestCount = GetRequests(report).Count;
        play.Step(41f);
        Assert.Equal(requestCount, GetRequests(report).Count);
    }

    /// <summary>A new list costs 200 jewels. When the player was told that the request has failed, it isn't repeated, so that it can't cost anything later.</summary>
    /// <param name="error">The error with which the request fails, or null if it succeeds.</param>
    /// <param name="newPlayerCount">The number of players on the new list.</param>
    /// <param name="jewels">The jewels that the player has afterwards.</param>
    /// <param name="firstUserNo">The first player on the map afterwards.</param>
    /// <param name="message">The Korean text of the toast.</param>
    [Theory]
    [InlineData("gone", 1, 1000, 7, Messages.CheckConnection)]
    [InlineData(null, 0, 1000, 7, "지금은 다른 유저가 없습니다.")]
    [InlineData(null, 1, 800, 11, "")]
    public void A_new_list_of_players_costs_jewels_only_when_it_arrives(string? error, int newPlayerCount, long jewels, int firstUserNo, string message)
    {
        play.GiveAsset(eAssetType.Jewel, 1000 - Jewels);
        map.worldMapUI.OnClick_NewPlayers();
        Window.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
        Assert.Equal(1000, Jewels);
        KitButton newPlayersButton = Captions.FindVisibleButton(map.TabContent, Captions.ChangeOtherPlayers);
        Assert.Equal((true, true), (newPlayersButton.IsLocked, LoadingManager.Instance.Object.IsActive));

        ArmyUserDataClass newList = CreateList([.. Enumerable.Repeat((11, 30), newPlayerCount)]);
        GetRequests(Api.RequestResetOtherStageUser).Last().Call.Complete(error, Json.Write(newList).ToZip());
        play.Step(0.2f);
        Assert.Equal(Locale.Text(message), ShownMessage);
        Assert.Equal(jewels, Jewels);
        Assert.Equal(firstUserNo, map.PossibleCompanions[0].userNo);
        Assert.Equal((false, false), (newPlayersButton.IsLocked, LoadingManager.Instance.Object.IsActive));

        // In any case, the game goes on requesting the players' stages once a minute.
        int requestCount = GetRequests(Api.RequestOtherStageUserUpdate).Count;
        play.Step(61f);
        Assert.Equal(requestCount + 1, GetRequests(Api.RequestOtherStageUserUpdate).Count);
        Assert.Single(GetRequests(Api.RequestResetOtherStageUser));
        Assert.Single(GetRequests(Api.RequestStageProgress));    // tells the server how far the player has come
    }

    /// <param name="hours">The age of the list.</param>
    /// <param name="requestCount">The number of requests for a new list.</param>
    [Theory]
    [InlineData(23, 0)]
    [InlineData(24, 1)]
    public void The_list_of_players_is_replaced_after_a_day(int hours, int requestCount)
    {
        // The player has meanwhile climbed far beyond the others, which doesn't matter.
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, 4000);
        ArmyUserDataClass list = CreateList((7, 40));
        list.loadedStageUserDataTime = Util.GetAddHourTime(Util.Now(), -hours);
        ReceiveList(list);
        KitButton newPlayersButton = Captions.FindVisibleButton(map.TabContent, Captions.ChangeOtherPlayers);
        Assert.Equal((24 - hours) / 24f, newPlayersButton.Object.GetComponentsInChildren<ProgressBar>().Single().Value, tolerance: 0.001f);
        play.Step(65f);
        Assert.Equal(requestCount, GetRequests(Api.RequestResetOtherStageUser).Count);

        TimeManager.serverTime = TimeManager.serverTime.AddHours((24 - hours) / 2f);
        play.Step(2.5f);
        Assert.Equal((24 - hours) / 48f, newPlayersButton.Object.GetComponentsInChildren<ProgressBar>().Single().Value, tolerance: 0.002f);
    }

    /// <summary>Sets the player's stage, and gives the marker time to walk there.</summary>
    void SetStage(int stage)
    {
        DataManager.Instance.userData.SetCurrentStageLevel(eStageMode.Forest, stage);
        map.MoveOwnMarkerToStage();
        play.Step(4f);
    }

    /// <summary>Scrolls the forest with the pointer, and waits until the land stands still.</summary>
    void DragLand()
    {
        var start = new Vector2(300f, 1000f);
        play.World.Pointer.Press(start);
        for (int i = 1; i <= 10; i++)
        {
            play.World.Pointer.Move(start - new Vector2(0f, 30f * i));
            play.Step(0.03f);
        }
        play.World.Pointer.Release();
        play.Step(3f);
    }

    List<ServerPlay.SentRequest> GetRequests(Api apiType) => play.Server.Requests.FindAll(request => request.IsFor(apiType));

    void AnswerLastRequest<T>(Api apiType, T record)
    {
        GetRequests(apiType).Last().Call.Complete(null, Json.Write(record).ToZip());
        play.Step(0.2f);
    }

    /// <summary>Gives the map a list of other players as if the server had answered.</summary>
    void ReceiveList(ArmyUserDataClass list) => map.OnResult(Api.RequestOtherStageUser, eServerResult.OK, list);

    /// <summary>Waits until the game requests the players' stages, and answers with new ones.</summary>
    void ReceiveStages(params (int UserNo, int Stage)[] players)
    {
        play.Step(61f);
        AnswerLastRequest(Api.RequestOtherStageUserUpdate, new ArmyUserUpdateDataClass
        {
            armyUserList = [.. players.Select(player => new ArmyUserUpdateInfoClass { userNo = player.UserNo, stage = player.Stage })],
        });
    }

    static ArmyUserDataClass CreateList(params (int UserNo, int Stage)[] players) => new()
    {
        loadedStageUserDataTime = Util.Now(),
        armyUserList = [.. players.Select(player => new ArmyUserInfoClass { userNo = player.UserNo, stage = player.Stage, realMaxStage = 100, portrait = 1, nickname = "" })],
    };
}
