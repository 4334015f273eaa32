namespace Vellicor.Game;

/// <summary>Shows the current and the average frame rate on the screen.</summary>
public sealed class FPSDisplay : Component
{
    /// <summary>The number of frames that the average is made of.</summary>
    const int MaxSamples = 1000;

    /// <summary>The range in which the average is shown.</summary>
    const int MinAverage = 10, MaxAverage = 60;

    /// <summary>The frame rates of the last frames, the oldest first.</summary>
    readonly Queue<int> avgList = new();
    Label label = null!;    // assigned by Build

    /// <summary>The frame time in seconds, smoothed over the last frames.</summary>
    float deltaTime;

    /// <summary>The sum of all values in avgList.</summary>
    int sumOfRates;

    public static FPSDisplay Build(SceneObject parent)
    {
        var root = new SceneObject("FPS", parent) { X = 76f, Y = 70f };
        FPSDisplay display = root.AddComponent<FPSDisplay>();
        display.label = root.AddComponent<Label>();
        display.label.Style = new TextStyle(15f, Color.White) { Outline = 3f };
        return display;
    }

    public void SetShow(bool show)
    {
        ResetFPS();
        Object.SetActive(show);
    }

    public void ResetFPS()
    {
        avgList.Clear();
        sumOfRates = 0;
    }

    protected override void OnFrame()
    {
        const float smoothing = 0.1f;
        const int framesBetweenUpdates = 10;

        float previousSmoothedTime = deltaTime;
        float smoothedFrameTime = previousSmoothedTime + (FrameTime - previousSmoothedTime) * smoothing;
        deltaTime = smoothedFrameTime;
        if (smoothedFrameTime <= 0f || !GameManager.inited)
            return;

        Queue<int> latestRates = avgList;
        int currentRate = (int)MathF.Round(1f / smoothedFrameTime);
        if (latestRates.Count > MaxSamples)
            sumOfRates -= latestRates.Dequeue();
        latestRates.Enqueue(currentRate);
        sumOfRates += currentRate;

        bool isFirstFrame = latestRates.Count == 1;
        int averageRate = isFirstFrame ? currentRate : Math.Clamp(sumOfRates / latestRates.Count, MinAverage, MaxAverage);
        if (World.EveryFrames(framesBetweenUpdates))
            label.Text = $"Cur: {currentRate}, Avg: {averageRate} fps";
    }
}
