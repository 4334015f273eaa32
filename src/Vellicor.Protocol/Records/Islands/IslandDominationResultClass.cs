namespace Roveru77;

public class IslandDominationResultClass
{
    /// <summary>Whether the island can't be attacked for some hours, because it is the player's first one in the season.</summary>
    public bool appliedFreeShield;
}
