namespace Roveru77;

public class CouponResultClass
{
    public eCouponResult result;
    public int couponType;
}
