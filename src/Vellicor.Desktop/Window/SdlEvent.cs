using System.Runtime.InteropServices;
using System.Text;

namespace Vellicor.Desktop;

enum SdlEventType : uint
{
    Quit = 0x100,
    Window = 0x200,

    /// <summary>An event in the form in which the operating system sent it.</summary>
    System = 0x201,
    KeyDown = 0x300,
    KeyUp = 0x301,

    /// <summary>The input method has changed its unfinished text.</summary>
    TextEditing = 0x302,

    /// <summary>Finished text, from the keyboard or the input method.</summary>
    TextInput = 0x303,

    /// <summary>Like <see cref="TextEditing"/>, for a text that is too long for the event itself.</summary>
    LongTextEditing = 0x305,
    MouseMotion = 0x400,
    MouseDown = 0x401,
    MouseUp = 0x402,
    MouseWheel = 0x403,

    /// <summary>A key press as the keyboard reports it, before the input method gets it. Only <see cref="X11Keys"/> creates this event.</summary>
    RawKeyPress = 0x8000,
}

/// <summary>What an event of type <see cref="SdlEventType.Window"/> tells.</summary>
enum SdlWindowEvent : byte
{
    /// <summary>The window has to be drawn again.</summary>
    Exposed = 3,
    Moved = 4,

    /// <summary>
    /// The player has changed the window's size. An event <see cref="SizeChanged"/> comes right before this one, and also when the program itself has changed
    /// the size.
    /// </summary>
    Resized = 5,
    SizeChanged = 6,
    Minimised = 7,
    Maximised = 8,
    Restored = 9,
    PointerLeft = 11,
    FocusGained = 12,
    FocusLost = 13,
}

enum SdlKey
{
    Backspace = 8, Enter = 13, Escape = 27, Delete = 127, A = 'a', C = 'c', D = 'd', S = 's', V = 'v', W = 'w', X = 'x',
    Home = 0x4000004A, End = 0x4000004D, Right = 0x4000004F, Left = 0x40000050, Down = 0x40000051, Up = 0x40000052, KeypadEnter = 0x40000058,
}

/// <summary>An event in the memory layout of SDL. Which fields have a meaning depends on the type.</summary>
[StructLayout(LayoutKind.Explicit, Size = 56)]
unsafe struct SdlEvent
{
    /// <summary>Room for a text in the event itself, in bytes of UTF-8 including the final zero.</summary>
    const int TextLength = 32;

    // Bits of the modifier keys.
    const ushort ShiftKeys = 0x0003;
    const ushort ControlKeys = 0x00C0;
    const ushort AltKeys = 0x0300;
    const ushort MacCommandKeys = 0x0C00;

    /// <summary>The first code of a key that writes a letter of another alphabet than the Latin one.</summary>
    const SdlKey FirstNonLatinKey = (SdlKey)0x370;

    /// <summary>The scan code of the key that is A on an American keyboard. Those of the other letters follow in the order of the alphabet.</summary>
    const int ScanCodeOfA = 4;

    const int LetterCount = 26;

    [FieldOffset(0)] public SdlEventType Type;

    // Window events
    [FieldOffset(12)] public SdlWindowEvent WindowEvent;
    [FieldOffset(16)] public int NewWidth;
    [FieldOffset(20)] public int NewHeight;

    // Key events
    /// <summary>The key's position on the keyboard, whatever letter the keyboard layout gives it.</summary>
    [FieldOffset(16)] public int ScanCode;
    [FieldOffset(20)] SdlKey key;

    /// <summary>The modifier keys that are pressed, such as shift.</summary>
    [FieldOffset(24)] public ushort Modifiers;

    // Mouse events
    [FieldOffset(16)] public byte Button;
    [FieldOffset(20)] public int X;
    [FieldOffset(24)] public int Y;

    /// <summary>Lines that the wheel scrolls, positive towards the top. May be a fraction.</summary>
    [FieldOffset(32)] public float WheelY;

    // Text events
    [FieldOffset(12)] fixed byte text[TextLength];

    /// <summary>The text of a <see cref="SdlEventType.LongTextEditing"/> event. Whoever reads the event has to free it.</summary>
    [FieldOffset(16)] public nint LongText;

    // System events
    /// <summary>A pointer to the message from the operating system that has caused this event.</summary>
    [FieldOffset(8)] public nint SystemMessage;

    /// <summary>The letter that the key writes, in Latin-1, or 0. Only in events that <see cref="X11Keys"/> creates.</summary>
    [FieldOffset(48)] public byte LatinLetter;

    /// <summary>
    /// The key by the letter that it writes. If the keyboard writes Russian or Thai, for example, this is the letter of an American keyboard.
    /// </summary>
    public SdlKey Key
    {
        readonly get => key >= FirstNonLatinKey ? PhysicalKey : key;
        set => key = value;
    }

    /// <summary>The key by its position: the letter that an American keyboard has there. On other keyboards W, A, S and D may lie apart.</summary>
    public readonly SdlKey PhysicalKey
    {
        get
        {
            int letterIndex = ScanCode - ScanCodeOfA;
            bool isLetter = letterIndex is >= 0 and < LetterCount;
            return isLetter ? SdlKey.A + letterIndex : key;
        }
    }

    public readonly bool HasShiftKey => (Modifiers & ShiftKeys) != 0;

    /// <summary>
    /// Whether the key for shortcuts is pressed: control, or command on a Mac. Doesn't count together with Alt, because Windows reports AltGr as control and
    /// Alt, and AltGr writes letters.
    /// </summary>
    public readonly bool HasCommandKey
    {
        get
        {
            bool isPressed = (Modifiers & (ControlKeys | MacCommandKeys)) != 0;
            bool hasAlt = (Modifiers & AltKeys) != 0;
            return isPressed && !hasAlt;
        }
    }

    /// <summary>The text of any text event.</summary>
    public readonly string Text
    {
        get
        {
            if (Type == SdlEventType.LongTextEditing)
                return Marshal.PtrToStringUTF8(LongText) ?? "";
            fixed (byte* firstByte = text)
                return Marshal.PtrToStringUTF8((nint)firstByte) ?? "";
        }
    }

    /// <summary>Creates a text event. The text may have at most 31 bytes in UTF-8.</summary>
    public static SdlEvent CreateText(SdlEventType type, string text)
    {
        var textEvent = new SdlEvent { Type = type };
        Encoding.UTF8.GetBytes(text, new Span<byte>(textEvent.text, TextLength - 1));
        return textEvent;
    }
}
