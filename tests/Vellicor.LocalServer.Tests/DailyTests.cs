using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>Things that a player gets once a day or once within some hours.</summary>
public class DailyTests
{
    /// <summary>The game itself gives the player what the server grants. So the server has to grant it again until a save contains it.</summary>
    [Theory]
    [InlineData(Api.RequestCheckCanGetGift, "")]
    [InlineData(Api.UpdateADLastRequestDate, "")]
    [InlineData(Api.DoRespect, """{"respectTargetUserNo":20001500}""")]
    [InlineData(Api.SetGetAttendanceReward, """{"checkAttendanceDate":"2026-03-04 00:00:00"}""")]
    [InlineData(Api.RequestCoupon, """{"couponNo":"hero26"}""")]
    public async Task A_claim_is_granted_again_until_a_save_contains_it(Api mode, string data)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1000);
        UserSaveDataOrgClass player = await game.Load();
        var (_, firstAnswer) = await game.Forms.SendWithKey("claim", mode, data);

        game.Clock.Now += TimeSpan.FromDays(5);
        await game.Forms.Save(player);    // made before the game got the answer
        Assert.Equal(new ServerAnswer(HttpStatusCode.OK, firstAnswer), await game.Forms.SendWithKey("claim", mode, data));

        await game.Forms.Save(player, goods: new() { claims = ["claim"] });
        var (status, _) = await game.Forms.SendWithKey("claim", mode, data);
        Assert.Equal(HttpStatusCode.Conflict, status);
    }

    /// <summary>The player takes no reward at first. Each day on which he was here counts, and each reward can be claimed later, but only once.</summary>
    [Fact]
    public async Task Attendance_rewards_of_earlier_days_can_still_be_claimed()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);
        await game.Get<CheckAttendanceResult>(Api.CheckAttendance);
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.Get<CheckAttendanceResult>(Api.CheckAttendance);

        game.Clock.Now += TimeSpan.FromDays(4);
        var fifthDay = await game.Get<CheckAttendanceResult>(Api.CheckAttendance);
        Assert.Equal(1, fifthDay.attendanceCount);
        Assert.Equal([1, 2], fifthDay.earlierDays.Select(day => day.attendanceCount));

        foreach (CheckAttendanceResult day in fifthDay.earlierDays)
        {
            await game.Send(Api.SetGetAttendanceReward, Json.Write(day));
            await game.ExpectRefusal(Api.SetGetAttendanceReward, Json.Write(day));
        }
        var afterwards = await game.Get<CheckAttendanceResult>(Api.CheckAttendance);
        Assert.Empty(afterwards.earlierDays);
        Assert.True(afterwards.canGetReward);
    }

    [Fact]
    public async Task A_coupon_works_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);
        var request = new RequestCouponClass { couponNo = ExampleCoupon.Code };
        Assert.Equal(eCouponResult.Ok, (await game.Get<CouponResultClass>(Api.RequestCoupon, request)).result);
        Assert.Equal(eCouponResult.Used, (await game.Get<CouponResultClass>(Api.RequestCoupon, request)).result);
    }

    [Fact]
    public async Task The_next_gift_comes_after_three_hours()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);
        await game.Send(Api.RequestCheckCanGetGift);
        await game.ExpectRefusal(Api.RequestCheckCanGetGift);
        game.Clock.Now += TimeSpan.FromHours(3);
        await game.Send(Api.RequestCheckCanGetGift);
    }

    /// <summary>The game shows how long the player has to wait for the next gift and the next video. A new player can have the first gift at once.</summary>
    [Fact]
    public async Task The_server_knows_when_the_player_last_got_something()
    {
        const string now = "2026-03-04 12:00:00";
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);
        Assert.Equal(("2026-03-04 09:00:00", ""), await GetTimes());
        await game.Send(Api.RequestCheckCanGetGift);
        await game.Send(Api.UpdateADLastRequestDate);
        Assert.Equal((now, now), await GetTimes());

        async Task<(string Gift, string Video)> GetTimes() =>
            ((await game.Get<LastGetGiftDate>(Api.RequestLastGetGiftDate)).lastGetDate!, (await game.Get<RandomADInfoClass>(Api.GetADLastRequestDate)).date);
    }

    /// <summary>The game saves as soon as a match starts. If no save knows the match, the game has ended before it, and the player hasn't lost it.</summary>
    /// <param name="hasAnswer">Whether the game has learned that there is a match. If not, its next save says so.</param>
    [Theory]
    [InlineData(false, true, 0)]
    [InlineData(true, true, 1)]
    [InlineData(true, false, 0)]
    public async Task A_match_only_counts_if_a_save_knows_its_ticket(bool isSaved, bool hasAnswer, int lostMatches)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();
        await game.Forms.SendWithKey("match", Api.SearchPvP, new RequestSearchPvPClass { pvpType = ePvPType.Normal }.ToJson());
        if (isSaved)
            await game.Forms.Save(player, goods: new() { doubts = hasAnswer ? [] : ["match"] });
        game.Clock.Now += TimeSpan.FromSeconds(10);
        Assert.Equal(1, (await game.GetPvPInfo()).totalBattleLose);

        await game.Load();
        Assert.Equal(lostMatches, (await game.GetPvPInfo()).totalBattleLose);
    }
}
