namespace Vellicor.Protocol;

/// <summary>
/// Why the server refuses a request, if the player is told the reason. The server's answer is then the name of the member. Other refusals are
/// answered with a sentence for the log.
/// </summary>
public enum eRefusal
{
    Other = 0,

    /// <summary>The player isn't a member of a guild. He may have been removed a moment ago.</summary>
    NoGuild = 1,

    /// <summary>The name of the new guild is taken or not allowed.</summary>
    GuildName = 2,
}
