namespace Vellicor.Game.Tests;

public class FirstDungeonTests
{
    /// <summary>A new player on the built-in server does what the arrow points at, from the title screen on. He never has to wait for tickets.</summary>
    [Fact]
    public void Who_follows_the_arrow_clears_the_first_dungeon_and_finishes_all_missions_in_a_quarter_of_an_hour()
    {
        const float quarterOfAnHour = 15f * 60f;
        using Headless play = Headless.NewGame(seed: 7);
        play.TouchToStart();
        var player = new Newcomer(play);

        player.PlayUntil(eMissionID.BeginnerPvP);    // It follows the mission for the first dungeon.
        int nextDungeonLevel = DataManager.Instance.userData.dungeonData.GetDungeonList()[0].maxClearLevel;
        while (!MissionManager.Instance.AreAllMissionsDone() && player.ElapsedSeconds < quarterOfAnHour)
            player.DoNextStep();

        Assert.Equal(2, nextDungeonLevel);
        Assert.True(MissionManager.Instance.AreAllMissionsDone());
        Assert.Equal("Mina", DataManager.Instance.userData.GetNickName());    // One of the missions asks for a name,
        MyPvPInfoClass matches = DataManager.Instance.userData.userSaveData.myPvPInfo;
        Assert.Equal(1, matches.totalBattleWin + matches.totalBattleLose);    // and another one for a match.
    }
}
