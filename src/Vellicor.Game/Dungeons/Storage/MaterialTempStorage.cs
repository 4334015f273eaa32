namespace Vellicor.Game;

/// <summary>Lets other parts of the game put materials into the temporary storage, which keeps them in boxes until the player fetches them.</summary>
public static class MaterialTempStorage
{
    /// <summary>Puts a box with these items into the storage.</summary>
    /// <param name="getTime">When the player got the items. The storage doesn't keep this time.</param>
    public static void AddItem(List<AssetInfoClass> items, string getTime) => DataManager.Instance.userData.materialStorageData.AddBoxIfRoom(items);
}
