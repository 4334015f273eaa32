namespace Vellicor.LocalServer.Tests;

/// <summary>What may be had once, and must not be lost on the way.</summary>
public class DailyTests
{
    [Fact]
    public async Task A_coupon_is_used_up_by_the_save_that_can_hold_its_mails()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        Assert.Equal(eCouponResult.NotValid, await Redeem(home, "NOCODE"));
        await home.Save(await home.Load());
        Assert.Equal(eCouponResult.Ok, await Redeem(home, ExampleCoupon.Code));
        Assert.Equal(eCouponResult.Ok, await Redeem(home, ExampleCoupon.Code));    // the game ended before it saved
        await home.Save(await home.Load());
        Assert.Equal(eCouponResult.Used, await Redeem(home, ExampleCoupon.Code));
    }

    static async Task<eCouponResult> Redeem(AtHome home, string code) =>
        ((CouponResultClass)await home.Get(eServerAPIType.RequestCoupon, new RequestCouponClass { couponNo = code }.ToJson())).result;
}
