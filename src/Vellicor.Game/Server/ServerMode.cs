namespace Vellicor.Game;

/// <summary>How callers start a mode: with the JSON text of a record, or without.</summary>
enum Called { Plain, WithJson }

/// <summary>Requests of which only the latest is answered.</summary>
enum Latest { No, Save, Ranking, GuildRanking, GuildList, GuildDetail }

/// <summary>A field of a form: its name, and where the value comes from.</summary>
sealed record FormField(string Name, Func<ServerCall, string> Value)
{
    /// <summary>It isn't always the same for the same player and data.</summary>
    public bool Varies { get; init; }
}

/// <summary>Everything in which one request differs from the others.</summary>
/// <param name="Read">Makes what the caller gets of the answer's text.</param>
sealed record ServerMode(eServerAPIType ApiType, Called Called, FormField[] Fields, Func<string, object> Read)
{
    /// <summary>The page to post to; the game server's own when none is given.</summary>
    public Func<string> Page { get; init; } = () => DataManager.URL;

    /// <summary>The load server reads its fields as they are; all others are packed.</summary>
    public bool IsPacked { get; init; } = true;

    /// <summary>Its last forms are posted again for the same player and data, so that they need not be packed again.</summary>
    public bool KeepsForm { get; } = !Fields.Any(field => field.Varies);

    public Latest Latest { get; init; }

    /// <summary>It pays, gives or begins something, which must not happen twice when the answer was lost.</summary>
    public bool IsDeed { get; init; }

    /// <summary>
    /// Hands out what the server grants with this answer to these data, or takes the price of what it has done; false when that is nothing. Such a
    /// request is a claim: it lives until a save holds goods or price. The caller hears of it afterwards.
    /// </summary>
    public Func<string?, object, bool>? Grant { get; init; }

    /// <summary>It changes what <see cref="IsNews"/> tells, as deeds and gifts do.</summary>
    public bool IsChange { get => field || IsDeed || Grant is not null; init; }

    /// <summary>The game takes over how things stand. Where they have changed since it asked, it asks again.</summary>
    public bool IsNews { get; init; }

    /// <summary>Tells the caller, and does what else the end of this request asks for.</summary>
    public Action<WWWManager, ServerCall, eServerResult, object> Finish { get; init; } = (_, call, result, data) =>
        call.Caller.OnResult(call.ApiType, result, data);
}
