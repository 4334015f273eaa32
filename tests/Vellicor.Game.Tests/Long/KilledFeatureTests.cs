namespace Vellicor.Game.Tests;

/// <summary>The player uses a feature of the game, such as a match, the store or the mailbox, and the game is killed at a random moment.</summary>
public class KilledFeatureTests
{
    /// <summary>How a feature was used when the game was killed.</summary>
    /// <param name="TotalBefore">
    /// A sum that stays the same if the player pays and gets everything exactly once. For a match that costs a ticket, it is the number of tickets and matches.
    /// </param>
    sealed record Use(string Feature, int FramesUntilKill, string TotalBefore, string TotalAfterwards);

    [Fact, Trait("Length", "Long")]
    public void However_often_the_game_is_killed_all_that_the_player_does_is_paid_and_given_exactly_once()
    {
        List<Use> uses = UseFeaturesAndKill(times: 150);

        Assert.All(uses, use => Assert.Equal(use.TotalBefore, use.TotalAfterwards));
    }

    /// <summary>
    /// Each feature is used once before the choice becomes random. Then the game is killed before it gets the server's answer. After each start, the game must
    /// have loaded its last save.
    /// </summary>
    static List<Use> UseFeaturesAndKill(int times)
    {
        const int killsPerDay = 8;
        var random = new Random(5);
        List<Use> uses = [];
        Headless game = OwnGuild.StartWithMembers(strength: 1000, days: 10);
        GameFeature.ClaimHourlyGift(game);
        game.Step(1f);
        try
        {
            for (int i = 0; i < times; i++)
            {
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
                uses.Add(new Use(feature.Name, frames, totalBefore, feature.GetTotal(game)));
                CloseWindows();
                bool isLastKillOfDay = i % killsPerDay == killsPerDay - 1;
                if (isLastKillOfDay)
                    game = OwnGuild.Restart(game, hoursLater: random.Next(3, 30));
            }
            return uses;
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
