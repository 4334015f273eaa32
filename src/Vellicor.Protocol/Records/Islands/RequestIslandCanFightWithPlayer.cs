namespace Roveru77;

public class RequestIslandCanFightWithPlayer : iJsonRecord
{
    public int userNo;
    public int islandLevel;
}
