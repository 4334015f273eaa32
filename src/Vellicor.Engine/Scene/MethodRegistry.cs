using System.Collections.Concurrent;
using System.Reflection;

namespace Vellicor.Engine;

/// <summary>
/// Base of the attributes that register templates, windows and start-up steps of the game. The world finds every static method with such an
/// attribute, so no central list has to name them.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class RegisteredAttribute : Attribute;

/// <summary>
/// Registers the method that builds the object tree of a template: static, without parameters, returning a <see cref="SceneObject"/>.
/// </summary>
/// <param name="kind">An enumeration value whose name is the template's folder.</param>
/// <param name="name">Name of the template within its folder.</param>
public sealed class TemplateAttribute(object kind, string name) : RegisteredAttribute
{
    public string Path { get; } = GetPath(kind, name);

    public static string GetPath(object kind, string name) => $"Prefabs/{kind}/{name}";
}

/// <summary>A static method together with the attribute that registers it.</summary>
public readonly record struct RegisteredMethod<TAttribute>(TAttribute Attribute, MethodInfo Method);

/// <summary>All registered methods of a set of assemblies. They are searched once per process and shared by all worlds.</summary>
public sealed class MethodRegistry
{
    const BindingFlags DeclaredStaticMethods =
        BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// The registries that exist already, by the joined names of their assemblies. If several threads ask for a new one at once, it is created by one
    /// of them, and the others wait for it.
    /// </summary>
    static readonly ConcurrentDictionary<string, Lazy<MethodRegistry>> cache = new();

    readonly RegisteredMethod<Attribute>[] allMethods;

    /// <summary>The earlier results of <see cref="GetMethods{T}"/>, by the type of the attribute.</summary>
    readonly ConcurrentDictionary<Type, object> methodsByAttribute = new();

    readonly Lazy<Dictionary<string, Func<SceneObject>>> templatesByPath;

    MethodRegistry(Assembly[] assemblies)
    {
        allMethods = [.. assemblies.SelectMany(FindMethods)];
        templatesByPath = new(() => GetMethods<TemplateAttribute>().ToDictionary(
            template => template.Attribute.Path,
            template => template.Method.CreateDelegate<Func<SceneObject>>(),
            StringComparer.Ordinal));
    }

    /// <summary>The registry for a set of assemblies, from the cache if it has been asked for before.</summary>
    public static MethodRegistry GetFor(params Assembly[] assemblies)
    {
        string key = string.Join('|', assemblies.Select(assembly => assembly.FullName));
        return cache.GetOrAdd(key, _ => new(() => new MethodRegistry(assemblies))).Value;
    }

    /// <summary>All methods that carry an attribute of the given type.</summary>
    public IReadOnlyList<RegisteredMethod<T>> GetMethods<T>() where T : RegisteredAttribute =>
        (RegisteredMethod<T>[])methodsByAttribute.GetOrAdd(typeof(T), _ => SelectMethods<T>());

    /// <summary>The method that builds a template such as "Prefabs/UI/HPBar", or null if no template has this path.</summary>
    public Func<SceneObject>? FindTemplate(string path) => templatesByPath.Value.GetValueOrDefault(path);

    static IEnumerable<RegisteredMethod<Attribute>> FindMethods(Assembly assembly) =>
        from type in assembly.GetTypes()
        where !type.ContainsGenericParameters
        from method in type.GetMethods(DeclaredStaticMethods)
        from attribute in method.GetCustomAttributes()
        where attribute is RegisteredAttribute
        select new RegisteredMethod<Attribute>(attribute, method);

    RegisteredMethod<T>[] SelectMethods<T>() where T : RegisteredAttribute =>
    [
        .. from registered in allMethods
           where registered.Attribute is T
           select new RegisteredMethod<T>((T)registered.Attribute, registered.Method)
    ];
}
