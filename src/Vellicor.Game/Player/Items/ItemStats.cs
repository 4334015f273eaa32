namespace Vellicor.Game;

static class ItemStats
{
    /// <summary>What an item adds to a whole stat: its amount, and its share of that amount.</summary>
    public static long GetStatWithRate(this ItemInfo item, eStatType stat)
    {
        long value = item.GetStatLongValue(stat, eStatValueCalcType.Value);
        return SaturatingMath.AddRatio(value, item.GetStatLongValue(stat, eStatValueCalcType.Percentage) / 100f);
    }

    /// <summary>With the jewel in its socket.</summary>
    public static long GetStatWithSocket(this ItemInfo item, eStatType stat) =>
        SaturatingMath.Add(item.GetStatWithRate(stat), item.HasSocketItem() ? item.GetSocketItem()!.GetStatWithRate(stat) : 0);
}
