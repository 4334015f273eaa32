namespace Vellicor.Game;

/// <summary>Names, keys and rules of the main servers. A main server is a world of players; it consists of a normal server and one for beginners.</summary>
public static partial class Util
{
    /// <summary>Seconds for which a new account may stay on the server for beginners.</summary>
    const long BeginnerSeconds = CommonDefinition.BEGINNER_SERVER_PLAY_DAY * DaySeconds;

    static readonly string[] mainServerNames =
    [
        "키프트", "세레스", "비엘", "토니", "로딘", "케인", "라라", "샤크", "카이", "테론",
        "엘로스", "프리아", "퓨론", "세르", "라바니", "브리카", "에메르", "리스", "브리엘", "스타인",
        "아도레", "티린", "아스니스", "테스", "딘", "리오", "테오", "산드라", "사타", "베스",
    ];

    /// <summary>Stands for the chosen main server in the names of settings. A setting of a single account uses <see cref="GetOwnKey"/>.</summary>
    public static string GetServerKey() => $"Server{ServerAndMachineKey}";

    /// <summary>The key of a setting that belongs to the present account alone.</summary>
    internal static string GetOwnKey(string name) => $"{GetServerKey()}{name}{DataManager.GetUserNo()}";

    /// <summary>The key of the setting that remembers the chosen account slot of the present main server.</summary>
    public static string GetSlotKey() => $"Slot{ServerAndMachineKey}";

    /// <summary>Remembers the nickname for the title screen, which shows the account that was played last.</summary>
    public static void SaveAccountNickname(string nickname) => World.Current.Settings.SetText(NicknameKey, nickname);

    /// <summary>
    /// The key of the setting that remembers which account was played last. Its value is the user number that the server has given to this account.
    /// </summary>
    internal static string GetUserNoKey() => $"MainServer{ServerAndMachineKey}_UserNo";

    internal static string GetAccountNickname() => World.Current.Settings.GetText(NicknameKey);

    public static bool UsesSimpleDismantlingFilter() => DataManager.GetDismantlingMode() == 0;

    /// <param name="server">From 1 to 30.</param>
    public static string GetMainServerName(int server) => Locale.Text(GetOrEmpty(mainServerNames, server - 1));

    /// <summary>Each main server consists of a normal server, which has this number, and a server for beginners, which has the number 1.</summary>
    const int NormalServer = 0;

    /// <param name="server">0 for the normal server of a main server, 1 for the one for beginners.</param>
    public static string GetServerKindName(int server) => Locale.Text(server == NormalServer ? "일반 서버" : "초보자 서버");

    /// <summary>The server's name. Behind the name of a beginners' server stands the time for which the player may still stay there.</summary>
    /// <param name="server">0 for the normal server of a main server, 1 for the one for beginners.</param>
    public static string GetServerName(int server)
    {
        string name = GetServerKindName(server);
        bool isForBeginners = server != NormalServer;
        if (!isForBeginners)
            return name;

        string createTime = ServerAccountManager.Instance.createTimeOfAccountToPlay;
        bool hasAccount = createTime.Length > 0;
        long remainingSeconds = hasAccount ? GetRemainingBeginnerSeconds(createTime) : BeginnerSeconds;
        string remainingTime = remainingSeconds > 0 ? GetDurationInLargestUnit(remainingSeconds) : Locale.Text("{0}초", 0);
        return Phrase.WithNote(name, Phrase.TimeLeft(remainingTime));
    }

    /// <summary>Seconds for which an account that was created at this time may still stay on the beginners' server.</summary>
    internal static long GetRemainingBeginnerSeconds(string createTime) => Math.Max(0, GetDiffSec(GetAddTime(createTime, BeginnerSeconds), Now()));

    /// <summary>The main server to which the accounts of a closed main server have moved. A main server that is still open is returned as it is.</summary>
    public static int GetSuccessorServer(int mainServer) => mainServer switch
    {
        >= 2 and <= 15 => 1,
        >= 16 and <= 19 => 20,
        _ => mainServer,
    };

    public static bool IsClosedMainServer(int mainServer) => GetSuccessorServer(mainServer) != mainServer;

    public static bool CanCreateNewAccount(int mainServer) => !IsClosedMainServer(mainServer);

    static string NicknameKey => $"MainServer{ServerAndMachineKey}_Nickname";

    static string ServerAndMachineKey => World.Current.Settings.GetInt("MainServer") + World.Current.GetService<IMachine>().Id;
}
