using Microsoft.AspNetCore.Http;

namespace Vellicor.LocalServer;

/// <summary>The page of the load server: the time, the list of main servers and their addresses. Its form fields are plain text.</summary>
sealed class LoadPage(Realm realm)
{
    public async Task Post(HttpContext http)
    {
        IFormCollection form = await http.Request.ReadFormAsync().ConfigureAwait(false);
        string? answer = form["Mode"].FirstOrDefault() switch
        {
            "GetInitServerTime" => await realm.Run(() => realm.Clock.NowText).ConfigureAwait(false),
            "GetServerListV5" => await realm.Run(GetServerList).ConfigureAwait(false),
            null => GetMainServerAddress(form["MainServer"].FirstOrDefault()),
            _ => null,
        };
        if (answer is null)
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
        else
            await http.Response.WriteAsync(answer).ConfigureAwait(false);
    }

    /// <summary>The only listed main server: its number, two flags (new; for an event), and how many accounts it has.</summary>
    string GetServerList()
    {
        int accountCount = Account.Count(realm.Database, MainServers.Recommended);
        return $"{MainServers.Recommended},1,1,{accountCount}";
    }

    /// <summary>Null for a main server that doesn't exist.</summary>
    string? GetMainServerAddress(string? numberText)
    {
        bool exists = int.TryParse(numberText, out int mainServer) && MainServers.Exists(mainServer);
        return exists ? $"{realm.Address}/{mainServer}" : null;
    }
}
