/*
 * Builds each selectable portrait from a hero's picture and a gradient behind it. The number in
 * the name picks both: it becomes an index into the heroes, and the same index, wrapped around,
 * picks the background. Find returns a copy of the hero's picture whose drawing paints the
 * gradient first and then calls the hero's own drawing.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The 52 portraits among which a player chooses, "m_01" to "m_52": heroes in front of a coloured background.</summary>
static class UserPortraits
{
    /// <summary>
    /// The position is the portrait's number less one, so inserting or reordering heroes changes
    /// which picture an existing name shows.
    /// </summary>
    static readonly string[] heroes =
    [
        "Champion", "Whitemage", "Marksman", "Darkwizard", "Fencer", "Archmagef", "Ranger", "Highlord", "NightBlade", "Redmage",
        "Elfranger", "Goldenwarrior", "Shyde", "Masterbowman", "Bloodswordsman", "Enchantress", "OrcAssassin", "Prophetess", "Celestial", "Slicer",
        "Whitecleric", "Hunteress", "Necromancer", "Efraim", "Icefairy", "Cotinga", "Humanqueen", "Sentry", "Sylpharcher", "Fanatic",
        "Blizzard", "Master", "Elynia", "Fireslicer1", "Seeress", "Vanquisher", "Menchantress", "Shaman", "Assassinbow", "Tempestmage",
        "Spearmanx", "Mysticdeadshot", "Lord", "Acolyte", "Elvishbladedancer", "Masterofdarkness", "Druid", "Xslayer", "Adeptn", "Archnecromancer",
        "Windlasher", "Navenger",
    ];

    /// <summary>The backgrounds, which the portraits use in turn, in the notation of <see cref="VerticalGradient"/>.</summary>
    static readonly string[] backgrounds =
        ["8FB4E6 2F4674", "E6B48F 74462F", "9AD08C 2F6E48", "C79BF2 4A2F7A", "F2C668 7A5420", "E89AA8 7C2D3F", "8CE0D6 2A5F66", "AAB4CC 39435F"];

    public static IEnumerable<string> Names => heroes.Select((_, i) => $"m_{i + 1:00}");

    [Pictures("UserPortraitIcon")]
    public static Picture? Find(string name)
    {
        // "m_00" gives -1 and "m_53" gives 52, one past the last hero, so the range check below
        // rejects both.
        int index = ParseIndex(name);
        if (index < 0 || index >= heroes.Length)
            return null;
        Picture? portrait = PictureBook.Find($"Portrait/{heroes[index]}");
        if (portrait is null)
            return null;
        // With eight backgrounds, "m_09" has index 8 and starts again with the first; "m_52" has
        // index 51 and gets the fourth, since 51 % 8 is 3.
        string background = backgrounds[index % backgrounds.Length];
        // The lambda keeps the unchanged portrait, so drawing the copy calls the hero's original
        // drawing and not itself.
        return portrait with { Draw = Pen.CreateDrawing(pen => DrawOnBackground(pen, portrait, background)) };
    }

    /// <summary>The index of a portrait by its name: 0 for "m_01", 51 for "m_52", or -1 for names of another form.</summary>
    static int ParseIndex(string name)
    {
        const string prefix = "m_";
        // Exactly two characters must follow the prefix, which matches the two-digit form in
        // Names; "m_1" and "m_001" are refused.
        bool hasTwoCharactersAfterPrefix = name.Length == prefix.Length + 2 && name.StartsWith(prefix, StringComparison.Ordinal);
        if (hasTwoCharactersAfterPrefix && int.TryParse(name.AsSpan(prefix.Length), out int number))
            return number - 1;
        return -1;
    }

    static void DrawOnBackground(Pen pen, Picture portrait, string background)
    {
        // The box and the gradient both span the portrait's own bounds, so the colours run from
        // its top edge to its bottom edge whatever its size.
        SKRect bounds = portrait.Bounds;
        using SKPath box = Paths.CreateBox(bounds.Left, bounds.Top, bounds.Width, bounds.Height, radius: 0f);
        using SKShader gradient = new VerticalGradient(background).CreateShader(bounds.Top, bounds.Bottom);
        pen.Fill(box, gradient);
        // Must come after the fill, which would otherwise cover the hero.
        portrait.Draw(pen.Canvas);
    }
}
