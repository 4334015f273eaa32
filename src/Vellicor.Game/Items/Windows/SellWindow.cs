using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Takes all goods apart that the player's filter chooses, but those that the player takes off the list.</summary>
/// <param name="filter">The window of the filter.</param>
public abstract class SellWindow(Kind filter) : Component, iShow, iMessageBox
{
    SellList list = null!;    // bound by Build

    /// <summary>Items that the filter keeps; counted only while it leaves nothing to take apart.</summary>
    int keptByFilter;

    protected KitButton SellButton { get; private set; } = null!;

    protected List<ItemInfo> Items => list.Items;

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
        MessageBoxManager.Instance.Show(this, filter);
    }

    public abstract void OnClick_Sell();

    public virtual void OnResult(Kind messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == filter && result == eMessageBoxResult.Confirm)
            Show();
    }

    /// <summary>What the filter chooses.</summary>
    protected abstract List<ItemInfo> FindItemsToDismantle();

    /// <summary>Items that could be taken apart if the filter chose them.</summary>
    protected abstract int CountKeptByFilter();

    /// <summary>Whether a mark leads to the filter.</summary>
    protected virtual bool IsFilterDue => keptByFilter > 0;

    /// <param name="kept">Items that stayed whole, because there was no room for what comes of them.</param>
    internal static void ShowResult(long gold, int kept)
    {
        string text = Locale.Text("아이템을 분해 했습니다.");
        if (kept > 0)
            Toast.Show(eToastMessage.FullInventory);
        else
            Toast.ShowTranslated(gold > 0 ? $"{text} {Phrase.NameAndValue(Util.GetAssetString(eAssetType.Gold), gold.ToNumberFormat())}" : text);
    }
}
