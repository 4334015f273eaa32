namespace Vellicor.Art;

/// <summary>Schemes from text: "gem=red" sets a colour, "mage" alone an ornament.</summary>
static class SchemeWords
{
    public static Scheme Read(this Scheme scheme, string words)
    {
        foreach (string word in words.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (word.IndexOf('=') is > 0 and int sign)
                scheme.With(word[..sign], scheme.Color(word[(sign + 1)..]));
            else
                scheme.With(word, 1f);
        return scheme;
    }
}
