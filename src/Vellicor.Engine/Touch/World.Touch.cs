using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Keys that move in a text or change it. Line is Enter with the shift key.</summary>
public enum EditKey { Backspace, Delete, Left, Right, Up, Down, Home, End, Enter, NewLine, SelectAll, Cut, Copy, Paste }

/// <summary>What is being typed into.</summary>
public interface ITextReceiver
{
    /// <summary>Finished text, as the system's input help gives it.</summary>
    void Type(string text);
    /// <summary>The text that the input help is still composing; empty when it is done.</summary>
    void Compose(string text);
    /// <param name="selects">The shift key is held: what the caret passes is selected.</param>
    void Press(EditKey key, bool selects = false);
    void HandleFocusLost();
}

public sealed partial class World
{
    Pointer? pointer;
    ITextReceiver? focusedField;
    string composing = "", kept = "";

    /// <summary>Finger or mouse. The window moves it, so do tests.</summary>
    public Pointer Pointer => pointer ??= new Pointer(this);

    /// <summary>The field that takes what is typed, or null. What was being composed stays in the one that is left.</summary>
    public ITextReceiver? FocusedField
    {
        get => focusedField;
        set
        {
            if (focusedField == value)
                return;
            CommitComposition();
            ITextReceiver? left = focusedField;
            focusedField = value;
            left?.HandleFocusLost();
        }
    }

    /// <summary>The system's input help has unfinished letters: keys belong to it.</summary>
    public bool IsComposing => composing.Length > 0;

    /// <summary>Finished text, from the keys or the input help. Letters that a field has kept already come once more when they are finished.</summary>
    public void Type(string text)
    {
        bool isKept = text == kept;
        composing = kept = "";
        if (!isKept)
            focusedField?.Type(text);
    }

    /// <param name="unfinished">Empty when nothing is being composed any more.</param>
    public void Compose(string unfinished)
    {
        composing = unfinished;
        if (IsComposing)
            kept = "";
        focusedField?.Compose(unfinished);
    }

    /// <summary>Unfinished letters stay in their field, where the player has seen them: it is left, or another program takes the keys.</summary>
    public void CommitComposition()
    {
        if (!IsComposing)
            return;
        (composing, kept) = ("", composing);
        focusedField?.Type(kept);
    }

    /// <summary>Where the held direction keys point, y going up; zero while none is held or a text is typed.</summary>
    public Vector2 HeldDirection { get; set; }

    /// <summary>The back key was pressed; true during the frame that follows.</summary>
    public bool WasBackPressed { get; private set; }

    public void PressBack()
    {
        WasBackPressed = true;
        Pointer.ForgetLastTouch();
    }

    void EndTouches()
    {
        pointer?.EndFrame();
        WasBackPressed = false;
    }
}
