using Roveru77;

namespace Vellicor.Game;

/// <summary>One request, from the call to the answer.</summary>
sealed class ServerCall(ServerMode mode, iWWWResult caller, string? data)
{
    public ServerMode Mode { get; } = mode;
    public iWWWResult Caller { get; } = caller;
    /// <summary>The JSON text that the caller passed, or null.</summary>
    public string? Data { get; } = data;
    public Routine? Routine { get; set; }
    public eServerAPIType ApiType => Mode.ApiType;
}
