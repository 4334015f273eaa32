/*
 * Outcome that RequestBillingClass carries in validateResult, separately from its purchase
 * verdict.
 */
namespace Vellicor.Protocol;

public enum eValidateResult
{
    Pass = 0,
    NotPass = 1,
}
