namespace Vellicor.Protocol;

/// <summary>Why the server says no, where the player is told of it. Its name is the answer's text; all other refusals have words for the log.</summary>
public enum eRefusal
{
    Other = 0,
    /// <summary>The player is in no guild, or not any more.</summary>
    NoGuild = 1,
    /// <summary>Another guild is called so, or none may be.</summary>
    GuildName = 2,
}
