namespace Roveru77;

public class SearchPvPResultClass
{
    public int pvpNo;
    public SaveDataClass? opponent;
}
