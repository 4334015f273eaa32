namespace Vellicor.Game;

/// <summary>A stat of an item in words. The value is coloured; only jewels have a rating.</summary>
public readonly record struct ItemStatLine(eStatType Stat, string Name, string Value, string Rating)
{
    /// <param name="host">The item in whose socket the jewel is: a jewel in a staff gives spell power.</param>
    public static IEnumerable<ItemStatLine> Of(ItemInfo item, eItemID host = eItemID.None)
    {
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            foreach (eStatValueCalcType kind in (eStatValueCalcType[])[eStatValueCalcType.Value, eStatValueCalcType.Percentage])
                if (item.IsExistStat(stat, kind))
                    yield return new ItemStatLine(stat, NameOf(item, stat, host, kind), ValueOf(item, stat, kind), RatingOf(item, stat));
    }

    static string NameOf(ItemInfo item, eStatType stat, eItemID host, eStatValueCalcType kind) =>
        host == eItemID.None && kind == eStatValueCalcType.Value && !item.IsHeroEquipmentItem()
            ? Util.GetStatNameInDetail(stat)
            : Util.GetStatName(stat, host == eItemID.None ? item.itemID : host);

    static string ValueOf(ItemInfo item, eStatType stat, eStatValueCalcType kind)
    {
        if (kind == eStatValueCalcType.Value)
            return StatData.Instance.GetStatString(stat, item, kind, applyColor: true);
        // The share, and what it comes to.
        long percent = item.GetStatLongValue(stat, kind);
        long amount = Util.ToLong(item.GetStatLongValue(stat, eStatValueCalcType.Value) * (percent / 100f));
        return $"[00FF00]+{Phrase.Percent(percent)}(+{amount.ToNumberFormat()})[-]";
    }

    static string RatingOf(ItemInfo item, eStatType stat) =>
        item.IsJewel() ? $"[9F9F9F]({Phrase.NameAndValue(Locale.Text("등급"), $"{item.GetStatRatingString(stat, item.GetStatIndex(stat))}/10")})[-]" : "";
}
