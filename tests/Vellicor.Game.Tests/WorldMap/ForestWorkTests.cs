namespace Vellicor.Game.Tests;

/// <summary>The boxes in the forest, and the worker who brings their materials to the storage.</summary>
public sealed class ForestWorkTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 1);

    public ForestWorkTests()
    {
        WorldMap.Instance.Init();
        play.StepUntil(() => ForestGrid.Instance.IsBuilt, seconds: 1f);
        WorldMap.Instance.BuildForest();
        WorldMapObjectManager.Instance.Init();

        // Without battles, nothing but the worker fills the storage.
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
    }

    static UserData Player => DataManager.Instance.userData;
    static ForestWorker Worker => WorldMapObjectManager.Instance.worker;

    public void Dispose() => play.Dispose();

    /// <summary>A material consists of four stacks. It takes four times the production time, even if the worker is busy with other boxes.</summary>
    /// <param name="level">The level of logger and gardener.</param>
    /// <param name="lumberTime">Seconds for a stack of lumber.</param>
    /// <param name="flowerTime">Seconds for a stack of flowers.</param>
    [Theory]
    [InlineData(1, 110, 90)]
    [InlineData(4, 104, 84)]
    [InlineData(5, 102, 82)]
    public void Half_a_day_in_the_forest_brings_what_its_people_make(int level, int lumberTime, int flowerTime)
    {
        const int hour = 3_600, halfDay = 12 * hour, oreTime = 30;
        Player.worldMapNPCData.GetNPC(eNPCID.Logger)!.level = level;
        Player.worldMapNPCData.GetNPC(eNPCID.Gardener)!.level = level;
        play.Step(hour);
        Assert.Equal(0, CountStored(item => item.IsOre()));    // no miner is hired

        Player.worldMapMinerData.minerList[0].Hire();
        play.Step(halfDay);
        CheckStoredCount(item => item.IsLumber(), lumberTime, hour + halfDay);
        CheckStoredCount(item => item.IsFlower(), flowerTime, hour + halfDay);
        CheckStoredCount(item => item.IsOre(), oreTime, halfDay);
        Assert.Empty(Player.mailData.mailList);

        static void CheckStoredCount(Predicate<ItemInfo> isOfKind, int stackTime, int seconds)
        {
            const int maxWalkTime = 60, itemsOnTheWay = 1;
            int itemTime = 4 * stackTime;
            Assert.InRange(CountStored(isOfKind), (seconds - maxWalkTime) / itemTime - itemsOnTheWay, seconds / itemTime);
        }
    }

    [Fact]
    public void The_logger_works_faster_with_each_level_that_the_player_buys()
    {
        string[] levels = ["1 → 2", "2 → 3", "3 → 4", "4 → 5", "최대 레벨"];
        string[] times = ["1분 50초 → 1분 48초", "1분 48초 → 1분 46초", "1분 46초 → 1분 44초", "1분 44초 → 1분 42초", "1분 42초"];
        int[] prices = [200, 500, 1000, 2000];
        UIManager.Instance.Init();
        DataManager data = DataManager.Instance;
        data.UpdateAsset(eAssetType.HonorPoint, prices.Sum() + 2000 - data.GetAssetAmount(eAssetType.HonorPoint));
        WindowManager.Instance.Show(null, eWindowType.WorldMapNPCUpgrade, Player.worldMapNPCData.GetNPC(eNPCID.Logger)!);
        SceneObject window = Window;
        Assert.Contains(window.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == "logger");
        PriceButton button = window.GetComponentsInChildren<PriceButton>().Single();
        for (int i = 0; i < levels.Length; i++)
        {
            string[] texts = [.. window.GetComponentsInChildren<Label>().Select(label => label.Text)];
            Assert.Contains(levels[i], texts);
            Assert.Contains(times[i], texts);
            Assert.Equal(i < prices.Length ? [$"{i + 2}레벨로 업그레이드"] : [], texts.Where(text => text.Contains("레벨로", StringComparison.Ordinal)));
            Assert.Equal(i < prices.Length ? Captions.Upgrade : Captions.Max, button.KitButton.Caption!.Text);
            if (i < prices.Length)
            {
                Assert.Equal(prices[i], button.Price);

                // A bar shows the present level over the next one.
                Sprite[] levelBars = [.. window.GetComponentsInChildren<Sprite>().Where(sprite => sprite.SpriteName == "slider fill")];
                Assert.Equal((i + 1f) / (i + 2f), levelBars[1].Width / levelBars[0].Width, tolerance: 0.001f);
            }
            Assert.Equal(prices.Skip(i).Sum() + 2000, data.GetAssetAmount(eAssetType.HonorPoint));
            button.KitButton.Button.Click();
        }
        Assert.Equal(2000, data.GetAssetAmount(eAssetType.HonorPoint));    // nothing is paid for the highest level
    }

    [Fact]
    public void Materials_that_dont_fit_into_the_storage_come_by_mail()
    {
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.PortionDefence)!;
        List<ItemInfo> storedItems = Player.userStorageData.GetItemList();
        while (!StorageManager.Instance.IsFull())
            storedItems.Add(potion.Copy());

        play.Step(3600f);
        // An hour brings 8 pieces of lumber and 10 flowers. Up to two of them may still be on the way.
        Assert.InRange(Player.mailData.mailList.SelectMany(mail => mail.assetList).Sum(asset => asset.amount), 16, 18);
        Assert.All(storedItems, item => Assert.Equal(potion.itemID, item.itemID));
    }

    /// <summary>The mark on the worker's home leads to the button that empties the storage, and disappears afterwards.</summary>
    /// <param name="stage">The player's stage. At stage 53, the player's marker stands in front of the worker's home.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(53)]
    public void Marks_lead_from_the_map_to_the_sale_of_a_full_storage(int stage)
    {
        Player.SetCurrentStageLevel(eStageMode.Forest, stage);
        WorldMap.Instance.MoveOwnMarkerToStage();
        OpenTab(eMainMenu.WorldMap);
        bool hasRoom = true;
        while (hasRoom)
            hasRoom = StorageManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Lumber1)!);
        play.Step(2f);

        // The player looks at another part of the forest, and has to scroll back.
        WorldMap.Instance.ScrollForestTo(new(0f, 900f, 0f));
        var newcomer = new Newcomer(play);
        newcomer.Touch(WorldMap.Instance.TabContent.GetComponentsInChildren<WorldMapObject>().Single(item => item.Object.ShowsMark()));
        newcomer.Touch(StorageUI.Instance.Object.GetComponentsInChildren<KitButton>().Single(button => button.Object.ShowsMark()));
        while (WindowManager.Instance.GetTopWindow() is { } window)
        {
            Badge mark = window.GetComponentsInChildren<Badge>().Single(mark => mark.Object.IsActive);
            newcomer.Touch(mark.Object.Parent!.GetComponentInParents<Panel>()!);
        }
        Assert.Equal(0, StorageManager.Instance.GetItemCount());

        WorldMap.Instance.worldMapUI.HideStorage();
        play.Step(1f);
        Assert.False(WorldMap.Instance.TabContent.ShowsMark());
    }

    /// <summary>Potions and wares need several materials. If the player sold some to make room for others, these potions couldn't be made any more.</summary>
    [Fact]
    public void A_storage_that_is_full_of_different_materials_isnt_marked()
    {
        IEnumerable<ItemInfo> materials = ItemData.Instance.itemList.Where(item => item.IsStorageItem() && item.itemID != eItemID.Ore5);
        foreach (ItemInfo material in materials.OrderBy(item => item.IsPotion()))
            StorageManager.Instance.AddItem(material.Copy(), 100);
        Assert.True(StorageManager.Instance.IsFull());
        Assert.False(StorageManager.Instance.ShouldDismantleItems);
    }

    /// <summary>The game may be closed while the worker is on his way home. The last save contains the item, and it isn't stored a second time.</summary>
    [Fact]
    public void What_the_worker_carries_is_already_in_the_storage()
    {
        WorldMapObject flowerBox = WorldMapObjectManager.Instance.FindObject(eWorldMapObjectType.FlowerBox)!;
        play.StepUntil(flowerBox.IsFull, seconds: 400f);
        Assert.Equal("flower_04", GetPicture(flowerBox));
        play.Step(2f);
        Assert.Null(Worker.carriedItem);    // he has to walk there
        play.StepUntil(() => Worker.carriedItem is not null, seconds: 60f);
        Assert.Equal("flower_00", GetPicture(flowerBox));
        Assert.Equal(1, CountStored(item => true));
        play.StepUntil(Worker.IsIdle, seconds: 60f);
        Assert.Equal(1, CountStored(item => true));

        static string GetPicture(WorldMapObject box) => box.Object.GetComponentsInChildren<Sprite>().First().SpriteName;
    }

    [Fact]
    public void A_found_item_appears_when_the_worker_comes_home_unless_the_storage_covers_the_map()
    {
        GameOption.SetOptionValue(eOptionType.GameFPS, 2);
        OpenTab(eMainMenu.WorldMap);
        play.StepUntil(() => Worker.carriedItem is not null, seconds: 600f);
        Assert.Empty(GetVisibleEffects());
        WorkerFigure worker = WorldMap.Instance.workerContainer.GetComponentsInChildren<WorkerFigure>().Single();
        SceneObject figure = worker.Object.GetComponentsInChildren<MapFigure>().Single().Object;
        Assert.True(figure.IsActive);
        play.StepUntil(() => Worker.IsAtHome, seconds: 60f);
        Assert.Single(GetVisibleEffects());

        WorldMap.Instance.worldMapUI.ShowStorage();
        play.StepUntil(() => Worker.carriedItem is not null, seconds: 600f);
        play.StepUntil(() => Worker.IsAtHome, seconds: 60f);
        WorldMap.Instance.worldMapUI.HideStorage();
        Assert.Empty(GetVisibleEffects());

        static IEnumerable<AssetUpdateEffect> GetVisibleEffects() => WorldMap.Instance.TabContent.GetComponentsInChildren<AssetUpdateEffect>()
            .Where(effect => effect.Object.IsActive && effect.Object.GetRequiredComponent<Panel>().Alpha > 0f);
    }

    static int CountStored(Predicate<ItemInfo> isOfKind) => StorageManager.Instance.GetItems().FindAll(isOfKind).Sum(item => item.count);
}
