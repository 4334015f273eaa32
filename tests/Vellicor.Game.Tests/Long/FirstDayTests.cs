namespace Vellicor.Game.Tests;

/// <summary>The first of many days.</summary>
public class FirstDayTests
{
    [Fact]
    public void A_first_day_goes_well()
    {
        using var player = new DailyPlayer(seed: 3);
        DailyPlayerTests.PlayDay(player, minutes: 10f, hoursAlone: 0.25f);
        Assert.InRange(DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest), 20, int.MaxValue);
    }
}
