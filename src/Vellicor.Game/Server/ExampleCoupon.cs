namespace Vellicor.Game;

/// <summary>The code that the coupon window shows as an example. The server for playing alone takes it, once an account.</summary>
public static class ExampleCoupon
{
    public const string Code = "HERO26";
}
