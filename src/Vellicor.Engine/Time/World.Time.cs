namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>What a frame makes up for at most, so that a slow machine doesn't fall ever further behind.</summary>
    const float CatchUpLimit = 0.25f;

    /// <summary>
    /// Some systems show a covered window one picture a second. When frames come like that, one after another, each makes up for so much:
    /// behind other windows the heroes fight on as fast as before them.
    /// </summary>
    const float SlowestPace = 1.5f;

    /// <summary>A frame that takes longer has slept.</summary>
    const float LongestMoment = 1f;

    double owed, lived;
    long frameOfPreviousStep, frameOfThisStep;
    bool inFixedStep;

    /// <summary>Number of the frame, counted from 1.</summary>
    public long FrameCount { get; private set; }

    /// <summary>Length of this frame in seconds.</summary>
    public float FrameTime { get; private set; }

    /// <summary>The same for whoever waits for an answer from outside. While the machine sleeps, no answer can come: that counts as a moment.</summary>
    public float CappedFrameTime => Math.Min(FrameTime, LongestMoment);

    /// <summary>Length of a fixed step in seconds; the frame-rate option sets it.</summary>
    public float FixedStepTime { get; set; } = 1f / 30f;

    /// <summary>The fixed step's length while one runs, the frame's length everywhere else.</summary>
    public float DeltaTime => inFixedStep ? FixedStepTime : FrameTime;

    /// <summary>The sum of all frames, whole: what a long frame fails to make up for counts here too.</summary>
    public TimeSpan ElapsedTime => TimeSpan.FromSeconds(lived);

    /// <summary>How far the picture lies between the last fixed step and the next, 0 to 1.</summary>
    public float InterpolationRatio => (float)(owed / FixedStepTime);

    /// <summary>
    /// True once in n frames, in a fixed step as well as in a frame's own, whatever the two rates are: for work that the rules do
    /// "when the frame counter is a multiple of n".
    /// </summary>
    public bool EveryFrames(int n) => inFixedStep ? frameOfPreviousStep / n != frameOfThisStep / n : FrameCount % n == 0;

    void BeginFrame(float frameTime)
    {
        FrameCount++;
        float pace = Math.Clamp(FrameTime, CatchUpLimit, SlowestPace);    // of the frame before
        FrameTime = frameTime;
        lived += frameTime;
        owed = Math.Min(owed + frameTime, Math.Max(pace, FixedStepTime));
    }

    bool NextFixedStep()
    {
        // A frame of exactly one step must give one step, whatever the last digits say.
        if (owed < FixedStepTime * 0.9999)
            return false;
        owed = Math.Max(0.0, owed - FixedStepTime);
        inFixedStep = true;
        frameOfPreviousStep = frameOfThisStep;
        frameOfThisStep = FrameCount;
        return true;
    }

    void EndFixedSteps() => inFixedStep = false;
}
