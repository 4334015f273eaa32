using Vellicor.Game.Tests;

// Run it in the repository's folder:
// dotnet run --project tests/Vellicor.Texts Dungeons          adds a row to a room's language table for every text of the game that has none.
//                                                             Its translations stay empty: fill them in.
// dotnet run --project tests/Vellicor.Texts German new.tsv    takes in what a translator sends: a Korean text and its translation in each line.

const string Folder = "src/Vellicor.Game/Texts";

switch (args)
{
    case [var room]:
        AddLackingRows(Path.Combine(Folder, Path.ChangeExtension(Path.GetFileName(room), ".tsv")));
        return 0;
    case [var name, var file] when Enum.TryParse(name, out eSupportLanguage language) && language != eSupportLanguage.Korean:
        UpdateLocaleData(language, file);
        return 0;
    default:
        Console.Error.WriteLine("Which language table? " + string.Join(", ", Directory.GetFiles(Folder).Select(Path.GetFileNameWithoutExtension)) + ", or a new name.");
        Console.Error.WriteLine("Or which language, and the file with its translations?");
        return 2;
}

static void AddLackingRows(string table)
{
    if (!File.Exists(table))
        File.WriteAllLines(table, [string.Join('\t', Enumerable.Range(0, (int)eSupportLanguage.Max).Select(language => (eSupportLanguage)language))]);
    string[] lacking = [.. SourceTexts.In(typeof(Locale).Assembly).Where(text => LocaleData.Find(text) is null)];
    File.AppendAllLines(table, lacking.Select(Row));
    foreach (string text in lacking)
        Console.WriteLine(text);
    Console.WriteLine($"{lacking.Length} texts added to {table}.");
}

static string Row(string source)
{
    string[] columns = new string[(int)eSupportLanguage.Max];
    columns[(int)eSupportLanguage.Korean] = source.ReplaceLineEndings(@"\r\n");
    return string.Join('\t', columns);
}

static void UpdateLocaleData(eSupportLanguage updateLanguage, string file)
{
    Dictionary<string, string> texts = File.ReadLines(file).Select(line => line.Split('\t'))
        .Where(row => row is [_, { Length: > 0 }]).ToDictionary(row => row[0], row => row[1]);
    int count = texts.Count;
    foreach (string table in Directory.GetFiles(Folder))
    {
        string[][] rows = [.. File.ReadLines(table).Select(line => line.Split('\t'))];
        foreach (string[] row in rows.Skip(1))
            if (texts.Remove(row[(int)eSupportLanguage.Korean], out string? text))
                row[(int)updateLanguage] = text;
        File.WriteAllLines(table, rows.Select(row => string.Join('\t', row)));
    }
    foreach (string unknown in texts.Keys)
        Console.WriteLine($"No row: {unknown}");
    Console.WriteLine($"{count - texts.Count} texts taken in.");
}
