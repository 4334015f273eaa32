namespace Vellicor.Game;

/// <summary>The runes that help all heroes. Of the two sets only the active one does.</summary>
public sealed class UserRuneInventoryData(UserData userData)
{
    /// <summary>Stands between the two sets.</summary>
    const char Divider = '_';

    readonly List<ItemInfo> itemList = [], itemList2 = [];

    public List<ItemInfo> GetItemList() => userData.userSaveData.activeRuneSlot == 0 ? itemList : itemList2;

    public long GetStatLongValue(eStatType stat)
    {
        long total = 0;
        foreach (ItemInfo rune in GetItemList())
            total = SaturatingMath.Add(total, rune.GetStatWithRate(stat));
        return total;
    }

    /// <summary>In percent.</summary>
    public float GetStatFloatValue(eStatType stat)
    {
        float total = 0f;
        foreach (ItemInfo rune in GetItemList())
            total += rune.GetStatFloatValue(stat);
        return total;
    }

    public string ToJson() => ItemRows.Write(itemList) + Divider + ItemRows.Write(itemList2);

    /// <summary>Older saves have one set, which then is the active one.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void SetData(string? data)
    {
        string[] sets = data?.Split(Divider) ?? [];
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
