namespace Vellicor.Game;

/// <summary>
/// The language table. It has a row for each text, and a column for each language in the order of <see cref="eSupportLanguage"/>. "\-" marks a position
/// at which a long word may be hyphenated.
/// Where one Korean word has two meanings, a note behind the text in the code tells them apart, as in "종료@시즌". The note is never shown.
/// </summary>
public static class LocaleData
{
    /// <summary>The beginning of a heading in the table. A heading names a folder of the code, and the texts of that folder follow.</summary>
    public const string HeadingMark = "# ";

    /// <summary>The language table's name among the files that are embedded in the program.</summary>
    const string TableFile = "Vellicor.Game.Texts.LocaleData.tsv";
    const char NoteMark = '@';

    static readonly Lazy<Dictionary<string, string[]>> rows = new(Load);

    /// <summary>The Korean texts of all rows.</summary>
    public static IEnumerable<string> SourceTexts => rows.Value.Keys;

    /// <summary>The translations of a Korean text, indexed by <see cref="eSupportLanguage"/>, or null if the language table has no row for it.</summary>
    public static string[]? Find(string source) => rows.Value.GetValueOrDefault(NormalizeLineBreaks(source));

    /// <summary>The text of a row in a language, or in English when the translation is missing.</summary>
    internal static string GetInLanguage(eSupportLanguage language, string[] row) =>
        row.ElementAtOrDefault((int)language) is { Length: > 0 } translation ? translation : row[(int)eSupportLanguage.English];

    /// <exception cref="ArgumentException">The language table has two rows for the same text.</exception>
    static Dictionary<string, string[]> Load()
    {
        var table = new Dictionary<string, string[]>(StringComparer.Ordinal);
        using var reader = new StreamReader(typeof(LocaleData).Assembly.GetManifestResourceStream(TableFile)!);
        SkipNamesOfLanguages(reader);
        while (reader.ReadLine() is { } line)
        {
            bool isHeading = line.StartsWith(HeadingMark, StringComparison.Ordinal);
            if (isHeading)
                continue;

            string[] texts = [.. line.Split('\t').Select(ReadCell)];
            string keyWithNote = texts[(int)eSupportLanguage.Korean];
            string shownKoreanText = keyWithNote.Split(NoteMark)[0];
            texts[(int)eSupportLanguage.Korean] = shownKoreanText;
            table.Add(keyWithNote, texts);
        }
        return table;
    }

    static void SkipNamesOfLanguages(StreamReader reader) => reader.ReadLine();

    /// <summary>Replaces the codes that stand for line breaks and hyphenation points in the table.</summary>
    static string ReadCell(string cell)
    {
        const string softHyphen = "\u00AD";
        return cell.Replace(@"\r\n", "\n").Replace("/r/n", "\n").Replace(@"\-", softHyphen);
    }

    /// <summary>Texts in the code have line breaks of two kinds, CR LF or "/r/n". Both become a single LF, as in the table.</summary>
    static string NormalizeLineBreaks(string source) => source.Replace("\r\n", "\n").Replace("/r/n", "\n");
}
