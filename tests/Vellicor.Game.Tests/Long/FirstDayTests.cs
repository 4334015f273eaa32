namespace Vellicor.Game.Tests;

public class FirstDayTests
{
    /// <summary>He visits the game twice for ten minutes, and only does what its arrows, marks and buttons propose.</summary>
    [Fact]
    public void A_new_player_clears_twenty_stages_on_his_first_day()
    {
        using var player = new DailyPlayer(seed: 3);

        DailyPlayerTests.PlayDay(player, minutes: 10f, hoursAlone: 0.25f);

        Assert.InRange(DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest), 20, int.MaxValue);
    }
}
