using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>What may be had once, and must not be lost on the way.</summary>
public class DailyTests
{
    /// <summary>The game hands out itself what was granted: it hears the same answer until a save names the claim.</summary>
    [Theory]
    [InlineData(eServerAPIType.RequestCheckCanGetGift, "")]
    [InlineData(eServerAPIType.UpdateADLastRequestDate, "")]
    [InlineData(eServerAPIType.DoRespect, """{"respectTargetUserNo":20001500}""")]
    [InlineData(eServerAPIType.SetGetAttendanceReward, """{"checkAttendanceDate":"2026-03-04 00:00:00"}""")]
    [InlineData(eServerAPIType.RequestCoupon, """{"couponNo":"hero26"}""")]
    public async Task A_claim_is_granted_until_a_save_holds_what_it_brought(eServerAPIType mode, string data)
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 1000);
        UserSaveDataOrgClass player = await home.Load();
        string given = (await Claim("first")).Text;
        home.Time.Now += TimeSpan.FromDays(5);
        await home.Forms.Save(player);    // it was on its way
        Assert.Equal((HttpStatusCode.OK, given), await Claim("first"));
        await home.Forms.Save(player, goods: new() { claims = ["first"] });
        Assert.Equal(HttpStatusCode.Conflict, (await Claim("first")).Status);

        Task<(HttpStatusCode Status, string Text)> Claim(string key) =>
            home.Forms.Repeat(key, ("Mode", $"{(int)mode}"), ("Server", "0"), ("Slot", "0"), ("UserNo", "0"), ("Data", data));
    }

    /// <summary>The next one is another: it is granted when its time has come, and not before.</summary>
    [Fact]
    public async Task What_was_given_is_not_given_again_at_once()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 1);
        foreach (eCouponResult result in new[] { eCouponResult.Ok, eCouponResult.Used })
            Assert.Equal(result, ((CouponResultClass)await home.Get(eServerAPIType.RequestCoupon, new RequestCouponClass { couponNo = ExampleCoupon.Code }.ToJson())).result);
        foreach (eServerResult result in new[] { eServerResult.OK, eServerResult.ERROR })
            Assert.Equal(result, (await home.Ask(eServerAPIType.RequestCheckCanGetGift)).Result);
        home.Time.Now += TimeSpan.FromHours(3);
        Assert.Equal(eServerResult.OK, (await home.Ask(eServerAPIType.RequestCheckCanGetGift)).Result);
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
}
