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
        ListRow row = Kit.Row(list, listWidth - ScrollBarWidth, Height);
        ExcludeItemSettingItem item = row.Object.AddComponent<ExcludeItemSettingItem>();
        item.cell = row.AddItemSlot();
        item.title = row.AddTitle();
        item.title.Style = Theme.Value with { Size = 17f, Outline = 3f };
        row.AddToolButton(buttonIcon, () =>
        {
            SoundManager.PlayButtonClick();
            clicked(item.cell.GetItem()!);
        });
        return item;
    }
}
