namespace Vellicor.Game;

static class ItemStats
{
    /// <summary>What an item adds to a whole stat: its amount, and its share of that amount.</summary>
    public static long GetWholeStat(this ItemInfo item, eStatType stat)
    {
        long value = item.GetStatLongValue(stat, eStatValueCalcType.Value);
        return Amounts.Grow(value, item.GetStatLongValue(stat, eStatValueCalcType.Percentage) / 100f);
    }

    /// <summary>With the jewel in its socket.</summary>
    public static long GetWornStat(this ItemInfo item, eStatType stat) =>
        Amounts.Add(item.GetWholeStat(stat), item.HasSocketItem() ? item.GetSocketItem()!.GetWholeStat(stat) : 0);
}
