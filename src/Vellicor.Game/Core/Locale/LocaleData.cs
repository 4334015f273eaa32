namespace Vellicor.Game;

/// <summary>The language table: one text a row, one language a column, in the order of <see cref="eSupportLanguage"/>.</summary>
public static class LocaleData
{
    const string Resource = "Vellicor.Game.Texts.LocaleData.tsv";

    static readonly Lazy<Dictionary<string, string[]>> rows = new(Load);

    /// <summary>The source texts that have a row.</summary>
    public static IEnumerable<string> Sources => rows.Value.Keys;

    /// <summary>The translations of a source text, or null.</summary>
    public static string[]? Find(string source) => rows.Value.GetValueOrDefault(Key(source));

    static Dictionary<string, string[]> Load()
    {
        using var reader = new StreamReader(typeof(LocaleData).Assembly.GetManifestResourceStream(Resource)!);
        reader.ReadLine();    // the languages' names
        var table = new Dictionary<string, string[]>(StringComparer.Ordinal);
        while (reader.ReadLine() is { } line)
        {
            string[] texts = [.. line.Split('\t').Select(text => text.Replace(@"\r\n", "\n").Replace("/r/n", "\n"))];
            table.Add(texts[(int)eSupportLanguage.Korean], texts);
        }
        return table;
    }

    /// <summary>Source texts break their lines with CR LF; a few spell that out as "/r/n".</summary>
    static string Key(string source) => source.Replace("\r\n", "\n").Replace("/r/n", "\n");
}
