namespace Vellicor.Game;

/// <summary>Four offers a day, each for one purchase. All players of a group of main servers see the same.</summary>
public sealed class SpecialMarketData : SpecialMarketDataClass
{
    const int SELL_ITEM_COUNT = 4;

    readonly List<SpecialMarketInfo> marketItemList = [];
    readonly List<SpecialMarketInfo> marketSellItemList = [];

    public SpecialMarketData()
    {
        int group = DataManager.GetMainServer() == 1 ? 0 : DataManager.GetServerGroup();
        for (int id = 0; id < SpecialMarketRow.Rows.Length; id++)
            if (group <= SpecialMarketRow.Rows[id].Groups)
                marketItemList.Add(new SpecialMarketInfo(this, (eSpecialMarketItemID)id));
    }

    internal static int Today => Util.GetNowMonth() * 100 + Util.GetNowDay();

    public List<SpecialMarketInfo> GetMarketItemList() => marketSellItemList;

    /// <summary>Null when this main server doesn't have the offer.</summary>
    public SpecialMarketInfo? GetMarketInfo(eSpecialMarketItemID marketItemID) => marketItemList.Find(offer => offer.marketItemID == marketItemID);

    /// <summary>An offer for this product, one of today's if there is any.</summary>
    public SpecialMarketInfo? Find(eRealStoreItemID product) =>
        marketSellItemList.Find(offer => offer.GetRealStoreItemID() == product) ?? marketItemList.Find(offer => offer.GetRealStoreItemID() == product);

    public void SetData(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        SpecialMarketDataClass saved = Json.Read<SpecialMarketDataClass>(data);
        (savedDay, purchasedItemList) = (saved.savedDay, saved.purchasedItemList);
        CheckReset();
        MakeItemList();
    }

    /// <summary>On another day there are new offers.</summary>
    public void CheckReset()
    {
        if (savedDay == Today)
            return;
        savedDay = Today;
        purchasedItemList.Clear();
        MakeItemList();
    }

    /// <summary>Draws the day's offers and leaves out what was bought. The draw has always missed the last offer.</summary>
    public void MakeItemList()
    {
        marketSellItemList.Clear();
        for (int attempt = 0; marketSellItemList.Count < SELL_ITEM_COUNT; attempt++)
        {
            int seed = attempt * 7 + Util.GetNowDay() * 10 + Util.GetNowMonth() * 1000 + 30;
            var id = (eSpecialMarketItemID)Util.GetRandom(seed, 0, SpecialMarketRow.Rows.Length - 1);
            if (GetMarketInfo(id) is { } offer && !marketSellItemList.Contains(offer))
                marketSellItemList.Add(offer);
        }
        marketSellItemList.RemoveAll(offer => purchasedItemList.Contains((int)offer.marketItemID));
    }

    public void RemoveSellItem(SpecialMarketInfo offer)
    {
        purchasedItemList.Add((int)offer.marketItemID);
        marketSellItemList.Remove(offer);
    }
}
