/*
 * Tests the window for the daily attendance reward, with the test playing the part of the server.
 * ReceiveAttendance hands a CheckAttendance result straight to AttendanceReward and waits a
 * second, after which the window stands open. The tests then read its cells and texts or touch its
 * button, and use play.Server to answer or count what the game itself requests. Because
 * ReceiveAttendance goes past play.Server, the answer it delivers isn't the reply to a counted
 * request. The game's state sits in singletons such as DataManager.Instance, so each test gets its
 * own ShellPlay and disposes of it.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.StoreTexts;

namespace Vellicor.Game.Tests;

/// <summary>The window with the attendance reward, which follows what the server says about the day.</summary>
public sealed class AttendanceWindowTests : IDisposable
{
    readonly ShellPlay play = new();

    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;

    /// <summary>
    /// Inactive cells are left out, so the count is that of the rewards the player sees. Each
    /// access searches the current window again.
    /// </summary>
    static RewardCell[] ShownRewards => [.. Window.GetComponentsInChildren<RewardCell>().Where(cell => cell.Object.IsActive)];

    public void Dispose() => play.Dispose();

    [Fact]
    public void While_the_attendance_reward_is_shown_the_players_assets_are_hidden()
    {
        ReceiveAttendance(daysInRow: 1);

        Assert.Equal(eWindowType.AttendanceReward, ShownWindow);
        Assert.False(TopAssetUI.Instance.IsShown());
    }

    [Fact]
    public void The_guild_adds_gold_to_the_jewels_of_the_attendance_reward()
    {
        JoinExperiencedGuild();
        ReceiveAttendance(daysInRow: 2);
        // Copied into an array before the touch, because ShownRewards would otherwise search
        // whatever window is there after the claim.
        AssetInfoClass[] shownRewards = [.. ShownRewards.Select(cell => cell.GetAsset())];

        Touch(Captions.ClaimByMail);
        play.Server.Answer(SetGetAttendanceReward, "OK");

        Assert.Equal([eAssetType.Jewel, eAssetType.Gold], shownRewards.Select(reward => reward.assetType));
        // Assert.Single also requires that jewels and gold arrive together in one mail, in the
        // order in which the window showed them.
        Assert.Equal(shownRewards.Select(reward => reward.amount), Assert.Single(Mails).assetList.Select(reward => reward.amount));
    }

    [Fact]
    public void Without_a_guild_the_attendance_reward_shows_the_jewels_alone()
    {
        ReceiveAttendance(daysInRow: 2);

        Assert.Equal(eAssetType.Jewel, Assert.Single(ShownRewards).GetAsset().assetType);
    }

    [Fact]
    public void The_jewels_and_the_gold_of_the_attendance_reward_stand_side_by_side()
    {
        JoinExperiencedGuild();

        ReceiveAttendance(daysInRow: 2);

        Rect jewels = ShownRewards[0].Object.GetCanvasBounds();
        Rect gold = ShownRewards[1].Object.GetCanvasBounds();
        Assert.False(jewels.Overlaps(gold));
        // Without this line, two cells one above the other would pass too, as they don't overlap
        // either.
        Assert.Equal(jewels.Y, gold.Y);
    }

    [Fact]
    public void If_a_new_day_begins_the_open_window_shows_the_reward_of_that_day()
    {
        ReceiveAttendance(daysInRow: 1);

        ReceiveAttendance(daysInRow: 2);

        Assert.Contains(Locale.Text(RewardOfDaysInRow, 2), Window.GetVisibleTexts());
    }

    /// <summary>The window has stayed open over midnight, and the player claims the reward that it showed before.</summary>
    [Fact]
    public void If_the_server_refuses_an_attendance_reward_the_game_says_so_and_asks_which_one_it_is_now()
    {
        ReceiveAttendance(daysInRow: 1);
        int requestsBefore = play.Server.CountRequests(CheckAttendance);

        Touch(Captions.ClaimByMail);
        play.Server.Answer(SetGetAttendanceReward, "No.", error: "409");

        Assert.Equal(Messages.Error, ShownMessage);
        // The one additional request has to come from the refusal, since the test itself asks for
        // nothing.
        Assert.Equal(requestsBefore + 1, play.Server.CountRequests(CheckAttendance));
    }

    [Fact]
    public void After_midnight_the_game_asks_the_server_for_the_reward_of_the_new_day()
    {
        ReceiveAttendance(daysInRow: 1);
        Wait(seconds: 11f);
        int requestsBeforeMidnight = play.Server.CountRequests(CheckAttendance);

        BeginNextDay();
        Wait(seconds: 11f);

        // The same 11 seconds bring no request before midnight, so the one counted afterwards is
        // due to the new day.
        Assert.Equal(0, requestsBeforeMidnight);
        Assert.Equal(1, play.Server.CountRequests(CheckAttendance));
    }

    [Theory]
    [InlineData("can't be reached")]
    [InlineData("still answers with the day before")]
    public void After_midnight_the_game_asks_once_or_twice_a_minute_as_long_as_the_server(string problem)
    {
        const int minutes = 5;
        ReceiveAttendance(daysInRow: 1);
        // Computed before BeginNextDay, so after midnight this date is that of the day before.
        var yesterday = new CheckAttendanceResult { checkAttendanceDate = Util.GetStartOfDay(0) };
        string? error = problem == "can't be reached" ? "gone" : null;

        BeginNextDay();
        WaitAndAnswerAttendance(60f * minutes, yesterday, error);

        // For 5 minutes, which are 300 seconds of game time, this allows 5 to 10 requests.
        Assert.InRange(play.Server.CountRequests(CheckAttendance), minutes, 2 * minutes);
    }

    /// <summary>Lets the server say that today's reward can be claimed. The window with the reward then opens by itself.</summary>
    static void ReceiveAttendance(int daysInRow)
    {
        var answer = new CheckAttendanceResult { attendanceCount = daysInRow, canGetReward = true, checkAttendanceDate = Util.GetStartOfDay(0) };
        AttendanceReward.Instance.OnResult(CheckAttendance, eServerResult.OK, answer);
        Wait(seconds: 1f);
    }

    /// <summary>Makes the player a member of a guild that gives its members gold each day.</summary>
    static void JoinExperiencedGuild()
    {
        UserGuildInfo guild = DataManager.Instance.userData.userGuildData.guildInfo;
        guild.guildExperience = 127_573;
        // Stops the test early if this experience earns no gold, as the tests that expect a gold
        // cell would then fail for a misleading reason.
        Assert.True(guild.GetAttendanceGoldGain() > 0f);
    }

    /// <summary>Waits, and lets the server answer each request for the attendance at once.</summary>
    void WaitAndAnswerAttendance(float seconds, CheckAttendanceResult answer, string? error)
    {
        string text = Json.Write(answer).ToZip();
        // Advances one fixed step at a time, so a request waits no longer than a step for its
        // answer and the game's own pause decides when it asks again.
        for (float elapsed = 0f; elapsed < seconds; elapsed += play.World.FixedStepTime)
        {
            Wait(play.World.FixedStepTime);
            foreach (ServerPlay.SentRequest request in play.Server.Requests.Where(request => request.IsFor(CheckAttendance)))
                request.Call.Complete(error, text);
        }
    }
}
