namespace Vellicor.LocalServer;

/// <summary>The main servers that the game knows. Each has players, guilds and rankings of its own.</summary>
static class MainServers
{
    /// <summary>The main server that new players are offered. It has all content of the game.</summary>
    public const int Recommended = 20;

    const int FirstNumber = 1;
    const int LastNumber = 30;

    /// <summary>The only main server of the game's other edition.</summary>
    const int OtherEdition = 99;

    public static bool Exists(int mainServer) => mainServer is >= FirstNumber and <= LastNumber or OtherEdition;
}
