using System.Collections;

namespace Vellicor.Engine;

public sealed partial class World
{
    readonly List<Routine> routines = [];
    readonly List<DelayedCall> delayed = [];

    internal Routine Start(IEnumerator steps, Component owner)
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

    internal DelayedCall CallLater(float seconds, Action call, Component owner)
    {
        var waiting = new DelayedCall(owner, call, seconds) { Since = Frame };
        delayed.Add(waiting);
        return waiting;
    }

    internal void CancelDelayed(Component owner, Action? call)
    {
        for (int i = 0; i < delayed.Count; i++)
            if (delayed[i].Owner == owner && (call is null || delayed[i].Call == call))
                delayed[i].Cancel();
    }

    void ResumeRoutines()
    {
        // A routine started meanwhile has had its first part already and goes on in the next frame.
        int count = routines.Count;
        for (int i = 0; i < count; i++)
            if (routines[i].IsRunning)
                Try(routines[i], resume);
        routines.RemoveAll(ended);
    }

    void RunDelayed()
    {
        int count = delayed.Count;
        for (int i = 0; i < count; i++)
        {
            DelayedCall waiting = delayed[i];
            if (!waiting.IsWaiting || waiting.Since == Frame || (waiting.Left -= FrameTime) > 0f)
                continue;
            waiting.Cancel();
            Try(waiting.Call, run);
        }
        delayed.RemoveAll(over);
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
