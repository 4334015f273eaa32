using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Vellicor.LocalServer;

/// <summary>The page of the game server. It answers all requests of the game but those to the load server. Their form fields are packed.</summary>
sealed class GamePage(Realm realm)
{
    const int MaxFormFields = 16;

    /// <summary>Bytes of a single form field. The longest field is a save.</summary>
    const int MaxFieldLength = 24 << 20;

    static readonly FormOptions formLimits = new() { ValueCountLimit = MaxFormFields, ValueLengthLimit = MaxFieldLength };

    /// <summary>How many requests have arrived since the server was started.</summary>
    long arrivalCount;

    public async Task Post(HttpContext http, int mainServer)
    {
        long arrivalNumber = Interlocked.Increment(ref arrivalCount);
        (int status, string answer) = await Answer(http.Request, mainServer, arrivalNumber).ConfigureAwait(false);
        http.Response.StatusCode = status;
        await http.Response.WriteAsync(answer).ConfigureAwait(false);
    }

    /// <summary>Reads a request and answers it. Every failure becomes an HTTP error, because the game often reads nothing but the status.</summary>
    async Task<(int Status, string Answer)> Answer(HttpRequest request, int mainServer, long arrivalNumber)
    {
        if (!MainServers.Exists(mainServer))
            return (StatusCodes.Status404NotFound, "There is no such server.");
        if (!request.HasFormContentType)
            return (StatusCodes.Status400BadRequest, "This page takes forms.");

        eServerAPIType? requestedMode = null;
        try
        {
            IFormCollection form = await request.ReadFormAsync(formLimits).ConfigureAwait(false);
            string idempotencyKey = request.Headers[IWeb.KeyHeader].ToString();
            var context = new RequestContext(realm, mainServer, form, idempotencyKey, arrivalNumber);
            requestedMode = context.Mode;
            Mode mode = ModeTable.Find(context.Mode);
            return await realm.Run(() => Answer(mode, context)).ConfigureAwait(false);
        }
        catch (Refusal refusal)
        {
            return (StatusCodes.Status409Conflict, refusal.Message);
        }
        catch (Exception failure) when (failure is FormatException or JsonException or InvalidDataException or OverflowException or BadHttpRequestException)
        {
            Log.Warning($"A request can't be read (mode {requestedMode}): {failure.Message}");
            return (StatusCodes.Status400BadRequest, "The request can't be read.");
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"The local server failed in mode {requestedMode}: {failure}");
            return (StatusCodes.Status500InternalServerError, "The server has failed.");
        }
    }

    /// <summary>Answers a request that could be read. A repeated request gets its first answer again.</summary>
    static (int Status, string Answer) Answer(Mode mode, RequestContext context)
    {
        bool isAccountStillInUse = mode.ApiType == eServerAPIType.SaveUserData;
        if (isAccountStillInUse)
            Account.UndoUnnoticedDeletion(context);
        context.Account = Account.FindRequester(context);
        if (mode.Asker == Asker.Player && context.Account == Account.None)
            throw new Refusal("This account doesn't exist.");

        string? earlierAnswer = AnswerCache.Find(context);
        if (earlierAnswer is not null)
            return (StatusCodes.Status200OK, earlierAnswer);

        string answer = mode.Answer(context);
        AnswerCache.Store(context, answer);
        return (StatusCodes.Status200OK, answer);
    }
}
