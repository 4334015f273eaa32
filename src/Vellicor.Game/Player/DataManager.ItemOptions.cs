namespace Vellicor.Game;

/// <summary>How the player sorts and sells items. These choices are stored on this machine, separately for each account.</summary>
public sealed partial class DataManager
{
    /// <summary>The format in which this version of the game writes its settings. Most settings in an older format are deleted.</summary>
    const int CurrentSettingsFormat = 1;
    const string SettingsFormatKey = "SaveVersion";

    /// <summary>The number of item kinds that are dismantled by separate rules: runes, socket jewels, weapons, armour, accessories and materials.</summary>
    const int DismantlingKindCount = 6;

    const string SortKey = "ItemSortOption", SellKey = "ItemSellOption", QualityKey = "itemSellQualityOption";
    const string SimpleQualityKey = "itemSellSimpleQualityOption", StorageSellKey = "StorageItemSellOption", ExcludeKey = "ExcludeItemList";
    const string SellModeKey = "ItemSellFilterSetting";

    /// <summary>The key under which the format of the options for sorting and dismantling is stored.</summary>
    const string OptionFormatKey = "SaveOption7";

    /// <summary>Items that are never dismantled automatically.</summary>
    public List<ExcludeItemInfo> excludeItemList = [];

    /// <summary>The chosen order of items as six switches: descending, ascending, by kind, by quality, by reinforcement, by lock.</summary>
    public static bool[] GetSortOptions() => ReadChoice(SortKey).ToItemSortOption(defaultFlags: [true, false, true, false, false, false]);
    public static void SaveSortOptions(bool[] options) => WriteChoice(SortKey, options.ToItemSortOption());

    /// <summary>Which kinds of items are dismantled automatically: runes, socket jewels, weapons, armour, accessories, materials.</summary>
    public static bool[] GetDismantledKinds() => ReadChoice(SellKey).ToItemSellOption(defaultFlags: [false, false, true, true, false, false]);
    public static void SaveDismantledKinds(bool[] options) => WriteChoice(SellKey, options.ToItemSellOption());

    /// <summary>
    /// How the player chooses the qualities of items that are dismantled automatically: 0 if he chooses them for all kinds of items together, 1 if for each
    /// kind separately.
    /// </summary>
    public static int GetDismantlingMode() => World.Current.Settings.GetInt(GetChoiceKey(SellModeKey));
    public static void SaveDismantlingMode(int mode) => World.Current.Settings.SetInt(Util.GetOwnKey(SellModeKey), mode);

    /// <summary>For each kind of item, which of the qualities C, B, A and S are dismantled automatically.</summary>
    public static bool[][] GetDismantledQualitiesByKind() =>
    [
        .. Enumerable.Range(0, DismantlingKindCount)
            .Select(kind => ReadChoice(QualityKey + kind).ToItemSellQualityOption(defaultFlags: [true, false, false, false])),
    ];

    public static void SaveDismantledQualitiesByKind(bool[][] options)
    {
        for (int kind = 0; kind < DismantlingKindCount; kind++)
            WriteChoice(QualityKey + kind, options[kind].ToItemSellQualityOption());
    }

    /// <summary>Which of the qualities C, B, A and S are dismantled automatically. Used if the player chooses them for all kinds of items together.</summary>
    public static bool[] GetDismantledQualities() =>
        ReadChoice(SimpleQualityKey).ToItemSellQualityOption(defaultFlags: [true, false, false, false]);

    public static void SaveDismantledQualities(bool[] options) => WriteChoice(SimpleQualityKey, options.ToItemSellQualityOption());

    /// <summary>
    /// Which items in the storage are for sale, as eight switches: for wood, flowers, ores and potions, then for the qualities C, B, A and S.
    /// </summary>
    public static bool[] GetStorageFilter() =>
        ReadChoice(StorageSellKey).ToStorageItemSellOption(defaultFlags: [true, false, false, false, true, false, false, false]);

    public static void SaveStorageFilter(bool[] options) => WriteChoice(StorageSellKey, options.ToStorageItemSellOption());

    /// <summary>
    /// Deletes the settings of an older version whose format is no longer read. Some are kept: what the player has written or paid for, and what the title
    /// screen needs to find the account.
    /// </summary>
    public static void DeleteSettingsOfOlderFormat()
    {
        Settings settings = World.Current.Settings;
        int format = settings.GetInt(SettingsFormatKey);
        if (format == CurrentSettingsFormat)
            return;

        bool isFirstStart = format == 0;
        if (!isFirstStart)
            DeleteOutdatedSettings(settings);
        settings.SetInt(SettingsFormatKey, CurrentSettingsFormat);
    }

    static void DeleteOutdatedSettings(Settings settings)
    {
        string[] outdatedKeys = [.. settings.Keys.Where(key => !IsKeptInNewFormat(key))];
        foreach (string key in outdatedKeys)
            settings.Delete(key);
    }

    /// <summary>Whether a setting is kept when the game deletes the settings of an older version.</summary>
    static bool IsKeptInNewFormat(string key)
    {
        string[] keptForWholeGame = ["LastMainServer", "ConnectedMainServerList", "ServerAddress", SupportMail.Key];
        string[] keptForEachAccount = [BlockListManager.KeyEnd, IAPManager.NotesKey, PlayCoins.ReceiptsKey, nameof(Claims)];
        string userID = GetUserID();

        bool isWebPage = Enum.GetValues<eWebPage>().Any(page => key == WebPages.GetSettingKey(page));
        bool belongsToAccount = Array.Exists(keptForEachAccount, name => key.EndsWith(name, StringComparison.Ordinal));
        bool isServerOrSlotOfUser = key.EndsWith(userID, StringComparison.Ordinal);
        bool isAboutMainServer = key.StartsWith("MainServer", StringComparison.Ordinal);
        bool isUnsentGuildGift = key.Contains(GuildGiftOutbox.StorageKey, StringComparison.Ordinal);
        return isWebPage || keptForWholeGame.Contains(key) || belongsToAccount || isServerOrSlotOfUser || isAboutMainServer || isUnsentGuildGift;
    }

    /// <summary>
    /// Loads the list of items that are never dismantled automatically. For a new account, fills it with precious items. Called when the account is chosen.
    /// </summary>
    public void LoadItemOptions()
    {
        DeleteOutdatedItemOptions();

        string keyOfExcludedItems = GetChoiceKey(ExcludeKey);
        bool isListStored = World.Current.Settings.HasKey(keyOfExcludedItems);
        if (isListStored)
            excludeItemList = StoredRecord.Read<List<ExcludeItemInfo>>(keyOfExcludedItems) ?? [];
        else
            ExcludePreciousItemsFromSelling();
    }

    /// <summary>Excludes some precious materials from automatic dismantling, which is called selling here.</summary>
    void ExcludePreciousItemsFromSelling()
    {
        excludeItemList =
        [
            new() { itemID = eItemID.DustOfSoul, itemQuality = eItemQuality.B },
            new() { itemID = eItemID.BlessingJewel, itemQuality = eItemQuality.A },
            new() { itemID = eItemID.ReinforcedBlessingJewel, itemQuality = eItemQuality.S },
        ];
        SaveExcludeItemList();
    }

    public void SaveExcludeItemList() => WriteChoice(ExcludeKey, Json.Write(excludeItemList));

    /// <summary>Deletes the choices for sorting and selling if an older version with another format has written them.</summary>
    static void DeleteOutdatedItemOptions()
    {
        Settings settings = World.Current.Settings;
        string prefix = Util.GetServerKey();
        string formatKey = prefix + OptionFormatKey;
        bool isFormatCurrent = settings.GetInt(formatKey) == CurrentSettingsFormat;
        if (isFormatCurrent)
            return;

        IEnumerable<string> qualityKeys = Enumerable.Range(0, DismantlingKindCount).Select(kind => QualityKey + kind);
        foreach (string key in qualityKeys.Concat([SellKey, SortKey, StorageSellKey]))
            settings.Delete(prefix + key);
        settings.SetInt(formatKey, CurrentSettingsFormat);
    }

    static string ReadChoice(string key) => World.Current.Settings.GetText(GetChoiceKey(key));
    static void WriteChoice(string key, string text) => World.Current.Settings.SetText(Util.GetOwnKey(key), text);

    /// <summary>
    /// The key of the setting that contains one of the player's choices about items, such as their order. Older versions shared these choices between all
    /// accounts of a main server. Such a shared choice is used until the account has a choice of its own.
    /// </summary>
    internal static string GetChoiceKey(string key)
    {
        string ownKey = Util.GetOwnKey(key);
        return World.Current.Settings.HasKey(ownKey) ? ownKey : Util.GetServerKey() + key;
    }
}
