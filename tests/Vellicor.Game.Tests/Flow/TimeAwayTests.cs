using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class TimeAwayTests
{
    /// <summary>The first stage pays 23, the fourth 43.</summary>
    [Theory]
    //          total  double  triple  gold   best  jump
    [InlineData(0,     0,      0,      0,     200,  0,  100)]
    [InlineData(600,   0,      0,      0,     200,  0,  100 + 20 * 23)]
    [InlineData(600,   600,    0,      0,     200,  0,  100 + 30 * 23)]
    [InlineData(600,   600,    600,    0,     200,  0,  100 + 60 * 23)]
    [InlineData(600,   0,      600,    600,   200,  0,  100 + 60 * 2 * 23)]
    [InlineData(600,   400,    200,    0,     200,  0,  100 + (20 + 10 + 7) * 23)]
    [InlineData(90,    0,      0,      0,     7,    3,  100 + 23 + 43 + 23)]
    public void Gold_follows_the_speed_at_which_stages_were_cleared(long total, long atDouble, long atTriple, long withGold, int best, int jump, long gold)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        Assert.Equal(gold, new TimeAway(total, atDouble, atTriple, withGold).GetGold(best, jump));
    }

    /// <summary>Those who have come far clear faster, and nobody goes beyond what was cleared before.</summary>
    [Theory]
    [InlineData(99,   50,   60,  3,   3)]
    [InlineData(100,  50,   60,  4,   4)]
    [InlineData(100,  98,   60,  4,   2)]
    [InlineData(5000, 100,  600, 300, 300)]
    [InlineData(5000, 100,  1,   1,   1)]
    public void Minutes_away_are_worth_stages(int best, int reached, int minutes, int stages, int real)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UserData player = DataManager.Instance.userData;
        player.SetClearedStageLevel(best);
        player.ResetMaxStageLevel();
        player.SetClearedStageLevel(reached);
        player.userSaveData.lastSaveTime = Util.GetAddTime(-60 * minutes);
        Assert.Equal((stages, real), (TimeAway.GetIncreaseStageForAutoBattle(real: false), TimeAway.GetIncreaseStageForAutoBattle(real: true)));
    }

    [Theory]
    [InlineData(1_199,  0)]
    [InlineData(1_200,  39)]
    [InlineData(12_000, 390)]
    [InlineData(13_200, 399)]
    public void Rebirth_points_come_in_tenths_of_what_a_rebirth_gives(long total, long points) =>
        Assert.Equal(points, new TimeAway(total, 0, 0, 0).GetRebirthPoint(most: 399));
}
