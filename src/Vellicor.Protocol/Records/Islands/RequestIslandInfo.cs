namespace Roveru77;

/// <summary>Asks for an island, or to fight for it.</summary>
public class RequestIslandInfo : iJsonRecord
{
    public int level;

    /// <summary>Page of the players who occupy the island, from 0.</summary>
    public int page;
}
