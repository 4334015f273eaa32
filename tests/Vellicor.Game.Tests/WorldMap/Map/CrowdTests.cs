using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The other players on the forest's path, as the local server chooses them for a player who has just begun.</summary>
public class CrowdTests
{
    static OtherPlayerMarker[] OtherPlayers => [.. WorldMap.Instance.TabContent.GetComponentsInChildren<OtherPlayerMarker>()];

    /// <param name="stage">The player's stage. On stage 150, the others stand on both sides of his marker.</param>
    [Theory]
    [InlineData(1ul, 1)]
    [InlineData(2ul, 1)]
    [InlineData(3ul, 1)]
    [InlineData(1ul, 150)]
    [InlineData(2ul, 150)]
    public void In_a_crowd_it_is_clear_which_name_belongs_to_which_face(ulong seed, int stage)
    {
        const int playerCount = 20, maxHiddenNames = 2;
        const float minFaceDistance = 50f;
        using Headless play = Headless.NewGame(seed);
        play.TouchToStart();
        play.Step(3f);
        DataManager.Instance.userData.SetCurrentStageLevel(eStageMode.Forest, stage);
        WorldMap.Instance.MoveOwnMarkerToStage();
        WorldMap.Instance.RequestOtherPlayers();
        OpenTab(eMainMenu.WorldMap);
        play.Step(3f);

        OtherPlayerMarker[] players = OtherPlayers;
        Assert.Equal(playerCount, players.Length);
        Rect[] names = [.. players.Select(player => player.NameBounds).Where(bounds => !bounds.IsEmpty)];
        Assert.InRange(names.Length, playerCount - maxHiddenNames, playerCount);

        // Names for which there is no room are hidden. All others stand where they should.
        Vector2 origin = WorldMap.Instance.ToCanvas(default);
        foreach (OtherPlayerMarker player in players)
        {
            Label name = WorldMap.Instance.TabContent.GetComponentsInChildren<Label>().Single(label => label.Text == player.OtherPlayer.nickname);
            Assert.Equal(!player.NameBounds.IsEmpty, name.Object.IsActive);
            Assert.True(!name.Object.IsActive || player.NameBounds.Contains(name.Object.GetCanvasBounds().Centre - origin), name.Text);
        }

        // Each name overlaps only itself, each face is only near to itself, and no other face is as near to a name as the one that it belongs to.
        Assert.All(names, name => Assert.Single(names, name.Overlaps));
        Vector2[] faces = [.. players.Select(player => player.FaceBounds.Centre)];
        Assert.All(faces, face => Assert.Single(faces, otherFace => Vector2.Distance(face, otherFace) < minFaceDistance));
        Assert.All(players.Where(player => !player.NameBounds.IsEmpty), player => Assert.Same(player, GetNearestPlayer(player.NameBounds)));

        OtherPlayerMarker GetNearestPlayer(Rect name) => players.MinBy(player => Vector2.Distance(player.FaceBounds.Centre, name.Centre))!;
    }

    [Fact]
    public void After_a_failed_request_the_map_asks_again_for_other_players()
    {
        using var play = new ShellPlay();
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        GameManager.HasFirstBattleBegun = true;
        WorldMap.Instance.RequestOtherPlayers();
        play.Server.Answer(eServerAPIType.RequestOtherStageUser, "", error: "gone");
        play.Step(63f);
        Assert.Equal(2, play.Server.CountRequests(eServerAPIType.RequestOtherStageUser));
    }

    /// <summary>The game is killed a few seconds after the player has picked up two gifts.</summary>
    [Fact]
    public void A_gift_that_was_picked_up_doesnt_come_back_after_a_restart()
    {
        Headless play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        play.StepUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        OtherPlayerMarker[] players = OtherPlayers;
        foreach (OtherPlayerMarker player in players)
        {
            player.OtherPlayer.clearedStageCount = player.GetStagesPerGift();
            player.needsReport = true;
        }
        WorldMap.Instance.PrepareToQuit();
        Assert.Empty(WorldMap.Instance.GetMarkersToReport());    // the stages are being reported
        play.Step(1f);
        WorldMap.Instance.CollectGifts(players[0]);
        WorldMap.Instance.CollectGifts(players[1]);
        play.Step(3f);

        play = play.StartAgain(hoursLater: 1f);
        play.TouchToStart();
        play.StepUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        Assert.Equal(players.Length - 2, OtherPlayers.Count(player => player.HasGift));
        play.Dispose();
    }
}
