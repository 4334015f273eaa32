using System.Reflection;

namespace Vellicor.Game;

/// <summary>Calls methods that have an attribute such as <see cref="WindowAttribute"/> and build a part of the game.</summary>
static class RegisteredBuildMethods
{
    /// <summary>
    /// Returns the object that a registered method builds. If the method belongs to a singleton, returns the singleton's object, which may exist already.
    /// </summary>
    public static SceneObject BuildObjectOrGetSingleton(this MethodInfo method)
    {
        const BindingFlags staticAndInherited = BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy;
        PropertyInfo? instanceProperty = method.DeclaringType!.GetProperty("Instance", staticAndInherited);
        if (instanceProperty?.GetValue(null) is Component singleton)
            return singleton.Object;
        Func<SceneObject> build = method.CreateDelegate<Func<SceneObject>>();
        return build();
    }
}
