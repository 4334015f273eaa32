namespace Vellicor.Game;

/// <summary>The text of the tooltip for an item: its name, stats and bonuses, where it is found, and the jewel in its socket.</summary>
static class ItemTooltip
{
    public static string GetText(ItemInfo item)
    {
        item.ComputeStatLines();
        string nameAndStats = item.GetItemNameBBCode(needShort: false);
        string socketText = "";
        bool isSinglePiece = item.count == 1;
        if (isSinglePiece && item.HasStatLines())
        {
            nameAndStats += $"\r\n{GetStatsText(item)}{GetBonusText(item)}";
            if (item.HasSocketItem())
                socketText = GetSocketText(item, item.socketItem!);
        }

        string lootText = GetLootText(item);
        if (lootText.Length > 0)
            return $"{nameAndStats}\r\n[sub]{lootText}[/sub]{socketText}";
        bool isLongEnoughWithoutExplanation = socketText.Length > 0;
        if (isLongEnoughWithoutExplanation)
            return nameAndStats + socketText;
        string explanation = item.tooltip;
        return explanation.Length > 0 ? $"{nameAndStats}\r\n{explanation}" : nameAndStats;
    }

    /// <summary>Says in which kind of battle the player finds the item. Empty for items that aren't found in special battles.</summary>
    static string GetLootText(ItemInfo item) => item.lootArea switch
    {
        eLootArea.Raid => $"* {Locale.Text("레이드 클리어 보상")}",
        eLootArea.WorldMapDungeon => Locale.Text("* 월드맵 던전 클리어 보상"),
        _ => "",
    };

    static string GetSocketText(ItemInfo item, ItemInfo jewel)
    {
        string jewelName = Phrase.NameAndValue(Locale.Text("소켓"), jewel.GetItemNameBBCode(needShort: false));
        return $"\r\n\r\n{jewelName}\r\n{GetStatsText(jewel, item.itemID)}";
    }

    /// <summary>Describes the special ability of a raid item and the enchantment of a weapon.</summary>
    static string GetBonusText(ItemInfo item)
    {
        string text = "";
        bool hasRaidAbility = item.IsRaidItem() && item.itemSpecialAbility != eItemSpecialAbility.None;
        if (item.LacksRaidValues())
            text = $"\r\n[00FF00]{Locale.Text("추가 랜덤 속성")}[-]";
        else if (hasRaidAbility)
            text = $"\r\n{item.DescribeSpecialAbility()}";
        bool isEnchanted = item.IsWeapon() && item.itemAbility != eItemAbility.None;
        if (isEnchanted)
        {
            string enchantmentName = $"{item.GetItemAbilityColor()}{item.GetItemAbilityName()}[-]";
            text += $"\r\n{Phrase.NameAndValue(Locale.Text("마법 부여"), enchantmentName)}";
        }
        return text;
    }

    /// <summary>Lists the stats of the item, one on each line.</summary>
    /// <param name="socketOwner">If the item is a jewel in a socket: the item that has the socket.</param>
    static string GetStatsText(ItemInfo item, eItemID socketOwner = eItemID.None) =>
        string.Join("\r\n", ItemStatLine.GetLines(item, socketOwner).Select(line => FormatStat(item, line)));

    /// <summary>Formats a stat with its value in green. For jewels, the rating of the value follows in grey.</summary>
    static string FormatStat(ItemInfo item, ItemStatLine line)
    {
        string value = $"[00FF00]{line.Value}[-]";
        if (item.IsJewel())
        {
            string rating = item.GetStatRatingString(line.Stat, item.GetStatIndex(line.Stat));
            value += $" [9F9F9F]({Phrase.NameAndValue(Locale.Text("등급"), rating)})[-]";
        }
        return Phrase.NameAndValue(line.Name, value);
    }
}
