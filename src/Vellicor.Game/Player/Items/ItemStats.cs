namespace Vellicor.Game;

/// <summary>Calculates by how much an item raises its wearer's attack, stamina or defence.</summary>
static class ItemStats
{
    /// <summary>The amount that an item adds to a stat, increased by the item's own percentage.</summary>
    public static long GetStatWithRate(this ItemInfo item, eStatType stat)
    {
        long amount = item.GetStatLongValue(stat, eStatValueCalcType.Value);
        float ratio = item.GetStatLongValue(stat, eStatValueCalcType.Percentage) / 100f;
        return SaturatingMath.AddRatio(amount, ratio);
    }

    /// <summary>Whether a raid item has no seeds for its random stats, or no special ability.</summary>
    public static bool LacksSomeRaidValue(ItemInfo raidItem)
    {
        bool hasSeed = raidItem.randomSeed != 0 || raidItem.randomSeed2 != 0;
        return !hasSeed || raidItem.itemSpecialAbility == eItemSpecialAbility.None;
    }

    /// <summary>The amount that an item adds to a stat together with the jewel in its socket.</summary>
    public static long GetStatWithSocket(this ItemInfo item, eStatType stat)
    {
        long fromSocket = item.HasSocketItem() ? item.socketItem!.GetStatWithRate(stat) : 0;
        return SaturatingMath.Add(item.GetStatWithRate(stat), fromSocket);
    }
}
