namespace Vellicor.Game.Tests;

public class TempStorageTests
{
    /// <summary>The storage contains two boxes with equipment, and the bag has room for one piece. The older box is emptied first.</summary>
    [Fact]
    public void Items_without_room_in_the_bag_stay_in_their_box_which_then_has_no_mark()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        UserData player = DataManager.Instance.userData;
        InventoryManager bag = InventoryManager.Instance;
        while (bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff)!)) { }
        bag.RemoveItem(bag.GetItems()[0]);
        long silverBefore = CountOwned(eAssetType.Silver);
        IslandStorageInfoClass olderBox = CreateBox(Reward.Item(eItemID.Bow, eItemQuality.A));
        IslandStorageInfoClass newerBox = CreateBox(
            Reward.Item(eItemID.Sword, eItemQuality.A),
            new() { assetType = eAssetType.Silver, amount = 70 },
            Reward.Item(eItemID.ClothHat, eItemQuality.A));
        player.islandStorageData.LoadSave(Json.Write(new[] { olderBox, newerBox }));

        OpenWindow(eWindowType.IslandTempStorage);
        SceneObject storageWindow = Window;
        play.Step(0.5f);    // until the window has its full size
        Assert.Empty(LayoutCheck.FindFaults(play.World));
        storageWindow.GetRequiredComponent<TempStorage>().OnClick_ClaimAll();
        Assert.StartsWith("인벤토리가 가득 찼습니다.", ShownMessage, StringComparison.Ordinal);
        Assert.Equal(silverBefore + 70, CountOwned(eAssetType.Silver));
        Assert.Contains(bag.GetItems(), item => item.itemID == eItemID.Bow);
        IslandStorageInfoClass remainingBox = Assert.Single(player.islandStorageData.GetBoxesFromNewest());
        Assert.Equal([eItemID.ClothHat, eItemID.Sword], remainingBox.assets!.Select(asset => asset.itemID));
        Assert.False(TempStorageKind.Island.HasMark(player));

        SceneObject resultWindow = Window;
        IEnumerable<AssetInfoClass> shownAssets = resultWindow.GetComponentsInChildren<RewardCell>().Select(cell => cell.GetAsset());
        Assert.Equal([(eItemID.Bow, 1), (eItemID.None, 70)], shownAssets.Select(asset => (asset.itemID, asset.amount)));
        play.Step(0.5f);
        Assert.Single(storageWindow.GetComponentsInChildren<ItemCell>());
        Assert.Empty(LayoutCheck.FindFaults(play.World));
    }

    /// <summary>The bag has room for one piece of equipment, and the box contains two.</summary>
    [Fact]
    public void The_window_of_a_box_stays_open_until_the_box_is_empty()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        InventoryManager bag = InventoryManager.Instance;
        while (bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff)!)) { }
        bag.RemoveItem(bag.GetItems()[0]);
        IslandStorageData storage = DataManager.Instance.userData.islandStorageData;
        storage.LoadSave(Json.Write(new[] { CreateBox(Reward.Item(eItemID.Bow, eItemQuality.A), Reward.Item(eItemID.Sword, eItemQuality.A)) }));

        OpenWindow(eWindowType.IslandTempStorage);
        ItemCell boxCell = Window.GetComponentsInChildren<ItemCell>().Single();
        play.Step(2f);
        boxCell.Object.GetRequiredComponent<Button>().Click();
        Assert.False(boxCell.Object.IsDestroyed);    // as long as no box arrives, the cells stay
        SceneObject box = Window;
        play.Step(0.5f);
        Assert.Equal([eItemID.Bow, eItemID.Sword], GetShownItems());
        Assert.Contains("자원섬 3레벨 자원", PeoplePlay.WindowText, StringComparison.Ordinal);
        Assert.Empty(LayoutCheck.FindFaults(play.World));
        box.GetRequiredComponent<TempBox>().OnClick_Claim();
        Assert.Contains(bag.GetItems(), item => item.itemID == eItemID.Bow);
        Assert.Equal([eItemID.Sword], GetShownItems());
        Assert.StartsWith("인벤토리가 가득 찼습니다.", ShownMessage, StringComparison.Ordinal);

        bag.RemoveItem(bag.GetItems()[0]);
        box.GetRequiredComponent<TempBox>().OnClick_Claim();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.IslandTempStorage));
        Assert.Empty(storage.GetBoxesFromNewest());

        IEnumerable<eItemID> GetShownItems() => box.GetComponentsInChildren<RewardCell>().Select(cell => cell.GetAsset().itemID);
    }

    [Theory]
    [InlineData(eWindowType.IslandTempStorage, 200)]
    [InlineData(eWindowType.MaterialTempStorage, 1000)]
    public void Jewels_expand_a_storage_by_a_row_of_six_boxes(eWindowType storage, int price)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, price + 1 - CountOwned(eAssetType.Jewel));
        WindowManager.Instance.Show(null, storage);
        SceneObject window = Window;
        Assert.Contains("0/18", GetBoxCount());
        Assert.Equal(price, window.GetComponentsInChildren<PriceButton>().Single().Price);
        window.GetRequiredComponent<TempStorage>().OnClick_Expand();
        Window.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
        Assert.Contains("0/24", GetBoxCount());
        Assert.Equal(1, CountOwned(eAssetType.Jewel));

        // With 17 rows, the storage has its full size of 120 boxes.
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        save.expandedIslandStorageRow = save.expandedMaterialStorageRow = 17;
        window.GetRequiredComponent<TempStorage>().Show();
        Assert.False(window.GetComponentsInChildren<PriceButton>().Single().Object.IsActive);

        string GetBoxCount() => window.GetComponentsInChildren<Label>().Single(label => label.Text.Contains("0/", StringComparison.Ordinal)).Text;
    }

    /// <summary>An island yields a box every hour.</summary>
    [Fact]
    public void A_box_that_arrives_while_the_storage_is_open_can_be_claimed_at_once()
    {
        using var play = Headless.NewPlayer(seed: 1);
        long silverBefore = CountOwned(eAssetType.Silver);
        OpenWindow(eWindowType.IslandTempStorage);
        play.Step(1f);
        IslandStorageInfoClass newBox = CreateBox(new AssetInfoClass { assetType = eAssetType.Silver, amount = 70 });
        DataManager.Instance.userData.islandStorageData.LoadSave(Json.Write(new[] { newBox }));
        play.Step(2f);
        Window.GetRequiredComponent<TempStorage>().OnClick_ClaimAll();
        Assert.Equal(silverBefore + 70, CountOwned(eAssetType.Silver));
    }

    /// <summary>The player has only agreed to lose the boxes that he has seen.</summary>
    [Fact]
    public void A_box_that_arrives_while_the_player_is_asked_whether_to_discard_all_is_kept()
    {
        using var play = Headless.NewPlayer(seed: 1);
        IslandStorageData storage = DataManager.Instance.userData.islandStorageData;
        AddBox(Reward.Item(eItemID.Bow, eItemQuality.A));
        OpenWindow(eWindowType.IslandTempStorage);
        Window.GetRequiredComponent<TempStorage>().OnClick_DiscardAll();
        AddBox(Reward.Item(eItemID.Sword, eItemQuality.A));
        play.Step(2f);
        WindowManager.Instance.CloseWindow(eWindowResult.Confirm);
        Assert.Equal(eItemID.Sword, Assert.Single(storage.GetBoxesFromNewest()).assets!.Single().itemID);
        play.Step(0.02f);
        Assert.Single(Window.GetComponentsInChildren<ItemCell>());

        void AddBox(AssetInfoClass content) => storage.LoadSave(Json.Write(new[] { CreateBox(content) }));
    }

    static IslandStorageInfoClass CreateBox(params AssetInfoClass[] assets) => new() { islandLevel = 3, remainTime = "2026-01-01 00:00:00", assets = assets };
}
