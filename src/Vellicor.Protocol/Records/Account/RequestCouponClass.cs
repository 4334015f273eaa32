namespace Roveru77;

/// <summary>Asks for the reward of a coupon.</summary>
public class RequestCouponClass : iJsonRecord
{
    public string? userID;
    public string? couponNo;
}
