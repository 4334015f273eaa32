namespace Vellicor.Game;

/// <summary>An account on the chosen main server, or the place where a new one can be made.</summary>
public sealed class ServerAccountInfo
{
    public bool isNew;
    /// <summary>0 the normal server, 1 the one for beginners.</summary>
    public int server;
    public int slot;
    public string nickname = "";
    public string createTime = "";

    /// <summary>Who has just begun may not have one.</summary>
    public string Name => nickname.Length > 0 ? nickname : Locale.Text("새 계정");
}
