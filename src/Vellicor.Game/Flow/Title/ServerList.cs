namespace Vellicor.Game;

/// <summary>
/// What the load server tells about the main servers: "20,1,1,0|1,0,0,2#2026-03-31 12:00:00" are two servers (number, new, event,
/// the player's accounts) and the time at which the old ones close. "@2026-01-05 12:00:00" is maintenance until then.
/// </summary>
public sealed class ServerList
{
    const int FieldCount = 4;

    /// <summary>New ones first, then the one played last, then those with more accounts.</summary>
    public List<MainServerInfo> Servers { get; } = [];

    /// <summary>Empty when the old servers stay.</summary>
    public string CloseDate { get; private set; } = "";

    public bool IsMaintenance { get; private set; }

    /// <summary>When the maintenance ends; may be empty.</summary>
    public string MaintenanceEnd { get; private set; } = "";

    /// <param name="lastServer">The main server that was played last, or −1.</param>
    public static ServerList Read(string text, int lastServer)
    {
        var list = new ServerList();
        if (text.Contains('@'))
        {
            (list.IsMaintenance, list.MaintenanceEnd) = (true, text.Split('@')[1]);
            return list;
        }
        string[] parts = text.Split('#');
        if (parts.Length > 1)
            list.CloseDate = parts[1];
        foreach (string item in parts[0].Split('|', StringSplitOptions.RemoveEmptyEntries))
            if (ReadServer(item, lastServer) is { } server)
                list.Servers.Add(server);
            else
                Log.Warning($"The list of main servers has an entry that can't be read, \"{item}\"; it is left out.");
        list.Servers.Sort(Compare);
        return list;
    }

    public MainServerInfo? Find(int mainServer) => Servers.Find(server => server.serverIndex == mainServer);

    /// <summary>Where a new player begins: the first event server that takes new accounts, else the newest server that does, else −1.</summary>
    public int GetRecommendServer()
    {
        IEnumerable<MainServerInfo> open = Servers.Where(server => Util.CanCreateNewAccount(server.serverIndex));
        return (open.FirstOrDefault(server => server.isEventServer) ?? open.MaxBy(server => server.serverIndex))?.serverIndex ?? -1;
    }

    /// <summary>Where the accounts of a main server are now; −1 when it is gone.</summary>
    public int Resolve(int mainServer)
    {
        int moved = Find(mainServer) is null ? Util.GetMovedServer(mainServer) : mainServer;
        return Find(moved) is null ? -1 : moved;
    }

    static MainServerInfo? ReadServer(string item, int lastServer)
    {
        string[] fields = item.Split(',');
        var numbers = new int[FieldCount];
        if (fields.Length != FieldCount)
            return null;
        for (int i = 0; i < FieldCount; i++)
            if (!int.TryParse(fields[i], out numbers[i]))
                return null;
        return new MainServerInfo
        {
            isPrevConnectServer = numbers[0] == lastServer,
            serverIndex = numbers[0],
            serverName = Util.GetMainServerName(numbers[0]),
            isNewServer = numbers[1] != 0,
            isEventServer = numbers[2] != 0,
            accountCount = numbers[3],
        };
    }

    static int Compare(MainServerInfo a, MainServerInfo b) =>
        (b.isNewServer, b.isPrevConnectServer, b.accountCount, a.serverIndex).CompareTo((a.isNewServer, a.isPrevConnectServer, a.accountCount, b.serverIndex));
}
