/*
 * Outcome of a research request. Guild points matter for a master's research, while a member's
 * takes hours.
 */
namespace Vellicor.Protocol;

public enum eResultLevelUpResult
{
    Ok = 0,
    NotEnoughGuildPoint = 1,
    Error = 2,
}
