namespace Roveru77;

public class UserCharacterInfoClass
{
    public eUnitID unitID;
    public bool purchased;
    public int grade = 1;
    public int reinforceLevel;
    public int levelPower = 1;
    public int level = 1;
    public eUnitPosition allPosition;
    public eUnitPosition stagePosition;
    public eUnitPosition pvpPosition;
    public ItemInfoClass?[] characterItemList = new ItemInfoClass?[10];
    public List<SkillDataClass> skillDataList = [];
    public int activeSlotIndex;
    public ItemInfoClass?[] characterItemList2 = new ItemInfoClass?[10];
    public int[] statLevel = new int[14];
    public int priceGrade;
    public eUnitPosition islandPosition;
    public bool beforePurchased;
}
