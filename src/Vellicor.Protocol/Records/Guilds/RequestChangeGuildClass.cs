namespace Roveru77;

public class RequestChangeGuildClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public string? guildWelcome;
    public string? guildMessage;
    public int guildMark;
    public bool joinManual;
}
