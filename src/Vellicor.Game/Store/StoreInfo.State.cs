using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>Whether an offer can be taken now.</summary>
public sealed partial class StoreInfo
{
    const int DaysToRepurchase = 28;

    static UserSaveData Save => user.userSaveData;

    /// <summary>Of a free offer: its wait is over. The free speed only waits until no other runs.</summary>
    public bool IsUsableNow() => storeItemID == FreeSpeed2X ? !Save.IsRemainSpeedTime() && !Save.IsRemain3xSpeedTime() : CanUse();

    /// <summary>Double speed does nothing while triple speed runs.</summary>
    public bool IsUsefulNow() => storeItemID != PaidSpeed2X || !Save.IsRemain3xSpeedTime();

    /// <summary>What the button of a free offer says.</summary>
    public string GetUseText() => storeItemID != FreeSpeed2X ? GetRemainTime()
        : Save.IsRemain3xSpeedTime() ? Save.GetRemainTimeFor3xSpeed(shortInfo: false)
        : Save.IsRemainSpeedTime() ? Save.GetRemainTimeForSpeed(shortInfo: false)
        : Locale.Text("무료");

    /// <summary>The first box of materials costs nothing.</summary>
    public bool IsFreeOnce() => storeItemID is RandomMaterialBoxB or RandomMaterialBoxC && totalPurchaseCount == 0;

    /// <summary>The package of the month comes back after four weeks.</summary>
    public bool IsBuyableNow() => storeItemID != MonthlyPackage || SecondsToRepurchase <= 0;

    public string GetTimeToRepurchase() => Util.GetRemainTimeInfoShortText(SecondsToRepurchase);

    static long SecondsToRepurchase => EventGift.Instance.GetGiftInfo().lastPurchaseDate is { Length: > 0 } date
        ? Util.GetDiffSec(Util.GetAddTime(date, DaysToRepurchase * (long)Day), Util.Now())
        : 0;
}
