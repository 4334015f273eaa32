namespace Vellicor.Game;

/// <summary>Sells the products that cost real money. On the built-in server, the player pays with coins that the game gives away.</summary>
public interface IPurchaseService
{
    /// <summary>The products that can be bought. Empty on a machine that sells nothing.</summary>
    IReadOnlyList<StoreProduct> Products { get; }

    /// <summary>The receipts of all paid purchases that the game hasn't closed yet, also from earlier runs of the game.</summary>
    IReadOnlyList<Receipt> OpenReceipts { get; }

    /// <summary>The text above the products, already translated, such as the number of game coins that the player has. Can be empty.</summary>
    string BalanceText { get; }

    /// <summary>Whether a payment can take minutes. The player is then asked not to close the game meanwhile.</summary>
    bool CanTakeMinutes { get; }

    /// <summary>Called when the player opens a window with products. Updates the amount in <see cref="BalanceText"/>.</summary>
    void UpdateBalance();

    /// <summary>Returns the Korean text that says why the player can't pay a product now, or null if nothing is known to prevent the payment.</summary>
    string? GetRefusal(StoreProduct product);

    /// <summary>Whether the player has enough money. False while this isn't known.</summary>
    bool CanPay(StoreProduct product);

    /// <param name="onEnded">Called once, when the payment has succeeded or failed.</param>
    void Buy(StoreProduct product, Action<PaymentResult> onEnded);

    /// <summary>Called when the game server has verified a receipt, so that it needn't be sent again.</summary>
    void CloseReceipt(Receipt receipt);
}

/// <summary>A product that can be bought for money.</summary>
/// <param name="PriceText">The price with its currency, as the player reads it.</param>
public sealed record StoreProduct(string ID, decimal Price, string CurrencyCode, string PriceText);

/// <summary>The proof of a payment.</summary>
/// <param name="Text">The purchase service's own text, which the game server verifies.</param>
public sealed record Receipt(string ProductID, string TransactionID, string Text);

/// <summary>The result of a payment.</summary>
/// <param name="Receipt">Null if nothing was paid.</param>
/// <param name="IsCancelled">Whether the player has cancelled the payment, in contrast to an error.</param>
public readonly record struct PaymentResult(Receipt? Receipt, bool IsCancelled = false);

/// <summary>Sells nothing. Used on servers that the player has chosen himself, because the game can't take payments for them.</summary>
public sealed class NoPurchases : IPurchaseService
{
    public IReadOnlyList<StoreProduct> Products => [];
    public IReadOnlyList<Receipt> OpenReceipts => [];
    public string BalanceText => "";
    public bool CanTakeMinutes => false;
    public void UpdateBalance() { }
    public string? GetRefusal(StoreProduct product) => null;
    public bool CanPay(StoreProduct product) => false;
    public void Buy(StoreProduct product, Action<PaymentResult> onEnded) => onEnded(default);
    public void CloseReceipt(Receipt receipt) { }
}
