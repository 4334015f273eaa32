namespace Vellicor.Game;

/// <summary>
/// The language table: one text a row, one language a column, in the order of <see cref="eSupportLanguage"/>. Every file in the
/// folder Texts belongs to it; a new room brings a file of its own. "\-" marks where a long word may break.
/// Where Korean has one word for two things, a note behind the source text tells them apart, as in "종료@시즌"; it is never shown.
/// </summary>
public static class LocaleData
{
    const string Folder = "Vellicor.Game.Texts.";
    const char NoteMark = '@';

    static readonly Lazy<Dictionary<string, string[]>> rows = new(Load);

    /// <summary>The source texts that have a row.</summary>
    public static IEnumerable<string> SourceTexts => rows.Value.Keys;

    /// <summary>The translations of a source text, or null.</summary>
    public static string[]? Find(string source) => rows.Value.GetValueOrDefault(Key(source));

    /// <summary>What a language lacks is told in English.</summary>
    internal static string GetInLanguage(eSupportLanguage language, string[] row) =>
        row.ElementAtOrDefault((int)language) is { Length: > 0 } own ? own : row[(int)eSupportLanguage.English];

    static Dictionary<string, string[]> Load()
    {
        var table = new Dictionary<string, string[]>(StringComparer.Ordinal);
        foreach (string file in typeof(LocaleData).Assembly.GetManifestResourceNames().Where(name => name.StartsWith(Folder, StringComparison.Ordinal)))
            Read(file, table);
        return table;
    }

    /// <summary>A text that stands in two files is a mistake, and the second one ends the start.</summary>
    static void Read(string file, Dictionary<string, string[]> table)
    {
        using var reader = new StreamReader(typeof(LocaleData).Assembly.GetManifestResourceStream(file)!);
        reader.ReadLine();    // the languages' names
        while (reader.ReadLine() is { } line)
        {
            string[] texts = [.. line.Split('\t').Select(text => text.Replace(@"\r\n", "\n").Replace("/r/n", "\n").Replace(@"\-", "\u00AD"))];
            string source = texts[(int)eSupportLanguage.Korean];
            texts[(int)eSupportLanguage.Korean] = source.Split(NoteMark)[0];
            table.Add(source, texts);
        }
    }

    /// <summary>Source texts break their lines with CR LF; a few spell that out as "/r/n".</summary>
    static string Key(string source) => source.Replace("\r\n", "\n").Replace("/r/n", "\n");
}
