namespace Vellicor.Game;

/// <summary>Some words on the map: a dark plate, always as wide as its text.</summary>
sealed class NameLabel
{
    const float Gap = 4f;

    readonly SceneObject parent;
    readonly Sprite plate;
    readonly Label label;
    readonly float y, padding;

    /// <param name="y">Of its upper edge. Its middle lies at 0.</param>
    public NameLabel(SceneObject parent, float y, float height, float padding, TextStyle style)
    {
        (this.parent, this.y, this.padding) = (parent, y, padding);
        plate = Kit.NineSlice(parent, new Rect(0f, y, 0f, height), "name plate");
        label = Kit.Label(parent, new Rect(0f, y, 0f, height - 1f), "", style, TextAlign.Centre, TextFit.Overflow);
    }

    public float Width => plate.Width;

    /// <summary>Where it stands on its parent's land while no button makes it climb.</summary>
    public Rect BoundsOnLand => new(parent.X + plate.Object.X, parent.Y + y, plate.Width, plate.Height);

    /// <summary>Y of the upper edge on its parent, also while buttons make it climb.</summary>
    public float Top => plate.Object.Y;

    public Color Color { set => label.Style = label.Style with { Color = value }; }

    /// <summary>In the player's language.</summary>
    public string Text
    {
        set
        {
            if (label.Text == value)
                return;
            label.Text = value;
            plate.Width = label.Width = label.TextSize.X + 2f * padding;
            CentreAt(0f);
        }
    }

    /// <summary>Where buttons would cover it, it climbs; but not where they cover all that it stands on.</summary>
    /// <param name="buttons">Their upper edge on the canvas.</param>
    public void MoveAboveButtons(float buttons, float mostWay, float leastWay = 0f)
    {
        float covered = parent.PictureToCanvasMatrix.M32 + y + plate.Height + Gap - buttons;
        plate.Object.Y = label.Object.Y = y - (covered > mostWay ? leastWay : MathF.Max(covered, leastWay));
    }

    public void CentreAt(float middle) => plate.Object.X = label.Object.X = middle - plate.Width / 2f;
}
