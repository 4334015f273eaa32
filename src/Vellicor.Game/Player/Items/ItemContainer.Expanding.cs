namespace Vellicor.Game;

public abstract partial class ItemContainer<T>
{
    /// <summary>Jewels for the next row.</summary>
    protected abstract int NextRowPrice { get; }

    /// <summary>Source texts.</summary>
    protected abstract (string Title, string Message) ExpansionTexts { get; }

    protected abstract void IncreaseRowCount();

    /// <summary>Asks the player to buy one more row.</summary>
    public void DoExpand()
    {
        var (title, message) = ExpansionTexts;
        Payment.Ask(this, eAssetType.Jewel, NextRowPrice, title, message, "슬롯 확장", () =>
        {
            IncreaseRowCount();
            Change();
        });
    }
}
