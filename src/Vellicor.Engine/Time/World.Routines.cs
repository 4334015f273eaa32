using System.Collections;

namespace Vellicor.Engine;

public sealed partial class World
{
    readonly List<Routine> routines = [];
    readonly List<DelayedCall> delayedCalls = [];

    internal Routine StartRoutine(IEnumerator steps, Component owner)
    {
        var routine = new Routine(steps, owner);
        if (!owner.Object.IsActive)
        {
            Log.Warning($"{owner.Object.Name} is not active and can't run {steps.GetType().Name}.");
            routine.Stop();
            return routine;
        }
        routine.Resume(frameTime: 0f);
        if (routine.IsRunning)
            routines.Add(routine);
        return routine;
    }

    internal void StopRoutines(Component owner)
    {
        for (int i = 0; i < routines.Count; i++)
            if (routines[i].Owner == owner)
                routines[i].Stop();
    }

    internal DelayedCall CallAfter(float seconds, Action call, Component owner)
    {
        var waiting = new DelayedCall(owner, call, seconds) { Since = FrameCount };
        delayedCalls.Add(waiting);
        return waiting;
    }

    internal void CancelDelayedCalls(Component owner, Action? call)
    {
        for (int i = 0; i < delayedCalls.Count; i++)
            if (delayedCalls[i].Owner == owner && (call is null || delayedCalls[i].Call == call))
                delayedCalls[i].Cancel();
    }

    void ResumeRoutines()
    {
        // A routine started meanwhile has had its first part already and goes on in the next frame.
        int count = routines.Count;
        for (int i = 0; i < count; i++)
            if (routines[i].IsRunning)
                RunGuarded(routines[i], resume);
        routines.RemoveAll(ended);
    }

    void RunDelayedCalls()
    {
        int count = delayedCalls.Count;
        for (int i = 0; i < count; i++)
        {
            DelayedCall waiting = delayedCalls[i];
            if (!waiting.IsWaiting || waiting.Since == FrameCount || (waiting.Left -= FrameTime) > 0f)
                continue;
            waiting.Cancel();
            RunGuarded(waiting.Call, run);
        }
        delayedCalls.RemoveAll(over);
    }

    /// <summary>One that fails is over.</summary>
    static readonly Action<Routine> resume = routine =>
    {
        bool hasFailed = true;
        try
        {
            routine.Resume(Current.FrameTime);
            hasFailed = false;
        }
        finally
        {
            if (hasFailed)
                routine.Stop();
        }
    };

    static readonly Predicate<Routine> ended = routine => !routine.IsRunning;
    static readonly Predicate<DelayedCall> over = call => !call.IsWaiting;
}
