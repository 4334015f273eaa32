using static Vellicor.Game.eEquipmentType;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

public sealed partial class ItemInfo
{
    public bool IsWeapon() => equipmentType == Weapon;
    public bool IsArmor() => equipmentType is >= Helmet and <= Glove;
    public bool IsAccessory() => equipmentType is >= Necklace and <= Ring;

    public bool IsHeroEquipmentItem() => equipmentType is >= Weapon and <= Ring;

    public bool HasStatLines() => IsHeroEquipmentItem() || IsRune() || IsJewel();

    public bool IsRune() => itemType == eItemType.Rune;
    public bool IsJewel() => itemType == eItemType.Jewel;
    public bool IsMaterial() => itemType == eItemType.Material;
    public bool IsArtifact() => itemType == eItemType.Artifact;
    public bool IsMaterialOrConsumable() => itemType is eItemType.Consumable or eItemType.Material;
    public bool IsMagicScroll() => consumeType == eConsumeType.MagicScroll;
    public bool IsPotion() => Potion.Find(itemID) is not null;
    public bool IsFlower() => itemID is >= Flower1 and <= Flower5;
    public bool IsLumber() => itemID is >= Lumber1 and <= Lumber3;
    public bool IsOre() => itemID is >= Ore1 and <= Ore5;

    /// <summary>Whether this item lies in the storage of the world map and not in the bag.</summary>
    public bool IsStorageItem() => IsPotion() || IsFlower() || IsLumber() || IsOre();

    /// <summary>
    /// Tells whether hero equipment is a weapon, armour or an accessory. Call it only for hero equipment, because the result for all other items is Weapon.
    /// </summary>
    public eEquipmentCategoryType GetEquipmentCategoryType()
    {
        if (IsArmor())
            return eEquipmentCategoryType.Armor;
        return IsAccessory() ? eEquipmentCategoryType.Accessory : eEquipmentCategoryType.Weapon;
    }
}
