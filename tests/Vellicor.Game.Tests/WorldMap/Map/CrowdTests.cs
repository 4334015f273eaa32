using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The other players on the forest's path, as the server chooses them for somebody who has just begun.</summary>
public class CrowdTests
{
    [Theory]
    [InlineData(1ul)]
    [InlineData(2ul)]
    [InlineData(3ul)]
    public void Nearly_everybody_in_a_crowd_has_a_name_and_a_face(ulong seed)
    {
        using Headless play = Headless.NewGame(seed);
        play.TouchToStart();
        play.Step(3f);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        play.Step(3f);
        OtherArmy[] others = [.. WorldMap.Instance.main.GetComponentsInChildren<OtherArmy>()];
        Rect[] names = [.. others.Select(army => army.NameBounds).Where(room => !room.IsEmpty)];
        Assert.Equal(20, others.Length);
        Assert.InRange(names.Length, 18, 20);
        Assert.All(names, name => Assert.Single(names, name.Overlaps));    // itself
        Assert.All(others, army => Assert.Single(others, other => Vector2.Distance(army.FaceBounds.Centre, other.FaceBounds.Centre) < 25f));
    }

    /// <summary>The player goes on elsewhere, and then the game is cut off.</summary>
    [Fact]
    public void Gold_that_was_taken_lies_there_no_more_after_the_next_start()
    {
        Headless play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        play.StepUntil(() => WorldMap.Instance.GetBattleFriendList().Count > 0, seconds: 10f);
        OtherArmy[] others = [.. WorldMap.Instance.main.GetComponentsInChildren<OtherArmy>()];
        foreach (OtherArmy army in others)
            (army.userData.clearedStageCount, army.needToUpdate) = (army.GetMaxCount(), true);
        WorldMap.Instance.UpdateOtherUserStageClearCount();
        play.Step(1f);
        WorldMap.Instance.CollectGold(others[0]);
        WorldMap.Instance.CollectGold(others[1]);
        play.Step(3f);
        play = play.StartAgain(hoursLater: 1f);
        play.TouchToStart();
        play.StepUntil(() => WorldMap.Instance.GetBattleFriendList().Count > 0, seconds: 10f);
        Assert.Equal(others.Length - 2, WorldMap.Instance.main.GetComponentsInChildren<OtherArmy>().Count(army => army.HasGift));
        play.Dispose();
    }
}
