namespace Vellicor.Game.Tests;

public class FirstDungeonTests
{
    /// <summary>The beginner's missions explain the game. An arrow points at what to touch next, from the first battle on.</summary>
    [Fact]
    public void A_new_player_who_follows_the_arrow_finishes_all_missions_in_a_quarter_of_an_hour()
    {
        const float quarterOfAnHour = 15f * 60f;
        using Headless game = Headless.NewGame(seed: 7);
        game.TouchToStart();
        var player = new Newcomer(game);

        while (!MissionManager.Instance.AreAllMissionsDone() && player.ElapsedSeconds < quarterOfAnHour)
            player.DoNextStep();

        Assert.True(MissionManager.Instance.AreAllMissionsDone(), "The player is stuck, or must wait for tickets.");
        AssertThatFirstDungeonAndMatchAreOver();
    }

    /// <summary>Fails if the missions were done without the dungeon and the match that two of them ask for. How often the player has fought there doesn't matter.</summary>
    static void AssertThatFirstDungeonAndMatchAreOver()
    {
        UserData player = DataManager.Instance.userData;
        MyPvPInfoClass matches = player.userSaveData.myPvPInfo;
        Assert.Contains(player.dungeonData.GetDungeonList(), dungeon => dungeon.maxClearLevel > 1);
        Assert.NotEqual(0, matches.totalBattleWin + matches.totalBattleLose);
        Assert.NotEmpty(player.GetNickName());
    }
}
