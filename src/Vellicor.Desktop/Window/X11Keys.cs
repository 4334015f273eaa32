using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>
/// Reads key presses directly from the X server on Linux. Some input methods take every key while a text is typed, and return those that they don't
/// need in a way that SDL ignores.
/// </summary>
static unsafe partial class X11Keys
{
    /// <summary>The number by which SDL marks events that come from the X server.</summary>
    const int X11Subsystem = 2;

    /// <summary>The number by which the X server marks a key press.</summary>
    const int KeyPressType = 2;

    /// <summary>Modifier keys as the X server reports them.</summary>
    [Flags]
    enum XModifiers : uint { Shift = 1, Control = 4, Alt = 8, Super = 64 }

    // Modifier keys as SDL reports them.
    const int SdlShift = 0x0001;
    const int SdlLeftControl = 0x0040;
    const int SdlAnyControl = 0x00C0;

    static bool isWatching;

    /// <summary>
    /// Begins or stops to read key presses from the X server. This is needed while the player types a text: an input method, as for Korean, can then keep keys
    /// for itself, so that SDL doesn't report them.
    /// </summary>
    public static void WatchKeysWhileTyping(bool isTyping)
    {
        if (!OperatingSystem.IsLinux() || isTyping == isWatching)
            return;
        isWatching = isTyping;
        Sdl.EnableEvents(SdlEventType.System, isTyping);
        if (isTyping)
            Sdl.AddEventWatch(&CorrectControlKeyMissedBySdl, data: 0);
        else
            Sdl.RemoveEventWatch(&CorrectControlKeyMissedBySdl, data: 0);
    }

    /// <summary>Converts an event of the X server to a key press, or returns null if it is another kind of event.</summary>
    /// <param name="systemEvent">The event that was read most recently. Older ones can't be converted, because SDL may have overwritten their data.</param>
    public static SdlEvent? ConvertToRawKeyPress(in SdlEvent systemEvent)
    {
        XKeyPress* keyPress = GetKeyPress(systemEvent);
        if (keyPress is null)
            return null;

        byte letter = 0;
        int letterCount = LookUpKey(keyPress, &letter, maxLetters: 1, out nuint keySymbol, composeStatus: 0);
        bool writesLetter = letterCount == 1 && WritesLetter((char)letter, keyPress->Modifiers);
        return new SdlEvent
        {
            Type = SdlEventType.RawKeyPress,
            Key = GetSdlKey(keySymbol),
            Modifiers = GetSdlModifiers(keyPress->Modifiers),
            LatinLetter = writesLetter ? letter : default,
        };
    }

    /// <summary>
    /// Whether a key writes its letter into the text. With modifier keys it may instead be a shortcut, or change the input method's alphabet.
    /// </summary>
    static bool WritesLetter(char letter, XModifiers modifiers)
    {
        bool isShortcut = (modifiers & (XModifiers.Control | XModifiers.Alt | XModifiers.Super)) != 0;
        bool changesAlphabet = letter == ' ' && modifiers.HasFlag(XModifiers.Shift);
        return !isShortcut && !changesAlphabet && !char.IsControl(letter);
    }

    static ushort GetSdlModifiers(XModifiers modifiers)
    {
        int shift = modifiers.HasFlag(XModifiers.Shift) ? SdlShift : 0;
        int control = modifiers.HasFlag(XModifiers.Control) ? SdlLeftControl : 0;
        return (ushort)(shift | control);
    }

    /// <summary>
    /// Tells SDL whether the control key is pressed, which SDL passes on to the input method with each further key. SDL itself may not know it, because an
    /// input method, as for Korean, can keep the press of the control key for itself. SDL calls this method for each event as soon as it occurs.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int CorrectControlKeyMissedBySdl(nint data, SdlEvent* sdlEvent)
    {
        const int ignoredResult = 0;
        XKeyPress* keyPress = GetKeyPress(*sdlEvent);
        if (keyPress is null)
            return ignoredResult;

        int controlKey = keyPress->Modifiers.HasFlag(XModifiers.Control) ? SdlLeftControl : 0;
        int otherModifiers = Sdl.GetModifiers() & ~SdlAnyControl;
        Sdl.SetModifiers(otherModifiers | controlKey);
        return ignoredResult;
    }

    /// <summary>The key press in an event, or null if the event tells of something else.</summary>
    static XKeyPress* GetKeyPress(in SdlEvent sdlEvent)
    {
        if (sdlEvent.Type != SdlEventType.System)
            return null;
        var message = (XMessage*)sdlEvent.SystemMessage;
        bool isKeyPress = message->Subsystem == X11Subsystem && message->KeyPress.Type == KeyPressType;
        return isKeyPress ? &message->KeyPress : null;
    }

    static SdlKey GetSdlKey(nuint keySymbol) => keySymbol switch
    {
        0xFF08 => SdlKey.Backspace,
        0xFF0D => SdlKey.Enter,
        0xFF1B => SdlKey.Escape,
        0xFF50 => SdlKey.Home,
        0xFF51 => SdlKey.Left,
        0xFF52 => SdlKey.Up,
        0xFF53 => SdlKey.Right,
        0xFF54 => SdlKey.Down,
        0xFF57 => SdlKey.End,
        0xFF8D => SdlKey.KeypadEnter,
        0xFFFF => SdlKey.Delete,
        'a' or 'A' => SdlKey.A,
        'c' or 'C' => SdlKey.C,
        'v' or 'V' => SdlKey.V,
        'x' or 'X' => SdlKey.X,
        _ => default,
    };

    [LibraryImport("libX11.so.6", EntryPoint = "XLookupString")]
    private static partial int LookUpKey(XKeyPress* keyPress, byte* letters, int maxLetters, out nuint keySymbol, nint composeStatus);

    /// <summary>An event of the X server as SDL passes it on.</summary>
    [StructLayout(LayoutKind.Explicit)]
    struct XMessage
    {
        [FieldOffset(4)] public int Subsystem;
        [FieldOffset(8)] public XKeyPress KeyPress;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct XKeyPress
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(80)] public XModifiers Modifiers;
    }
}
