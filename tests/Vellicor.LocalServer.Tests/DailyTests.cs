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

    [Theory]
    [InlineData(eServerAPIType.RequestCheckCanGetGift, null)]
    [InlineData(eServerAPIType.DoRespect, """{"respectTargetUserNo":20001500}""")]
    public async Task A_claim_is_used_up_by_the_save_that_can_hold_what_it_brought(eServerAPIType claim, string? data)
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        for (int lost = 0; lost < 2; lost++)
            await home.Get(claim, data);
        await home.Save(await home.Load());
        Assert.Equal(eServerResult.ERROR, (await home.Ask(claim, data)).Result);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public async Task A_match_has_begun_when_its_ticket_is_saved(bool isSaved, int lost)
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        UserSaveDataOrgClass player = await home.Load();
        await home.Get(eServerAPIType.SearchPvP, "{}");
        if (isSaved)
            await home.Save(player);
        home.Time.Now += TimeSpan.FromSeconds(10);
        Assert.Equal(1, ((MyPvPInfoClass)await home.Get(eServerAPIType.GetMyPvPInfo)).totalBattleLose);
        await home.Load();    // the game starts anew
        Assert.Equal(lost, ((MyPvPInfoClass)await home.Get(eServerAPIType.GetMyPvPInfo)).totalBattleLose);
    }

    static async Task<eCouponResult> Redeem(AtHome home, string code) =>
        ((CouponResultClass)await home.Get(eServerAPIType.RequestCoupon, new RequestCouponClass { couponNo = code }.ToJson())).result;
}
