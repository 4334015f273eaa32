using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public sealed class MarkerTests
{
    [Theory]
    [InlineData(110, true, false)]     // a short way is walked
    [InlineData(300, true, true)]      // a long one isn't
    [InlineData(110, false, true)]     // nobody sees it
    public void The_marker_follows_the_stage(int stage, bool isShown, bool isThereAtOnce)
    {
        using var play = Headless.NewPlayer(seed: 1);
        WorldMap map = Start(play, stage: 100);
        Vector3 before = Marker().GetPos();
        map.SetShow(isShown);
        Climb(stage);
        play.Step(0.1f);
        Vector3 soon = Marker().GetPos();
        play.Step(20f);
        Vector3 late = Marker().GetPos();
        Assert.NotEqual(before, soon);
        Assert.Equal(isThereAtOnce, soon == late);
        // Whoever shows the forest anew finds it exactly there.
        map.SetShow(false);
        map.SetShow(true);
        Assert.InRange(Vector3.Distance(late, Marker().GetPos()), 0f, 2f * NodeManager.CellSize);
    }

    [Fact]
    public void A_walk_that_nobody_saw_to_its_end_is_over()
    {
        using var play = Headless.NewPlayer(seed: 1);
        WorldMap map = Start(play, stage: 100);
        map.SetShow(true);
        Climb(199);
        play.Step(0.1f);
        Vector3 onTheWay = Marker().GetPos();
        map.SetWorldMapMode(eWorldMapMode.Island);
        map.SetWorldMapMode(eWorldMapMode.Forest);
        Assert.InRange(Vector3.Distance(onTheWay, Marker().GetPos()), 50f, 300f);
    }

    static WorldMap Start(Headless play, int stage)
    {
        WorldMap map = WorldMap.Instance;
        map.Init();
        play.StepUntil(NodeManager.Instance.FinishInit, seconds: 1f);
        map.InitObject();
        Climb(stage);
        return map;
    }

    static void Climb(int stage)
    {
        DataManager.Instance.userData.SetClearedCurrentStageLevel(eStageMode.Forest, stage);
        WorldMap.Instance.UpdateMyArmyPos();
    }

    static MapArmy Marker() => WorldMap.Instance.main.GetComponentsInChildren<MapArmy>().Single();
}
