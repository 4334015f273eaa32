using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Vellicor.LocalServer;

/// <summary>The game server: every mode whose form is packed.</summary>
sealed class GamePage(Realm realm)
{
    static readonly FormOptions limits = new() { ValueCountLimit = 16, ValueLengthLimit = 24 << 20 };

    long arrivals;

    public async Task Post(HttpContext context, int main)
    {
        long arrival = Interlocked.Increment(ref arrivals);
        (int status, string answer) = await Answer(context, main, arrival).ConfigureAwait(false);
        context.Response.StatusCode = status;
        await context.Response.WriteAsync(answer).ConfigureAwait(false);
    }

    async Task<(int, string)> Answer(HttpContext context, int main, long arrival)
    {
        if (!MainServers.Exists(main))
            return (StatusCodes.Status404NotFound, "There is no such server.");
        if (!context.Request.HasFormContentType)
            return (StatusCodes.Status400BadRequest, "This page takes forms.");
        eServerAPIType? asked = null;
        try
        {
            IFormCollection form = await context.Request.ReadFormAsync(limits).ConfigureAwait(false);
            var call = new Call(realm, main, form, context.Request.Headers[IWeb.KeyHeader].ToString(), arrival);
            asked = call.Mode;
            Mode mode = ModeTable.Find(call.Mode);
            return await realm.Do(() => Answer(mode, call)).ConfigureAwait(false);
        }
        catch (Refusal no)
        {
            return (StatusCodes.Status409Conflict, no.Message);
        }
        catch (Exception unreadable) when (unreadable is FormatException or JsonException or InvalidDataException or OverflowException or BadHttpRequestException)
        {
            Log.Warning($"A request can't be read (mode {asked}): {unreadable.Message}");
            return (StatusCodes.Status400BadRequest, "The request can't be read.");
        }
        catch (Exception fault) when (fault is not OperationCanceledException)
        {
            Log.Error($"The local server failed in mode {asked}: {fault}");
            return (StatusCodes.Status500InternalServerError, "The server has failed.");
        }
    }

    static (int, string) Answer(Mode mode, Call call)
    {
        call.Account = Account.Find(call);
        if (mode.Asker == Asker.Player && call.Account == Account.None)
            throw new Refusal("This account doesn't exist.");
        if (Answers.Find(call) is { } given)
            return (StatusCodes.Status200OK, given);
        string answer = mode.Answer(call);
        Answers.Keep(call, answer);
        return (StatusCodes.Status200OK, answer);
    }
}
