namespace Roveru77;

/// <summary>Who stands in which battle slot, by user number; a number that is no member leaves the slot empty.</summary>
public class GuildArmyPositionInfoClass : iJsonRecord
{
    public int[]? positionList;
}
