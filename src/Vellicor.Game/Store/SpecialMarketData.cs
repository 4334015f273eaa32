namespace Vellicor.Game;

/// <summary>
/// The offers of the special market. Four of them are chosen each day, and the player can buy each only once. All players on a group of main servers have
/// the same offers.
/// </summary>
public sealed class SpecialMarketData : SpecialMarketDataClass
{
    const int OffersPerDay = 4;

    /// <summary>All offers that exist on this main server.</summary>
    readonly List<SpecialMarketInfo> allOffers = [];

    /// <summary>Today's offers that the player hasn't bought yet.</summary>
    readonly List<SpecialMarketInfo> todaysOffers = [];

    public SpecialMarketData()
    {
        int serverGroup = DataManager.IsFirstMainServer ? SpecialMarketDefinition.FirstServer : DataManager.GetServerGroup();
        for (int id = 0; id < SpecialMarketDefinition.Offers.Length; id++)
            if (serverGroup <= SpecialMarketDefinition.Offers[id].LastServerGroup)
                allOffers.Add(new SpecialMarketInfo(this, (eSpecialMarketItemID)id));
    }

    /// <summary>The present month and day as one number, such as 1231.</summary>
    internal static int Today => Util.GetNowMonth() * 100 + Util.GetNowDay();

    /// <summary>Today's offers that the player hasn't bought yet.</summary>
    public List<SpecialMarketInfo> GetTodaysOffers() => todaysOffers;

    /// <summary>Finds an offer. Null if it doesn't exist on this main server.</summary>
    public SpecialMarketInfo? FindOffer(eSpecialMarketItemID marketItemID) => allOffers.Find(offer => offer.marketItemID == marketItemID);

    /// <summary>Finds an offer that sells this product, preferably one of today's. Null if there is none.</summary>
    public SpecialMarketInfo? FindOfferOfProduct(eRealStoreItemID product) =>
        todaysOffers.Find(offer => offer.GetProduct() == product) ?? allOffers.Find(offer => offer.GetProduct() == product);

    public void LoadSave(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        SpecialMarketDataClass saved = Json.Read<SpecialMarketDataClass>(data);
        savedDay = saved.savedDay;
        purchasedItemList = saved.purchasedItemList;
        bool wasSavedToday = savedDay == Today;
        if (wasSavedToday)
            FillTodaysOffers();
        else
            StartNewDayIfDue();
    }

    /// <summary>Chooses new offers if a new day has begun.</summary>
    public void StartNewDayIfDue()
    {
        if (savedDay == Today)
            return;
        savedDay = Today;
        purchasedItemList.Clear();
        FillTodaysOffers();
    }

    /// <summary>Chooses today's offers, and removes those that the player has bought already.</summary>
    public void FillTodaysOffers()
    {
        todaysOffers.Clear();
        // Tries one offer after another, because some don't exist on this main server or are already in the list. All servers have many more than four offers,
        // so this ends.
        for (int attempt = 0; todaysOffers.Count < OffersPerDay; attempt++)
        {
            SpecialMarketInfo? offer = FindOffer(PickOfferOfToday(attempt));
            if (offer is not null && !todaysOffers.Contains(offer))
                todaysOffers.Add(offer);
        }
        todaysOffers.RemoveAll(offer => purchasedItemList.Contains((int)offer.marketItemID));
    }

    /// <summary>Picks the id of an offer. On the same day, all players get the same ids with the same attempts.</summary>
    static eSpecialMarketItemID PickOfferOfToday(int attempt)
    {
        int seed = attempt * 7 + Util.GetNowDay() * 10 + Util.GetNowMonth() * 1000 + 30;
        // The last offer of the table is never picked. This must stay so: with a higher limit, the same seed would result in other offers.
        int neverPickedLastID = SpecialMarketDefinition.Offers.Length - 1;
        return (eSpecialMarketItemID)Util.GetRandom(seed, minValue: 0, maxValue: neverPickedLastID);
    }

    public void RemoveBoughtOffer(SpecialMarketInfo offer)
    {
        purchasedItemList.Add((int)offer.marketItemID);
        todaysOffers.Remove(offer);
    }
}
