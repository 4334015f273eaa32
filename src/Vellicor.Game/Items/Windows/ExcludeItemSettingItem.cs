namespace Vellicor.Game;

/// <summary>A row with an item and a button that moves the item to the other list. See <see cref="ExcludeItemSetting"/>.</summary>
public sealed class ExcludeItemSettingItem : Component
{
    public const float Pitch = 72f;
    const float Height = 68f;

    /// <summary>The width that is left for the list's scroll bar.</summary>
    const float ScrollBarWidth = 22f;

    ItemSlot cell = null!;    // assigned by Build
    Label title = null!;

    /// <summary>Shows an item, or hides the row if there is none.</summary>
    public void Init(ItemInfo? item)
    {
        Object.SetActive(item is not null);
        if (item is null)
            return;

        cell.SetItem(item);
        title.Text = item.GetItemNameBBCode(needShort: false);
    }

    /// <param name="buttonIcon">The icon of the button that moves the item.</param>
    /// <param name="clicked">Called with the row's item when the player touches the button.</param>
    public static ExcludeItemSettingItem Build(SceneObject list, float listWidth, string buttonIcon, Action<ItemInfo> clicked)
    {
        const float cellMargin = 4f, cellSize = 60f, titleMargin = 6f, buttonMargin = 6f, buttonSize = 48f;
        float width = listWidth - ScrollBarWidth;
        float titleX = cellMargin + cellSize + titleMargin;
        float buttonX = width - buttonMargin - buttonSize;

        Panel panel = Kit.Panel(list, "item", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        ExcludeItemSettingItem row = panel.Object.AddComponent<ExcludeItemSettingItem>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), "row");
        row.cell = Kit.ItemSlot(panel.Object, cellMargin, cellMargin, cellSize);

        var titleBox = new Rect(titleX, 2f, buttonX - titleMargin - titleX, Height - 4f);
        row.title = Kit.Label(panel.Object, titleBox, "", Theme.Value with { Size = 17f, Outline = 3f });

        var buttonBox = new Rect(buttonX, (Height - buttonSize) / 2f, buttonSize, buttonSize);
        Kit.SquareButton(panel.Object, buttonBox, buttonIcon, () =>
        {
            SoundManager.PlayButtonClick();
            clicked(row.cell.GetItem()!);
        });
        return row;
    }
}
