using static Vellicor.Engine.Component;

namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>Number of frames after which changed settings are saved.</summary>
    const int SettingsInterval = 60;

    // These delegates are created only once, so that calling them in each frame allocates no memory.
    static readonly Action<Action> invokeAction = action => action();
    static readonly Action<Component> invokeFrame = component => component.InvokeCallback(Callbacks.Frame);
    static readonly Action<Component> invokeFixedStep = component => component.InvokeCallback(Callbacks.FixedStep);
    static readonly Action<Component> invokeLateFrame = component => component.InvokeCallback(Callbacks.LateFrame);
    static readonly Predicate<Component> isDestroyed = component => component.Object.IsDestroyed;

    // The components that override OnFrame, OnFixedStep and OnLateFrame, each list in the order in which they were added.
    readonly List<Component> frameComponents = [];
    readonly List<Component> fixedStepComponents = [];
    readonly List<Component> lateFrameComponents = [];

    /// <summary>Objects that were destroyed in this frame and still have to leave their parents.</summary>
    readonly List<SceneObject> destroyedObjects = [];

    /// <summary>
    /// Runs one frame: actions from other threads, fixed steps, frame callbacks, routines, delayed calls, late callbacks, removal of destroyed
    /// objects.
    /// </summary>
    /// <param name="frameTime">Seconds since the previous frame.</param>
    public void Step(float frameTime)
    {
        current = this;
        BeginFrame(frameTime);
        RunPostedActions();

        while (TryBeginFixedStep())
            InvokeCallbacks(fixedStepComponents, invokeFixedStep);
        EndFixedSteps();

        InvokeCallbacks(frameComponents, invokeFrame);
        ResumeRoutines();
        RunDelayedCalls();
        InvokeCallbacks(lateFrameComponents, invokeLateFrame);

        RemoveDestroyedObjects();
        ResetFrameInput();
        if (EveryFrames(SettingsInterval) && !Settings.IsWriting)
            Settings.Save();
    }

    internal void AddToCallbackLists(Component component)
    {
        if (component.NeededCallbacks.HasFlag(Callbacks.Frame))
            frameComponents.Add(component);
        if (component.NeededCallbacks.HasFlag(Callbacks.FixedStep))
            fixedStepComponents.Add(component);
        if (component.NeededCallbacks.HasFlag(Callbacks.LateFrame))
            lateFrameComponents.Add(component);
    }

    internal void RemoveAtFrameEnd(SceneObject destroyedObject) => destroyedObjects.Add(destroyedObject);

    /// <summary>Runs the actions that were waiting when the frame began. Those that they post themselves wait for the next frame.</summary>
    void RunPostedActions()
    {
        int waitingCount = postedActions.Count;
        for (int i = 0; i < waitingCount && postedActions.TryDequeue(out Action? action); i++)
            RunGuarded(action, invokeAction);
    }

    void InvokeCallbacks(List<Component> components, Action<Component> callback)
    {
        // This loop doesn't use foreach, because callbacks may add components, and foreach would then throw an exception. New components get their first
        // callback in the same round.
        for (int i = 0; i < components.Count; i++)
            RunGuarded(components[i], callback);
    }

    void RemoveDestroyedObjects()
    {
        if (destroyedObjects.Count == 0)
            return;
        foreach (SceneObject destroyedObject in destroyedObjects)
            destroyedObject.LeaveParent();
        destroyedObjects.Clear();

        frameComponents.RemoveAll(isDestroyed);
        fixedStepComponents.RemoveAll(isDestroyed);
        lateFrameComponents.RemoveAll(isDestroyed);
    }
}
