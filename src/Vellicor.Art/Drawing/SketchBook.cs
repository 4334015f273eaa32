using System.Reflection;

namespace Vellicor.Art;

/// <summary>
/// Marks a constant text that contains sketches. Each one begins with a line that is its name; the indented lines below are the sketch.
/// The <see cref="SketchBook"/> finds it as "group/name", such as "weapon/sword".
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class SketchesAttribute(string group) : Attribute
{
    public string Group { get; } = group;
}

/// <summary>Finds sketches by their names, such as "weapon/sword".</summary>
static class SketchBook
{
    /// <summary>All sketches by group and name, such as "weapon/sword". Each is parsed when it is first used.</summary>
    static readonly Dictionary<string, Lazy<Sketch>> sketches = CollectSketches();

    public static Sketch Find(string name) => sketches.TryGetValue(name, out Lazy<Sketch>? sketch) ? sketch.Value : throw new FormatException($"No sketch {name}");

    static Dictionary<string, Lazy<Sketch>> CollectSketches()
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        var collected = new Dictionary<string, Lazy<Sketch>>(StringComparer.Ordinal);
        foreach (FieldInfo field in typeof(SketchBook).Assembly.GetTypes().SelectMany(type => type.GetFields(anyStatic)))
        {
            SketchesAttribute? attribute = field.GetCustomAttribute<SketchesAttribute>();
            if (attribute is null)
                continue;
            string text = (string)field.GetRawConstantValue()!;
            foreach ((string name, string sketch) in SplitIntoSketches(text))
                collected.Add($"{attribute.Group}/{name}", new Lazy<Sketch>(() => new Sketch(sketch)));
        }
        return collected;
    }

    static IEnumerable<(string Name, string Text)> SplitIntoSketches(string text)
    {
        string[] lines = text.Split('\n');
        int start = 0;
        while (start < lines.Length)
        {
            int end = start + 1;
            while (end < lines.Length && !IsName(lines[end]))
                end++;
            if (lines[start].Length > 0)
                yield return (lines[start], string.Join('\n', lines[(start + 1)..end]));
            start = end;
        }
    }

    /// <summary>Whether a sketch begins with this line. Lines within a sketch are empty, indented, or close a block.</summary>
    static bool IsName(string line) => line.Length > 0 && line[0] is not (' ' or '}');
}
