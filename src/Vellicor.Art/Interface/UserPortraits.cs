using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The 52 portraits among which a player chooses, "m_01" to "m_52": heroes in front of a coloured wall.</summary>
static class UserPortraits
{
    static readonly string[] heroes =
    [
        "Champion", "Whitemage", "Marksman", "Darkwizard", "Fencer", "Archmagef", "Ranger", "Highlord", "NightBlade", "Redmage",
        "Elfranger", "Goldenwarrior", "Shyde", "Masterbowman", "Bloodswordsman", "Enchantress", "OrcAssassin", "Prophetess", "Celestial", "Slicer",
        "Whitecleric", "Hunteress", "Necromancer", "Efraim", "Icefairy", "Cotinga", "Humanqueen", "Sentry", "Sylpharcher", "Fanatic",
        "Blizzard", "Master", "Elynia", "Fireslicer1", "Seeress", "Vanquisher", "Menchantress", "Shaman", "Assassinbow", "Tempestmage",
        "Spearmanx", "Mysticdeadshot", "Lord", "Acolyte", "Elvishbladedancer", "Masterofdarkness", "Druid", "Xslayer", "Adeptn", "Archnecromancer",
        "Windlasher", "Navenger",
    ];

    static readonly string[] walls = ["8FB4E6 2F4674", "E6B48F 74462F", "9AD08C 2F6E48", "C79BF2 4A2F7A", "F2C668 7A5420", "E89AA8 7C2D3F", "8CE0D6 2A5F66", "AAB4CC 39435F"];

    public static IEnumerable<string> Names => heroes.Select((_, i) => $"m_{i + 1:00}");

    [Pictures("UserPortraitIcon")]
    public static Picture? Find(string name)
    {
        int index = name.Length == 4 && name.StartsWith("m_", StringComparison.Ordinal) && int.TryParse(name.AsSpan(2), out int number) ? number - 1 : -1;
        if ((uint)index >= (uint)heroes.Length || PictureBook.Find($"Portrait/{heroes[index]}") is not { } hero)
            return null;
        return hero with
        {
            Draw = Pen.CreateDrawing(pen =>
            {
                using (SKShader wall = new VerticalGradient(walls[index % walls.Length]).CreateShader(hero.Bounds.Top, hero.Bounds.Bottom))
                    pen.Fill(Paths.CreateBox(hero.Bounds.Left, hero.Bounds.Top, hero.Bounds.Width, hero.Bounds.Height, 0f), wall);
                hero.Draw(pen.Canvas);
            }),
        };
    }
}
