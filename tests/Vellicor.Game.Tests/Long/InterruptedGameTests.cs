using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>What a player has is neither lost nor doubled, whatever happens to machine and network.</summary>
public class InterruptedGameTests
{
    const float Minutes = 8f;

    [Fact]
    public void A_game_that_is_cut_off_loses_less_than_two_minutes()
    {
        using var player = new DailyPlayer(seed: 5);
        player.Play(Minutes);
        DateTime end = Util.GetNowDateTime();
        player.KillAndRestart();
        Assert.InRange((end - DataManager.Instance.userData.GetBeforeLastSaveTime().ToDateTime()).TotalSeconds, 0.0, 120.0);
    }

    /// <summary>While the battle waits, heroes are raised and gear is forged.</summary>
    [Fact]
    public void A_game_that_is_cut_off_in_a_pause_loses_no_more()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        play.PlayUntil(() => DataManager.Instance.userData.mailData.mailList.Count > 0, seconds: 60f);
        play.Step(10f);    // they are saved at once
        UIManager.Instance.SetPause(true);
        DataManager.Instance.userData.GetHeadHero().DoLevelUp(7);
        play.Step(120f);
        play = play.StartAgain(hoursLater: 0f);
        play.TouchToStart();
        Assert.Equal(8, DataManager.Instance.userData.GetHeadHero().level);
        play.Dispose();
    }

    [Fact]
    public void A_bad_line_to_the_server_costs_nothing()
    {
        long[] jewels = [.. new[] { false, true }.Select(isBad =>
        {
            using var player = new DailyPlayer(seed: 5);
            IWeb server = World.Current.GetService<IWeb>();
            if (isBad)
                World.Current.SetService<IWeb>(new BadLine(server));
            player.Play(Minutes);
            World.Current.SetService(server);
            player.CloseAndReturn(hours: 1f);
            player.Play(Minutes);
            return DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
        })];
        Assert.InRange(jewels[0], 300, long.MaxValue);
        Assert.Equal(jewels[0], jewels[1]);
    }

    /// <summary>Of six requests one never arrives, and the answer to another is lost.</summary>
    sealed class BadLine(IWeb server) : IWeb
    {
        int asked;

        public WebCall Get(Uri address) => server.Get(address);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            int number = asked++ % 6;
            if (number == 3)
                server.Post(address, form, key);
            else if (number != 1)
                return server.Post(address, form, key);
            var lost = new WebCall();
            lost.Complete("The line is dead.", "");
            return lost;
        }
    }
}
