using System.Globalization;
using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// A field in which the player types a text. The object's own graphic is its touch area. A letter is what a person takes for one, even if it consists
/// of several characters.
/// </summary>
public sealed partial class InputField : TouchTarget, ITextReceiver
{
    /// <summary>Seconds for which the caret is visible, and then invisible.</summary>
    const float BlinkTime = 0.53f;

    static readonly Color hintColor = Color.White.WithOpacity(0.5f);

    string text = "";

    /// <summary>Text that the system's input method hasn't finished yet. It is shown at the caret, but isn't a part of the text.</summary>
    string composingText = "";

    /// <summary>Seconds since the caret last became visible.</summary>
    float blinkTimer;

    /// <summary>The label that shows the text. Whoever builds the field sets it.</summary>
    public Label Label { get; set; } = null!;

    /// <summary>The vertical bar at the position where typed text is inserted. Whoever builds the field sets it.</summary>
    public Graphic Caret { get; set; } = null!;

    /// <summary>Text that is shown while the field is empty.</summary>
    public string Hint { get; set; } = "";

    public int MaxLetters { get; set; } = 200;

    /// <summary>Whether the text can have several lines. Otherwise Enter submits it.</summary>
    public bool IsMultiline { get; set; }

    /// <summary>Whether Enter submits a text of several lines. A new line then needs the shift key.</summary>
    public bool SubmitsOnEnter { get; set; }

    /// <summary>Called with the new text when the player has changed it.</summary>
    public Action<string>? ChangedByPlayer { get; set; }

    /// <summary>Called when the player has pressed Enter to submit the text.</summary>
    public Action? Submitted { get; set; }

    /// <summary>Called when the field has got or lost the keyboard focus.</summary>
    public Action? StateChanged { get; set; }

    public bool IsFocused => World.FocusedField == this;

    /// <summary>
    /// The text, without letters that an input method is still composing, as for Korean. If the text is set while the field has the keyboard focus, the caret
    /// keeps its distance from the end.
    /// </summary>
    public string Text
    {
        get => text;
        set
        {
            int charsAfterCaret = IsFocused ? text.Length - caret : 0;
            text = value;
            caret = Math.Max(0, text.Length - charsAfterCaret);
            selectionAnchor = caret;
            Refresh();
        }
    }

    public void Focus()
    {
        World.FocusedField = this;
        blinkTimer = 0f;
        World.GetService<IWindow>().TextInputArea = TouchBox.TransformBounds(Object.PictureToCanvasMatrix);
        StateChanged?.Invoke();
        Refresh();
    }

    public void HandleFocusLost()
    {
        World.GetService<IWindow>().TextInputArea = null;
        selectionAnchor = caret;
        StateChanged?.Invoke();
        Refresh();
    }

    public void Type(string typedText)
    {
        composingText = "";
        foreach (string letter in GetLetters(typedText))
        {
            bool isNewLine = IsMultiline && letter.EndsWith('\n');
            bool isAllowed = !char.IsControl(letter[0]) || isNewLine;
            // Inserts the letter. Ends as soon as the field is full, because the clipboard may contain a whole book.
            if (isAllowed && !TryInsert(letter))
                break;
        }
        ReportChange();
    }

    public void Compose(string unfinishedText)
    {
        composingText = unfinishedText;
        if (unfinishedText.Length > 0 && HasSelection)
            DeleteRange(SelectionStart, SelectionEnd);
        Refresh();
    }

    protected override void OnStart() => Refresh();

    protected override void OnFrame()
    {
        if (!IsFocused)
            return;
        blinkTimer = (blinkTimer + FrameTime) % (2f * BlinkTime);
        Caret.Object.SetActive(blinkTimer < BlinkTime);
    }

    protected override void OnDeactivate()
    {
        if (IsFocused)
            World.FocusedField = null;
    }

    void ReportChange()
    {
        Refresh();
        ChangedByPlayer?.Invoke(text);
    }

    /// <summary>Shows the current text, selection and caret.</summary>
    void Refresh()
    {
        if (Label is null)
            return;
        Label.Text = text.Insert(caret, composingText);
        Label.HighlightedRange = IsFocused && HasSelection ? SelectionStart..SelectionEnd : default;
        PlaceCaretInLabelText();

        // Whether the field shows its hint instead of a text. The caret has already been placed, because its position depends on the text in the label.
        bool isEmpty = text.Length == 0 && composingText.Length == 0;
        Label.Color = isEmpty ? hintColor : Color.White;
        if (isEmpty)
            Label.Text = Hint;

        if (Label.Object.Parent?.GetComponent<Panel>() is { ClipsContent: true } view)
            ScrollToCaret(view);
    }

    void PlaceCaretInLabelText()
    {
        Vector2 caretPosition = Label.GetCaretPosition(caret + composingText.Length, caretPrefersLineEnd);
        Caret.Object.LocalPosition = Label.Object.LocalPosition + new Vector3(caretPosition, 0f);
        Caret.Object.SetActive(IsFocused);
    }

    /// <summary>
    /// Scrolls a text that is larger than its field just as far as the caret needs, and leaves no empty space after the end of the text.
    /// </summary>
    void ScrollToCaret(Panel view)
    {
        Vector2 caretEnd = new Vector2(Caret.Object.X, Caret.Object.Y) + Caret.Size;
        Vector2 contentSize = Vector2.Max(Label.TextSize, caretEnd);

        // Offsets are never positive, because scrolling moves the text to the left and up. The caret is visible if the offset is between the
        // following minimum and maximum.
        Vector2 minOffsetForCaret = Caret.Size - caretEnd;
        Vector2 maxOffsetForCaret = view.Size - caretEnd;

        // The view shows no empty space before or after the text if the offset is between the following minimum and maximum.
        Vector2 minOffsetForText = Vector2.Min(Vector2.Zero, view.Size - contentSize);
        Vector2 maxOffsetForText = Vector2.Zero;

        Vector2 minOffset = Vector2.Max(minOffsetForCaret, minOffsetForText);
        Vector2 maxOffset = Vector2.Min(maxOffsetForText, maxOffsetForCaret);
        view.ContentOffset = Vector2.Clamp(view.ContentOffset, minOffset, maxOffset);
    }

    static IEnumerable<string> GetLetters(string text)
    {
        TextElementEnumerator letters = StringInfo.GetTextElementEnumerator(text);
        while (letters.MoveNext())
            yield return letters.GetTextElement();
    }
}
