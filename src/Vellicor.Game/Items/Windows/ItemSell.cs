using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Takes items of the bag apart.</summary>
public sealed class ItemSell() : SellWindow(Kind.ItemSellFilter)
{
    [Window(Kind.ItemSell, Pauses = true)]
    public static SceneObject Build()
    {
        SceneObject window = Build<ItemSell>();
        window.Need<ItemSell>().FilterButton.MarkWhile(() => InventoryManager.Instance.FindKeptInVain() is not null);
        return window;
    }

    public override void Show()
    {
        base.Show();
        Delay(0.5f, ShowItemExtractQuestArrow);
    }

    public override void OnClick_Sell()
    {
        SoundManager.PlayButtonClick();
        var (gold, kept) = InventoryManager.Instance.Dismantle(Items.FindAll(Owned.Has));
        MissionManager.Instance.Complete(eMissionID.ItemExtract);
        this.CloseWindow(eMessageBoxResult.Confirm);
        TellResult(gold, kept);
    }

    /// <summary>A material's purchase is no reason to lose the piece that needs it, nor one that it shall be fused with.</summary>
    protected override List<ItemInfo> FindItems() => InventoryManager.Instance.GetSellItemList().FindAll(item => !DetailItemInfo.Instance.Needs(item));

    void ShowItemExtractQuestArrow()
    {
        if (Object.IsActive && SellButton.IsEnabled && MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemExtract)
            SelectArrow.Instance.DoShow(SellButton.Object);
    }
}
