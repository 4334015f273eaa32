using System.Globalization;
using System.Numerics;

namespace Vellicor.Engine;

// Caret and selection, and how keys and pointer change them. Positions are indices in the text: 0 is before its first character.
public sealed partial class InputField
{
    /// <summary>A horizontal position beyond the end of any line.</summary>
    const float BeyondLineEnd = 100_000f;

    int caret;

    /// <summary>The position at which the selection was begun. The text between it and the caret is selected.</summary>
    int selectionAnchor;

    /// <summary>
    /// Whether the caret stands at the end of a line instead of the start of the next one. Where a line ends within a word, both are the same
    /// position of the text.
    /// </summary>
    bool caretPrefersLineEnd;

    int SelectionStart => Math.Min(selectionAnchor, caret);
    int SelectionEnd => Math.Max(selectionAnchor, caret);
    bool HasSelection => selectionAnchor != caret;

    public void Press(EditKey key, bool selects = false)
    {
        Vector2 caretPosition = Label.GetCaretPosition(caret, caretPrefersLineEnd);
        caretPrefersLineEnd = false;
        bool keepsSelection = selects || key is EditKey.SelectAll or EditKey.Copy;
        switch (key)
        {
            case EditKey.Backspace or EditKey.Delete when HasSelection: DeleteRange(SelectionStart, SelectionEnd); break;
            case EditKey.Backspace when caret > 0: DeleteRange(GetPreviousPosition(caret), caret); break;
            case EditKey.Delete when caret < text.Length: DeleteRange(caret, GetNextPosition(caret)); break;

            case EditKey.Left: caret = HasSelection && !selects ? SelectionStart : GetPreviousPosition(caret); break;
            case EditKey.Right: caret = HasSelection && !selects ? SelectionEnd : GetNextPosition(caret); break;
            case EditKey.Up: MoveCaretTo(caretPosition - new Vector2(0f, Caret.Size.Y)); break;
            case EditKey.Down: MoveCaretTo(caretPosition + new Vector2(0f, Caret.Size.Y)); break;
            case EditKey.Home: MoveCaretTo(caretPosition with { X = -BeyondLineEnd }); break;
            case EditKey.End: MoveCaretTo(caretPosition with { X = BeyondLineEnd }); break;

            case EditKey.SelectAll: SelectAll(); break;
            case EditKey.Cut when HasSelection: CopyToClipboard(); DeleteRange(SelectionStart, SelectionEnd); break;
            case EditKey.Copy: CopyToClipboard(); break;
            case EditKey.Paste: Type(World.GetService<IClipboard>().Text); break;

            case EditKey.NewLine when IsMultiline:
            case EditKey.Enter when IsMultiline && !SubmitsOnEnter: Type("\n"); break;
            case EditKey.Enter or EditKey.NewLine: Submit(); break;
        }
        if (!keepsSelection)
            selectionAnchor = caret;
        Refresh();
    }

    /// <summary>In a focused field, dragging selects text. Before that, a drag belongs to the list in which the field lies.</summary>
    protected internal override bool WantsDrag(Vector2 direction) => IsFocused;

    protected internal override void OnPress(Vector2 position)
    {
        if (IsFocused)
            FocusAt(position);
    }

    protected internal override void OnDrag(Vector2 position, Vector2 step)
    {
        if (IsFocused)
            MoveCaretToPointer(position);
    }

    protected internal override void OnRelease(Vector2 position, bool isClick)
    {
        if (isClick && !IsFocused)
            FocusAt(position);
    }

    /// <summary>Focuses the field and places the caret at the pointer.</summary>
    void FocusAt(Vector2 pointerPosition)
    {
        bool hasUnfinishedLetters = composingText.Length > 0;
        if (hasUnfinishedLetters)
            FinishLetters();
        Focus();
        MoveCaretToPointer(pointerPosition);
        selectionAnchor = caret;
        Refresh();
    }

    /// <summary>
    /// Makes the input method's unfinished letters a part of the text, by taking the focus from the field. Otherwise they would move with the caret.
    /// </summary>
    void FinishLetters() => World.FocusedField = null;

    void MoveCaretToPointer(Vector2 pointerPosition)
    {
        if (Matrix3x2.Invert(Label.Object.PictureToCanvasMatrix, out Matrix3x2 canvasToLabel))
        {
            // The middle of the caret is placed at the pointer, but MoveCaretTo expects the position of its top.
            Vector2 caretTop = Vector2.Transform(pointerPosition, canvasToLabel) - new Vector2(0f, Caret.Size.Y / 2f);
            MoveCaretTo(caretTop);
        }
        Refresh();
    }

    /// <summary>
    /// Places the caret where it is nearest to a position of the label. The nearest line counts first, then the nearest letter in it.
    /// </summary>
    void MoveCaretTo(Vector2 pointInLabel)
    {
        HideHintAndUnfinishedLetters();
        MoveCaretToTextEnd();
        Vector2 nearestDistance = GetDistance(caret, atLineEnd: false);
        for (int position = 0; position < text.Length; position = GetNextPosition(position))
        {
            // Tries both places that the caret can have here if a line ends within a word: the start of the next line, and the end of this one.
            foreach (bool atLineEnd in (ReadOnlySpan<bool>)[false, true])
            {
                Vector2 distance = GetDistance(position, atLineEnd);
                if (!IsNearer(distance, nearestDistance))
                    continue;
                caret = position;
                caretPrefersLineEnd = atLineEnd;
                nearestDistance = distance;
            }
        }

        Vector2 GetDistance(int position, bool atLineEnd) => Vector2.Abs(Label.GetCaretPosition(position, atLineEnd) - pointInLabel);
    }

    /// <summary>Shows only the text itself, so that the positions in the label are those in the text.</summary>
    void HideHintAndUnfinishedLetters() => Label.Text = text;

    void MoveCaretToTextEnd()
    {
        caret = text.Length;
        caretPrefersLineEnd = false;
    }

    /// <summary>
    /// Compares how far two positions in the text are from the pointer, and returns whether the first is nearer. The position in the nearer line
    /// wins. If both are in the same line, the nearer letter wins.
    /// </summary>
    static bool IsNearer(Vector2 distance, Vector2 otherDistance)
    {
        bool isInSameLine = distance.Y == otherDistance.Y;
        return isInSameLine ? distance.X < otherDistance.X : distance.Y < otherDistance.Y;
    }

    void SelectAll()
    {
        selectionAnchor = 0;
        caret = text.Length;
    }

    /// <summary>Copies the selection, or the whole text if nothing is selected.</summary>
    void CopyToClipboard() => World.GetService<IClipboard>().Text = HasSelection ? text[SelectionStart..SelectionEnd] : text;

    void Submit()
    {
        World.FocusedField = null;
        Submitted?.Invoke();
    }

    /// <summary>Replaces the selection by a letter. Returns false if the field is full.</summary>
    bool TryInsert(string letter)
    {
        RemoveSelection();
        if (new StringInfo(text).LengthInTextElements >= MaxLetters)
            return false;
        text = text.Insert(caret, letter);
        caret += letter.Length;
        selectionAnchor = caret;
        return true;
    }

    /// <summary>Deletes a part of the text for the player, and reports that the text has changed.</summary>
    void DeleteRange(int start, int end)
    {
        RemoveRange(start, end);
        ReportChange();
    }

    void RemoveSelection() => RemoveRange(SelectionStart, SelectionEnd);

    void RemoveRange(int start, int end)
    {
        text = text.Remove(start, end - start);
        caret = start;
        selectionAnchor = start;
    }

    /// <summary>The position one letter before the given one, or 0.</summary>
    int GetPreviousPosition(int position)
    {
        int letterStart = 0;
        foreach (string letter in GetLetters(text))
        {
            if (letterStart + letter.Length >= position)
                break;
            letterStart += letter.Length;
        }
        return letterStart;
    }

    /// <summary>The position one letter after the given one, or the end of the text.</summary>
    int GetNextPosition(int position) =>
        position >= text.Length ? text.Length : position + StringInfo.GetNextTextElementLength(text, position);
}
