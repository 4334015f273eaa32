namespace Vellicor.Game.Tests;

public class FirstDungeonTests
{
    /// <summary>A new player on the built-in server does what the arrow points at, from the title screen on. He never has to wait for tickets.</summary>
    [Fact]
    public void Who_follows_the_arrow_clears_the_first_dungeon_and_finishes_all_missions_in_a_quarter_of_an_hour()
    {
        const float maxSeconds = 900f;
        using Headless play = Headless.NewGame(seed: 7);
        play.TouchToStart();
        var player = new Newcomer(play);
        player.PlayUntil(eMissionID.BeginnerPvP);
        Assert.Equal(2, DataManager.Instance.userData.dungeonData.GetDungeonList()[0].maxClearLevel);
        while (!MissionManager.Instance.AreAllMissionsDone())
        {
            Assert.InRange(player.ElapsedSeconds, 0f, maxSeconds);
            player.DoNextStep();
        }
        MyPvPInfoClass pvpResults = DataManager.Instance.userData.userSaveData.myPvPInfo;
        Assert.Equal(("Mina", 1), (DataManager.Instance.userData.GetNickName(), pvpResults.totalBattleWin + pvpResults.totalBattleLose));
    }
}
