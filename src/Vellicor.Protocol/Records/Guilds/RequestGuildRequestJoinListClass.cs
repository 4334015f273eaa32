/*
 * Asks for the players who wait until the guild's master accepts or denies them.
 */
namespace Roveru77;

public class RequestGuildRequestJoinListClass : iJsonRecord
{
    public int guildNo;
}
