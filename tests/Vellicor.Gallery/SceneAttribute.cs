using System.Reflection;

namespace Vellicor.Gallery;

/// <summary>Marks a method that shows a screen, window or part with lifelike state. It gets the canvas to fill.</summary>
public sealed class SceneAttribute(string name) : RegisteredAttribute
{
    public string Name { get; } = name;
}

/// <summary>All scenes of the gallery.</summary>
public static class Gallery
{
    static readonly Assembly[] rooms = [typeof(Kit).Assembly, typeof(Gallery).Assembly];

    public static IReadOnlyList<string> Names { get; } =
        [.. MethodRegistry.GetFor(rooms).GetMethods<SceneAttribute>().Select(scene => scene.Attribute.Name).Order(StringComparer.Ordinal)];

    /// <summary>A new world that shows one scene.</summary>
    /// <param name="prepare">Runs before the scene is built: gives the world its window and language.</param>
    public static World Open(string name, Action<World> prepare)
    {
        var world = new World(rooms);
        prepare(world);
        RegisteredMethod<SceneAttribute> scene = world.Registry.GetMethods<SceneAttribute>().First(scene => scene.Attribute.Name == name);
        scene.Method.CreateDelegate<Action<SceneObject>>()(world.Root);
        return world;
    }
}
