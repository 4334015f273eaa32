using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;

namespace Vellicor.Desktop;

/// <summary>
/// Creates textures that store their pixels in the order of the screen: blue, green, red, alpha. With software drawing they are drawn twice as fast
/// as those of MonoGame, which start with red. OpenGL converts the pixels that MonoGame writes into them.
/// </summary>
static unsafe class BgraTexture
{
    // OpenGL's numbers for GL_TEXTURE_2D, GL_TEXTURE_BINDING_2D, GL_RGBA, GL_BGRA and GL_UNSIGNED_BYTE
    const int Texture2DTarget = 0x0DE1;
    const int BoundTexture2D = 0x8069;
    const int RgbaFormat = 0x1908;
    const int BgraFormat = 0x80E1;
    const int UnsignedByteType = 0x1401;

    static readonly delegate* unmanaged<int, out int, void> getInteger =
        (delegate* unmanaged<int, out int, void>)Sdl.GetOpenGLFunction("glGetIntegerv");
    static readonly delegate* unmanaged<int, int, void> bindTexture =
        (delegate* unmanaged<int, int, void>)Sdl.GetOpenGLFunction("glBindTexture");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, nint, void> setImage =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, nint, void>)Sdl.GetOpenGLFunction("glTexImage2D");

    public static Texture2D Create(GraphicsDevice device, int width, int height)
    {
        // MonoGame allocates the pixels of a new texture itself, but in another order of colours. They have to be allocated again, and for a large texture,
        // doing this twice would take longer than a frame. So MonoGame only creates a single pixel.
        var texture = new Texture2D(device, width: 1, height: 1);
        SetSize(texture, width, height);
        AllocatePixels(texture, width, height);
        return texture;
    }

    /// <summary>Overwrites the size that MonoGame has noted for a texture.</summary>
    static void SetSize(Texture2D texture, int width, int height)
    {
        GetWidth(texture) = width;
        GetHeight(texture) = height;
        SetTexelWidth(texture, 1f / width);
        SetTexelHeight(texture, 1f / height);
    }

    /// <summary>Gives a texture memory for all of its pixels. OpenGL stores them with blue as the first colour.</summary>
    static void AllocatePixels(Texture2D texture, int width, int height)
    {
        const int level = 0;
        const int border = 0;
        const nint noPixels = 0;

        getInteger(BoundTexture2D, out int previousTexture);
        bindTexture(Texture2DTarget, GetOpenGLId(texture));
        setImage(Texture2DTarget, level, RgbaFormat, width, height, border, BgraFormat, UnsignedByteType, noPixels);
        bindTexture(Texture2DTarget, previousTexture);
    }

    // These methods give access to private members of MonoGame's textures.

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "glTexture")]
    static extern ref int GetOpenGLId(Texture texture);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "width")]
    static extern ref int GetWidth(Texture2D texture);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "height")]
    static extern ref int GetHeight(Texture2D texture);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "set_TexelWidth")]
    static extern void SetTexelWidth(Texture2D texture, float width);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "set_TexelHeight")]
    static extern void SetTexelHeight(Texture2D texture, float height);
}
