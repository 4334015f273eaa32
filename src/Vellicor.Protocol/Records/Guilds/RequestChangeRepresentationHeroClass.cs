namespace Roveru77;

/// <summary>Chooses the hero who represents the player in the guild.</summary>
public class RequestChangeRepresentationHeroClass : iJsonRecord
{
    public string? userID;
    public int heroSlot;
    public eUnitID heroUnitID;
}
