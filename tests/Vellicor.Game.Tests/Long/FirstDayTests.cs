namespace Vellicor.Game.Tests;

public class FirstDayTests
{
    [Fact]
    public void A_first_day_goes_well()
    {
        const int minStage = 20;
        using var player = new DailyPlayer(seed: 3);
        DailyPlayerTests.PlayDay(player, minutes: 10f, hoursAlone: 0.25f);
        Assert.InRange(DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest), minStage, int.MaxValue);
    }
}
