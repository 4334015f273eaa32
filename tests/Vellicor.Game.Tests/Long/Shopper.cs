using Vellicor.Testing;
using static Vellicor.Game.Tests.Touch;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Spends jewels like somebody who has read what a time away pays: the boots first, since with them the heroes earn the gold of high stages
/// while nobody plays; then each day the boosters that multiply it. What is left may go into anything else.
/// </summary>
static class Shopper
{
    const long SmallPrice = 100;

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static InventoryManager Bag => InventoryManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    /// <summary>Null once they are bought.</summary>
    static UserArtifactInfo? BootsForSale => Player.userArtifactData.GetUnPurchasedArtifactList().Find(artifact => artifact.artifactType == eArtifactType.StageJump);

    /// <summary>What has to stay in the purse.</summary>
    static long Saved(eAssetType asset) => asset != Jewel ? 0 : BootsForSale is { } boots ? boots.GetAmountForPurchase() : DailyBoosters.Sum(offer => (long)offer.GetNeedAmount());

    static IEnumerable<StoreInfo> DailyBoosters => new[] { eStoreItemID.Speed3x, eStoreItemID.GoldBuff }.Select(id => Player.storeData.GetStoreInfo(id)!);

    /// <summary>Small things are bought at once, for all others the savings stay untouched.</summary>
    public static bool CanSpare(eAssetType asset, long price) => price <= Data.GetAssetAmount(asset) - (price <= SmallPrice ? 0 : Saved(asset));

    /// <summary>The boots come before all other artifacts that cost jewels.</summary>
    public static bool Wants(UserArtifactInfo artifact) =>
        artifact.GetPurchaseAsset().assetType == Item || artifact == BootsForSale || BootsForSale is null && CanSpare(Jewel, artifact.GetAmountForPurchase());

    /// <summary>Until the next visit the heroes shall fight fast, and for twice the gold.</summary>
    public static void BuyBoosters(Headless play)
    {
        if (BootsForSale is not null)
            return;
        foreach (StoreInfo booster in DailyBoosters)
            if (!Lasts(booster.GetReturnAsset()) && Data.IsEnoughAsset(Jewel, (long)booster.GetNeedAmount()))
                Buy(play, booster);
    }

    static bool Lasts(eAssetType booster)
    {
        const int halfDay = 43_200;
        UserSaveData save = Player.userSaveData;
        return Util.GetDiffSec(booster == GoldBuff ? save.finishGoldBuffTime : save.finish3xSpeedTime, Util.Now()) > halfDay;
    }

    /// <summary>Honour, weapons and blessings for gold: the market has them on some days.</summary>
    public static void LookAtMarket(Headless play)
    {
        foreach (SpecialMarketInfo offer in Player.specialMarketData.GetMarketItemList().Where(offer => offer.GetNeedAsset() == Gold && Data.IsEnoughAsset(Gold, (long)offer.GetNeedAmount())).ToList())
        {
            Open(Kind.SpecialMarket);
            Windows.Show(null, Kind.PurchaseConfirm, offer);
            Window.Need<PurchaseConfirm>().OnClick_Purchase();
            play.Step(1f);
            Windows.CloseAll();
        }
    }

    public static void BuyRunePlace()
    {
        const int mostPlaces = 6;
        if (RuneInventoryManager.Instance.GetTotalColCount() >= mostPlaces || !CanSpare(Jewel, Player.GetAmountForExpandRuneSlot()))
            return;
        RuneInventoryManager.Instance.DoExpand();
        Press("슬롯 확장");
        Windows.CloseAll();
    }

    static void Buy(Headless play, StoreInfo offer)
    {
        Windows.CloseAll();
        StoreUI.Open(offer.GetStoreType());
        StoreUI.Instance.Take(offer);
        if (Windows.IsShowMessageBox(Kind.PurchaseConfirm))
            Window.Need<PurchaseConfirm>().OnClick_Purchase();
        play.Step(1.2f);    // a second touch right after it buys nothing
        Windows.CloseAll();
    }

    /// <summary>Fills up a material in the shop, if what can be spared pays for it.</summary>
    /// <returns>Whether there is enough of it now.</returns>
    public static bool Buy((ItemInfo Item, int Count) need)
    {
        var (material, count) = need;
        int missing = count - Bag.GetItemCount(material);
        if (missing <= 0)
            return true;
        int pack = material.GetAmountForPurchase(), packs = (missing + pack - 1) / pack;
        eAssetType asset = material.GetNeedAssetForPurchase();
        long price = packs * (long)material.GetPriceForPurchase();
        return material.IsForSale() && CanSpare(asset, price) && Bag.HasRoom(material, packs * pack)
            && Payment.Buy(caller: null, asset, price, () => Bag.AddItem(material, packs * pack));
    }
}
