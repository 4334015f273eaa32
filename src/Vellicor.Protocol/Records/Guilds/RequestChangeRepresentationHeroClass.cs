namespace Roveru77;

/// <summary>Chooses the hero who stands for the player in the guild's home.</summary>
public class RequestChangeRepresentationHeroClass : iJsonRecord
{
    public string? userID;
    public int heroSlot;
    public eUnitID heroUnitID;
}
