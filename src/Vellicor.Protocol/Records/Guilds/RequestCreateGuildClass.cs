namespace Roveru77;

public class RequestCreateGuildClass : iJsonRecord
{
    public string? userID;
    public string? guildName;
    public string? guildWelcome;
    public int guildMark;
    public bool joinManual;
    public eSupportLanguage language;
}
