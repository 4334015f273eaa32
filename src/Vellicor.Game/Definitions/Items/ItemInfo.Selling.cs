/*
 * Splits a sale into what is paid and how much: GetAssetForSell picks gold or an item,
 * GetItemForSell builds that item, and GetAssetAmountForSell gives the amount.
 */
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Materials and the storage's goods are sold for gold; what has stats is taken apart into essence of its grade.</summary>
public sealed partial class ItemInfo
{
    public bool CanSellItem() => IsEquipmentItem() || IsMaterial() || IsPortion();

    public eAssetType GetAssetForSell() => IsMaterial() || IsStorageItem() ? eAssetType.Gold : eAssetType.Item;

    public ItemInfo GetItemForSell()
    {
        ItemInfo essence = ItemData.Instance.GetItem(eItemID.Essence)!;
        essence.itemQuality = itemQuality;
        return essence;
    }

    public int GetAssetAmountForSell()
    {
        if (IsStorageItem())
            return GetAssetAmountForStorageItemSell();
        // Quality and count don't matter here: level 0 yields 3, level 9 yields 30.
        if (IsEquipmentItem())
            return 3 * (reinforceLevel + 1);
        return !IsEtc() ? 1 : count * itemQuality switch
        {
            B => 2,
            A => 4,
            S => 10,
            _ => 1,
        };
    }

    /// <summary>
    /// Ten portions of quality B yield 10 * 2 * 15 = 300; qualities not listed yield 0.
    /// </summary>
    public int GetAssetAmountForStorageItemSell() => count * (IsPortion() ? 2 : 1) * itemQuality switch
    {
        C => 5,
        B => 15,
        A => 35,
        S => 85,
        _ => 0,
    };
}
