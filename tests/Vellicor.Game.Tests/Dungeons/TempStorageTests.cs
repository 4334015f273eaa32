using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class TempStorageTests
{
    /// <summary>The bag has room for one piece; the older box comes first.</summary>
    [Fact]
    public void What_finds_no_room_stays_in_its_box_and_calls_nobody()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        UserData player = DataManager.Instance.userData;
        InventoryManager bag = InventoryManager.Instance;
        while (bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff)!)) { }
        bag.RemoveItem(bag.GetItemDataList()[0]);
        long silver = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        player.islandStorageData.SetData(Json.Write(new[]
        {
            Box(Reward.Item(eItemID.Bow, eItemQuality.A)),
            Box(Reward.Item(eItemID.Sword, eItemQuality.A), new() { assetType = eAssetType.Silver, amount = 70 },
                Reward.Item(eItemID.ClothHat, eItemQuality.A)),
        }));
        MessageBoxManager.Instance.Show(null, eMessageBoxType.IslandTempStorage);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<TempStorage>().OnClick_GetAll();
        Assert.Equal(silver + 70, DataManager.Instance.GetAssetAmount(eAssetType.Silver));
        Assert.Contains(bag.GetItemDataList(), item => item.itemID == eItemID.Bow);
        IslandStorageInfoClass left = Assert.Single(player.islandStorageData.GetMyStorageList());
        Assert.Equal([eItemID.ClothHat, eItemID.Sword], left.assets!.Select(asset => asset.itemID));
        Assert.False(TempStorageKind.Island.HasMark(player));
        SceneObject window = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
        Assert.Equal([(eItemID.Bow, 1), (eItemID.None, 70)],
            window.GetComponentsInChildren<MailBoxAssetItem>().Select(item => (item.GetAsset().itemID, item.GetAsset().amount)));
    }

    static IslandStorageInfoClass Box(params AssetInfoClass[] assets) => new() { islandLevel = 3, remainTime = "2026-01-01 00:00:00", assets = assets };
}
