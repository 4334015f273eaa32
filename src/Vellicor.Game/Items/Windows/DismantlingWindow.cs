namespace Vellicor.Game;

/// <summary>
/// A window that dismantles several items at once. It begins with the items that the player's filter chooses. Before he confirms, the player can remove items
/// from the list or change the filter.
/// </summary>
/// <param name="filterWindow">The window in which the player changes the filter.</param>
public abstract class DismantlingWindow(eWindowType filterWindow) : Component, iShow, iWindowListener
{
    DismantlingList dismantlingList = null!;    // assigned by Build

    /// <summary>If the player's filter chooses no item for dismantling, the number of items that another filter could choose. Otherwise 0.</summary>
    int countKeptByFilter;

    protected KitButton DismantleButton { get; private set; } = null!;

    protected List<ItemInfo> Items => dismantlingList.Items;

    /// <summary>Whether the button that opens the filter gets a red dot. It does if the list is empty, but would contain items with another filter.</summary>
    protected virtual bool IsFilterDue => countKeptByFilter > 0;

    protected static SceneObject Build<T>() where T : DismantlingWindow, new() =>
        Kit.Window<T>("아이템 분해", (window, body) => window.Build(body), WindowSize.Tall);

    void Build(Body body)
    {
        dismantlingList = DismantlingList.Build(body, onItemsChanged: UpdateDismantleButton);
        KitButton filterButton = body.Button("필터 설정", OnClick_SetupFilter);
        filterButton.MarkWhile(() => IsFilterDue);
        DismantleButton = body.DangerButton("아이템 분해", OnClick_Dismantle);
    }

    void UpdateDismantleButton() => DismantleButton.IsEnabled = Items.Count > 0;

    public virtual void Show()
    {
        List<ItemInfo> items = FindItemsToDismantle();
        countKeptByFilter = items.Count == 0 ? CountKeptByFilter() : 0;
        dismantlingList.Show(items, countKeptByFilter);
    }

    public void OnClick_SetupFilter()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, filterWindow);
    }

    public void OnClick_Dismantle()
    {
        SoundManager.PlayButtonClick();
        DismantleListedItems();
    }

    protected abstract void DismantleListedItems();

    public virtual void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == filterWindow && result == eWindowResult.Confirm)
            Show();
    }

    /// <summary>The items that the player's filter chooses.</summary>
    protected abstract List<ItemInfo> FindItemsToDismantle();

    /// <summary>The number of items that could be dismantled if the filter chose them.</summary>
    protected abstract int CountKeptByFilter();

    /// <summary>Tells the player that the items were dismantled or, if some had to be left out, how to make room.</summary>
    /// <param name="countWithoutRoom">The number of items that weren't dismantled, because their materials didn't fit into the bag.</param>
    internal static void ShowResult(long gold, int countWithoutRoom)
    {
        if (countWithoutRoom > 0)
        {
            InventoryManager.Instance.ExplainHowToMakeRoom();
            return;
        }

        string text = Locale.Text("아이템을 분해했습니다.");
        if (gold > 0)
            text += $" {Phrase.NameAndValue(Util.GetAssetName(eAssetType.Gold), gold.ToNumberFormat())}";
        Toast.ShowTranslated(text);
    }
}
