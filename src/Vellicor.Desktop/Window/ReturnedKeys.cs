namespace Vellicor.Desktop;

/// <summary>
/// Some of Linux's input helps take every key while a text is typed, and give back those for which they have no use in a way that SDL
/// doesn't hear. The X server tells of all keys: one that has changed neither the text nor what is being composed was given back.
/// </summary>
sealed class ReturnedKeys
{
    const char FirstSyllable = '가', LastSyllable = '힣';

    SdlEvent? pressed;
    bool endsWord;

    /// <summary>Only where the X server has the keyboard does such an event ever come.</summary>
    public static void Watch(bool isTyping)
    {
        if (OperatingSystem.IsLinux())
            Sdl.Hear(SdlEventType.System, isTyping);
    }

    /// <param name="isComposing">Before the event.</param>
    public void Hear(in SdlEvent happened, bool isComposing)
    {
        switch (happened.Type)
        {
            case SdlEventType.System when happened.PressedKey is { } key:
                endsWord = isComposing;
                // What is being composed is changed by the input help; only Enter may end it and count by itself.
                pressed = !isComposing || key.Key is SdlKey.Enter or SdlKey.PadEnter ? key : null;
                break;
            case SdlEventType.KeyDown:
            case SdlEventType.TextEditing when happened.Text.Length > 0:
                pressed = null;
                break;
            case SdlEventType.TextInput:
                // Korean syllables are finished by whatever comes next. Elsewhere Enter has chosen between several words.
                if (endsWord && happened.Text is [.., >= FirstSyllable and <= LastSyllable])
                    endsWord = false;
                else
                    pressed = null;
                break;
        }
    }

    /// <summary>The key that was given back since the last call.</summary>
    public SdlEvent? Take()
    {
        SdlEvent? key = endsWord ? null : pressed;
        pressed = null;
        return key;
    }
}
