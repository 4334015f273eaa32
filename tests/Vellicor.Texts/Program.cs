using Vellicor.Game.Tests;

// Run it in the repository's folder:
// dotnet run --project tests/Vellicor.Texts                   adds a row to the language table for every text of the game that has none. Fill in its
//                                                             translations. Rows whose text the code no longer contains are removed. All others are
//                                                             sorted in the order in which the code contains their texts.
// dotnet run --project tests/Vellicor.Texts German new.tsv    takes in what a translator sends: a Korean text and its translation in each line.

const string SourceFolder = "src/Vellicor.Game";
const string TableFile = $"{SourceFolder}/Texts/LocaleData.tsv";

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
    string[] missingTexts = [.. SourceTexts.In(typeof(Locale).Assembly).Where(text => LocaleData.Find(text) is null)];
    IEnumerable<string> rows = lines.Skip(1).Where(line => !line.StartsWith(LocaleData.HeadingMark)).Concat(missingTexts.Select(CreateRow));
    File.WriteAllLines(TableFile, [lines[0], .. SortByRoom(rows)]);

    foreach (string text in missingTexts)
        Console.WriteLine($"Added: {text}");
    Console.WriteLine($"{missingTexts.Length} texts added to {TableFile}.");
}

static string CreateRow(string source)
{
    string[] columns = new string[(int)eSupportLanguage.Max];
    columns[(int)eSupportLanguage.Korean] = source.ReplaceLineEndings(@"\r\n");
    return string.Join('\t', columns);
}

// Rooms are the folders of the source code. A text that several rooms show belongs to the first one.
static IEnumerable<string> SortByRoom(IEnumerable<string> rows)
{
    string[] files = [.. Directory.GetFiles(SourceFolder, "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];
    string[] codes = [.. files.Select(File.ReadAllText)];

    HashSet<string> deletedTexts = [.. SourceTexts.FindDeleted()];
    List<(string Row, (int File, int Position) Place)> placedRows = [];
    foreach (string row in rows)
    {
        string text = row.Split('\t')[(int)eSupportLanguage.Korean];
        bool isDeleted = SourceTexts.IsKorean(text)
            ? deletedTexts.Contains(text.Replace(@"\r\n", "\n").Replace("/r/n", "\n"))
            : !codes.Any(code => code.Contains(text, StringComparison.Ordinal));
        if (isDeleted)
            Console.WriteLine($"Removed, because the code no longer contains it: {text}");
        else
            placedRows.Add((row, FindPlace(codes, text)));
    }

    var rowsByRoom = placedRows.OrderBy(entry => entry.Place).GroupBy(entry => GetRoom(files[entry.Place.File]), entry => entry.Row);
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
