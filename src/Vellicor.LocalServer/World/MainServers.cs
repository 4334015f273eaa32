namespace Vellicor.LocalServer;

static class MainServers
{
    /// <summary>The one that new players are offered. It has all content, and can be entered at a touch.</summary>
    public const int Recommended = 20;

    /// <summary>The number on which the other edition of the game always plays.</summary>
    const int OtherEdition = 99;

    public static bool Exists(int main) => main is >= 1 and <= 30 or OtherEdition;
}
