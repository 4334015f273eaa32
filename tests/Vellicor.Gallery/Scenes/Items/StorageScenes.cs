using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>The kingdom's storage and how its goods are sold.</summary>
static class StorageScenes
{
    static readonly (eItemID Item, int Count)[] goods =
    [
        (RarePortionAttackStamina, 12), (RarePortionDefence, 3), (PortionAttackStamina, 64), (PortionCriticalTough, 7),
        (Lumber1, 512), (Lumber2, 233), (Lumber3, 121), (Flower1, 430), (Flower2, 96), (Flower4, 187), (Flower5, 108),
        (Ore1, 145), (Ore2, 62), (Ore4, 31),
    ];

    /// <summary>The map of a player whose workers have been busy.</summary>
    internal static WorldMap Open(int stage = 1284)
    {
        WorldMap map = MapScenes.Open(stage);
        DataManager.Instance.userData.userSaveData.expandedStorageRow = 2;
        foreach (var (id, count) in goods)
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(id), count);
        AssetUI.Instance.ClearAddedAsset();
        return map;
    }

    [Scene("storage")]
    static void Storage(SceneObject canvas) => Open().worldMapUI.ShowStorage();

    [Scene("storage, item window")]
    static void Item(SceneObject canvas)
    {
        Storage(canvas);
        DetailItemInfo.Instance.Show(StorageManager.Instance.GetItemDataList()[0]);
    }

    [Scene("storage, selling")]
    static void Selling(SceneObject canvas)
    {
        Storage(canvas);
        DataManager.SaveStorageItemSellOption([true, true, true, false, true, true, true, true]);
        MessageBoxManager.Instance.Show(StorageUI.Instance, Kind.StorageItemSell);
    }

    [Scene("storage, filter")]
    static void Filter(SceneObject canvas)
    {
        Storage(canvas);
        MessageBoxManager.Instance.Show(StorageUI.Instance, Kind.StorageItemSellFilter);
    }
}
