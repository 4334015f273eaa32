namespace Roveru77;

/// <summary>A hero together with its owner.</summary>
public class HeadHeroInfoClass
{
    public int userNo;
    public int slotIndex;
    public eUnitID heroID;
    public UserCharacterInfoClass? heroInfo;
}
