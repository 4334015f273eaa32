using System.Globalization;

namespace Vellicor.Desktop;

/// <summary>Something that is animated, such as a hero. All of its animations share this object.</summary>
sealed class AnimatedFigure
{
    /// <summary>The frame that is on the screen now, or was there most recently. It is shown in place of the next frame until that is rasterized.</summary>
    public VectorImage? LatestFrame { get; set; }
}

/// <summary>
/// Knows which pictures are the frames of an animation: those whose name ends with a number, such as "Unit/Champion/attack/4". When the first frame
/// of an animation is shown, all others are rasterized in advance.
/// </summary>
sealed class Animations(ImageLibrary images)
{
    readonly Dictionary<string, AnimatedFigure> figures = new(StringComparer.Ordinal);

    /// <summary>The names, without frame numbers, of all animations that have been shown.</summary>
    readonly HashSet<string> shownAnimations = new(StringComparer.Ordinal);

    /// <summary>Animations of which frames have still to be rasterized.</summary>
    readonly Queue<UnfinishedAnimation> unfinishedAnimations = new();

    /// <param name="ShownFrame">The frame with which the animation began on the screen. All other frames are rasterized in the same size.</param>
    /// <param name="NextFrame">Number of the frame that is rasterized next.</param>
    readonly record struct UnfinishedAnimation(VectorImage ShownFrame, string Name, int NextFrame);

    /// <summary>Whether there are animations of which some frames haven't been prepared yet.</summary>
    public bool HasUnfinished => unfinishedAnimations.Count > 0;

    /// <summary>The figure to which a picture belongs, or null if the picture isn't a frame of an animation.</summary>
    public AnimatedFigure? GetFigure(string pictureName)
    {
        if (!TryGetAnimation(pictureName, out string animation))
            return null;

        string figureName = GetFigureName(animation);
        if (!figures.TryGetValue(figureName, out AnimatedFigure? figure))
        {
            figure = new AnimatedFigure();
            figures[figureName] = figure;
        }
        return figure;
    }

    /// <summary>The first two parts of an animation's name. "Unit/Champion/attack" belongs to the figure "Unit/Champion".</summary>
    static string GetFigureName(string animation)
    {
        int firstSlash = animation.IndexOf('/');
        int secondSlash = animation.IndexOf('/', firstSlash + 1);
        return secondSlash < 0 ? animation : animation[..secondSlash];
    }

    /// <summary>
    /// Called when a picture is used for the first time. If it is a frame of an animation, all other frames are soon rasterized in the background.
    /// </summary>
    public void PrepareOtherFramesOf(VectorImage image)
    {
        if (TryGetAnimation(image.Name, out string animation) && shownAnimations.Add(animation))
            unfinishedAnimations.Enqueue(new UnfinishedAnimation(image, animation, NextFrame: 0));
    }

    /// <summary>
    /// Rasterizes the next picture of an animation in the background. Called only once for each frame that the game draws, because creating the shapes of a
    /// picture takes a part of a millisecond.
    /// </summary>
    public void PrepareNextFrame(TextureCache textures)
    {
        if (!unfinishedAnimations.TryDequeue(out UnfinishedAnimation animation))
            return;
        VectorImage? frame = images.FindOrCreatePicture($"{animation.Name}/{animation.NextFrame}");
        if (frame is not null)
        {
            textures.Prepare(frame, sameSizeAs: animation.ShownFrame);
            unfinishedAnimations.Enqueue(animation with { NextFrame = animation.NextFrame + 1 });
        }
    }

    /// <summary>Splits off the frame number from the name of a picture. Returns false if the picture isn't a frame of an animation.</summary>
    static bool TryGetAnimation(string pictureName, out string animation)
    {
        int lastSlash = pictureName.LastIndexOf('/');
        animation = lastSlash > 0 ? pictureName[..lastSlash] : "";
        ReadOnlySpan<char> frameNumber = pictureName.AsSpan(lastSlash + 1);
        return animation.Contains('/') && int.TryParse(frameNumber, NumberStyles.None, CultureInfo.InvariantCulture, out _);
    }
}
