using System.Numerics;
using static Vellicor.Game.eMapRegion;

namespace Vellicor.Game.Tests;

/// <summary>Touches, swipes and scrolling on the map of all regions.</summary>
public sealed class MapTouchTests : IDisposable
{
    /// <summary>Positions of the map's buttons on the canvas.</summary>
    static readonly Vector2 previousRegionButton = new(154f, 610f), nextRegionButton = new(566f, 610f), regionListButton = new(56f, 678f);

    readonly ShellPlay play = new();
    readonly WorldMap map = WorldMap.Instance;

    /// <summary>The scrollable land of the shown region.</summary>
    MapScroll CurrentLand => map.TabContent.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);

    public MapTouchTests()
    {
        map.Init();
        OpenTab(eMainMenu.WorldMap);
        play.Step(0.2f);
    }

    public void Dispose() => play.Dispose();

    /// <param name="clearedStage">The highest stage that the player has cleared.</param>
    /// <param name="reachedRegion">The region to which a swipe, or a touch of the next button, leads.</param>
    [Theory]
    [InlineData(20, Forest, 0, Island)]
    [InlineData(20, Island, 2999, Island)]
    [InlineData(20, Island, 3000, IceKingdom)]
    [InlineData(20, IceKingdom, 6999, IceKingdom)]
    [InlineData(20, IceKingdom, 7000, Hellfire)]
    [InlineData(20, Hellfire, 9999, Hellfire)]
    [InlineData(21, IceKingdom, 9999, IceKingdom)]    // on later servers, only the list of regions leads to hellfire
    public void The_next_region_opens_at_a_stage(int mainServer, eMapRegion region, int clearedStage, eMapRegion reachedRegion)
    {
        SetMainServer(mainServer);
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, clearedStage);

        map.ShowRegion(region);
        map.ChangeRegionBySwipe(eSwipeDirection.Right);
        Assert.Equal(reachedRegion, map.CurrentRegion);

        map.ShowRegion(region);
        play.Touch(nextRegionButton);
        Assert.Equal(reachedRegion, map.CurrentRegion);

        // A swipe up or down only scrolls the land.
        map.ShowRegion(region);
        map.ChangeRegionBySwipe(eSwipeDirection.Up);
        Assert.Equal(region, map.CurrentRegion);
    }

    [Theory]
    [InlineData(Forest, Forest)]
    [InlineData(Island, Forest)]
    [InlineData(Hellfire, IceKingdom)]
    public void A_swipe_or_a_touch_leads_back_to_the_previous_region(eMapRegion region, eMapRegion reachedRegion)
    {
        map.ShowRegion(region);
        map.ChangeRegionBySwipe(eSwipeDirection.Left);
        Assert.Equal(reachedRegion, map.CurrentRegion);

        map.ShowRegion(region);
        play.Touch(previousRegionButton);
        Assert.Equal(reachedRegion, map.CurrentRegion);
    }

    [Fact]
    public void A_swipe_over_the_chat_doesnt_change_the_region_behind_it()
    {
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        map.ChangeRegionBySwipe(eSwipeDirection.Right);
        Assert.Equal(Forest, map.CurrentRegion);
    }

    [Theory]
    [InlineData(20, Forest)]
    [InlineData(7, Island)]
    [InlineData(7, IceKingdom)]
    [InlineData(21, Hellfire)]
    public void Every_region_has_its_own_buttons_and_one_for_the_list_of_regions(int mainServer, eMapRegion region)
    {
        SetMainServer(mainServer);
        map.ShowRegion(region);
        Assert.Equal(
            (region != Island, region == Forest, region is IceKingdom or Hellfire, region == Island),
            (HasButton(Captions.Smithy, "hammer"), HasButton(Captions.ClaimAll, "gold"), HasButton(Captions.ClaimAll, "pickaxe"), HasButton(Captions.DefenceLog, "shield")));

        play.Touch(regionListButton);
        Assert.Equal(eWindowType.RegionList, ShownWindow);

        bool HasButton(string caption, string icon) => map.TabContent.GetComponentsInChildren<KitButton>()
            .Any(button => button.Object.IsActive && button.HasCaption(caption) && button.Icon?.SpriteName == icon);
    }

    [Fact]
    public void The_list_of_regions_leads_to_those_that_are_open()
    {
        UserData player = DataManager.Instance.userData;
        player.SetHighestStageEver(eStageMode.Forest, 3000);
        player.materialStorageData.AddBoxIfRoom([Reward.Asset(eAssetType.Gold, 1)]);
        play.Touch(regionListButton);
        ListRow[] rows = [.. ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<ListRow>()];
        // The blue flag stands at the region that the map shows.
        Assert.Equal(["region_flag_gray", "region_flag_blue", "region_flag_gray", "lock"], rows.Select(GetStateIcon));
        Assert.Contains("7,000 스테이지를 클리어해야 합니다.", PeoplePlay.WindowText, StringComparison.Ordinal);
        foreach (var (title, region) in new[] { ("나락", Forest), ("얼음 왕국", IceKingdom) })
        {
            ListRow row = rows.Single(row => row.Object.GetComponentsInChildren<Label>().Any(label => label.Text == title));
            play.Touch(row.Object);
            Assert.Equal((region, region == Forest), (map.CurrentRegion, ShellPlay.Windows.IsAnyWindowOpen()));
        }

        // The map shows the building that has a red dot, because there is something to fetch.
        SceneObject storehouse = map.TabContent.GetComponentsInChildren<Panel>().First(panel => panel.Object.Name == "storehouse").Object;
        Assert.True(WorldMap.viewArea.Contains(storehouse.GetCanvasBounds().Centre));

        static string GetStateIcon(ListRow row) =>
            row.Object.GetComponentsInChildren<Sprite>()
                .Select(sprite => sprite.SpriteName)
                .First(name => name == "lock" || name.StartsWith("region", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(9)]
    public void A_region_that_doesnt_exist_shows_nothing_and_leads_nowhere(int mode)
    {
        map.ShowRegion((eMapRegion)mode);
        Assert.DoesNotContain(map.TabContent.GetComponentsInChildren<MapScroll>(), scroll => scroll.Object.IsActive);
        play.Touch(previousRegionButton);
        play.Touch(nextRegionButton);
        Assert.Equal(mode, (int)map.CurrentRegion);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    public void The_map_opens_at_the_players_island(int islandLevel)
    {
        var season = new IslandAllInfoClass { season = 6, seasonFinishDate = Util.GetAddDayTime(3), myIslandInfo = new() { hasDomination = true, islandLevel = islandLevel } };
        DataManager.Instance.userData.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK, season);
        map.ShowRegion(Island);
        OpenTab(eMainMenu.Hero);
        OpenTab(eMainMenu.WorldMap);
        play.Step(0.2f);

        // The pin on the player's island lies between the title and the buttons.
        Sprite pin = Assert.Single(map.TabContent.GetComponentsInChildren<Sprite>(),
            sprite => sprite.SpriteName.StartsWith("own ", StringComparison.Ordinal) && sprite.Object.IsActive);
        Rect bounds = pin.Object.GetCanvasBounds();
        Assert.InRange(bounds.Y, WorldMap.titleArea.Bottom, WorldMapUI.BottomButtonsY - bounds.Height);
    }

    /// <summary>A building whose name is misspelt in the table of entrances can't be clicked, and nobody is told.</summary>
    [Fact]
    public void Every_entrance_belongs_to_a_building_on_a_map()
    {
        HashSet<string> buildings = [.. MapLandmark.ReadAll().Select(landmark => landmark.Name)];
        Assert.All(WorldMap.entrances, entrance => Assert.Contains(entrance.Name, buildings));
    }

    /// <summary>The player has cleared the stages for all regions and belongs to a guild. Some windows have a question mark, which explains them.</summary>
    [Fact]
    public void People_boxes_and_buildings_open_their_windows()
    {
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, 10_000);
        MissionManager.Instance.SkipAllMissions();
        BuildForestWithPeople();
        ReceiveOtherPlayers();
        (eMapRegion Region, string Name, eWindowType Window)[] windows =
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
        foreach (var (region, name, window) in windows)
        {
            map.ShowRegion(region);
            Assert.NotNull(AssetUI.Instance.FindCounter(eAssetType.DungeonTicket));
            DateTime firstTime = TimeManager.serverTime;
            string textsAtFirst = OpenAndRead(name);
            Assert.Equal((name, window), (name, ShownWindow));
            CheckTabs(name);

            IEnumerable<KitButton> buttons = ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<KitButton>();
            KitButton? questionMark = buttons.FirstOrDefault(button => button.Object.IsActive && button.Icon?.SpriteName == "question");
            questionMark?.Button.Click();
            Assert.Equal((name, questionMark is null), (name, ShellPlay.Windows.IsTopWindow(window)));
            CloseWindows();

            // A window that opens again shows its first tab, and no row twice on any tab.
            TimeManager.serverTime = firstTime;
            Assert.Equal(textsAtFirst, OpenAndRead(name));
            CloseWindows();
        }

        string OpenAndRead(string name)
        {
            FindButton(name).Click();
            play.Step(0.01f);    // removes the rows of the last time
            int textsOnAllTabs = ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<Label>().Count();
            return $"{PeoplePlay.WindowText}\n{textsOnAllTabs}";
        }

        // The first two tabs of a window show different texts. On no tab, a row lies over another one.
        void CheckTabs(string name)
        {
            play.Step(0.5f);    // until the window has its full size
            Assert.Empty(LayoutCheck.FindFaults(play.World));
            TabControl? tabs = ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<TabControl>().FirstOrDefault();
            if (tabs is null)
                return;
            for (int i = tabs.Object.GetComponentsInChildren<Button>().Count() - 1; i >= 0; i--)
            {
                tabs.OpenTab(i);
                play.Step(0.01f);    // arranges the rows
                Assert.Empty(LayoutCheck.FindFaults(play.World));
            }
            string[] textsOfFirstTab = PeoplePlay.WindowText.Split('\n');
            tabs.OpenTab(1);
            string[] textsOfSecondTab = PeoplePlay.WindowText.Split('\n');
            Assert.True(textsOfFirstTab.Except(textsOfSecondTab).Any() && textsOfSecondTab.Except(textsOfFirstTab).Any(), name);
        }
    }

    /// <summary>The open dungeon has an icon above its monster, and the closed one a badge below it.</summary>
    [Fact]
    public void The_map_shows_how_long_a_dungeon_stays_closed()
    {
        BuildForestWithPeople();
        DungeonOnMap dungeon = map.TabContent.GetComponentsInChildren<DungeonOnMap>().First();
        Assert.Equal((true, ""), GetState());
        dungeon.Dungeon.lastClearedTime = Util.GetAddTime(-3600);
        play.Step(2.1f);
        Assert.Equal((false, "22시간"), GetState());
        dungeon.Dungeon.Reopen();
        play.Step(2.1f);
        Assert.Equal((true, ""), GetState());

        (bool HasIcon, string Badge) GetState() =>
        (
            dungeon.Object.ShowsSprite("quest"),
            string.Concat(dungeon.Object.GetVisibleTexts())
        );
    }

    /// <summary>The player belongs to no guild, and no miner has found anything yet. The last touches are made without a connection.</summary>
    [Fact]
    public void A_touch_that_opens_nothing_says_why()
    {
        DataManager.Instance.userData.userGuildData.guildInfo.guildNo = 0;
        DataManager.Instance.userData.iceKingdomMineData.OpenReachableMines();
        BuildForestWithPeople();
        TouchAndRead(IceKingdom, "infinity gate", "길드에 먼저 가입하세요.");
        map.ShowRegion(IceKingdom);
        WorldMapIceKingdom.Instance.OnClick_CollectAll();
        CheckToast("지금은 받을 것이 없습니다.");
        TouchAndRead(Forest, nameof(DragonSign), "500 스테이지 드래곤 보스");
        map.worldMapUI.OnClick_CollectGifts();
        CheckToast("지금은 받을 것이 없습니다.");
        map.ShowRegion(Island);
        map.OnClick_NextRegion();
        CheckToast("3,000 스테이지를 클리어해야 합니다.");
        TouchAndRead(Island, "island_01", "초보자 미션을 모두 완료해야 합니다.");
        WorldMapIsland.Instance.OnClick_MyInfo();
        CheckToast("자원섬 점령전에 배치된 영웅이 없습니다.");

        play.Server.Machine.IsOnline = false;
        TouchAndRead(Forest, "dungeon 1", Messages.CheckConnection);
        TouchAndRead(Forest, "castle", Messages.CheckConnection);
        map.worldMapUI.OnClick_NewPlayers();
        CheckToast(Messages.CheckConnection);

        void TouchAndRead(eMapRegion region, string name, string message)
        {
            map.ShowRegion(region);
            FindButton(name).Click();
            CheckToast(message);
        }

        void CheckToast(string message)
        {
            Label label = Toast.Instance.Object.GetComponentsInChildren<Label>().First();
            Assert.Equal((true, message), (label.Object.IsActive, label.Text));
            Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
            play.Step(2.5f);    // until the message has disappeared
        }
    }

    [Fact]
    public void Dragging_the_land_by_a_building_doesnt_enter_the_building()
    {
        SceneObject mine = map.TabContent.GetComponentsInChildren<Button>().First(button => button.Object.Name == "mine").Object;
        Vector2 start = mine.GetCanvasBounds().Centre;
        play.World.Pointer.Press(start);
        play.World.Pointer.Move(start + new Vector2(0f, 40f));
        play.World.Pointer.Move(start + new Vector2(0f, 50f));
        play.World.Pointer.Release();
        play.Step(0.5f);
        Assert.True(mine.GetCanvasBounds().Centre.Y > start.Y + 30f);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());

        play.Touch(mine);
        Assert.Equal(eWindowType.SimpleOK, ShownWindow);
    }

    /// <summary>
    /// Names move up where buttons would cover them. Other texts with the same background are the remaining time above closed dungeons and the time of
    /// the free tickets below the islands.
    /// </summary>
    /// <param name="height">The height up to which the region is scrolled.</param>
    [Theory]
    [InlineData(Forest, 3600f)]
    [InlineData(Island, 900f)]
    [InlineData(IceKingdom, 1800f)]
    [InlineData(Hellfire, 1800f)]
    public void Texts_on_the_map_never_overlap(eMapRegion region, float height)
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        string tomorrow = Util.GetStartOfDay(daysFromToday: 1);
        save.dailyInfinityDungeonDate = tomorrow;
        save.dailyMaterialDungeonDate = tomorrow;
        save.dailyBasementDungeonDate = tomorrow;
        map.ShowRegion(region);
        MapScroll land = CurrentLand;
        for (float middleY = 0f; middleY < height; middleY += 20f)
        {
            land.MoveToAndStay(middleY);
            play.Step(0.05f);
            Sprite[] plates = [.. play.World.Root.GetComponentsInChildren<Sprite>().Where(sprite => sprite.SpriteName == "name plate" && sprite.Object.IsActive)];
            Assert.All(plates, plate => Assert.Contains(plate.Object.Parent!.GetComponentsInChildren<Label>(), text => text.Object.Y == plate.Object.Y));
            Rect[] textBackgrounds = [.. plates.Select(plate => plate.Object.GetCanvasBounds())];
            // Each of them overlaps only itself.
            Assert.All(textBackgrounds, background => Assert.Single(textBackgrounds, background.Overlaps));

            // The buttons at the lower edge cover the name of a building as a whole, when hardly anything is seen of the building, or not at all.
            IEnumerable<Rect> buildingNames = plates
                .Where(plate => plate.Object.Parent!.GetComponent<BuildingName>() is not null)
                .Select(plate => plate.Object.GetCanvasBounds());
            Assert.All(buildingNames, name => Assert.True(name.Bottom <= WorldMapUI.BottomButtonsY || name.Y >= WorldMapUI.BottomButtonsY, $"{name}"));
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
            play.Step(0.03f);
            Assert.Equal(0f, land.MiddleY);
        }
    }

    /// <summary>Puts other players on the forest's path, who can accompany the player into a dungeon.</summary>
    void ReceiveOtherPlayers() => map.OnResult(eServerAPIType.RequestOtherStageUser, eServerResult.OK, new ArmyUserDataClass
    {
        loadedStageUserDataTime = Util.Now(),
        armyUserList = [
            .. Enumerable.Range(2, 5).Select(no => new ArmyUserInfoClass
            {
                userNo = no,
                stage = 200 * no,
                realMaxStage = 300,
                portrait = 1,
                nickname = $"No. {no}",
            }),
        ],
    });

    void BuildForestWithPeople()
    {
        while (!ForestGrid.Instance.IsBuilt)
            play.Step(0.1f);
        map.BuildForest();
        WorldMapObjectManager.Instance.Init();
    }

    /// <summary>Finds the first button of the current region that belongs to an object whose name contains a word.</summary>
    Button FindButton(string name)
    {
        SceneObject land = CurrentLand.Land;
        return land.GetComponentsInChildren<Button>().First(BelongsToObject);

        bool BelongsToObject(Button button)
        {
            SceneObject part = button.Object;
            while (part != land && !part.Name.Contains(name, StringComparison.Ordinal))
                part = part.Parent!;
            return part != land;
        }
    }

    void SetMainServer(int mainServer)
    {
        play.World.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
    }
}
