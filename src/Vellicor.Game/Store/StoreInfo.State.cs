using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>Whether the player can buy or use an offer now.</summary>
public sealed partial class StoreInfo
{
    /// <summary>Days after a purchase of the monthly package until it can be bought again.</summary>
    const int DaysToRepurchase = 28;

    static UserSaveData Save => user.userSaveData;

    /// <summary>Whether a free offer can be used now. The free speed buff can be used whenever no speed buff is running.</summary>
    public bool IsUsableNow()
    {
        if (storeItemID == FreeSpeed2X)
            return !Save.IsDoubleSpeedRunning() && !Save.IsTripleSpeedRunning();
        return CanUse();
    }

    /// <summary>Whether a free offer can be used at most twice a day.</summary>
    public bool IsRare => definition.Wait >= Util.DaySeconds / 2;

    /// <summary>Whether a free offer is a box with gear of quality B, and no hero in the party would wear any of it.</summary>
    public bool HasOnlyUselessItems => storeItemID switch
    {
        RandomRuneB => IsUseless(item => item.IsRune()),
        RandomWeaponB => IsUseless(item => item.IsWeapon()),
        RandomArmorB => IsUseless(item => item.IsArmor()),
        RandomAccessoryB => IsUseless(item => item.IsAccessory()),
        _ => false,
    };

    static bool IsUseless(Func<ItemInfo, bool> isOfKind) =>
        !ItemData.Instance.itemList.Exists(item => item.itemQuality == eItemQuality.B && isOfKind(item) && Advisor.Instance.WouldAnyoneWear(item));

    /// <summary>Says what the player must do before he can use what the offer gives, in his language. Null if he can use it now.</summary>
    public string? GetRequirement()
    {
        bool containsOnlyLateMaterials = storeItemID == RandomMaterialBoxC;
        return GoodsRequirement.GetText(definition.SoldAsset, containsOnlyLateMaterials ? eItemID.PurifiedCrystal : definition.Item.ID);
    }

    /// <summary>Whether an offer with a price can be bought now. Asked when the offer is shown, and again when it is bought.</summary>
    public bool IsBuyableNow()
    {
        if (!IsBelowPurchaseLimit() || GetRequirement() is not null)
            return false;
        return storeItemID switch
        {
            // While triple speed is running, double speed has no effect.
            PaidSpeed2X => !Save.IsTripleSpeedRunning(),
            MonthlyPackage => IsLastPackagePurchaseKnown && SecondsToRepurchase <= 0,
            _ => true,
        };
    }

    /// <summary>Whether the server has told when the last monthly package was bought. It does so together with the time of the last gift.</summary>
    static bool IsLastPackagePurchaseKnown => EventGift.Instance.HasGiftInfo;

    /// <summary>The caption of a free offer's button: that it is free, or the time until it can be used again.</summary>
    public string GetFreeButtonCaption()
    {
        if (storeItemID != FreeSpeed2X)
            return GetWaitText();
        // Double speed is checked first: if both speeds are running, double speed ends last.
        if (Save.IsDoubleSpeedRunning())
            return Save.GetRemainTimeForSpeed(shortInfo: false);
        if (Save.IsTripleSpeedRunning())
            return Save.GetRemainTimeFor3xSpeed(shortInfo: false);
        return Locale.Text("무료");
    }

    /// <summary>Whether this purchase costs nothing because it is the player's first of this material box.</summary>
    public bool IsFreeOnce() => storeItemID is RandomMaterialBoxB or RandomMaterialBoxC && totalPurchaseCount == 0;

    /// <summary>The time until the monthly package can be bought again.</summary>
    public string GetTimeToRepurchase() => Util.GetDurationInLargestUnit(SecondsToRepurchase);

    static long SecondsToRepurchase
    {
        get
        {
            string lastPurchase = EventGift.Instance.GetGiftInfo().lastPurchaseDate;
            if (string.IsNullOrEmpty(lastPurchase))
                return 0;
            string nextPurchase = Util.GetAddTime(lastPurchase, DaysToRepurchase * (long)Util.DaySeconds);
            return Util.GetDiffSec(nextPurchase, Util.Now());
        }
    }
}
