using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The player's marker on the forest's path.</summary>
public sealed class MarkerTests
{
    static PlayerMarker Marker => WorldMap.Instance.TabContent.GetComponentsInChildren<PlayerMarker>().Single();

    /// <summary>The marker starts at stage 100.</summary>
    /// <param name="isShown">Whether the forest is shown.</param>
    /// <param name="jumps">Whether the marker jumps to its new position instead of walking there.</param>
    [Theory]
    [InlineData(110, true, false)]
    [InlineData(300, true, true)]
    [InlineData(110, false, true)]
    public void The_marker_follows_the_stage(int stage, bool isShown, bool jumps)
    {
        using var play = Headless.NewPlayer(seed: 1);
        StartAtStage(play, stage: 100);
        Vector3 startPosition = Marker.PathPosition;
        WorldMap.Instance.SetTabShown(isShown);
        SetStage(stage);
        play.Step(0.1f);
        Vector3 firstPosition = Marker.PathPosition;
        play.Step(20f);
        Vector3 endPosition = Marker.PathPosition;
        Assert.NotEqual(startPosition, firstPosition);
        Assert.Equal(jumps, firstPosition == endPosition);

        // When the forest is shown again, the marker is put exactly at its stage. A walk must have ended near this position.
        WorldMap.Instance.SetTabShown(false);
        WorldMap.Instance.SetTabShown(true);
        Assert.InRange(Vector3.Distance(endPosition, Marker.PathPosition), 0f, 2f * ForestGrid.CellSize);
    }

    [Fact]
    public void A_walk_ends_at_once_when_another_region_is_shown()
    {
        using var play = Headless.NewPlayer(seed: 1);
        StartAtStage(play, stage: 100);
        WorldMap.Instance.SetTabShown(true);
        SetStage(199);
        play.Step(0.1f);
        Vector3 positionOnTheWay = Marker.PathPosition;
        WorldMap.Instance.ShowRegion(eMapRegion.Island);
        WorldMap.Instance.ShowRegion(eMapRegion.Forest);
        Assert.InRange(Vector3.Distance(positionOnTheWay, Marker.PathPosition), 50f, 300f);
    }

    /// <summary>The player reaches further stages, or goes back, while the marker is still walking.</summary>
    [Fact]
    public void A_new_stage_ends_the_walk_to_the_one_before()
    {
        using var play = Headless.NewPlayer(seed: 1);
        StartAtStage(play, stage: 100);
        WorldMap.Instance.SetTabShown(true);
        SetStage(150);
        play.Step(0.5f);
        SetStage(110);
        play.Step(30f);
        Assert.InRange(Vector3.Distance(WorldMap.Instance.GetNode(110)!.Position, Marker.PathPosition), 0f, 2f * ForestGrid.CellSize);

        SetStage(150);
        play.Step(0.5f);
        SetStage(400);
        play.Step(1f);
        Assert.Equal(WorldMap.Instance.GetNode(400)!.Position, Marker.PathPosition);
    }

    static void StartAtStage(Headless play, int stage)
    {
        WorldMap.Instance.Init();
        play.StepUntil(() => ForestGrid.Instance.IsBuilt, seconds: 1f);
        WorldMap.Instance.BuildForest();
        SetStage(stage);
    }

    static void SetStage(int stage)
    {
        DataManager.Instance.userData.SetCurrentStageLevel(eStageMode.Forest, stage);
        WorldMap.Instance.MoveOwnMarkerToStage();
    }
}
