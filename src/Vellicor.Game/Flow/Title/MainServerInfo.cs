namespace Vellicor.Game;

/// <summary>A main server that the player can choose.</summary>
public sealed class MainServerInfo
{
    /// <summary>Played last on this machine.</summary>
    public bool isPrevConnectServer;
    public int serverIndex;
    public string serverName = "";
    public bool isNewServer;
    public bool isEventServer;
    public int accountCount;
}
