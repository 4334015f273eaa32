using Vellicor.Testing;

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
        long silverBefore = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        IslandStorageInfoClass olderBox = CreateBox(Reward.Item(eItemID.Bow, eItemQuality.A));
        IslandStorageInfoClass newerBox = CreateBox(
            Reward.Item(eItemID.Sword, eItemQuality.A),
            new() { assetType = eAssetType.Silver, amount = 70 },
            Reward.Item(eItemID.ClothHat, eItemQuality.A));
        player.islandStorageData.LoadSave(Json.Write(new[] { olderBox, newerBox }));

        WindowManager.Instance.Show(null, eWindowType.IslandTempStorage);
        WindowManager.Instance.GetTopWindow()!.GetRequiredComponent<TempStorage>().OnClick_ClaimAll();
        Assert.Equal(silverBefore + 70, DataManager.Instance.GetAssetAmount(eAssetType.Silver));
        Assert.Contains(bag.GetItems(), item => item.itemID == eItemID.Bow);
        IslandStorageInfoClass remainingBox = Assert.Single(player.islandStorageData.GetBoxesFromNewest());
        Assert.Equal([eItemID.ClothHat, eItemID.Sword], remainingBox.assets!.Select(asset => asset.itemID));
        Assert.False(TempStorageKind.Island.HasMark(player));

        SceneObject resultWindow = WindowManager.Instance.GetTopWindow()!;
        IEnumerable<AssetInfoClass> shownAssets = resultWindow.GetComponentsInChildren<RewardCell>().Select(cell => cell.GetAsset());
        Assert.Equal([(eItemID.Bow, 1), (eItemID.None, 70)], shownAssets.Select(asset => (asset.itemID, asset.amount)));
    }

    /// <summary>An island yields a box every hour.</summary>
    [Fact]
    public void A_box_that_arrives_while_the_storage_is_open_can_be_claimed_at_once()
    {
        using var play = Headless.NewPlayer(seed: 1);
        long silverBefore = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        WindowManager.Instance.Show(null, eWindowType.IslandTempStorage);
        play.Step(1f);
        IslandStorageInfoClass newBox = CreateBox(new AssetInfoClass { assetType = eAssetType.Silver, amount = 70 });
        DataManager.Instance.userData.islandStorageData.LoadSave(Json.Write(new[] { newBox }));
        play.Step(2f);
        WindowManager.Instance.GetTopWindow()!.GetRequiredComponent<TempStorage>().OnClick_ClaimAll();
        Assert.Equal(silverBefore + 70, DataManager.Instance.GetAssetAmount(eAssetType.Silver));
    }

    /// <summary>The player has only agreed to lose the boxes that he has seen.</summary>
    [Fact]
    public void A_box_that_arrives_while_the_player_is_asked_whether_to_discard_all_is_kept()
    {
        using var play = Headless.NewPlayer(seed: 1);
        IslandStorageData storage = DataManager.Instance.userData.islandStorageData;
        AddBox(Reward.Item(eItemID.Bow, eItemQuality.A));
        WindowManager.Instance.Show(null, eWindowType.IslandTempStorage);
        WindowManager.Instance.GetTopWindow()!.GetRequiredComponent<TempStorage>().OnClick_DiscardAll();
        AddBox(Reward.Item(eItemID.Sword, eItemQuality.A));
        play.Step(2f);
        WindowManager.Instance.CloseWindow(eWindowResult.Confirm);
        Assert.Equal(eItemID.Sword, Assert.Single(storage.GetBoxesFromNewest()).assets!.Single().itemID);

        void AddBox(AssetInfoClass content) => storage.LoadSave(Json.Write(new[] { CreateBox(content) }));
    }

    static IslandStorageInfoClass CreateBox(params AssetInfoClass[] assets) => new() { islandLevel = 3, remainTime = "2026-01-01 00:00:00", assets = assets };
}
