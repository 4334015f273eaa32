namespace Vellicor.Game;

/// <summary>Builds the rows in the lists of artifacts: picture, name and effect. The windows add a button to each row.</summary>
static class ArtifactRow
{
    /// <summary>Distance from the top of a row to the top of the next one.</summary>
    public const float Pitch = 140f;

    public const float ButtonWidth = 130f;

    const float Height = 132f;

    /// <param name="priceItem">The item with which the artifact is paid, or null. A cell shows how many pieces of this item the player has.</param>
    public static ListRow Build(SceneObject list, UserArtifactInfo artifact, string title, string description, ItemInfo? priceItem = null)
    {
        const float priceItemSize = 56f;

        ListRow row = Kit.Row(list, WindowSize.RowWidth, Height);
        row.AddCell().Show(artifact.ToCellContent());
        row.AddTitle(title);
        row.AddLine(description, TextFit.WrapAndShrink).Style = Theme.Hint with { LineHeight = 1.15f };
        if (priceItem is not null)
        {
            SceneObject priceContainer = row.AddEmptyPart(priceItemSize, priceItemSize);
            Kit.ItemSlot(priceContainer, 0f, 0f, priceItemSize, hasQualityFrame: true).ShowOwnedCount(priceItem);
        }
        return row;
    }
}

/// <summary>Converts artifacts to the content of item cells.</summary>
static class ArtifactPictures
{
    /// <summary>The artifact's picture for an item cell. All artifacts have the frame of quality A.</summary>
    public static CellContent ToCellContent(this UserArtifactInfo artifact) => new(artifact.GetAtlas(), artifact.GetIcon(), Quality: 'A');
}
