using System.Collections.Concurrent;
using System.Reflection;

namespace Vellicor.Engine;

/// <summary>
/// Everything that changes while a game runs: its scene, clocks, chance, settings, services and singletons.
/// Several worlds live side by side; each thread works in the one that it entered last.
/// </summary>
public sealed partial class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly World? outer;
    readonly ConcurrentQueue<Action> postedActions = new();
    object?[] slots = new object?[64];

    /// <summary>Makes a world and enters it.</summary>
    /// <param name="rooms">The assemblies whose templates, windows and start-up steps belong to this world.</param>
    public World(params Assembly[] rooms)
    {
        outer = current;
        current = this;
        Registry = MethodRegistry.GetFor(rooms);
        Root = new SceneObject("Root");
        SetDefaultServices();
    }

    /// <summary>The world in which this thread works.</summary>
    public static World Current => current ?? throw new InvalidOperationException("This thread has not entered a world.");

    public static bool HasCurrent => current is not null;

    /// <summary>What the rooms added by attribute: templates, windows, start-up steps.</summary>
    public MethodRegistry Registry { get; }

    /// <summary>The canvas of 720 × 1280 units; all that is drawn hangs below it.</summary>
    public SceneObject Root { get; }

    /// <summary>Makes this the world of the calling thread.</summary>
    public void MakeCurrent() => current = this;

    /// <summary>Runs an action in the next frame. The only door for other threads.</summary>
    public void RunInNextFrame(Action action) => postedActions.Enqueue(action);

    /// <summary>The one state object of its type in this world; for class-wide members of the rules.</summary>
    public T GetSharedState<T>() where T : class, new() => GetSlot<T>() ??= new T();

    /// <summary>The service that this world was given for an interface.</summary>
    public T GetService<T>() where T : class =>
        GetSlot<T>() ?? throw new InvalidOperationException($"This world has no {typeof(T).Name}.");

    public void SetService<T>(T service) where T : class => GetSlot<T>() = service;

    /// <summary>A world needs nothing from outside; a window or a test replaces what it has better.</summary>
    void SetDefaultServices()
    {
        var desktop = new HeadlessDesktop();
        var images = new PlaceholderImages();
        SetService<IClipboard>(desktop);
        SetService<IBrowser>(desktop);
        SetService<IMachine>(desktop);
        SetService<IWindow>(desktop);
        SetService<IImageSource>(images);
        SetService<ITextMeasure>(images);
        SetService<ISounds>(new SilentSounds());
    }

    /// <summary>Small values that outlive the program.</summary>
    public Settings Settings { get; init; } = new();

    /// <summary>The place of a type's one object. A number per type makes this an array access.</summary>
    internal ref T? GetSlot<T>() where T : class
    {
        int number = SlotNumber<T>.Value;
        if (number >= slots.Length)
            Array.Resize(ref slots, Math.Max(number + 1, slots.Length * 2));
        return ref System.Runtime.CompilerServices.Unsafe.As<object?, T?>(ref slots[number]);
    }

    public void Dispose()
    {
        current = this;
        Settings.Save();
        Root.Destroy();
        RemoveDestroyed();
        foreach (object? held in slots)
            (held as IDisposable)?.Dispose();
        current = outer;
    }

    static class SlotNumber
    {
        static int last = -1;
        public static int Next() => Interlocked.Increment(ref last);
    }

    static class SlotNumber<T>
    {
        public static readonly int Value = SlotNumber.Next();
    }
}
