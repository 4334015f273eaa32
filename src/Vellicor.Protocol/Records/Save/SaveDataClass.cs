using System.Reflection;
using System.Text.Json;

namespace Roveru77;

/// <summary>A player's save. It consists of parts, each of which is a JSON text.</summary>
public class SaveDataClass : iJsonRecord
{
    public string? _userSaveData;
    public string? _userCharacterData;
    public string? _userInventoryData;
    public string? _userStorageData;
    public string? _userRuneInventoryData;
    public string? _userArtifactData;
    public string? _questData;
    public string? _dungeonData;
    public string? _storeData;
    public string? _mailData;
    public string? _archivementData;
    public string? _missionData;
    public string? _worldMapDungeonData;
    public string? _worldMapNPCData;
    public string? _specialMarketData;
    public string? _worldMapMinerData;
    public string? _dailyQuestData;
    public string? _islandStorageData;
    public string? _restorePurchaseData;
    public string? _materialStorageData;
    public string? _iceKingdomMineData;

    // ReadParts sets these members to the parts of the save. They are properties, because all fields of this class are written to JSON.
    public UserSaveDataClass? userSaveData { get; private set; }
    public UserCharacterInfoClass[]? userCharacterData { get; private set; }
    public ItemInfoClass[]? userInventoryData { get; private set; }
    public ItemInfoClass[]? userStorageData { get; private set; }
    public ItemInfoClass[]? userRuneInventoryData { get; private set; }
    public UserArtifactInfoClass[]? userArtifactData { get; private set; }
    public QuestInfoClass[]? questData { get; private set; }
    public DungeonInfoClass[]? dungeonData { get; private set; }
    public StoreInfoClass[]? storeData { get; private set; }
    public MailInfoClass[]? mailData { get; private set; }
    public AchievementInfoClass[]? achievementData { get; private set; }
    public MissionInfoClass[]? missionData { get; private set; }
    public WorldMapDungeonInfoClass[]? worldMapDungeonData { get; private set; }
    public WorldMapNPCInfoClass[]? worldMapNPCData { get; private set; }
    public SpecialMarketDataClass? specialMarketData { get; private set; }
    public WorldMapMinerInfoClass[]? worldMapMinerData { get; private set; }
    public DailyQuestInfoClass? dailyQuestData { get; private set; }
    public IslandStorageInfoClass[]? islandStorageData { get; private set; }
    public UserMaterialStorageInfoClass[]? materialStorageData { get; private set; }
    public IceKingdomMineInfoClass[]? iceKingdomMineData { get; private set; }

    /// <summary>
    /// Reads the JSON texts in the fields of this save, such as _userSaveData, and sets the properties, such as userSaveData, to the results.
    /// </summary>
    /// <exception cref="JsonException">One of the texts can't be read.</exception>
    public void ReadParts()
    {
        userSaveData = ReadPlayer();

        userCharacterData = Read<UserCharacterInfoClass[]>(_userCharacterData);
        userInventoryData = Read<ItemInfoClass[]>(_userInventoryData);
        userStorageData = Read<ItemInfoClass[]>(_userStorageData);
        userRuneInventoryData = ReadRunes();
        userArtifactData = Read<UserArtifactInfoClass[]>(_userArtifactData);
        questData = Read<QuestInfoClass[]>(_questData);
        dungeonData = Read<DungeonInfoClass[]>(_dungeonData);
        storeData = Read<StoreInfoClass[]>(_storeData);
        mailData = Read<MailInfoClass[]>(_mailData);
        achievementData = ReadAchievements();
        missionData = Read<MissionInfoClass[]>(_missionData);
        worldMapDungeonData = Read<WorldMapDungeonInfoClass[]>(_worldMapDungeonData);
        worldMapNPCData = Read<WorldMapNPCInfoClass[]>(_worldMapNPCData);
        specialMarketData = Read<SpecialMarketDataClass>(_specialMarketData);
        worldMapMinerData = Read<WorldMapMinerInfoClass[]>(_worldMapMinerData);
        dailyQuestData = Read<DailyQuestInfoClass>(_dailyQuestData);
        islandStorageData = Read<IslandStorageInfoClass[]>(_islandStorageData);
        materialStorageData = Read<UserMaterialStorageInfoClass[]>(_materialStorageData);
        iceKingdomMineData = Read<IceKingdomMineInfoClass[]>(_iceKingdomMineData);
    }

    /// <summary>Reads a complete save strictly. Unlike <see cref="Json.Read"/>, this doesn't replace an unreadable part by an empty one.</summary>
    /// <exception cref="JsonException">The text is no save, or a part is neither a text nor missing.</exception>
    public static SaveDataClass ReadStrictly(string text)
    {
        using JsonDocument document = JsonDocument.Parse(text);
        if (document.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException("The save is no record.");

        foreach (FieldInfo partField in typeof(SaveDataClass).GetFields())
            if (Json.TryFind(document.RootElement, partField.Name, out JsonElement part))
                ThrowUnlessText(part);
        return Json.Read<SaveDataClass>(text);
    }

    static void ThrowUnlessText(JsonElement part) => _ = part.Deserialize<string>();

    static T? Read<T>(string? part) where T : class => string.IsNullOrEmpty(part) ? null : Json.Read<T>(part);

    /// <summary>Reads the player's own data. If they are missing, the result is that of a new player.</summary>
    UserSaveDataClass ReadPlayer()
    {
        var player = new UserSaveDataClass();
        if (Read<UserSaveDataOrgClass>(_userSaveData) is { } savedPlayer)
            player.SetData(savedPlayer);
        return player;
    }

    /// <summary>
    /// Reads the runes. Their part of the save contains two lists, one for each set of runes, separated by an underscore. The result contains the
    /// runes of both.
    /// </summary>
    ItemInfoClass[]? ReadRunes()
    {
        if (_userRuneInventoryData is null)
            return null;
        string[] runeSets = _userRuneInventoryData.Split('_');
        return [.. runeSets.SelectMany(runeSet => Read<ItemInfoClass[]>(runeSet) ?? [])];
    }

    /// <summary>
    /// Reads the achievements. Their part of the save contains two lists, separated by the character '|'. Only the first one has achievements, the
    /// second one has other records.
    /// </summary>
    AchievementInfoClass[]? ReadAchievements() => Read<AchievementInfoClass[]>(_archivementData?.Split('|')[0]);
}
