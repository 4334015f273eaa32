using Vellicor.Game.Tests;

// Run it in the repository's folder:
// dotnet run --project tests/Vellicor.Texts                   adds a row to the language table for every text of the game that has none. Fill in its
//                                                             translations. A text that was only reworded keeps the translations of the old one. Rows
//                                                             whose text the code no longer contains are removed. All others are sorted in the order
//                                                             in which the code contains their texts.
// dotnet run --project tests/Vellicor.Texts German new.tsv    takes in what a translator sends: a Korean text and its translation in each line.

const string SourceFolder = "src/Vellicor.Game";
const string TableFile = $"{SourceFolder}/Texts/LocaleData.tsv";

// A new text that is at least so similar to a deleted one is the same text in other words.
const double MinSimilarity = 0.5;

switch (args)
{
    case []:
        AddMissingRows();
        return 0;
    case [var name, var file] when Enum.TryParse(name, out eSupportLanguage language) && language != eSupportLanguage.Korean:
        AddTranslations(language, file);
        return 0;
    default:
        Console.Error.WriteLine("Which language, and which file with its translations?");
        return 2;
}

static void AddMissingRows()
{
    string[] lines = File.ReadAllLines(TableFile);
    string[] codes = [.. FindCodeFiles().Select(File.ReadAllText)];
    HashSet<string> deletedTexts = [.. SourceTexts.FindDeleted()];
    ILookup<bool, string> rows = lines.Skip(1).Where(line => !line.StartsWith(LocaleData.HeadingMark)).ToLookup(row => IsDeleted(GetSource(row), deletedTexts, codes));
    List<string> deletedRows = [.. rows[true]];
    List<string> keptRows = [.. rows[false]];

    string[] missingTexts = [.. SourceTexts.In(typeof(Locale).Assembly).Where(text => LocaleData.Find(text) is null).Select(text => text.ReplaceLineEndings(@"\r\n"))];
    foreach (string text in missingTexts)
    {
        string? oldRow = deletedRows.MaxBy(row => GetSimilarity(GetSource(row), text));
        if (oldRow is not null && GetSimilarity(GetSource(oldRow), text) >= MinSimilarity)
        {
            deletedRows.Remove(oldRow);
            keptRows.Add(CreateRow(text, translations: oldRow.Split('\t')));
            Console.WriteLine($"Reworded. Are the translations still right? {GetSource(oldRow)} -> {text}");
        }
        else
        {
            keptRows.Add(CreateRow(text, translations: new string[(int)eSupportLanguage.Max]));
            Console.WriteLine($"Added: {text}");
        }
    }
    foreach (string row in deletedRows)
        Console.WriteLine($"Removed, because the code no longer contains it: {GetSource(row)}");

    File.WriteAllLines(TableFile, [lines[0], .. SortByRoom(keptRows, codes)]);
    Console.WriteLine($"{missingTexts.Length} texts added to {TableFile}.");
}

static string[] FindCodeFiles() => [.. Directory.GetFiles(SourceFolder, "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];

static string GetSource(string row) => row.Split('\t')[(int)eSupportLanguage.Korean];

static string CreateRow(string source, string[] translations)
{
    translations[(int)eSupportLanguage.Korean] = source;
    return string.Join('\t', translations);
}

static bool IsDeleted(string text, HashSet<string> deletedTexts, string[] codes) => SourceTexts.IsKorean(text)
    ? deletedTexts.Contains(text.Replace(@"\r\n", "\n").Replace("/r/n", "\n"))
    : !codes.Any(code => code.Contains(text, StringComparison.Ordinal));

// The part of the pairs of neighbouring letters that two texts have in common: 1 for equal texts, 0 for texts without a common pair.
static double GetSimilarity(string first, string second)
{
    HashSet<string> firstPairs = GetLetterPairs(first);
    HashSet<string> secondPairs = GetLetterPairs(second);
    int commonPairs = firstPairs.Count(secondPairs.Contains);
    return 2.0 * commonPairs / Math.Max(1, firstPairs.Count + secondPairs.Count);
}

static HashSet<string> GetLetterPairs(string text) => [.. Enumerable.Range(0, Math.Max(0, text.Length - 1)).Select(start => text.Substring(start, 2))];

// Rooms are the folders of the source code. A text that several rooms show belongs to the first one.
static IEnumerable<string> SortByRoom(IEnumerable<string> rows, string[] codes)
{
    string[] files = FindCodeFiles();
    var placedRows = rows.Select(row => (Row: row, Place: FindPlace(codes, GetSource(row)))).OrderBy(entry => entry.Place);
    var rowsByRoom = placedRows.GroupBy(entry => GetRoom(files[entry.Place.File]), entry => entry.Row);
    return rowsByRoom.SelectMany(room => room.Prepend(LocaleData.HeadingMark + room.Key));
}

static (int File, int Position) FindPlace(string[] codes, string text)
{
    // A whole literal comes first: a short text also occurs within others. The last two are texts that the code writes in another form than the table.
    foreach (string searched in (string[])[$"\"{text}\"", text, text.Replace(@"\r\n", @"\n"), text.Replace("\"", "\\\"")])
        for (int file = 0; file < codes.Length; file++)
        {
            int position = codes[file].IndexOf(searched, StringComparison.Ordinal);
            if (position >= 0)
                return (file, position);
        }
    throw new InvalidDataException($"The game shows this text, but no file contains it in one piece: {text}");
}

static string GetRoom(string file) => Path.GetRelativePath(SourceFolder, file).Split(Path.DirectorySeparatorChar)[0];

static void AddTranslations(eSupportLanguage language, string file)
{
    Dictionary<string, string> translations = File.ReadLines(file).Select(line => line.Split('\t'))
        .Where(columns => columns is [_, { Length: > 0 }]).ToDictionary(columns => columns[0], columns => columns[1]);
    int count = translations.Count;

    string[][] rows = [.. File.ReadLines(TableFile).Select(line => line.Split('\t'))];
    foreach (string[] row in rows.Skip(1))
        if (row.Length > 1 && translations.Remove(row[(int)eSupportLanguage.Korean], out string? translation))
            row[(int)language] = translation;
    File.WriteAllLines(TableFile, rows.Select(row => string.Join('\t', row)));

    foreach (string unknown in translations.Keys)
        Console.WriteLine($"No row: {unknown}");
    Console.WriteLine($"{count - translations.Count} translations added.");
}
