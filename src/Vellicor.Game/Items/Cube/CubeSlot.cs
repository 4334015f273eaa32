namespace Vellicor.Game;

/// <summary>A place in the cube, with its heading. An empty one asks for an item; a touch on a filled one tells what it is.</summary>
public sealed class CubeSlot : Component
{
    public const float Width = 104f, Height = 144f;

    const float HeadingHeight = 34f, PlusSize = 40f, RemoveSize = 40f;

    Label title = null!;    // bound by Build
    ItemCell cell = null!;
    Sprite? plus;
    KitButton? remove;
    Action? asked;

    public ItemInfo? Item { get; private set; }

    public string Title { set => title.Text = value; }

    public void SetItem(ItemInfo? item)
    {
        Item = item;
        cell.Show(item?.ToCell());
        plus?.Object.SetActive(item is null);
        remove?.Object.SetActive(item is not null);
    }

    /// <summary>Shows something for want of an item.</summary>
    public void ShowPicture(CellContent? picture) => cell.Show(picture);

    /// <summary>For what comes out.</summary>
    public static CubeSlot Build(SceneObject parent, float y)
    {
        Panel panel = Kit.Panel(parent, "slot", new Rect(0f, y, Width, Height));
        CubeSlot slot = panel.Object.AddComponent<CubeSlot>();
        slot.title = Kit.Label(panel.Object, new Rect(-4f, 0f, Width + 8f, HeadingHeight), "", Theme.Hint, TextAlign.Centre);
        slot.cell = Kit.Cell(panel.Object, 0f, HeadingHeight, Width, slot.OnClick_Item, hasGradeFrame: true);
        return slot;
    }

    /// <param name="asked">The player wants to put something in.</param>
    /// <param name="removed">The player takes it out again.</param>
    public static CubeSlot Build(SceneObject parent, float y, Action asked, Action removed)
    {
        CubeSlot slot = Build(parent, y);
        slot.asked = asked;
        slot.plus = Kit.Icon(slot.Object, new Rect((Width - PlusSize) / 2f, HeadingHeight + (Width - PlusSize) / 2f, PlusSize, PlusSize), "plus");
        slot.remove = Kit.SquareButton(slot.cell.Object, new Rect(Width - RemoveSize + 6f, -6f, RemoveSize, RemoveSize), "close", removed, "button close");
        return slot;
    }

    void OnClick_Item()
    {
        if (Item is null)
        {
            asked?.Invoke();
            return;
        }
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(Item, Object, ePosDirection.Auto);
    }
}
