using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>This part of the class opens and closes the screen of the running raid, and moves the camera through the arena.</summary>
public sealed partial class Raid
{
    /// <summary>The size of the camera at the start, at which the whole arena can be seen.</summary>
    public const float StartCameraSize = 13.28f;

    /// <summary>The size of the camera during the fight. It is smaller than at the start, so the camera shows a smaller part of the arena.</summary>
    const float BattleCameraSize = 8.7f;

    /// <summary>Seconds before the camera begins to zoom in.</summary>
    const float ZoomDelay = 1f;

    /// <summary>Seconds that the camera takes to zoom in.</summary>
    const float ZoomDuration = 2f;

    Routine? zoomingIn;

    /// <summary>Whether the camera has zoomed in. The fight begins then.</summary>
    bool hasFightBegun;

    /// <summary>Whether the raid's screen is shown, from the start until the player leaves the result.</summary>
    bool isRaidRunning;

    public bool IsRaidRunning() => isRaidRunning;

    /// <summary>Called when the heroes and the boss stand in the arena. Shows the raid's screen and lets the camera zoom in.</summary>
    public void ShowArena()
    {
        hasFightBegun = false;
        isRaidRunning = true;
        UIManager.Instance.GetMainCamera().Centre = Vector2.Zero;
        RaidUI.Instance.Open();
        zoomingIn?.Stop();
        zoomingIn = StartRoutine(coZoomIn());
    }

    /// <summary>Called when the player returns to the stage ladder. Hides the raid's screen.</summary>
    public void HideArena()
    {
        zoomingIn?.Stop();
        hasFightBegun = false;
        isRaidRunning = false;
        RaidUI.Instance.Close();
        UIManager.Instance.ShowUsualBattlefield();
    }

    /// <summary>Called when the party's leader has moved. Moves the camera to the leader, but not while the camera still zooms in.</summary>
    public void MoveCamera(Vector2 pos)
    {
        if (hasFightBegun)
            UIManager.Instance.GetMainCamera().Centre = LimitCamera(pos);
    }

    /// <summary>Stops the party. To lead it again, the player has to release the finger or the keys first.</summary>
    public void StopSteering()
    {
        UnitManager.Instance.StopSteering();
        RaidUI.Instance.StopSteering();
    }

    /// <summary>Lets the camera zoom in on the party's leader, and then begins the fight.</summary>
    IEnumerator coZoomIn()
    {
        yield return Wait.Seconds(ZoomDelay);
        Camera camera = UIManager.Instance.GetMainCamera();
        Vector2 leaderPosition = GetLeaderPosition(positionWithoutLeader: Vector2.Zero);
        for (float elapsed = 0f; elapsed < ZoomDuration; elapsed += FrameTime)
        {
            float progress = Easings.InOut(elapsed / ZoomDuration);
            camera.OrthographicSize = StartCameraSize + (BattleCameraSize - StartCameraSize) * progress;
            leaderPosition = GetLeaderPosition(positionWithoutLeader: leaderPosition);
            camera.Centre = LimitCamera(leaderPosition) * progress;
            yield return null;
        }
        camera.OrthographicSize = BattleCameraSize;
        hasFightBegun = true;
        MoveCamera(leaderPosition);
    }

    static Vector2 GetLeaderPosition(Vector2 positionWithoutLeader) => UnitManager.Instance.GetRaidLeader()?.GetCurPos() ?? positionWithoutLeader;

    /// <summary>Returns the nearest position at which the camera doesn't show what lies outside of the arena.</summary>
    static Vector2 LimitCamera(Vector2 position) => Vector2.Clamp(position, -maxCameraPosition, maxCameraPosition);
}
