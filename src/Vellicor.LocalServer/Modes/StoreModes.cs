namespace Vellicor.LocalServer;

/// <summary>The books of the store. No money flows: what buying means is decided where the game runs.</summary>
static class StoreModes
{
    const string Open = "open", Verified = "verified", Delivered = "delivered";

    static readonly Dictionary<string, int> prices = Global.Products.ToDictionary(product => product.ID, product => product.Coins);

    public static BillingInfoClass RequestBilling(RequestContext context, RequestBillingInfoClass request)
    {
        if (request.productID is not { } product || !prices.TryGetValue(product, out int price))
            throw new Refusal("There is no such product.");
        context.Database.Execute("INSERT INTO purchase (user_no, product, price, bought_at, state) VALUES ($1, $2, $3, $4, $5)", context.Account.UserNo, product, price, context.NowText, Open);
        return new() { billingNo = context.Database.LastInsertedId };
    }

    /// <summary>
    /// The verdict always stands in the answer: a missing one would read as bought. A game that has lost its notes sends the receipt without a
    /// number.
    /// </summary>
    public static RequestBillingClass VertifyBilling(RequestContext context, RequestBillingClass request)
    {
        string transaction = request.transactionID ?? "";
        int changed = transaction.Length == 0 ? 0 : context.Database.Execute(
            "UPDATE OR IGNORE purchase SET state = $4, receipt = $5 WHERE billing_no = $1 AND user_no = $2 AND product = $3 AND state = $6",
            request.billingNo, context.Account.UserNo, request.productID ?? "", Verified, transaction, Open);
        bool isKnown = changed > 0 || context.Database.Read("SELECT 1 FROM purchase WHERE $1 IN (billing_no, 0) AND user_no = $2 AND receipt = $3", _ => true,
            request.billingNo, context.Account.UserNo, transaction).Count > 0;
        request.purchasedResult = isKnown ? ePurchaseResult.Purchased : ePurchaseResult.Cancelled;
        return request;
    }

    public static RestorePurchaseClass RequestRestorePurchase(RequestContext context) => new()
    {
        restorePurchaseList = [.. context.Database.Read("SELECT billing_no, product FROM purchase WHERE user_no = $1 AND state = $2",
            row => new RestorePurchaseInfo { billingNo = row.GetInt32(0), productID = row.GetString(1) }, context.Account.UserNo, Verified)],
    };

    /// <summary>What a stored save lists has reached the player, or can't have.</summary>
    public static void MarkDelivered(RequestContext context, string delivered)
    {
        if (!delivered.StartsWith('{'))
            return;
        SavedGoodsClass goods = Json.Read<SavedGoodsClass>(delivered);
        AnswerCache.MarkSaved(context, goods.claims ?? []);
        Mails.MarkSaved(context, goods.claims ?? []);
        foreach (string key in goods.doubts ?? [])
        {
            Match.MarkUnsaved(context, key);
            Islands.MarkBattleUnsaved(context, key);
        }
        foreach (RestorePurchaseInfo purchase in goods.restorePurchaseList ?? [])
            context.Database.Execute("UPDATE purchase SET state = $3 WHERE billing_no = $1 AND user_no = $2 AND state = $4", purchase.billingNo, context.Account.UserNo, Delivered, Verified);
    }

    /// <summary>The coins that an account has spent, at the prices of those days.</summary>
    public static long GetSpentCoins(Database data, int user) =>
        data.Read("SELECT coalesce(sum(price), 0) FROM purchase WHERE user_no = $1 AND state <> $2", row => row.GetInt64(0), user, Open)[0];

    /// <summary>How many of a product a stored save holds.</summary>
    public static int CountDelivered(RequestContext context, string product) =>
        context.Database.Read("SELECT count(*) FROM purchase WHERE user_no = $1 AND product = $2 AND state = $3", row => row.GetInt32(0), context.Account.UserNo, product, Delivered)[0];

    public static string GetLastPurchaseTime(RequestContext context, string product) =>
        context.Database.Read("SELECT coalesce(max(bought_at), '') FROM purchase WHERE user_no = $1 AND product = $2 AND state <> $3", row => row.GetString(0), context.Account.UserNo, product, Open)[0];

    /// <summary>The first share comes by mail like all others: one that the game gave itself would be lost if it ended before its next save.</summary>
    public static SetSendDailyPackageInfo SetSendDailyPackage(RequestContext context, RequestSetSendDailyPackage request) => new() { needToSendReward = false };
}
