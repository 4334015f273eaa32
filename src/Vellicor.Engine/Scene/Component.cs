using System.Collections;
using System.Collections.Concurrent;

namespace Vellicor.Engine;

/// <summary>What a scene object does. The world calls only the steps that a class overrides.</summary>
public abstract class Component
{
    static readonly ConcurrentDictionary<Type, Callbacks> callbacksByType = new();
    bool hasStarted;

    public SceneObject Object { get; internal set; } = null!;
    public World World => Object.World;

    /// <summary>Switched off, a component gets no steps; it is still drawn and touched.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Length of the frame in seconds.</summary>
    protected float FrameTime => World.FrameTime;
    /// <summary>The same for whoever waits for an answer from outside: a machine's sleep counts as a moment.</summary>
    protected float CappedFrameTime => World.CappedFrameTime;

    /// <summary>Runs when the component is added.</summary>
    protected virtual void OnCreate() { }
    /// <summary>Runs once, before the first step in which the object is active.</summary>
    protected virtual void OnStart() { }
    protected virtual void OnFrame() { }
    protected virtual void OnFixedStep() { }
    /// <summary>Runs after the frame steps and routines of all components.</summary>
    protected virtual void OnLateFrame() { }
    protected virtual void OnActivate() { }
    protected virtual void OnDeactivate() { }
    protected virtual void OnDestroy() { }

    /// <summary>Starts a routine; its first part runs inside this call. It ends with this component, or when its object is switched off.</summary>
    protected internal Routine StartRoutine(IEnumerator steps) => World.StartRoutine(steps, this);

    /// <summary>Ends all routines that this component runs.</summary>
    public void StopRoutines() => World.StopRoutines(this);

    /// <summary>Calls a method after some seconds. The call survives switching the object off and ends with its destruction.</summary>
    protected internal DelayedCall CallAfter(float seconds, Action call) => World.CallAfter(seconds, call, this);

    /// <summary>Cancels all delayed calls of this component, or only those of one method.</summary>
    public void CancelDelayedCalls(Action? call = null) => World.CancelDelayedCalls(this, call);

    internal Callbacks NeededCallbacks { get; private set; }

    internal void Initialize()
    {
        NeededCallbacks = callbacksByType.GetOrAdd(GetType(), GetNeededCallbacks);
        RegisterInstance();
        OnCreate();
        if (NeededCallbacks != Callbacks.None)
            World.AddToCallbackLists(this);
    }

    /// <summary>Tells the world of a component that it keeps by its type.</summary>
    internal virtual void RegisterInstance() { }

    internal void HandleActiveChanged(bool active)
    {
        if (active)
        {
            OnActivate();
            return;
        }
        StopRoutines();
        OnDeactivate();
    }

    internal void HandleDestroyed(bool wasActive)
    {
        StopRoutines();
        CancelDelayedCalls();
        if (wasActive)
            OnDeactivate();
        OnDestroy();
    }

    internal void InvokeCallback(Callbacks step)
    {
        if (!Object.IsActive || !Enabled)
            return;
        if (!hasStarted)
        {
            hasStarted = true;
            OnStart();
            if (!Object.IsActive)
                return;
        }
        switch (step)
        {
            case Callbacks.Frame: OnFrame(); break;
            case Callbacks.Fixed: OnFixedStep(); break;
            case Callbacks.Late: OnLateFrame(); break;
        }
    }

    static Callbacks GetNeededCallbacks(Type type)
    {
        Callbacks steps = Callbacks.None;
        if (Overrides(type, nameof(OnFrame))) steps |= Callbacks.Frame;
        if (Overrides(type, nameof(OnFixedStep))) steps |= Callbacks.Fixed;
        if (Overrides(type, nameof(OnLateFrame))) steps |= Callbacks.Late;
        if (steps == Callbacks.None && Overrides(type, nameof(OnStart))) steps = Callbacks.Frame;
        return steps;
    }

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.DeclaringType != typeof(Component);

    [Flags]
    internal enum Callbacks { None = 0, Frame = 1, Fixed = 2, Late = 4 }
}
