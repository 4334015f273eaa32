using System.Collections;
using System.Collections.Concurrent;

namespace Vellicor.Engine;

/// <summary>What a scene object does. The world calls only the steps that a class overrides.</summary>
public abstract class Component
{
    static readonly ConcurrentDictionary<Type, Steps> stepsOfType = new();
    bool started;

    public SceneObject Object { get; internal set; } = null!;
    public World World => Object.World;

    /// <summary>Switched off, a component gets no steps; it is still drawn and touched.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Length of the frame in seconds.</summary>
    protected float FrameTime => World.FrameTime;
    /// <summary>The same for whoever waits for an answer from outside: a machine's sleep counts as a moment.</summary>
    protected float WaitingTime => World.WaitingTime;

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
    protected internal Routine Run(IEnumerator steps) => World.Start(steps, this);

    /// <summary>Ends all routines that this component runs.</summary>
    public void StopRoutines() => World.StopRoutines(this);

    /// <summary>Calls a method after some seconds. The call survives switching the object off and ends with its destruction.</summary>
    protected internal DelayedCall Delay(float seconds, Action call) => World.CallLater(seconds, call, this);

    /// <summary>Cancels all delayed calls of this component, or only those of one method.</summary>
    public void CancelDelayed(Action? call = null) => World.CancelDelayed(this, call);

    internal Steps Wanted { get; private set; }

    internal void Begin()
    {
        Wanted = stepsOfType.GetOrAdd(GetType(), StepsOf);
        Enter();
        OnCreate();
        if (Wanted != Steps.None)
            World.Enlist(this);
    }

    /// <summary>Tells the world of a component that it keeps by its type.</summary>
    internal virtual void Enter() { }

    internal void ActiveChanged(bool active)
    {
        if (active)
        {
            OnActivate();
            return;
        }
        StopRoutines();
        OnDeactivate();
    }

    internal void Finish(bool wasActive)
    {
        StopRoutines();
        CancelDelayed();
        if (wasActive)
            OnDeactivate();
        OnDestroy();
    }

    internal void Step(Steps step)
    {
        if (!Object.IsActive || !Enabled)
            return;
        if (!started)
        {
            started = true;
            OnStart();
            if (!Object.IsActive)
                return;
        }
        switch (step)
        {
            case Steps.Frame: OnFrame(); break;
            case Steps.Fixed: OnFixedStep(); break;
            case Steps.Late: OnLateFrame(); break;
        }
    }

    static Steps StepsOf(Type type)
    {
        Steps steps = Steps.None;
        if (Overrides(type, nameof(OnFrame))) steps |= Steps.Frame;
        if (Overrides(type, nameof(OnFixedStep))) steps |= Steps.Fixed;
        if (Overrides(type, nameof(OnLateFrame))) steps |= Steps.Late;
        if (steps == Steps.None && Overrides(type, nameof(OnStart))) steps = Steps.Frame;
        return steps;
    }

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.DeclaringType != typeof(Component);

    [Flags]
    internal enum Steps { None = 0, Frame = 1, Fixed = 2, Late = 4 }
}
