using Roveru77;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class FirstDungeonTests
{
    /// <summary>A new player has no tickets yet; one comes every half hour.</summary>
    [Fact]
    public void Whoever_comes_back_later_wins_the_first_dungeon_and_ends_the_missions_by_following_the_arrow()
    {
        Headless play = Headless.NewGame(seed: 7);
        play.TouchToStart();
        new Newcomer(play).PlayTo(eMissionID.DungeonClear);
        Assert.Equal(0, DataManager.Instance.GetAssetAmount(eAssetType.DungeonTicket));
        play.CloseWindow();
        using Headless again = play.StartAgain(hoursLater: 1f);
        again.TouchToStart();
        new Newcomer(again).PlayTo(eMissionID.BeginnerPvP);
        Assert.Equal(2, DataManager.Instance.userData.dungeonData.GetDungeonList()[0].maxClearLevel);

        var player = new Newcomer(again);
        for (float start = player.Seconds; !MissionManager.Instance.CompletedAllMission(); player.DoNext())
            Assert.True(player.Seconds < start + 300f, "The last missions leave a question open.");
        MyPvPInfoClass standing = DataManager.Instance.userData.userSaveData.myPvPInfo;
        Assert.Equal(("Mina", 1), (DataManager.Instance.userData.GetNickName(), standing.totalBattleWin + standing.totalBattleLose));
    }
}
