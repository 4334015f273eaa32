namespace Roveru77;

/// <summary>Whether a coupon was accepted.</summary>
public class CouponResultClass
{
    public eCouponResult result;

    /// <summary>Which reward an accepted coupon gives.</summary>
    public int couponType;
}
