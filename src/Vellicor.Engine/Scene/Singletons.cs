using System.Reflection;

namespace Vellicor.Engine;

/// <summary>A plain object that exists once in each world, made at its first use.</summary>
public abstract class Singleton<T> : IDisposable where T : Singleton<T>
{
    public static T Instance => World.Current.GetSlot<T>() ?? Create();

    /// <summary>Forgets the instance; the next use makes a new one.</summary>
    public virtual void Dispose() => World.Current.GetSlot<T>() = null;

    static T Create()
    {
        var made = (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;
        World.Current.GetSlot<T>() = made;
        return made;
    }
}

/// <summary>
/// A component that exists once in each world: the living one, one that stands in the scene, one that its own static
/// <c>Build</c> makes, or a new one on an empty object.
/// </summary>
public abstract class SingletonMono<T> : Component where T : SingletonMono<T>
{
    static readonly Func<SceneObject>? build = typeof(T)
        .GetMethod("Build", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic, [])?.CreateDelegate<Func<SceneObject>>();

    public static T Instance
    {
        get
        {
            World world = World.Current;
            T? living = world.GetSlot<T>();
            return living is not null && !living.Object.IsDestroyed ? living : FindOrMake(world);
        }
    }

    internal override void RegisterInstance()
    {
        if (!World.GetSlot<T>().Exists())
            World.GetSlot<T>() = (T)this;
    }

    static T FindOrMake(World world)
    {
        // Only one that was added while the last one lived can stand in the scene unknown.
        if (world.GetSlot<T>() is not null && Find(world) is { } found)
            return found;
        SceneObject holder = build?.Invoke() ?? new SceneObject($"(singleton) {typeof(T).Name}", world.Root);
        if (!world.GetSlot<T>().Exists())
            holder.AddComponent((Component)Activator.CreateInstance(typeof(T), nonPublic: true)!);
        return world.GetSlot<T>()!;
    }

    static T? Find(World world)
    {
        T? first = null;
        foreach (T standing in world.Root.GetComponentsInChildren<T>())
        {
            if (first is not null)
            {
                Log.Error($"[Singleton] More than one {typeof(T).Name} in the scene; the first is used.");
                break;
            }
            first = standing;
        }
        return first is null ? null : world.GetSlot<T>() = first;
    }
}

/// <summary>The same for a manager or window of the game scene. A world has only that one scene.</summary>
public abstract class SingletonMono_Destroyable<T> : SingletonMono<T> where T : SingletonMono_Destroyable<T>;
