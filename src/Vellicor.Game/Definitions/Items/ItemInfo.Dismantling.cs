using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>
/// This part of the class calculates what the player gets for dismantling the item: gold for materials and goods of the storage, essence for equipment, runes
/// and jewels.
/// </summary>
public sealed partial class ItemInfo
{
    /// <summary>The number of pieces of essence for an item of reinforce level 0, and the number that each further level adds.</summary>
    const int EssencePerLevel = 3;

    public bool IsDismantlable() => HasStatLines() || IsMaterial() || IsPotion();

    public eAssetType GetAssetFromDismantling() => IsMaterial() || IsStorageItem() ? eAssetType.Gold : eAssetType.Item;

    /// <summary>The kind of essence that the player gets: it has the same quality as the dismantled item.</summary>
    public ItemInfo GetEssenceFromDismantling()
    {
        ItemInfo essence = ItemData.Instance.GetItem(eItemID.Essence)!;
        essence.itemQuality = itemQuality;
        return essence;
    }

    public int GetAmountFromDismantling()
    {
        if (IsStorageItem())
            return GetGoldForStorageItem();
        if (HasStatLines())
            return EssencePerLevel * (reinforceLevel + 1);
        if (!IsMaterialOrConsumable())
            return 1;

        int goldPerPiece = itemQuality switch
        {
            B => 2,
            A => 4,
            S => 10,
            _ => 1,
        };
        return count * goldPerPiece;
    }

    /// <summary>
    /// The gold that the player gets when he sells this stack of flowers, lumber, ore or potions. Potions bring twice as much gold as other items of the same
    /// quality.
    /// </summary>
    public int GetGoldForStorageItem()
    {
        int goldPerPiece = itemQuality switch
        {
            C => 5,
            B => 15,
            A => 35,
            S => 85,
            _ => 0,
        };
        return IsPotion() ? count * 2 * goldPerPiece : count * goldPerPiece;
    }
}
