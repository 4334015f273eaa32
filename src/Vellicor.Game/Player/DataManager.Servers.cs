namespace Vellicor.Game;

/// <summary>The player's account on the server, and the addresses of the servers.</summary>
public sealed partial class DataManager
{
    const string SERVER = "Roveru77";
    const string LOAD_SERVER_PAGE = "Server.aspx";

    sealed class Servers
    {
        public int server, slot, mainServer = -1;

        /// <summary>
        /// Whether a call of <see cref="SwitchServer"/> with replacesEarlierAddress: false has already set the address. Further calls of this kind do nothing.
        /// </summary>
        public bool hasUsedOneTimeSwitch;

        /// <summary>The address of the game server, or null before it is known.</summary>
        public string? gameServer;
    }

    static Servers servers => World.Current.GetSharedState<Servers>();

    /// <summary>The address of the present game server, without a slash at the end.</summary>
    public static string GameServerAddress => servers.gameServer ?? BASE_SERVER_URL;

    /// <summary>The address of the page that all requests to the game server are sent to.</summary>
    public static string URL => servers.gameServer is null ? GetLoadServerURL() : $"{servers.gameServer}/{SERVER}.aspx";

    static string BASE_SERVER_URL => World.Current.GetService<ServerAddress>().BaseAddress;

    public static string GetLoadServerURL() => $"{BASE_SERVER_URL}/{LOAD_SERVER_PAGE}";

    public static string GetPatchInfoURL() =>
        $"{BASE_SERVER_URL}/Patch/?lang={Language.Current.ID}&Mode=Notice&OS={Util.GetOS()}";

    /// <summary>The id of this installation. It is the player's only credential, so it must never be logged or shown.</summary>
    public static string GetUserID() => World.Current.GetService<IMachine>().Id;

    public static int GetServer() => servers.server;
    public static void SetServer(int server) => servers.server = server;

    public static int GetSlot() => servers.slot;
    public static void SetSlot(int slot) => servers.slot = slot;

    /// <summary>The number of the main server, or −1 before it is chosen. See "Main servers" in docs/code.md.</summary>
    public static int GetMainServer() => servers.mainServer;

    /// <summary>Whether this is main server 1. Many rules are different there from those on all other main servers.</summary>
    public static bool IsFirstMainServer => GetMainServer() == 1;

    public static bool IsMainServer1To5 => GetServerGroup() == 1;
    public static bool IsMainServer1To10 => GetServerGroup() <= 2;

    public static bool IsMainServerFrom21 => GetServerGroup() == 5;

    /// <summary>Uses the main server that the player has chosen last.</summary>
    public static void SetMainServer() => servers.mainServer = World.Current.Settings.GetInt("MainServer");

    /// <summary>The group of the main server, from 1 to 5. Many rules differ from group to group.</summary>
    public static int GetServerGroup() => GetMainServer() switch
    {
        < 6 => 1,
        < 11 => 2,
        < 16 => 3,
        <= 20 => 4,
        _ => 5,
    };

    public static bool IsOriginalVersion() => GetMainServer() < 99;

    /// <summary>Whether this is the Kestrine edition, which has fewer heroes and products.</summary>
    public static bool IsKestrineVersion() => Global.PACKAGE.EndsWith("kestrine", StringComparison.Ordinal);

    /// <summary>Whether the main server has the ice kingdom and the other later regions.</summary>
    public static bool CanOpenNewContent() => GetMainServer() is 1 or 20;

    /// <summary>Whether the game may switch to this address. From an encrypted server it only switches to another encrypted one.</summary>
    public static bool CanMoveTo(string url)
    {
        Uri? newAddress = ServerAddress.Parse(url);
        if (newAddress is null)
            return false;

        string presentServer = GameServerAddress;
        bool isPresentServerEncrypted = ServerAddress.Parse(presentServer)?.Scheme == Uri.UriSchemeHttps;
        bool isNewServerEncrypted = newAddress.Scheme == Uri.UriSchemeHttps;
        return isNewServerEncrypted || !isPresentServerEncrypted;
    }

    /// <summary>Switches to another game server.</summary>
    /// <param name="replacesEarlierAddress">If false, only the first such call in a run of the game switches the server.</param>
    /// <param name="hasServerFailed">Whether the game switches because the present server is down. If so, it soon checks whether the new server
    /// answers.</param>
    public static void SwitchServer(string url, bool replacesEarlierAddress, bool hasServerFailed)
    {
        if (!CanMoveTo(url))
        {
            Log.Warning("The new address of the game server is invalid, or not encrypted as the old one is. The game keeps its server.");
            return;
        }

        bool isOneTimeSwitch = !replacesEarlierAddress;
        if (isOneTimeSwitch && servers.hasUsedOneTimeSwitch)
            return;

        if (isOneTimeSwitch)
            servers.hasUsedOneTimeSwitch = true;
        else
            PostponeServerCheck(hasServerFailed);
        servers.gameServer = url;
    }

    /// <summary>Gives a new server some time before the game checks whether it answers.</summary>
    /// <param name="hasServerFailed">Whether the previous server was down. Then the new server gets less time.</param>
    static void PostponeServerCheck(bool hasServerFailed)
    {
        const float secondsAfterFailure = 30f, usualSeconds = 180f;
        WebServerManager.Instance.PauseChecks(hasServerFailed ? secondsAfterFailure : usualSeconds);
    }
}
