using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Vellicor.Engine;

/// <summary>Adds behaviour or looks to a scene object. Derived classes override the callbacks that they need. The world only calls overridden ones.</summary>
public abstract class Component
{
    static readonly ConcurrentDictionary<Type, Callbacks> callbacksByType = new();

    bool hasStarted;

    /// <summary>The scene object that carries this component.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public World World => Object.World;

    /// <summary>Whether the component gets frame, fixed-step and late callbacks. A disabled component is still drawn and touched.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Length of the current frame in seconds.</summary>
    protected float FrameTime => World.FrameTime;

    /// <summary>Length of the current frame in seconds, but at most a second. For time-outs, which must not run while the computer sleeps.</summary>
    protected float CappedFrameTime => World.CappedFrameTime;

    /// <summary>Called once, when the component is added to its object.</summary>
    protected virtual void OnCreate() { }

    /// <summary>Called once, before the first frame or fixed step in which the object is active.</summary>
    protected virtual void OnStart() { }

    /// <summary>Called in each frame, after the fixed steps and before the routines.</summary>
    protected virtual void OnFrame() { }

    /// <summary>Called in each fixed step. A frame may have none or several of them.</summary>
    protected virtual void OnFixedStep() { }

    /// <summary>Called in each frame, after the frame callbacks and routines of all components.</summary>
    protected virtual void OnLateFrame() { }

    /// <summary>Called when an inactive object becomes active. An object that is created active doesn't get this call.</summary>
    protected virtual void OnActivate() { }

    /// <summary>Called when an active object becomes inactive or is destroyed.</summary>
    protected virtual void OnDeactivate() { }

    /// <summary>Called once, when the object is destroyed.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>Starts a routine and runs its first part at once. The routine stops when the object becomes inactive or is destroyed.</summary>
    protected internal Routine StartRoutine(IEnumerator steps) => World.StartRoutine(steps, this);

    public void StopRoutines() => World.StopRoutines(this);

    /// <summary>Calls a method after some seconds, even if the object is inactive by then. Destroying the object cancels the call.</summary>
    protected internal DelayedCall CallAfter(float seconds, Action method) => World.CallAfter(seconds, method, this);

    /// <summary>Cancels the delayed calls of this component: those of the given method, or all of them when it is null.</summary>
    public void CancelDelayedCalls(Action? method = null) => World.CancelDelayedCalls(this, method);

    /// <summary>The callbacks that the component's class overrides.</summary>
    internal Callbacks NeededCallbacks { get; private set; }

    /// <summary>Prepares a component that has just been added to its object.</summary>
    internal void Initialize()
    {
        NeededCallbacks = callbacksByType.GetOrAdd(GetType(), GetNeededCallbacks);
        RegisterInstance();
        OnCreate();
        if (NeededCallbacks != Callbacks.None)
            World.AddToCallbackLists(this);
    }

    /// <summary>Singletons override this to register themselves in their world, before <see cref="OnCreate"/> runs.</summary>
    internal virtual void RegisterInstance() { }

    internal void HandleActiveChanged(bool isActive)
    {
        if (isActive)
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

    /// <summary>Calls one of the overridden callbacks, and <see cref="OnStart"/> before the very first.</summary>
    internal void InvokeCallback(Callbacks callback)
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
        switch (callback)
        {
            case Callbacks.Frame: OnFrame(); break;
            case Callbacks.FixedStep: OnFixedStep(); break;
            case Callbacks.LateFrame: OnLateFrame(); break;
        }
    }

    static Callbacks GetNeededCallbacks(Type type)
    {
        Callbacks callbacks = Callbacks.None;
        if (IsOverridden(type, nameof(OnFrame)))
            callbacks |= Callbacks.Frame;
        if (IsOverridden(type, nameof(OnFixedStep)))
            callbacks |= Callbacks.FixedStep;
        if (IsOverridden(type, nameof(OnLateFrame)))
            callbacks |= Callbacks.LateFrame;

        // OnStart is called just before the first of the other callbacks. So a class that overrides only OnStart gets OnFrame as well, although its OnFrame is
        // empty.
        const Callbacks callbackThatLeadsToOnStart = Callbacks.Frame;
        bool overridesOnlyOnStart = callbacks == Callbacks.None && IsOverridden(type, nameof(OnStart));
        return overridesOnlyOnStart ? callbackThatLeadsToOnStart : callbacks;
    }

    static bool IsOverridden(Type type, string methodName)
    {
        MethodInfo method = type.GetMethod(methodName, BindingFlags.Instance | BindingFlags.NonPublic)!;
        return method.DeclaringType != typeof(Component);
    }

    [Flags]
    internal enum Callbacks { None = 0, Frame = 1, FixedStep = 2, LateFrame = 4 }
}
