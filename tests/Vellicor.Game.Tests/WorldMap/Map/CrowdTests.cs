using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The other players on the forest's path, as the local server chooses them for a player who has just begun.</summary>
public class CrowdTests
{
    static OtherPlayerMarker[] OtherPlayers => [.. WorldMap.Instance.TabContent.GetComponentsInChildren<OtherPlayerMarker>()];

    /// <summary>Where there is no room for a name, it is hidden.</summary>
    [Theory]
    //          world  stage
    [InlineData(1ul,   1)]
    [InlineData(2ul,   1)]
    [InlineData(3ul,   1)]
    [InlineData(1ul,   150)]    // The others stand on both sides of the player.
    [InlineData(2ul,   150)]
    public void In_a_crowd_it_is_clear_which_name_belongs_to_which_face(ulong world, int stage)
    {
        using Headless play = LookAtOtherPlayers(world, stage);

        OtherPlayerMarker[] playersWithName = [.. OtherPlayers.Where(HasName)];

        Assert.InRange(playersWithName.Length, OtherPlayers.Length - 2, OtherPlayers.Length);
        Assert.All(playersWithName, player => Assert.Same(player, FindNearestFace(player.NameBounds)));
        AssertNoneOverlap(playersWithName.Select(player => player.NameBounds));
        AssertStandApart(OtherPlayers.Select(player => player.FaceBounds.Centre), minDistance: 50f);
    }

    [Fact]
    public void After_a_failed_request_the_map_asks_again_for_other_players()
    {
        using var play = new ShellPlay();
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        GameManager.HasFirstBattleBegun = true;

        WorldMap.Instance.RequestOtherPlayers();
        play.Server.LoseAnswer(eServerAPIType.RequestOtherStageUser);
        Wait(seconds: 63f);

        Assert.Equal(2, play.Server.CountRequests(eServerAPIType.RequestOtherStageUser));
    }

    /// <summary>The game is killed a few seconds after the player has picked up the gifts.</summary>
    [Fact]
    public void A_gift_that_was_picked_up_doesnt_come_back_after_a_restart()
    {
        Headless play = StartAmongPlayersWithGifts();
        int giftsBefore = CountGifts();

        WorldMap.Instance.CollectGifts(OtherPlayers[0]);
        WorldMap.Instance.CollectGifts(OtherPlayers[1]);
        Wait(seconds: 3f);
        play = StartAgain(play);

        Assert.Equal(giftsBefore - 2, CountGifts());
        play.Dispose();
    }

    static int CountGifts() => OtherPlayers.Count(player => player.HasGift);

    static bool HasName(OtherPlayerMarker player) => !player.NameBounds.IsEmpty;

    static OtherPlayerMarker FindNearestFace(Rect name) => OtherPlayers.MinBy(player => Vector2.Distance(player.FaceBounds.Centre, name.Centre))!;

    /// <summary>Checks that each area overlaps only itself.</summary>
    static void AssertNoneOverlap(IEnumerable<Rect> areas) => Assert.All(areas, area => Assert.Single(areas, area.Overlaps));

    /// <summary>Checks that each position is only near to itself.</summary>
    static void AssertStandApart(IEnumerable<Vector2> positions, float minDistance) =>
        Assert.All(positions, position => Assert.Single(positions, other => Vector2.Distance(position, other) < minDistance));

    /// <summary>Starts a game at a stage, and opens the map with the 20 players whom the server has chosen.</summary>
    static Headless LookAtOtherPlayers(ulong world, int stage)
    {
        Headless play = Headless.NewGame(world);
        play.TouchToStart();
        Wait(seconds: 3f);
        DataManager.Instance.userData.SetCurrentStageLevel(eStageMode.Forest, stage);
        WorldMap.Instance.MoveOwnMarkerToStage();
        WorldMap.Instance.RequestOtherPlayers();
        OpenTab(eMainMenu.WorldMap);
        Wait(seconds: 3f);
        Assert.Equal(20, OtherPlayers.Length);
        Assert.All(OtherPlayers, AssertNameStandsInItsPlace);
        return play;
    }

    /// <summary>Checks that a name is seen where the marker says, or hidden if there is no room.</summary>
    static void AssertNameStandsInItsPlace(OtherPlayerMarker player)
    {
        Label name = WorldMap.Instance.TabContent.GetComponentsInChildren<Label>().Single(label => label.Text == player.OtherPlayer.nickname);
        Assert.Equal(HasName(player), name.Object.IsActive);
        if (!HasName(player))
            return;
        Vector2 origin = WorldMap.Instance.ToCanvas(default);
        Assert.True(player.NameBounds.Contains(name.Object.GetCanvasBounds().Centre - origin), name.Text);
    }

    /// <summary>Starts a game in which each other player on the map has left a gift, and the server has been told so.</summary>
    static Headless StartAmongPlayersWithGifts()
    {
        Headless play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        WaitForOtherPlayers();
        foreach (OtherPlayerMarker player in OtherPlayers)
        {
            player.OtherPlayer.clearedStageCount = player.GetStagesPerGift();
            player.needsReport = true;
        }
        WorldMap.Instance.PrepareToQuit();
        Assert.Empty(WorldMap.Instance.GetMarkersToReport());
        Wait(seconds: 1f);
        return play;
    }

    static Headless StartAgain(Headless play)
    {
        play = play.StartAgain(hoursLater: 1f);
        play.TouchToStart();
        WaitForOtherPlayers();
        return play;
    }

    static void WaitForOtherPlayers() => WaitUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
}
