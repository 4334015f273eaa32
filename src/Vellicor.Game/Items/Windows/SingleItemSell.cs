namespace Vellicor.Game;

/// <summary>Takes one item apart.</summary>
public sealed class SingleItemSell : Component, iShow<ItemInfo>
{
    ItemSellItem sellItem = null!;    // bound by Build
    Label loss = null!;

    /// <summary>None once the question is answered.</summary>
    ItemInfo? item;

    [Window(eMessageBoxType.SingleItemSell)]
    public static SceneObject Build() => Kit.Window<SingleItemSell>("아이템 분해", (window, body) =>
    {
        Rect box = body.TakeHeight(ItemSellItem.Height);
        window.sellItem = ItemSellItem.Build(Kit.Container(body.Object, "item", box with { X = box.Centre.X - ItemSellItem.Width / 2f }), removed: null);
        window.loss = Kit.Label(body.Object, body.TakeHeight(116f), "", Theme.Value with { Color = Theme.ShortageColor }, TextAlign.Centre, TextFit.Wrap);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.DangerButton("아이템 분해", window.OnClick_Extract);
    });

    public void Show(ItemInfo item)
    {
        this.item = item;
        sellItem.Init(item);
        loss.Text = string.Join("\r\n", Warnings(item).Where(text => text.Length > 0));
    }

    static IEnumerable<string> Warnings(ItemInfo item)
    {
        yield return item.GetLossText();
        if (!Advisor.Instance.IsSpare(item))
            yield return Locale.Text("영웅이 착용한 장비보다 좋은 아이템입니다.\r\n그래도 분해할까요?");
    }

    public void OnClick_Extract()
    {
        SoundManager.PlayButtonClick();
        if (item is not { } asked)
            return;
        item = null;
        if (!Ownership.CheckStillOwned(asked))
        {
            this.CloseContainingWindow(eMessageBoxResult.Cancel);
            return;
        }
        if (StorageManager.Instance.GetItemDataList().Contains(asked))
            StorageManager.Instance.RemoveItem(asked);
        var (gold, kept) = InventoryManager.Instance.Dismantle([asked]);
        if (kept == 0)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.ItemExtract);
        this.CloseContainingWindow(kept > 0 ? eMessageBoxResult.Cancel : eMessageBoxResult.Confirm);
        SellWindow.ShowResult(gold, kept);
    }
}
