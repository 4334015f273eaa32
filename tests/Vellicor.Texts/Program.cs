using Vellicor.Game.Tests;

// Adds a row to the language table for every text of the game that has none. Its translations stay empty: fill them in.
// Run it in the repository's folder: dotnet run --project tests/Vellicor.Texts

const string Table = "src/Vellicor.Game/Texts/LocaleData.tsv";

string[] lacking = [.. SourceTexts.In(typeof(Locale).Assembly).Where(text => LocaleData.Find(text) is null)];
File.AppendAllLines(Table, lacking.Select(Row));
foreach (string text in lacking)
    Console.WriteLine(text);
Console.WriteLine($"{lacking.Length} texts added to {Table}.");

static string Row(string source)
{
    string[] columns = new string[(int)eSupportLanguage.Max];
    columns[(int)eSupportLanguage.Korean] = source.ReplaceLineEndings(@"\r\n");
    return string.Join('\t', columns);
}
