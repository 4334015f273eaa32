using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Somebody who has never read a help page: arrows, marks and green buttons say what makes the party stronger.</summary>
public class FirstDaysTests
{
    /// <summary>Seconds from one look at the marks to the next, and from one at the silver to the next.</summary>
    const float Look = 240f, Pace = 10f;

    const int Goal = 500;

    /// <summary>Hours away before, and minutes of play.</summary>
    static readonly (float Away, float Minutes)[] visits = [(0f, 60f), (2f, 30f), (20f, 30f), (6f, 30f), (17f, 30f), (6f, 30f)];

    [Theory, InlineData(7), InlineData(11), InlineData(23), Trait("Length", "Long")]
    public void Whoever_follows_arrows_and_marks_comes_far_in_three_days(int seed)
    {
        Headless play = Headless.NewGame((ulong)seed);
        try
        {
            foreach (var (away, minutes) in visits)
            {
                play = play.StartAgain(away);
                play.TouchToStart();
                var player = new Newcomer(play);
                for (float looked = 0f; player.Seconds < 60f * minutes; play.Step(Pace))
                {
                    player.DoNext();
                    if (player.Seconds < looked + Look || !MissionManager.Instance.CompletedAllMission())
                        continue;
                    player.TakeRewards();
                    looked = player.Seconds;
                }
            }
            Assert.InRange(DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest), Goal, int.MaxValue);
        }
        finally
        {
            play.Dispose();
        }
    }
}
