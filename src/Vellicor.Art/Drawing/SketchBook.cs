using System.Reflection;

namespace Vellicor.Art;

/// <summary>
/// Marks a text that holds sketches: each begins with its name at the start of a line, its parts follow, indented.
/// They are found as "shelf/name", such as "weapon/sword".
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class SketchesAttribute(string shelf) : Attribute
{
    public string Group { get; } = shelf;
}

/// <summary>Every sketch by its name.</summary>
static class SketchBook
{
    static readonly Dictionary<string, Lazy<Sketch>> sketches = ReadShelves();

    public static Sketch Find(string path) => sketches.TryGetValue(path, out Lazy<Sketch>? sketch) ? sketch.Value : throw new FormatException($"No sketch {path}");

    static Dictionary<string, Lazy<Sketch>> ReadShelves()
    {
        var found = new Dictionary<string, Lazy<Sketch>>(StringComparer.Ordinal);
        foreach (Type type in typeof(SketchBook).Assembly.GetTypes())
            foreach (FieldInfo field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
                if (field.GetCustomAttribute<SketchesAttribute>() is { } mark)
                    foreach ((string name, string text) in Split((string)field.GetRawConstantValue()!))
                        found.Add($"{mark.Group}/{name}", new Lazy<Sketch>(() => new Sketch(text)));
        return found;
    }

    static IEnumerable<(string Name, string Text)> Split(string shelf)
    {
        string[] lines = shelf.Split('\n');
        for (int start = 0; start < lines.Length;)
        {
            int end = start + 1;
            while (end < lines.Length && (lines[end].Length == 0 || lines[end][0] is ' ' or '}'))
                end++;
            if (lines[start].Length > 0)
                yield return (lines[start], string.Join('\n', lines[(start + 1)..end]));
            start = end;
        }
    }
}
