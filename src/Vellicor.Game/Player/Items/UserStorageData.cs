namespace Vellicor.Game;

/// <summary>The items in the kingdom's storage, in the order in which they are shown.</summary>
public sealed class UserStorageData
{
    readonly List<ItemInfo> itemList = [];

    public List<ItemInfo> GetItemList() => itemList;

    public string ToJson() => SavedItems.Write(itemList);

    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void LoadSave(string? data)
    {
        foreach (ItemInfo item in SavedItems.Read(data).Where(item => item.count > 0))
        {
            item.SetReinforceLevel(0);
            itemList.Add(item);
        }
    }
}
