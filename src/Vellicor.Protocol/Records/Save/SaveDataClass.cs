using System.Reflection;
using System.Text.Json;

namespace Roveru77;

/// <summary>A player's whole save: the JSON text of each part.</summary>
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

    // The parts as records. They are properties because only fields travel.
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
    public ArchivementInfoClass[]? archivementData { get; private set; }
    public MissionInfoClass[]? missionData { get; private set; }
    public WorldMapDungeonInfoClass[]? worldMapDungeonData { get; private set; }
    public WorldMapNPCInfoClass[]? worldMapNPCData { get; private set; }
    public SpecialMarketDataClass? specialMarketData { get; private set; }
    public WorldMapMinerInfoClass[]? worldMapMinerData { get; private set; }
    public DailyQuestInfoClass? dailyQuestData { get; private set; }
    public IslandStorageInfoClass[]? islandStorageData { get; private set; }
    public UserMaterialStorageInfoClass[]? materialStorageData { get; private set; }
    public IceKingdomMineInfoClass[]? iceKingdomMineData { get; private set; }

    /// <summary>Reads the parts; a missing or empty one gives null. The purchases to restore stay text.</summary>
    /// <exception cref="JsonException">A part can't be read.</exception>
    public void SetJsonToData()
    {
        userSaveData = new UserSaveDataClass();
        if (Read<UserSaveDataOrgClass>(_userSaveData) is { } player)
            userSaveData.SetData(player);
        userCharacterData = Read<UserCharacterInfoClass[]>(_userCharacterData);
        userInventoryData = Read<ItemInfoClass[]>(_userInventoryData);
        userStorageData = Read<ItemInfoClass[]>(_userStorageData);
        userRuneInventoryData = ReadRunes();
        userArtifactData = Read<UserArtifactInfoClass[]>(_userArtifactData);
        questData = Read<QuestInfoClass[]>(_questData);
        dungeonData = Read<DungeonInfoClass[]>(_dungeonData);
        storeData = Read<StoreInfoClass[]>(_storeData);
        mailData = Read<MailInfoClass[]>(_mailData);
        archivementData = Read<ArchivementInfoClass[]>(_archivementData?.Split('|')[0]);    // those for stages, behind it, are no such records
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

    /// <summary>Reads an envelope in which every part has to be a text, or missing.</summary>
    /// <exception cref="JsonException">It is no envelope, or a part is something else.</exception>
    public static SaveDataClass ReadWhole(string text)
    {
        using JsonDocument envelope = JsonDocument.Parse(text);
        if (envelope.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException("The save is no record.");
        foreach (FieldInfo part in typeof(SaveDataClass).GetFields())
            if (Json.TryFind(envelope.RootElement, part.Name, out JsonElement value))
                value.Deserialize<string>();    // throws where Json.Read would leave it out
        return Json.Read<SaveDataClass>(text);
    }

    static T? Read<T>(string? part) where T : class => string.IsNullOrEmpty(part) ? null : Json.Read<T>(part);

    /// <summary>The runes of both slots: two lists with a line between them.</summary>
    ItemInfoClass[]? ReadRunes() =>
        _userRuneInventoryData?.Split('_').SelectMany(slot => Read<ItemInfoClass[]>(slot) ?? []).ToArray();
}
