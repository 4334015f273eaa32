using Microsoft.AspNetCore.Http;

namespace Vellicor.LocalServer;

/// <summary>The page of the load server: the time, the list of main servers and their addresses. Its form fields are plain text.</summary>
sealed class LoadPage(Realm realm)
{
    public async Task Post(HttpContext http)
    {
        IFormCollection form = await http.Request.ReadFormAsync().ConfigureAwait(false);
        string? answer = await Answer(form).ConfigureAwait(false);
        if (answer is null)
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
        else
            await http.Response.WriteAsync(answer).ConfigureAwait(false);
    }

    /// <summary>The answer to a request, or null if it is invalid. A form without a mode asks for the address of a main server.</summary>
    async Task<string?> Answer(IFormCollection form)
    {
        string? mode = form["Mode"].FirstOrDefault();
        bool isAddressRequested = mode is null;
        if (isAddressRequested)
            return GetMainServerAddress(form["MainServer"].FirstOrDefault());
        return mode switch
        {
            "GetInitServerTime" => await realm.Run(() => realm.Clock.NowText).ConfigureAwait(false),
            "GetServerListV5" => await realm.Run(GetServerList).ConfigureAwait(false),
            _ => null,
        };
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
