namespace Vellicor.Game.Tests;

public class ArmyUserDataTests
{
    /// <summary>The list was loaded at a certain time, and now it is noon of January 2nd.</summary>
    [Theory]
    //          loaded                remaining  shown  elapsed  can be
    //                                seconds    time   percent  renewed
    [InlineData("",                    0,      "23h", 100,     true)]
    [InlineData("2026-01-02 12:00:00", 86_400, "23h", 0,       false)]
    [InlineData("2026-01-02 11:59:59", 86_399, "23h", 0,       false)]
    [InlineData("2026-01-02 00:00:00", 43_200, "12h", 50,      false)]
    [InlineData("2026-01-01 12:30:00", 1_800,  "30m", 97,      false)]
    [InlineData("2026-01-01 12:00:01", 1,      "1s",  99,      false)]
    [InlineData("2026-01-01 11:00:00", 0,      "23h", 100,     true)]
    [InlineData("2026-01-02 13:00:00", 90_000, "1h",  0,       false)]
    public void The_list_of_other_players_can_be_renewed_after_a_day(
        string loadedTime, long remainingSeconds, string shownTime, int elapsedPercent, bool canUpdate)
    {
        using var world = new World();
        TimeManager.serverTime = "2026-01-02 12:00:00".ToDateTime();
        var list = new ArmyUserDataClass { loadedStageUserDataTime = loadedTime };
        Assert.Equal((remainingSeconds, shownTime, canUpdate), (list.GetRemainingSeconds(), list.GetRemainingTimeText(), list.CanReplacePlayers()));
        Assert.Equal(elapsedPercent, (int)(100f * list.GetElapsedRatio()));
    }
}
