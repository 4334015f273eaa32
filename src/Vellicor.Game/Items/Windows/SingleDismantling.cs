namespace Vellicor.Game;

/// <summary>The window that asks whether to dismantle a single item, and shows what the player gets for it and what he loses.</summary>
public sealed class SingleDismantling : Component, iShow<ItemInfo>
{
    DismantlingCell itemCell = null!;    // assigned by Build
    Label warningLabel = null!;

    /// <summary>The item that is dismantled if the player confirms.</summary>
    ItemInfo item = null!;    // assigned by Show

    /// <summary>Whether the player has already confirmed, so that a second touch does nothing.</summary>
    bool isConfirmed;

    [Window(eWindowType.SingleDismantling)]
    public static SceneObject Build() => Kit.Window<SingleDismantling>("아이템 분해", (window, body) =>
    {
        Rect box = body.ReserveBox(DismantlingCell.Height);
        SceneObject container = Kit.Container(body.Object, "item", box with { X = box.Centre.X - DismantlingCell.Width / 2f });
        window.itemCell = DismantlingCell.Build(container, onRemoved: null);
        TextStyle warningStyle = Theme.Value with { Color = Theme.ShortageColor };
        window.warningLabel = Kit.Label(body.Object, body.ReserveBox(116f), "", warningStyle, TextAlign.Centre, TextFit.Wrap);
        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        body.DangerButton("아이템 분해", window.OnClick_Dismantle);
    });

    public void Show(ItemInfo item)
    {
        this.item = item;
        isConfirmed = false;
        itemCell.Init(item);
        warningLabel.Text = string.Join("\r\n", GetWarnings(item).Where(warning => warning.Length > 0));
    }

    /// <summary>Reasons why the player may want to keep the item. Some may be empty.</summary>
    static IEnumerable<string> GetWarnings(ItemInfo item)
    {
        yield return item.GetLossText();
        if (!Advisor.Instance.IsSpare(item))
            yield return Locale.Text("영웅이 착용한 장비보다 좋은 아이템입니다.\r\n그래도 분해할까요?");
    }

    public void OnClick_Dismantle()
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

        var (gold, countWithoutRoom) = InventoryManager.Instance.Dismantle([item]);
        bool isDismantled = countWithoutRoom == 0;
        if (isDismantled)
        {
            RemoveFromStorage(item);
            MissionManager.Instance.CompleteIfCurrent(eMissionID.ItemExtract);
        }
        this.CloseContainingWindow(isDismantled ? eWindowResult.Confirm : eWindowResult.Cancel);
        DismantlingWindow.ShowResult(gold, countWithoutRoom);
    }

    /// <summary>
    /// If the item is in the kingdom's storage, removes it from there. <see cref="InventoryManager.Dismantle"/> only removes items from the bag.
    /// </summary>
    static void RemoveFromStorage(ItemInfo item)
    {
        StorageManager storage = StorageManager.Instance;
        if (storage.GetItems().Contains(item))
            storage.RemoveItem(item);
    }
}
