namespace Roveru77;

/// <summary>The player's progress in a dungeon.</summary>
public class DungeonInfoClass
{
    /// <summary>
    /// The highest level that the player may enter, in spite of the name. He must win a battle there. Lower levels give him their rewards for tickets, without
    /// a battle.
    /// </summary>
    public int maxClearLevel = 1;

    /// <summary>When the player cleared a raid that is closed after that. Empty while the raid can be entered, as all raids can at present.</summary>
    public string clearDate = "";

    /// <summary>After a defeat at the highest open level, the strength from which on another attempt is recommended. 0 if there was no defeat.</summary>
    public long neededStrength;
}
