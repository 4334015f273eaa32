/*
 * Lists the methods registered as builders of windows, tabs and menu pages, and tells which of
 * them a world currently shows. SceneTour collects the builders of shown rooms after opening a
 * scene.
 */
using System.Reflection;
using Vellicor.Engine;
using Vellicor.Game;

namespace Vellicor.Gallery;

/// <summary>A window, a tab, or a page of the battle menu or of the guild's home.</summary>
/// <param name="Builder">The method that builds it.</param>
sealed record Room(string Name, MethodInfo Builder)
{
    /// <summary>
    /// Marks windows for IsShown, so no other kind of name may start with it.
    /// </summary>
    const string WindowPrefix = "window ";

    public static IEnumerable<Room> FindAll(World world) =>
        world.Registry.GetMethods<WindowAttribute>().Select(room => new Room(WindowPrefix + room.Attribute.Type, room.Method))
            .Concat(world.Registry.GetMethods<MenuAttribute>().Select(room => new Room($"tab {room.Attribute.Menu}", room.Method)))
            .Concat(world.Registry.GetMethods<BattleMenuAttribute>().Select(room => new Room($"battle menu {room.Attribute.Tab}", room.Method)))
            .Concat(world.Registry.GetMethods<GuildMenuAttribute>().Select(room => new Room($"guild menu {room.Attribute.Tab}", room.Method)));

    /// <summary>
    /// "window " is cut off and the rest parsed back, so it must name an eWindowType, or Enum.Parse
    /// throws. Other rooms count as shown when an active component has exactly the builder's class,
    /// so builders sharing a class are shown together.
    /// </summary>
    public bool IsShown(World world) => Name.StartsWith(WindowPrefix, StringComparison.Ordinal)
        ? WindowManager.Instance.IsWindowVisible(Enum.Parse<eWindowType>(Name[WindowPrefix.Length..]))
        : world.Root.GetComponentsInChildren<Component>().Any(component => component.GetType() == Builder.DeclaringType && component.Object.IsActive);
}
