namespace Roveru77;

/// <summary>A hero together with the player who owns him.</summary>
public class HeadHeroInfoClass
{
    public int userNo;
    public int slotIndex;
    public eUnitID heroID;
    public UserCharacterInfoClass? heroInfo;
}
