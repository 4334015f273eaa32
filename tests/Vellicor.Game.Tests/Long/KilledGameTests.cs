using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The game ends at any moment: before, during or after a save.</summary>
public class KilledGameTests
{
    [Fact]
    public void A_killed_game_keeps_its_last_confirmed_save() => Kill(times: 5);

    [Fact, Trait("Length", "Long")]
    public void A_thousand_killed_games_lose_nothing() => Kill(times: 1000);

    static void Kill(int times)
    {
        const int mostFrames = 40;
        var moment = new Random(5);
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            long confirmed = Jewels, sent = Jewels;
            for (int i = 0; i < times; i++)
            {
                for (int frame = moment.Next(mostFrames); frame >= 0; frame--)
                {
                    if (DataManager.Instance.userData.IsFinishedSave())
                    {
                        if (sent > confirmed && DataManager.Instance.savedDataResult == eServerResult.OK)
                            confirmed = sent;
                        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 1);
                        sent = Jewels;
                        DataManager.Instance.SaveNow();
                    }
                    play.World.Step(play.World.FixedStepTime);
                }
                play = play.StartAgain(hoursLater: 0f);
                play.TouchToStart();
                Assert.InRange(Jewels, confirmed, sent);
                confirmed = sent = Jewels;
            }
            Assert.True(confirmed > times);    // saves did arrive in between
        }
        finally
        {
            play.Dispose();
        }
    }

    static long Jewels => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
}
