using static Vellicor.Protocol.eSupportLanguage;

namespace Vellicor.Game;

/// <summary>Places in a ranking.</summary>
public static partial class Phrase
{
    /// <summary>"3rd", "第3名"</summary>
    public static string Rank(int ranking) => Locale.Text("{0}위", ranking.ToNumberFormat() + GetOrdinalSuffix(ranking));

    /// <summary>One's own place: "3rd", "Not Joined", or "-" as long as it isn't known.</summary>
    public static string OwnRank(int ranking) => ranking switch
    {
        <= 0 => "-",
        CommonDefinition.NOT_RANKED => Locale.Text("미참여"),
        _ => Rank(ranking),
    };

    /// <summary>"4–20"; without an end "2,001+". English has an ending for single places only.</summary>
    public static string Ranks(int first, int last) => first == last ? Rank(first)
        : last == int.MaxValue ? Locale.Text("{0}위~", first.ToNumberFormat())
        : Locale.Text("{0}위", Range(first.ToNumberFormat(), last.ToNumberFormat() + (DataManager.GetSystemLanguage() == English ? "" : GetOrdinalSuffix(last))));

    /// <summary>What changes with the number. What doesn't stands in the language table.</summary>
    static string GetOrdinalSuffix(int ranking) => (DataManager.GetSystemLanguage(), ranking % 100 is 11 or 12 or 13 ? 0 : ranking % 10) switch
    {
        (English, 1) => "st",
        (English, 2) => "nd",
        (English, 3) => "rd",
        (English, _) => "th",
        (Swedish, 1 or 2) => ":a",
        (Swedish, _) => ":e",
        (French, _) => ranking == 1 ? "er" : "e",
        _ => "",
    };
}
