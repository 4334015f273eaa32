/*
 * Makes the player with this user number the master of the guild.
 */
namespace Roveru77;

public class RequestSetGuildMaster : iJsonRecord
{
    public int guildNo;
    public int userNo;
}
