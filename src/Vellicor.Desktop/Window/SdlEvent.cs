using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

enum SdlEventType : uint
{
    Quit = 0x100,
    Window = 0x200,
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
    /// <summary>Either control key or either command key.</summary>
    const ushort CommandKeys = 0x00C0 | 0x0C00;
    const ushort ShiftKeys = 0x0003;

    [FieldOffset(0)] public SdlEventType Type;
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

    public readonly string Text
    {
        get
        {
            fixed (byte* first = text)
                return Marshal.PtrToStringUTF8((nint)first) ?? "";
        }
    }
}
