using System.Net.Mail;

namespace Vellicor.Game;

/// <summary>The mail address of the makers of the game. If the game's settings don't contain an address, the player can't write a mail to them.</summary>
public static class SupportMail
{
    /// <summary>The key of the setting that contains the address.</summary>
    public const string Key = "SupportAddress";

    public static string Address => ReadAddress()?.Address ?? "";

    public static bool Exists => ReadAddress() is not null;

    /// <summary>Reads the address from the settings. Returns null if the setting is empty or contains anything else than a plain mail address.</summary>
    static MailAddress? ReadAddress()
    {
        string text = World.Current.Settings.GetText(Key);
        if (text.Length == 0 || !MailAddress.TryCreate(text, out MailAddress? address))
            return null;
        return address.Address == text ? address : null;
    }

    /// <summary>Opens the player's mail program with a new mail to the makers of the game.</summary>
    public static void Write(string subject)
    {
        MailAddress? address = ReadAddress();
        if (address is null)
            return;
        string recipient = $"{Uri.EscapeDataString(address.User)}@{Uri.EscapeDataString(address.Host)}";
        WebPages.Open(new Uri($"mailto:{recipient}?subject={Uri.EscapeDataString(subject)}"));
    }
}
