namespace Vellicor.Game;

/// <summary>An artifact in a list, with what it does. Callers add a button.</summary>
static class ArtifactRow
{
    /// <summary>Distance from the top of a row to the top of the next one.</summary>
    public const float Pitch = 140f;

    public const float ButtonWidth = 130f;

    const float Height = 132f;

    /// <param name="priceItem">An item that the artifact costs. Its cell shows how many of it the player has.</param>
    public static ListRow Build(SceneObject list, UserArtifactInfo artifact, string title, string description, ItemInfo? priceItem = null)
    {
        const float priceItemSize = 56f;
        ListRow row = Kit.Row(list, WindowSize.RowWidth, Height);
        row.AddCell().Show(artifact.ToCellContent());
        row.AddTitle(title);
        row.AddLine(description, TextFit.WrapAndShrink).Style = Theme.Hint with { LineHeight = 1.15f };
        if (priceItem is not null)
        {
            SceneObject place = row.AddPlace(priceItemSize, priceItemSize);
            Kit.ItemSlot(place, 0f, 0f, priceItemSize, hasGradeFrame: true).ShowOwnedCount(priceItem);
        }
        return row;
    }
}

static class ArtifactPictures
{
    public static CellContent ToCellContent(this UserArtifactInfo artifact) => new(artifact.GetAtlas(), artifact.GetIcon(), 'A');
}
