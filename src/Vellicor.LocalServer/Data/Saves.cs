using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vellicor.LocalServer;

/// <summary>The players' saves: the newest of each account and the one before.</summary>
static class Saves
{
    const int Kept = 2;
    const int FirstDaysWithMoreGold = 30;

    /// <summary>New players find their first tickets made: the beginner's missions lead to a dungeon and to a match within minutes.</summary>
    static readonly TimeSpan TimeForFirstTickets = TimeSpan.FromHours(1.0);

    static readonly FieldInfo[] parts = typeof(SaveDataClass).GetFields();

    /// <summary>Keeps a save as it came, if it is whole, this player's own, and not overtaken by a later one.</summary>
    public static string Store(RequestContext context)
    {
        Account account = context.Account;
        var save = context.ReadData<SaveDataClass>();
        if (!Array.TrueForAll(parts, part => part.GetValue(save) is string))
            throw new FormatException("A save lacks parts.");
        UserSaveDataOrgClass player = GetPlayer(save);
        if (player.no != account.UserNo)
            throw new Refusal("This save is another player's.");
        GameRules.SwitchTo(context.MainServer);
        var whole = new UserData();
        if (!SaveData.TryRead(whole, save))
            throw new FormatException("A part of a save can't be read.");
        // The game drops a save that a later one has overtaken, but can't call it back.
        if (!context.Realm.TryAcceptSave(account.UserNo, context.ArrivalNumber))
            throw new Refusal("A later save is already here.");

        context.Database.Execute("INSERT INTO save (user_no, saved_at, body) VALUES ($1, $2, $3)", account.UserNo, context.NowText, context.PackedData);
        context.Database.Execute(
            "DELETE FROM save WHERE user_no = $1 AND id NOT IN (SELECT id FROM save WHERE user_no = $1 ORDER BY id DESC LIMIT $2)", account.UserNo, Kept);
        account.Rename(context.Database, player.nickName);
        StoreModes.MarkDelivered(context, save._restorePurchaseData!);
        context.Realm.PlayerCache[account.UserNo] = player;
        Measure(context, player, whole);
        return "OK";
    }

    /// <summary>How strong the player is now decides how strong others are.</summary>
    static void Measure(RequestContext context, UserSaveDataOrgClass player, UserData whole)
    {
        Comrades.RecordPowers(context);
        var yardstick = State.Read<Yardstick>(context);
        yardstick.Update(player.realMaxStageLevel, whole);
        State.Write(context, yardstick);
        // A hero that was chosen in the guild stands for the player until a save names one.
        var part = State.Read<GuildPart>(context);
        if (part.hero == 0)
            return;
        part.hero = 0;
        State.Write(context, part);
    }

    /// <summary>The player record of an account's newest save, or a fresh one.</summary>
    public static UserSaveDataOrgClass GetPlayer(RequestContext context, Account account)
    {
        if (context.Realm.PlayerCache.TryGetValue(account.UserNo, out UserSaveDataOrgClass? known))
            return known;
        UserSaveDataOrgClass player = GetNewest(context, account) is { } save
            ? GetPlayer(save)
            : new UserSaveDataClass { no = account.UserNo, nickName = account.Nickname };
        return context.Realm.PlayerCache[account.UserNo] = player;
    }

    /// <summary>The same of any player on this machine.</summary>
    public static UserSaveDataOrgClass GetPlayer(RequestContext context, int userNo) => GetPlayer(context, Account.Get(context.Database, userNo));

    public static SaveDataClass? GetNewest(RequestContext context, Account account) =>
        Stored(context, account.UserNo).Select(save => TryRead(save.Body)).FirstOrDefault(save => save is not null);

    /// <summary>Each save has a higher number than the one before; 0 for none.</summary>
    public static int GetNewestId(RequestContext context) =>
        context.Database.Read("SELECT coalesce(max(id), 0) FROM save WHERE user_no = $1", row => row.GetInt32(0), context.Account.UserNo)[0];

    /// <summary>The newest save that can be read. Only an account that never had one gets a fresh start.</summary>
    public static string Load(RequestContext context)
    {
        Account account = context.Account == Account.None ? context.Account = Account.Create(context) : context.Account;
        var stored = Stored(context, account.UserNo);
        if (stored.Count == 0)
            return First(context, account).ToJson().ToZip();
        foreach (var (at, body) in stored)
            if (TryRead(body) is { } save)
            {
                PvpModes.UndoUnsavedMatches(context);
                Islands.UndoUnsavedBattle(context);
                GuildBattleModes.UndoUnsavedBattles(context);
                Islands.TakeTicketsFromSave(context, GetPlayer(save));
                save._userSaveData = WithOwnMembers(save._userSaveData!, context, account, at);
                return save.ToJson().ToZip();
            }
        throw new InvalidOperationException($"No save of account {account.UserNo} can be read.");
    }

    static List<(string At, string Body)> Stored(RequestContext context, int userNo) =>
        context.Database.Read("SELECT saved_at, body FROM save WHERE user_no = $1 ORDER BY id DESC", row => (row.GetString(0), row.GetString(1)), userNo);

    static SaveDataClass? TryRead(string body)
    {
        try
        {
            var save = Json.Read<SaveDataClass>(body.ToUnZip());
            GetPlayer(save);
            return save;
        }
        catch (Exception damage) when (damage is FormatException or JsonException)
        {
            Log.Error($"A stored save can't be read; the one before takes its place. {damage.Message}");
            return null;
        }
    }

    /// <summary>Reads what must not be missing: the player and the heroes.</summary>
    static UserSaveDataOrgClass GetPlayer(SaveDataClass save)
    {
        Json.Read<UserCharacterInfoClass[]>(save._userCharacterData ?? "");
        return Json.Read<UserSaveDataOrgClass>(save._userSaveData ?? "");
    }

    /// <summary>Sets what the server knows better, in the text itself: members that this server doesn't know survive.</summary>
    static string WithOwnMembers(string player, RequestContext context, Account account, string savedAt)
    {
        JsonNode text = JsonNode.Parse(player)!;
        text[nameof(UserSaveDataOrgClass.no)] = account.UserNo;
        text[nameof(UserSaveDataOrgClass.server)] = account.MainServer;
        text[nameof(UserSaveDataOrgClass.location)] = context.Realm.Region;
        // The game sets this time only when a run starts. Without the real one, the hours played would be paid again as hours away.
        text[nameof(UserSaveDataOrgClass.lastSaveTime)] = savedAt;
        text[nameof(UserSaveDataOrgClass.respectCount)] = PvpModes.GetRespects(context, State.Read<Daily>(context)).Count();
        text[nameof(UserSaveDataOrgClass.badgeLevel)] = PvpModes.GetBadge(context).ToString();
        // A season may have ended since that save, and an island may have been taken of which no save tells yet.
        var islands = State.Read<IslandPart>(context);
        text[nameof(UserSaveDataOrgClass.participateIsland)] = islands.participates;
        text[nameof(UserSaveDataOrgClass.islandParticipantTicketPurchase)] = islands.boughtCancels;
        if (islands.HoldsIsland && string.CompareOrdinal(islands.since, (string?)text[nameof(UserSaveDataOrgClass.islandLastGetItemTime)]) > 0)
            text[nameof(UserSaveDataOrgClass.islandLastGetItemTime)] = islands.since;
        return text.ToJsonString(unescaped);
    }

    static SaveDataClass First(RequestContext context, Account account)
    {
        DateTime now = context.Now;
        string ticketsBegan = (now - TimeForFirstTickets).ToStringTime();
        var player = new UserSaveDataClass
        {
            no = account.UserNo,
            server = account.MainServer,
            nickName = account.Nickname,
            location = context.Realm.Region,
            finishGoldBuffTime = now.AddDays(FirstDaysWithMoreGold).ToStringTime(),
            dungeonTicketCrateTime = ticketsBegan,
            pvpTicketCrateTime = ticketsBegan,
        };
        SaveDataClass save = CreateEmpty();
        save._userSaveData = player.ToJson();
        return save;
    }

    /// <summary>A save in which no part is missing and none says anything.</summary>
    public static SaveDataClass CreateEmpty()
    {
        var save = new SaveDataClass();
        foreach (FieldInfo part in parts)
            part.SetValue(save, "");
        return save;
    }

    static readonly JsonSerializerOptions unescaped = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
}
