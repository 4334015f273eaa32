/*
 * Runs each purchase in the two calls that the game makes. StartPurchase sends RequestBilling and
 * gets the number of the purchase, then SendReceipt sends this number with a product and a receipt
 * to VertifyBilling and returns the result. The tests judge the server by that result, by the
 * coins before and after, and by the list of goods that it still wants to deliver. StartWithPlayer
 * must come first, since it gives each test a game with an account.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>Purchases for coins, the play money with which somebody who plays alone pays in the store. A receipt proves that a purchase was paid.</summary>
public class PurchaseTests
{
    const string Jewels = Global.JEWEL1;

    /// <summary>
    /// The price comes from the store's own list, so the test needn't change with it. Single throws
    /// if the product is missing there or listed twice.
    /// </summary>
    static readonly long priceOfJewels = Global.Products.Single(product => product.ID == Jewels).Coins;

    [Fact]
    public async Task A_purchase_costs_coins_as_soon_as_its_receipt_comes()
    {
        await using GameWithServer game = await StartWithPlayer();
        long coins = await GetCoins(game);

        int purchase = await StartPurchase(game, Jewels);
        // Reading the coins between the two calls shows that the request alone costs nothing.
        long coinsBeforeReceipt = await GetCoins(game);
        ePurchaseResult result = await SendReceipt(game, purchase, Jewels, "receipt");

        Assert.Equal(coins, coinsBeforeReceipt);
        Assert.Equal(ePurchaseResult.Purchased, result);
        Assert.Equal(coins - priceOfJewels, await GetCoins(game));
    }

    /// <summary>
    /// The game sends a receipt again if it has got no answer. If it was closed meanwhile, it doesn't know the number of the purchase any more.
    /// </summary>
    [Fact]
    public async Task When_the_game_sends_a_receipt_again_the_purchase_is_confirmed_again_but_paid_once()
    {
        await using GameWithServer game = await StartWithPlayer();
        int purchase = await StartPurchase(game, Jewels);
        await SendReceipt(game, purchase, Jewels, "receipt");
        // This balance already lacks the price, so if it stays the same, neither repetition was
        // charged.
        long coins = await GetCoins(game);

        ePurchaseResult result = await SendReceipt(game, purchase, Jewels, "receipt");
        // With 0 as its number, the purchase can only be recognised by the rest of the request,
        // such as the receipt.
        ePurchaseResult resultWithoutNumber = await SendReceipt(game, purchase: 0, Jewels, "receipt");

        Assert.Equal(ePurchaseResult.Purchased, result);
        Assert.Equal(ePurchaseResult.Purchased, resultWithoutNumber);
        Assert.Equal(coins, await GetCoins(game));
    }

    [Fact]
    public async Task A_receipt_is_good_for_one_purchase_only()
    {
        await using GameWithServer game = await StartWithPlayer();
        int purchase = await StartPurchase(game, Jewels);
        // Both purchases are open and for the same product, so only the used receipt can be the
        // reason to cancel the second one.
        int otherPurchase = await StartPurchase(game, Jewels);

        await SendReceipt(game, purchase, Jewels, "receipt");

        Assert.Equal(ePurchaseResult.Cancelled, await SendReceipt(game, otherPurchase, Jewels, "receipt"));
    }

    /// <summary>
    /// The purchase is always started for jewels, and each row spoils one thing: the first sends
    /// the right product with an empty receipt, the second a receipt with a product that wasn't
    /// requested.
    /// </summary>
    [Theory]
    //          product                  receipt
    [InlineData(Jewels,                  "")]
    [InlineData(Global.MONTHLY_PACKAGE,  "receipt")]
    public async Task A_purchase_of_jewels_isnt_confirmed_without_a_receipt_or_for_another_product(string product, string receipt)
    {
        await using GameWithServer game = await StartWithPlayer();
        int purchase = await StartPurchase(game, Jewels);

        ePurchaseResult result = await SendReceipt(game, purchase, product, receipt);

        Assert.Equal(ePurchaseResult.Cancelled, result);
    }

    [Fact]
    public async Task Only_products_of_the_store_can_be_bought()
    {
        await using GameWithServer game = await StartWithPlayer();

        await game.ExpectRefusal(Api.RequestBilling, new RequestBillingInfoClass { productID = "not in the store" });
    }

    [Fact]
    public async Task Bought_goods_are_delivered_again_until_a_save_contains_them()
    {
        await using GameWithServer game = await StartWithPlayer();
        UserSaveDataOrgClass player = await game.Load();
        int purchase = await StartPurchase(game, Jewels);
        await SendReceipt(game, purchase, Jewels, "receipt");

        // The list is read before the save and again after it. Only the save lies between, so it
        // must be what empties the list.
        RestorePurchaseInfo[] goodsBeforeSave = await GetGoodsToDeliver(game);
        await game.Forms.Save(player, goods: new() { restorePurchaseList = goodsBeforeSave });

        RestorePurchaseInfo goods = Assert.Single(goodsBeforeSave);
        Assert.Equal(purchase, goods.billingNo);
        Assert.Equal(Jewels, goods.productID);
        Assert.Empty(await GetGoodsToDeliver(game));
    }

    [Fact]
    public async Task Each_day_brings_new_coins()
    {
        await using GameWithServer game = await StartWithPlayer();
        long coinsBefore = await GetCoins(game);

        // A step of 24 hours reaches the next date from any time of day.
        game.Clock.Now += TimeSpan.FromDays(1);

        Assert.Equal(coinsBefore + 30, await GetCoins(game));
    }

    static async Task<GameWithServer> StartWithPlayer()
    {
        GameWithServer game = await GameWithServer.StartAsync();
        await game.Load();    // creates the account
        return game;
    }

    static async Task<long> GetCoins(GameWithServer game) => long.Parse(await game.GetCoins());

    /// <returns>The number of the purchase.</returns>
    static async Task<int> StartPurchase(GameWithServer game, string product) =>
        (await game.Get<BillingInfoClass>(Api.RequestBilling, new RequestBillingInfoClass { productID = product })).billingNo;

    /// <summary>
    /// A receipt that isn't accepted is no failed request: the answer arrives as usual, with
    /// Cancelled as its result.
    /// </summary>
    static async Task<ePurchaseResult> SendReceipt(GameWithServer game, int purchase, string product, string receipt)
    {
        var report = new RequestBillingClass { billingNo = purchase, productID = product, transactionID = receipt };
        return (await game.Get<RequestBillingClass>(Api.VertifyBilling, report)).purchasedResult;
    }

    static async Task<RestorePurchaseInfo[]> GetGoodsToDeliver(GameWithServer game) =>
        (await game.Get<RestorePurchaseClass>(Api.RequestRestorePurchase)).restorePurchaseList!;
}
