namespace Vellicor.Game;

/// <summary>This part of the class returns the names of the item, of its quality and of its kind in the player's language.</summary>
public sealed partial class ItemInfo
{
    /// <summary>The names of jewels, in the order of <see cref="eStatType"/>.</summary>
    static readonly string[] jewelNames =
    [
        "파워의 보석", "티탄의 보석", "수호의 보석", "마법의 보석", "저항력의 보석", "민첩의 보석", "크리티컬의 보석",
        "공속의 보석", "현인의 보석", "강타의 보석", "집중의 보석", "강인함의 보석", "용의 보석", "천사의 보석",
    ];

    // The Korean names of the members of eEquipmentType, in their order. Those of other enums follow below.
    static readonly string[] equipmentTypeNames = ["", "무기", "헬멧", "갑옷", "바지", "신발", "글러브", "목걸이", "장신구", "반지"];
    static readonly string[] weaponTypeNames = ["", "검", "활", "지팡이"];
    static readonly string[] armorTypeNames = ["", "천", "가죽", "사슬", "판금", ""];
    static readonly string[] itemTypeNames = ["룬", "장비", "재료", "소모품", "", "소켓 아이템(보석)"];
    static readonly string[] consumeTypeNames = ["", "", "포션", "마법 부여 양피지"];

    /// <summary>The Korean word for accessories of all types. The part after @ isn't shown: it only keeps this text apart from the one for a trinket.</summary>
    const string AnyAccessoryText = "장신구@전체";

    /// <param name="needShort">Whether the name of a magic scroll leaves out for which weapons the scroll is. Other items have only one name.</param>
    public string GetItemName(bool needShort)
    {
        if (IsMagicScroll())
            return GetScrollName(needShort);
        if (IsJewel())
            return itemQuality == eItemQuality.A ? GetJewelName() : Locale.Text("상급 {0}", GetJewelName());
        if (IsRune())
            return Locale.Text("룬");

        string name = Locale.Text(ItemAppearance.Find(this)?.Name ?? "");
        Potion? potion = Potion.Find(itemID);
        if (potion is null)
            return name;
        string potionTier = Locale.Text(itemID == potion.Common ? "하급@포션" : "중급@포션");
        return Phrase.WithNote(name, potionTier);
    }

    public string GetFullItemName() => GetItemName(needShort: false);

    string GetScrollName(bool needShort)
    {
        string abilityName = Enchantress.GetTitle(GetScrollEnchantment(), needShort);
        return Phrase.WithNote(abilityName, GetScrollTierName());
    }

    /// <summary>A jewel is named after its first stat.</summary>
    public string GetJewelName() => Locale.Text(jewelNames[(int)statLines[0].statType]);

    public string GetItemNameBBCode(bool needShort) => $"{GetItemQualityColorCode()}{GetItemName(needShort)}[-]";
    public string GetItemQualityColorCode() => Util.GetItemQualityColorCode(itemQuality);
    public string GetItemQualityBBCode() => $"{GetItemQualityColorCode()}{itemQuality}[-]";

    /// <summary>The quality as a letter: C, B, A or S.</summary>
    public char QualityLetter => itemQuality.ToString()[0];

    /// <summary>The colour of the item's quality.</summary>
    public Color GetItemColor()
    {
        const int hexDigits = 6;
        string markup = GetItemQualityColorCode();    // for example "[FFC200]"
        return Color.FromHex(markup.AsSpan(1, hexDigits));
    }

    /// <summary>The item's coloured name, with a line below it that says what the item is for.</summary>
    public string GetItemTooltipWithTitle()
    {
        string title = GetItemNameBBCode(needShort: false);
        return tooltip.Length == 0 ? title : $"{title}\r\n{tooltip}";
    }

    /// <summary>The names of all stats that this rune raises, separated by commas; empty when this item isn't a rune.</summary>
    public string GetRuneStatString()
    {
        if (!IsRune())
            return "";
        return string.Join(',', statLines.Select(line => Util.GetStatName(line.statType, combineAttack: true)));
    }

    /// <summary>Formats how close the value of a jewel's stat line is to the highest possible value, from 0 to 10.</summary>
    public string GetStatRatingString(eStatType statType, int index)
    {
        float rating = Util.IsWholeAmount(statType) ? GetStatLongRating(statType, index) : GetStatFloatRating(statType, index);
        const float bestRating = 10f;
        return rating >= bestRating ? "10" : rating.ToDecimalPointFormat(1);
    }

    public string GetEquipmentTypeString() => Locale.Text(equipmentTypeNames[(int)equipmentType]);

    /// <summary>The name of the item's category: rune, weapon, armour or accessory. Empty for all other items.</summary>
    public string GetBasicEquipmentTypeString()
    {
        if (IsRune())
            return Locale.Text("룬");
        if (IsWeapon())
            return Locale.Text("무기");
        if (IsArmor())
            return Locale.Text("방어구");
        if (IsAccessory())
            return Locale.Text(AnyAccessoryText);
        return "";
    }

    public string GetWeaponTypeString() => Locale.Text(weaponTypeNames[(int)weaponType]);
    public string GetArmorTypeString() => Locale.Text(armorTypeNames[(int)armorType]);

    public string GetItemTypeString()
    {
        if (isItemRandomBox && itemType == eItemType.Consumable)
            return Locale.Text("랜덤 아이템 박스");
        return Locale.Text(itemTypeNames[(int)itemType]);
    }

    public string GetConsumeTypeString() => Locale.Text(consumeTypeNames[(int)consumeType]);

    /// <summary>The item's kind, and what kind of equipment it is, for example "Gear · Weapon (Sword)".</summary>
    public string GetKindText()
    {
        if (!IsHeroEquipmentItem())
            return GetItemTypeString();

        string equipmentText = GetEquipmentTypeString();
        if (IsWeapon())
            equipmentText = Phrase.WithNote(equipmentText, GetWeaponTypeString());
        else if (IsArmor())
            equipmentText = Phrase.WithNote(equipmentText, GetArmorTypeString());
        return Phrase.KindAndPart(GetItemTypeString(), equipmentText);
    }
}
