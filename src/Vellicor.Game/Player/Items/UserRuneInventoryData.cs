namespace Vellicor.Game;

/// <summary>The two sets of runes. The active one strengthens all heroes.</summary>
public sealed class UserRuneInventoryData(UserData userData)
{
    /// <summary>Separates the two sets in the save.</summary>
    const char Separator = '_';

    readonly List<ItemInfo> itemList = [], itemList2 = [];

    /// <summary>The runes of the active set.</summary>
    public List<ItemInfo> GetItemList() => userData.userSaveData.activeRuneSlot == 0 ? itemList : itemList2;

    /// <summary>The amount that the active set adds to a whole stat of each hero.</summary>
    public long GetStatLongValue(eStatType stat)
    {
        long total = 0;
        foreach (ItemInfo rune in GetItemList())
            total = SaturatingMath.Add(total, rune.GetStatWithRate(stat));
        return total;
    }

    /// <summary>The percentage points that the active set adds to a rate of each hero.</summary>
    public float GetStatFloatValue(eStatType stat)
    {
        float total = 0f;
        foreach (ItemInfo rune in GetItemList())
            total += rune.GetStatFloatValue(stat);
        return total;
    }

    public string ToJson() => ItemRows.Write(itemList) + Separator + ItemRows.Write(itemList2);

    /// <summary>Reads both sets. Older saves contain only one, which becomes the active one.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void SetData(string? data)
    {
        string[] sets = data?.Split(Separator) ?? [];
        if (sets.Length == 1)
            GetItemList().AddRange(ItemRows.Read(sets[0]));
        else if (sets.Length > 1)
        {
            itemList.AddRange(ItemRows.Read(sets[0]));
            itemList2.AddRange(ItemRows.Read(sets[1]));
        }
        foreach (ItemInfo rune in itemList.Concat(itemList2))
            rune.equipped = true;
    }
}
