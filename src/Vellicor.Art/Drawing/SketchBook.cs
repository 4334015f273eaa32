using System.Reflection;

namespace Vellicor.Art;

/// <summary>
/// Marks a constant text that contains sketches. Each sketch begins with a line that contains its name; the indented lines below describe its parts.
/// The <see cref="SketchBook"/> finds a sketch by its group and its name, such as "weapon/sword".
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

    public static Sketch Find(string name)
    {
        if (!sketches.TryGetValue(name, out Lazy<Sketch>? sketch))
            throw new FormatException($"No sketch {name}");
        return sketch.Value;
    }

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
        int nameIndex = Array.FindIndex(lines, IsNameLine);
        while (nameIndex >= 0)
        {
            int nextNameIndex = Array.FindIndex(lines, nameIndex + 1, IsNameLine);
            int end = nextNameIndex >= 0 ? nextNameIndex : lines.Length;
            yield return (lines[nameIndex], string.Join('\n', lines[(nameIndex + 1)..end]));
            nameIndex = nextNameIndex;
        }
    }

    /// <summary>Whether a sketch begins with this line. Lines within a sketch are empty, indented, or close a block.</summary>
    static bool IsNameLine(string line) => line.Length > 0 && line[0] is not (' ' or '}');
}
