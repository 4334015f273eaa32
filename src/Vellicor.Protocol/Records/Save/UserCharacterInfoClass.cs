namespace Roveru77;

/// <summary>A hero of a player.</summary>
public class UserCharacterInfoClass
{
    public eUnitID unitID;
    public bool purchased;
    public int grade = 1;
    public int reinforceLevel;
    public int levelPower = 1;
    public int level = 1;

    /// <summary>
    /// The hero's position in the general formation. PvP, the islands and the stage ladder (the endless row of stages) have formations of their own.
    /// </summary>
    public eUnitPosition allPosition;
    public eUnitPosition stagePosition;
    public eUnitPosition pvpPosition;

    /// <summary>The first set of equipment, with an entry for each slot.</summary>
    public ItemInfoClass?[] characterItemList = new ItemInfoClass?[10];
    public List<SkillDataClass> skillDataList = [];

    /// <summary>Which of the two sets of equipment the hero wears: 0 or 1.</summary>
    public int activeSlotIndex;
    public ItemInfoClass?[] characterItemList2 = new ItemInfoClass?[10];

    /// <summary>Levels of the stats that the player has raised, indexed by eStatType.</summary>
    public int[] statLevel = new int[14];

    /// <summary>Decides the hero's price, and how good his stats are.</summary>
    public int priceGrade;
    public eUnitPosition islandPosition;

    /// <summary>Whether the player has ever owned the hero, also before a rebirth.</summary>
    public bool beforePurchased;
}
