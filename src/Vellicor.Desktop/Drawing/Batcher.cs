using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

/// <summary>Draws the quads of a frame. Consecutive quads that use the same texture are drawn with one call.</summary>
sealed class Batcher : IDisposable
{
    const int VerticesPerQuad = 4;
    const int IndicesPerQuad = 6;
    const int TrianglesPerQuad = 2;

    /// <summary>
    /// The most quads that are drawn with one call. Without a graphics card, OpenGL draws by software, which is twice as fast if it notices that two triangles
    /// form an upright rectangle. But it splits calls with more than 1023 indices in the middle of a quad, and doesn't notice the rectangles after that.
    /// </summary>
    const int MaxQuadsPerCall = 1023 / IndicesPerQuad;

    const int InitialQuadCapacity = 1024;

    /// <summary>
    /// An image only counts as cut off by a panel if more than this is missing, in units of the image. Smaller differences come from rounding.
    /// </summary>
    const float ClipTolerance = 0.01f;

    static readonly RasterizerState clippedState = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    static readonly short[] indices = CreateIndices();

    readonly GraphicsDevice device;
    readonly TextureCache textures;
    readonly SpriteEffect effect;

    /// <summary>
    /// Groups of successive quads with the same texture. Each group begins where the previous one ends, and ends before the quad with the index
    /// EndQuad.
    /// </summary>
    readonly List<(Texture2D Texture, int EndQuad)> quadGroups = [];
    VertexPositionColorTexture[] vertices = new VertexPositionColorTexture[VerticesPerQuad * InitialQuadCapacity];

    public Batcher(GraphicsDevice device, TextureCache textures)
    {
        this.device = device;
        this.textures = textures;
        effect = new SpriteEffect(device);
    }

    /// <summary>Draws the canvas into the window or the current render target.</summary>
    public void Draw(DrawList drawList, CanvasFit canvasFit)
    {
        Rect canvas = canvasFit.ToPixels(new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        Draw(drawList, canvasFit, canvas);
    }

    /// <param name="clip">The part of the window in which anything is drawn, in pixels.</param>
    public void Draw(DrawList drawList, CanvasFit canvasFit, Rect clip)
    {
        FillVertices(drawList.Quads, canvasFit);
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = clippedState;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        device.ScissorRectangle = new Xna.Rectangle((int)clip.X, (int)clip.Y, (int)MathF.Ceiling(clip.Width), (int)MathF.Ceiling(clip.Height));
        effect.CurrentTechnique.Passes[0].Apply();

        int startQuad = 0;
        foreach (var (texture, endQuad) in quadGroups)
        {
            device.Textures[0] = texture;
            DrawQuads(startQuad, endQuad);
            startQuad = endQuad;
        }
    }

    public void Dispose() => effect.Dispose();

    void DrawQuads(int startQuad, int endQuad)
    {
        for (int quad = startQuad; quad < endQuad; quad += MaxQuadsPerCall)
        {
            int quadCount = Math.Min(endQuad - quad, MaxQuadsPerCall);
            device.DrawUserIndexedPrimitives(
                PrimitiveType.TriangleList,
                vertices, vertexOffset: VerticesPerQuad * quad, numVertices: VerticesPerQuad * quadCount,
                indices, indexOffset: 0, primitiveCount: TrianglesPerQuad * quadCount);
        }
    }

    /// <summary>Finds the raster with the pixels of each quad, and writes the quads' corners to the vertices.</summary>
    void FillVertices(ReadOnlySpan<Quad> quads, CanvasFit canvasFit)
    {
        if (vertices.Length < VerticesPerQuad * quads.Length)
            vertices = new VertexPositionColorTexture[VerticesPerQuad * Math.Max(quads.Length, vertices.Length / 2)];

        quadGroups.Clear();
        Texture2D? texture = null;
        int quadCount = 0;
        foreach (ref readonly Quad listedQuad in quads)
        {
            Quad quad = listedQuad;
            var image = (VectorImage)quad.Image;
            float zoom = GetZoom(quad);
            Raster? raster = textures.FindRaster(image, zoom) ?? SubstituteLatestFrame(image, zoom, ref quad);
            if (raster is null)
                continue;

            if (raster.Texture != texture)
            {
                if (texture is not null)
                    quadGroups.Add((texture, quadCount));
                texture = raster.Texture;
            }
            if (image.Figure is { } figure && raster.Image == image)
                figure.LatestFrame = image;

            Vector2 offset = canvasFit.Offset;
            bool isUnscaledLetter = image.IsLetter && zoom is > 0.999f and < 1.001f;
            if (isUnscaledLetter)
            {
                // The letter is moved so that its origin lies on a whole pixel. Otherwise it would be blurred.
                Vector2 origin = (quad.TopLeft - new Vector2(quad.SourceBox.X, quad.SourceBox.Y)) * canvasFit.Scale;
                offset += GetOffsetToWholePixel(origin);
            }
            WriteVertices(quad, raster, canvasFit.Scale, offset, vertices.AsSpan(VerticesPerQuad * quadCount, VerticesPerQuad));
            quadCount++;
        }
        if (texture is not null)
            quadGroups.Add((texture, quadCount));
    }

    /// <summary>
    /// For an animation frame that isn't rasterized yet, lets the quad show the frame of the same figure that was shown last. Returns null for pictures
    /// that aren't animated, and for figures that haven't been shown yet.
    /// </summary>
    Raster? SubstituteLatestFrame(VectorImage missingFrame, float zoom, ref Quad quad)
    {
        VectorImage? latestFrame = missingFrame.Figure?.LatestFrame;
        if (latestFrame is null || latestFrame == missingFrame)
            return null;
        Raster? raster = textures.FindRaster(latestFrame, zoom);
        if (raster is null)
            return null;

        Rect visiblePart = ClipSubstituteFrame(latestFrame.Bounds, missingFrame.Bounds, quad.SourceBox);
        if (visiblePart.IsEmpty)
            return null;
        ChangeSourceBox(ref quad, visiblePart);
        return raster;
    }

    /// <summary>Lets a quad show another part of its image. Its corners move, so that the image keeps its position and size on the canvas.</summary>
    static void ChangeSourceBox(ref Quad quad, Rect source)
    {
        // How far one moves on the canvas when one moves to the right by one unit in the image. stepDown is the same for one unit down.
        Vector2 stepRight = (quad.TopRight - quad.TopLeft) / quad.SourceBox.Width;
        Vector2 stepDown = (quad.BottomLeft - quad.TopLeft) / quad.SourceBox.Height;
        Vector2 imageOriginOnCanvas = quad.TopLeft - stepRight * quad.SourceBox.X - stepDown * quad.SourceBox.Y;

        quad.SourceBox = source;
        quad.TopLeft = GetCanvasPosition(source.X, source.Y);
        quad.TopRight = GetCanvasPosition(source.Right, source.Y);
        quad.BottomLeft = GetCanvasPosition(source.X, source.Bottom);
        quad.BottomRight = GetCanvasPosition(source.Right, source.Bottom);

        Vector2 GetCanvasPosition(float imageX, float imageY) => imageOriginOnCanvas + stepRight * imageX + stepDown * imageY;
    }

    /// <summary>
    /// Returns the visible part of an animation frame that is shown in place of a missing one. If a panel cuts off the left side of the missing frame, for
    /// example, it cuts off the left side of the substitute, too. Sides that aren't cut off are fully visible, even if the substitute is larger.
    /// </summary>
    /// <param name="visiblePartOfMissingFrame">Its width or height is negative if the frame is mirrored.</param>
    internal static Rect ClipSubstituteFrame(Rect substituteFrame, Rect missingFrame, Rect visiblePartOfMissingFrame)
    {
        float visibleLeft = MathF.Min(visiblePartOfMissingFrame.X, visiblePartOfMissingFrame.Right);
        float visibleRight = MathF.Max(visiblePartOfMissingFrame.X, visiblePartOfMissingFrame.Right);
        float visibleTop = MathF.Min(visiblePartOfMissingFrame.Y, visiblePartOfMissingFrame.Bottom);
        float visibleBottom = MathF.Max(visiblePartOfMissingFrame.Y, visiblePartOfMissingFrame.Bottom);
        float left = ClipStart(substituteFrame.X, missingFrame.X, visibleLeft);
        float top = ClipStart(substituteFrame.Y, missingFrame.Y, visibleTop);
        float right = ClipEnd(substituteFrame.Right, missingFrame.Right, visibleRight);
        float bottom = ClipEnd(substituteFrame.Bottom, missingFrame.Bottom, visibleBottom);
        return new Rect(left, top, right - left, bottom - top);

        static float ClipStart(float substituteStart, float missingStart, float visibleStart)
        {
            bool isClippedByPanel = visibleStart > missingStart + ClipTolerance;
            return isClippedByPanel ? MathF.Max(visibleStart, substituteStart) : substituteStart;
        }

        static float ClipEnd(float substituteEnd, float missingEnd, float visibleEnd)
        {
            bool isClippedByPanel = visibleEnd < missingEnd - ClipTolerance;
            return isClippedByPanel ? MathF.Min(visibleEnd, substituteEnd) : substituteEnd;
        }
    }

    /// <summary>
    /// The scale at which an image is shown: canvas units for one unit of the image. If the image is stretched, width and height have different
    /// scales, and this is the smaller one.
    /// </summary>
    static float GetZoom(in Quad quad)
    {
        float widthOnCanvas, heightOnCanvas;
        bool isRotated = quad.TopLeft.Y != quad.TopRight.Y;
        if (isRotated)
        {
            widthOnCanvas = Vector2.Distance(quad.TopLeft, quad.TopRight);
            heightOnCanvas = Vector2.Distance(quad.TopLeft, quad.BottomLeft);
        }
        else
        {
            widthOnCanvas = quad.TopRight.X - quad.TopLeft.X;
            heightOnCanvas = quad.BottomLeft.Y - quad.TopLeft.Y;
        }
        float horizontalZoom = MathF.Abs(widthOnCanvas / quad.SourceBox.Width);
        float verticalZoom = MathF.Abs(heightOnCanvas / quad.SourceBox.Height);
        return MathF.Min(horizontalZoom, verticalZoom);
    }

    static Vector2 GetOffsetToWholePixel(Vector2 position) =>
        new(MathF.Floor(position.X + 0.5f) - position.X, MathF.Floor(position.Y + 0.5f) - position.Y);

    static void WriteVertices(in Quad quad, Raster raster, float scale, Vector2 offset, Span<VertexPositionColorTexture> quadVertices)
    {
        float textureLeft = quad.SourceBox.X * raster.TextureScaleX + raster.TextureX;
        float textureRight = quad.SourceBox.Right * raster.TextureScaleX + raster.TextureX;
        float textureTop = quad.SourceBox.Y * raster.TextureScaleY + raster.TextureY;
        float textureBottom = quad.SourceBox.Bottom * raster.TextureScaleY + raster.TextureY;
        WriteVertex(ref quadVertices[0], quad.TopLeft * scale + offset, quad.TopTint, textureLeft, textureTop);
        WriteVertex(ref quadVertices[1], quad.TopRight * scale + offset, quad.TopTint, textureRight, textureTop);
        WriteVertex(ref quadVertices[2], quad.BottomLeft * scale + offset, quad.BottomTint, textureLeft, textureBottom);
        WriteVertex(ref quadVertices[3], quad.BottomRight * scale + offset, quad.BottomTint, textureRight, textureBottom);
    }

    static void WriteVertex(ref VertexPositionColorTexture vertex, Vector2 position, uint tint, float textureX, float textureY)
    {
        vertex.Position.X = position.X;
        vertex.Position.Y = position.Y;
        vertex.Color.PackedValue = tint;
        vertex.TextureCoordinate.X = textureX;
        vertex.TextureCoordinate.Y = textureY;
    }

    /// <summary>The order in which the vertices of each quad form its two triangles.</summary>
    static short[] CreateIndices()
    {
        ReadOnlySpan<int> verticesOfTriangles = [0, 1, 2, 1, 3, 2];
        short[] allIndices = new short[IndicesPerQuad * MaxQuadsPerCall];
        for (int i = 0; i < allIndices.Length; i++)
        {
            int firstVertex = i / IndicesPerQuad * VerticesPerQuad;
            allIndices[i] = (short)(firstVertex + verticesOfTriangles[i % IndicesPerQuad]);
        }
        return allIndices;
    }
}
