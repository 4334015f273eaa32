/*
 * Sends a coupon for a user; couponNo is text, so leading zeros survive.
 */
namespace Roveru77;

public class RequestCouponClass : iJsonRecord
{
    public string? userID;
    public string? couponNo;
}
