namespace Vellicor.Game;

/// <summary>Who the player is to the server, and where the servers are.</summary>
public sealed partial class DataManager
{
    const string SERVER = "Roveru77";
    const string LOAD_SERVER_PAGE = "Server.aspx";

    sealed class Servers
    {
        public int server, slot, mainServer = -1;
        public bool isSet;
        public string? game;
    }

    static Servers servers => World.Current.GetSharedState<Servers>();

    /// <summary>The current game server, without a stroke at the end.</summary>
    public static string DEFAULT_SERVER_URL => servers.game ?? BASE_SERVER_URL;

    /// <summary>The page that all requests to the game server go to.</summary>
    public static string URL => servers.game is { } game ? $"{game}/{SERVER}.aspx" : GetLoadServerURL();

    static string BASE_SERVER_URL => World.Current.GetService<ServerAddress>().BaseAddress;

    public static string GetLoadServerURL() => $"{BASE_SERVER_URL}/{LOAD_SERVER_PAGE}";

    /// <summary>The page with news and with what changed.</summary>
    public static string GetPatchInfoURL() =>
        $"{BASE_SERVER_URL}/Patch/?lang={Locale.Instance.GetCurrentSupportLanguage()}&Mode=Notice&OS={Util.GetOS()}";

    /// <summary>Names this installation. It is the player's only credential: never log or show it.</summary>
    public static string GetUserID() => World.Current.GetService<IMachine>().Id;

    public static int GetServer() => servers.server;
    public static void SetServer(int server) => servers.server = server;

    public static int GetSlot() => servers.slot;
    public static void SetSlot(int slot) => servers.slot = slot;

    /// <summary>−1 until it has been chosen in this run.</summary>
    public static int GetMainServer() => servers.mainServer;

    /// <summary>Takes the main server that the player chose last.</summary>
    public static void SetMainServer() => servers.mainServer = World.Current.Settings.GetInt("MainServer");

    public static int GetServerGroup() => GetMainServer() switch
    {
        < 6 => 1,
        < 11 => 2,
        < 16 => 3,
        <= 20 => 4,
        _ => 5,
    };

    public static bool IsOriginalVersion() => GetMainServer() < 99;

    /// <summary>The edition of its own has other heroes and products.</summary>
    public static bool IsKestrineVersion() => Global.PACKAGE.EndsWith("kestrine", StringComparison.Ordinal);

    public static bool CanOpenNewContent() => GetMainServer() is 1 or 20;

    /// <summary>Encryption, once there, is never given up.</summary>
    public static bool CanMoveTo(string url) =>
        ServerAddress.Parse(url) is { } next
            && (next.Scheme == Uri.UriSchemeHttps || ServerAddress.Parse(DEFAULT_SERVER_URL)?.Scheme != Uri.UriSchemeHttps);

    /// <summary>Moves to another game server. Without force, only the first call of a run does.</summary>
    /// <param name="changeByAuto">The watchdog moves; it looks again soon.</param>
    public static void SetServerURL(string url, bool forceChange, bool changeByAuto)
    {
        if (!CanMoveTo(url))
        {
            Log.Warning("The new address of the game server is none, or not encrypted as the old one is; the game stays where it is.");
            return;
        }
        if (forceChange)
            WebServerManager.Instance.SetWaitCheckDelay(changeByAuto ? 30f : 180f);
        else if (servers.isSet)
            return;
        else
            servers.isSet = true;
        servers.game = url;
    }
}
