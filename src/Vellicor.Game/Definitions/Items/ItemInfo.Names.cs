using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>The item in words.</summary>
public sealed partial class ItemInfo
{
    static readonly string[]
        jewelNames =
        [
            "파워의 보석", "티탄의 보석", "수호의 보석", "마법의 보석", "저항력의 보석", "민첩의 보석", "크리티컬의 보석",
            "공속의 보석", "현인의 보석", "강타의 보석", "집중의 보석", "강인함의 보석", "용의 보석", "천사의 보석",
        ],
        equipmentTypeWords = ["", "무기", "헬멧", "갑옷", "바지", "신발", "글러브", "목걸이", "장신구", "반지"],
        weaponTypeWords = ["", "검", "활", "지팡이"],
        armorTypeWords = ["", "천", "가죽", "사슬", "판금", ""],
        itemTypeWords = ["룬", "장비", "재료", "소모품", "", "소켓 아이템(보석)"],
        consumeTypeWords = ["", "", "포션", "마법 부여 양피지"];

    /// <param name="needShort">A magic scroll's long name also tells the weapon.</param>
    public string GetItemName(bool needShort) => IsMagicScrollI()
        ? Phrase.WithNote(Enchantress.GetTitle(GetMagicScrollID(), needShort), GetMagicScrollRateText())
        : GetJustItemName();

    public string GetJustItemName()
    {
        if (IsJewel())
            return itemQuality == eItemQuality.A ? GetJewelName() : Locale.Text("상급 {0}", GetJewelName());
        if (IsRune())
            return Locale.Text("룬");
        if (IsMagicScrollI())
            return GetItemName(needShort: false);
        string name = Locale.Text(ItemWords.Find(this)?.Name ?? "");
        return Potion.Find(itemID) is { } potion ? Phrase.WithNote(name, Locale.Text(itemID == potion.Common ? "하급" : "중급")) : name;
    }

    /// <summary>A jewel is named after its first stat.</summary>
    public string GetJewelName() => Word(jewelNames, (int)statAddList[0].statType);

    /// <summary>In the colour of its grade.</summary>
    public string GetItemNameBBCode(bool needShort) => $"{GetItemQualityColorCode()}{GetItemName(needShort)}[-]";
    public string GetItemQualityColorCode() => Util.GetItemQualityColorCode(itemQuality);
    public string GetItemQualityBBCode() => $"{GetItemQualityColorCode()}{itemQuality}[-]";

    /// <summary>The same colour as in the markup.</summary>
    public Color GetItemColor() => Color.FromHex(GetItemQualityColorCode().AsSpan(1, 6));

    /// <summary>The name in colour, and below it what the item is for.</summary>
    public string GetItemTooltipWithTitle()
    {
        string title = GetItemNameBBCode(needShort: false);
        return tooltip.Length == 0 ? title : $"{title}\r\n{tooltip}";
    }

    public string GetRuneStatString() => !IsRune() ? ""
        : string.Join(',', statAddList.Select(line => Util.GetStatName(line.statType, combineAttack: true)));

    /// <summary>How good a jewel's value is, from 0 to 10.</summary>
    public string GetStatRatingString(eStatType statType, int index)
    {
        float rating = Util.IsLongValueType(statType) ? GetStatLongRating(statType, index) : GetStatFloatRating(statType, index);
        return rating >= 10f ? "10" : rating.ToDecimalPointFormat(1);
    }

    public string GetEquipmentTypeString() => Word(equipmentTypeWords, (int)equipmentType);

    /// <summary>Rune, weapon, armour or jewellery.</summary>
    public string GetBasicEquipmentTypeString() => Locale.Text(
        IsRune() ? "룬" :
        IsWeapon() ? "무기" :
        IsArmor() ? "방어구" :
        IsAccessory() ? "장신구@전체" : "");

    public string GetWeaponTypeString() => Word(weaponTypeWords, (int)weaponType);
    public string GetArmorTypeString() => Word(armorTypeWords, (int)armorType);
    public string GetItemTypeString() => isItemRandomBox && itemType == eItemType.Consumeable
        ? Locale.Text("랜덤 아이템 박스")
        : Word(itemTypeWords, (int)itemType);
    public string GetConsumeTypeString() => Word(consumeTypeWords, (int)consumeType);

    /// <summary>"Gear · Weapon (Sword)"</summary>
    public string GetKindText() => !IsHeroEquipmentItem() ? GetItemTypeString() : Phrase.KindAndPart(GetItemTypeString(),
        IsWeapon() ? Phrase.WithNote(GetEquipmentTypeString(), GetWeaponTypeString())
        : IsArmor() ? Phrase.WithNote(GetEquipmentTypeString(), GetArmorTypeString())
        : GetEquipmentTypeString());

    static string Word(string[] words, int index) => Locale.Text(words[index]);
}
