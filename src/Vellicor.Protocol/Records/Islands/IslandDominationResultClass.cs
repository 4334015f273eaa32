namespace Roveru77;

public class IslandDominationResultClass
{
    /// <summary>Whether the player got a free shield, as for the first island that he occupies in a season.</summary>
    public bool appliedFreeShield;
}
