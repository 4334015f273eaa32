namespace Roveru77;

public class GuildRequestJoinListClass
{
    public GuildUserInfo[]? userList;
}
