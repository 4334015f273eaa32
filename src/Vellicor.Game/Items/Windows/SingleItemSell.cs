namespace Vellicor.Game;

/// <summary>The window that asks whether to dismantle a single item, and shows what the player gets for it and what he loses.</summary>
public sealed class SingleItemSell : Component, iShow<ItemInfo>
{
    ItemSellRow sellItem = null!;    // assigned by Build
    Label warnings = null!;

    /// <summary>The item that is dismantled if the player confirms.</summary>
    ItemInfo item = null!;    // assigned by Show

    /// <summary>Whether the player has already confirmed, so that a second touch does nothing.</summary>
    bool isConfirmed;

    [Window(eWindowType.SingleItemSell)]
    public static SceneObject Build() => Kit.Window<SingleItemSell>("아이템 분해", (window, body) =>
    {
        Rect row = body.ReserveBox(ItemSellRow.Height);
        SceneObject container = Kit.Container(body.Object, "item", row with { X = row.Centre.X - ItemSellRow.Width / 2f });
        window.sellItem = ItemSellRow.Build(container, removed: null);
        TextStyle warningStyle = Theme.Value with { Color = Theme.ShortageColor };
        window.warnings = Kit.Label(body.Object, body.ReserveBox(116f), "", warningStyle, TextAlign.Centre, TextFit.Wrap);
        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        body.DangerButton("아이템 분해", window.OnClick_Extract);
    });

    public void Show(ItemInfo item)
    {
        this.item = item;
        isConfirmed = false;
        sellItem.Init(item);
        warnings.Text = string.Join("\r\n", GetWarnings(item).Where(warning => warning.Length > 0));
    }

    /// <summary>Reasons why the player may want to keep the item. Some may be empty.</summary>
    static IEnumerable<string> GetWarnings(ItemInfo item)
    {
        yield return item.GetLossText();
        if (!Advisor.Instance.IsSpare(item))
            yield return Locale.Text("영웅이 착용한 장비보다 좋은 아이템입니다.\r\n그래도 분해할까요?");
    }

    public void OnClick_Extract()
    {
        SoundManager.PlayButtonClick();
        if (isConfirmed)
            return;

        isConfirmed = true;
        DismantleItem();
    }

    void DismantleItem()
    {
        if (!Ownership.RequireStillOwned(item))
        {
            this.CloseContainingWindow(eWindowResult.Cancel);
            return;
        }

        RemoveFromStorage(item);
        var (gold, itemsWithoutRoom) = InventoryManager.Instance.Dismantle([item]);
        bool isDismantled = itemsWithoutRoom == 0;
        if (isDismantled)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.ItemExtract);
        this.CloseContainingWindow(isDismantled ? eWindowResult.Confirm : eWindowResult.Cancel);
        SellWindow.ShowResult(gold, itemsWithoutRoom);
    }

    /// <summary>
    /// Removes the item if it is in the kingdom's storage, because the bag's method for dismantling doesn't do that. Items of the storage become gold, so they
    /// never stay whole for lack of room.
    /// </summary>
    static void RemoveFromStorage(ItemInfo item)
    {
        StorageManager storage = StorageManager.Instance;
        if (storage.GetItems().Contains(item))
            storage.RemoveItem(item);
    }
}
