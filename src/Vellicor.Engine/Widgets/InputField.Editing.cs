using System.Globalization;
using System.Numerics;

namespace Vellicor.Engine;

// The caret, what is selected, and what keys and touches do to them.
public sealed partial class InputField
{
    const float PastAll = 100_000f;

    int caret;
    /// <summary>What lies between here and the caret is selected.</summary>
    int mark;
    /// <summary>Where a line ends within a word, the caret stands behind its last letter, not before the next line's first.</summary>
    bool endsLine;

    int SelectionStart => Math.Min(mark, caret);
    int SelectionEnd => Math.Max(mark, caret);
    bool HasSelection => mark != caret;

    public void Press(EditKey key, bool selects = false)
    {
        Vector2 place = Label.GetCaretPosition(caret, endsLine);
        endsLine = false;
        switch (key)
        {
            case EditKey.Backspace or EditKey.Delete when HasSelection: Take(SelectionStart, SelectionEnd); break;
            case EditKey.Backspace when caret > 0: Take(Before(caret), caret); break;
            case EditKey.Delete when caret < text.Length: Take(caret, After(caret)); break;
            case EditKey.Left: caret = HasSelection && !selects ? SelectionStart : Before(caret); break;
            case EditKey.Right: caret = HasSelection && !selects ? SelectionEnd : After(caret); break;
            case EditKey.Up: MoveTo(place - new Vector2(0f, Caret.Size.Y)); break;
            case EditKey.Down: MoveTo(place + new Vector2(0f, Caret.Size.Y)); break;
            case EditKey.Home: MoveTo(place with { X = -PastAll }); break;
            case EditKey.End: MoveTo(place with { X = PastAll }); break;
            case EditKey.SelectAll: (mark, caret, selects) = (0, text.Length, true); break;
            case EditKey.Cut when HasSelection: Copy(); Take(SelectionStart, SelectionEnd); break;
            case EditKey.Copy: Copy(); selects = true; break;
            case EditKey.Paste: Type(World.GetService<IClipboard>().Text); break;
            case EditKey.NewLine when IsMultiline:
            case EditKey.Enter when IsMultiline && !SubmitsOnEnter: Type("\n"); break;
            case EditKey.Enter or EditKey.NewLine: World.FocusedField = null; Submitted?.Invoke(); break;
        }
        if (!selects)
            mark = caret;
        Show();
    }

    /// <summary>While the player types, a drag over the field selects; before, it moves what lies around.</summary>
    protected internal override bool WantsDrag(Vector2 way) => IsFocused;

    protected internal override void OnPress(Vector2 place)
    {
        if (IsFocused)
            Begin(place);
    }

    protected internal override void OnDrag(Vector2 place, Vector2 step)
    {
        if (IsFocused)
            MoveTowards(place);
    }

    protected internal override void OnRelease(Vector2 place, bool inside)
    {
        if (inside && !IsFocused)
            Begin(place);
    }

    void Begin(Vector2 place)
    {
        if (composing.Length > 0)
            World.FocusedField = null;    // its letters stay where they were begun
        Focus();
        MoveTowards(place);
        mark = caret;
        Show();
    }

    /// <param name="place">Of the pointer.</param>
    void MoveTowards(Vector2 place)
    {
        if (Matrix3x2.Invert(Label.Object.PictureToCanvasMatrix, out Matrix3x2 back))
            MoveTo(Vector2.Transform(place, back) - new Vector2(0f, Caret.Size.Y / 2f));
        Show();
    }

    void Copy() => World.GetService<IClipboard>().Text = HasSelection ? text[SelectionStart..SelectionEnd] : text;

    /// <returns>False when the field is full.</returns>
    bool Insert(string letter)
    {
        Remove(SelectionStart, SelectionEnd);
        if (new StringInfo(text).LengthInTextElements >= MaxLetters)
            return false;
        text = text.Insert(caret, letter);
        mark = caret += letter.Length;
        return true;
    }

    void Remove(int from, int to)
    {
        text = text.Remove(from, to - from);
        mark = caret = from;
    }

    void Take(int from, int to)
    {
        Remove(from, to);
        Tell();
    }

    /// <summary>Puts the caret between the two letters nearest to this place of the label; its line counts first.</summary>
    void MoveTo(Vector2 place)
    {
        Label.Text = text;
        (caret, endsLine) = (text.Length, false);
        Vector2 least = Way(caret, endsLine);
        for (int i = 0; i < text.Length; i = After(i))
            foreach (bool ends in (ReadOnlySpan<bool>)[false, true])
            {
                Vector2 way = Way(i, ends);
                if (way.Y < least.Y || way.Y == least.Y && way.X < least.X)
                    (caret, endsLine, least) = (i, ends, way);
            }

        Vector2 Way(int to, bool ends) => Vector2.Abs(Label.GetCaretPosition(to, ends) - place);
    }

    int Before(int place)
    {
        int start = 0;
        foreach (string letter in Letters(text))
        {
            if (start + letter.Length >= place)
                break;
            start += letter.Length;
        }
        return start;
    }

    int After(int place) => place >= text.Length ? text.Length : place + StringInfo.GetNextTextElementLength(text, place);

    static IEnumerable<string> Letters(string text)
    {
        for (TextElementEnumerator letters = StringInfo.GetTextElementEnumerator(text); letters.MoveNext();)
            yield return letters.GetTextElement();
    }
}
