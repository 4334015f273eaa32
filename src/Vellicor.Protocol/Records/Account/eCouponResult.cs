/*
 * Outcome of a coupon request; an unset result reads as NotTerm, not Ok.
 */
namespace Vellicor.Protocol;

public enum eCouponResult
{
    NotTerm = 0,
    NotValid = 1,
    Expired = 2,
    Used = 3,
    Overlap = 4,
    Ok = 5,
}
