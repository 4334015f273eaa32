using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public sealed class ForestWorkTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 1);

    public ForestWorkTests()
    {
        WorldMap.Instance.Init();
        play.StepUntil(NodeManager.Instance.FinishInit, seconds: 1f);
        WorldMap.Instance.InitObject();
        WorldMapObjectManaer.Instance.Init();
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);    // no loot from battles
    }

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => play.Dispose();

    /// <summary>Four times the product's time for each find, however often the worker is busy with other boxes: so each level counts.</summary>
    [Theory]
    [InlineData(1, 110, 90)]
    [InlineData(4, 104, 84)]
    [InlineData(5, 102, 82)]
    public void Half_a_day_in_the_forest_brings_what_its_people_make(int level, int lumberTime, int flowerTime)
    {
        const int hour = 3_600, halfDay = 12 * hour, way = 60;
        Player.worldMapNPCData.GetNPC(eNPCID.Logger)!.level = Player.worldMapNPCData.GetNPC(eNPCID.Gardener)!.level = level;
        play.Step(hour);
        Assert.Equal(0, Count(item => item.IsOre()));    // nobody digs yet
        Player.worldMapMinerData.minerList[0].DoPurchase();
        play.Step(halfDay);
        Check(item => item.IsLumber(), lumberTime, hour + halfDay);
        Check(item => item.IsFlower(), flowerTime, hour + halfDay);
        Check(item => item.IsOre(), 30, halfDay);
        Assert.Empty(Player.mailData.mailList);

        void Check(Predicate<ItemInfo> kind, int time, int seconds) =>
            Assert.InRange(Count(kind), (seconds - way) / (4 * time) - 1, seconds / (4 * time));
    }

    /// <summary>Eight of wood and ten flowers in an hour, less those that are on their way.</summary>
    [Fact]
    public void What_finds_no_room_comes_by_mail()
    {
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.PortionDefence)!;
        List<ItemInfo> stored = Player.userStorageData.GetItemList();
        while (!StorageManager.Instance.IsFullInventory())
            stored.Add(potion.ShallowCopy(needToReset: false));
        play.Step(3600f);
        Assert.InRange(Player.mailData.mailList.SelectMany(mail => mail.assetList).Sum(goods => goods.amount), 16, 18);
        Assert.All(stored, item => Assert.Equal(potion.itemID, item.itemID));
    }

    /// <summary>The mark on the worker's home leads to what makes room, and goes. At stage 53 the player's own marker stands before it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(53)]
    public void A_full_storage_is_emptied_by_whoever_follows_the_marks(int stage)
    {
        DataManager.Instance.userData.SetClearedCurrentStageLevel(eStageMode.Forest, stage);
        WorldMap.Instance.UpdateMyArmyPos();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        while (StorageManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Lumber1)!)) { }
        play.Step(2f);
        WorldMap.Instance.ScrollForestTo(new(0f, 900f, 0f));    // the player has come further
        var hand = new Newcomer(play);
        hand.Touch(WorldMap.Instance.main.GetComponentsInChildren<WorldMapObjectItem>().Single(thing => IsMarked(thing.Object)));
        hand.Touch(StorageUI.Instance.Object.GetComponentsInChildren<KitButton>().Single(button => IsMarked(button.Object)));
        while (MessageBoxManager.Instance.GetCurrentMessageBoxObject() is { } window)
            hand.Touch(window.GetComponentsInChildren<Badge>().Single(mark => mark.Object.IsActive).Object.Parent!.GetComponentInParents<Panel>()!);
        Assert.Equal(0, StorageManager.Instance.GetItemCount());
        WorldMap.Instance.HideStorage();
        play.Step(1f);
        Assert.False(IsMarked(WorldMap.Instance.main));

        static bool IsMarked(SceneObject place) => place.GetComponentsInChildren<Badge>().Any(mark => mark.Object.IsActive);
    }

    /// <summary>Potions and wares take some of each: they wouldn't be there any more for a few of another kind.</summary>
    [Fact]
    public void A_storage_that_is_full_of_different_goods_calls_nobody()
    {
        foreach (ItemInfo goods in ItemData.Instance.itemList.Where(item => item.IsStorageItem() && item.itemID != eItemID.Ore5).OrderBy(item => item.IsPortion()))
            StorageManager.Instance.AddItem(goods.ShallowCopy(needToReset: false), 100);
        Assert.True(StorageManager.Instance.IsFullInventory());
        Assert.False(StorageManager.Instance.IsSellingDue);
    }

    /// <summary>Whatever ends the game while he is on his way home, the last save has it; and it comes only once.</summary>
    [Fact]
    public void What_the_worker_carries_is_stored_already()
    {
        WorldMapNPC worker = WorldMapObjectManaer.Instance.worker;
        play.StepUntil(() => worker.carriedItem is not null, seconds: 600f);
        Assert.Equal(1, StorageManager.Instance.GetItemDataList().Sum(item => item.count));
        play.StepUntil(worker.IsIDLE, seconds: 60f);
        Assert.Equal(1, StorageManager.Instance.GetItemDataList().Sum(item => item.count));
    }

    /// <summary>The storage covers the map, and nothing of what he brings meanwhile is left there.</summary>
    [Fact]
    public void His_find_appears_when_he_comes_home()
    {
        GameOption.SetOptionValue(eOptionType.GameFPS, 2);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMapNPC worker = WorldMapObjectManaer.Instance.worker;
        play.StepUntil(() => worker.carriedItem is not null, seconds: 600f);
        Assert.Empty(Finds());
        play.StepUntil(() => worker.IsAtHome, seconds: 60f);
        Assert.Single(Finds());
        WorldMap.Instance.worldMapUI.ShowStorage();
        play.StepUntil(() => worker.carriedItem is not null, seconds: 600f);
        play.StepUntil(() => worker.IsAtHome, seconds: 60f);
        WorldMap.Instance.HideStorage();
        Assert.Empty(Finds());

        static IEnumerable<AssetUpdateEffect> Finds() => WorldMap.Instance.main.GetComponentsInChildren<AssetUpdateEffect>().Where(find => find.Object.IsActive && find.Object.GetRequiredComponent<Panel>().Alpha > 0f);
    }

    static int Count(Predicate<ItemInfo> kind) => StorageManager.Instance.GetItemDataList().FindAll(kind).Sum(item => item.count);
}
