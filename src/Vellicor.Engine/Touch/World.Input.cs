using System.Numerics;

namespace Vellicor.Engine;

// What the player does with mouse and keyboard. The window reports it here, and so do tests.
public sealed partial class World
{
    Pointer? pointer;
    ITextReceiver? focusedField;

    /// <summary>The unfinished text of the system's input method, or an empty text.</summary>
    string composingText = "";

    /// <summary>
    /// Text that was unfinished when its field lost the focus, and that the field has kept. If the input method later reports the same text as
    /// finished, it mustn't be inserted again.
    /// </summary>
    string committedText = "";

    /// <summary>The mouse pointer or finger.</summary>
    public Pointer Pointer => pointer ??= new Pointer(this);

    /// <summary>The field that has the keyboard focus, or null. When the focus moves, unfinished text stays in the field that loses it.</summary>
    public ITextReceiver? FocusedField
    {
        get => focusedField;
        set
        {
            if (focusedField == value)
                return;
            CommitComposition();
            ITextReceiver? previousField = focusedField;
            focusedField = value;
            previousField?.HandleFocusLost();
        }
    }

    /// <summary>Whether the system's input method has unfinished text. All keys then belong to the input method.</summary>
    public bool IsComposing => composingText.Length > 0;

    /// <summary>Direction of the arrow keys that are pressed, with y going up. Zero if none is, or if the player is typing a text.</summary>
    public Vector2 HeldDirection { get; set; }

    /// <summary>Whether the back key was pressed before this frame.</summary>
    public bool WasBackPressed { get; private set; }

    /// <summary>Inserts finished text, from the keyboard or the input method, into the focused field.</summary>
    public void Type(string text)
    {
        bool isAlreadyInserted = text == committedText;
        composingText = "";
        committedText = "";
        if (!isAlreadyInserted)
            focusedField?.Type(text);
    }

    /// <summary>Shows the unfinished text of the input method in the focused field.</summary>
    /// <param name="unfinishedText">An empty text when the input method has finished or given up.</param>
    public void Compose(string unfinishedText)
    {
        composingText = unfinishedText;
        if (IsComposing)
            committedText = "";
        focusedField?.Compose(unfinishedText);
    }

    /// <summary>Makes the unfinished text a part of its field. Called when the field or the whole window loses the keyboard focus.</summary>
    public void CommitComposition()
    {
        if (!IsComposing)
            return;
        committedText = composingText;
        composingText = "";
        focusedField?.Type(committedText);
    }

    public void PressBack()
    {
        WasBackPressed = true;
        Pointer.AcceptNextPress();
    }

    /// <summary>
    /// Called at the end of each frame. Forgets presses and the back key, which only count for one frame, and measures how far the pointer has moved.
    /// </summary>
    void ResetFrameInput()
    {
        pointer?.EndFrame();
        WasBackPressed = false;
    }
}
