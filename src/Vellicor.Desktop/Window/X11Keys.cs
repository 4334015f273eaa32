using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>
/// Keys as Linux's X server tells of them. Some input helps take every key while a text is typed, and give back those for which they have
/// no use in a way that SDL doesn't hear.
/// </summary>
static unsafe partial class X11Keys
{
    const int X11 = 2, KeyPress = 2;
    const uint Shift = 1, Control = 4, Alt = 8, Super = 64;
    const int SdlShift = 0x0001, SdlControl = 0x00C0, SdlLeftControl = 0x0040;

    static bool isWatching;

    /// <summary>Only where the X server has the keyboard do such events ever come.</summary>
    public static void SetWatching(bool isTyping)
    {
        if (!OperatingSystem.IsLinux() || isTyping == isWatching)
            return;
        isWatching = isTyping;
        Sdl.EnableEvents(SdlEventType.System, isTyping);
        if (isTyping)
            Sdl.AddEventWatch(&TellControl, 0);
        else
            Sdl.RemoveEventWatch(&TellControl, 0);
    }

    /// <summary>The key press in a system's event, which must be the latest one.</summary>
    public static SdlEvent? ReadKeyPress(in SdlEvent told)
    {
        XPress* press = PressIn(told);
        if (press is null)
            return null;
        byte letter = 0;
        int letters = LookUp(press, &letter, 1, out nuint symbol, 0);
        uint held = press->HeldKeys;
        // With other keys held, space changes the alphabet.
        bool isWritten = letters == 1 && (held & (Control | Alt | Super)) == 0 && !(letter == ' ' && (held & Shift) != 0);
        return new SdlEvent
        {
            Type = SdlEventType.System,
            Key = KeyOf(symbol),
            Modifiers = (ushort)(((held & Shift) != 0 ? SdlShift : 0) | ((held & Control) != 0 ? SdlLeftControl : 0)),
            LatinLetter = isWritten && !char.IsControl((char)letter) ? letter : default,
        };
    }

    /// <summary>SDL passes on to the input help whether a control key is held, but doesn't learn it when the help has taken that key.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int TellControl(nint data, SdlEvent* happened)
    {
        XPress* press = PressIn(*happened);
        if (press is not null)
            Sdl.SetModifiers(Sdl.GetModifiers() & ~SdlControl | ((press->HeldKeys & Control) != 0 ? SdlLeftControl : 0));
        return 0;
    }

    /// <summary>Null when the event tells of something else.</summary>
    static XPress* PressIn(in SdlEvent told)
    {
        if (told.Type != SdlEventType.System)
            return null;
        var message = (Message*)told.SystemMessage;
        return message->Subsystem == X11 && message->Press.Type == KeyPress ? &message->Press : null;
    }

    static SdlKey KeyOf(nuint symbol) => symbol switch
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
    private static partial int LookUp(XPress* press, byte* letters, int room, out nuint symbol, nint state);

    /// <summary>SDL's frame round an event of the X server.</summary>
    [StructLayout(LayoutKind.Explicit)]
    struct Message
    {
        [FieldOffset(4)] public int Subsystem;
        [FieldOffset(8)] public XPress Press;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct XPress
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(80)] public uint HeldKeys;
    }
}
