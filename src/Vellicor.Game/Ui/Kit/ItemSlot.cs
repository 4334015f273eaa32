namespace Vellicor.Game;

/// <summary>A cell that shows an item. A touch tells what it is, unless its list has another use for it.</summary>
public sealed partial class ItemSlot : Component
{
    ItemCell cell = null!;    // bound by Build
    Action<ItemInfo>? touched;
    float size;
    ItemInfo? itemInfo;

    /// <summary>What a touch does while the cell is empty.</summary>
    public Action? EmptyTouched { private get; set; }

    /// <inheritdoc cref="KitButton.MarkWhile"/>
    public void MarkWhile(Func<bool> isDue) => Mark.Add(Object, size, isDue);

    /// <summary>Null while the cell is empty.</summary>
    public ItemInfo? GetItem() => itemInfo;

    public bool IsEmpty() => itemInfo is null;

    public void SetItem(ItemInfo? item)
    {
        (itemInfo, countsStock) = (item, false);
        rolling?.Stop();
        UpdateInfo();
    }

    public void SetEmpty() => SetItem(null);

    /// <summary>After the item has changed.</summary>
    public void UpdateInfo() => cell.Show(itemInfo?.ToCell());

    internal static ItemSlot Build(SceneObject parent, float x, float y, float size, Action<ItemInfo>? touched, bool hasGradeFrame)
    {
        ItemSlot? item = null;
        ItemCell cell = Kit.Cell(parent, x, y, size, () => item!.OnClick_Item(), hasGradeFrame);
        item = cell.Object.AddComponent<ItemSlot>();
        (item.cell, item.touched, item.size) = (cell, touched, size);
        return item;
    }

    void OnClick_Item()
    {
        if (itemInfo is null)
        {
            EmptyTouched?.Invoke();
            return;
        }
        SoundManager.PlayButtonClick();
        if (touched is not null)
            touched(itemInfo);
        else
            ToolTip.Instance.Show(itemInfo, Object, ePosDirection.Auto);
    }
}

public static partial class Kit
{
    /// <param name="touched">Without it, a touch shows the item's tooltip.</param>
    public static ItemSlot ItemSlot(SceneObject parent, float x, float y, float size, Action<ItemInfo>? touched = null, bool hasGradeFrame = false) =>
        Game.ItemSlot.Build(parent, x, y, size, touched, hasGradeFrame);

    /// <summary>What a cell shows of an item.</summary>
    public static CellContent ToCell(this ItemInfo item) => new(item.GetAtlas(), item.GetSprite(), item.itemQuality.ToString()[0])
    {
        Count = item.IsEquipmentItem() ? "" : item.count.ToNumberFormat(),
        Reinforce = item.reinforceLevel > 0 ? $"+{item.reinforceLevel}" : "",
        IsLocked = item.itemLock,
        HasSocket = item.HasSocket(),
        Socket = item.HasSocketItem() ? item.GetSocketItemSprite() : "",
        SocketReinforce = item.HasSocketItem() && item.GetSocketItem()!.reinforceLevel is > 0 and var level ? $"+{level}" : "",
    };
}
