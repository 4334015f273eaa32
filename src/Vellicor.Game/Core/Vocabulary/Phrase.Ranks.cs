using static Vellicor.Protocol.eSupportLanguage;

namespace Vellicor.Game;

/// <summary>Texts of ranks.</summary>
public static partial class Phrase
{
    /// <summary>A rank: "3rd", "第3名".</summary>
    public static string Rank(int ranking) => Locale.Text("{0}위", ranking.ToNumberFormat() + GetOrdinalSuffix(ranking));

    /// <summary>The player's own rank: "3rd", "Unranked", or "-" while the server hasn't told it.</summary>
    public static string OwnRank(int ranking) => ranking switch
    {
        <= 0 => "-",
        CommonDefinition.NOT_RANKED => Locale.Text("미참여"),
        _ => Rank(ranking),
    };

    /// <summary>A range of ranks: "4–20". When <paramref name="last"/> is int.MaxValue, the range has no end: "2,001+".</summary>
    public static string Ranks(int first, int last)
    {
        if (first == last)
            return Rank(first);
        if (last == int.MaxValue)
            return Locale.Text("{0}위~", first.ToNumberFormat());

        // English ranges have no ending: "4–20", not "4–20th".
        bool omitsSuffixAfterRange = DataManager.GetSystemLanguage() == English;
        string suffixOfWholeRange = omitsSuffixAfterRange ? "" : GetOrdinalSuffix(last);
        string range = Range(first.ToNumberFormat(), last.ToNumberFormat());
        return Locale.Text("{0}위", range + suffixOfWholeRange);
    }

    /// <summary>The ending of an ordinal number, where it depends on the number. Endings that are always the same are in the language table.</summary>
    static string GetOrdinalSuffix(int ranking)
    {
        bool isTeen = ranking % 100 is 11 or 12 or 13;
        const int digitWithUsualSuffix = 0;
        int decisiveDigit = isTeen ? digitWithUsualSuffix : ranking % 10;
        return (DataManager.GetSystemLanguage(), decisiveDigit) switch
        {
            (English, 1) => "st",
            (English, 2) => "nd",
            (English, 3) => "rd",
            (English, _) => "th",
            (French, _) => ranking == 1 ? "er" : "e",
            _ => "",
        };
    }
}
