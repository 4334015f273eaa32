/*
 * Separates joining at once from a request that still awaits the master's decision.
 */
namespace Vellicor.Protocol;

public enum eRequestGuildJoinResult
{
    SuccessJoinImmediately = 0,
    SuccessRequestJoin = 1,
    Error = 2,
}
