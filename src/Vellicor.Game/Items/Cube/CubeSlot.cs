namespace Vellicor.Game;

/// <summary>
/// A slot of the magic cube with its heading. The player touches an empty slot to choose an item for it. A touch on a filled slot shows the item's tooltip.
/// </summary>
public sealed class CubeSlot : Component
{
    public const float Width = 104f, Height = 144f;

    const float HeadingHeight = 34f, PlusSize = 40f, RemoveSize = 40f;

    Label titleLabel = null!;    // assigned by Build
    ItemCell cell = null!;
    Sprite? plusIcon;
    KitButton? removeButton;
    Action? onEmptySlotTouched;

    /// <summary>The item in the slot, or null while the slot is empty.</summary>
    public ItemInfo? Item { get; private set; }

    /// <summary>The slot's heading in the player's language.</summary>
    public string Title { set => titleLabel.Text = value; }

    public void SetItem(ItemInfo? item)
    {
        Item = item;
        cell.Show(item?.GetCellContent());
        plusIcon?.Object.SetActive(item is null);
        removeButton?.Object.SetActive(item is not null);
    }

    /// <summary>Shows a picture in the slot while it contains no item.</summary>
    public void ShowPicture(CellContent? picture) => cell.Show(picture);

    /// <summary>Builds the slot for the result, into which the player can't put anything. The caller still has to set the slot's X.</summary>
    public static CubeSlot BuildReadOnly(SceneObject parent, float y)
    {
        const float headingOverhang = 4f;
        var headingBox = new Rect(-headingOverhang, 0f, Width + 2f * headingOverhang, HeadingHeight);
        Panel panel = Kit.Panel(parent, "slot", new Rect(0f, y, Width, Height));
        CubeSlot slot = panel.Object.AddComponent<CubeSlot>();
        slot.titleLabel = Kit.Label(panel.Object, headingBox, "", Theme.Hint, TextAlign.Centre);
        slot.cell = Kit.Cell(panel.Object, 0f, HeadingHeight, Width, slot.OnClick_Item, hasQualityFrame: true);
        return slot;
    }

    /// <summary>Builds a slot that the player can fill. The caller still has to set the slot's X.</summary>
    /// <param name="onEmptySlotTouched">Called when the player touches the empty slot.</param>
    /// <param name="onRemoveTouched">Called when the player touches the button that empties the slot.</param>
    public static CubeSlot BuildFillable(SceneObject parent, float y, Action onEmptySlotTouched, Action onRemoveTouched)
    {
        CubeSlot slot = BuildReadOnly(parent, y);
        slot.onEmptySlotTouched = onEmptySlotTouched;
        var plusBox = new Rect((Width - PlusSize) / 2f, HeadingHeight + (Width - PlusSize) / 2f, PlusSize, PlusSize);
        slot.plusIcon = Kit.Icon(slot.Object, plusBox, "plus");
        const float overhang = 6f;    // The button covers the upper right corner of the cell.
        var removeBox = new Rect(Width - RemoveSize + overhang, -overhang, RemoveSize, RemoveSize);
        slot.removeButton = Kit.SquareButton(slot.cell.Object, removeBox, "close", onRemoveTouched, "button close");
        return slot;
    }

    void OnClick_Item()
    {
        if (Item is null)
        {
            onEmptySlotTouched?.Invoke();
            return;
        }
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(Item, Object, ePosDirection.Auto);
    }
}
