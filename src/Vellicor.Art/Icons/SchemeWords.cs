namespace Vellicor.Art;

/// <summary>Schemes from text: "gem=red" sets a colour, "mage" alone an ornament.</summary>
static class SchemeWords
{
    public static SketchVariables Read(this SketchVariables scheme, string words)
    {
        foreach (string word in words.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (word.IndexOf('=') is > 0 and int sign)
                scheme.Set(word[..sign], scheme.GetColor(word[(sign + 1)..]));
            else
                scheme.Set(word, 1f);
        return scheme;
    }
}
