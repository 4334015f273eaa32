namespace Vellicor.Desktop;

/// <summary>
/// Decides for which scale of the canvas pictures are rasterized, in pixels a unit. While the player changes the window's size, pictures are stretched. As soon
/// as the size stays the same, they are rasterized anew for it.
/// </summary>
sealed class RasterScale
{
    /// <summary>Frames for which the window must keep its size before all pictures are rasterized anew.</summary>
    const int SteadySizeFrames = 12;

    /// <summary>The scale of the canvas in the latest frame.</summary>
    float latestScale;

    /// <summary>Number of frames for which the scale hasn't changed.</summary>
    int steadyFrames;

    /// <summary>The scale for which pictures are rasterized. 0 before the first frame.</summary>
    public float Value { get; private set; }

    /// <summary>Called in each frame.</summary>
    /// <param name="scale">The scale of the canvas in this frame.</param>
    public void Update(float scale)
    {
        steadyFrames = scale == latestScale ? steadyFrames + 1 : 0;
        latestScale = scale;
        bool isFirstFrame = Value == 0f;
        if (isFirstFrame || steadyFrames >= SteadySizeFrames)
            Value = scale;
    }
}
