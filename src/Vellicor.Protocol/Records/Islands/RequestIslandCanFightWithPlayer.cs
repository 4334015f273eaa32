namespace Roveru77;

/// <summary>Asks for a battle for another player's place on an island.</summary>
public class RequestIslandCanFightWithPlayer : iJsonRecord
{
    public int userNo;
    public int islandLevel;
}
