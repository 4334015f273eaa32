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

    /// <summary>Reads an envelope in which every part has to be a text, or missing.</summary>
    /// <exception cref="JsonException">It is no envelope, or a part is something else.</exception>
    public static SaveDataClass ReadWhole(string text)
    {
        using JsonDocument envelope = JsonDocument.Parse(text);
        if (envelope.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException("The save is no record.");
        foreach (JsonProperty part in envelope.RootElement.EnumerateObject())
            if (typeof(SaveDataClass).GetField(part.Name) is not null && part.Value.ValueKind is not (JsonValueKind.String or JsonValueKind.Null))
                throw new JsonException($"The save's part {part.Name} is no text.");
        return Json.Read<SaveDataClass>(text);
    }
}
