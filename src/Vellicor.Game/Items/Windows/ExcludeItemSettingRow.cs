namespace Vellicor.Game;

/// <summary>A row with an item and a button that moves the item to the other list. See <see cref="ExcludeItemSetting"/>.</summary>
public sealed class ExcludeItemSettingRow : Component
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

    /// <summary>Builds a row. Its parts stand closer together than those of a <see cref="ListRow"/>, so that long names fit into the narrow list.</summary>
    /// <param name="buttonIcon">The icon of the button that moves the item.</param>
    /// <param name="onClicked">Called with the row's item when the player touches the button.</param>
    public static ExcludeItemSettingRow Build(SceneObject list, float listWidth, string buttonIcon, Action<ItemInfo> onClicked)
    {
        const float cellMargin = 4f, cellSize = 60f, titleLeft = 70f, titleTop = 2f, titleHeight = Height - 2f * titleTop;
        const float buttonSize = 48f, buttonTop = 10f, buttonMargin = 6f;
        float width = listWidth - ScrollBarWidth;
        float buttonLeft = width - buttonSize - buttonMargin;
        float titleWidth = buttonLeft - buttonMargin - titleLeft;

        var rowBox = new Rect(0f, 0f, width, Height);
        var titleBox = new Rect(titleLeft, titleTop, titleWidth, titleHeight);
        var buttonBox = new Rect(buttonLeft, buttonTop, buttonSize, buttonSize);

        Panel panel = Kit.Panel(list, "item", rowBox);
        panel.CanBeCulled = true;
        ExcludeItemSettingRow row = panel.Object.AddComponent<ExcludeItemSettingRow>();
        Kit.NineSlice(panel.Object, rowBox, "row");
        row.cell = Kit.ItemSlot(panel.Object, cellMargin, cellMargin, cellSize);
        row.title = Kit.Label(panel.Object, titleBox, "", Theme.Value with { Size = 17f, Outline = 3f });
        Kit.SquareButton(panel.Object, buttonBox, buttonIcon, () =>
        {
            SoundManager.PlayButtonClick();
            onClicked(row.cell.GetItem()!);
        });
        return row;
    }
}
