using System.Globalization;

namespace Vellicor.Art;

/// <summary>The 49 emblems among which a guild chooses. Each emblem combines one of seven patterned shields with one of seven signs.</summary>
static class GuildEmblems
{
    const string NamePrefix = "Kh_guildCastle_Icon_";
    const string ShieldShape = "M8 5h48c2 28-5 44-24 55C13 49 6 33 8 5z";

    /// <summary>The x and y coordinates of the sign on the shield, and its scale, in the notation of the <see cref="IconTable"/>.</summary>
    const string SignPositionAndScale = "15 11 0.53";

    /// <summary>The signs on the shields, by the names of their icons in the <see cref="IconTable"/>.</summary>
    static readonly string[] signs = ["crown", "swords", "fire", "star", "skull", "magic", "castle"];

    /// <summary>The colour of each shield, and its pattern as a line in the notation of the <see cref="IconTable"/>.</summary>
    static readonly (string Color, string Pattern)[] shields =
    [
        ("deep",   "in fill 34509A M32 0h32v64H32z"),
        ("red",    "in fill 7C2D2B M0 0h64L0 64z"),
        ("green",  "in line 12 F6E9CB M32 0v64M0 27h64"),
        ("violet", "in line 14 5C3797 M-4 4l72 56"),
        ("dark",   "in fill F0AF3C M0 0h64v14H0z"),
        ("teal",   "in line 10 F6E9CB M-2 60L32 22l34 38"),
        ("white",  "in fill E8705C M0 0h16v64H0zM48 0h16v64H48z"),
    ];

    static int Count => signs.Length * shields.Length;

    /// <summary>The names of all emblems, from "Kh_guildCastle_Icon_01" to "Kh_guildCastle_Icon_49".</summary>
    public static IEnumerable<string> Names => Enumerable.Range(1, Count).Select(number => string.Create(CultureInfo.InvariantCulture, $"{NamePrefix}{number:00}"));

    [Pictures("GuildMarkIcon")]
    public static Picture? Find(string name)
    {
        if (!name.StartsWith(NamePrefix, StringComparison.Ordinal))
            return null;
        bool hasNumber = int.TryParse(name.AsSpan(NamePrefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out int number);
        if (!hasNumber || number < 1 || number > Count)
            return null;

        int index = number - 1;

        // The shields repeat after seven emblems. The signs then move on by one, so that no two emblems have the same shield and the same sign.
        int signShiftThatAvoidsRepetition = index / shields.Length;
        string sign = signs[(index + signShiftThatAvoidsRepetition) % signs.Length];
        var shield = shields[index % shields.Length];
        return InterfaceIcons.CreatePicture($"""
            {shield.Color} {ShieldShape}
            {shield.Pattern}
            icon {sign} {SignPositionAndScale}
            """);
    }
}
