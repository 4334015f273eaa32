namespace Vellicor.Game;

/// <summary>How the player sorts and sells items. Kept on this machine, for each account by itself.</summary>
public sealed partial class DataManager
{
    const int CURRENT_PREFAB_VERSION = 1;
    const int SellKinds = 6;
    const string SortKey = "ItemSortOption", SellKey = "ItemSellOption", QualityKey = "itemSellQualityOption";
    const string SimpleQualityKey = "itemSellSimpleQualityOption", StorageSellKey = "StorageItemSellOption", ExcludeKey = "ExcludeItemList";
    const string SellModeKey = "ItemSellFilterSetting";

    /// <summary>Items that are never sold by themselves.</summary>
    public List<ExcludeItemInfo> excludeItemList = [];

    /// <summary>Descending, ascending; then by kind, quality, reinforce level or lock.</summary>
    public static bool[] GetItemSortOption() => GetFlags(SortKey).ToItemSortOption([true, false, true, false, false, false]);
    public static void SaveItemSortOption(bool[] options) => SetFlags(SortKey, options.ToItemSortOption());

    /// <summary>Rune, socket jewel, weapon, armour, accessory, material.</summary>
    public static bool[] GetItemSellOption() => GetFlags(SellKey).ToItemSellOption([false, false, true, true, false, false]);
    public static void SaveItemSellOption(bool[] options) => SetFlags(SellKey, options.ToItemSellOption());

    /// <summary>0 while the same qualities count for every kind, 1 while each kind has its own.</summary>
    public static int GetItemSellMode() => World.Current.Settings.GetInt(FlagsKey(SellModeKey));
    public static void SaveItemSellMode(int mode) => World.Current.Settings.SetInt(Util.GetOwnKey(SellModeKey), mode);

    /// <summary>For each of those kinds the qualities C, B, A and S.</summary>
    public static bool[][] GetItemSellQualityOption() =>
        [.. Enumerable.Range(0, SellKinds).Select(kind => GetFlags(QualityKey + kind).ToItemSellQualityOption([true, false, false, false]))];

    public static void SaveItemSellQualityOption(bool[][] options)
    {
        for (int kind = 0; kind < SellKinds; kind++)
            SetFlags(QualityKey + kind, options[kind].ToItemSellQualityOption());
    }

    /// <summary>The qualities C, B, A and S for every kind alike.</summary>
    public static bool[] GetItemSellSimpleQualityOption() => GetFlags(SimpleQualityKey).ToItemSellQualityOption([true, false, false, false]);
    public static void SaveItemSellSimpleQualityOption(bool[] options) => SetFlags(SimpleQualityKey, options.ToItemSellQualityOption());

    /// <summary>Wood, flower, ore, potion; then the qualities C, B, A and S.</summary>
    public static bool[] GetStorageItemSellOption() =>
        GetFlags(StorageSellKey).ToStorageItemSellOption([true, false, false, false, true, false, false, false]);

    public static void SaveStorageItemSellOption(bool[] options) => SetFlags(StorageSellKey, options.ToStorageItemSellOption());

    /// <summary>
    /// Settings of another layout are of no use any more, except for what the player wrote or paid for and what the title finds the account by.
    /// </summary>
    public static void CheckPrefabVersion()
    {
        Settings settings = World.Current.Settings;
        int version = settings.GetInt("SaveVersion");
        if (version == CURRENT_PREFAB_VERSION)
            return;
        foreach (string key in settings.Keys.Where(key => version != 0 && !IsKept(key)).ToArray())
            settings.Delete(key);
        settings.SetInt("SaveVersion", CURRENT_PREFAB_VERSION);
    }

    /// <summary>Addresses, servers and nicknames by name; the account's server and slot end with the machine's id.</summary>
    static bool IsKept(string key) =>
        key.StartsWith("MainServer", StringComparison.Ordinal) || key is "LastMainServer" or "ConnectedMainServerList" or "ServerAddress" or SupportMail.Key
        || Enum.GetValues<eWebPage>().Any(page => key == WebPages.KeyOf(page))
        || key.EndsWith(BlockListManager.KeyEnd, StringComparison.Ordinal)
        || key.EndsWith(IAPManager.NotesKey, StringComparison.Ordinal) || key.EndsWith(PlayCoins.ReceiptsKey, StringComparison.Ordinal)
        || key.EndsWith(nameof(Claims), StringComparison.Ordinal) || key.Contains(GuildGiftPost.PostKey, StringComparison.Ordinal)
        || key.EndsWith(World.Current.GetService<IMachine>().Id, StringComparison.Ordinal);

    /// <summary>Once the account is chosen: its first settings.</summary>
    public void InitPrefabOption()
    {
        Settings settings = World.Current.Settings;
        string server = Util.GetServerKey();
        if (settings.GetInt(server + "SaveOption7") != CURRENT_PREFAB_VERSION)
        {
            foreach (string key in Enumerable.Range(0, SellKinds).Select(kind => QualityKey + kind).Concat([SellKey, SortKey, StorageSellKey]))
                settings.Delete(server + key);
            settings.SetInt(server + "SaveOption7", CURRENT_PREFAB_VERSION);
        }
        if (settings.HasKey(FlagsKey(ExcludeKey)))
        {
            excludeItemList = StoredRecord.Read<List<ExcludeItemInfo>>(FlagsKey(ExcludeKey)) ?? [];
            return;
        }
        excludeItemList =
        [
            new() { itemID = eItemID.DustOfSoul, itemQuality = eItemQuality.B },
            new() { itemID = eItemID.BlessingJewel, itemQuality = eItemQuality.A },
            new() { itemID = eItemID.ReinforcedBlessingJewel, itemQuality = eItemQuality.S },
        ];
        SaveExcludeItemList();
    }

    public void SaveExcludeItemList() => SetFlags(ExcludeKey, Json.Write(excludeItemList));

    static string GetFlags(string key) => World.Current.Settings.GetText(FlagsKey(key));
    static void SetFlags(string key, string text) => World.Current.Settings.SetText(Util.GetOwnKey(key), text);

    /// <summary>What was chosen while a main server's accounts shared it holds until the account chooses anew.</summary>
    internal static string FlagsKey(string key) => World.Current.Settings.HasKey(Util.GetOwnKey(key)) ? Util.GetOwnKey(key) : Util.GetServerKey() + key;
}
