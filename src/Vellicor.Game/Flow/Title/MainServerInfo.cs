namespace Vellicor.Game;

/// <summary>A main server in the list of the title screen.</summary>
public sealed class MainServerInfo
{
    /// <summary>Whether this machine has played on the server last.</summary>
    public bool isPrevConnectServer;
    public int serverIndex;
    public string serverName = "";
    public bool isNewServer;
    public bool isEventServer;
    public int accountCount;
}
