using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>What runs over the battle: other players' deeds, and what units say.</summary>
public class FeedTests
{
    /// <summary>The newest three of what was done before; after that every deed once, but never the player's own.</summary>
    [Fact]
    public void Deeds_of_others_are_told_once_every_few_seconds()
    {
        using var play = new ShellPlay();
        Tell(1, 2, 3, 4, 5, 6, 7);
        Assert.Equal(["5", "6", "7"], Heard(play, seconds: 60f));
        Tell(5, 6, 7, 77, 78);    // 77 is the player
        Assert.Equal(["78"], Heard(play, seconds: 40f));

        static void Tell(params int[] numbers) => EventManager.Instance.OnResult(eServerAPIType.GetEventList, eServerResult.OK, new EventDataClass
        {
            eventInfoList = [.. numbers.Select(no => new EventInfoClass { eventNo = no, userNo = no, userNickName = "[b]", eventType = eEventType.StageClear, eventValue = no })],
        });
    }

    [Fact]
    public void A_unit_has_one_balloon_which_waits_in_a_pause()
    {
        using Headless play = Headless.NewPlayer(seed: 7);
        GameManager.Instance.StartStage(createAllUnit: true);
        play.Step(1f);
        Unit hero = UnitManager.Instance.GetAllyList()[0];
        BalloonManager.Instance.Show("first", hero, duration: 100f);
        BalloonManager.Instance.Show("second", hero, duration: 1f);
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        play.Step(3f);
        Assert.Equal("second", Balloons().Single().Object.GetComponentsInChildren<Label>().Single().Text);
        GameManager.Instance.SetPause(ePauseReason.Player, pause: false);
        play.Step(1.1f);
        Assert.Empty(Balloons());

        static IEnumerable<Balloon> Balloons() => UIManager.Instance.Balloons.GetComponentsInChildren<Balloon>();
    }

    /// <summary>The stages that are named in the line, in their order.</summary>
    static List<string> Heard(ShellPlay play, float seconds)
    {
        Toast.Instance.HideEvent();    // builds it
        Label line = CanvasLayer.Get(eCanvasLayer.Hints).FindChild("events")!.GetComponentsInChildren<Label>().Single();
        List<string> heard = [];
        string before = line.Text;
        for (float time = 0f; time < seconds; time += 0.5f)
        {
            play.Step(0.5f);
            if (line.Text != before)
                heard.Add(string.Concat((before = line.Text).Where(char.IsDigit)));
        }
        return heard;
    }
}
