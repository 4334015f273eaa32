namespace Vellicor.Game.Tests;

/// <summary>The game ends without warning at random moments: before, during or after a save.</summary>
public class KilledGameTests
{
    /// <summary>The jewels at the end of a game that was killed, and after its next start.</summary>
    /// <param name="Confirmed">The jewels in the last save of which the game knew that the server has it.</param>
    sealed record KilledGame(long Confirmed, long Owned, long Loaded);

    static long Jewels => CountOwned(eAssetType.Jewel);

    [Fact]
    public void After_a_killed_game_the_player_has_at_least_what_the_server_had_confirmed()
    {
        List<KilledGame> games = EarnJewelsAndKill(times: 5);

        Assert.All(games, jewels => Assert.InRange(jewels.Loaded, jewels.Confirmed, jewels.Owned));
    }

    [Fact, Trait("Length", "Long")]
    public void After_a_thousand_killed_games_the_player_always_had_at_least_what_the_server_had_confirmed()
    {
        List<KilledGame> games = EarnJewelsAndKill(times: 1000);

        Assert.All(games, jewels => Assert.InRange(jewels.Loaded, jewels.Confirmed, jewels.Owned));
    }

    /// <summary>Lets the player earn a jewel whenever the last one has been saved, and kills the game within two seconds, again and again.</summary>
    static List<KilledGame> EarnJewelsAndKill(int times)
    {
        const int maxFrames = 100;
        var random = new Random(5);
        List<KilledGame> games = [];
        Headless game = Headless.NewGame(seed: 5);
        try
        {
            game.TouchToStart();
            for (int i = 0; i < times; i++)
            {
                long confirmedJewels = Jewels;
                long sentJewels = Jewels;
                int frames = random.Next(maxFrames) + 1;
                for (int frame = 0; frame < frames; frame++)
                {
                    if (DataManager.Instance.userData.IsFinishedSave())
                    {
                        if (DataManager.Instance.lastSaveResult == eServerResult.OK)
                            confirmedJewels = sentJewels;
                        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 1);
                        sentJewels = Jewels;
                        DataManager.Instance.SaveNow();
                    }
                    game.World.Step(game.World.FixedStepTime);
                }
                long ownedJewels = Jewels;
                game = game.StartAgain(hoursLater: 0f);
                game.TouchToStart();
                games.Add(new KilledGame(confirmedJewels, ownedJewels, Jewels));
            }
            Assert.True(Jewels > times, "So few saves have succeeded that this test says nothing.");
            return games;
        }
        finally
        {
            game.Dispose();
        }
    }
}
