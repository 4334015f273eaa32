namespace Roveru77;

/// <summary>The player's accounts on all game servers.</summary>
public class ServerAccountListClass
{
    public ServerAccountListInfoClass[]? list;
}

public class ServerAccountListInfoClass
{
    public int server;

    /// <summary>Number of the account among the player's accounts on the same server.</summary>
    public int slot;
    public string? nickname;
    public string? createTime;
}
