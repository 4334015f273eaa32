using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The power fails at any moment, in every room of the game: what the last save held is there again, and nothing was paid or given twice.</summary>
public class KilledFeatureTests
{
    /// <summary>So many failures later it is another day.</summary>
    const int KillsInDay = 8;

    [Theory, Trait("Length", "Long")]
    [InlineData(5, 150)]
    public void A_career_that_is_cut_off_again_and_again_loses_nothing(int seed, int times)
    {
        var chance = new Random(seed);
        Headless play = OwnGuild.StartWithMembers(strength: 1000);
        GameFeature.ClaimHourlyGift(play);
        play.Step(1f);
        try
        {
            for (int i = 0; i < times; i++)
            {
                GameFeature room = GameFeature.All[i < GameFeature.All.Length ? i : chance.Next(GameFeature.All.Length)];
                int frames = chance.Next(chance.Next(3) switch { 0 => 8, 1 => 60, _ => 900 });
                GameFeature.RefillSupplies();
                DataManager.Instance.SaveNow();
                play.StepUntil(() => DataManager.Instance.savedDataResult == eServerResult.OK, seconds: 5f);
                string books = room.GetTotal(play);
                var witness = new SaveObserver(play.World.GetService<IWeb>());
                play.World.SetService<IWeb>(witness);
                DataManager.Instance.SaveNow();
                play.Step(0.1f);
                room.Use(play);
                for (int frame = 0; frame < frames; frame++)
                    play.World.Step(play.World.FixedStepTime);

                play = play.StartAgain(hoursLater: 0f);
                play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
                StartManager.Instance.OnClick_TouchToStart();
                play.StepUntil(() => DataManager.Instance.userData?.initLoadUserDataResult is eLoadingDataResult.Done, seconds: 20f);
                Assert.Equal(witness.LastSave, SaveObserver.CurrentState);
                play.StepUntil(() => GameManager.allInited, seconds: 20f);
                play.Step(4f);    // only then does the server call a match lost
                Assert.Equal((i, room.Name, frames, books), (i, room.Name, frames, room.GetTotal(play)));
                MessageBoxManager.Instance.CloseAll();
                if (i % KillsInDay == KillsInDay - 1)
                    play = OwnGuild.Restart(play, hoursLater: chance.Next(3, 30));
            }
        }
        finally
        {
            play.Dispose();
        }
    }
}
