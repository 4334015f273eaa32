using System.Reflection;

namespace Vellicor.Game;

/// <summary>What rooms add by attribute, as objects.</summary>
static class RoomExtensions
{
    /// <summary>Runs a marked method. When its class is a singleton, this gives the one that may have been built already.</summary>
    public static SceneObject Build(this MethodInfo method)
    {
        const BindingFlags inherited = BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy;
        return method.DeclaringType!.GetProperty("Instance", inherited)?.GetValue(null) is Component single
            ? single.Object
            : method.CreateDelegate<Func<SceneObject>>()();
    }
}
