namespace Vellicor.Game;

/// <summary>An account on the chosen main server, or the choice to create a new one.</summary>
public sealed class ServerAccountInfo
{
    /// <summary>The value of <see cref="server"/> for the beginners' server.</summary>
    public const int BeginnersServer = 1;

    public bool isNew;

    /// <summary>0 for the normal server, 1 for the beginners' server.</summary>
    public int server;
    public int slot;
    public string nickname = "";
    public string createTime = "";

    public string Name => nickname.Length > 0 ? nickname : Locale.Text("새 계정");
}
