namespace Roveru77;

public class RequestChangeRepresentationHeroClass : iJsonRecord
{
    public string? userID;
    public int heroSlot;
    public eUnitID heroUnitID;
}
