namespace Vellicor.Game;

/// <summary>The window that dismantles several items of the bag.</summary>
public sealed class BagDismantling() : DismantlingWindow(eWindowType.DismantlingFilter)
{
    /// <summary>The largest number of items that are named in the question whether to dismantle them.</summary>
    const int MaxNames = 4;

    /// <summary>The kind of window that asks whether to dismantle items that a hero should wear.</summary>
    const eWindowType WantedItemsQuestion = eWindowType.SimpleConfirm;

    /// <summary>Whether the filter should be changed: it chooses nothing, or it keeps items that nobody needs while the bag is full.</summary>
    protected override bool IsFilterDue => base.IsFilterDue || InventoryManager.Instance.FindItemToAddToFilter() is not null;

    [Window(eWindowType.BagDismantling, PausesBattle = true)]
    public static SceneObject Build() => Build<BagDismantling>();

    public override void Show()
    {
        base.Show();
        CallAfter(Util.MissionArrowDelay, ShowMissionArrow);
    }

    /// <summary>Dismantles the listed items. If a hero should wear one of them, the player is asked first.</summary>
    protected override void DismantleListedItems()
    {
        List<ItemInfo> wantedItems = Items.FindAll(item => !Advisor.Instance.IsSpare(item));
        if (wantedItems.Count == 0)
            DismantleWithoutQuestion();
        else
            AskBeforeDismantling(wantedItems);
    }

    void AskBeforeDismantling(List<ItemInfo> wantedItems)
    {
        IEnumerable<string> names = wantedItems.Take(MaxNames).Select(item => item.GetItemNameBBCode(needShort: false));
        if (wantedItems.Count > MaxNames)
            names = names.Append("...");
        string question = wantedItems.Count == 1
            ? Locale.Text("영웅이 착용한 장비보다 좋은 아이템입니다.\r\n그래도 분해할까요?")
            : Locale.Text("영웅이 착용한 장비보다 좋은 아이템들입니다.\r\n그래도 분해할까요?");
        WindowManager.Instance.Show(this, WantedItemsQuestion, $"{Phrase.List(names)}\r\n\r\n{question}");
    }

    public override void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        base.OnResult(windowType, result, window);
        if (windowType == WantedItemsQuestion && result == eWindowResult.Confirm)
            DismantleWithoutQuestion();
    }

    /// <summary>
    /// The items that the filter chooses and that no hero should wear. If there are no such items, the list also contains those that a hero should wear. While
    /// the details of an item are open, this item and the items that its synthesis could use up are left out.
    /// </summary>
    protected override List<ItemInfo> FindItemsToDismantle()
    {
        InventoryManager bag = InventoryManager.Instance;
        List<ItemInfo> items = bag.GetItemsToDismantle();
        if (items.Count == 0)
            items = bag.GetItemsToDismantle(includesItemsForHeroes: true);
        items.RemoveAll(ItemDetails.Instance.IsShownOrNeededForUpgrade);
        return items;
    }

    protected override int CountKeptByFilter() => InventoryManager.Instance.GetItemsKeptByFilter().Count;

    void DismantleWithoutQuestion()
    {
        var (gold, countWithoutRoom) = InventoryManager.Instance.Dismantle(Items.FindAll(Ownership.IsOwned));
        MissionManager.Instance.CompleteIfCurrent(eMissionID.ItemExtract);
        this.CloseContainingWindow(eWindowResult.Confirm);
        ShowResult(gold, countWithoutRoom);
    }

    /// <summary>
    /// During the mission to dismantle items, points an arrow at the button that does it. If the list contains an item that a hero should wear, there is no
    /// arrow.
    /// </summary>
    void ShowMissionArrow()
    {
        bool isMissionCurrent = MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemExtract;
        if (isMissionCurrent && Object.IsActive && DismantleButton.IsEnabled && Items.TrueForAll(Advisor.Instance.IsSpare))
            SelectArrow.Instance.PointTo(DismantleButton.Object);
    }
}
