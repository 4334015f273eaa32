namespace Vellicor.Game;

/// <summary>The dungeons' temporary storage, for those who bring something there.</summary>
public static class MaterialTempStorage
{
    /// <param name="getTime">Every box waits from now on, whenever its contents were won.</param>
    public static void AddItem(List<AssetInfoClass> items, string getTime) => DataManager.Instance.userData.materialStorageData.AddItem(items);
}
