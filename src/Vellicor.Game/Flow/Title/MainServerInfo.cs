namespace Vellicor.Game;

/// <summary>A main server in the list of the title screen.</summary>
public sealed class MainServerInfo
{
    /// <summary>Whether the last game on this machine was played on this main server.</summary>
    public bool wasPlayedLast;
    public int serverIndex;
    public string serverName = "";
    public bool isNewServer;
    public bool isEventServer;
    public int accountCount;
}
