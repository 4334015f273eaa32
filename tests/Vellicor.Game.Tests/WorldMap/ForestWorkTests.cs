namespace Vellicor.Game.Tests;

/// <summary>The boxes in the forest, and the worker who brings their materials to the storage.</summary>
public sealed class ForestWorkTests : IDisposable
{
    const float OneHour = 3600f;

    const string RaiseToLevel = "{0}레벨로 업그레이드";

    readonly Headless play = Headless.NewPlayer(seed: 1);

    public ForestWorkTests()
    {
        WorldMap.Instance.Init();
        WaitUntil(() => ForestGrid.Instance.IsBuilt, seconds: 1f);
        WorldMap.Instance.BuildForest();
        WorldMapObjectManager.Instance.Init();

        // Without battles, nothing but the worker fills the storage.
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
    }

    static UserData Player => DataManager.Instance.userData;
    static ForestWorker Worker => WorldMapObjectManager.Instance.worker;
    static WorldMapNPCInfo Logger => Player.worldMapNPCData.GetNPC(eNPCID.Logger)!;
    static WorldMapNPCInfo Gardener => Player.worldMapNPCData.GetNPC(eNPCID.Gardener)!;

    public void Dispose() => play.Dispose();

    /// <summary>The worker fetches all that they make, although he is often busy with other boxes. A single piece may still be on its way.</summary>
    [Theory]
    //          level  seconds for a piece of lumber  for a flower
    [InlineData(1,     440,                           360)]
    [InlineData(4,     416,                           336)]
    [InlineData(5,     408,                           328)]
    public void The_storage_gets_all_that_logger_and_gardener_make(int level, int secondsPerLumber, int secondsPerFlower)
    {
        const int fourHours = 4 * 3600;
        Logger.level = level;
        Gardener.level = level;

        Wait(fourHours);

        int madeLumber = fourHours / secondsPerLumber;
        int madeFlowers = fourHours / secondsPerFlower;
        Assert.InRange(CountStored(item => item.IsLumber()), madeLumber - 1, madeLumber);
        Assert.InRange(CountStored(item => item.IsFlower()), madeFlowers - 1, madeFlowers);
        Assert.Empty(Player.mailData.mailList);    // All of it has found room.
    }

    /// <summary>The mine's wagon is full every two minutes.</summary>
    [Fact]
    public void Ore_comes_only_after_the_player_has_hired_a_miner()
    {
        Wait(OneHour);
        int oreWithoutMiner = CountStored(item => item.IsOre());

        HireMiner();
        Wait(OneHour);

        Assert.Equal(0, oreWithoutMiner);
        Assert.InRange(CountStored(item => item.IsOre()), 28, 30);
    }

    /// <summary>The window tells the time in which the logger makes a quarter of a piece of lumber.</summary>
    [Theory]
    //          level  honour  seconds now  afterwards
    [InlineData(1,     200,    110,         108)]
    [InlineData(2,     500,    108,         106)]
    [InlineData(3,     1000,   106,         104)]
    [InlineData(4,     2000,   104,         102)]
    public void For_honour_the_logger_gets_a_level_with_which_he_works_faster(int level, int honor, int secondsNow, int secondsAfterwards)
    {
        Logger.level = level;
        Own(eAssetType.HonorPoint, honor);
        OpenUpgrade(Logger);
        string offer = WindowText;
        long shownPrice = GetShownPrice();

        Touch(Captions.Upgrade);

        Assert.Equal(honor, shownPrice);
        Assert.Contains(Locale.Text(RaiseToLevel, level + 1), offer);
        Assert.Contains($"{level} → {level + 1}", offer);
        Assert.Contains($"{InMinutes(secondsNow)} → {InMinutes(secondsAfterwards)}", offer);
        Assert.Equal(level + 1, Logger.level);
        Assert.Equal(0, CountOwned(eAssetType.HonorPoint));
    }

    [Fact]
    public void After_a_level_the_window_offers_the_next_one_for_its_price()
    {
        Own(eAssetType.HonorPoint, 200);
        OpenUpgrade(Logger);

        Touch(Captions.Upgrade);

        Assert.Contains("2 → 3", WindowText);
        Assert.Equal(500, GetShownPrice());
    }

    [Fact]
    public void Nothing_is_paid_for_a_logger_who_has_the_highest_level()
    {
        Logger.level = WorldMapNPCInfo.MAX_LEVEL;
        Own(eAssetType.HonorPoint, 10_000);
        OpenUpgrade(Logger);

        Window.FindButton(Captions.Max).Button.Click();

        Assert.Contains(Captions.MaxLevel, WindowText);
        Assert.Equal(10_000, CountOwned(eAssetType.HonorPoint));
    }

    [Fact]
    public void The_window_for_a_level_shows_the_face_of_the_one_who_gets_it()
    {
        OpenUpgrade(Logger);
        bool isLoggerShown = Window.ShowsSprite("logger");

        OpenUpgrade(Gardener);

        Assert.True(isLoggerShown);
        Assert.True(Window.ShowsSprite("gardener"));
    }

    /// <summary>The present level and the next one have a bar each, one over the other.</summary>
    [Theory]
    //          level  ratio
    [InlineData(1,     1f / 2f)]
    [InlineData(4,     4f / 5f)]
    public void The_bar_of_the_next_level_is_longer_than_that_of_the_present_one(int level, float ratio)
    {
        Logger.level = level;

        OpenUpgrade(Logger);

        var (presentLevel, nextLevel) = GetWidthsOfLevelBars();
        Assert.Equal(ratio, presentLevel / nextLevel, tolerance: 0.001f);
    }

    /// <summary>An hour brings 8 pieces of lumber and 10 flowers. Up to two of them may still be on their way.</summary>
    [Fact]
    public void Materials_that_dont_fit_into_the_storage_come_by_mail()
    {
        FillStorage(eItemID.PortionDefence);

        Wait(OneHour);

        Assert.InRange(Player.mailData.mailList.SelectMany(mail => mail.assetList).Sum(asset => asset.amount), 16, 18);
        Assert.Equal(0, CountStored(item => item.itemID != eItemID.PortionDefence));
    }

    /// <summary>The player looks at another part of the forest at first. At stage 53, his own marker stands in front of the worker's home.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(53)]
    public void Red_dots_lead_from_the_map_to_the_sale_of_a_full_storage_and_disappear_afterwards(int stage)
    {
        FillStorage(eItemID.Lumber1);
        OpenMapAtStage(stage);
        ScrollAwayFromWorker();

        TouchMarkedButtonsUntilAllIsSold();

        Assert.Equal(0, StorageManager.Instance.GetItemCount());
        WorldMap.Instance.worldMapUI.HideStorage();
        Wait(seconds: 1f);
        Assert.False(WorldMap.Instance.TabContent.ShowsMark());
    }

    /// <summary>Potions and wares need several materials. If the player sold some to make room for others, these potions couldn't be made any more.</summary>
    [Fact]
    public void A_storage_that_is_full_of_different_materials_has_no_red_dot()
    {
        FillStorageWithDifferentMaterials();

        Assert.False(StorageManager.Instance.ShouldDismantleItems);
    }

    [Fact]
    public void A_full_box_stays_full_until_the_worker_has_walked_there()
    {
        WorldMapObject flowerBox = WaitForFullFlowerBox();

        Wait(seconds: 2f);
        string pictureAtFirst = GetPicture(flowerBox);
        WaitUntil(() => Worker.carriedItem is not null, seconds: 60f);

        Assert.Equal("flower_04", pictureAtFirst);    // all four quarters
        Assert.Equal("flower_00", GetPicture(flowerBox));
    }

    /// <summary>The game may be closed while he is on his way home. What he carries would be lost if it weren't in the last save.</summary>
    [Fact]
    public void What_the_worker_carries_home_is_already_in_the_storage_and_isnt_stored_twice()
    {
        WaitUntil(() => Worker.carriedItem is not null, seconds: 400f);
        int storedOnTheWay = CountStored(_ => true);

        WaitUntil(Worker.IsIdle, seconds: 60f);

        Assert.Equal(1, storedOnTheWay);
        Assert.Equal(1, CountStored(_ => true));
    }

    [Fact]
    public void The_map_shows_what_the_worker_has_brought_when_he_comes_home()
    {
        OpenMapWithEffects();

        WaitUntil(() => Worker.carriedItem is not null, seconds: 600f);
        int shownOnTheWay = CountShownFinds();
        bool isWorkerSeen = IsWorkerOnMap();
        WaitUntil(() => Worker.IsAtHome, seconds: 60f);

        Assert.True(isWorkerSeen);
        Assert.Equal(0, shownOnTheWay);
        Assert.Equal(1, CountShownFinds());
    }

    [Fact]
    public void What_the_worker_has_brought_while_the_storage_covered_the_map_isnt_shown_later()
    {
        OpenMapWithEffects();
        WorldMap.Instance.worldMapUI.ShowStorage();

        WaitUntil(() => Worker.carriedItem is not null, seconds: 600f);
        WaitUntil(() => Worker.IsAtHome, seconds: 60f);
        WorldMap.Instance.worldMapUI.HideStorage();

        Assert.Equal(0, CountShownFinds());
    }

    static int CountStored(Predicate<ItemInfo> isOfKind) => StorageManager.Instance.GetItems().FindAll(isOfKind).Sum(item => item.count);

    static void HireMiner() => Player.worldMapMinerData.minerList[0].Hire();

    /// <summary>Opens the window in which the player buys a level for the logger or the gardener.</summary>
    static void OpenUpgrade(WorldMapNPCInfo person)
    {
        UIManager.Instance.Init();
        OpenWindow(eWindowType.WorldMapNPCUpgrade, person);
    }

    static long GetShownPrice() => Window.GetComponentsInChildren<PriceButton>().Single().Price;

    /// <summary>Writes seconds as the game does in Korean: "1 minute 50 seconds".</summary>
    static string InMinutes(int seconds) => $"{seconds / 60}분 {seconds % 60}초";

    static (float PresentLevel, float NextLevel) GetWidthsOfLevelBars()
    {
        Sprite[] bars = [.. Window.GetComponentsInChildren<Sprite>().Where(sprite => sprite.SpriteName == "slider fill")];
        return (bars[1].Width, bars[0].Width);
    }

    /// <summary>Fills each place of the storage with an item of the same kind.</summary>
    static void FillStorage(eItemID itemID)
    {
        ItemInfo item = ItemData.Instance.GetItem(itemID)!;
        while (!StorageManager.Instance.IsFull())
            Player.userStorageData.GetItemList().Add(item.Copy());
    }

    static void FillStorageWithDifferentMaterials()
    {
        IEnumerable<ItemInfo> materials = ItemData.Instance.itemList.Where(item => item.IsStorageItem() && item.itemID != eItemID.Ore5);
        foreach (ItemInfo material in materials.OrderBy(item => item.IsPotion()))
            StorageManager.Instance.AddItem(material.Copy(), 100);
        Assert.True(StorageManager.Instance.IsFull());
    }

    static void OpenMapAtStage(int stage)
    {
        Player.SetCurrentStageLevel(eStageMode.Forest, stage);
        WorldMap.Instance.MoveOwnMarkerToStage();
        OpenTab(eMainMenu.WorldMap);
        Wait(seconds: 2f);
    }

    static void ScrollAwayFromWorker() => WorldMap.Instance.ScrollForestTo(new(0f, 900f, 0f));

    /// <summary>Touches the worker's home, a button in the storage, and then one button after the other in the windows. Each of them has a red dot.</summary>
    void TouchMarkedButtonsUntilAllIsSold()
    {
        var newcomer = new Newcomer(play);
        newcomer.Touch(WorldMap.Instance.TabContent.GetComponentsInChildren<WorldMapObject>().Single(item => item.Object.ShowsMark()));
        newcomer.Touch(StorageUI.Instance.Object.GetComponentsInChildren<KitButton>().Single(button => button.Object.ShowsMark()));
        while (ShownWindow != eWindowType.None)
        {
            Badge mark = Window.GetComponentsInChildren<Badge>().Single(mark => mark.Object.IsActive);
            newcomer.Touch(mark.Object.Parent!.GetComponentInParents<Panel>()!);
        }
    }

    static WorldMapObject WaitForFullFlowerBox()
    {
        WorldMapObject flowerBox = WorldMapObjectManager.Instance.FindObject(eWorldMapObjectType.FlowerBox)!;
        WaitUntil(flowerBox.IsFull, seconds: 400f);
        return flowerBox;
    }

    static string GetPicture(WorldMapObject box) => box.Object.GetComponentsInChildren<Sprite>().First().SpriteName;

    /// <summary>Opens the map at a frame rate at which it shows found items.</summary>
    static void OpenMapWithEffects()
    {
        GameOption.SetOptionValue(eOptionType.GameFPS, 2);
        OpenTab(eMainMenu.WorldMap);
    }

    static bool IsWorkerOnMap()
    {
        WorkerFigure worker = WorldMap.Instance.workerContainer.GetComponentsInChildren<WorkerFigure>().Single();
        return worker.Object.GetComponentsInChildren<MapFigure>().Single().Object.IsActive;
    }

    static int CountShownFinds() => WorldMap.Instance.TabContent.GetComponentsInChildren<AssetUpdateEffect>()
        .Count(effect => effect.Object.IsActive && effect.Object.GetRequiredComponent<Panel>().Alpha > 0f);
}
