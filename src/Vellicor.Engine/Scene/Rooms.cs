using System.Collections.Concurrent;
using System.Reflection;

namespace Vellicor.Engine;

/// <summary>A method that a room marked with an attribute, so that it is found without a central list.</summary>
public readonly record struct Marked<TAttribute>(TAttribute Mark, MethodInfo Method);

/// <summary>The marked methods of a set of assemblies, read once per process.</summary>
public sealed class Rooms
{
    static readonly ConcurrentDictionary<string, Rooms> known = new();

    readonly (Attribute Mark, MethodInfo Method)[] marked;
    readonly ConcurrentDictionary<Type, object> byAttribute = new();
    readonly Lazy<Dictionary<string, Func<SceneObject>>> templates;

    Rooms(Assembly[] assemblies)
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        marked = [.. from assembly in assemblies
                     from type in assembly.GetTypes()
                     where !type.ContainsGenericParameters
                     from method in type.GetMethods(anyStatic)
                     from mark in method.GetCustomAttributes()
                     where mark is RoomAttribute
                     select (mark, method)];
        templates = new(() => All<TemplateAttribute>().ToDictionary(
            template => template.Mark.Path, template => template.Method.CreateDelegate<Func<SceneObject>>(), StringComparer.Ordinal));
    }

    public static Rooms Of(params Assembly[] assemblies) =>
        known.GetOrAdd(string.Join('|', assemblies.Select(assembly => assembly.FullName)), _ => new Rooms(assemblies));

    /// <summary>All methods that carry this attribute.</summary>
    public IReadOnlyList<Marked<T>> All<T>() where T : RoomAttribute => (IReadOnlyList<Marked<T>>)byAttribute.GetOrAdd(typeof(T),
        _ => marked.Where(entry => entry.Mark is T).Select(entry => new Marked<T>((T)entry.Mark, entry.Method)).ToArray());

    /// <summary>The method that builds a template, such as "Prefabs/UI/HPBar", or null.</summary>
    public Func<SceneObject>? Template(string path) => templates.Value.GetValueOrDefault(path);
}

/// <summary>Base of the attributes by which rooms add what they have: the world finds every method that carries one.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class RoomAttribute : Attribute;

/// <summary>Marks the method that builds the object tree of a template: static, without parameters, gives a <see cref="SceneObject"/>.</summary>
/// <param name="kind">An enumeration value; its name is the template's folder.</param>
public sealed class TemplateAttribute(object kind, string name) : RoomAttribute
{
    public string Path { get; } = PathOf(kind, name);

    public static string PathOf(object kind, string name) => $"Prefabs/{kind}/{name}";
}
