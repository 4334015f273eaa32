namespace Vellicor.Gallery;

/// <summary>The two temporary storages and what is in their boxes.</summary>
static class BoxScenes
{
    [Scene("temporary storage, materials")]
    static void Materials(SceneObject canvas) => Open(eMessageBoxType.MaterialTempStorage);

    [Scene("temporary storage, a box")]
    static void Box(SceneObject canvas)
    {
        Open(eMessageBoxType.MaterialTempStorage);
        canvas.GetComponentsInChildren<TempStorage>().Single().Object.GetComponentsInChildren<ItemCell>().First().Object.GetRequiredComponent<Button>().Click();
    }

    [Scene("temporary storage, all fetched")]
    static void Fetched(SceneObject canvas)
    {
        Open(eMessageBoxType.MaterialTempStorage);
        canvas.GetComponentsInChildren<TempStorage>().Single().OnClick_GetAll();
    }

    [Scene("temporary storage, island, empty")]
    static void Island(SceneObject canvas) => Open(eMessageBoxType.IslandTempStorage);

    static void Open(eMessageBoxType window)
    {
        Play.Start();
        UserMaterialStorageData storage = DataManager.Instance.userData.materialStorageData;
        for (int i = 0; i < 14; i++)
            storage.AddNewitem(level: i % 5 + 1, factor: 2);
        MessageBoxManager.Instance.Show(null, window);
    }
}
