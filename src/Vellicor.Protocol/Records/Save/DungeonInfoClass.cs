namespace Roveru77;

public class DungeonInfoClass
{
    public int maxClearLevel = 1;
    public string clearDate = "";

    /// <summary>With it a party is likely to win the highest level; 0 as long as nobody knows.</summary>
    public long neededStrength;
}
