using System.Collections.Concurrent;
using System.Reflection;

namespace Vellicor.Engine;

/// <summary>
/// Owns everything that changes while a game runs: scene, clocks, random sources, settings, services and singletons. Several worlds can exist in one
/// process; each thread works in one of them at a time.
/// </summary>
public sealed partial class World : IDisposable
{
    [ThreadStatic] static World? current;

    /// <summary>The thread's world before this one was created. It becomes current again when this one is disposed.</summary>
    readonly World? previousWorld;

    /// <summary>Actions that other threads want to run in this world.</summary>
    readonly ConcurrentQueue<Action> postedActions = new();

    /// <summary>Creates a world and makes it the current one of this thread.</summary>
    /// <param name="assemblies">The assemblies whose registered templates, windows and start-up steps belong to this world.</param>
    public World(params Assembly[] assemblies)
    {
        previousWorld = current;
        current = this;
        Registry = MethodRegistry.GetFor(assemblies);
        Root = new SceneObject("Root");
        SetDefaultServices();
    }

    /// <summary>The world in which the calling thread works.</summary>
    public static World Current => current ?? throw new InvalidOperationException("This thread has no current world.");

    public static bool HasCurrent => current is not null;

    /// <summary>The templates, windows and start-up steps that methods register by attribute.</summary>
    public MethodRegistry Registry { get; }

    /// <summary>The top of the scene. It stands for the canvas of 720 × 1280 units, and only what is below it is drawn.</summary>
    public SceneObject Root { get; }

    /// <summary>Small values that are kept between two runs of the program.</summary>
    public Settings Settings { get; init; } = new();

    /// <summary>Makes this the world in which the calling thread works.</summary>
    public void MakeCurrent() => current = this;

    /// <summary>Runs an action at the start of the next frame. This is the only method that other threads may call.</summary>
    public void RunInNextFrame(Action action) => postedActions.Enqueue(action);

    public void Dispose()
    {
        current = this;
        Settings.Save();
        Root.Destroy();
        RemoveDestroyedObjects();
        foreach (object? slot in slots)
            (slot as IDisposable)?.Dispose();
        current = previousWorld;
    }
}
