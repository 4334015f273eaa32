using System.Net.Mail;

namespace Vellicor.Game;

/// <summary>Where the makers of an edition read what players write. A setting; without it nobody can be written to.</summary>
public static class SupportMail
{
    public const string Key = "SupportAddress";

    public static string Address => Parsed?.Address ?? "";

    public static bool Exists => Parsed is not null;

    static MailAddress? Parsed =>
        World.Current.Settings.GetText(Key) is { Length: > 0 } text
            && MailAddress.TryCreate(text, out MailAddress? address) && address.Address == text ? address : null;

    /// <summary>Opens the player's own mail program with a new letter.</summary>
    public static void Write(string subject)
    {
        if (Parsed is { } to)
            WebPages.Open(new Uri($"mailto:{Uri.EscapeDataString(to.User)}@{Uri.EscapeDataString(to.Host)}?subject={Uri.EscapeDataString(subject)}"));
    }
}
