namespace Roveru77;

public class DungeonInfoClass
{
    public int maxClearLevel = 1;
    public string clearDate = "";
    public long neededStrength;
}
