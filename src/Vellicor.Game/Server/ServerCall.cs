namespace Vellicor.Game;

/// <summary>A request that was sent to the server.</summary>
sealed class ServerCall(ServerCallKind kind, iWWWResult caller, string? data, string? key)
{
    public ServerCallKind Kind { get; } = kind;
    public iWWWResult Caller { get; } = caller;

    /// <summary>The JSON text that the caller passed, or null.</summary>
    public string? Data { get; } = data;

    /// <summary>The key by which the server recognises a repeated request, or null for requests that may be done as often as they arrive.</summary>
    public string? Key { get; } = key;

    /// <summary>Seconds that are left for an answer. If none has come by then, the request has failed.</summary>
    public float RemainingTime { get; set; } = 30f;

    /// <summary>The routine that waits for the answer.</summary>
    public Routine? Routine { get; set; }
    public eServerAPIType ApiType => Kind.ApiType;
}
