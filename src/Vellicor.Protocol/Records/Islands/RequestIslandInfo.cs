namespace Roveru77;

/// <summary>The data of three requests about an island: to load its details, to fight against its monsters, and to occupy a free place on it.</summary>
public class RequestIslandInfo : iJsonRecord
{
    public int level;

    /// <summary>Number of a page in the list of the players who occupy the island, from 1. 0 in requests that don't ask for this list.</summary>
    public int page;
}
