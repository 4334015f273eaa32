using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// A field into which the player types. The object carries the field's box; a <see cref="Label"/> below it shows the text.
/// Letters count as a person counts them.
/// </summary>
public sealed partial class InputField : TouchTarget, ITextReceiver
{
    const float BlinkTime = 0.53f;

    static readonly Color hintColor = Color.White.WithOpacity(0.5f);

    string text = "", composing = "";
    float blink;

    public Label Label { get; set; } = null!;    // bound by whoever builds the field
    public Graphic Caret { get; set; } = null!;

    /// <summary>Shown while the field is empty.</summary>
    public string Hint { get; set; } = "";
    public int MaxLetters { get; set; } = 200;
    public bool IsMultiline { get; set; }
    /// <summary>Enter ends the typing although the field has lines; a new line then takes the shift key too.</summary>
    public bool SubmitsOnEnter { get; set; }

    /// <summary>Told when the player changed the text.</summary>
    public Action<string>? ChangedByPlayer { get; set; }
    /// <summary>Told when Enter ends the typing.</summary>
    public Action? Submitted { get; set; }
    public Action? StateChanged { get; set; }

    public bool IsFocused => World.FocusedField == this;

    /// <summary>Set while the player types, as to refuse a letter, it leaves the caret before what follows it.</summary>
    public string Text
    {
        get => text;
        set
        {
            int after = IsFocused ? text.Length - caret : 0;
            text = value;
            mark = caret = Math.Max(0, text.Length - after);
            Show();
        }
    }

    public void Focus()
    {
        World.FocusedField = this;
        blink = 0f;
        World.GetService<IWindow>().TextInputArea = TouchBox.TransformBounds(Object.PictureToCanvasMatrix);
        StateChanged?.Invoke();
        Show();
    }

    public void HandleFocusLost()
    {
        World.GetService<IWindow>().TextInputArea = null;
        mark = caret;
        StateChanged?.Invoke();
        Show();
    }

    public void Type(string typed)
    {
        composing = "";
        foreach (string letter in Letters(typed))
            if ((!char.IsControl(letter[0]) || IsMultiline && letter.EndsWith('\n')) && !Insert(letter))
                break;    // the clipboard may hold a book
        Tell();
    }

    public void Compose(string unfinished)
    {
        composing = unfinished;
        if (unfinished.Length > 0 && HasSelection)
            Take(SelectionStart, SelectionEnd);
        Show();
    }

    protected override void OnStart() => Show();

    protected override void OnFrame()
    {
        if (!IsFocused)
            return;
        blink = (blink + FrameTime) % (2f * BlinkTime);
        Caret.Object.SetActive(blink < BlinkTime);
    }

    protected override void OnDeactivate()
    {
        if (IsFocused)
            World.FocusedField = null;
    }

    void Tell()
    {
        Show();
        ChangedByPlayer?.Invoke(text);
    }

    void Show()
    {
        if (Label is null)
            return;
        bool isEmpty = text.Length == 0 && composing.Length == 0;
        Label.Color = isEmpty ? hintColor : Color.White;
        Label.Text = text.Insert(caret, composing);
        Label.HighlightedRange = IsFocused && HasSelection ? SelectionStart..SelectionEnd : default;
        Caret.Object.LocalPosition = Label.Object.LocalPosition + new Vector3(Label.GetCaretPosition(caret + composing.Length, endsLine), 0f);
        Caret.Object.SetActive(IsFocused);
        if (isEmpty)
            Label.Text = Hint;
        if (Label.Object.Parent?.GetComponent<Panel>() is { ClipsContent: true } view)
        {
            // A text longer than its field moves only as far as the caret needs, and leaves no room behind its end.
            Vector2 end = Vector2.Max(Label.TextSize, CaretEnd);
            Vector2 least = Vector2.Max(Caret.Size - CaretEnd, Vector2.Min(Vector2.Zero, view.Size - end));
            Vector2 most = Vector2.Min(Vector2.Zero, view.Size - CaretEnd);
            view.ContentOffset = Vector2.Min(Vector2.Max(view.ContentOffset, least), most);
        }
    }

    Vector2 CaretEnd => new Vector2(Caret.Object.X, Caret.Object.Y) + Caret.Size;
}
