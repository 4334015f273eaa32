using Microsoft.AspNetCore.Http;

namespace Vellicor.LocalServer;

/// <summary>The load server: the time, the list of main servers, and where each one is. Its fields are plain text.</summary>
sealed class LoadPage(Realm realm)
{
    public async Task Post(HttpContext context)
    {
        IFormCollection form = await context.Request.ReadFormAsync().ConfigureAwait(false);
        string? answer = form["Mode"].FirstOrDefault() switch
        {
            "GetInitServerTime" => await realm.Do(() => realm.Clock.Text).ConfigureAwait(false),
            "GetServerListV5" => await realm.Do(() => $"{MainServers.Offered},1,1,{Account.Count(realm.Database, MainServers.Offered)}").ConfigureAwait(false),
            null => MainServerURL(form["MainServer"].FirstOrDefault()),
            _ => null,
        };
        if (answer is null)
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        else
            await context.Response.WriteAsync(answer).ConfigureAwait(false);
    }

    string? MainServerURL(string? mainServer) =>
        int.TryParse(mainServer, out int main) && MainServers.Exists(main) ? $"{realm.Address}/{main}" : null;
}
