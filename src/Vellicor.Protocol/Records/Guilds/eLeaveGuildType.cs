/*
 * Tells whether RequestLeaveGuild names the leaving player by userID or a banished one by userNo.
 */
namespace Vellicor.Protocol;

public enum eLeaveGuildType
{
    Self = 0,
    Banishment = 1,
}
