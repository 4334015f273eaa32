using System.Numerics;
using static Vellicor.Game.eMapRegion;

namespace Vellicor.Game.Tests;

/// <summary>Touches, swipes and scrolling on the map of all regions.</summary>
public sealed class MapTouchTests : IDisposable
{
    // What the map says when a touch can't open anything
    const string DragonOfStage500 = "500 스테이지 드래곤 보스";
    const string ClearStage3000First = "3,000 스테이지를 클리어해야 합니다.";
    const string ClearStage7000First = "7,000 스테이지를 클리어해야 합니다.";

    /// <summary>The buttons on the map that lead from region to region.</summary>
    const string PreviousRegionButton = "left", NextRegionButton = "right", RegionListButton = "map";

    /// <summary>The highest stage that a region requires.</summary>
    const int AllRegionsOpen = 10_000;

    /// <summary>People, boxes and buildings that open a window, if the player has cleared all stages and belongs to a guild.</summary>
    static readonly (eMapRegion Region, string Name, eWindowType Window)[] placesWithWindow =
    [
        (Forest,     "Alchemist",       eWindowType.AlchemistCamp),
        (Forest,     "Smith",           eWindowType.Smithy),
        (Forest,     "Merchant",        eWindowType.SpecialMarket),
        (Forest,     "Gardener",        eWindowType.WorldMapNPCUpgrade),
        (Forest,     "Logger",          eWindowType.WorldMapNPCUpgrade),
        (Forest,     "LumberBox",       eWindowType.SimpleOK),
        (Forest,     "FlowerBox",       eWindowType.SimpleOK),
        (Forest,     "infinity gate",   eWindowType.WorldMapInfinityDungeon),
        (Forest,     "dungeon 1",       eWindowType.WorldMapDungeon),
        (Island,     "island_01",       eWindowType.WorldMapIslandInformation),
        (IceKingdom, "mine",            eWindowType.IceKingdomMineWindow),
        (IceKingdom, "infinity gate",   eWindowType.WorldMapMaterialDungeon),
        (IceKingdom, "cellar",          eWindowType.WorldMapBasementDungeon),
        (IceKingdom, "storehouse",      eWindowType.MaterialTempStorage),
        (Hellfire,   "enchantress",     eWindowType.Enchantress),
    ];

    readonly ShellPlay play = new();
    readonly WorldMap map = WorldMap.Instance;

    static UserData Player => DataManager.Instance.userData;

    /// <summary>The scrollable land of the shown region.</summary>
    MapScroll CurrentLand => map.TabContent.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);

    public MapTouchTests()
    {
        map.Init();
        OpenTab(eMainMenu.WorldMap);
        Wait(seconds: 0.2f);
    }

    public void Dispose() => play.Dispose();

    [Theory]
    //          main server  region      cleared stage  next region
    [InlineData(20,          Forest,     0,             Island)]
    [InlineData(20,          Island,     2999,          Island)]
    [InlineData(20,          Island,     3000,          IceKingdom)]
    [InlineData(20,          IceKingdom, 6999,          IceKingdom)]
    [InlineData(20,          IceKingdom, 7000,          Hellfire)]
    [InlineData(20,          Hellfire,   9999,          Hellfire)]
    [InlineData(21,          IceKingdom, 9999,          IceKingdom)]    // On later servers, only the list of regions leads to hellfire.
    public void A_swipe_or_a_button_leads_to_the_next_region_once_its_stage_is_cleared(int mainServer, eMapRegion region, int clearedStage, eMapRegion nextRegion)
    {
        SetMainServer(mainServer);
        Player.SetHighestStageEver(eStageMode.Forest, clearedStage);

        eMapRegion reachedBySwipe = SwipeFrom(region, eSwipeDirection.Right);
        eMapRegion reachedByButton = TouchFrom(region, NextRegionButton);

        Assert.Equal(nextRegion, reachedBySwipe);
        Assert.Equal(nextRegion, reachedByButton);
    }

    [Theory]
    //          region      previous region
    [InlineData(Forest,     Forest)]
    [InlineData(Island,     Forest)]
    [InlineData(Hellfire,   IceKingdom)]
    public void A_swipe_or_a_button_leads_back_to_the_previous_region(eMapRegion region, eMapRegion previousRegion)
    {
        eMapRegion reachedBySwipe = SwipeFrom(region, eSwipeDirection.Left);
        eMapRegion reachedByButton = TouchFrom(region, PreviousRegionButton);

        Assert.Equal(previousRegion, reachedBySwipe);
        Assert.Equal(previousRegion, reachedByButton);
    }

    [Fact]
    public void A_swipe_up_only_scrolls_the_land()
    {
        Player.SetHighestStageEver(eStageMode.Forest, AllRegionsOpen);

        Assert.Equal(Island, SwipeFrom(Island, eSwipeDirection.Up));
    }

    [Fact]
    public void A_swipe_over_the_chat_doesnt_change_the_region_behind_it()
    {
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);

        Assert.Equal(Forest, SwipeFrom(Forest, eSwipeDirection.Right));
    }

    [Theory]
    //          main server  region      its buttons
    [InlineData(20,          Forest,     "smithy, gifts of other players")]
    [InlineData(7,           Island,     "defence log")]
    [InlineData(7,           IceKingdom, "smithy, mines")]
    [InlineData(21,          Hellfire,   "smithy, mines")]
    public void Each_region_has_the_buttons_for_what_lies_there(int mainServer, eMapRegion region, string buttons)
    {
        SetMainServer(mainServer);

        map.ShowRegion(region);

        Assert.Equal(buttons, DescribeButtonsOfRegion());
    }

    [Theory]
    [InlineData(Forest)]
    [InlineData(Island)]
    [InlineData(IceKingdom)]
    [InlineData(Hellfire)]
    public void Each_region_has_a_button_that_opens_the_list_of_regions(eMapRegion region)
    {
        map.ShowRegion(region);

        map.TabContent.Touch(RegionListButton);

        Assert.Equal(eWindowType.RegionList, ShownWindow);
    }

    [Fact]
    public void In_the_list_of_regions_a_blue_flag_stands_at_the_shown_one_and_a_lock_at_those_that_are_still_closed()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 3000);

        map.TabContent.Touch(RegionListButton);

        Assert.True(FindInList(Forest).ShowsSprite("region_flag_blue"));
        Assert.True(FindInList(Island).ShowsSprite("region_flag_gray"));
        Assert.True(FindInList(IceKingdom).ShowsSprite("region_flag_gray"));
        Assert.True(FindInList(Hellfire).ShowsSprite("lock"));
        Assert.Contains(ClearStage7000First, FindInList(Hellfire).Read());
    }

    [Fact]
    public void A_touch_in_the_list_of_regions_leads_to_an_open_one()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 3000);
        map.TabContent.Touch(RegionListButton);

        Touch(FindInList(IceKingdom));

        Assert.Equal(IceKingdom, map.CurrentRegion);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_touch_in_the_list_of_regions_on_a_closed_one_changes_nothing()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 3000);
        map.TabContent.Touch(RegionListButton);

        Touch(FindInList(Hellfire));

        Assert.Equal(Forest, map.CurrentRegion);
        Assert.Equal(eWindowType.RegionList, ShownWindow);
    }

    /// <summary>Gold waits in the storehouse of the ice kingdom, so it has a red dot.</summary>
    [Fact]
    public void From_the_list_of_regions_the_map_opens_at_the_building_with_a_red_dot()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 3000);
        Player.materialStorageData.AddBoxIfRoom([Reward.Asset(eAssetType.Gold, 1)]);
        map.TabContent.Touch(RegionListButton);

        Touch(FindInList(IceKingdom));

        Assert.True(IsInView(FindBuilding("storehouse")));
    }

    /// <summary>The infinity dungeon lies higher in the forest than the party. The player may enter it today.</summary>
    [Theory]
    [InlineData("list of regions")]
    [InlineData("arrow")]
    [InlineData("swipe")]
    [InlineData("tab with a red dot")]
    public void Whoever_comes_to_the_forest_sees_its_dungeon_with_a_red_dot(string way)
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        SceneObject dungeon = FindBuilding("infinity gate");
        Assert.False(IsInView(dungeon));

        GoToForest(way);

        Assert.Equal(Forest, map.CurrentRegion);
        Assert.True(dungeon.ShowsMark());
        Assert.True(IsInView(dungeon));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(9)]
    public void A_region_that_doesnt_exist_shows_nothing_and_leads_nowhere(int unknownRegion)
    {
        map.ShowRegion((eMapRegion)unknownRegion);

        map.TabContent.Touch(PreviousRegionButton);
        map.TabContent.Touch(NextRegionButton);

        Assert.Equal(unknownRegion, (int)map.CurrentRegion);
        Assert.DoesNotContain(map.TabContent.GetComponentsInChildren<MapScroll>(), land => land.Object.IsActive);
    }

    /// <summary>The first island lies at the lower end of the sea, and the last one at the upper end.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    public void The_map_opens_at_the_players_island(int island)
    {
        ReceiveOwnIsland(island);
        map.ShowRegion(Island);

        OpenTab(eMainMenu.Hero);
        OpenTab(eMainMenu.WorldMap);
        Wait(seconds: 0.2f);

        Rect pin = FindPinOnOwnIsland().GetCanvasBounds();
        Assert.InRange(pin.Y, WorldMap.titleArea.Bottom, WorldMapUI.BottomButtonsY - pin.Height);    // Neither the title nor the buttons cover it.
    }

    /// <summary>A building whose name is misspelt in the table of entrances can't be clicked, and nobody is told.</summary>
    [Fact]
    public void Every_entrance_belongs_to_a_building_on_a_map()
    {
        HashSet<string> buildings = [.. MapLandmark.ReadAll().Select(landmark => landmark.Name)];

        Assert.All(WorldMap.entrances, entrance => Assert.Contains(entrance.Name, buildings));
    }

    [Fact]
    public void People_boxes_and_buildings_open_their_windows()
    {
        OpenAllPlaces();

        Assert.All(placesWithWindow, place =>
        {
            TouchPlace(place.Region, place.Name);

            Assert.Equal(place.Window, ShownWindow);
        });
    }

    [Fact]
    public void Question_marks_explain_the_windows_that_open_on_the_map()
    {
        OpenAllPlaces();

        Assert.All(placesWithWindow, place =>
        {
            TouchPlace(place.Region, place.Name);
            KitButton? questionMark = FindQuestionMark();
            if (questionMark is null)
                return;

            questionMark.Button.Click();

            Assert.NotEqual(place.Window, ShownWindow);    // The explanation is a window of its own.
        });
    }

    [Fact]
    public void In_the_windows_that_open_on_the_map_nothing_overlaps_on_any_tab()
    {
        OpenAllPlaces();

        Assert.All(placesWithWindow, place =>
        {
            TouchPlace(place.Region, place.Name);
            Wait(seconds: 0.5f);    // until the window has its full size

            foreach (int tab in GetTabs())
            {
                OpenTabOfWindow(tab);
                Assert.Empty(LayoutCheck.FindFaults(play.World));
            }
        });
    }

    [Fact]
    public void The_first_two_tabs_of_the_windows_that_open_on_the_map_show_different_things()
    {
        OpenAllPlaces();

        Assert.All(placesWithWindow, place =>
        {
            TouchPlace(place.Region, place.Name);
            if (GetTabs().Count < 2)
                return;

            OpenTabOfWindow(0);
            string[] textsOfFirstTab = [.. Window.GetVisibleTexts()];
            OpenTabOfWindow(1);
            string[] textsOfSecondTab = [.. Window.GetVisibleTexts()];

            Assert.NotEmpty(textsOfFirstTab.Except(textsOfSecondTab));
            Assert.NotEmpty(textsOfSecondTab.Except(textsOfFirstTab));
        });
    }

    /// <summary>The window shows its first tab again, and no row twice on any tab.</summary>
    [Fact]
    public void A_window_that_opens_a_second_time_on_the_map_looks_as_at_first()
    {
        OpenAllPlaces();

        Assert.All(placesWithWindow, place =>
        {
            DateTime firstTime = TimeManager.serverTime;
            TouchPlace(place.Region, place.Name);
            var (visibleTextsAtFirst, textsOnAllTabsAtFirst) = ReadAllTabs();
            OpenLastTab();

            TimeManager.serverTime = firstTime;    // so that all remaining times are the same
            TouchPlace(place.Region, place.Name);

            var (visibleTexts, textsOnAllTabs) = ReadAllTabs();
            Assert.Equal(visibleTextsAtFirst, visibleTexts);
            Assert.Equal(textsOnAllTabsAtFirst, textsOnAllTabs);    // their number
        });
    }

    [Fact]
    public void Each_region_shows_how_many_dungeon_tickets_the_player_has()
    {
        Assert.All(Enum.GetValues<eMapRegion>(), region =>
        {
            map.ShowRegion(region);

            Assert.NotNull(AssetUI.Instance.FindCounter(eAssetType.DungeonTicket));
        });
    }

    /// <summary>The party has cleared the dungeon an hour ago, and it stays closed for a day.</summary>
    [Fact]
    public void In_place_of_its_icon_a_cleared_dungeon_shows_how_long_it_stays_closed()
    {
        DungeonOnMap dungeon = BuildForestAndFindDungeon();

        dungeon.Dungeon.lastClearedTime = Util.GetAddTime(-3600);
        Wait(seconds: 2.1f);

        Assert.False(dungeon.Object.ShowsSprite("quest"));
        Assert.Equal(Locale.Text("{0}시간", 22), dungeon.Read());    // 22 hours and 59 minutes
    }

    [Fact]
    public void When_a_dungeon_opens_again_its_icon_comes_back()
    {
        DungeonOnMap dungeon = BuildForestAndFindDungeon();
        dungeon.Dungeon.lastClearedTime = Util.GetAddTime(-3600);
        Wait(seconds: 2.1f);

        dungeon.Dungeon.Reopen();
        Wait(seconds: 2.1f);

        Assert.True(dungeon.Object.ShowsSprite("quest"));
        Assert.Equal("", dungeon.Read());
    }

    /// <summary>The player has neither cleared a stage nor joined a guild.</summary>
    [Theory]
    //          region      touched place       message
    [InlineData(IceKingdom, "infinity gate",    Messages.JoinGuildFirst)]
    [InlineData(Forest,     nameof(DragonSign), DragonOfStage500)]
    [InlineData(Island,     "island_01",        Messages.FinishMissionsFirst)]
    public void A_place_that_a_beginner_cant_enter_says_why(eMapRegion region, string place, string message)
    {
        BuildForestWithPeople();
        Player.userGuildData.guildInfo.guildNo = 0;

        TouchPlace(region, place);

        Assert.Equal(message, ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>Nobody has left or found anything yet, and the player has neither cleared a stage nor sent heroes to the islands.</summary>
    [Theory]
    //          region      button                message
    [InlineData(IceKingdom, Captions.ClaimAll,    Messages.NothingToClaim)]
    [InlineData(Forest,     Captions.ClaimAll,    Messages.NothingToClaim)]
    [InlineData(Island,     NextRegionButton,     ClearStage3000First)]
    [InlineData(Island,     "team",               Messages.NoHeroesOnIslands)]
    public void A_button_that_can_do_nothing_for_a_beginner_says_why(eMapRegion region, string button, string message)
    {
        Player.iceKingdomMineData.OpenReachableMines();
        map.ShowRegion(region);

        map.TabContent.Touch(button);

        Assert.Equal(message, ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Theory]
    [InlineData("dungeon 1")]
    [InlineData("castle")]
    public void Without_a_connection_places_that_need_the_server_say_so(string place)
    {
        BuildForestWithPeople();
        play.Server.Machine.IsOnline = false;

        TouchPlace(Forest, place);

        Assert.Equal(Messages.CheckConnection, ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void Without_a_connection_the_other_players_on_the_map_cant_be_replaced()
    {
        play.Server.Machine.IsOnline = false;

        map.TabContent.Touch(Captions.ChangeOtherPlayers);

        Assert.Equal(Messages.CheckConnection, ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void Dragging_the_land_by_a_building_scrolls_it_and_doesnt_enter_the_building()
    {
        SceneObject mine = FindPlace("mine").Object;
        Vector2 start = mine.GetCanvasBounds().Centre;

        Drag(from: start, to: start + new Vector2(0f, 50f));
        eWindowType windowAfterDrag = ShownWindow;
        float distance = mine.GetCanvasBounds().Centre.Y - start.Y;
        Touch(mine);

        Assert.InRange(distance, 30f, 60f);
        Assert.Equal(eWindowType.None, windowAfterDrag);
        Assert.Equal(eWindowType.SimpleOK, ShownWindow);    // A touch does open something.
    }

    /// <summary>
    /// Names move up where buttons would cover them. Some of the texts are the remaining times above closed dungeons, and the time of the free tickets below the
    /// islands.
    /// </summary>
    [Theory]
    //          region      height
    [InlineData(Forest,     3600f)]
    [InlineData(Island,     900f)]
    [InlineData(IceKingdom, 1800f)]
    [InlineData(Hellfire,   1800f)]
    public void However_far_the_map_is_scrolled_its_texts_never_overlap(eMapRegion region, float height)
    {
        CloseDungeonsForToday();
        map.ShowRegion(region);
        MapScroll land = CurrentLand;

        for (float y = 0f; y < height; y += 20f)
        {
            land.MoveToAndStay(y);
            Wait(seconds: 0.05f);

            Rect[] texts = [.. FindNamePlates().Select(plate => plate.GetCanvasBounds())];
            Assert.All(texts, text => Assert.Single(texts, text.Overlaps));    // Each overlaps only itself.
        }
    }

    /// <summary>The buttons may cover a name as a whole, because hardly anything is seen of its building then.</summary>
    [Theory]
    //          region      height
    [InlineData(Forest,     3600f)]
    [InlineData(IceKingdom, 1800f)]
    [InlineData(Hellfire,   1800f)]
    public void The_buttons_below_the_map_never_cover_only_a_part_of_a_buildings_name(eMapRegion region, float height)
    {
        map.ShowRegion(region);
        MapScroll land = CurrentLand;

        for (float y = 0f; y < height; y += 20f)
        {
            land.MoveToAndStay(y);
            Wait(seconds: 0.05f);

            IEnumerable<Rect> names = FindNamePlates().Where(IsNameOfBuilding).Select(plate => plate.GetCanvasBounds());
            Assert.All(names, name => Assert.False(IsPartlyBehindButtons(name), $"{name}"));
        }
    }

    [Theory]
    [InlineData(Forest)]
    [InlineData(Island)]
    [InlineData(IceKingdom)]
    [InlineData(Hellfire)]
    public void The_land_cannot_be_dragged_beyond_its_lower_edge(eMapRegion region)
    {
        map.ShowRegion(region);
        MapScroll land = CurrentLand;
        var start = new Vector2(300f, 900f);

        play.World.Pointer.Press(start);
        for (int i = 1; i <= 40; i++)
        {
            play.World.Pointer.Move(start - new Vector2(0f, 20f * i));
            Wait(seconds: 0.03f);

            Assert.Equal(0f, land.MiddleY);
        }
    }

    /// <returns>The region to which a swipe over a region leads.</returns>
    eMapRegion SwipeFrom(eMapRegion region, eSwipeDirection direction)
    {
        map.ShowRegion(region);
        Swipe(direction);
        return map.CurrentRegion;
    }

    /// <summary>Swipes over the middle of the map. As with a page that is turned, a movement to the left leads to the right.</summary>
    void Swipe(eSwipeDirection direction)
    {
        Vector2 movementOfFrame = direction switch
        {
            eSwipeDirection.Right => new(-30f, 0f),
            eSwipeDirection.Left => new(30f, 0f),
            _ => new(0f, 30f),
        };
        var start = new Vector2(360f, 500f);
        play.World.Pointer.Press(start);
        for (int frame = 1; frame <= 3; frame++)
        {
            play.World.Pointer.Move(start + frame * movementOfFrame);
            Wait(play.World.FixedStepTime);
        }
        play.World.Pointer.Release();
    }

    /// <returns>The region to which a button leads from a region.</returns>
    eMapRegion TouchFrom(eMapRegion region, string button)
    {
        map.ShowRegion(region);
        map.TabContent.Touch(button);
        return map.CurrentRegion;
    }

    string DescribeButtonsOfRegion()
    {
        (string Caption, string Icon, string Name)[] buttons =
        [
            (Captions.Smithy,     "hammer",  "smithy"),
            (Captions.ClaimAll,   "gold",    "gifts of other players"),
            (Captions.ClaimAll,   "pickaxe", "mines"),
            (Captions.DefenceLog, "shield",  "defence log"),
        ];
        KitButton[] visibleButtons = [.. map.TabContent.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive)];
        return string.Join(", ", buttons
            .Where(button => Array.Exists(visibleButtons, visible => visible.HasCaption(button.Caption) && visible.Icon?.SpriteName == button.Icon))
            .Select(button => button.Name));
    }

    /// <summary>Leaves the forest for the islands and comes back, or opens the map's tab anew.</summary>
    void GoToForest(string way)
    {
        map.TabContent.Touch(NextRegionButton);
        switch (way)
        {
            case "list of regions":
                map.TabContent.Touch(RegionListButton);
                Touch(FindInList(Forest));
                break;
            case "arrow":
                map.TabContent.Touch(PreviousRegionButton);
                break;
            case "swipe":
                Swipe(eSwipeDirection.Left);
                break;
            default:
                map.ShowRegion(Forest);
                OpenTab(eMainMenu.Hero);
                OpenTab(eMainMenu.WorldMap);
                map.TabContent.GetRequiredComponent<WorldMapUI>().ScrollToMark();    // as the main menu does after a touch of a tab with a red dot
                break;
        }
        Wait(seconds: 0.5f);
    }

    /// <summary>Finds a building of the shown region.</summary>
    SceneObject FindBuilding(string name) => CurrentLand.Object.GetComponentsInChildren<Panel>().First(panel => panel.Object.Name == name).Object;

    static bool IsInView(SceneObject building) => WorldMap.viewArea.Contains(building.GetCanvasBounds().Centre);

    /// <summary>Finds the row of a region in the open list of regions.</summary>
    static SceneObject FindInList(eMapRegion region) => Window.Find<ListRow>(Locale.Text(WorldMap.regions[(int)region].Title)).Object;

    static void ReceiveOwnIsland(int level)
    {
        var ownIsland = new MyIslandInfoClass { hasDomination = true, islandLevel = level };
        var season = new IslandAllInfoClass { season = 6, seasonFinishDate = Util.GetAddDayTime(3), myIslandInfo = ownIsland };
        Player.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK, season);
    }

    SceneObject FindPinOnOwnIsland() => Assert.Single(map.TabContent.GetComponentsInChildren<Sprite>(),
        sprite => sprite.SpriteName.StartsWith("own ", StringComparison.Ordinal) && sprite.Object.IsActive).Object;

    /// <summary>Lets the player enter all places of the map, and puts other players there, who can accompany him into a dungeon.</summary>
    void OpenAllPlaces()
    {
        Player.SetHighestStageEver(eStageMode.Forest, AllRegionsOpen);
        MissionManager.Instance.SkipAllMissions();
        BuildForestWithPeople();
        map.OnResult(eServerAPIType.RequestOtherStageUser, eServerResult.OK, new ArmyUserDataClass
        {
            loadedStageUserDataTime = Util.Now(),
            armyUserList =
            [
                .. Enumerable.Range(2, 5)
                    .Select(no => new ArmyUserInfoClass { userNo = no, stage = 200 * no, realMaxStage = 300, portrait = 1, nickname = $"No. {no}" }),
            ],
        });
    }

    void BuildForestWithPeople()
    {
        WaitUntil(() => ForestGrid.Instance.IsBuilt, seconds: 5f);
        map.BuildForest();
        WorldMapObjectManager.Instance.Init();
    }

    /// <returns>A dungeon that is open.</returns>
    DungeonOnMap BuildForestAndFindDungeon()
    {
        BuildForestWithPeople();
        DungeonOnMap dungeon = map.TabContent.GetComponentsInChildren<DungeonOnMap>().First();
        Assert.True(dungeon.Object.ShowsSprite("quest"));
        Assert.Equal("", dungeon.Read());
        return dungeon;
    }

    /// <summary>Shows a region, and touches somebody or something there, wherever it lies on the land.</summary>
    void TouchPlace(eMapRegion region, string name)
    {
        CloseWindows();
        map.ShowRegion(region);
        FindPlace(name).Click();
        Wait(seconds: 0.01f);    // removes the rows of the last time
    }

    /// <summary>Finds the first button of the current region that belongs to an object whose name contains a word.</summary>
    Button FindPlace(string name)
    {
        SceneObject land = CurrentLand.Land;
        return land.GetComponentsInChildren<Button>().First(BelongsToPlace);

        bool BelongsToPlace(Button button)
        {
            SceneObject part = button.Object;
            while (part != land && !part.Name.Contains(name, StringComparison.Ordinal))
                part = part.Parent!;
            return part != land;
        }
    }

    static KitButton? FindQuestionMark() =>
        Window.GetComponentsInChildren<KitButton>().FirstOrDefault(button => button.Object.IsActive && button.Icon?.SpriteName == "question");

    static TabControl? Tabs => Window.GetComponentsInChildren<TabControl>().FirstOrDefault();

    /// <summary>The numbers of the window's tabs. A window without tabs counts as a single one.</summary>
    static List<int> GetTabs() => [.. Enumerable.Range(0, Math.Max(1, Tabs?.Object.GetComponentsInChildren<Button>().Count() ?? 1))];

    static void OpenTabOfWindow(int tab)
    {
        Tabs?.OpenTab(tab);
        Wait(seconds: 0.01f);    // arranges the rows
    }

    static void OpenLastTab() => OpenTabOfWindow(GetTabs().Max());

    /// <returns>The texts that the player sees, and how many there are on all tabs.</returns>
    static (string VisibleTexts, int CountOnAllTabs) ReadAllTabs() => (WindowText, Window.GetComponentsInChildren<Label>().Count());

    static void CloseDungeonsForToday()
    {
        string tomorrow = Util.GetStartOfDay(daysFromToday: 1);
        Player.userSaveData.dailyInfinityDungeonDate = tomorrow;
        Player.userSaveData.dailyMaterialDungeonDate = tomorrow;
        Player.userSaveData.dailyBasementDungeonDate = tomorrow;
    }

    /// <summary>The backgrounds of the texts on the map. Each lies exactly behind its text.</summary>
    SceneObject[] FindNamePlates()
    {
        SceneObject[] plates =
        [
            .. play.World.Root.GetComponentsInChildren<Sprite>()
                .Where(sprite => sprite.SpriteName == "name plate" && sprite.Object.IsActive)
                .Select(sprite => sprite.Object),
        ];
        Assert.All(plates, plate => Assert.Contains(plate.Parent!.GetComponentsInChildren<Label>(), text => text.Object.Y == plate.Y));
        return plates;
    }

    static bool IsPartlyBehindButtons(Rect name) => name.Y < WorldMapUI.BottomButtonsY && name.Bottom > WorldMapUI.BottomButtonsY;

    static bool IsNameOfBuilding(SceneObject plate) => plate.Parent!.GetComponent<BuildingName>() is not null;

    void Drag(Vector2 from, Vector2 to)
    {
        play.World.Pointer.Press(from);
        play.World.Pointer.Move(Vector2.Lerp(from, to, 0.8f));
        play.World.Pointer.Move(to);
        play.World.Pointer.Release();
        Wait(seconds: 0.5f);
    }

    void SetMainServer(int mainServer)
    {
        play.World.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
    }
}
