namespace Vellicor.Game;

/// <summary>A text on the map with a dark background that is always as wide as the text.</summary>
sealed class NameLabel
{
    /// <summary>The gap that the label keeps to buttons below it.</summary>
    const float ButtonGap = 4f;

    readonly SceneObject parent;
    readonly Sprite background;
    readonly Label label;
    readonly float y, padding;

    /// <param name="y">The label's upper edge on its parent, before <see cref="MoveAboveButtons"/> moves the label up.</param>
    /// <param name="padding">The space between the text and the left or right edge of the background.</param>
    public NameLabel(SceneObject parent, float y, float height, float padding, TextStyle style)
    {
        this.parent = parent;
        this.y = y;
        this.padding = padding;
        background = Kit.NineSlice(parent, new Rect(0f, y, 0f, height), "name plate");
        label = Kit.Label(parent, new Rect(0f, y, 0f, height - 1f), "", style, TextAlign.Centre, TextFit.Overflow);
    }

    public float Width => background.Width;

    /// <summary>The label's area on the land on which its parent stands, before <see cref="MoveAboveButtons"/> moves the label up.</summary>
    public Rect BoundsOnLand => new(parent.X + background.Object.X, parent.Y + y, background.Width, background.Height);

    /// <summary>The label's present upper edge on its parent.</summary>
    public float Top => background.Object.Y;

    public Color Color { set => label.Style = label.Style with { Color = value }; }

    /// <summary>The text, already translated. A new text moves the label to the middle of its parent.</summary>
    public string Text
    {
        set
        {
            if (label.Text == value)
                return;
            label.Text = value;
            float width = label.TextSize.X + 2f * padding;
            label.Width = width;
            background.Width = width;
            CentreAt(0f);
        }
    }

    /// <summary>
    /// Moves the label up from its original position until no button covers it. If this takes more than <paramref name="maxRaise"/>, the label only moves up by
    /// <paramref name="minRaise"/>.
    /// </summary>
    /// <param name="buttonsY">The y coordinate of the buttons' upper edge on the canvas.</param>
    /// <param name="maxRaise">The max distance that the label may move up because of buttons.</param>
    /// <param name="minRaise">The distance that the label moves up in any case.</param>
    public void MoveAboveButtons(float buttonsY, float maxRaise, float minRaise = 0f)
    {
        float parentY = parent.PictureToCanvasMatrix.M32;
        float coveredHeight = parentY + y + background.Height + ButtonGap - buttonsY;
        float raise = coveredHeight > maxRaise ? minRaise : MathF.Max(coveredHeight, minRaise);
        label.Object.Y = y - raise;
        background.Object.Y = y - raise;
    }

    /// <summary>Moves the label horizontally.</summary>
    /// <param name="middleX">The x coordinate of the label's middle on its parent.</param>
    public void CentreAt(float middleX)
    {
        float left = middleX - background.Width / 2f;
        label.Object.X = left;
        background.Object.X = left;
    }
}
