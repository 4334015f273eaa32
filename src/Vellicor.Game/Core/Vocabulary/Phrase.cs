namespace Vellicor.Game;

/// <summary>Puts pieces of text together as the player's language does: each way is a row of the language table.</summary>
public static class Phrase
{
    /// <summary>"Hero 1 (Stein)"</summary>
    public static string WithNote(string text, object note) => string.Format(Locale.Text("{0}({1})"), text, note);

    /// <summary>"Essence ×4"</summary>
    public static string Pieces(string item, string amount) => string.Format(Locale.Text("{0} {1}개"), item, amount);

    /// <summary>"×4"</summary>
    public static string Pieces(string amount) => Pieces("", amount).Trim();

    /// <summary>"Essence ×4", "100 Honor Points", "30 Gems", "3x Game Speed 2h".</summary>
    public static string Amount(string name, long amount, eAssetType asset)
    {
        string unit = Util.GetAssetAmountString(asset), number = amount.ToNumberFormat();
        return unit == Locale.Text("개") ? Pieces(name, number)
            : unit == Locale.Text("점") ? string.Format(Locale.Text("{0} {1}점"), name, number)
            : unit.Length == 0 ? string.Format(Locale.Text("{0} {1}"), name, number)
            : $"{name} {number}{unit}";
    }

    public static string Amount(eAssetType asset, long amount) => Amount(Util.GetAssetString(asset), amount, asset);

    /// <summary>"1–2"</summary>
    public static string Range(string first, string last) => first + Locale.Text("~") + last;

    /// <summary>"4–20th", in one line; the last tier has no end: "2001+".</summary>
    public static string Ranks(string tier) => tier.Split("~\r\n") is [var first, var last] ? Range(first, last)
        : tier.EndsWith('~') && Locale.Text("~") != "~" ? $"{string.Concat(tier.Where(char.IsAsciiDigit))}+"
        : tier;

    /// <summary>"Lv.12"</summary>
    public static string Level(long level) => string.Format(Locale.Text("{0} 레벨"), level.ToNumberFormat());

    /// <summary>"Gear · Weapon": the kind, and what of it.</summary>
    public static string Kind(string kind, string part) => string.Format(Locale.Text("{0}-{1}"), kind, part);
}
