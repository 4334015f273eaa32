namespace Vellicor.Game.Tests;

/// <summary>
/// Writes down what a window shows, part by part, so that a test can look for items and buttons as for texts. <c>[Buy]</c> is a button, <c>(Buy)</c> a disabled
/// one that still says why when it is clicked, and <c>-Buy-</c> one that does nothing. <c>{Sword C+5}</c> is a cell with an item, <c>...</c> a progress bar,
/// and <c>*</c> the red dot of a mark.
/// </summary>
static class ScreenText
{
    /// <summary>Fails unless the screen shows each of these parts, whatever else it shows.</summary>
    public static void AssertShows(this SceneObject screen, params string[] parts)
    {
        string text = screen.Describe();
        Assert.All(parts, part => Assert.Contains(part, text));
    }

    public static void AssertHides(this SceneObject screen, string part) => Assert.DoesNotContain(part, screen.Describe());

    static string Describe(this SceneObject screen) => string.Join(' ', DescribeParts(screen));

    static IEnumerable<string> DescribeParts(SceneObject part)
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

        IEnumerable<string> parts = part.Children.SelectMany(DescribeParts);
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
