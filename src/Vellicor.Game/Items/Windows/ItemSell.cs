using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Takes items of the bag apart.</summary>
public sealed class ItemSell() : SellWindow(Kind.ItemSellFilter)
{
    const int MostNames = 4;

    [Window(Kind.ItemSell, Pauses = true)]
    public static SceneObject Build() => Build<ItemSell>();

    public override void Show()
    {
        base.Show();
        FilterButton.IsMarked = InventoryManager.Instance.FindKeptInVain() is not null;
        Delay(0.5f, ShowItemExtractQuestArrow);
    }

    /// <summary>Whoever takes apart what beats a hero's own gear is asked first.</summary>
    public override void OnClick_Sell()
    {
        SoundManager.PlayButtonClick();
        List<ItemInfo> better = InventoryManager.Instance.GetBetterThanWorn(Items);
        if (better.Count == 0)
        {
            Sell();
            return;
        }
        var names = better.Take(MostNames).Select(item => item.GetItemNameBBCode(needShort: false));
        string list = Phrase.List(better.Count > MostNames ? names.Append("...") : names);
        MessageBoxManager.Instance.Show(this, Kind.SimpleConfirm, $"{list}\r\n\r\n{Locale.Text("영웅이 착용한 장비보다 좋은 아이템입니다.\r\n그래도 분해할까요?")}");
    }

    public override void OnResult(Kind messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        base.OnResult(messageBoxType, result, window);
        if (messageBoxType == Kind.SimpleConfirm && result == eMessageBoxResult.Confirm)
            Sell();
    }

    /// <summary>The mission that leads here is no reason to lose good gear, and a material's purchase none to lose the piece that needs it.</summary>
    protected override List<ItemInfo> FindItems()
    {
        List<ItemInfo> found = MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemExtract
            && InventoryManager.Instance.GetUselessItemList() is { Count: > 0 } useless ? useless : InventoryManager.Instance.GetSellItemList();
        found.RemoveAll(DetailItemInfo.Instance.Shows);
        return found;
    }

    void Sell()
    {
        var (gold, kept) = InventoryManager.Instance.Dismantle(Items.FindAll(Owned.Has));
        MissionManager.Instance.Complete(eMissionID.ItemExtract);
        this.CloseWindow(eMessageBoxResult.Confirm);
        TellResult(gold, kept);
    }

    void ShowItemExtractQuestArrow()
    {
        if (Object.IsActive && SellButton.IsEnabled && MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemExtract
            && InventoryManager.Instance.GetBetterThanWorn(Items).Count == 0)
            SelectArrow.Instance.DoShow(SellButton.Object);
    }
}
