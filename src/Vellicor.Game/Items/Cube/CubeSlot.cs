namespace Vellicor.Game;

/// <summary>A place in the cube, with its heading. While it is empty, a plus asks for an item.</summary>
public sealed class CubeSlot : Component
{
    public const float Width = 104f, Height = 144f;

    const float HeadingHeight = 34f;

    Label title = null!;    // bound by Build
    ItemCell cell = null!;
    Sprite? plus;

    public ItemInfo? Item { get; private set; }

    public string Title { set => title.Text = value; }

    public void SetItem(ItemInfo? item)
    {
        Item = item;
        cell.Show(item?.ToCell());
        plus?.Object.SetActive(item is null);
    }

    /// <param name="clicked">Null for what comes out: there, a touch tells what it is.</param>
    public static CubeSlot Build(SceneObject parent, float y, Action? clicked)
    {
        Panel panel = Kit.Panel(parent, "slot", new Rect(0f, y, Width, Height));
        CubeSlot slot = panel.Object.Add<CubeSlot>();
        slot.title = Kit.Raw(panel.Object, new Rect(-4f, 0f, Width + 8f, HeadingHeight), "", Look.Hint, TextAlign.Centre);
        slot.cell = Kit.Cell(panel.Object, 0f, HeadingHeight, Width, clicked ?? slot.Explain, hasGradeFrame: true);
        if (clicked is not null)
            slot.plus = Kit.Icon(panel.Object, new Rect((Width - 40f) / 2f, HeadingHeight + (Width - 40f) / 2f, 40f, 40f), "plus");
        return slot;
    }

    void Explain()
    {
        if (Item is not null)
            ToolTip.Instance.Show(Item, Object, ePosDirection.Auto);
    }
}
