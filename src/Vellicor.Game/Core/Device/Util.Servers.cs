namespace Vellicor.Game;

/// <summary>Main servers are worlds that the player chooses from; each has a normal server and one for beginners.</summary>
public static partial class Util
{
    const long BeginnerSeconds = CommonDefinition.BEGINNER_SERVER_PLAY_DAY * DaySeconds;

    static readonly string[] mainServerNames =
    [
        "키프트", "세레스", "비엘", "토니", "로딘", "케인", "라라", "샤크", "카이", "테론",
        "엘로스", "프리아", "퓨론", "세르", "라바니", "브리카", "에메르", "리스", "브리엘", "스타인",
        "아도레", "티린", "아스니스", "테스", "딘", "리오", "테오", "산드라", "사타", "베스",
    ];

    /// <summary>Stands before the keys of settings for a main server. Its accounts share them; for what must not be mixed up see <see cref="GetOwnKey"/>.</summary>
    public static string GetServerKey() => $"Server{AccountKey}";

    /// <summary>The key of a setting that each account has for itself.</summary>
    internal static string GetOwnKey(string name) => $"{GetServerKey()}{name}{DataManager.GetUserNo()}";

    /// <summary>The key of the account slot that was chosen on this main server.</summary>
    public static string GetSlotKey() => $"Slot{AccountKey}";

    /// <summary>The title screen shows the name of the account that was played last.</summary>
    public static void SaveAccountNickname(string nickname) => World.Current.Settings.SetText(NicknameKey, nickname);

    /// <summary>The key of the number by which the server knows the account that was played last.</summary>
    internal static string GetUserNoKey() => $"MainServer{AccountKey}_UserNo";

    internal static string GetAccountNickname() => World.Current.Settings.GetText(NicknameKey);

    public static bool IsUseSimpleItemSellSettings() => DataManager.GetItemSellMode() == 0;

    /// <param name="server">From 1 to 30.</param>
    public static string GetMainServerName(int server) => Locale.Text(GetOrEmpty(mainServerNames, server - 1));

    public static string GetJustServerName(int server) => Locale.Text(server == 0 ? "일반 서버" : "초보자 서버");

    /// <summary>The beginners' server with the time that the player may still stay there.</summary>
    public static string GetServerName(int server)
    {
        if (server == 0)
            return GetJustServerName(server);
        string since = ServerAccountManager.Instance.createTimeForDefaultAccount;
        long left = since.Length == 0 ? BeginnerSeconds : GetBeginnerTime(since);
        string time = left == 0 ? Locale.Text("{0}초", 0) : GetRemainTimeInfoShortText(left);
        return Phrase.WithNote(GetJustServerName(server), Phrase.Left(time));
    }

    /// <summary>Seconds that an account of this age may still stay on the beginners' server.</summary>
    internal static long GetBeginnerTime(string createTime) => Math.Max(0, GetDiffSec(GetAddTime(createTime, BeginnerSeconds), Now()));

    /// <summary>Where the accounts of a closed main server live on.</summary>
    public static int GetMovedServer(int mainServer) => mainServer switch
    {
        >= 2 and <= 15 => 1,
        >= 16 and <= 19 => 20,
        _ => mainServer,
    };

    public static bool IsNeedToMoveServer(int mainServer) => GetMovedServer(mainServer) != mainServer;

    public static bool CanCreateNewAccount(int mainServer) => !IsNeedToMoveServer(mainServer);

    static string NicknameKey => $"MainServer{AccountKey}_Nickname";

    static string AccountKey => World.Current.Settings.GetInt("MainServer") + World.Current.GetService<IMachine>().Id;
}
