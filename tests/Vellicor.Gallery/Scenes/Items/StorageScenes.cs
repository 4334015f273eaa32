/*
 * Fills the kingdom's storage and shows it with its item, selling and filter windows. OpenMap does
 * the preparation and is also the starting point of the station scenes. The other scenes here call
 * Storage first, then open their window above it.
 */
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Gallery;

/// <summary>The kingdom's storage on the world map, and its windows.</summary>
static class StorageScenes
{
    /// <summary>
    /// Items are looked up by ID alone, without a grade, and added in this order.
    /// </summary>
    static readonly (eItemID Item, int Count)[] storedItems =
    [
        (RarePortionAttackStamina, 12), (RarePortionDefence, 3), (PortionAttackStamina, 64), (PortionCriticalTough, 7),
        (Lumber1, 512), (Lumber2, 233), (Lumber3, 121), (Flower1, 430), (Flower2, 96), (Flower4, 187), (Flower5, 108),
        (Ore1, 145), (Ore2, 62), (Ore4, 31),
    ];

    /// <summary>Shows the world map of a player whose storage contains many items.</summary>
    internal static WorldMap OpenMap(int stage = ExampleGame.UsualStage)
    {
        WorldMap map = MapScenes.Open(stage);
        DataManager.Instance.userData.userSaveData.expandedStorageRow = 2;
        foreach (var (id, count) in storedItems)
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(id), count);
        // Has to follow the loop, since adding the items is what brings up the counters.
        AssetUI.Instance.RemoveAddedCounters();
        return map;
    }

    [Scene("storage")]
    static void Storage(SceneObject canvas) => OpenMap().worldMapUI.ShowStorage();

    [Scene("storage, item window")]
    static void PotionDetails(SceneObject canvas)
    {
        Storage(canvas);
        // Shows whichever item the storage lists first, so the storage must not be empty.
        ItemDetails.Instance.Show(StorageManager.Instance.GetItems()[0]);
    }

    [Scene("storage, selling")]
    static void Dismantling(SceneObject canvas)
    {
        Storage(canvas);
        // One flag for each category of the filter; only the one at index 3 is off, which keeps
        // potions out of the selection.
        bool[] allButPotions = [true, true, true, false, true, true, true, true];
        // Saved before the window is shown, so that the window can start with this filter.
        DataManager.SaveStorageFilter(allButPotions);
        WindowManager.Instance.Show(StorageUI.Instance, eWindowType.StorageDismantling);
    }

    [Scene("storage, filter")]
    static void DismantlingFilter(SceneObject canvas)
    {
        // Sets no filter of its own, unlike the selling scene.
        Storage(canvas);
        WindowManager.Instance.Show(StorageUI.Instance, eWindowType.StorageDismantlingFilter);
    }
}
