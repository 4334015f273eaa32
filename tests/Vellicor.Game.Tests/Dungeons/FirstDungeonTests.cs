using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class FirstDungeonTests
{
    /// <summary>With a server of one's own, from the title on, without a wait for tickets.</summary>
    [Fact]
    public void Whoever_follows_the_arrow_wins_the_first_dungeon_and_ends_all_missions_in_a_quarter_of_an_hour()
    {
        using Headless play = Headless.NewGame(seed: 7);
        play.TouchToStart();
        var player = new Newcomer(play);
        player.PlayTo(eMissionID.BeginnerPvP);
        Assert.Equal(2, DataManager.Instance.userData.dungeonData.GetDungeonList()[0].maxClearLevel);
        while (!MissionManager.Instance.CompletedAllMission())
        {
            Assert.InRange(player.Seconds, 0f, 900f);
            player.DoNext();
        }
        MyPvPInfoClass standing = DataManager.Instance.userData.userSaveData.myPvPInfo;
        Assert.Equal(("Mina", 1), (DataManager.Instance.userData.GetNickName(), standing.totalBattleWin + standing.totalBattleLose));
    }
}
