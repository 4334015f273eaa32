namespace Vellicor.Game.Tests;

/// <summary>
/// The connection to the server breaks after every feature of the game was in use, and returns after midnight. Until then the game runs without the player.
/// For each kind of broken connection, this is played once, and each test looks at a part of what has happened.
/// </summary>
public class ConnectionLossTests
{
    /// <summary>Minutes without a connection. Half of them lie before midnight.</summary>
    const int MinutesOffline = 20;

    /// <summary>The "Mode" field of the requests with which the game checks the connection. These are sent more often than all others.</summary>
    static readonly string heartbeatMode = $"{(int)eServerAPIType.CheckConnect}".ToZip();

    static readonly Dictionary<eServerState, Lazy<Outage>> outages = new eServerState[] { eServerState.Unreachable, eServerState.AnswersLost, eServerState.ConnectionCut }
        .ToDictionary(state => state, state => new Lazy<Outage>(() => PlayThroughOutage(state)));

    /// <summary>What has happened while the server didn't answer, and afterwards.</summary>
    /// <param name="IsPlayerLocked">Whether the game still waited for an answer, and ignored all touches, after two minutes.</param>
    /// <param name="RequestsPerMinute">How often the most frequent request was sent, but for those that check the connection.</param>
    /// <param name="TotalsBefore">What the player had paid and got by matches, guild battles and the store before the outage.</param>
    /// <param name="OpenClaims">How many deeds still waited for an answer when the server had been back for a while.</param>
    sealed record Outage(bool IsPlayerLocked, float RequestsPerMinute, string[] TotalsBefore, string[] TotalsAfterwards, int OpenClaims, bool CanClaimNewDay);

    [Theory, Trait("Length", "Long")]
    [InlineData(eServerState.Unreachable)]
    [InlineData(eServerState.AnswersLost)]
    [InlineData(eServerState.ConnectionCut)]
    public void While_the_server_doesnt_answer_the_game_repeats_each_request_at_most_twice_a_minute(eServerState connection)
    {
        Outage outage = outages[connection].Value;

        Assert.False(outage.IsPlayerLocked);
        Assert.InRange(outage.RequestsPerMinute, 0f, 2f);
    }

    [Theory, Trait("Length", "Long")]
    [InlineData(eServerState.Unreachable)]
    [InlineData(eServerState.AnswersLost)]
    [InlineData(eServerState.ConnectionCut)]
    public void When_the_server_answers_again_all_that_the_player_has_done_meanwhile_is_paid_and_given_once(eServerState connection)
    {
        Outage outage = outages[connection].Value;

        Assert.Equal(0, outage.OpenClaims);
        Assert.Equal(outage.TotalsBefore, outage.TotalsAfterwards);
    }

    [Theory, Trait("Length", "Long")]
    [InlineData(eServerState.Unreachable)]
    [InlineData(eServerState.AnswersLost)]
    [InlineData(eServerState.ConnectionCut)]
    public void When_the_server_answers_again_after_midnight_the_player_gets_the_gift_of_the_new_day(eServerState connection) =>
        Assert.True(outages[connection].Value.CanClaimNewDay);

    static Outage PlayThroughOutage(eServerState connection)
    {
        Headless game = StartBeforeMidnight();
        try
        {
            AttendanceReward.Instance.Claim(_ => { });
            GameFeature.ClaimHourlyGift(game);
            GameFeature.RefillSupplies();
            DataManager.Instance.SaveNow();
            game.Step(5f);
            // The totals of the other features change with the new day.
            GameFeature[] comparedFeatures = [.. GameFeature.All.Where(feature => feature.Name is "match" or "guild battle" or "store")];
            string[] totalsBefore = [.. comparedFeatures.Select(feature => feature.GetTotal(game))];

            var server = new UnreliableServer(game.World, game.World.GetService<IWeb>()) { State = connection };
            var requestCounter = new RequestCounter(server);
            game.World.SetService<IWeb>(requestCounter);
            UseFeatures(game);
            TimeManager.Instance.RequestTime(pausesGame: true);
            game.Step(120f);
            bool isPlayerLocked = LoadingManager.Instance.Object.ActiveSelf;

            requestCounter.CountsByMode.Clear();
            game.Step(MinutesOffline * 60f);
            int highestCount = requestCounter.CountsByMode.Where(entry => entry.Key != heartbeatMode).Max(entry => entry.Value);

            server.State = eServerState.Normal;
            game.Step(100f);
            int openClaims = WWWManager.Instance.Claims.Open.Count();
            bool canClaimNewDay = AttendanceReward.Instance.CanGet;
            string[] totalsAfterwards = [.. comparedFeatures.Select(feature => feature.GetTotal(game))];
            return new Outage(isPlayerLocked, highestCount / (float)MinutesOffline, totalsBefore, totalsAfterwards, openClaims, canClaimNewDay);
        }
        finally
        {
            game.Dispose();
        }
    }

    /// <summary>Starts a game of a guild's master, ten minutes before midnight.</summary>
    static Headless StartBeforeMidnight()
    {
        Headless game = OwnGuild.StartWithMembers(strength: 1000, days: 10);
        DateTime currentTime = Util.GetNowDateTime();
        DateTime endOfTomorrow = currentTime.Date.AddDays(2);
        return OwnGuild.Restart(game, hoursLater: (float)(endOfTomorrow - currentTime).TotalHours - MinutesOffline / 120f);
    }

    static void UseFeatures(Headless game)
    {
        foreach (GameFeature feature in GameFeature.All.Where(feature => feature.Name is not ("research" or "rebirth" or "smithy")))
        {
            feature.Use(game);
            game.Step(7f);
            CloseWindows();
            // An open chat requests new messages all the time.
            ChatManager.Instance.ShowOrHide(show: false, -1);
        }
    }

    /// <summary>Counts how often each kind of request is sent.</summary>
    sealed class RequestCounter(IWeb server) : IWeb
    {
        /// <summary>The number of requests by the "Mode" field of their forms.</summary>
        public Dictionary<string, int> CountsByMode { get; } = [];

        public WebCall Get(Uri address) => server.Get(address);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            string mode = form[0].Value;
            CountsByMode[mode] = CountsByMode.GetValueOrDefault(mode) + 1;
            return server.Post(address, form, key);
        }
    }
}
