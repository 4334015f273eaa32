using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vellicor.Desktop;

/// <summary>
/// Fills the parts of the window beside the canvas, if the window has other proportions. They show the background picture of the current screen, such
/// as a landscape, enlarged, dark and blurred.
/// </summary>
sealed class LetterboxBackground(Batcher batcher)
{
    /// <summary>The smallest width of a picture that counts as the background of a screen, in the picture's own units.</summary>
    const float MinPictureWidth = 600f;

    /// <summary>The smallest height of a picture that counts as the background of a screen, in the picture's own units.</summary>
    const float MinPictureHeight = 300f;

    /// <summary>Factor by which the picture is darkened, from 0 for black to 1 for unchanged.</summary>
    const float Brightness = 0.34f;

    /// <summary>Number of frames for which a new picture is blended over the previous one.</summary>
    const float FadeFrames = 40f;

    readonly Dictionary<VectorImage, VectorImage> blurredImages = [];
    readonly DrawList drawList = new();
    VectorImage? picture;
    VectorImage? previousPicture;

    /// <summary>Opacity of the picture over the previous one, from 0 to 1.</summary>
    float fadeProgress = 1f;

    /// <param name="scene">What the canvas shows in this frame.</param>
    public void Draw(ReadOnlySpan<Quad> scene, CanvasFit canvasFit)
    {
        (Rect firstMargin, Rect secondMargin) = canvasFit.Margins;
        if (firstMargin.IsEmpty && secondMargin.IsEmpty)
            return;

        UpdatePicture(scene);
        drawList.Clear();
        AddPicture(previousPicture, canvasFit, opacity: 1f);
        AddPicture(picture, canvasFit, fadeProgress);
        batcher.Draw(drawList, canvasFit, firstMargin);
        batcher.Draw(drawList, canvasFit, secondMargin);
    }

    /// <summary>Begins to fade to a new picture if the scene has another background.</summary>
    void UpdatePicture(ReadOnlySpan<Quad> scene)
    {
        fadeProgress = MathF.Min(1f, fadeProgress + 1f / FadeFrames);
        bool isFading = fadeProgress < 1f;
        VectorImage? newPicture = FindBlurredBackground(scene);
        if (isFading || newPicture == picture)
            return;

        // The first picture appears at once, because there is none from which it could fade.
        bool isFirstPicture = picture is null;
        fadeProgress = isFirstPicture ? 1f : 0f;
        previousPicture = picture;
        picture = newPicture;
    }

    /// <summary>
    /// Finds the background picture of the scene and returns it blurred. This is the first large picture that covers the middle of the canvas. If a
    /// picture that is drawn later covers the whole height, it replaces the first one.
    /// </summary>
    VectorImage? FindBlurredBackground(ReadOnlySpan<Quad> scene)
    {
        VectorImage? firstLargePicture = null;
        VectorImage? latestPictureOfFullHeight = null;
        foreach (ref readonly Quad quad in scene)
        {
            if (!IsLargePicture(quad.Image, out VectorImage? image) || !CoversMiddle(quad))
                continue;
            bool coversHeight = quad.TopLeft.Y <= 0f && quad.BottomLeft.Y >= Canvas.Height;
            if (coversHeight)
                latestPictureOfFullHeight = image;
            firstLargePicture ??= image;
        }
        VectorImage? background = latestPictureOfFullHeight ?? firstLargePicture;
        return background is null ? null : GetBlurred(background);
    }

    static bool IsLargePicture(Image image, [NotNullWhen(true)] out VectorImage? picture)
    {
        picture = image as VectorImage;
        bool isPicture = picture is { SliceBorder: 0f, Figure: null, IsLetter: false };
        return isPicture && image.Bounds is { Width: >= MinPictureWidth, Height: >= MinPictureHeight };
    }

    static bool CoversMiddle(in Quad quad)
    {
        const float middle = Canvas.Width / 2f;
        return quad.TopLeft.X <= middle && quad.TopRight.X > middle;
    }

    VectorImage GetBlurred(VectorImage image)
    {
        if (!blurredImages.TryGetValue(image, out VectorImage? blurredImage))
        {
            blurredImage = image.CreateBlurred();
            blurredImages[image] = blurredImage;
        }
        return blurredImage;
    }

    /// <summary>Adds a picture that covers the whole window. If the window has other proportions, the picture is cut off evenly on both sides.</summary>
    void AddPicture(VectorImage? image, CanvasFit canvasFit, float opacity)
    {
        if (image is null)
            return;

        var canvas = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        float widthInCanvasUnits = canvasFit.Width / canvasFit.Scale;
        float heightInCanvasUnits = canvasFit.Height / canvasFit.Scale;
        Rect window = canvas.GetCentred(widthInCanvasUnits, heightInCanvasUnits);

        Rect source = image.Bounds;
        float zoomToCoverWindow = MathF.Max(window.Width / source.Width, window.Height / source.Height);
        Rect target = window.GetCentred(source.Width * zoomToCoverWindow, source.Height * zoomToCoverWindow);

        uint tint = DrawContext.PackColor(new Color(Brightness, Brightness, Brightness, opacity));
        const float roundingMargin = 1f;
        Rect clip = window.Expand(roundingMargin);
        drawList.Add(image, source, target, Matrix3x2.Identity, clip, tint, tint);
    }
}
