namespace Roveru77;

/// <summary>The player's progress in a dungeon.</summary>
public class DungeonInfoClass
{
    public int maxClearLevel = 1;

    /// <summary>When the player cleared a raid, which he can then enter again only after some time. Otherwise empty.</summary>
    public string clearDate = "";

    /// <summary>Strength with which a party is likely to win the highest level. 0 if it isn't known yet.</summary>
    public long neededStrength;
}
