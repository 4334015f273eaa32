/*
 * Runs the routines and delayed calls of components, each kept in a list in the order of starting.
 * Stopping or cancelling only marks an entry, and the pass over its list skips marked entries and
 * removes them at its end. Code that runs during a pass may therefore start, stop or cancel others
 * without shifting the indexes of the loop.
 */
using System.Collections;

namespace Vellicor.Engine;

public sealed partial class World
{
    // These delegates are created only once, so that calling them in each frame allocates no memory.
    static readonly Action<Routine> resume = ResumeOrStop;
    static readonly Predicate<Routine> hasEnded = routine => !routine.IsRunning;
    static readonly Predicate<DelayedCall> hasStoppedWaiting = delayedCall => !delayedCall.IsWaiting;

    readonly List<Routine> routines = [];
    readonly List<DelayedCall> delayedCalls = [];

    internal Routine StartRoutine(IEnumerator method, Component owner)
    {
        var routine = new Routine(method, owner);
        if (!owner.Object.IsActive)
        {
            Log.Warning($"{owner.Object.Name} is not active and can't run {method.GetType().Name}.");
            routine.Stop();
            return routine;
        }

        // The first part runs at once, within the caller's call, and an exception in it reaches
        // the caller. A method that ends without waiting never enters the list.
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

    internal DelayedCall CallAfter(float seconds, Action method, Component owner)
    {
        var delayedCall = new DelayedCall(owner, method, seconds, startFrame: FrameCount);
        delayedCalls.Add(delayedCall);
        return delayedCall;
    }

    internal void CancelDelayedCalls(Component owner, Action? method)
    {
        for (int i = 0; i < delayedCalls.Count; i++)
        {
            DelayedCall delayedCall = delayedCalls[i];
            // Delegates are equal if they have the same target and method, so a newly created
            // delegate also finds its call. Null cancels all calls of the owner.
            if (delayedCall.Owner == owner && (method is null || delayedCall.Method == method))
                delayedCall.Cancel();
        }
    }

    void ResumeRoutines()
    {
        // Only routines that exist now are resumed. New ones that they start have already run their first part, and continue in the next frame.
        int count = routines.Count;
        for (int i = 0; i < count; i++)
            if (routines[i].IsRunning)
                RunGuarded(routines[i], resume);
        routines.RemoveAll(hasEnded);
    }

    /// <summary>Resumes a routine. If it throws an exception, it stops for good.</summary>
    static void ResumeOrStop(Routine routine)
    {
        // There is no catch, so the exception still reaches the caller after the routine is
        // stopped.
        bool hasSucceeded = false;
        try
        {
            routine.Resume(Current.FrameTime);
            hasSucceeded = true;
        }
        finally
        {
            if (!hasSucceeded)
                routine.Stop();
        }
    }

    void RunDelayedCalls()
    {
        int count = delayedCalls.Count;
        for (int i = 0; i < count; i++)
        {
            DelayedCall delayedCall = delayedCalls[i];
            // With 0.05 seconds requested in frame 10 and frames of 0.02, 0.03 remain after frame
            // 11 and 0.01 after frame 12; the method runs in frame 13. Zero seconds means frame
            // 11.
            bool hasBegunInThisFrame = delayedCall.StartFrame == FrameCount;
            if (!delayedCall.IsWaiting || hasBegunInThisFrame)
                continue;

            delayedCall.RemainingSeconds -= FrameTime;
            if (delayedCall.RemainingSeconds > 0f)
                continue;
            // Cleared before the call, so the method already sees its own call as finished.
            delayedCall.IsWaiting = false;
            RunGuarded(delayedCall.Method, invokeAction);
        }
        delayedCalls.RemoveAll(hasStoppedWaiting);
    }
}
