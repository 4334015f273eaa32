namespace Vellicor.Game;

/// <summary>Calculates what an item adds to the whole stats of its wearer, such as attack.</summary>
static class ItemStats
{
    /// <summary>The amount that an item adds to a stat, increased by the item's own percentage.</summary>
    public static long GetStatWithRate(this ItemInfo item, eStatType stat)
    {
        long amount = item.GetStatLongValue(stat, eStatValueCalcType.Value);
        float ratio = item.GetStatLongValue(stat, eStatValueCalcType.Percentage) / 100f;
        return SaturatingMath.AddRatio(amount, ratio);
    }

    /// <summary>The amount that an item adds to a stat together with the jewel in its socket.</summary>
    public static long GetStatWithSocket(this ItemInfo item, eStatType stat)
    {
        long fromSocket = item.HasSocketItem() ? item.GetSocketItem()!.GetStatWithRate(stat) : 0;
        return SaturatingMath.Add(item.GetStatWithRate(stat), fromSocket);
    }
}
