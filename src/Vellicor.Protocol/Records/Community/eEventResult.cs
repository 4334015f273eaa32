/*
 * Outcome of a reinforcement in EventInfoClass; None is the value when unset.
 */
namespace Vellicor.Protocol;

public enum eEventResult
{
    None = 0,
    ReinforceSuccess = 1,
    ReinforceFail = 2,
}
