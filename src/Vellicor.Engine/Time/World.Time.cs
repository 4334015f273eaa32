namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>
    /// In one frame, fixed steps make up for at most this many seconds of elapsed time. If the previous frame took longer than this, the limit rises, up to
    /// <see cref="MaxCatchUpTime"/>. Without a limit, a slow computer would fall further behind with each frame.
    /// </summary>
    const float MinCatchUpTime = 0.25f;

    /// <summary>
    /// The most seconds for which a frame runs fixed steps if the previous frame was long, too. Some systems draw a covered window only once a
    /// second, and battles in it still go on at full speed.
    /// </summary>
    const float MaxCatchUpTime = 1.5f;

    /// <summary>
    /// The most seconds of a frame that count for time-outs. If a frame takes longer, the computer was probably asleep, and no answer of a server
    /// could arrive.
    /// </summary>
    const float MaxTimeoutStep = 1f;

    /// <summary>
    /// The part of a fixed step's time that must have passed before the step runs. It is slightly below 1, so that rounding errors don't delay the step by a
    /// frame.
    /// </summary>
    const double RatioCountedAsWholeStep = 0.9999;

    /// <summary>Sum of all frame times, in seconds.</summary>
    double elapsedSeconds;

    /// <summary>Seconds that have passed and that no fixed step has covered yet.</summary>
    double pendingStepTime;

    /// <summary>The frame in which the current or latest fixed step runs.</summary>
    long frameOfFixedStep;

    /// <summary>The frame in which the fixed step before that of <see cref="frameOfFixedStep"/> ran.</summary>
    long frameOfPreviousFixedStep;

    bool isInFixedStep;

    /// <summary>Number of the current frame. The first one is 1.</summary>
    public long FrameCount { get; private set; }

    /// <summary>Length of the current frame in seconds.</summary>
    public float FrameTime { get; private set; }

    /// <summary>Length of the current frame in seconds, but at most a second. For time-outs, which must not run while the computer sleeps.</summary>
    public float CappedFrameTime => Math.Min(FrameTime, MaxTimeoutStep);

    /// <summary>Length of a fixed step in seconds. The frame-rate option of the game sets it.</summary>
    public float FixedStepTime { get; set; } = 1f / 30f;

    /// <summary>Seconds to advance by: the length of a fixed step while one runs, otherwise the length of the frame.</summary>
    public float DeltaTime => isInFixedStep ? FixedStepTime : FrameTime;

    /// <summary>The sum of all frame times. A very long frame counts in full, although the game skips some fixed steps after it.</summary>
    public TimeSpan ElapsedTime => TimeSpan.FromSeconds(elapsedSeconds);

    /// <summary>
    /// How much of the time from the latest fixed step to the next one has passed, 0 to 1. Moving things are drawn between their previous and their current
    /// position.
    /// </summary>
    public float InterpolationRatio => (float)(pendingStepTime / FixedStepTime);

    /// <summary>
    /// For work that is done only once in a number of frames: whether it is due now. If some frames had no fixed step, the next fixed step also does the work
    /// that was due in them.
    /// </summary>
    /// <param name="interval">Number of frames from one time to the next.</param>
    public bool EveryFrames(int interval) => isInFixedStep
        ? frameOfPreviousFixedStep / interval != frameOfFixedStep / interval
        : FrameCount % interval == 0;

    void BeginFrame(float frameTime)
    {
        AddPendingStepTime(frameTime, previousFrameTime: FrameTime);
        FrameCount++;
        FrameTime = frameTime;
        elapsedSeconds += frameTime;
    }

    /// <summary>
    /// Adds the time of a frame to the time for which the game still has to run fixed steps. Of a single very long frame, only a part is added, so
    /// that the game doesn't race to catch up. If all frames are long, more is added, so that the game doesn't slow down.
    /// </summary>
    void AddPendingStepTime(float frameTime, float previousFrameTime)
    {
        bool wasPreviousFrameLong = previousFrameTime > MinCatchUpTime;
        float catchUpTime = wasPreviousFrameLong ? Math.Min(previousFrameTime, MaxCatchUpTime) : MinCatchUpTime;
        float maxPendingTime = Math.Max(catchUpTime, FixedStepTime);
        pendingStepTime = Math.Min(pendingStepTime + frameTime, maxPendingTime);
    }

    /// <summary>Begins the next fixed step of this frame, or returns false if none is due.</summary>
    bool TryBeginFixedStep()
    {
        bool isTooEarly = pendingStepTime < FixedStepTime * RatioCountedAsWholeStep;
        if (isTooEarly)
            return false;

        pendingStepTime = Math.Max(0.0, pendingStepTime - FixedStepTime);
        isInFixedStep = true;
        RememberFramesOfFixedSteps();
        return true;
    }

    /// <summary>Remembers in which frames the current and the previous fixed step run. <see cref="EveryFrames"/> compares the two.</summary>
    void RememberFramesOfFixedSteps()
    {
        frameOfPreviousFixedStep = frameOfFixedStep;
        frameOfFixedStep = FrameCount;
    }

    void EndFixedSteps() => isInFixedStep = false;
}
