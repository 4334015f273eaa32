using System.Numerics;

namespace Vellicor.Game;

/// <summary>The title and the lines of a <see cref="ListRow"/>. They are placed below one another and centred vertically as a group.</summary>
sealed class RowTexts : Component
{
    /// <summary>The smallest distance from the row's upper and lower edge to the texts.</summary>
    const float MinInset = 6f;

    /// <summary>Free room between two texts.</summary>
    const float Gap = 4f;

    readonly List<Label> texts = [];
    ListRow row = null!;    // assigned by Build
    float rowHeight;

    /// <summary>Free room and progress bars below the texts, from top to bottom.</summary>
    readonly List<(SceneObject Object, float Height)> partsBelow = [];
    ProgressBar? progressBar;

    public static RowTexts Build(SceneObject parent, ListRow row, float rowHeight)
    {
        RowTexts column = new SceneObject("texts", parent).AddComponent<RowTexts>();
        column.row = row;
        column.rowHeight = rowHeight;
        return column;
    }

    public Label Add(string text, TextStyle style, TextFit fit)
    {
        Rect boxSetByArrange = default;
        Label label = Kit.Label(Object, boxSetByArrange, text, style, fit: fit);
        label.Changed = row.RequestArrangement;
        RowPart.Add(label.Object, row, width: 0f);
        texts.Add(label);
        return label;
    }

    public SceneObject AddRoomBelow(float height)
    {
        var part = new SceneObject("below texts", Object);
        RowPart.Add(part, row, width: 0f);
        partsBelow.Add((part, height));
        return part;
    }

    /// <summary>Adds a progress bar below the texts. To hide the bar, hide its parent: then the texts are centred without it.</summary>
    public ProgressBar AddProgressBar(float height)
    {
        float gapAbove = height < ProgressBar.MinHeightWithFrame ? Gap : 0f;
        SceneObject barParent = AddRoomBelow(gapAbove + height);
        progressBar = Kit.ProgressBar(barParent, new Rect(0f, gapAbove, 0f, height));
        return progressBar;
    }

    public void Arrange(float width)
    {
        float textWidth = width - 2f * ListRow.TextMargin;
        float unusedOrMissingHeight = FitTexts(textWidth);

        float y = MinInset + MathF.Max(0f, unusedOrMissingHeight) / 2f;
        foreach (Label text in texts)
        {
            if (!IsShown(text))
                continue;
            float usedHeight = GetUsedHeight(text);
            float emptyHeightAboveLetters = (text.Height - usedHeight) / 2f;    // a label centres its letters vertically
            text.Object.X = ListRow.TextMargin;
            text.Object.Y = y - emptyHeightAboveLetters;
            y += usedHeight + Gap;
        }
        foreach (var (part, height) in partsBelow)
        {
            if (!part.ActiveSelf)
                continue;
            part.X = ListRow.TextMargin;
            part.Y = y;
            y += height + Gap;
        }
        if (progressBar is not null)
            progressBar.Width = textWidth;
    }

    /// <summary>
    /// Gives each text the height of one line. Then gives the remaining height to texts that need more lines, beginning with the lowest text.
    /// </summary>
    /// <returns>The height that no text needs. It is negative if the row is too low for its texts.</returns>
    float FitTexts(float width)
    {
        float unusedOrMissingHeight = GetHeightLeftBySingleLines();
        var lowestTextsWrapFirst = texts.AsEnumerable().Reverse();
        foreach (Label text in lowestTextsWrapFirst)
        {
            if (!IsShown(text))
                continue;
            float heightForFurtherLines = MathF.Max(0f, unusedOrMissingHeight);
            float lineHeight = GetLineHeight(text);
            text.Size = new Vector2(width, lineHeight + heightForFurtherLines);
            if (text == row.Title)
                FitTitle(text, hasRoomForSecondLine: heightForFurtherLines >= lineHeight);

            float heightOfFurtherLines = GetUsedHeight(text) - lineHeight;
            unusedOrMissingHeight -= heightOfFurtherLines;
        }
        return unusedOrMissingHeight;
    }

    /// <summary>
    /// Shrinks a title that is too long. If its letters would become clearly smaller than those of other titles, it takes a second line instead, provided that
    /// the row has room for one.
    /// </summary>
    static void FitTitle(Label title, bool hasRoomForSecondLine)
    {
        const float minInconspicuousScale = 0.95f;
        title.Fit = TextFit.Shrink;
        float shrunkScale = title.Scale;
        if (!hasRoomForSecondLine || shrunkScale >= minInconspicuousScale)
            return;

        title.Fit = TextFit.WrapAndShrink;
        bool isLargerInSeveralLines = title.Scale > shrunkScale;
        if (!isLargerInSeveralLines)
            title.Fit = TextFit.Shrink;
    }

    /// <summary>Gets the height that stays free in the row if each text has a single line. It is negative if the row is too low.</summary>
    float GetHeightLeftBySingleLines()
    {
        const float gapSubtractedBelowLastPart = Gap;
        float remainingHeight = rowHeight - 2f * MinInset + gapSubtractedBelowLastPart;
        foreach (var (part, height) in partsBelow)
            if (part.ActiveSelf)
                remainingHeight -= height + Gap;
        foreach (Label text in texts)
            if (IsShown(text))
                remainingHeight -= GetLineHeight(text) + Gap;
        return remainingHeight;
    }

    static bool IsShown(Label text) => text.Object.ActiveSelf && text.Text.Length > 0;

    static float GetLineHeight(Label text) => text.Style.Size * text.Style.LineHeight;

    /// <summary>The height that a text takes. A text that had to shrink still takes a whole line.</summary>
    static float GetUsedHeight(Label text) => MathF.Max(GetLineHeight(text), text.TextSize.Y);
}
