using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Takes items of the bag apart.</summary>
public sealed class ItemSell() : SellWindow(Kind.ItemSellFilter)
{
    const int MaxNames = 4;

    [Window(Kind.ItemSell, Pauses = true)]
    public static SceneObject Build() => Build<ItemSell>();

    public override void Show()
    {
        base.Show();
        CallAfter(0.5f, ShowItemExtractQuestArrow);
    }

    /// <summary>Whoever takes apart what a hero shall wear is asked first.</summary>
    public override void OnClick_Sell()
    {
        SoundManager.PlayButtonClick();
        if (Items.TrueForAll(Advisor.Instance.IsSpare))
        {
            Sell();
            return;
        }
        var names = Items.Take(MaxNames).Select(item => item.GetItemNameBBCode(needShort: false));
        string list = Phrase.List(Items.Count > MaxNames ? names.Append("...") : names);
        MessageBoxManager.Instance.Show(this, Kind.SimpleConfirm, $"{list}\r\n\r\n{Locale.Text("영웅이 착용한 장비보다 좋은 아이템입니다.\r\n그래도 분해할까요?")}");
    }

    public override void OnResult(Kind messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        base.OnResult(messageBoxType, result, window);
        if (messageBoxType == Kind.SimpleConfirm && result == eMessageBoxResult.Confirm)
            Sell();
    }

    /// <summary>
    /// What heroes shall wear is offered only when there is nothing else. A material's purchase is no reason to lose the piece that needs it, nor one that
    /// it can be fused with.
    /// </summary>
    protected override List<ItemInfo> FindItemsToDismantle()
    {
        InventoryManager bag = InventoryManager.Instance;
        List<ItemInfo> found = bag.GetSellItemList() is { Count: > 0 } spare ? spare : bag.GetSellItemList(withWanted: true);
        found.RemoveAll(DetailItemInfo.Instance.IsNeededForShownItem);
        return found;
    }

    protected override int CountKeptByFilter() => InventoryManager.Instance.GetItemsKeptByFilter().Count;

    protected override bool IsFilterDue => base.IsFilterDue || InventoryManager.Instance.FindItemForFilter() is not null;

    void Sell()
    {
        var (gold, kept) = InventoryManager.Instance.Dismantle(Items.FindAll(Ownership.IsOwned));
        MissionManager.Instance.CompleteIfCurrent(eMissionID.ItemExtract);
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        ShowResult(gold, kept);
    }

    void ShowItemExtractQuestArrow()
    {
        if (Object.IsActive && SellButton.IsEnabled && MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemExtract
            && Items.TrueForAll(Advisor.Instance.IsSpare))
            SelectArrow.Instance.DoShow(SellButton.Object);
    }
}
