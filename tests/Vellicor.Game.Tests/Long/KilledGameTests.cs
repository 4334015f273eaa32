namespace Vellicor.Game.Tests;

/// <summary>The game is killed at random moments: before, during or after a save.</summary>
public class KilledGameTests
{
    static long Jewels => CountOwned(eAssetType.Jewel);

    [Fact]
    public void A_killed_game_keeps_its_last_confirmed_save() => KillAgainAndAgain(times: 5);

    [Fact, Trait("Length", "Long")]
    public void A_thousand_killed_games_lose_nothing() => KillAgainAndAgain(times: 1000);

    /// <summary>Saves one more jewel each time. After the game was killed, it must load the last confirmed save or the one that was sent after it.</summary>
    static void KillAgainAndAgain(int times)
    {
        const int maxFrames = 40;
        var random = new Random(5);
        Headless game = Headless.NewGame(seed: 5);
        try
        {
            game.TouchToStart();
            long confirmedJewels = Jewels;
            long sentJewels = Jewels;
            for (int i = 0; i < times; i++)
            {
                int frames = random.Next(maxFrames) + 1;
                for (int frame = 0; frame < frames; frame++)
                {
                    if (DataManager.Instance.userData.IsFinishedSave())
                    {
                        if (sentJewels > confirmedJewels && DataManager.Instance.lastSaveResult == eServerResult.OK)
                            confirmedJewels = sentJewels;
                        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 1);
                        sentJewels = Jewels;
                        DataManager.Instance.SaveNow();
                    }
                    game.World.Step(game.World.FixedStepTime);
                }
                game = game.StartAgain(hoursLater: 0f);
                game.TouchToStart();
                Assert.InRange(Jewels, confirmedJewels, sentJewels);
                confirmedJewels = Jewels;
                sentJewels = Jewels;
            }
            // Some saves must have succeeded: otherwise the test has checked nothing.
            Assert.True(confirmedJewels > times);
        }
        finally
        {
            game.Dispose();
        }
    }
}
