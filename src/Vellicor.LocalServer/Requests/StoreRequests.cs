namespace Vellicor.LocalServer;

/// <summary>Answers requests about purchases, and stores them. Somebody who plays alone pays with play coins. The game itself delivers most goods.</summary>
static class StoreRequests
{
    /// <summary>State of a purchase that the player hasn't paid yet. The database contains the names of the states.</summary>
    const string StateOpen = "open";

    /// <summary>State of a purchase that was paid, but whose goods no save contains yet.</summary>
    const string StateVerified = "verified";

    /// <summary>State of a purchase whose goods the game has received and saved.</summary>
    const string StateDelivered = "delivered";

    static readonly Dictionary<string, int> prices = Global.Products.ToDictionary(product => product.ID, product => product.Coins);

    public static BillingInfoClass StartPurchase(RequestContext context, RequestBillingInfoClass request)
    {
        string product = request.productID ?? "";
        if (!prices.TryGetValue(product, out int price))
            throw new Refusal("There is no such product.");
        context.Database.Execute("INSERT INTO purchase (user_no, product, price, bought_at, state) VALUES ($1, $2, $3, $4, $5)",
            context.Account.UserNo, product, price, context.NowText, StateOpen);
        return new() { billingNo = context.Database.LastInsertedId };
    }

    /// <summary>
    /// Confirms that a purchase was paid. The answer is the same when the game sends the same receipt again. If the game has lost the number of the purchase,
    /// it sends 0.
    /// </summary>
    public static RequestBillingClass ConfirmPurchase(RequestContext context, RequestBillingClass request)
    {
        bool isPaid = TryConfirmOpenPurchase(context, request) || IsReceiptKnown(context, request);
        // The result must always be set, because the game takes an answer without one for a success.
        request.purchasedResult = isPaid ? ePurchaseResult.Purchased : ePurchaseResult.Cancelled;
        return request;
    }

    /// <summary>Notes the receipt of an open purchase. Returns false if there is no such purchase, or if another one has the same receipt.</summary>
    static bool TryConfirmOpenPurchase(RequestContext context, RequestBillingClass request)
    {
        string? receipt = request.transactionID;
        if (string.IsNullOrEmpty(receipt))
            return false;
        const string updateUnlessReceiptIsUsed = "UPDATE OR IGNORE purchase SET state = $1, receipt = $2";
        int confirmedPurchases = context.Database.Execute(
            $"{updateUnlessReceiptIsUsed} WHERE billing_no = $3 AND user_no = $4 AND product = $5 AND state = $6",
            StateVerified, receipt, request.billingNo, context.Account.UserNo, request.productID ?? "", StateOpen);
        return confirmedPurchases > 0;
    }

    /// <summary>Whether a purchase was confirmed with the same receipt before.</summary>
    static bool IsReceiptKnown(RequestContext context, RequestBillingClass request) => context.Database.Read(
        "SELECT 1 FROM purchase WHERE $1 IN (billing_no, 0) AND user_no = $2 AND receipt = $3", _ => true,
        request.billingNo, context.Account.UserNo, request.transactionID ?? "").Count > 0;

    /// <summary>The purchases that were paid, but whose goods no save contains yet.</summary>
    public static RestorePurchaseClass GetPurchasesWithoutSavedGoods(RequestContext context) => new()
    {
        restorePurchaseList = [.. context.Database.Read("SELECT billing_no, product FROM purchase WHERE user_no = $1 AND state = $2",
            row => new RestorePurchaseInfo { billingNo = row.GetInt32(0), productID = row.GetString(1) }, context.Account.UserNo, StateVerified)],
    };

    /// <summary>
    /// Notes what a stored save contains: purchases, other goods from the server, and mails. The save also names requests whose answers the game never got, and
    /// the one for a battle that hasn't begun yet. If such a request has started a battle, the save doesn't contain that battle.
    /// </summary>
    /// <param name="savedGoodsInJson">The part of the save that lists all this, in JSON. Empty if there is nothing.</param>
    public static void NoteSavedGoods(RequestContext context, string savedGoodsInJson)
    {
        bool hasSavedGoods = savedGoodsInJson.StartsWith('{');
        if (!hasSavedGoods)
            return;

        SavedGoodsClass goods = Json.Read<SavedGoodsClass>(savedGoodsInJson);
        string[] keysOfSavedGoods = goods.claims ?? [];
        AnswerCache.MarkSaved(context, keysOfSavedGoods);
        Mails.MarkSaved(context, keysOfSavedGoods);

        string[] keysOfUnfinishedRequests = goods.doubts ?? [];
        foreach (string requestKey in keysOfUnfinishedRequests)
        {
            Match.MarkMissingInSave(context, startedBy: requestKey);
            Islands.MarkBattleMissingInSave(context, startedBy: requestKey);
        }

        RestorePurchaseInfo[] savedPurchases = goods.restorePurchaseList ?? [];
        foreach (RestorePurchaseInfo purchase in savedPurchases)
            MarkDelivered(context, purchase.billingNo);
    }

    static void MarkDelivered(RequestContext context, int billingNo) => context.Database.Execute(
        "UPDATE purchase SET state = $3 WHERE billing_no = $1 AND user_no = $2 AND state = $4", billingNo, context.Account.UserNo, StateDelivered, StateVerified);

    public static long GetSpentCoins(Database database, int userNo) => database.Read(
        "SELECT coalesce(sum(price), 0) FROM purchase WHERE user_no = $1 AND state <> $2", row => row.GetInt64(0), userNo, StateOpen)[0];

    /// <summary>How many times the player has bought a product, received it, and saved the game after that.</summary>
    public static int CountDelivered(RequestContext context, string product) => context.Database.Read(
        "SELECT count(*) FROM purchase WHERE user_no = $1 AND product = $2 AND state = $3", row => row.GetInt32(0),
        context.Account.UserNo, product, StateDelivered)[0];

    /// <summary>When the player last bought a product. Empty for never.</summary>
    public static string GetLastPurchaseTime(RequestContext context, string product) => context.Database.Read(
        "SELECT coalesce(max(bought_at), '') FROM purchase WHERE user_no = $1 AND product = $2 AND state <> $3", row => row.GetString(0),
        context.Account.UserNo, product, StateOpen)[0];

    /// <summary>
    /// Tells the game not to give the first share of a daily package itself. All shares come by mail, because a share from the game would be lost if the game
    /// ended before its next save.
    /// </summary>
    public static SetSendDailyPackageInfo SetSendDailyPackage(RequestContext context, RequestSetSendDailyPackage request) => new() { needToSendReward = false };
}
