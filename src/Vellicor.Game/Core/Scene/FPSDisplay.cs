namespace Vellicor.Game;

/// <summary>Shows the current and the average frame rate on the screen.</summary>
public sealed class FPSDisplay : Component
{
    /// <summary>The number of frames over which the average is calculated.</summary>
    const int MaxSamples = 1000;

    /// <summary>The lowest and the highest average that is shown. An average outside of this range is shown as the nearer limit.</summary>
    const int MinAverage = 10, MaxAverage = 60;

    /// <summary>The frame rates in the latest frames, the oldest first.</summary>
    readonly Queue<int> latestRates = new();
    Label rateLabel = null!;    // assigned by Build

    /// <summary>The frame time in seconds, smoothed over the last frames. 0 before the first frame.</summary>
    float smoothedFrameTime;

    int sumOfRates;

    public static FPSDisplay Build(SceneObject parent)
    {
        var root = new SceneObject("FPS", parent) { X = 76f, Y = 70f };
        FPSDisplay display = root.AddComponent<FPSDisplay>();
        display.rateLabel = root.AddComponent<Label>();
        display.rateLabel.Style = new TextStyle(15f, Color.White) { Outline = 3f };
        return display;
    }

    public void ShowOrHide(bool show)
    {
        ResetAverage();
        Object.SetActive(show);
    }

    public void ResetAverage()
    {
        latestRates.Clear();
        sumOfRates = 0;
    }

    protected override void OnFrame()
    {
        const float smoothing = 0.1f;
        const int framesBetweenUpdates = 10;

        bool isFirstFrame = smoothedFrameTime == 0f;
        smoothedFrameTime = isFirstFrame ? FrameTime : smoothedFrameTime + (FrameTime - smoothedFrameTime) * smoothing;
        if (smoothedFrameTime <= 0f || !GameManager.HasGameBegun)
            return;

        int currentRate = (int)MathF.Round(1f / smoothedFrameTime);
        if (latestRates.Count > MaxSamples)
            sumOfRates -= latestRates.Dequeue();
        latestRates.Enqueue(currentRate);
        sumOfRates += currentRate;

        bool isFirstRate = latestRates.Count == 1;
        int averageRate = isFirstRate ? currentRate : Math.Clamp(sumOfRates / latestRates.Count, MinAverage, MaxAverage);
        if (World.EveryFrames(framesBetweenUpdates))
            rateLabel.Text = $"Cur: {currentRate}, Avg: {averageRate} fps";
    }
}
