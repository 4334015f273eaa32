namespace Vellicor.Art;

/// <summary>Tables as text: a name, spaces, the row. "#" begins a heading.</summary>
static class TextTable
{
    public static Dictionary<string, string> Parse(string table) => (
        from line in table.Split('\n', StringSplitOptions.RemoveEmptyEntries)
        where line[0] != '#'
        let end = line.IndexOf(' ')
        select (Name: line[..end], Row: line[end..].Trim())).ToDictionary(row => row.Name, row => row.Row, StringComparer.Ordinal);
}
