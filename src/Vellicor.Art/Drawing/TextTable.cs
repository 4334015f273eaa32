namespace Vellicor.Art;

/// <summary>Parses tables in a text. Each row is a line with a name, spaces and a value; a line that begins with "#" is a heading.</summary>
static class TextTable
{
    public static Dictionary<string, string> Parse(string text)
    {
        var rows = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (string line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            if (line[0] == '#')
                continue;
            int nameEnd = line.IndexOf(' ');
            rows.Add(line[..nameEnd], line[nameEnd..].Trim());
        }
        return rows;
    }
}
