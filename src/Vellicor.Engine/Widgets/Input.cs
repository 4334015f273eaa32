using System.Globalization;
using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// A field into which the player types. The object carries the field's box; a <see cref="Label"/> below it shows the text.
/// Letters count as a person counts them.
/// </summary>
public sealed class Input : TouchTarget, ITyping
{
    const float BlinkTime = 0.53f, PastAll = 100_000f;

    string text = "", composing = "";
    int caret;
    /// <summary>Where a line ends within a word, the caret stands behind its last letter, not before the next line's first.</summary>
    bool endsLine;
    float blink;

    public Label Label { get; set; } = null!;    // bound by whoever builds the field
    public Graphic Caret { get; set; } = null!;

    /// <summary>Shown while the field is empty.</summary>
    public string Hint { get; set; } = "";
    public Color HintColor { get; set; } = Color.White.Fade(0.5f);
    public int MostLetters { get; set; } = 200;
    public bool HasLines { get; set; }
    /// <summary>Enter ends the typing although the field has lines; a new line then takes the shift key too.</summary>
    public bool SubmitsOnEnter { get; set; }

    /// <summary>Told when the player changed the text.</summary>
    public Action<string>? Changed { get; set; }
    /// <summary>Told when Enter ends the typing.</summary>
    public Action? Submitted { get; set; }
    public Action? StateChanged { get; set; }

    public bool IsTyping => World.Typing == this;

    /// <summary>Set while the player types, as to refuse a letter, it leaves the caret before what follows it.</summary>
    public string Text
    {
        get => text;
        set
        {
            int after = IsTyping ? text.Length - caret : 0;
            text = value;
            caret = Math.Max(0, text.Length - after);
            Show();
        }
    }

    public void Focus()
    {
        World.Typing = this;
        blink = 0f;
        World.Service<IWindow>().TextEntry = TouchBox.Moved(Object.PictureMatrix);
        StateChanged?.Invoke();
        Show();
    }

    public void EndTyping()
    {
        World.Service<IWindow>().TextEntry = null;
        StateChanged?.Invoke();
        Show();
    }

    public void Type(string typed)
    {
        composing = "";
        foreach (string letter in Letters(typed))
            if (!char.IsControl(letter[0]) || HasLines && letter.EndsWith('\n'))
                Insert(letter);
        Tell();
    }

    public void Compose(string unfinished)
    {
        composing = unfinished;
        Show();
    }

    public void Press(EditKey key)
    {
        Vector2 place = Label.CaretAt(caret, endsLine);
        endsLine = false;
        switch (key)
        {
            case EditKey.Back when caret > 0: Remove(Before(caret), caret); break;
            case EditKey.Delete when caret < text.Length: Remove(caret, After(caret)); break;
            case EditKey.Left: caret = Before(caret); break;
            case EditKey.Right: caret = After(caret); break;
            case EditKey.Up: MoveTo(place - new Vector2(0f, Caret.Size.Y)); break;
            case EditKey.Down: MoveTo(place + new Vector2(0f, Caret.Size.Y)); break;
            case EditKey.Home: MoveTo(place with { X = -PastAll }); break;
            case EditKey.End: MoveTo(place with { X = PastAll }); break;
            case EditKey.Paste: Type(World.Service<IClipboard>().Text); break;
            case EditKey.Copy: World.Service<IClipboard>().Text = text; break;
            case EditKey.Line when HasLines:
            case EditKey.Enter when HasLines && !SubmitsOnEnter: Insert("\n"); Tell(); break;
            case EditKey.Enter or EditKey.Line: World.Typing = null; Submitted?.Invoke(); break;
        }
        Show();
    }

    protected internal override void OnRelease(Vector2 place, bool inside)
    {
        if (!inside)
            return;
        if (composing.Length > 0)
            World.Typing = null;    // its letters stay where they were begun
        Focus();
        if (Matrix3x2.Invert(Label.Object.PictureMatrix, out Matrix3x2 back))
            MoveTo(Vector2.Transform(place, back) - new Vector2(0f, Caret.Size.Y / 2f));
        Show();
    }

    protected override void OnStart() => Show();

    protected override void OnFrame()
    {
        if (!IsTyping)
            return;
        blink = (blink + FrameTime) % (2f * BlinkTime);
        Caret.Object.SetActive(blink < BlinkTime);
    }

    protected override void OnDeactivate()
    {
        if (IsTyping)
            World.Typing = null;
    }

    void Insert(string letter)
    {
        if (new StringInfo(text).LengthInTextElements >= MostLetters)
            return;
        text = text.Insert(caret, letter);
        caret += letter.Length;
    }

    void Remove(int from, int to)
    {
        text = text.Remove(from, to - from);
        caret = from;
        Tell();
    }

    void Tell()
    {
        Show();
        Changed?.Invoke(text);
    }

    void Show()
    {
        if (Label is null)
            return;
        bool isEmpty = text.Length == 0 && composing.Length == 0;
        Label.Color = isEmpty ? HintColor : Color.White;
        Label.Text = text.Insert(caret, composing);
        Caret.Object.LocalPosition = Label.Object.LocalPosition + new Vector3(Label.CaretAt(caret + composing.Length, endsLine), 0f);
        Caret.Object.SetActive(IsTyping);
        if (isEmpty)
            Label.Text = Hint;
        if (Label.Object.Parent?.Get<Panel>() is { Clips: true } view)
        {
            // A text longer than its field moves only as far as the caret needs, and leaves no room behind its end.
            Vector2 end = Vector2.Max(Label.TextSize, CaretEnd);
            Vector2 least = Vector2.Max(Caret.Size - CaretEnd, Vector2.Min(Vector2.Zero, view.Size - end));
            Vector2 most = Vector2.Min(Vector2.Zero, view.Size - CaretEnd);
            view.Shift = Vector2.Min(Vector2.Max(view.Shift, least), most);
        }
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

        Vector2 Way(int to, bool ends) => Vector2.Abs(Label.CaretAt(to, ends) - place);
    }

    Vector2 CaretEnd => new Vector2(Caret.Object.X, Caret.Object.Y) + Caret.Size;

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
