using System.Globalization;

namespace Vellicor.Art;

/// <summary>The 49 marks among which a guild chooses: seven fields with seven signs.</summary>
static class GuildEmblems
{
    const string Prefix = "Kh_guildCastle_Icon_", Shield = "M8 5h48c2 28-5 44-24 55C13 49 6 33 8 5z";

    static readonly string[] signs = ["crown", "swords", "fire", "star", "skull", "magic", "castle"];

    static readonly (string Tone, string Mark)[] fields =
    [
        ("deep",   "in fill 34509A M32 0h32v64H32z"),
        ("red",    "in fill 7C2D2B M0 0h64L0 64z"),
        ("green",  "in line 12 F6E9CB M32 0v64M0 27h64"),
        ("violet", "in line 14 5C3797 M-4 4l72 56"),
        ("dark",   "in fill F0AF3C M0 0h64v14H0z"),
        ("teal",   "in line 10 F6E9CB M-2 60L32 22l34 38"),
        ("white",  "in fill E8705C M0 0h16v64H0zM48 0h16v64H48z"),
    ];

    public static IEnumerable<string> Names => Enumerable.Range(1, signs.Length * fields.Length).Select(mark => string.Create(CultureInfo.InvariantCulture, $"{Prefix}{mark:00}"));

    [Pictures("GuildMarkIcon")]
    public static Picture? Find(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal) || !int.TryParse(name.AsSpan(Prefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out int mark)
            || mark < 1 || mark > signs.Length * fields.Length)
            return null;
        (string tone, string pattern) = fields[(mark - 1) % fields.Length];
        string sign = signs[((mark - 1) / fields.Length + mark - 1) % signs.Length];
        return InterfaceIcons.Picture($"{tone} {Shield}\n{pattern}\nicon {sign} 15 11 0.53");
    }
}
