namespace Roveru77;

/// <summary>The player's accounts on the game servers.</summary>
public class ServerAccountListClass
{
    public ServerAccountListInfoClass[]? list;
}

public class ServerAccountListInfoClass
{
    public int server;
    public int slot;
    public string? nickname;
    public string? createTime;
}
