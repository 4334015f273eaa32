namespace Vellicor.Game;

/// <summary>
/// The list of main servers that the load server sends as a text, such as "20,1,1,0|1,0,0,2#2026-03-31 12:00:00". This text contains two servers. The four
/// numbers of a server are its index, 1 if it is new, 1 if it has an event, and the number of the player's accounts. After "#" follows the time at which the
/// old servers close. The text "@2026-01-05 12:00:00" means maintenance until that time.
/// </summary>
public sealed class ServerList
{
    const char MaintenanceSign = '@', CloseDateSign = '#', ServerSeparator = '|', FieldSeparator = ',';
    const int FieldCount = 4;

    /// <summary>
    /// All main servers. New servers come first, then the server that was played last, then the servers with the most accounts of the player.
    /// </summary>
    public List<MainServerInfo> Servers { get; } = [];

    /// <summary>The time at which the old servers close, or an empty text.</summary>
    public string CloseDate { get; private set; } = "";

    public bool IsMaintenance { get; private set; }

    /// <summary>The end of the maintenance, or an empty text when it isn't known.</summary>
    public string MaintenanceEnd { get; private set; } = "";

    /// <summary>Reads the list. Servers that can't be read are left out.</summary>
    /// <param name="lastServer">The main server that was played last, or −1.</param>
    public static ServerList Read(string text, int lastServer)
    {
        var list = new ServerList();
        if (text.Contains(MaintenanceSign))
        {
            list.IsMaintenance = true;
            list.MaintenanceEnd = text.Split(MaintenanceSign)[1];
            return list;
        }

        string[] serversAndCloseDate = text.Split(CloseDateSign);
        if (serversAndCloseDate.Length > 1)
            list.CloseDate = serversAndCloseDate[1];
        foreach (string entry in serversAndCloseDate[0].Split(ServerSeparator, StringSplitOptions.RemoveEmptyEntries))
        {
            MainServerInfo? server = ReadServer(entry, lastServer);
            if (server is null)
                Log.Warning($"The list of main servers has an entry that can't be read, \"{entry}\"; it is left out.");
            else
                list.Servers.Add(server);
        }
        list.Servers.Sort(Compare);
        return list;
    }

    public MainServerInfo? Find(int mainServer) => Servers.Find(server => server.serverIndex == mainServer);

    /// <summary>
    /// The main server that is recommended to a new player, or −1 if no server accepts new accounts. This is the first server with an event, or the newest
    /// server if there is no event.
    /// </summary>
    public int GetRecommendedServer()
    {
        IEnumerable<MainServerInfo> openServers = Servers.Where(server => Util.CanCreateNewAccount(server.serverIndex));
        MainServerInfo? eventServer = openServers.FirstOrDefault(server => server.isEventServer);
        MainServerInfo? newestServer = openServers.MaxBy(server => server.serverIndex);
        MainServerInfo? recommendedServer = eventServer ?? newestServer;
        return recommendedServer?.serverIndex ?? -1;
    }

    /// <summary>
    /// Returns the given main server if the list contains it. If it has been closed, returns the server to which its accounts have moved, or −1 if the list
    /// doesn't contain that server either.
    /// </summary>
    public int FindServerAfterMove(int mainServer)
    {
        int presentServer = Find(mainServer) is null ? Util.GetSuccessorServer(mainServer) : mainServer;
        return Find(presentServer) is null ? -1 : presentServer;
    }

    static MainServerInfo? ReadServer(string entry, int lastServer)
    {
        string[] fields = entry.Split(FieldSeparator);
        if (fields.Length != FieldCount)
            return null;
        var numbers = new int[FieldCount];
        for (int i = 0; i < FieldCount; i++)
            if (!int.TryParse(fields[i], out numbers[i]))
                return null;

        int serverIndex = numbers[0];
        return new MainServerInfo
        {
            serverIndex = serverIndex,
            serverName = Util.GetMainServerName(serverIndex),
            wasPlayedLast = serverIndex == lastServer,
            isNewServer = numbers[1] != 0,
            isEventServer = numbers[2] != 0,
            accountCount = numbers[3],
        };
    }

    /// <summary>
    /// Compares two main servers to sort the list: new servers come first, then the one that was played last, then those with more accounts of the player, then
    /// those with a lower index.
    /// </summary>
    static int Compare(MainServerInfo first, MainServerInfo second)
    {
        int order = second.isNewServer.CompareTo(first.isNewServer);
        if (order == 0)
            order = second.wasPlayedLast.CompareTo(first.wasPlayedLast);
        if (order == 0)
            order = second.accountCount.CompareTo(first.accountCount);
        if (order == 0)
            order = first.serverIndex.CompareTo(second.serverIndex);
        return order;
    }
}
