namespace Roveru77;

/// <summary>The player's progress in a dungeon.</summary>
public class DungeonInfoClass
{
    public int maxClearLevel = 1;

    /// <summary>When the player cleared a raid that is closed after that. Empty while the raid can be entered, as all raids can at present.</summary>
    public string clearDate = "";

    /// <summary>The strength that a party needs to be likely to win the highest open level. 0 if it isn't known yet.</summary>
    public long neededStrength;
}
