using System.Globalization;

namespace Vellicor.Game;

/// <summary>The fields that forms are made of.</summary>
static class FormFields
{
    public static readonly FormField
        Mode = new("Mode", call => Number((int)call.ApiType)),
        Server = new("Server", _ => Number(DataManager.GetServer())),
        Slot = new("Slot", _ => Number(DataManager.GetSlot())),
        UserNo = new("UserNo", _ => Number(DataManager.GetUserNo())),
        UserID = new("UserID", _ => DataManager.GetUserID()),
        CallerData = new("Data", call => call.Data!),
        Request = new("Request", _ => ""),
        CafeServerVersion = new("CafeServerVersion", _ => Number(WWWManager.CAFE_SERVER_VERSION)),
        MainServer = new("MainServer", _ => StoredMainServer()) { Varies = true },
        // The islands belong to a whole main server.
        MainServerAsServer = new("Server", _ => StoredMainServer()),
        // The guild's own affairs: its number stands where the player's is elsewhere.
        GuildNo = new("UserNo", _ => Number(CurrentGuild())),

        Envelope = new("Data", _ => DataManager.Instance.userData.GetSaveData().ToJson()) { Varies = true },
        NewAppData = new("Data", _ => new RequestNewAppURLClass { package = Global.PACKAGE, clientOS = Util.GetOS() }.ToJson()),
        VersionData = new("Data", _ => new RequestVersionClass
        {
            package = Global.PACKAGE,
            requestScene = eSCENE.Game,
            userID = DataManager.GetUserID(),
            clientOS = Util.GetOS(),
        }.ToJson()),
        StageData = new("Data", _ => new RequestStageProgressClass
        {
            userID = DataManager.GetUserID(),
            stage = DataManager.Instance.userData.GetCurrentStageLevel(eStageMode.Forest),
        }.ToJson()) { Varies = true },
        GuildListData = new("Data", call => new RequestGuildListClass
        {
            search = call.Data,
            language = Locale.Instance.GetCurrentSupportLanguage(),
        }.ToJson()) { Varies = true };

    public static readonly FormField[]
        Player = [Mode, Server, Slot, UserNo],
        PlayerData = [.. Player, CallerData],
        QuickMessageFields =
        [
            new("Language", _ => ChatManager.Instance.GetActiveLanguage(false)) { Varies = true },
            new("ChatType", call => Number((int)Message(call).chatType)),
            new("GuildNo", call => Number(Message(call).guildNo)),
            new("ToUserNo", call => Number(Message(call).toUserNo)),
            new("Message", call => Message(call).message ?? ""),
        ];

    /// <summary>Some pages know a mode by name.</summary>
    public static FormField ModeName(string name) => new("Mode", _ => name);

    /// <summary>Number of the player's guild; 0 without one, and before the player's record is there.</summary>
    public static int CurrentGuild() => DataManager.Instance.userData?.userGuildData.guildInfo.guildNo ?? 0;

    static string StoredMainServer() => Number(World.Current.Settings.GetInt("MainServer"));

    static RequestSendQuickMessage Message(ServerCall call) => Json.Read<RequestSendQuickMessage>(call.Data!);

    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
