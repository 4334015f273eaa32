namespace Vellicor.Engine;

/// <summary>Keys that move the caret of a text field or edit its text. NewLine is Enter with the shift key.</summary>
public enum EditKey { Backspace, Delete, Left, Right, Up, Down, Home, End, Enter, NewLine, SelectAll, Cut, Copy, Paste }

/// <summary>Something that can have the keyboard focus, such as a text field.</summary>
public interface ITextReceiver
{
    /// <summary>Inserts finished text, from the keyboard or the system's input method.</summary>
    void Type(string text);

    /// <summary>
    /// Shows the text that an input method is still composing, as for Korean or Chinese. It replaces the previous unfinished text; an empty one
    /// removes it.
    /// </summary>
    void Compose(string unfinishedText);

    /// <param name="selects">Whether the shift key is pressed, so that moving the caret selects text.</param>
    void Press(EditKey key, bool selects = false);

    /// <summary>Called when the keyboard focus has moved elsewhere.</summary>
    void HandleFocusLost();
}
