using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;

namespace Vellicor.Desktop;

/// <summary>
/// Makes textures that keep their bytes in the order of the screen: blue, green, red. Where no graphics card helps, such ones
/// are drawn in half the time. MonoGame knows only the other order; what it brings is turned round on the way.
/// </summary>
static unsafe class BgraTexture
{
    // As OpenGL numbers them.
    const int Flat = 0x0DE1, Bound = 0x8069, Rgba = 0x1908, Bgra = 0x80E1, Bytes = 0x1401;

    static readonly delegate* unmanaged<int, out int, void> getNumber = (delegate* unmanaged<int, out int, void>)Sdl.GetOpenGLFunction("glGetIntegerv");
    static readonly delegate* unmanaged<int, int, void> bind = (delegate* unmanaged<int, int, void>)Sdl.GetOpenGLFunction("glBindTexture");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, nint, void> makeRoom =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, nint, void>)Sdl.GetOpenGLFunction("glTexImage2D");

    public static Texture2D Create(GraphicsDevice device, int width, int height)
    {
        // It grows at once: room for a whole page, made twice, would hold up the frame.
        var made = new Texture2D(device, 1, 1);
        (WidthOf(made), HeightOf(made)) = (width, height);
        SetTexelWidth(made, 1f / width);
        SetTexelHeight(made, 1f / height);
        getNumber(Bound, out int before);
        bind(Flat, NumberOf(made));
        makeRoom(Flat, 0, Rgba, width, height, 0, Bgra, Bytes, 0);
        bind(Flat, before);
        return made;
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "glTexture")]
    static extern ref int NumberOf(Texture texture);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "width")]
    static extern ref int WidthOf(Texture2D texture);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "height")]
    static extern ref int HeightOf(Texture2D texture);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "set_TexelWidth")]
    static extern void SetTexelWidth(Texture2D texture, float width);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "set_TexelHeight")]
    static extern void SetTexelHeight(Texture2D texture, float height);
}
