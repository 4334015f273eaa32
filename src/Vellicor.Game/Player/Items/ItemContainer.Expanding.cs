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
        MessageBoxManager.Instance.Show(this, eMessageBoxType.NeedAssetQuestion, eAssetType.Jewel, NextRowPrice,
            Locale.Text(title), Locale.Text(message), Locale.Text("취소"), Locale.Text("슬롯 확장"));
    }

    /// <summary>The window has taken the jewels when it says yes.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType != eMessageBoxType.NeedAssetQuestion || result != eMessageBoxResult.Confirm)
            return;
        IncreaseRowCount();
        Change();
    }
}
