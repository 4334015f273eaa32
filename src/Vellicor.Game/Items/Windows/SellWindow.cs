namespace Vellicor.Game;

/// <summary>
/// A window that dismantles several items at once. It lists the items that the player's filter chooses. The player can remove items from the list, and change
/// the filter.
/// </summary>
/// <param name="filterWindow">The window in which the player changes the filter.</param>
public abstract class SellWindow(eMessageBoxType filterWindow) : Component, iShow, iMessageBox
{
    SellList list = null!;    // assigned by Build

    /// <summary>The number of items that the filter keeps. It is only counted while the filter chooses nothing, and is 0 otherwise.</summary>
    int keptByFilter;

    protected KitButton SellButton { get; private set; } = null!;

    /// <summary>The items that will be dismantled.</summary>
    protected List<ItemInfo> Items => list.Items;

    /// <summary>Whether the button that opens the filter gets a mark.</summary>
    protected virtual bool IsFilterDue => keptByFilter > 0;

    protected static SceneObject Build<T>() where T : SellWindow, new() => Kit.Window<T>("아이템 분해", (window, body) =>
    {
        window.list = SellList.Build(body, () => window.SellButton.IsEnabled = window.Items.Count > 0);
        body.Button("필터 설정", window.OnClick_SetupFilter, button => button.MarkWhile(() => window.IsFilterDue));
        body.DangerButton("아이템 분해", window.OnClick_Sell, button => window.SellButton = button);
    }, WindowSize.Tall);

    public virtual void Show()
    {
        List<ItemInfo> items = FindItemsToDismantle();
        keptByFilter = items.Count == 0 ? CountKeptByFilter() : 0;
        list.Show(items, keptByFilter);
    }

    public void OnClick_SetupFilter()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, filterWindow);
    }

    public abstract void OnClick_Sell();

    public virtual void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == filterWindow && result == eMessageBoxResult.Confirm)
            Show();
    }

    /// <summary>The items that the player's filter chooses.</summary>
    protected abstract List<ItemInfo> FindItemsToDismantle();

    /// <summary>The number of items that could be dismantled if the filter chose them.</summary>
    protected abstract int CountKeptByFilter();

    /// <summary>Tells the player that items were dismantled.</summary>
    /// <param name="keptCount">The number of items that stayed whole, because their materials didn't fit into the bag.</param>
    internal static void ShowResult(long gold, int keptCount)
    {
        bool wasBagTooFull = keptCount > 0;
        if (wasBagTooFull)
        {
            Toast.Show(eToastMessage.FullInventory);
            return;
        }

        string text = Locale.Text("아이템을 분해 했습니다.");
        if (gold > 0)
            text += $" {Phrase.NameAndValue(Util.GetAssetString(eAssetType.Gold), gold.ToNumberFormat())}";
        Toast.ShowTranslated(text);
    }
}
