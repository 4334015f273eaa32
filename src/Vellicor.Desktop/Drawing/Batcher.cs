using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

/// <summary>Draws the quads of a frame, as many at once as share a texture.</summary>
sealed class Batcher : IDisposable
{
    /// <summary>
    /// So many at once. Where no graphics card helps, quads that stand upright are drawn in half the time, but longer pieces are
    /// cut after 1023 corners, in the middle of a quad, and from there on all count as loose triangles.
    /// </summary>
    const int MostQuads = 1023 / 6;

    static readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    static readonly short[] indices = MakeIndices();

    readonly GraphicsDevice device;
    readonly TextureCache printer;
    readonly SpriteEffect effect;
    readonly List<(Texture2D Texture, int End)> runs = [];
    VertexPositionColorTexture[] corners = new VertexPositionColorTexture[4 * 1024];

    public Batcher(GraphicsDevice device, TextureCache printer)
    {
        this.device = device;
        this.printer = printer;
        effect = new SpriteEffect(device);
    }

    /// <summary>Draws the canvas on the current target.</summary>
    public void Draw(DrawList list, CanvasFit fitting) => Draw(list, fitting, fitting.ToPixels(new Rect(0f, 0f, Canvas.Width, Canvas.Height)));

    /// <param name="seen">The part of the target on which anything shows, in pixels.</param>
    public void Draw(DrawList list, CanvasFit fitting, Rect seen)
    {
        Place(list.Quads, fitting);
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = clipped;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        device.ScissorRectangle = new Xna.Rectangle((int)seen.X, (int)seen.Y, (int)MathF.Ceiling(seen.Width), (int)MathF.Ceiling(seen.Height));
        effect.CurrentTechnique.Passes[0].Apply();
        int start = 0;
        foreach (var (texture, end) in runs)
        {
            device.Textures[0] = texture;
            for (; start < end; start += MostQuads)
            {
                int count = Math.Min(end - start, MostQuads);
                device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, corners, 4 * start, 4 * count, indices, 0, 2 * count);
            }
            start = end;
        }
    }

    /// <summary>Finds the pixels of every quad and puts its corners in place.</summary>
    void Place(ReadOnlySpan<Quad> quads, CanvasFit fitting)
    {
        if (corners.Length < 4 * quads.Length)
            corners = new VertexPositionColorTexture[4 * Math.Max(quads.Length, corners.Length / 2)];
        runs.Clear();
        Texture2D? texture = null;
        int count = 0;
        foreach (ref readonly Quad listed in quads)
        {
            Quad quad = listed;
            var image = (VectorImage)quad.Image;
            float zoom = ZoomOf(quad);
            if ((printer.FindRaster(image, zoom) ?? FindStandIn(image, zoom, ref quad)) is not { } print)
                continue;
            if (print.Texture != texture)
            {
                if (texture is not null)
                    runs.Add((texture, count));
                texture = print.Texture;
            }
            if (image.Figure is { } mover && print.Image == image)
                mover.LatestFrame = image;
            Vector2 shift = fitting.Offset;
            if (image.IsLetter && zoom is > 0.999f and < 1.001f)
                shift += ToWholePixels((quad.TopLeft - new Vector2(quad.SourceBox.X, quad.SourceBox.Y)) * fitting.Scale);
            Write(quad, print, fitting.Scale, shift, corners.AsSpan(4 * count, 4));
            count++;
        }
        if (texture is not null)
            runs.Add((texture, count));
    }

    /// <summary>Another frame of the same figure, put where it belongs; null for still pictures and for figures never seen.</summary>
    Raster? FindStandIn(VectorImage image, float zoom, ref Quad quad)
    {
        if (image.Figure?.LatestFrame is not { } seen || seen == image || printer.FindRaster(seen, zoom) is not { } print)
            return null;
        Vector2 across = (quad.TopRight - quad.TopLeft) / quad.SourceBox.Width, down = (quad.BottomLeft - quad.TopLeft) / quad.SourceBox.Height;
        Vector2 origin = quad.TopLeft - across * quad.SourceBox.X - down * quad.SourceBox.Y;
        Rect part = quad.SourceBox = ClipLike(quad.SourceBox, image.Bounds, seen.Bounds);
        if (part.IsEmpty)
            return null;
        quad.TopLeft = origin + across * part.X + down * part.Y;
        quad.TopRight = origin + across * part.Right + down * part.Y;
        quad.BottomLeft = origin + across * part.X + down * part.Bottom;
        quad.BottomRight = origin + across * part.Right + down * part.Bottom;
        return print;
    }

    /// <summary>Where an edge of the panel cuts the frame, it cuts the other one as well.</summary>
    internal static Rect ClipLike(Rect shown, Rect whole, Rect other)
    {
        const float rounding = 0.01f;
        float left = MathF.Min(shown.X, shown.Right), right = MathF.Max(shown.X, shown.Right);      // mirrored figures have a negative width
        float top = MathF.Min(shown.Y, shown.Bottom), bottom = MathF.Max(shown.Y, shown.Bottom);
        left = left > whole.X + rounding ? MathF.Max(left, other.X) : other.X;
        right = right < whole.Right - rounding ? MathF.Min(right, other.Right) : other.Right;
        top = top > whole.Y + rounding ? MathF.Max(top, other.Y) : other.Y;
        bottom = bottom < whole.Bottom - rounding ? MathF.Min(bottom, other.Bottom) : other.Bottom;
        return new Rect(left, top, right - left, bottom - top);
    }

    /// <summary>Units of the canvas to a unit of the image. A picture stretched one way is as sharp as the other way needs.</summary>
    static float ZoomOf(in Quad quad)
    {
        float across, down;
        if (quad.TopLeft.Y == quad.TopRight.Y)
            (across, down) = (quad.TopRight.X - quad.TopLeft.X, quad.BottomLeft.Y - quad.TopLeft.Y);
        else
            (across, down) = (Vector2.Distance(quad.TopLeft, quad.TopRight), Vector2.Distance(quad.TopLeft, quad.BottomLeft));
        return MathF.Min(MathF.Abs(across / quad.SourceBox.Width), MathF.Abs(down / quad.SourceBox.Height));
    }

    static Vector2 ToWholePixels(Vector2 place) => new(MathF.Floor(place.X + 0.5f) - place.X, MathF.Floor(place.Y + 0.5f) - place.Y);

    static void Write(in Quad quad, Raster print, float scale, Vector2 shift, Span<VertexPositionColorTexture> corners)
    {
        float left = quad.SourceBox.X * print.TextureScaleX + print.TextureX, right = quad.SourceBox.Right * print.TextureScaleX + print.TextureX;
        float top = quad.SourceBox.Y * print.TextureScaleY + print.TextureY, bottom = quad.SourceBox.Bottom * print.TextureScaleY + print.TextureY;
        Write(ref corners[0], quad.TopLeft * scale + shift, quad.TopTint, left, top);
        Write(ref corners[1], quad.TopRight * scale + shift, quad.TopTint, right, top);
        Write(ref corners[2], quad.BottomLeft * scale + shift, quad.BottomTint, left, bottom);
        Write(ref corners[3], quad.BottomRight * scale + shift, quad.BottomTint, right, bottom);
    }

    static void Write(ref VertexPositionColorTexture corner, Vector2 place, uint tint, float x, float y)
    {
        corner.Position.X = place.X;
        corner.Position.Y = place.Y;
        corner.Color.PackedValue = tint;
        corner.TextureCoordinate.X = x;
        corner.TextureCoordinate.Y = y;
    }

    static short[] MakeIndices()
    {
        short[] made = new short[6 * MostQuads];
        ReadOnlySpan<int> triangles = [0, 1, 2, 1, 3, 2];
        for (int i = 0; i < made.Length; i++)
            made[i] = (short)(i / 6 * 4 + triangles[i % 6]);
        return made;
    }

    public void Dispose() => effect.Dispose();
}
