namespace Vellicor.Game;

/// <summary>Writes how many pictures a second are shown, once the game has begun.</summary>
public sealed class FPSDisplay : Component
{
    const int MaxSamples = 1000;
    const int MinAverage = 10, MaxAverage = 60;

    readonly Queue<int> avgList = new();
    Label label = null!;    // bound by Build
    float deltaTime;
    int sum;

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
        sum = 0;
    }

    protected override void OnFrame()
    {
        deltaTime += (FrameTime - deltaTime) * 0.1f;
        if (deltaTime <= 0f || !GameManager.inited)
            return;
        int current = (int)MathF.Round(1f / deltaTime);
        if (avgList.Count > MaxSamples)
            sum -= avgList.Dequeue();
        avgList.Enqueue(current);
        sum += current;
        int average = avgList.Count < 2 ? current : Math.Clamp(sum / avgList.Count, MinAverage, MaxAverage);
        if (World.EveryFrames(10))
            label.Text = $"Cur: {current}, Avg: {average} fps";
    }
}
