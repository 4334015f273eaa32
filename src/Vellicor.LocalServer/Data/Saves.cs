using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vellicor.LocalServer;

/// <summary>The saves of all accounts. Of each account, the newest save and the one before are stored.</summary>
static class Saves
{
    const int SavesPerAccount = 2;

    /// <summary>For how many days a new player gets more gold.</summary>
    const int DaysOfStartBonus = 30;

    /// <summary>
    /// A new player has as many dungeon and PvP tickets at the start as others get within this time, because the beginner's missions need some within minutes.
    /// </summary>
    static readonly TimeSpan timeForFirstTickets = TimeSpan.FromHours(1.0);

    /// <summary>The fields of a save. Each contains a part of it as a JSON text.</summary>
    static readonly FieldInfo[] parts = typeof(SaveDataClass).GetFields();

    static readonly JsonSerializerOptions unescapedJson = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Stores a save that the game has sent.</summary>
    /// <returns>The answer for the game.</returns>
    /// <exception cref="FormatException">The save is incomplete or can't be read.</exception>
    /// <exception cref="Refusal">The save belongs to another account.</exception>
    public static string Store(RequestContext context)
    {
        Account account = context.Account;
        var save = context.ReadData<SaveDataClass>();
        if (!Array.TrueForAll(parts, part => part.GetValue(save) is string))
            throw new FormatException("A save lacks parts.");
        UserSaveDataOrgClass playerRecord = ReadPlayer(save);
        if (playerRecord.no != account.UserNo)
            throw new Refusal("This save is another player's.");

        GameRules.EnsureLoadedFor(context.MainServer);
        var userData = new UserData();
        if (!SaveData.TryRead(userData, save))
            throw new FormatException("A part of a save can't be read.");

        context.Database.Execute("INSERT INTO save (user_no, saved_at, body) VALUES ($1, $2, $3)", account.UserNo, context.NowText, context.PackedData);
        context.Database.Execute(
            "DELETE FROM save WHERE user_no = $1 AND id NOT IN (SELECT id FROM save WHERE user_no = $1 ORDER BY id DESC LIMIT $2)",
            account.UserNo, SavesPerAccount);
        account.Rename(context.Database, playerRecord.nickName);
        StoreRequests.NoteSavedGoods(context, save._restorePurchaseData!);
        context.Realm.PlayerCache[account.UserNo] = playerRecord;
        MeasurePlayerStrength(context, playerRecord, userData);
        UseRepresentativeOfSave(context);
        return "OK";
    }

    /// <summary>Measures how strong the saved player's teams are. The power of simulated players is calculated from it.</summary>
    static void MeasurePlayerStrength(RequestContext context, UserSaveDataOrgClass playerRecord, UserData userData)
    {
        Comrades.RecordPowers(context);
        var yardstick = State.Read<Yardstick>(context);
        yardstick.Update(playerRecord.realMaxStageLevel, userData);
        State.Write(context, yardstick);
    }

    /// <summary>Forgets the hero whom the player has chosen as representative in the guild. From now on, the choice is read from the new save.</summary>
    static void UseRepresentativeOfSave(RequestContext context)
    {
        var guildPart = State.Read<GuildPart>(context);
        if (guildPart.hero == 0)
            return;
        guildPart.hero = 0;
        State.Write(context, guildPart);
    }

    /// <summary>The player's data from the newest save of an account. If the account has never saved, the data of a new player.</summary>
    public static UserSaveDataOrgClass GetPlayer(RequestContext context, Account account)
    {
        if (context.Realm.PlayerCache.TryGetValue(account.UserNo, out UserSaveDataOrgClass? cachedPlayer))
            return cachedPlayer;

        SaveDataClass? save = GetNewest(context, account);
        UserSaveDataOrgClass player = save is null ? new UserSaveDataClass { no = account.UserNo, nickName = account.Nickname } : ReadPlayer(save);
        context.Realm.PlayerCache[account.UserNo] = player;
        return player;
    }

    /// <summary>The player's data from the newest save of the account with this user number.</summary>
    public static UserSaveDataOrgClass GetPlayer(RequestContext context, int userNo) => GetPlayer(context, Account.Get(context.Database, userNo));

    /// <summary>The newest save of an account that can be read, or null if there is none.</summary>
    public static SaveDataClass? GetNewest(RequestContext context, Account account) =>
        GetStoredSaves(context, account.UserNo).Select(storedSave => TryRead(storedSave.Body)).FirstOrDefault(save => save is not null);

    /// <summary>The number of the player's newest save, or 0 if there is none. Numbers rise with each save.</summary>
    public static int GetNewestId(RequestContext context) =>
        context.Database.Read("SELECT coalesce(max(id), 0) FROM save WHERE user_no = $1", row => row.GetInt32(0), context.Account.UserNo)[0];

    /// <summary>
    /// The save with which the game starts: the newest one that can be read. An account that has never saved gets a new one. Also creates the account if
    /// it doesn't exist yet.
    /// </summary>
    /// <returns>The packed save.</returns>
    /// <exception cref="InvalidOperationException">The account has saves, but none of them can be read.</exception>
    public static string Load(RequestContext context)
    {
        bool isNewPlayer = context.Account == Account.None;
        if (isNewPlayer)
            context.Account = Account.Create(context);
        List<(string SavedAt, string Body)> storedSaves = GetStoredSaves(context, context.Account.UserNo);
        if (storedSaves.Count == 0)
            return CreateFirstSave(context).ToJson().ToZip();

        foreach (var (savedAt, body) in storedSaves)
            if (TryRead(body) is { } save)
            {
                UndoBattlesStartedAfterSave(context);
                Islands.CopyTicketsFromSave(context, ReadPlayer(save));
                save._userSaveData = SetServerValues(context, save._userSaveData!, savedAt);
                return save.ToJson().ToZip();
            }
        throw new InvalidOperationException($"No save of account {context.Account.UserNo} can be read.");
    }

    /// <summary>
    /// Undoes the battles that have started after the newest save. The game was closed before it could save that their tickets were used.
    /// </summary>
    static void UndoBattlesStartedAfterSave(RequestContext context)
    {
        PvpRequests.UndoMatchesMissingInSave(context);
        Islands.UndoBattleMissingInSave(context);
        GuildBattleRequests.UndoBattlesMissingInSave(context);
    }

    /// <summary>The stored saves of an account, the newest first.</summary>
    static List<(string SavedAt, string Body)> GetStoredSaves(RequestContext context, int userNo) => context.Database.Read(
        "SELECT saved_at, body FROM save WHERE user_no = $1 ORDER BY id DESC", row => (row.GetString(0), row.GetString(1)), userNo);

    /// <summary>Unpacks a save. Returns null if it is damaged.</summary>
    static SaveDataClass? TryRead(string packedSave)
    {
        try
        {
            var save = Json.Read<SaveDataClass>(packedSave.ToUnZip());
            ThrowIfPlayerIsUnreadable(save);
            return save;
        }
        catch (Exception failure) when (failure is FormatException or JsonException)
        {
            Log.Error($"A stored save can't be read; the one before takes its place. {failure.Message}");
            return null;
        }
    }

    static void ThrowIfPlayerIsUnreadable(SaveDataClass save) => ReadPlayer(save);

    /// <summary>
    /// Reads the player's data in a save. Throws an exception if they or the heroes can't be read, because without them the save is worthless.
    /// </summary>
    static UserSaveDataOrgClass ReadPlayer(SaveDataClass save)
    {
        Json.Read<UserCharacterInfoClass[]>(save._userCharacterData ?? "");
        return Json.Read<UserSaveDataOrgClass>(save._userSaveData ?? "");
    }

    /// <summary>
    /// Replaces those values of a saved player that the server knows better than the save. All others stay in the JSON text as they are, also those that only a
    /// newer version of the game knows.
    /// </summary>
    static string SetServerValues(RequestContext context, string playerJson, string savedAt)
    {
        JsonNode player = JsonNode.Parse(playerJson)!;
        player[nameof(UserSaveDataOrgClass.no)] = context.Account.UserNo;
        player[nameof(UserSaveDataOrgClass.server)] = context.Account.MainServer;
        player[nameof(UserSaveDataOrgClass.location)] = context.Realm.Region;
        // The time in the save is that of the game's start. It is replaced, because otherwise the hours that the player has played after that would be rewarded
        // as time away.
        player[nameof(UserSaveDataOrgClass.lastSaveTime)] = savedAt;
        player[nameof(UserSaveDataOrgClass.respectCount)] = PvpRequests.GetRespects(context, State.Read<Daily>(context)).Count();
        eRankGrade badge = PvpRequests.StoreBestGradeAndGetBadge(context);
        player[nameof(UserSaveDataOrgClass.badgeLevel)] = badge.ToString();

        // The server knows more about the islands than the save. After the save was made, the season of the islands may have ended, or the player may have
        // taken an island.
        var islandPart = State.Read<IslandPart>(context);
        player[nameof(UserSaveDataOrgClass.participateIsland)] = islandPart.participates;
        int boughtTicketsForLeaving = islandPart.boughtCancels;
        player[nameof(UserSaveDataOrgClass.islandParticipantTicketPurchase)] = boughtTicketsForLeaving;
        string? endOfLastCountedHour = (string?)player[nameof(UserSaveDataOrgClass.islandLastGetItemTime)];
        bool wasIslandTakenAfterLastCountedHour = islandPart.HoldsIsland && string.CompareOrdinal(islandPart.since, endOfLastCountedHour) > 0;
        if (wasIslandTakenAfterLastCountedHour)
            player[nameof(UserSaveDataOrgClass.islandLastGetItemTime)] = islandPart.since;
        return player.ToJsonString(unescapedJson);
    }

    /// <summary>The save with which a new player starts.</summary>
    static SaveDataClass CreateFirstSave(RequestContext context)
    {
        DateTime now = context.Now;
        string startOfTicketWait = (now - timeForFirstTickets).ToStringTime();
        var player = new UserSaveDataClass
        {
            no = context.Account.UserNo,
            server = context.Account.MainServer,
            nickName = context.Account.Nickname,
            location = context.Realm.Region,
            finishGoldBuffTime = now.AddDays(DaysOfStartBonus).ToStringTime(),
            dungeonTicketCrateTime = startOfTicketWait,
            pvpTicketCrateTime = startOfTicketWait,
        };
        SaveDataClass save = CreateEmpty();
        save._userSaveData = player.ToJson();
        return save;
    }

    /// <summary>A save that has all parts, each with an empty text.</summary>
    public static SaveDataClass CreateEmpty()
    {
        var save = new SaveDataClass();
        foreach (FieldInfo part in parts)
            part.SetValue(save, "");
        return save;
    }
}
