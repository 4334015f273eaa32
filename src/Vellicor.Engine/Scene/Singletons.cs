using System.Reflection;

namespace Vellicor.Engine;

/// <summary>A plain object that exists once in each world. It is created when it is first used.</summary>
public abstract class Singleton<T> : IDisposable where T : Singleton<T>
{
    public static T Instance => World.Current.FindObject<T>() ?? Create();

    /// <summary>Removes the instance from its world. The next use of <see cref="Instance"/> creates a new one.</summary>
    public virtual void Dispose() => World.Current.SetObject<T>(null);

    static T Create()
    {
        var instance = (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;
        World.Current.SetObject(instance);
        return instance;
    }
}

/// <summary>
/// A component that exists once in each world. If there is none when <see cref="Instance"/> is read, the static method <c>Build</c> of its class
/// builds it; a class without that method gets a new component on an empty object.
/// </summary>
public abstract class SingletonComponent<T> : Component where T : SingletonComponent<T>
{
    const BindingFlags AnyStaticMethod = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The method <c>Build</c> of the class, or null if it has none.</summary>
    static readonly Func<SceneObject>? build =
        typeof(T).GetMethod("Build", AnyStaticMethod, types: [])?.CreateDelegate<Func<SceneObject>>();

    public static T Instance
    {
        get
        {
            World world = World.Current;
            T? instance = world.FindObject<T>();
            return instance is not null && !instance.Object.IsDestroyed ? instance : FindSuccessorOrBuild(world, destroyedInstance: instance);
        }
    }

    /// <summary>Makes this component the instance of its class, unless there is one already.</summary>
    internal override void RegisterInstance()
    {
        if (!World.FindObject<T>().Exists())
            World.SetObject((T)this);
    }

    /// <param name="destroyedInstance">Null if there was no instance yet.</param>
    static T FindSuccessorOrBuild(World world, T? destroyedInstance)
    {
        // If an earlier instance was destroyed, the scene may contain another component of the type, which was added in its lifetime. It now becomes
        // the instance.
        T? successor = destroyedInstance is not null ? FindInScene(world) : null;
        if (successor is not null)
        {
            world.SetObject(successor);
            return successor;
        }

        BuildObjectWithInstance(world);
        return world.FindObject<T>()!;
    }

    /// <summary>Builds an object with a component of type T. The new component registers itself as the instance.</summary>
    static void BuildObjectWithInstance(World world)
    {
        SceneObject newObject = build is not null ? build() : new SceneObject($"(singleton) {typeof(T).Name}", world.Root);
        bool hasComponentRegistered = world.FindObject<T>().Exists();
        if (!hasComponentRegistered)
            newObject.AddComponent((Component)Activator.CreateInstance(typeof(T), nonPublic: true)!);
    }

    static T? FindInScene(World world)
    {
        T? first = null;
        foreach (T component in world.Root.GetComponentsInChildren<T>())
        {
            if (first is not null)
            {
                Log.Error($"[Singleton] More than one {typeof(T).Name} in the scene; the first is used.");
                break;
            }
            first = component;
        }
        return first;
    }
}
