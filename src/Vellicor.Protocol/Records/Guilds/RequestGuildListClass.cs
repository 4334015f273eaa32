namespace Roveru77;

/// <summary>Searches for guilds.</summary>
public class RequestGuildListClass : iJsonRecord
{
    /// <summary>A part of the guild's name, or an empty text for any guild.</summary>
    public string? search;
    public eSupportLanguage language;
}
