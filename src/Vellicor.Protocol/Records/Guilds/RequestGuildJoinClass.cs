/*
 * Asks to join a guild, which either admits the player at once or makes him wait.
 */
namespace Roveru77;

public class RequestGuildJoinClass : iJsonRecord
{
    public string userID = "";
    public int guildNo;
}

public class RequestGuildJoinResultClass
{
    public eRequestGuildJoinResult result;
}
