using System.Text.Json;

namespace Vellicor.Game;

/// <summary>A save as it is sent to the server. Each part of the player's record is a JSON text of its own.</summary>
public sealed class SaveData : SaveDataClass
{
    /// <summary>Writes the player's record into this save, and returns the save as JSON.</summary>
    public string ToJson()
    {
        CopyFromPlayer(DataManager.Instance.userData);
        return Json.Write<SaveDataClass>(this);
    }

    void CopyFromPlayer(UserData player)
    {
        player.userSaveData.userID = DataManager.GetUserID();
        _userSaveData = player.userSaveData.ToJson();
        _userCharacterData = player.heroData.ToJson();
        _userInventoryData = player.userInventoryData.ToJson();
        _userStorageData = player.userStorageData.ToJson();
        _userRuneInventoryData = player.userRuneInventoryData.ToJson();
        _userArtifactData = player.userArtifactData.ToJson();
        _questData = player.questData.ToJson();
        _dungeonData = player.dungeonData.ToJson();
        _storeData = player.storeData.ToJson();
        _mailData = player.mailData.ToJson();
        _archivementData = player.achievementData.ToJson();
        _missionData = player.missionData.ToJson();
        _worldMapDungeonData = player.worldMapDungeonData.ToJson();
        _worldMapNPCData = player.worldMapNPCData.ToJson();
        _specialMarketData = player.specialMarketData.ToJson();
        _worldMapMinerData = player.worldMapMinerData.ToJson();
        _dailyQuestData = player.dailyQuestData.ToJson();
        _islandStorageData = player.islandStorageData.ToJson();
        _restorePurchaseData = DataManager.Instance.SaveReport.ToJson();
        _materialStorageData = player.materialStorageData.ToJson();
        _iceKingdomMineData = player.iceKingdomMineData.ToJson();
    }

    /// <summary>
    /// Reads the player's own save. Returns false when the save is incomplete or damaged. Then <paramref name="player"/> must never be saved, because data
    /// would be lost.
    /// </summary>
    public static bool TryRead(UserData player, SaveDataClass save)
    {
        if (IsIncomplete(save))
        {
            Log.Warning("The save lacks the player record or the heroes beside its other parts. It isn't loaded, and the server keeps it.");
            return false;
        }
        try
        {
            JsonToData(player, save, getFullData: true);
            return true;
        }
        // A damaged save can cause any kind of exception.
        catch (Exception damage)
        {
            Log.Warning($"The save can't be read. It isn't loaded, and the server keeps it. {damage.GetType().Name}: {damage.Message}");
            return false;
        }
    }

    /// <param name="getFullData">False for another player: only the record, the heroes and the runes are read, as far as they can be.</param>
    /// <exception cref="JsonException">A part of a full save can't be read.</exception>
    public static void JsonToData(UserData userData, SaveDataClass receivedData, bool getFullData)
    {
        if (!getFullData)
        {
            ReadLeniently(receivedData._userSaveData, userData.userSaveData.LoadSave);
            ReadLeniently(receivedData._userCharacterData, userData.heroData.LoadSave);
            ReadLeniently(receivedData._userRuneInventoryData, userData.userRuneInventoryData.LoadSave);
            return;
        }
        userData.userSaveData.LoadSave(receivedData._userSaveData);
        userData.heroData.LoadSave(receivedData._userCharacterData);
        userData.userRuneInventoryData.LoadSave(receivedData._userRuneInventoryData);
        userData.userInventoryData.LoadSave(receivedData._userInventoryData);
        userData.userStorageData.LoadSave(receivedData._userStorageData);
        userData.storeData.LoadSave(receivedData._storeData);
        userData.mailData.LoadSave(receivedData._mailData);
        userData.questData.LoadSave(receivedData._questData);
        userData.userArtifactData.LoadSave(receivedData._userArtifactData);
        userData.dungeonData.LoadSave(receivedData._dungeonData);
        userData.achievementData.LoadSave(receivedData._archivementData);
        userData.missionData.LoadSave(receivedData._missionData);
        userData.worldMapDungeonData.LoadSave(receivedData._worldMapDungeonData);
        userData.worldMapNPCData.LoadSave(receivedData._worldMapNPCData);
        userData.specialMarketData.LoadSave(receivedData._specialMarketData);
        userData.worldMapMinerData.LoadSave(receivedData._worldMapMinerData);
        userData.dailyQuestData.LoadSave(receivedData._dailyQuestData);
        userData.islandStorageData.LoadSave(receivedData._islandStorageData);
        userData.materialStorageData.LoadSave(receivedData._materialStorageData);
        userData.iceKingdomMineData.LoadSave(receivedData._iceKingdomMineData);
        UserSaveData record = userData.userSaveData;
        record.maxDungeonTicketCount = Math.Min(record.maxDungeonTicketCount, UserData.MaxRefilledTickets);
        record.maxPvPTicketCount = Math.Min(record.maxPvPTicketCount, UserData.MaxRefilledTickets);
    }

    /// <summary>Reads a part of another player's save. If the part is damaged, that player's record keeps its defaults.</summary>
    static void ReadLeniently(string? part, Action<string?> read)
    {
        try
        {
            read(part);
        }
        catch (JsonException damage)
        {
            Log.Warning($"A part of another player's save can't be read and keeps its defaults: {damage.Message}");
        }
    }

    /// <summary>
    /// Whether a save lacks the player's own record or the heroes, though it has other parts. The save of a new account has no parts but the player's own
    /// record, and counts as complete.
    /// </summary>
    static bool IsIncomplete(SaveDataClass save)
    {
        bool hasRecord = !string.IsNullOrEmpty(save._userSaveData);
        bool hasHeroes = !string.IsNullOrEmpty(save._userCharacterData);
        int partCount = typeof(SaveDataClass).GetFields().Count(part => part.GetValue(save) is string { Length: > 0 });
        bool hasOtherParts = partCount > (hasRecord ? 1 : 0);
        return hasOtherParts && !(hasRecord && hasHeroes);
    }
}
