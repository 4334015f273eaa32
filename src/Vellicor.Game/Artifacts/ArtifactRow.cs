namespace Vellicor.Game;

/// <summary>An artifact in a list, with what it does and room for a button.</summary>
public sealed class ArtifactRow : Component
{
    public const float Width = WindowSize.RowWidth, Pitch = 140f;

    const float Height = 132f;

    /// <summary>Where the row's button stands.</summary>
    public static readonly Rect ButtonBox = new(Width - 142f, 26f, 130f, 80f);

    /// <param name="price">An item that it costs: a touch tells what that is, and the cell how many the player has.</param>
    public static ArtifactRow Build(SceneObject list, UserArtifactInfo artifact, string title, string text, ItemInfo? price = null)
    {
        const float textX = 98f, priceSize = 56f, gap = 8f;
        float textWidth = ButtonBox.X - 12f - textX - (price is null ? 0f : priceSize + gap);
        Panel panel = Kit.Panel(list, "artifact", new Rect(0f, 0f, Width, Height));
        panel.CanBeCulled = true;
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, Width, Height), "row");
        Kit.Cell(panel.Object, 12f, 28f, 76f, hasGradeFrame: true).Show(artifact.ToCell());
        if (price is not null)
            Kit.ItemSlot(panel.Object, ButtonBox.X - priceSize - gap, (Height - priceSize) / 2f, priceSize, hasGradeFrame: true).ShowOwnedCount(price);
        Label name = Kit.Label(panel.Object, new Rect(textX, 10f, textWidth, 30f), title, Theme.RowTitle);
        Label effect = Kit.Label(panel.Object, new Rect(textX, 42f, textWidth, 84f), text, Theme.Hint with { LineHeight = 1.15f }, fit: TextFit.WrapAndShrink);
        effect.VerticalAlign = 0f;
        // Both stand in the middle, however many lines there are.
        float above = MathF.Max(10f, (Height - 34f - effect.TextSize.Y) / 2f);
        (name.Object.Y, effect.Object.Y) = (above, above + 32f);
        return panel.Object.AddComponent<ArtifactRow>();
    }
}

static class ArtifactPictures
{
    public static CellContent ToCell(this UserArtifactInfo artifact) => new(artifact.GetAtlas(), artifact.GetIcon(), 'A');
}
