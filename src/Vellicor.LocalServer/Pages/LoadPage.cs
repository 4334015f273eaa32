namespace Vellicor.LocalServer;

/// <summary>The page of the load server: the time, the list of main servers and their addresses. Its form fields are plain text.</summary>
sealed class LoadPage(Realm realm)
{
    public string Answer(ServerRequest request)
    {
        // A request without form fields asks for other servers, in case this one fails. There are none.
        bool hasNoFields = request.Form.Count == 0;
        if (hasNoFields)
            return "";

        return request.GetField("Mode") switch
        {
            null => GetMainServerAddress(request),
            "GetInitServerTime" => realm.Clock.NowText,
            "GetServerListV5" => GetServerList(),
            var mode => throw new FormatException($"The load server has no mode {mode}."),
        };
    }

    /// <summary>The only listed main server: its number, two flags (new; for an event), and how many accounts it has.</summary>
    string GetServerList()
    {
        int accountCount = Account.Count(realm.Database, MainServers.Recommended);
        const int isNew = 1, hasEvent = 1;
        return $"{MainServers.Recommended},{isNew},{hasEvent},{accountCount}";
    }

    /// <summary>The address to which the game sends the requests for a main server, such as http://localhost/20.</summary>
    static string GetMainServerAddress(ServerRequest request)
    {
        if (!MainServers.TryParse(request.GetField("MainServer"), out int mainServer))
            throw new FormatException("There is no such main server.");
        return new Uri(request.Address, $"{mainServer}").AbsoluteUri;
    }
}
