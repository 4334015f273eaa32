using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

enum SdlEventType : uint
{
    Quit = 0x100,
    Window = 0x200,
    /// <summary>As the system's own window server has sent it.</summary>
    System = 0x201,
    KeyDown = 0x300,
    KeyUp = 0x301,
    TextEditing = 0x302,
    TextInput = 0x303,
    MouseMotion = 0x400,
    MouseDown = 0x401,
    MouseUp = 0x402,
    MouseWheel = 0x403,
}

enum SdlKey
{
    Back = 8, Enter = 13, Escape = 27, Delete = 127, A = 'a', C = 'c', D = 'd', S = 's', V = 'v', W = 'w',
    Home = 0x4000004A, End = 0x4000004D, Right = 0x4000004F, Left = 0x40000050, Down = 0x40000051, Up = 0x40000052, PadEnter = 0x40000058,
}

/// <summary>An event as SDL hands it over: what the bytes mean depends on the type.</summary>
[StructLayout(LayoutKind.Explicit, Size = 56)]
unsafe struct SdlEvent
{
    const int TextLength = 32;
    const int X11 = 2, KeyPress = 2;
    /// <summary>Either control key or either command key.</summary>
    const ushort CommandKeys = 0x00C0 | 0x0C00;
    const ushort ShiftKeys = 0x0003;

    [FieldOffset(0)] public SdlEventType Type;
    [FieldOffset(8)] readonly nint message;
    [FieldOffset(12)] public byte WindowChange;
    [FieldOffset(12)] fixed byte text[TextLength];
    [FieldOffset(16)] public byte Button;
    [FieldOffset(20)] public SdlKey Key;
    [FieldOffset(24)] ushort heldKeys;
    [FieldOffset(20)] public int X;
    [FieldOffset(24)] public int Y;
    [FieldOffset(16)] public int NewWidth;
    [FieldOffset(20)] public int NewHeight;
    /// <summary>Lines of the wheel, parts of them too.</summary>
    [FieldOffset(32)] public float WheelY;

    public readonly bool HasShiftKey => (heldKeys & ShiftKeys) != 0;
    public readonly bool HasCommandKey => (heldKeys & CommandKeys) != 0;

    /// <summary>The key press in a message of the X server, if it edits a text or leaves it.</summary>
    public readonly SdlEvent? PressedKey
    {
        get
        {
            var message = (XMessage*)this.message;
            return message->Subsystem == X11 && message->Type == KeyPress && KeyOf(message->KeyCode) is { } key
                ? new SdlEvent { Type = SdlEventType.KeyDown, Key = key, heldKeys = (ushort)(message->HeldKeys & 1) }
                : null;
        }
    }

    /// <summary>Keys have the same numbers wherever an X server runs on Linux.</summary>
    static SdlKey? KeyOf(uint code) => code switch
    {
        9 => SdlKey.Escape,
        22 => SdlKey.Back,
        36 => SdlKey.Enter,
        104 => SdlKey.PadEnter,
        110 => SdlKey.Home,
        113 => SdlKey.Left,
        114 => SdlKey.Right,
        115 => SdlKey.End,
        119 => SdlKey.Delete,
        _ => null,
    };

    /// <summary>SDL's frame round an event of the X server; the event itself begins with its type.</summary>
    [StructLayout(LayoutKind.Explicit)]
    struct XMessage
    {
        [FieldOffset(4)] public int Subsystem;
        [FieldOffset(8)] public int Type;
        [FieldOffset(88)] public uint HeldKeys;
        [FieldOffset(92)] public uint KeyCode;
    }

    public readonly string Text
    {
        get
        {
            fixed (byte* first = text)
                return Marshal.PtrToStringUTF8((nint)first) ?? "";
        }
    }
}
