namespace Vellicor.Game.Tests;

/// <summary>
/// The connection to the server breaks after every feature of the game was in use, and returns after midnight. Until then the game runs without the player.
/// </summary>
public class ConnectionLossTests
{
    /// <summary>Minutes without a connection. Half of them lie before midnight.</summary>
    const int MinutesOffline = 20;

    /// <summary>The "Mode" field of the requests with which the game checks the connection. These are sent more often than all others.</summary>
    static readonly string heartbeatMode = $"{(int)eServerAPIType.CheckConnect}".ToZip();

    [Theory, Trait("Length", "Long")]
    [InlineData(eServerState.Unreachable)]
    [InlineData(eServerState.AnswersLost)]
    [InlineData(eServerState.ConnectionCut)]
    public void Requests_are_repeated_seldom_and_all_succeed_in_the_end(eServerState faultyState)
    {
        const int maxRequestsPerMinute = 2;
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

            var server = new UnreliableServer(game.World, game.World.GetService<IWeb>()) { State = faultyState };
            var requestCounter = new RequestCounter(server);
            game.World.SetService<IWeb>(requestCounter);
            UseFeatures(game);
            TimeManager.Instance.RequestTime(pausesGame: true);
            game.Step(120f);
            Assert.False(LoadingManager.Instance.Object.ActiveSelf);

            requestCounter.CountsByMode.Clear();
            game.Step(MinutesOffline * 60f);
            Assert.DoesNotContain(requestCounter.CountsByMode, entry => entry.Key != heartbeatMode && entry.Value > maxRequestsPerMinute * MinutesOffline);

            server.State = eServerState.Normal;
            game.Step(100f);
            Assert.Empty(WWWManager.Instance.Claims.Open);
            Assert.True(AttendanceReward.Instance.CanGet);
            Assert.Equal(totalsBefore, comparedFeatures.Select(feature => feature.GetTotal(game)));
        }
        finally
        {
            game.Dispose();
        }
    }

    /// <summary>Starts a game of a guild's master, ten minutes before midnight.</summary>
    static Headless StartBeforeMidnight()
    {
        Headless game = OwnGuild.StartWithMembers(strength: 1000);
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
