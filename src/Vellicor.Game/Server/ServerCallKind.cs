namespace Vellicor.Game;

/// <summary>
/// Whether a kind of request is sent with data, which the caller passes as the JSON text of a record. Some requests can be sent both with and without
/// data.
/// </summary>
enum RequestData { NoData, WithJson }

/// <summary>Groups of requests of which only the latest is answered: a new one stops the older one that is still running.</summary>
enum RequestGroup { None, Save, Ranking, GuildRanking, GuildList, GuildDetail }

/// <summary>A field of a request's form: its name, and the method that reads its value.</summary>
sealed record FormField(string Name, Func<ServerCall, string> Value)
{
    /// <summary>
    /// Whether the field can have another value when the same player sends the same request again. The posted form must then be made anew each time.
    /// </summary>
    public bool Varies { get; init; }
}

/// <summary>A kind of request: what is sent, how the answer is read, and how the request is repeated after a failure.</summary>
/// <param name="Read">Turns the answer's text into the object that the caller gets. Throws a FormatException or JsonException when it can't.</param>
sealed record ServerCallKind(eServerAPIType ApiType, RequestData Data, FormField[] Fields, Func<string, object> Read)
{
    /// <summary>Returns the web address to which the form is posted. By default, this is the address of the game server.</summary>
    public Func<string> Page { get; init; } = () => DataManager.URL;

    /// <summary>
    /// Whether the values of the posted form are compressed. Only the load server, which tells the game the addresses of the game servers, expects them
    /// uncompressed.
    /// </summary>
    public bool IsPacked { get; init; } = true;

    /// <summary>Whether a form may be posted again for the same player and data, which saves compressing it again.</summary>
    public bool CanCacheForm { get; } = !Fields.Any(field => field.Varies);

    /// <summary>The group whose running request is stopped when this one is sent.</summary>
    public RequestGroup ExclusiveGroup { get; init; }

    /// <summary>Whether the request pays, gives or starts something. It must not happen twice when the answer was lost.</summary>
    public bool IsDeed { get; init; }

    /// <summary>Whether the server opens a battle with its answer. If the game is closed before the battle begins, the server undoes it.</summary>
    public bool OpensBattle { get; init; }

    /// <summary>
    /// Called with the request's data and the server's answer. Gives the player the goods, or takes the price of a paid service, and returns whether it has
    /// done so. A request that has this method is repeated until the server has answered it, even after the next start of the game. Null for all others.
    /// </summary>
    public Func<string?, object, bool>? Grant { get; init; }

    /// <summary>Whether the request is repeated until the server has answered it, even after the next start of the game.</summary>
    public bool IsClaim => Grant is not null;

    /// <summary>Whether the request changes the player's state on the server. Always true for requests that pay, give or start something.</summary>
    public bool ChangesState { get => field || IsDeed || IsClaim; init; }

    /// <summary>Whether the answer tells the player's state on the server. If the state has changed since the request, the game requests it again.</summary>
    public bool ReadsState { get; init; }

    /// <summary>Called when a request has ended. By default, this only passes the result on to the caller.</summary>
    public Action<WWWManager, ServerCall, eServerResult, object> Finish { get; init; } =
        (_, call, result, data) => call.Caller.OnResult(call.ApiType, result, data);
}
