namespace Vellicor.Game;

/// <summary>Gives other rooms access to the temporary storage for materials from dungeons.</summary>
public static class MaterialTempStorage
{
    /// <summary>Puts a box with these items into the storage.</summary>
    /// <param name="getTime">When the player got the items. It isn't stored.</param>
    public static void AddItem(List<AssetInfoClass> items, string getTime) => DataManager.Instance.userData.materialStorageData.AddItem(items);
}
