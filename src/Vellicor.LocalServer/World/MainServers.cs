namespace Vellicor.LocalServer;

/// <summary>The main servers that the game knows. Each has players, guilds and rankings of its own.</summary>
static class MainServers
{
    /// <summary>The main server that new players are offered. It has all content of the game.</summary>
    public const int Recommended = 20;

    const int FirstNumber = 1;
    const int LastNumber = 30;

    /// <summary>The number of the only main server that doesn't belong to the original edition of the game.</summary>
    const int OtherEdition = 99;

    /// <summary>Reads the number of a main server. Returns false if there is no such server.</summary>
    public static bool TryParse(string? text, out int mainServer) =>
        int.TryParse(text, out mainServer) && mainServer is >= FirstNumber and <= LastNumber or OtherEdition;
}
