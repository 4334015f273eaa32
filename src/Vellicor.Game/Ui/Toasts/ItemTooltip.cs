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
            head += $"\r\n{Stats(item)}{Bonuses(item)}";
            if (item.HasSocketItem())
                socket = GetSocketText(item, item.GetSocketItem()!);
        }
        return item.lootWhere switch
        {
            eLootWhere.Raid => $"{head}\r\n[sub]* {Locale.Text("레이드 클리어 보상")}[/sub]{socket}",
            eLootWhere.WorldMapDungeon => $"{head}\r\n[sub]{Locale.Text("* 월드맵 던전 클리어 보상")}[/sub]{socket}",
            _ when socket.Length > 0 || item.tooltip.Length == 0 => head + socket,
            _ => $"{head}\r\n{item.tooltip}",
        };
    }

    static string GetSocketText(ItemInfo item, ItemInfo jewel) =>
        $"\r\n\r\n{Phrase.NameAndValue(Locale.Text("소켓"), jewel.GetItemNameBBCode(needShort: false))}\r\n{Stats(jewel, item.itemID)}";

    static string Bonuses(ItemInfo item)
    {
        string text = "";
        if (item.IsUnsetRaidItem())
            text = $"\r\n[00FF00]{Locale.Text("추가 랜덤 속성")}[-]";
        else if (item.IsRaidItem() && item.itemSpecialAbility != eItemSpecialAbility.None)
            text = $"\r\n{item.GetItemSpecialAbilityInfo()}";
        if (item.IsWeapon() && item.itemAbility != eItemAbility.None)
            text += $"\r\n{Phrase.NameAndValue(Locale.Text("마법 부여"), $"{item.GetItemAbilityColor()}{item.GetItemAbilityName()}[-]")}";
        return text;
    }

    /// <param name="host">The item in whose socket the jewel is.</param>
    static string Stats(ItemInfo item, eItemID host = eItemID.None) => string.Join("\r\n",
        ItemStatLine.Of(item, host).Select(line => Phrase.NameAndValue(line.Name, $"[00FF00]{line.Value}[-]{(item.IsJewel() ? $" {Rating(item, line.Stat)}" : "")}")));

    static string Rating(ItemInfo jewel, eStatType stat) =>
        $"[9F9F9F]({Phrase.NameAndValue(Locale.Text("등급"), jewel.GetStatRatingString(stat, jewel.GetStatIndex(stat)))})[-]";
}
