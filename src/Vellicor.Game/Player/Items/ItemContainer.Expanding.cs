namespace Vellicor.Game;

public abstract partial class ItemContainer<T>
{
    /// <summary>What it can grow to.</summary>
    protected abstract int MaxRows { get; }

    /// <summary>Jewels for the next row.</summary>
    protected abstract int NextRowPrice { get; }

    /// <summary>Source texts.</summary>
    protected abstract (string Title, string Message) ExpansionTexts { get; }

    protected abstract void IncreaseRowCount();

    public bool CanExpand => GetTotalRowCount() < MaxRows;

    /// <summary>Asks the player to buy one more row, unless there are all of them.</summary>
    public void DoExpand()
    {
        if (!CanExpand)
            return;
        var (title, message) = ExpansionTexts;
        Payment.AskToBuy(this, eAssetType.Jewel, NextRowPrice, title, message, "슬롯 확장", () =>
        {
            IncreaseRowCount();
            MarkChanged();
        }, value: Columns);
    }
}
