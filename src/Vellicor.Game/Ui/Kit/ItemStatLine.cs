namespace Vellicor.Game;

/// <summary>The texts with which a window shows a stat of an item. Value and rating contain markup for their colours.</summary>
/// <param name="Rating">How good the value of a jewel is, as "(Rating: 7/10)"; empty for other items.</param>
public readonly record struct ItemStatLine(eStatType Stat, string Name, string Value, string Rating)
{
    static readonly eStatValueCalcType[] valueKinds = [eStatValueCalcType.Value, eStatValueCalcType.Percentage];

    /// <summary>All stats of an item.</summary>
    /// <param name="socketOwner">For a jewel: the item in whose socket it is. In a staff, attack is called spell power.</param>
    public static IEnumerable<ItemStatLine> GetLines(ItemInfo item, eItemID socketOwner = eItemID.None)
    {
        foreach (var (stat, kind) in GetStats(item))
            yield return new ItemStatLine(stat, GetName(item, stat, socketOwner, kind), GetValue(item, stat, kind, applyColor: true), GetRating(item, stat));
    }

    /// <summary>All stats that an item has after an upgrade, each in a line with its value before and afterwards: "Attack: 202 → 168".</summary>
    public static string DescribeUpgrade(ItemInfo item, ItemInfo upgradedItem) =>
        string.Join("\r\n", GetStats(upgradedItem).Select(line => DescribeChange(item, upgradedItem, line.Stat, line.Kind)));

    /// <summary>The first stat of an item with its value before and after an upgrade: "Attack: 202 → 168".</summary>
    /// <param name="item">The item before the upgrade, or null if there is none yet.</param>
    public static string DescribeChangeOfMainStat(ItemInfo? item, ItemInfo upgradedItem)
    {
        StatLine mainStat = upgradedItem.statLines[0];
        return DescribeChange(item, upgradedItem, mainStat.statType, mainStat.statValueCalcType);
    }

    static string DescribeChange(ItemInfo? item, ItemInfo upgradedItem, eStatType stat, eStatValueCalcType kind)
    {
        string valueBefore = item?.HasStat(stat, kind) == true ? GetValue(item, stat, kind, applyColor: false) : "0";
        string valueAfterwards = GetValue(upgradedItem, stat, kind, applyColor: false);
        string name = GetName(upgradedItem, stat, socketOwner: eItemID.None, kind);
        return Phrase.NameAndValue(name, $"{valueBefore} → {valueAfterwards}");
    }

    static IEnumerable<(eStatType Stat, eStatValueCalcType Kind)> GetStats(ItemInfo item)
    {
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            foreach (eStatValueCalcType kind in valueKinds)
                if (item.HasStat(stat, kind))
                    yield return (stat, kind);
    }

    static string GetName(ItemInfo item, eStatType stat, eItemID socketOwner, eStatValueCalcType kind)
    {
        if (socketOwner != eItemID.None)
            return Util.GetStatName(stat, socketOwner);
        bool needsDetails = kind == eStatValueCalcType.Value && !item.IsHeroEquipmentItem();
        return needsDetails ? Util.GetStatNameInDetail(stat) : Util.GetStatName(stat, item.itemID);
    }

    static string GetValue(ItemInfo item, eStatType stat, eStatValueCalcType kind, bool applyColor)
    {
        if (kind == eStatValueCalcType.Value)
            return StatData.Instance.GetStatString(stat, item, kind, applyColor);
        long percent = item.GetStatLongValue(stat, kind);
        long amount = Util.ToLong(item.GetStatLongValue(stat, eStatValueCalcType.Value) * (percent / 100f));
        string value = $"+{Phrase.Percent(percent)}(+{amount.ToNumberFormat()})";
        return applyColor ? $"[00FF00]{value}[-]" : value;
    }

    static string GetRating(ItemInfo item, eStatType stat)
    {
        if (!item.IsJewel())
            return "";
        string rating = item.GetStatRatingString(stat, item.GetStatIndex(stat));
        return $"[9F9F9F]({Phrase.NameAndValue(Locale.Text("등급"), $"{rating}/10")})[-]";
    }
}
