using System.Collections.Concurrent;
using System.Reflection;

namespace Vellicor.Engine;

/// <summary>A method that a room marked with an attribute, so that it is found without a central list.</summary>
public readonly record struct RegisteredMethod<TAttribute>(TAttribute Attribute, MethodInfo Method);

/// <summary>The marked methods of a set of assemblies, read once per process.</summary>
public sealed class MethodRegistry
{
    static readonly ConcurrentDictionary<string, MethodRegistry> cache = new();

    readonly (Attribute Mark, MethodInfo Method)[] methods;
    readonly ConcurrentDictionary<Type, object> byAttribute = new();
    readonly Lazy<Dictionary<string, Func<SceneObject>>> templates;

    MethodRegistry(Assembly[] assemblies)
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        methods = [.. from assembly in assemblies
                     from type in assembly.GetTypes()
                     where !type.ContainsGenericParameters
                     from method in type.GetMethods(anyStatic)
                     from mark in method.GetCustomAttributes()
                     where mark is RegisteredAttribute
                     select (mark, method)];
        templates = new(() => GetMethods<TemplateAttribute>().ToDictionary(
            template => template.Attribute.Path, template => template.Method.CreateDelegate<Func<SceneObject>>(), StringComparer.Ordinal));
    }

    public static MethodRegistry GetFor(params Assembly[] assemblies) =>
        cache.GetOrAdd(string.Join('|', assemblies.Select(assembly => assembly.FullName)), _ => new MethodRegistry(assemblies));

    /// <summary>All methods that carry this attribute.</summary>
    public IReadOnlyList<RegisteredMethod<T>> GetMethods<T>() where T : RegisteredAttribute => (IReadOnlyList<RegisteredMethod<T>>)byAttribute.GetOrAdd(typeof(T),
        _ => methods.Where(entry => entry.Mark is T).Select(entry => new RegisteredMethod<T>((T)entry.Mark, entry.Method)).ToArray());

    /// <summary>The method that builds a template, such as "Prefabs/UI/HPBar", or null.</summary>
    public Func<SceneObject>? FindTemplate(string path) => templates.Value.GetValueOrDefault(path);
}

/// <summary>Base of the attributes by which rooms add what they have: the world finds every method that carries one.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class RegisteredAttribute : Attribute;

/// <summary>Marks the method that builds the object tree of a template: static, without parameters, gives a <see cref="SceneObject"/>.</summary>
/// <param name="kind">An enumeration value; its name is the template's folder.</param>
public sealed class TemplateAttribute(object kind, string name) : RegisteredAttribute
{
    public string Path { get; } = GetPath(kind, name);

    public static string GetPath(object kind, string name) => $"Prefabs/{kind}/{name}";
}
