using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>While a raid is fought: the view follows the leader, and the raid's own screen is kept up to date.</summary>
public sealed partial class Raid
{
    /// <summary>The whole arena is seen first, then the view comes closer.</summary>
    public const float START_CAM_SIZE = 13.28f;

    const float CloseSize = 8.7f, ZoomDelay = 1f, ZoomTime = 2f;

    Routine? ieStartEffect;
    bool readyToBattle, isShown;

    public bool IsReadyToBattle() => readyToBattle;
    public bool IsRaidBattleNow() => isShown;

    /// <summary>Heroes and boss stand in the arena.</summary>
    public void ReadyToBattle()
    {
        (readyToBattle, isShown) = (false, true);
        UIManager.Instance.GetMainCamera().Centre = Vector2.Zero;
        RaidUI.Instance.Open();
        ieStartEffect?.Stop();
        ieStartEffect = StartRoutine(coStartEffect());
    }

    /// <summary>Back to the ladder's screen.</summary>
    public void DoFinishRaid()
    {
        ieStartEffect?.Stop();
        readyToBattle = isShown = false;
        RaidUI.Instance.Close();
        UIManager.Instance.ResetEnvironment();
    }

    /// <summary>Until the view is close there is nothing to follow.</summary>
    public void DoCameraMove(Vector2 pos)
    {
        if (readyToBattle)
            UIManager.Instance.GetMainCamera().Centre = Vector2.Clamp(pos, -cameraHalf, cameraHalf);
    }

    public void BattleUpdate() => RaidUI.Instance.BattleUpdate();

    public void SetHP(float ratio) => RaidUI.Instance.SetHP(ratio);

    public void SetDead(Unit unit) => RaidUI.Instance.SetDead(unit);

    /// <param name="unit">None when nobody is left.</param>
    public void SetSelectHero(Unit? unit) => RaidUI.Instance.Select(unit);

    /// <summary>What was held is no longer obeyed; the player has to begin anew.</summary>
    public void StopSteering()
    {
        UnitManager.Instance.SetEndMoving();
        RaidUI.Instance.StopSteering();
    }

    public void SetRaidControl(eRaidControlType type) => currentRaidControlType = type;

    IEnumerator coStartEffect()
    {
        yield return Wait.Seconds(ZoomDelay);
        Camera camera = UIManager.Instance.GetMainCamera();
        Vector2 goal = UnitManager.Instance.GetRaidLeader()?.GetCurPos() ?? Vector2.Zero;
        for (float time = 0f; time < ZoomTime; time += FrameTime)
        {
            float way = Easings.InOut(time / ZoomTime);
            camera.OrthographicSize = START_CAM_SIZE + (CloseSize - START_CAM_SIZE) * way;
            goal = UnitManager.Instance.GetRaidLeader()?.GetCurPos() ?? goal;
            camera.Centre = Vector2.Clamp(goal, -cameraHalf, cameraHalf) * way;
            yield return null;
        }
        camera.OrthographicSize = CloseSize;
        readyToBattle = true;
        DoCameraMove(goal);
    }
}
