namespace Roveru77;

public class IslandDominationResultClass
{
    public bool appliedFreeShield;
}
