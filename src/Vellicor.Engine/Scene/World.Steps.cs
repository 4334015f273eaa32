using static Vellicor.Engine.Component;

namespace Vellicor.Engine;

public sealed partial class World
{
    readonly List<Component> frameSteps = [], fixedSteps = [], lateSteps = [];
    readonly List<SceneObject> destroyed = [];

    /// <summary>Frames from one look for changed settings to the next.</summary>
    const int SettingsInterval = 60;

    /// <summary>
    /// Lives through one frame: what other threads posted, fixed steps, frame steps, routines and delayed calls,
    /// late steps, then the destroyed objects leave the scene.
    /// </summary>
    public void Step(float frameTime)
    {
        current = this;
        BeginFrame(frameTime);
        for (int waiting = postedActions.Count; waiting > 0 && postedActions.TryDequeue(out Action? action); waiting--)
            RunGuarded(action, run);
        while (NextFixedStep())
            RunSteps(fixedSteps, stepFixed);
        EndFixedSteps();
        RunSteps(frameSteps, stepFrame);
        ResumeRoutines();
        RunDelayedCalls();
        RunSteps(lateSteps, stepLate);
        RemoveDestroyed();
        EndTouches();
        if (EveryFrames(SettingsInterval) && !Settings.IsWriting)
            Settings.Save();
    }

    internal void AddToCallbackLists(Component component)
    {
        if (component.NeededCallbacks.HasFlag(Callbacks.Frame)) frameSteps.Add(component);
        if (component.NeededCallbacks.HasFlag(Callbacks.Fixed)) fixedSteps.Add(component);
        if (component.NeededCallbacks.HasFlag(Callbacks.Late)) lateSteps.Add(component);
    }

    internal void RemoveAtFrameEnd(SceneObject thing) => destroyed.Add(thing);

    void RunSteps(List<Component> components, Action<Component> step)
    {
        // Components that are added meanwhile take their first step in this round.
        for (int i = 0; i < components.Count; i++)
            RunGuarded(components[i], step);
    }

    void RemoveDestroyed()
    {
        if (destroyed.Count == 0)
            return;
        foreach (SceneObject thing in destroyed)
            thing.LeaveParent();
        destroyed.Clear();
        frameSteps.RemoveAll(gone);
        fixedSteps.RemoveAll(gone);
        lateSteps.RemoveAll(gone);
    }

    static readonly Action<Action> run = action => action();
    static readonly Action<Component>
        stepFixed = component => component.InvokeCallback(Callbacks.Fixed),
        stepFrame = component => component.InvokeCallback(Callbacks.Frame),
        stepLate = component => component.InvokeCallback(Callbacks.Late);
    static readonly Predicate<Component> gone = component => component.Object.IsDestroyed;
}
