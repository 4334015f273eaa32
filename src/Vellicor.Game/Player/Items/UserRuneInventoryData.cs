namespace Vellicor.Game;

/// <summary>The two sets of runes. The active one strengthens all heroes.</summary>
public sealed class UserRuneInventoryData(UserData userData)
{
    /// <summary>Separates the player's two sets of runes in the save.</summary>
    const char Separator = '_';

    readonly List<ItemInfo> firstSet = [], secondSet = [];

    EmptySetView emptySetView;

    /// <summary>The index of the set that the player sees: 0 or 1.</summary>
    public int ShownSet => emptySetView.GetShownSet(userData.userSaveData.activeRuneSlot);

    /// <summary>Whether the player looks at an empty set, while the other one is active.</summary>
    public bool IsEmptySetViewed => emptySetView.IsOpen;

    public IEnumerable<ItemInfo> RunesOfBothSets => firstSet.Concat(secondSet);

    public List<ItemInfo> GetShownItems() => GetSet(ShownSet);

    /// <summary>The runes of the active set. It stays the same while the player looks at an empty one, because the party fights on meanwhile.</summary>
    public List<ItemInfo> GetItemList() => GetSet(userData.userSaveData.activeRuneSlot);

    /// <summary>
    /// A number by which the two sets can be compared. It depends only on the qualities of their runes. Their battle power says little: that of a rune for stamina
    /// is ten times as high as that of an equally good one for critical damage.
    /// </summary>
    public int GetQualityOfSet(int set) => GetSet(set).Sum(rune => rune.GetItemQualityPowerFactor());

    List<ItemInfo> GetSet(int set) => set == 0 ? firstSet : secondSet;

    /// <summary>
    /// Makes another set the active one. If that set is empty and the present one isn't, it is only shown until <see cref="StopViewingEmptySet"/>.
    /// </summary>
    public void SwitchTo(int set) => emptySetView.SwitchTo(set, ref userData.userSaveData.activeRuneSlot, index => GetSet(index).Count == 0);

    /// <summary>Called when the player leaves the runes. If he has only looked at an empty set, the active one is shown again.</summary>
    /// <returns>Whether other runes are shown now.</returns>
    public bool StopViewingEmptySet() => emptySetView.Stop();

    /// <summary>Adds a rune to the shown set, which becomes the active one.</summary>
    public void Add(ItemInfo rune)
    {
        emptySetView.WearShownSet(ref userData.userSaveData.activeRuneSlot);
        GetItemList().Add(rune);
    }

    /// <summary>The amount that the active set of runes adds to each hero's attack, stamina or defence.</summary>
    public long GetStatLongValue(eStatType stat)
    {
        long total = 0;
        foreach (ItemInfo rune in GetItemList())
            total = SaturatingMath.Add(total, rune.GetStatWithRate(stat));
        return total;
    }

    /// <summary>The percentage points that the active set of runes adds to one of the heroes' rates, such as the critical rate.</summary>
    public float GetStatFloatValue(eStatType stat)
    {
        float total = 0f;
        foreach (ItemInfo rune in GetItemList())
            total += rune.GetStatFloatValue(stat);
        return total;
    }

    public string ToJson() => SavedItems.Write(firstSet) + Separator + SavedItems.Write(secondSet);

    /// <summary>Reads both sets. Older saves contain only one, which becomes the active one.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void LoadSave(string? data)
    {
        List<ItemInfo> activeSet = GetItemList();
        string[] savedSets = data?.Split(Separator) ?? [];
        bool hasSaveOnlyOneSet = savedSets.Length == 1;
        if (hasSaveOnlyOneSet)
            activeSet.AddRange(SavedItems.Read(savedSets[0]));
        else if (savedSets.Length > 1)
        {
            firstSet.AddRange(SavedItems.Read(savedSets[0]));
            secondSet.AddRange(SavedItems.Read(savedSets[1]));
        }
        foreach (ItemInfo rune in RunesOfBothSets)
            rune.equipped = true;
    }
}
