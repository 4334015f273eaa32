using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>What the player gets once a day or once within some hours, and how the server learns whether he has got it.</summary>
public class DailyTests
{
    /// <summary>The key of the request with which the game begins a match.</summary>
    const string KeyOfMatch = "match";

    /// <summary>
    /// The game itself gives the player what the server has granted. If the server's answer gets lost, the player has nothing yet, and the game sends the same
    /// request again.
    /// </summary>
    [Theory]
    [InlineData("gift")]
    [InlineData("reward for a video")]
    [InlineData("reward for respect")]
    [InlineData("reward for attendance")]
    [InlineData("coupon")]
    public async Task What_the_player_claims_is_granted_again_as_long_as_no_save_contains_it(string goods)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1000);

        ServerAnswer lostAnswer = await Claim(game, goods);
        game.Clock.Now += TimeSpan.FromDays(5);
        await SaveWith(game, claimedGoods: []);
        ServerAnswer nextAnswer = await Claim(game, goods);

        Assert.Equal(HttpStatusCode.OK, lostAnswer.Status);
        Assert.Equal(lostAnswer, nextAnswer);
    }

    [Theory]
    [InlineData("gift")]
    [InlineData("reward for a video")]
    [InlineData("reward for respect")]
    [InlineData("reward for attendance")]
    [InlineData("coupon")]
    public async Task What_the_player_claims_isnt_granted_again_once_a_save_contains_it(string goods)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1000);
        await Claim(game, goods);

        await SaveWith(game, claimedGoods: [goods]);
        ServerAnswer nextAnswer = await Claim(game, goods);

        Assert.Equal(HttpStatusCode.Conflict, nextAnswer.Status);
    }

    [Fact]
    public async Task The_player_can_claim_each_attendance_reward_of_earlier_days_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);
        await Attend(game);
        game.Clock.Now += TimeSpan.FromDays(1);
        await Attend(game);
        game.Clock.Now += TimeSpan.FromDays(1);
        CheckAttendanceResult[] earlierDays = (await Attend(game)).earlierDays;

        bool getsFirstReward = await TryClaimReward(game, earlierDays[0]);
        bool getsSecondReward = await TryClaimReward(game, earlierDays[1]);
        bool getsSecondRewardAgain = await TryClaimReward(game, earlierDays[1]);

        Assert.True(getsFirstReward);
        Assert.True(getsSecondReward);
        Assert.False(getsSecondRewardAgain);
        Assert.Empty((await Attend(game)).earlierDays);
    }

    /// <summary>The rewards get better with each day in a row.</summary>
    [Fact]
    public async Task When_the_player_misses_a_day_his_days_in_a_row_begin_anew()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);

        CheckAttendanceResult firstDay = await Attend(game);
        game.Clock.Now += TimeSpan.FromDays(1);
        CheckAttendanceResult nextDay = await Attend(game);
        game.Clock.Now += TimeSpan.FromDays(2);
        CheckAttendanceResult dayAfterPause = await Attend(game);

        Assert.Equal(1, firstDay.attendanceCount);
        Assert.Equal(2, nextDay.attendanceCount);
        Assert.Equal(1, dayAfterPause.attendanceCount);
    }

    [Fact]
    public async Task A_coupon_works_only_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);
        var coupon = new RequestCouponClass { couponNo = ExampleCoupon.Code };

        var firstAnswer = await game.Get<CouponResultClass>(Api.RequestCoupon, coupon);
        var secondAnswer = await game.Get<CouponResultClass>(Api.RequestCoupon, coupon);

        Assert.Equal(eCouponResult.Ok, firstAnswer.result);
        Assert.Equal(eCouponResult.Used, secondAnswer.result);
    }

    [Fact]
    public async Task The_next_gift_can_be_claimed_after_three_hours()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);

        bool getsFirstGift = await game.TryClaimGift();
        game.Clock.Now += TimeSpan.FromHours(2.9);
        bool getsGiftTooEarly = await game.TryClaimGift();
        game.Clock.Now += TimeSpan.FromHours(0.1);
        bool getsNextGift = await game.TryClaimGift();

        Assert.True(getsFirstGift);
        Assert.False(getsGiftTooEarly);
        Assert.True(getsNextGift);
    }

    /// <summary>From the time of the last gift, the game calculates how long the player has to wait for the next gift.</summary>
    [Fact]
    public async Task The_server_tells_when_the_player_got_his_last_gift()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);

        string timeForNewPlayer = await GetTimeOfLastGift(game);
        await game.TryClaimGift();
        string timeAfterFirstGift = await GetTimeOfLastGift(game);

        string now = game.Clock.Now.DateTime.ToStringTime();
        string threeHoursAgo = game.Clock.Now.DateTime.AddHours(-3).ToStringTime();
        Assert.Equal(threeHoursAgo, timeForNewPlayer);    // so he can get the first gift at once
        Assert.Equal(now, timeAfterFirstGift);
    }

    [Fact]
    public async Task The_server_tells_when_the_player_watched_his_last_video()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 1);

        string timeForNewPlayer = await GetTimeOfLastVideo(game);
        await game.Send(Api.UpdateADLastRequestDate);
        string timeAfterFirstVideo = await GetTimeOfLastVideo(game);

        string now = game.Clock.Now.DateTime.ToStringTime();
        Assert.Empty(timeForNewPlayer);
        Assert.Equal(now, timeAfterFirstVideo);
    }

    /// <summary>The game saves as soon as a match begins. The save contains that its ticket is used.</summary>
    [Fact]
    public async Task A_match_in_which_the_player_closes_the_game_counts_as_a_defeat()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await BeginMatch(game);
        await SaveUsedTicket(game, isAnswerMissing: false);
        await game.RestartWithoutSaving();

        Assert.Equal(1, await CountDefeats(game));
    }

    [Fact]
    public async Task A_match_doesnt_count_as_a_defeat_if_the_game_was_closed_before_it_could_save_that_the_ticket_is_used()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await BeginMatch(game);
        await game.RestartWithoutSaving();

        Assert.Equal(0, await CountDefeats(game));
    }

    /// <summary>The save tells for which matches the game still waits for the server's answer.</summary>
    [Fact]
    public async Task A_match_doesnt_count_as_a_defeat_if_the_game_never_learned_that_it_had_begun()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await BeginMatch(game);
        await SaveUsedTicket(game, isAnswerMissing: true);
        await game.RestartWithoutSaving();

        Assert.Equal(0, await CountDefeats(game));
    }

    /// <summary>Claims goods for the first time, or again after the answer was lost: the key of the request is the same each time.</summary>
    static Task<ServerAnswer> Claim(GameWithServer game, string goods)
    {
        var (mode, data) = goods switch
        {
            "gift" => (Api.RequestCheckCanGetGift, ""),
            "reward for a video" => (Api.UpdateADLastRequestDate, ""),
            "reward for respect" => (Api.DoRespect, $$"""{"respectTargetUserNo":{{game.Citizens.GetUserNo(index: 500)}}}"""),
            "reward for attendance" => (Api.SetGetAttendanceReward, """{"checkAttendanceDate":"2026-03-04 00:00:00"}"""),
            "coupon" => (Api.RequestCoupon, $$"""{"couponNo":"{{ExampleCoupon.Code}}"}"""),
            _ => throw new ArgumentException(goods),
        };
        return game.Forms.SendWithKey(goods, mode, data);
    }

    /// <summary>Saves the game, in which the player has got these goods.</summary>
    static Task SaveWith(GameWithServer game, string[] claimedGoods) => game.Forms.Save(GetPlayer(), goods: new() { claims = claimedGoods });

    static UserSaveDataOrgClass GetPlayer() => new UserSaveDataClass { no = GameWithServer.PlayerNo, realMaxStageLevel = 500 };

    /// <summary>The player is here today.</summary>
    static Task<CheckAttendanceResult> Attend(GameWithServer game) => game.Get<CheckAttendanceResult>(Api.CheckAttendance);

    static async Task<bool> TryClaimReward(GameWithServer game, CheckAttendanceResult day) =>
        (await game.Request(Api.SetGetAttendanceReward, Json.Write(day))).Result == eServerResult.OK;

    static async Task<string> GetTimeOfLastGift(GameWithServer game) => (await game.Get<LastGetGiftDate>(Api.RequestLastGetGiftDate)).lastGetDate!;

    static async Task<string> GetTimeOfLastVideo(GameWithServer game) => (await game.Get<RandomADInfoClass>(Api.GetADLastRequestDate)).date;

    /// <summary>Begins a match. As long as it isn't won, it counts as lost.</summary>
    static async Task BeginMatch(GameWithServer game)
    {
        await game.Forms.SendWithKey(KeyOfMatch, Api.SearchPvP, new RequestSearchPvPClass { pvpType = ePvPType.Normal }.ToJson());
        game.Clock.Now += TimeSpan.FromSeconds(10);
        Assert.Equal(1, await CountDefeats(game));
    }

    /// <summary>Saves that the ticket for the match is used.</summary>
    /// <param name="isAnswerMissing">Whether the game still waits for the server's answer to its request for the match. The save says so.</param>
    static Task SaveUsedTicket(GameWithServer game, bool isAnswerMissing) =>
        game.Forms.Save(GetPlayer(), goods: new() { doubts = isAnswerMissing ? [KeyOfMatch] : [] });

    static async Task<int> CountDefeats(GameWithServer game) => (await game.GetPvPInfo()).totalBattleLose;
}
