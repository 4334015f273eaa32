namespace Vellicor.Game;

/// <summary>An artifact in a list, with what it does and room for a button.</summary>
public sealed class ArtifactRow : Component
{
    public const float Width = 584f, Pitch = 140f;

    const float Height = 132f;

    /// <summary>Where the row's button stands.</summary>
    public static readonly Rect ButtonBox = new(Width - 162f, 26f, 150f, 80f);

    public static ArtifactRow Build(SceneObject list, UserArtifactInfo artifact, string title, string text)
    {
        const float textX = 98f, textWidth = Width - textX - 174f;
        Panel panel = Kit.Panel(list, "artifact", new Rect(0f, 0f, Width, Height));
        panel.HoldsAll = true;
        Kit.Plate(panel.Object, new Rect(0f, 0f, Width, Height), "row");
        Kit.Cell(panel.Object, 12f, 28f, 76f, hasGradeFrame: true).Show(artifact.ToCell());
        Kit.Raw(panel.Object, new Rect(textX, 10f, textWidth, 30f), title, Look.RowTitle);
        Kit.Raw(panel.Object, new Rect(textX, 42f, textWidth, 84f), text, Look.Hint with { LineHeight = 1.15f }, fit: TextFit.Wrap);
        return panel.Object.Add<ArtifactRow>();
    }
}

static class ArtifactPictures
{
    public static CellContent ToCell(this UserArtifactInfo artifact) => new(artifact.GetAtlas(), artifact.GetIcon(), 'A');
}
