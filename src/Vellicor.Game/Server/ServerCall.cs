namespace Vellicor.Game;

/// <summary>One request, from the call to the answer.</summary>
sealed class ServerCall(ServerMode mode, iWWWResult caller, string? data, string? key)
{
    public ServerMode Mode { get; } = mode;
    public iWWWResult Caller { get; } = caller;
    /// <summary>The JSON text that the caller passed, or null.</summary>
    public string? Data { get; } = data;
    /// <summary>By it the server knows the request again; null when it may be done as often as it is asked.</summary>
    public string? Key { get; } = key;
    public Routine? Routine { get; set; }
    public eServerAPIType ApiType => Mode.ApiType;
}
