namespace Vellicor.Protocol;

/// <summary>
/// Why the server has refused a request. If the game can explain the reason to the player, the server answers with its name, such as "NoGuild".
/// </summary>
public enum eRefusal
{
    Other = 0,

    /// <summary>The player isn't a member of a guild. He may have been removed a moment ago.</summary>
    NoGuild = 1,

    /// <summary>The name of the new guild is taken or not allowed.</summary>
    GuildName = 2,
}
