namespace Vellicor.Game;

/// <summary>An item of the catalogue with the button that moves it to the other list.</summary>
public sealed class ExcludeItemSettingItem : Component
{
    public const float Pitch = 72f;
    const float Height = 68f;

    ItemSlot cell = null!;    // bound by Build
    Label title = null!;

    /// <summary>Hides the row when there is no item.</summary>
    public void Init(ItemInfo? item)
    {
        Object.SetActive(item is not null);
        if (item is null)
            return;
        cell.SetItem(item);
        title.Text = item.GetItemNameBBCode(needShort: false);
    }

    public static ExcludeItemSettingItem Build(SceneObject list, float listWidth, string icon, Action<ItemInfo> clicked)
    {
        const float cellSize = 60f, buttonSize = 48f;
        float width = listWidth - 22f;
        Panel panel = Kit.Panel(list, "item", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        ExcludeItemSettingItem row = panel.Object.AddComponent<ExcludeItemSettingItem>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), "row");
        row.cell = Kit.ItemSlot(panel.Object, 4f, 4f, cellSize);
        row.title = Kit.Label(panel.Object, new Rect(cellSize + 10f, 2f, width - cellSize - buttonSize - 22f, Height - 4f),
            "", Theme.Value with { Size = 17f, Outline = 3f });
        Kit.SquareButton(panel.Object, new Rect(width - buttonSize - 6f, 10f, buttonSize, buttonSize), icon, () =>
        {
            SoundManager.PlayButtonClick();
            clicked(row.cell.GetItem()!);
        });
        return row;
    }
}
