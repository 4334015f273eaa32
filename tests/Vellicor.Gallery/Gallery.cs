using System.Reflection;

namespace Vellicor.Gallery;

/// <summary>All scenes of the gallery.</summary>
public static class Gallery
{
    static readonly Assembly[] rooms = [typeof(Kit).Assembly, typeof(Gallery).Assembly];

    public static IReadOnlyList<string> Names { get; } =
        [.. MethodRegistry.GetFor(rooms).GetMethods<SceneAttribute>().Select(scene => scene.Attribute.Name).Order(StringComparer.Ordinal)];

    /// <summary>Creates a world that shows one scene.</summary>
    /// <param name="prepare">Is called before the scene is built, to set the world's window and language.</param>
    public static World Open(string name, Action<World> prepare)
    {
        var world = new World(rooms);
        prepare(world);

        RegisteredMethod<SceneAttribute> scene = world.Registry.GetMethods<SceneAttribute>().First(scene => scene.Attribute.Name == name);
        scene.Method.CreateDelegate<Action<SceneObject>>()(world.Root);
        return world;
    }
}
