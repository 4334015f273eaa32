namespace Vellicor.Gallery;

/// <summary>
/// The two temporary storages. The one for materials contains boxes with rewards from dungeons, the one for the islands contains boxes with their resources.
/// </summary>
static class BoxScenes
{
    [Scene("temporary storage, materials")]
    static void MaterialStorage(SceneObject canvas) => OpenMaterialStorage();

    [Scene("temporary storage, a box")]
    static void OpenedBox(SceneObject canvas)
    {
        TempStorage window = OpenMaterialStorage();
        ItemCell firstBox = window.Object.GetComponentsInChildren<ItemCell>().First();
        firstBox.Object.GetRequiredComponent<Button>().Click();
    }

    /// <summary>The player has claimed the contents of all boxes.</summary>
    [Scene("temporary storage, all fetched")]
    static void ClaimedContents(SceneObject canvas)
    {
        TempStorage window = OpenMaterialStorage();
        window.OnClick_ClaimAll();
    }

    [Scene("temporary storage, island, empty")]
    static void EmptyIslandStorage(SceneObject canvas)
    {
        ExampleGame.Start();
        WindowManager.Instance.Show(null, eWindowType.IslandTempStorage);
    }

    /// <summary>Opens a storage with the boxes that several runs through a dungeon have brought.</summary>
    static TempStorage OpenMaterialStorage()
    {
        const int boxCount = 14;
        const int floorsOfRun = 5;
        ExampleGame.Start();
        for (int i = 0; i < boxCount; i++)
        {
            int floor = 1 + i % floorsOfRun;
            DataManager.Instance.userData.materialStorageData.TryAddRewardForFloor(floor, amountFactor: 2);
        }
        WindowManager.Instance.Show(null, eWindowType.MaterialTempStorage);
        return TopWindow.Get<TempStorage>();
    }
}
