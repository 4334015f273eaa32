namespace Roveru77;

public class RequestCreateGuildClass : iJsonRecord
{
    public string? userID;
    public string? guildName;
    public string? guildWelcome;
    public int guildMark;

    /// <summary>Whether the guild's master must accept new members.</summary>
    public bool joinManual;
    public eSupportLanguage language;
}
