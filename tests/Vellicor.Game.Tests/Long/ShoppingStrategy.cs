using Vellicor.Testing;
using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Spends jewels like somebody who has read what a time away pays: the boots first, since with them the heroes earn the gold of high stages
/// while nobody plays; then each day the boosters that multiply it. What is left is saved for one goal after the other.
/// </summary>
static class ShoppingStrategy
{
    const long SmallPrice = 100, PriceOfStones = 1000, PlentyOfGold = 2_000_000;

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static InventoryManager Bag => InventoryManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    static UserArtifactInfo? BootsForSale => ForSale(eArtifactType.StageJump);

    /// <summary>The boots, and once everybody has his stars, the book that raises the heroes' highest level.</summary>
    static UserArtifactInfo? WantedArtifact => BootsForSale ?? (TrainingStrategy.IsSavingForStars ? null : ForSale(eArtifactType.HerosBook));

    /// <summary>What has to stay in the purse.</summary>
    static long Saved(eAssetType asset) => asset != Jewel ? 0
        : (WantedArtifact?.GetAmountForPurchase() ?? (TrainingStrategy.IsSavingForStars ? PriceOfStones : 0)) + DailyBoosters.Sum(offer => (long)offer.GetNeedAmount());

    /// <summary>Whoever has gold left needs no more of it.</summary>
    static IEnumerable<StoreInfo> DailyBoosters
    {
        get
        {
            if (BootsForSale is not null)
                yield break;
            yield return Player.storeData.GetStoreInfo(eStoreItemID.Speed3x)!;
            if (Data.GetAssetAmount(Gold) < PlentyOfGold)
                yield return Player.storeData.GetStoreInfo(eStoreItemID.GoldBuff)!;
        }
    }

    /// <summary>Null once it is bought.</summary>
    static UserArtifactInfo? ForSale(eArtifactType type) =>
        Player.userArtifactData.GetUnPurchasedArtifactList().Find(artifact => artifact.artifactType == type);

    /// <summary>Small things are bought at once, for all others the savings stay untouched.</summary>
    /// <param name="isNeeded">It can't wait any longer than for the boots.</param>
    public static bool CanAfford(eAssetType asset, long price, bool isNeeded = false) =>
        price <= Data.GetAssetAmount(asset) - (price <= SmallPrice || isNeeded && BootsForSale is null ? 0 : Saved(asset));

    public static bool ShouldBuy(UserArtifactInfo artifact) =>
        artifact.GetPurchaseAsset().assetType == Item || artifact == WantedArtifact || CanAfford(Jewel, artifact.GetAmountForPurchase());

    /// <summary>Until the next visit the heroes shall fight fast, and for twice the gold.</summary>
    public static void BuyBoosters(Headless play)
    {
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
    public static void BuyAtMarket(Headless play)
    {
        foreach (SpecialMarketInfo offer in Player.specialMarketData.GetMarketItemList().FindAll(offer => offer.GetNeedAsset() == Gold))
        {
            if (!Data.IsEnoughAsset(Gold, (long)offer.GetNeedAmount()))
                continue;
            Open(Kind.SpecialMarket);
            Windows.Show(null, Kind.PurchaseConfirm, offer);
            TopWindow.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
            play.Step(1f);
            Windows.CloseAll();
        }
    }

    public static void BuyRuneSlot()
    {
        const int mostPlaces = 6;
        if (RuneInventoryManager.Instance.GetTotalColCount() >= mostPlaces || !CanAfford(Jewel, Player.GetAmountForExpandRuneSlot()))
            return;
        RuneInventoryManager.Instance.DoExpand();
        ClickButton("슬롯 확장");
        Windows.CloseAll();
    }

    static void Buy(Headless play, StoreInfo offer)
    {
        Windows.CloseAll();
        StoreUI.Open(offer.GetStoreType());
        StoreUI.Instance.BuyOrUse(offer);
        if (Windows.IsShowMessageBox(Kind.PurchaseConfirm))
            TopWindow.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        play.Step(1.2f);    // a second touch right after it buys nothing
        Windows.CloseAll();
    }

    /// <summary>Fills up a material in the shop, if what can be spared pays for it.</summary>
    /// <returns>Whether there is enough of it now.</returns>
    public static bool Buy((ItemInfo Item, int Count) need) => Buy(need, isNeeded: false);

    public static bool Buy((ItemInfo Item, int Count) need, bool isNeeded)
    {
        var (material, count) = need;
        int missing = count - Bag.GetItemCount(material);
        if (missing <= 0)
            return true;
        int pack = material.GetAmountForPurchase(), packs = (missing + pack - 1) / pack;
        eAssetType asset = material.GetNeedAssetForPurchase();
        long price = packs * (long)material.GetPriceForPurchase();
        return material.IsForSale() && CanAfford(asset, price, isNeeded) && Bag.HasRoom(material, packs * pack)
            && Payment.TryBuy(caller: null, asset, price, () => Bag.AddItem(material, packs * pack));
    }
}
