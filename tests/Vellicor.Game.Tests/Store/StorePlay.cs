namespace Vellicor.Game.Tests;

/// <summary>
/// Plays on main server 20 with a player who has come far enough for all offers of the store. It is noon of the 1st of March 2026, and the test answers for the
/// server.
/// </summary>
public abstract class StorePlay : IDisposable
{
    protected StorePlay()
    {
        Player.userSaveData.realMaxStageLevel = 12_000;
        MissionManager.Instance.SkipAllMissions();
        Mails.Clear();    // with the rewards for the missions
        Own(eItemID.Sword, eItemQuality.S, level: ItemInfo.MaxLevelWithoutLateMaterials);
        var gifts = new LastGetGiftDate { lastGetDate = Util.Now() };    // also says that the player has no monthly package yet
        EventGift.Instance.OnResult(eServerAPIType.RequestLastGetGiftDate, eServerResult.OK, gifts);
    }

    protected ShellPlay Play { get; } = new();

    protected static UserData Player => DataManager.Instance.userData;

    protected static List<MailInfo> Mails => Player.mailData.mailList;

    /// <summary>The rows of the open tab.</summary>
    protected static IEnumerable<SceneObject> Rows
    {
        get
        {
            IEnumerable<Component> assetRows = StoreUI.Instance.Object.GetComponentsInChildren<AssetOfferRow>();
            IEnumerable<Component> moneyRows = StoreUI.Instance.Object.GetComponentsInChildren<MoneyOfferRow>();
            return assetRows.Concat(moneyRows).Select(row => row.Object).Where(row => row.IsActive);
        }
    }

    public void Dispose() => Play.Dispose();

    protected static StoreInfo FindOffer(eStoreItemID id) => Player.storeData.FindOffer(id)!;

    /// <summary>Opens the tab that sells an offer, and finds its row.</summary>
    protected static SceneObject OpenRow(eStoreItemID id)
    {
        StoreInfo offer = FindOffer(id);
        StoreUI.Open(offer.GetStoreType());
        string title = offer.GetTitle().Split("\r\n")[0];
        return Rows.Single(row => row.GetVisibleTexts().First() == title);
    }

    /// <summary>The button that buys or uses the offer of a row.</summary>
    protected static SceneObject GetButton(SceneObject row) =>
        row.GetComponent<AssetOfferRow>()?.ButtonObject ?? row.GetComponentsInChildren<PriceButton>().Single().Object;

    /// <summary>Opens the tab that sells an offer, and touches the button of the offer.</summary>
    protected static void TouchOffer(eStoreItemID id) => Touch(GetButton(OpenRow(id)));

    /// <summary>Confirms the question before a purchase.</summary>
    protected static void ConfirmPurchase()
    {
        Assert.Equal(eWindowType.PurchaseConfirm, ShownWindow);
        Touch(Window.GetComponentsInChildren<PriceButton>().Single());
    }

    /// <summary>Pretends that the player has bought an offer a number of times, without a payment and without the goods.</summary>
    protected static void CountPurchases(eStoreItemID id, int purchases)
    {
        for (int i = 0; i < purchases; i++)
            FindOffer(id).CountPurchase();
    }

    /// <summary>Lets days pass until the special market sells an offer of the wanted kind.</summary>
    protected static SpecialMarketInfo WaitForMarketOffer(Predicate<SpecialMarketInfo> isWanted)
    {
        SpecialMarketData market = Player.specialMarketData;
        for (int day = 0; day < 365; day++)
        {
            market.StartNewDayIfDue();
            if (market.GetTodaysOffers().Find(isWanted) is SpecialMarketInfo offer)
                return offer;
            BeginNextDay();
        }
        throw new InvalidOperationException("The special market hasn't sold this for a year.");
    }

    /// <summary>Lets the server tell how many coins the player has.</summary>
    protected void OwnCoins(int coins)
    {
        SetCoinsOnServer(coins);
        IAPManager.Instance.Service.UpdateBalance();
        Wait(seconds: 0.2f);
    }

    /// <summary>Changes the number of coins that the server counts. The game doesn't know it yet.</summary>
    protected void SetCoinsOnServer(int coins) => Play.World.SetService<IWeb>(new FullPurse(Play.World.GetService<IWeb>(), $"{coins}"));
}
