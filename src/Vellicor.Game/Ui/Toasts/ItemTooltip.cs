namespace Vellicor.Game;

/// <summary>What the bubble says of an item: name, stats, bonuses, the jewel in its socket, where it comes from.</summary>
static class ItemTooltip
{
    public static string Text(ItemInfo item)
    {
        item.SetData();
        string head = item.GetItemNameBBCode(needShort: false), socket = "";
        if (item.count == 1 && item.IsEquipmentItem())
        {
            head += $"\r\n{Stats(item, item.itemID)}{Bonuses(item)}";
            if (item.HasSocketItem())
                socket = Socket(item, item.GetSocketItem()!);
        }
        return item.lootWhere switch
        {
            eLootWhere.Raid => $"{head}\r\n[sub]* {Locale.Text("레이드 클리어 보상")}[/sub]{socket}",
            eLootWhere.WorldMapDungeon => $"{head}\r\n[sub]{Locale.Text("* 월드맵 던전 클리어 보상")}[/sub]{socket}",
            _ when socket.Length > 0 || item.tooltip.Length == 0 => head + socket,
            _ => $"{head}\r\n{item.tooltip}",
        };
    }

    static string Socket(ItemInfo item, ItemInfo jewel) =>
        $"\r\n\r\n{Locale.Text("소켓")}: {jewel.GetItemNameBBCode(needShort: false)}\r\n{Stats(jewel, item.itemID)}";

    static string Bonuses(ItemInfo item)
    {
        string text = "";
        if (item.IsUnsetRaidItem())
            text = $"\r\n[00FF00]{Locale.Text("추가 랜덤 속성")}[-]";
        else if (item.IsRaidItem() && item.itemSpecialAbility != eItemSpecialAbility.None)
            text = $"\r\n{item.GetItemSpecialAbilityInfo()}";
        if (item.IsWeapon() && item.itemAbility != eItemAbility.None)
            text += $"\r\n{Locale.Text("마법 부여")}: {item.GetItemAbilityColor()}{item.GetItemAbilityName()}[-]";
        return text;
    }

    /// <param name="host">Names the stats: a jewel in a staff gives spell power.</param>
    static string Stats(ItemInfo item, eItemID host) => string.Join("\r\n",
        from stat in Enum.GetValues<eStatType>()
        where stat < eStatType.Max
        from kind in (eStatValueCalcType[])[eStatValueCalcType.Value, eStatValueCalcType.Percentage]
        where item.IsExistStat(stat, kind)
        select Line(item, host, stat, kind));

    static string Line(ItemInfo item, eItemID host, eStatType stat, eStatValueCalcType kind)
    {
        // A jewel or rune on its own may go into any weapon.
        bool isFree = (item.IsJewel() || item.IsRune()) && host == item.itemID && kind == eStatValueCalcType.Value;
        string name = isFree ? Util.GetStatNameInDetail(stat) : Util.GetStatName(stat, host);
        string rating = item.IsJewel() ? $" [9F9F9F]({Locale.Text("등급")}: {item.GetStatRatingString(stat, item.GetStatIndex(stat))})[-]" : "";
        return $"{name}: [00FF00]{(kind == eStatValueCalcType.Value ? StatData.Instance.GetStatString(stat, item, kind, applyColor: true) : Share(item, stat))}[-]{rating}";
    }

    /// <summary>"+10%(+1,234)": the share, and what it comes to.</summary>
    static string Share(ItemInfo item, eStatType stat)
    {
        long percent = item.GetStatLongValue(stat, eStatValueCalcType.Percentage);
        long amount = Util.ToLong(item.GetStatLongValue(stat, eStatValueCalcType.Value) * (percent / 100f));
        return $"+{percent}%(+{amount.ToNumberFormat()})";
    }
}
