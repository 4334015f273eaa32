namespace Vellicor.Game.Tests;

/// <summary>The player searches for an opponent, and closes the game before he sees the fight.</summary>
public class QuittingTests
{
    static UserData Player => DataManager.Instance.userData;

    /// <summary>The game is closed while it searches, right after it has found an opponent, and while the screen is dark.</summary>
    [Theory]
    [InlineData("match")]
    [InlineData("guild battle")]
    [InlineData("island")]
    [InlineData("basement")]
    public void Whoever_closes_the_game_before_a_battle_begins_loses_no_ticket_and_no_match(string battle)
    {
        Headless game = OwnGuild.StartWithMembers(strength: 1000);
        GameFeature.RefillSupplies();
        (long, int, int, bool, int) ticketsAndDefeats = GetTicketsAndDefeats(game);
        foreach (int framesUntilClosing in (int[])[0, 1, 2, 3, 4, 5, 20, 28])
        {
            GameFeature.Get(battle).Use(game);
            for (int frame = 0; frame < framesUntilClosing; frame++)
                game.World.Step(game.World.FixedStepTime);
            game.CloseWindow();

            game = OwnGuild.Restart(game, hoursLater: 0f);
            Assert.Equal((framesUntilClosing, ticketsAndDefeats), (framesUntilClosing, GetTicketsAndDefeats(game)));
        }
        game.Dispose();
    }

    static (long MatchTickets, int GuildTickets, int IslandTickets, bool HasBasementRun, int Defeats) GetTicketsAndDefeats(Headless game)
    {
        Player.userGuildData.RequestGuildInfo(needToForceUpdate: true);
        game.Step(0.3f);
        int defeats = game.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).totalBattleLose;
        return (
            CountOwned(eAssetType.PvPTicket),
            Player.userGuildData.guildInfo.battleTicketCount,
            Player.userSaveData.islandTicket,
            Player.CanEnterBasementDungeon(),
            defeats);
    }
}
