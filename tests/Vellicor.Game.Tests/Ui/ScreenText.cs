namespace Vellicor.Game.Tests;

/// <summary>
/// Writes down everything that a window shows, part by part, so that a test can compare all of it at once. <c>[Buy]</c> is a button, <c>(Buy)</c> a disabled
/// one that still says why when it is clicked, and <c>-Buy-</c> one that does nothing. <c>{Sword C+5}</c> is a cell with an item, <c>...</c> a progress bar,
/// and <c>*</c> the red dot of a mark.
/// </summary>
static class ScreenText
{
    /// <param name="expected">The text may have line breaks in place of spaces.</param>
    public static void AssertShows(this SceneObject screen, string expected) => Assert.Equal(expected.ReplaceLineEndings(" "), Read(screen));

    static string Read(SceneObject screen) => string.Join(' ', Describe(screen));

    static IEnumerable<string> Describe(SceneObject part)
    {
        if (!part.ActiveSelf || part.IsDestroyed)
            return [];
        if (part.GetComponent<Badge>() is not null)
            return ["*"];
        if (part.GetComponent<ProgressBar>() is not null)
            return ["..."];
        if (part.GetComponent<ItemSlot>() is { } cell)
            return [$"{{{Describe(cell.GetItem())}}}"];
        if (part.GetComponent<Label>() is { Text.Length: > 0 } label)
            return [Markup.Strip(label.Text).ReplaceLineEndings(" ").Replace('\u00A0', ' ')];

        IEnumerable<string> parts = part.Children.SelectMany(Describe);
        return part.GetComponent<KitButton>() is { } button ? [Describe(button, string.Join(' ', parts))] : parts;
    }

    static string Describe(KitButton button, string caption)
    {
        if (caption is "" or "*")
            caption = button.Icon?.SpriteName + caption;
        if (button.IsEnabled)
            return $"[{caption}]";
        return button.Button.IsClickableWhenDisabled ? $"({caption})" : $"-{caption}-";
    }

    static string Describe(ItemInfo? item)
    {
        if (item is null)
            return "";
        string name = $"{item.itemID} {item.itemQuality}";
        if (!item.HasStatLines())
            return $"{name} x{item.count}";
        return item.reinforceLevel > 0 ? $"{name}+{item.reinforceLevel}" : name;
    }
}
