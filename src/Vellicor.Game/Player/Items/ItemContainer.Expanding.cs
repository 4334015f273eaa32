namespace Vellicor.Game;

/// <summary>The rows that the player can buy for the bag and the storage.</summary>
public abstract partial class ItemContainer<T>
{
    /// <summary>The number of rows after which the player can't buy any more.</summary>
    protected abstract int MaxRows { get; }

    /// <summary>The price of the next row in jewels.</summary>
    protected abstract int NextRowPrice { get; }

    /// <summary>The question whether to buy a row, in Korean.</summary>
    protected abstract (string Title, string Message) ExpansionTexts { get; }

    protected abstract void IncreaseRowCount();

    /// <summary>Whether there is another row to buy.</summary>
    public bool CanExpand => GetTotalRowCount() < MaxRows;

    protected bool CanPayForNextRow => CanExpand && DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, NextRowPrice);

    /// <summary>Asks the player whether to buy the next row.</summary>
    public void AskToExpand()
    {
        if (!CanExpand)
            return;
        var (title, message) = ExpansionTexts;
        Payment.AskToBuy(this, eAssetType.Jewel, NextRowPrice, title, message, "슬롯 확장", () =>
        {
            IncreaseRowCount();
            MarkChanged();
        }, valueInMessage: Columns);
    }
}
