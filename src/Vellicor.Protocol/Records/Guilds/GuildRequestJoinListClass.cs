namespace Roveru77;

/// <summary>The players who ask to join a guild.</summary>
public class GuildRequestJoinListClass
{
    public GuildUserInfo[]? userList;
}
