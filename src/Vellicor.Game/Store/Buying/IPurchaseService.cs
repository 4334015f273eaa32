namespace Vellicor.Game;

/// <summary>Sells products for whatever counts as money on this machine.</summary>
public interface IPurchaseService
{
    /// <summary>Empty on a machine that sells nothing.</summary>
    IReadOnlyList<StoreProduct> Products { get; }

    /// <summary>Paid for and not closed yet; also from earlier runs of the game.</summary>
    IReadOnlyList<Receipt> OpenReceipts { get; }

    /// <summary>What the player should know before buying; translated, or empty.</summary>
    string InfoText { get; }

    /// <summary>A payment can take minutes: the player is asked to wait for it.</summary>
    bool CanTakeMinutes { get; }

    /// <summary>The player looks at products: renews what <see cref="InfoText"/> tells.</summary>
    void UpdateInfoText();

    /// <summary>What keeps the player from paying for it, as a source text; null when nothing is known to.</summary>
    string? GetRefusal(StoreProduct product);

    /// <summary>False also while nobody knows how much the player has.</summary>
    bool CanPay(StoreProduct product);

    /// <param name="ended">Called once, with the receipt or with why there is none.</param>
    void Buy(StoreProduct product, Action<PaymentEnd> ended);

    /// <summary>The game server knows the receipt. Until then it stays open.</summary>
    void CloseReceipt(Receipt receipt);
}

/// <param name="PriceText">As the player reads it.</param>
public sealed record StoreProduct(string ID, decimal Price, string CurrencyCode, string PriceText);

public sealed record Receipt(string ProductID, string TransactionID, string Text);

/// <summary>How a payment ended.</summary>
/// <param name="Receipt">Null when nothing was paid.</param>
public readonly record struct PaymentEnd(Receipt? Receipt, bool IsCancelled = false);

/// <summary>For servers elsewhere: this machine can't buy there.</summary>
public sealed class NoPurchases : IPurchaseService
{
    public IReadOnlyList<StoreProduct> Products => [];
    public IReadOnlyList<Receipt> OpenReceipts => [];
    public string InfoText => "";
    public bool CanTakeMinutes => false;
    public void UpdateInfoText() { }
    public string? GetRefusal(StoreProduct product) => null;
    public bool CanPay(StoreProduct product) => false;
    public void Buy(StoreProduct product, Action<PaymentEnd> ended) => ended(default);
    public void CloseReceipt(Receipt receipt) { }
}
