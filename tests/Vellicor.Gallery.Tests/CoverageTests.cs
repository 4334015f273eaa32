using System.Reflection;
using Vellicor.Engine;
using Vellicor.Game;

namespace Vellicor.Gallery;

public sealed class CoverageTests
{
    const int FirstFrames = 3;

    /// <summary>Of two scenes with the same name, only the first can be opened.</summary>
    [Fact]
    public void Every_scene_has_a_name_of_its_own() => Assert.Distinct(Gallery.Names);

    /// <summary>What no scene shows, nobody looks at and no layout check sees. One scene is enough for windows that look the same.</summary>
    [Fact]
    public void Every_window_and_tab_has_a_scene()
    {
        var shown = new HashSet<MethodInfo>();
        foreach (string name in Gallery.Names)
        {
            using World world = Gallery.Open(name, _ => { });
            for (int i = 0; i < FirstFrames; i++)
                world.Step(1f / 60f);
            shown.UnionWith(Rooms(world).Where(room => IsShown(world, room)).Select(room => room.Builder));
        }
        using var empty = Gallery.Open(Gallery.Names[0], _ => { });
        Assert.Empty(Rooms(empty).Where(room => !shown.Contains(room.Builder)).Select(room => room.Name).Order());
    }

    /// <summary>Each window, tab and page of the battle menu that is built, with the method that builds it.</summary>
    static IEnumerable<(string Name, MethodInfo Builder)> Rooms(World world) =>
        world.Registry.GetMethods<WindowAttribute>().Select(room => ($"window {room.Attribute.Type}", room.Method))
            .Concat(world.Registry.GetMethods<MenuAttribute>().Select(room => ($"tab {room.Attribute.Menu}", room.Method)))
            .Concat(world.Registry.GetMethods<BattleMenuAttribute>().Select(room => ($"battle menu {room.Attribute.Tab}", room.Method)))
            .Concat(world.Registry.GetMethods<GuildMenuAttribute>().Select(room => ($"guild menu {room.Attribute.Tab}", room.Method)));

    static bool IsShown(World world, (string Name, MethodInfo Builder) room) => room.Name.StartsWith("window ", StringComparison.Ordinal)
        ? WindowManager.Instance.IsWindowVisible(Enum.Parse<eWindowType>(room.Name["window ".Length..]))
        : world.Root.GetComponentsInChildren<Component>().Any(component => component.GetType() == room.Builder.DeclaringType && component.Object.IsActive);
}
