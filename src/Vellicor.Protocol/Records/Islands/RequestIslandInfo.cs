namespace Roveru77;

public class RequestIslandInfo : iJsonRecord
{
    public int level;
    public int page;
}
