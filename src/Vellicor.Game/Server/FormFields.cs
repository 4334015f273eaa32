using System.Globalization;

namespace Vellicor.Game;

/// <summary>The fields of the forms that are posted to the server. The servers expect these names.</summary>
static class FormFields
{
    public static readonly FormField
        Mode = new("Mode", call => FormatNumber((int)call.ApiType)),
        Server = new("Server", _ => FormatNumber(DataManager.GetServer())),
        Slot = new("Slot", _ => FormatNumber(DataManager.GetSlot())),
        UserNo = new("UserNo", _ => FormatNumber(DataManager.GetUserNo())),
        UserID = new("UserID", _ => DataManager.GetUserID()),
        CallerData = new("Data", call => call.Data!),
        Request = new("Request", _ => ""),
        CafeServerVersion = new("CafeServerVersion", _ => FormatNumber(WWWManager.CAFE_SERVER_VERSION)),
        MainServer = new("MainServer", _ => ReadMainServer()) { Varies = true },
        // Each main server consists of a normal server and one for beginners. Both share the islands, so the request for the islands names the main server.
        MainServerAsServer = new("Server", _ => ReadMainServer()),
        // Some requests about a guild send the number of the guild in the field that otherwise contains the player's number.
        GuildNo = new("UserNo", _ => FormatNumber(GetGuildNo())),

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
            language = Language.Current.ID,
        }.ToJson()) { Varies = true };

    public static readonly FormField[]
        Player = [Mode, Server, Slot, UserNo],
        PlayerData = [.. Player, CallerData],
        QuickMessageFields =
        [
            new("Language", _ => ChatManager.Instance.GetChosenLanguage()) { Varies = true },
            new("ChatType", call => FormatNumber((int)ReadMessage(call).chatType)),
            new("GuildNo", call => FormatNumber(ReadMessage(call).guildNo)),
            new("ToUserNo", call => FormatNumber(ReadMessage(call).toUserNo)),
            new("Message", call => ReadMessage(call).message ?? ""),
        ];

    /// <summary>Creates a field that names the kind of request. Most pages of the server expect the kind as a number, but a few expect its name.</summary>
    public static FormField ModeName(string name) => new("Mode", _ => name);

    /// <summary>The number of the player's guild. 0 if the player has none, or if the save isn't loaded yet.</summary>
    public static int GetGuildNo() => DataManager.Instance.userData?.userGuildData.guildInfo.guildNo ?? 0;

    static string ReadMainServer() => FormatNumber(World.Current.Settings.GetInt("MainServer"));

    static RequestSendQuickMessage ReadMessage(ServerCall call) => Json.Read<RequestSendQuickMessage>(call.Data!);

    static string FormatNumber(int value) => value.ToString(CultureInfo.InvariantCulture);
}
