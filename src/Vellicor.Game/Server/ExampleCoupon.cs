namespace Vellicor.Game;

/// <summary>The coupon code that the coupon window shows as an example. The built-in server accepts it once for each account.</summary>
public static class ExampleCoupon
{
    public const string Code = "HERO26";
}
