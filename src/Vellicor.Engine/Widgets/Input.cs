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
        switch (key)
        {
            case EditKey.Back when caret > 0: Remove(Before(caret), caret); break;
            case EditKey.Delete when caret < text.Length: Remove(caret, After(caret)); break;
            case EditKey.Left: caret = Before(caret); break;
            case EditKey.Right: caret = After(caret); break;
            case EditKey.Up: caret = NearestTo(EndOf(text[..caret]) - new Vector2(0f, Caret.Size.Y)); break;
            case EditKey.Down: caret = NearestTo(EndOf(text[..caret]) + new Vector2(0f, Caret.Size.Y)); break;
            case EditKey.Home: caret = NearestTo(EndOf(text[..caret]) with { X = 0f }); break;
            case EditKey.End: caret = NearestTo(EndOf(text[..caret]) with { X = PastAll }); break;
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
            caret = NearestTo(Vector2.Transform(place, back) - new Vector2(0f, Caret.Size.Y / 2f));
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
        // The label measures up to the caret first: that is where the caret stands.
        Vector2 end = EndOf(text[..caret] + composing);
        Caret.Object.LocalPosition = Label.Object.LocalPosition + new Vector3(end, 0f);
        Caret.Object.SetActive(IsTyping);
        Label.Text = isEmpty ? Hint : text.Insert(caret, composing);
        if (Label.Object.Parent?.Get<Panel>() is { Clips: true } view)
            view.Shift = Vector2.Min(Vector2.Zero, view.Size - CaretEnd);    // a text longer than its field
    }

    Vector2 EndOf(string start)
    {
        Label.Text = start;
        return Label.End;
    }

    /// <summary>Where between two letters the caret stands nearest to this place of the label; its line counts first.</summary>
    int NearestTo(Vector2 place)
    {
        int nearest = text.Length;
        Vector2 least = Way(text.Length);
        for (int i = 0; i < text.Length; i = After(i))
        {
            Vector2 way = Way(i);
            if (way.Y < least.Y || way.Y == least.Y && way.X < least.X)
                (nearest, least) = (i, way);
        }
        return nearest;

        Vector2 Way(int to) => Vector2.Abs(EndOf(text[..to]) - place);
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
