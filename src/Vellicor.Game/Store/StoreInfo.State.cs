using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>Whether an offer can be taken now.</summary>
public sealed partial class StoreInfo
{
    const int DaysToRepurchase = 28;

    static UserSaveData Save => user.userSaveData;

    /// <summary>Of a free offer: its wait is over. The free speed only waits until no other runs.</summary>
    public bool IsUsableNow() => storeItemID == FreeSpeed2X ? !Save.IsRemainSpeedTime() && !Save.IsRemain3xSpeedTime() : CanUse();

    /// <summary>Of a free offer: it comes once or twice a day at most.</summary>
    public bool IsRare => row.Wait >= Util.DaySeconds / 2;

    /// <summary>Of a free offer: a box of simple gear, of which nobody who fights would wear anything.</summary>
    public bool HasOnlyUselessItems => storeItemID switch
    {
        RandomRuneB => IsNothingFor(item => item.IsRune()),
        RandomWeaponB => IsNothingFor(item => item.IsWeapon()),
        RandomArmorB => IsNothingFor(item => item.IsArmor()),
        RandomAccessoryB => IsNothingFor(item => item.IsAccessory()),
        _ => false,
    };

    static bool IsNothingFor(Func<ItemInfo, bool> isOfKind) =>
        !ItemData.Instance.itemList.Exists(item => item.itemQuality == eItemQuality.B && isOfKind(item) && Advisor.Instance.HasUseFor(item));

    /// <summary>Of an offer with a price. Rows show it, and whoever sells the offer asks again.</summary>
    public bool IsBuyableNow() => CanPurchase() && storeItemID switch
    {
        // Beside triple speed it would only wait.
        PaidSpeed2X => !Save.IsRemain3xSpeedTime(),
        // It comes back after four weeks. Only the server knows when the last one was bought.
        MonthlyPackage => EventGift.Instance.HasGiftInfo && SecondsToRepurchase <= 0,
        _ => true,
    };

    /// <summary>What the button of a free offer says.</summary>
    public string GetUseText() => storeItemID != FreeSpeed2X ? GetRemainTime()
        : Save.IsRemainSpeedTime() ? Save.GetRemainTimeForSpeed(shortInfo: false)    // it goes on after triple speed
        : Save.IsRemain3xSpeedTime() ? Save.GetRemainTimeFor3xSpeed(shortInfo: false)
        : Locale.Text("무료");

    /// <summary>The first box of materials costs nothing.</summary>
    public bool IsFreeOnce() => storeItemID is RandomMaterialBoxB or RandomMaterialBoxC && totalPurchaseCount == 0;

    public string GetTimeToRepurchase() => Util.GetRemainTimeInfoShortText(SecondsToRepurchase);

    static long SecondsToRepurchase => EventGift.Instance.GetGiftInfo().lastPurchaseDate is { Length: > 0 } date
        ? Util.GetDiffSec(Util.GetAddTime(date, DaysToRepurchase * (long)Util.DaySeconds), Util.Now())
        : 0;
}
