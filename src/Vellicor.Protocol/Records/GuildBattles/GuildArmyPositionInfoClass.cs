namespace Roveru77;

/// <summary>Which member of a guild fights in which slot of a guild battle.</summary>
public class GuildArmyPositionInfoClass : iJsonRecord
{
    /// <summary>The member's user number for each slot. Any number that belongs to no member leaves the slot empty.</summary>
    public int[]? positionList;
}
