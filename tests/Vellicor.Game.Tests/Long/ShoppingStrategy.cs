using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>
/// How a simulated player spends jewels. The Swift Boots come first: with them the heroes earn the gold of high stages while nobody plays. After that,
/// the boosters that multiply this gold are bought each day. All other jewels are saved for one large purchase after the other.
/// </summary>
static class ShoppingStrategy
{
    /// <summary>The highest price that is paid without regard to the savings.</summary>
    const long SmallPrice = 100;

    /// <summary>The jewels that are saved for the stones of a hero's next star.</summary>
    const long PriceOfStarStones = 1000;

    /// <summary>From this amount of gold on, the player needs no booster for gold.</summary>
    const long PlentyOfGold = 2_000_000;

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static InventoryManager Bag => InventoryManager.Instance;
    static WindowManager Windows => WindowManager.Instance;

    /// <summary>The Swift Boots, or null when the player has them.</summary>
    static UserArtifactInfo? BootsForSale => FindUnboughtArtifact(eArtifactType.StageJump);

    /// <summary>
    /// The artifact for which the player saves: the Swift Boots, and when all heroes have their stars, the book that raises the heroes' highest level.
    /// </summary>
    static UserArtifactInfo? WantedArtifact
    {
        get
        {
            if (BootsForSale is { } boots)
                return boots;
            return TrainingStrategy.IsSavingForStars ? null : FindUnboughtArtifact(eArtifactType.HerosBook);
        }
    }

    /// <summary>The boosters that are bought each day: none before the player has the Swift Boots.</summary>
    static IEnumerable<StoreInfo> DailyBoosters
    {
        get
        {
            if (BootsForSale is not null)
                yield break;
            yield return Player.storeData.FindOffer(eStoreItemID.Speed3x)!;
            if (Data.GetAssetAmount(Gold) < PlentyOfGold)
                yield return Player.storeData.FindOffer(eStoreItemID.GoldBuff)!;
        }
    }

    static UserArtifactInfo? FindUnboughtArtifact(eArtifactType type) =>
        Player.userArtifactData.GetUnPurchasedArtifactList().Find(artifact => artifact.artifactType == type);

    /// <summary>Whether the player can pay a price without touching the savings. Small prices are paid from the savings, too.</summary>
    /// <param name="isNeeded">Whether the purchase is more important than all savings except those for the Swift Boots.</param>
    public static bool CanAfford(eAssetType asset, long price, bool isNeeded = false)
    {
        bool mayUseSavings = price <= SmallPrice || isNeeded && BootsForSale is null;
        long savings = mayUseSavings ? 0 : GetSavings(asset);
        return price <= Data.GetAssetAmount(asset) - savings;
    }

    /// <summary>The amount that the player saves for the next large purchase and for today's boosters. Only jewels are saved.</summary>
    static long GetSavings(eAssetType asset)
    {
        if (asset != Jewel)
            return 0;
        long priceOfBoosters = DailyBoosters.Sum(offer => (long)offer.GetPriceAmount());
        if (WantedArtifact is { } artifact)
            return artifact.GetAmountForPurchase() + priceOfBoosters;
        return (TrainingStrategy.IsSavingForStars ? PriceOfStarStones : 0) + priceOfBoosters;
    }

    public static bool ShouldBuy(UserArtifactInfo artifact)
    {
        bool costsOnlyMaterials = artifact.GetPurchasePrice().assetType == Item;
        return costsOnlyMaterials || artifact == WantedArtifact || CanAfford(Jewel, artifact.GetAmountForPurchase());
    }

    /// <summary>Buys the boosters that would run out before the next visit.</summary>
    public static void BuyBoosters(Headless game)
    {
        foreach (StoreInfo booster in DailyBoosters)
        {
            if (!IsActiveUntilNextVisit(booster.GetSoldAsset()) && Data.IsEnoughAsset(Jewel, (long)booster.GetPriceAmount()))
                BuyOffer(game, booster);
        }
    }

    static bool IsActiveUntilNextVisit(eAssetType booster)
    {
        const int halfDayInSeconds = 43_200;
        UserSaveData save = Player.userSaveData;
        string endTime = booster == GoldBuff ? save.finishGoldBuffTime : save.finish3xSpeedTime;
        return Util.GetDiffSec(endTime, Util.Now()) > halfDayInSeconds;
    }

    /// <summary>Buys everything that the special market sells for gold. On some days that is honour points, weapons or blessings.</summary>
    public static void BuyAtMarket(Headless game)
    {
        foreach (SpecialMarketInfo offer in Player.specialMarketData.GetTodaysOffers().FindAll(offer => offer.GetPriceAsset() == Gold))
        {
            if (!Data.IsEnoughAsset(Gold, (long)offer.GetPriceAmount()))
                continue;
            Open(Kind.SpecialMarket);
            Windows.Show(null, Kind.PurchaseConfirm, offer);
            TopWindow.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
            game.Step(1f);
            CloseWindows();
        }
    }

    public static void BuyRuneSlot()
    {
        const int wantedSlots = 6;
        if (RuneInventoryManager.Instance.GetTotalColCount() >= wantedSlots || !CanAfford(Jewel, Player.GetAmountForExpandRuneSlot()))
            return;
        RuneInventoryManager.Instance.AskToExpand();
        ClickButton(Captions.AddSlots);
        CloseWindows();
    }

    static void BuyOffer(Headless game, StoreInfo offer)
    {
        // The store ignores a second click that follows within a second.
        const float timeUntilNextPurchase = 1.2f;
        CloseWindows();
        StoreUI.Open(offer.GetStoreType());
        StoreUI.Instance.BuyOrUse(offer);
        if (Windows.IsTopWindow(Kind.PurchaseConfirm))
            TopWindow.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        game.Step(timeUntilNextPurchase);
        CloseWindows();
    }

    /// <summary>Buys what the bag lacks of a material, if the player can pay it without touching the savings.</summary>
    /// <returns>Whether the bag contains enough of the material now.</returns>
    public static bool BuyMaterial((ItemInfo Item, int Count) need) => BuyMaterial(need, isNeeded: false);

    /// <summary>Buys what the bag lacks of a material, if the player can afford it.</summary>
    /// <param name="isNeeded">Whether the material is more important than all savings except those for the Swift Boots.</param>
    /// <returns>Whether the bag contains enough of the material now.</returns>
    public static bool BuyMaterial((ItemInfo Item, int Count) need, bool isNeeded)
    {
        var (material, neededCount) = need;
        int missingCount = neededCount - Bag.GetItemCount(material);
        if (missingCount <= 0)
            return true;

        int packSize = material.GetAmountForPurchase();
        int packCount = (missingCount + packSize - 1) / packSize;
        int boughtCount = packCount * packSize;
        eAssetType asset = material.GetNeedAssetForPurchase();
        long price = packCount * (long)material.GetPriceForPurchase();
        if (!material.IsForSale() || !CanAfford(asset, price, isNeeded) || !Bag.HasRoom(material, boughtCount))
            return false;
        return Payment.TryBuy(caller: null, asset, price, () => Bag.AddItem(material, boughtCount));
    }
}
