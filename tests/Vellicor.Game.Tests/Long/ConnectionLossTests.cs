using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The line breaks while much is on its way, and comes back after midnight. The game has gone on alone.</summary>
public class ConnectionLossTests
{
    const int Minutes = 20;

    /// <summary>By rule the game shows the server more often that it is there.</summary>
    static readonly string heartbeat = $"{(int)eServerAPIType.CheckConnect}".ToZip();

    [Theory, Trait("Length", "Long")]
    [InlineData(eServerState.Unreachable)]
    [InlineData(eServerState.AnswersLost)]
    [InlineData(eServerState.ConnectionCut)]
    public void A_broken_line_is_asked_seldom_and_leaves_nothing_behind(eServerState broken)
    {
        Headless play = OwnGuild.StartWithMembers(strength: 1000);
        DateTime now = Util.GetNowDateTime();
        play = OwnGuild.Restart(play, hoursLater: (float)(now.Date.AddDays(2) - now).TotalHours - Minutes / 120f);
        try
        {
            AttendanceReward.Instance.Claim(_ => { });
            GameFeature.ClaimHourlyGift(play);
            GameFeature.RefillSupplies();
            DataManager.Instance.SaveNow();
            play.Step(5f);
            // Nothing else changes what is counted there, not even a new day.
            GameFeature[] rooms = [.. GameFeature.All.Where(room => room.Name is "match" or "guild battle" or "store")];
            string[] books = [.. rooms.Select(room => room.GetTotal(play))];
            var line = new UnreliableServer(play.World, play.World.GetService<IWeb>()) { State = broken };
            var counter = new Counter(line);
            play.World.SetService<IWeb>(counter);
            foreach (GameFeature room in GameFeature.All.Where(room => room.Name is not ("research" or "rebirth" or "smithy")))
            {
                room.Use(play);
                play.Step(7f);
                MessageBoxManager.Instance.CloseAll();
                ChatManager.Instance.SetShow(show: false, -1);    // an open one looks for new lines all the time
            }
            TimeManager.Instance.DoPing(needToResume: true);
            play.Step(120f);
            Assert.False(LoadingManager.Instance.Object.ActiveSelf);

            counter.Asked.Clear();
            play.Step(Minutes * 60f);
            Assert.DoesNotContain(counter.Asked, mode => mode.Key != heartbeat && mode.Value > 2 * Minutes);

            line.State = eServerState.Normal;
            play.Step(100f);
            Assert.Empty(WWWManager.Instance.Claims.Open);
            Assert.True(AttendanceReward.Instance.CanGet);
            Assert.Equal(books, rooms.Select(room => room.GetTotal(play)));
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>How often each thing was asked for.</summary>
    sealed class Counter(IWeb server) : IWeb
    {
        public Dictionary<string, int> Asked { get; } = [];

        public WebCall Get(Uri address) => server.Get(address);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            Asked[form[0].Value] = Asked.GetValueOrDefault(form[0].Value) + 1;
            return server.Post(address, form, key);
        }
    }
}
