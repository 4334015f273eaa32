using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The colours that units and icons share, by name.</summary>
static class Palette
{
    static readonly Dictionary<string, SKColor> colors = ParseTable("""
        red d63c3c      crimson 9c223c  orange ee862e   amber f6b03a    gold f0b942     yellow f7d558   lime 9cc946
        green 4fa04a    forest 2f6e48   teal 2f9c96     cyan 62c9dc     sky 64a8e6      blue 3c6cce     navy 2c3e7c
        violet 7d56c4   purple 5a358c   pink ee8ab4     magenta c04494  white f2eee6    cream f0dcb4    tan d0a46c
        brown 8a5834    umber 58382c    grey 8c8ea0     steel b8c6da    iron 768098     dark 44405a     black 302b40
        bone ece2c6     ice b6e6f6      bronze c07c44   light ffffff    ink 171320      blush f08080
        skin1 fbd3ae    skin2 eeb88a    skin3 b87a52    orc 7fa84c      troll 6a9a96    goblin 9cb84a   rot 9aae86
        demon c4463e    pale d8d4e6     fish 5ca8b0
        """);

    /// <summary>The colour of a name such as "steel", or of hex text such as "#b8c6da".</summary>
    public static SKColor GetColor(string name)
    {
        if (name.StartsWith('#'))
            return Color.FromHex(name);
        return colors.TryGetValue(name, out SKColor color) ? color : throw new FormatException($"No colour {name}");
    }

    /// <summary>Reads a table such as "red d63c3c crimson 9c223c", in which the name of each colour is followed by its hex value.</summary>
    static Dictionary<string, SKColor> ParseTable(string table)
    {
        string[] words = table.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var parsed = new Dictionary<string, SKColor>(StringComparer.Ordinal);
        for (int i = 0; i < words.Length; i += 2)
            parsed.Add(words[i], Color.FromHex(words[i + 1]));
        return parsed;
    }
}
