namespace Vellicor.Game.Tests;

/// <summary>The game is killed at a random moment after the player has used a feature. It must load the last save, and nothing may be paid or given twice.</summary>
public class KilledFeatureTests
{
    [Theory, Trait("Length", "Long")]
    [InlineData(5, 150)]
    public void A_game_that_is_killed_again_and_again_loses_nothing(int seed, int times)
    {
        const int killsPerDay = 8;
        var random = new Random(seed);
        Headless game = OwnGuild.StartWithMembers(strength: 1000);
        GameFeature.ClaimHourlyGift(game);
        game.Step(1f);
        try
        {
            for (int i = 0; i < times; i++)
            {
                // Each feature is used once before the choice becomes random. Then the game is killed before it gets the server's answer.
                bool isFirstUse = i < GameFeature.All.Length;
                GameFeature feature = GameFeature.All[isFirstUse ? i : random.Next(GameFeature.All.Length)];
                int frames = isFirstUse ? 0 : ChooseFrames(random);
                GameFeature.RefillSupplies();
                DataManager.Instance.SaveNow();
                game.StepUntil(() => DataManager.Instance.lastSaveResult == eServerResult.OK, seconds: 5f);
                string totalBefore = feature.GetTotal(game);

                var saveObserver = new SaveObserver(game.World.GetService<IWeb>());
                game.World.SetService<IWeb>(saveObserver);
                DataManager.Instance.SaveNow();
                game.Step(0.1f);
                feature.Use(game);
                for (int frame = 0; frame < frames; frame++)
                    game.World.Step(game.World.FixedStepTime);

                game = game.StartAgain(hoursLater: 0f);
                StartAndCompare(game, saveObserver.LastSave);
                Assert.Equal((i, feature.Name, frames, totalBefore), (i, feature.Name, frames, feature.GetTotal(game)));
                CloseWindows();
                bool isLastKillOfDay = i % killsPerDay == killsPerDay - 1;
                if (isLastKillOfDay)
                    game = OwnGuild.Restart(game, hoursLater: random.Next(3, 30));
            }
        }
        finally
        {
            game.Dispose();
        }
    }

    /// <summary>Chooses the number of frames until the game is killed: a few, up to a second, or up to fifteen seconds.</summary>
    static int ChooseFrames(Random random)
    {
        int maxFrames = random.Next(3) switch
        {
            0 => 8,
            1 => 60,
            _ => 900,
        };
        return random.Next(maxFrames);
    }

    static void StartAndCompare(Headless game, string[] savedState)
    {
        // The server counts an interrupted match as lost only some seconds after the start.
        const float timeUntilMatchIsLost = 4f;
        game.StepUntil(StartManager.Instance.CanGoBackToMainServers, seconds: 20f);
        StartManager.Instance.OnClick_TouchToStart();
        game.StepUntil(() => DataManager.Instance.userData?.loadingState is eLoadingDataResult.Done, seconds: 20f);
        Assert.Equal(savedState, SaveObserver.CurrentState);
        game.StepUntil(() => GameManager.HasFirstBattleBegun, seconds: 20f);
        game.Step(timeUntilMatchIsLost);
    }
}
