using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// How one unit looks, in words such as "torso=plate hat=helm,steel near=sword": a form from the sketches of that shelf, then its colours.
/// A word without "=" that names a <see cref="LookPresets"/> brings that kin's words. Later words win; "near=-" takes one away.
/// <code>
/// body     race skin eyes hair beard horns scarred patch paint kind woman; size wide thick reach head headx heady
/// dress    torso cloth second metal trim tabard trousers boots belt bracer gloves shoulder cape (short, hemmed) collar scarf quiver pack shell wings
/// hats     hat plume gem
/// hands    near (the hand turned to us), far, shield; stance, if the weapon does not decide it
/// mount    mount=horse,coat,mane,blanket; barded
/// beasts   beast main second wings mane horn beak flower eyes, and the marks that their sketches ask for
/// </code>
/// </summary>
sealed class UnitLook
{
    readonly Dictionary<string, string[]> words = new(StringComparer.Ordinal);
    readonly string name;
    readonly bool isVaried;

    /// <param name="isVaried">Shifts the main colours a little by the name, so that kin are no twins.</param>
    public UnitLook(string name, string text, bool isVaried)
    {
        this.name = name;
        this.isVaried = isVaried;
        Read(text);
    }

    UnitLook(UnitLook other, ReadOnlySpan<string> without)
    {
        (name, isVaried, words) = (other.name, other.isVaried, new Dictionary<string, string[]>(other.words, StringComparer.Ordinal));
        foreach (string word in without)
            words.Remove(word);
    }

    /// <summary>The same unit without what these words give it.</summary>
    public UnitLook Without(params ReadOnlySpan<string> taken) => new(this, taken);

    public bool Has(string word) => words.ContainsKey(word);

    /// <summary>The form that a word names, such as "plate" for the torso.</summary>
    public string GetForm(string word, string otherwise = "") => words.TryGetValue(word, out string[]? values) && values[0].Length > 0 ? values[0] : otherwise;

    public float GetNumber(string word, float otherwise) => words.TryGetValue(word, out string[]? values) ? float.Parse(values[0], CultureInfo.InvariantCulture) : otherwise;

    /// <summary>The colour at a place behind a word's "=", such as "steel" in "near=sword,steel" at 1.</summary>
    public SKColor GetColor(string word, int place, SKColor otherwise) =>
        words.TryGetValue(word, out string[]? values) && place < values.Length && values[place].Length > 0 ? Palette.GetColor(values[place]) : otherwise;

    public SKColor GetColor(string word, int place, string otherwise) => GetColor(word, place, Palette.GetColor(otherwise));

    /// <summary>A large area's colour, which differs a little from unit to unit.</summary>
    public SKColor GetVariedColor(string word, int place, string otherwise) => Vary(word, GetColor(word, place, otherwise));

    SKColor Vary(string word, SKColor color)
    {
        if (!isVaried)
            return color;
        var random = new SeededRandom(name + word);
        color.ToHsl(out float hue, out float saturation, out float light);
        return SKColor.FromHsl(
            (hue + random.NextFloat(-7f, 7f) + 360f) % 360f, Math.Clamp(saturation + random.NextFloat(-5f, 5f), 0f, 100f), Math.Clamp(light + random.NextFloat(-3f, 3f), 8f, 96f));
    }

    void Read(string text)
    {
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int sign = word.IndexOf('=');
            if (sign < 0 && LookPresets.TryFind(word, out string? kin))
                Read(kin);
            else if (sign < 0)
                words[word] = ["1"];
            else if (word[(sign + 1)..] == "-")
                words.Remove(word[..sign]);
            else
                words[word[..sign]] = word[(sign + 1)..].Split(',');
        }
    }
}
