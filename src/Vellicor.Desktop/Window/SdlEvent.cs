using System.Runtime.InteropServices;
using System.Text;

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
    /// <summary>Unfinished letters that have no room in the event.</summary>
    LongTextEditing = 0x305,
    MouseMotion = 0x400,
    MouseDown = 0x401,
    MouseUp = 0x402,
    MouseWheel = 0x403,
}

enum SdlKey
{
    Backspace = 8, Enter = 13, Escape = 27, Delete = 127, A = 'a', C = 'c', D = 'd', S = 's', V = 'v', W = 'w', X = 'x',
    Home = 0x4000004A, End = 0x4000004D, Right = 0x4000004F, Left = 0x40000050, Down = 0x40000051, Up = 0x40000052, KeypadEnter = 0x40000058,
}

/// <summary>An event as SDL hands it over: what the bytes mean depends on the type.</summary>
[StructLayout(LayoutKind.Explicit, Size = 56)]
unsafe struct SdlEvent
{
    const int TextLength = 32;
    /// <summary>Either control key or either command key.</summary>
    const ushort CommandKeys = 0x00C0 | 0x0C00;
    const ushort ShiftKeys = 0x0003;
    const ushort AltKeys = 0x0300;
    const SdlKey FirstBeyondLatin = (SdlKey)0x370;
    const int PlaceOfA = 4;

    [FieldOffset(0)] public SdlEventType Type;
    /// <summary>Of a system's event.</summary>
    [FieldOffset(8)] public nint SystemMessage;
    [FieldOffset(12)] public byte WindowEvent;
    [FieldOffset(12)] fixed byte text[TextLength];
    /// <summary>Of long unfinished letters; whoever takes the event frees them.</summary>
    [FieldOffset(16)] public nint LongText;
    [FieldOffset(16)] public byte Button;
    /// <summary>Of a key on the board, whatever the layout writes there; letters are counted from A as on an American one.</summary>
    [FieldOffset(16)] public int ScanCode;
    [FieldOffset(20)] SdlKey key;
    [FieldOffset(24)] public ushort Modifiers;
    [FieldOffset(20)] public int X;
    [FieldOffset(24)] public int Y;
    [FieldOffset(16)] public int NewWidth;
    [FieldOffset(20)] public int NewHeight;
    /// <summary>Lines of the wheel, parts of them too.</summary>
    [FieldOffset(32)] public float WheelY;
    /// <summary>What the key in a system's event writes, in Latin-1.</summary>
    [FieldOffset(48)] public byte LatinLetter;

    /// <summary>Where the layout writes no Latin letters, as in Russian or Thai, a key counts as the letter that an American one has there.</summary>
    public SdlKey Key
    {
        readonly get => key >= FirstBeyondLatin ? PhysicalKey : key;
        set => key = value;
    }

    /// <summary>Letters by their place alone, in any layout: W, A, S and D lie together only on some.</summary>
    public readonly SdlKey PhysicalKey => ScanCode - PlaceOfA is >= 0 and < 26 and var letter ? SdlKey.A + letter : key;

    public readonly bool HasShiftKey => (Modifiers & ShiftKeys) != 0;
    /// <summary>On Windows, control and Alt together are AltGr, which writes letters.</summary>
    public readonly bool HasCommandKey => (Modifiers & CommandKeys) != 0 && (Modifiers & AltKeys) == 0;

    public readonly string Text
    {
        get
        {
            if (Type == SdlEventType.LongTextEditing)
                return Marshal.PtrToStringUTF8(LongText) ?? "";
            fixed (byte* first = text)
                return Marshal.PtrToStringUTF8((nint)first) ?? "";
        }
    }

    public static SdlEvent CreateText(SdlEventType type, string text)
    {
        var typed = new SdlEvent { Type = type };
        Encoding.UTF8.GetBytes(text, new Span<byte>(typed.text, TextLength - 1));
        return typed;
    }
}
