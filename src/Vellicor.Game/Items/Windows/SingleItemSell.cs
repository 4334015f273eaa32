namespace Vellicor.Game;

/// <summary>Takes one item apart.</summary>
public sealed class SingleItemSell : Component, iShow<ItemInfo>
{
    ItemSellItem sellItem = null!;    // bound by Build
    Label loss = null!;
    ItemInfo item = null!;    // bound by Show

    [Window(eMessageBoxType.SingleItemSell)]
    public static SceneObject Build() => Kit.Window<SingleItemSell>("아이템 분해", (window, body) =>
    {
        Rect box = body.Take(ItemSellItem.Height);
        window.sellItem = ItemSellItem.Build(Kit.Place(body.Object, "item", box with { X = box.Centre.X - ItemSellItem.Width / 2f }), removed: null);
        window.loss = Kit.Raw(body.Object, body.Take(64f), "", Look.Hint with { Color = Look.Short }, TextAlign.Centre, TextFit.Wrap);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.DangerButton("아이템 분해", window.OnClick_Extract);
    });

    public void Show(ItemInfo item)
    {
        this.item = item;
        sellItem.Init(item);
        loss.Text = item.GetLossText();
    }

    public void OnClick_Extract()
    {
        SoundManager.PlayButtonClick();
        StorageManager storage = StorageManager.Instance;
        if (storage.GetItemDataList().Contains(item))
            storage.RemoveItem(item);
        else if (!InventoryManager.Instance.GetItemDataList().Contains(item))
            return;
        var (gold, kept) = InventoryManager.Instance.Dismantle([item]);
        if (kept == 0)
            MissionManager.Instance.Complete(eMissionID.ItemExtract);
        MessageBoxManager.Instance.CloseMessageBox(kept > 0 ? eMessageBoxResult.Cancel : eMessageBoxResult.Confirm);
        ItemSell.TellResult(gold, kept);
    }
}
