namespace Vellicor.Game;

/// <summary>A place for a potion. While it is empty, a touch asks for one; later a touch tells what is in it.</summary>
public sealed class SelectPotionItem : Component
{
    public const float Size = 80f;
    const float RemoveSize = 34f, PlusSize = 36f;

    PotionSlots parent = null!;    // bound by Build
    ItemCell cell = null!;
    Sprite plus = null!;
    KitButton remove = null!;
    ItemInfo? item;
    bool isDisable;

    /// <summary>Null while the place is empty; else the entry of the storage.</summary>
    public ItemInfo? GetItem() => item;

    public void Init(ItemInfo item)
    {
        this.item = item;
        UpdateInfo();
    }

    public void SetEmpty()
    {
        item = null;
        UpdateInfo();
    }

    /// <summary>A run is on its way: the potion stays where it is.</summary>
    public void SetDisable(bool isDisable)
    {
        this.isDisable = isDisable;
        UpdateInfo();
    }

    internal static SelectPotionItem Build(SceneObject place, float x, float y, PotionSlots parent)
    {
        SelectPotionItem? slot = null;
        ItemCell cell = Kit.Cell(place, x, y, Size, () => slot!.OnClick_ItemInfo(), hasGradeFrame: true);
        slot = cell.Object.AddComponent<SelectPotionItem>();
        (slot.cell, slot.parent) = (cell, parent);
        slot.plus = Kit.Icon(cell.Object, new Rect((Size - PlusSize) / 2f, (Size - PlusSize) / 2f, PlusSize, PlusSize), "plus");
        slot.remove = Kit.SquareButton(cell.Object, new Rect(Size - RemoveSize, 0f, RemoveSize, RemoveSize), "close", slot.OnClick_Remove, "button close");
        slot.UpdateInfo();
        return slot;
    }

    void UpdateInfo()
    {
        cell.Show(item is null ? null : item.ToCell() with { Count = "" });
        plus.Object.SetActive(item is null && !isDisable);
        remove.Object.SetActive(item is not null && !isDisable);
    }

    void OnClick_ItemInfo()
    {
        if (isDisable)
            return;
        SoundManager.PlayButtonClick();
        if (item is null)
            parent.SetSelected(this);
        else
            ToolTip.Instance.Show(item, Object, ePosDirection.Auto);
    }

    void OnClick_Remove()
    {
        SoundManager.PlayButtonClick();
        SetEmpty();
    }
}
