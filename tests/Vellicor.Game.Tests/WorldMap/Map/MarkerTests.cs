namespace Vellicor.Game.Tests;

/// <summary>The player's marker on the forest's path.</summary>
public sealed class MarkerTests
{
    [Theory]
    //          new stage  forest is shown  walks
    [InlineData(110,       true,            true)]
    [InlineData(300,       true,            false)]
    [InlineData(110,       false,           false)]
    public void The_marker_jumps_to_a_new_stage_unless_it_is_near_and_the_player_looks(int newStage, bool isForestShown, bool walks)
    {
        using Headless play = StartAtStage(100, isForestShown);

        SetStage(newStage);
        Wait(seconds: 0.1f);
        bool hasArrivedAtOnce = IsMarkerAt(newStage);
        Wait(seconds: 20f);

        Assert.Equal(!walks, hasArrivedAtOnce);
        Assert.True(IsMarkerAt(newStage));
    }

    [Fact]
    public void A_walk_ends_at_once_when_the_player_has_looked_at_another_region()
    {
        using Headless play = StartAtStage(100);

        SetStage(199);
        Wait(seconds: 0.1f);
        bool hasArrivedBefore = IsMarkerAt(199);
        WorldMap.Instance.ShowRegion(eMapRegion.Island);
        WorldMap.Instance.ShowRegion(eMapRegion.Forest);

        Assert.False(hasArrivedBefore);
        Assert.True(IsMarkerAt(199));
    }

    /// <summary>The marker walks back to the first of these stages, and jumps to the other one.</summary>
    [Theory]
    [InlineData(110)]
    [InlineData(400)]
    public void A_marker_on_its_way_to_a_stage_goes_to_a_newer_one_instead(int newerStage)
    {
        using Headless play = StartAtStage(100);
        SetStage(150);
        Wait(seconds: 0.5f);

        SetStage(newerStage);
        Wait(seconds: 30f);

        Assert.True(IsMarkerAt(newerStage));
    }

    /// <summary>Starts a game in which the player's marker stands at a stage of the forest.</summary>
    static Headless StartAtStage(int stage, bool isForestShown = true)
    {
        var play = Headless.NewPlayer(seed: 1);
        WorldMap.Instance.Init();
        WaitUntil(() => ForestGrid.Instance.IsBuilt, seconds: 1f);
        WorldMap.Instance.BuildForest();
        SetStage(stage);
        WorldMap.Instance.SetTabShown(isForestShown);
        Assert.True(IsMarkerAt(stage));
        return play;
    }

    static void SetStage(int stage)
    {
        DataManager.Instance.userData.SetCurrentStageLevel(eStageMode.Forest, stage);
        WorldMap.Instance.MoveOwnMarkerToStage();
    }

    /// <summary>Whether the marker stands at a stage. A walk may end in one of the neighbouring cells.</summary>
    static bool IsMarkerAt(int stage)
    {
        PlayerMarker marker = WorldMap.Instance.TabContent.GetComponentsInChildren<PlayerMarker>().Single();
        float distance = System.Numerics.Vector3.Distance(marker.PathPosition, WorldMap.Instance.GetNode(stage)!.Position);
        return distance <= 2f * ForestGrid.CellSize;
    }
}
