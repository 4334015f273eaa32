using Vellicor.Game.Tests;

// Adds a row to a file of the language table for every text of the game that has none. Its translations stay empty: fill them in.
// Run it in the repository's folder with the room's name: dotnet run --project tests/Vellicor.Texts Dungeons

const string Folder = "src/Vellicor.Game/Texts";

if (args is not [string room])
{
    Console.Error.WriteLine("Which file of the language table? " + string.Join(", ", Directory.GetFiles(Folder).Select(Path.GetFileNameWithoutExtension)) + ", or a new name.");
    return 2;
}
string table = Path.Combine(Folder, Path.ChangeExtension(Path.GetFileName(room), ".tsv"));
if (!File.Exists(table))
    File.WriteAllLines(table, [string.Join('\t', Enumerable.Range(0, (int)eSupportLanguage.Max).Select(language => (eSupportLanguage)language))]);

string[] lacking = [.. SourceTexts.In(typeof(Locale).Assembly).Where(text => LocaleData.Find(text) is null)];
File.AppendAllLines(table, lacking.Select(Row));
foreach (string text in lacking)
    Console.WriteLine(text);
Console.WriteLine($"{lacking.Length} texts added to {table}.");
return 0;

static string Row(string source)
{
    string[] columns = new string[(int)eSupportLanguage.Max];
    columns[(int)eSupportLanguage.Korean] = source.ReplaceLineEndings(@"\r\n");
    return string.Join('\t', columns);
}
