namespace Roveru77;

/// <summary>Changes the texts, the emblem and the entry rule of a guild.</summary>
public class RequestChangeGuildClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public string? guildWelcome;
    public string? guildMessage;
    public int guildMark;

    /// <summary>Whether the guild's master must accept new members.</summary>
    public bool joinManual;
}
