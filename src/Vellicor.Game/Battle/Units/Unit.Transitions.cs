using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// Appearing and dying. Both take time that is counted in fixed steps, whether the battle runs or not; the dying wait while the
/// game is paused.
/// </summary>
public abstract partial class Unit
{
    enum Passage { None, Waiting, Smoke, Pushed, Fading, Gone }

    const float PushTime = 0.3f, PushWidth = 0.07f, FadeTime = 0.5f, RestTime = 0.2f, PlaceDelay = 0.07f, SmokeTime = 0.35f;

    Passage passage;
    float passed, passageTime;
    bool rewards;
    Vector2 fallenAt;

    /// <summary>A puff of smoke announces the unit.</summary>
    public bool IsInSmoke() => passage == Passage.Smoke;

    /// <summary>Everything about the unit that goes on between two steps of the battle.</summary>
    /// <param name="seconds">Length of the step.</param>
    /// <param name="delta">The same in battle seconds; 0 while the game is paused.</param>
    public void FixedUpdate(float seconds, float delta)
    {
        if (passage != Passage.None)
            StepPassage(seconds, delta);
        if (delta <= 0f)
            return;
        UpdateClip(seconds);
        UpdateGrowth(delta);
        if (dotHeals.Count > 0)
            UpdateDotHeals(delta);
    }

    /// <summary>Falls. It stays in its team's way until it has faded away.</summary>
    public void ProcessDie(bool doReward)
    {
        if (unitState is DIE or DEAD || IsDummy)
            return;
        hpBar.UpdateHPBar();
        SetCurState(DIE);
        isTrailShown = false;
        if (IsRaid() && IsAlly())
            LeaveRaid();
        rewards = doReward;
        fallenAt = curPos;
        Enter(Passage.Pushed, PushTime);
        if (unitID == eUnitID.Darkwizard && IsEnemy() && GameManager.IsInPrologue())
            game.FinishProlouge();
    }

    /// <summary>Vanishes at once, without a reward.</summary>
    public void ProcessDieImmediately()
    {
        SetCurState(DEAD);
        Remove();
    }

    /// <summary>Leaves the field for good. Whoever still holds the unit finds it dead.</summary>
    public void Remove()
    {
        if (!this.Exists())
            return;
        curHP = 0;
        isShown = false;
        hpBar.Remove();
        BulletManager.Instance.RemoveBullet(this);
        unitManager.RemoveUnit(this);
        ReleaseSkills();
        characterInfo = null;
        figure.unit = null;
        PoolingManager.Instance.ReturnInPooling(poi);
        Object.Destroy();
    }

    /// <summary>The units of a team appear one after the other.</summary>
    void StartAppearing() => Enter(Passage.Waiting, (int)unitPosition * game.GetTime(PlaceDelay / game.GetGameSpeed()));

    void Enter(Passage next, float time) => (passage, passed, passageTime) = (next, 0f, time);

    void StepPassage(float seconds, float delta)
    {
        bool isDying = passage >= Passage.Pushed;
        if (isDying && delta <= 0f)
            return;
        passed += passage is Passage.Pushed or Passage.Fading ? delta : seconds;
        float way = unitManager.curveForScale(passageTime > 0f ? Math.Clamp(passed / passageTime, 0f, 1f) : 1f);
        if (passage == Passage.Pushed)
            SetCurPos(fallenAt + new Vector2((1f - way) * PushWidth, 0f));
        else if (passage == Passage.Fading)
            fadedRatio = way;
        if (passed >= passageTime)
            EndPassage();
    }

    void EndPassage()
    {
        switch (passage)
        {
            case Passage.Waiting:
                Enter(Passage.Smoke, SmokeTime / game.GetGameSpeed());
                break;
            case Passage.Smoke:
                passage = Passage.None;
                isShown = readyToBattle = true;
                break;
            case Passage.Pushed:
                ShowSelected(false);
                BulletManager.Instance.RemoveBullet(this);
                Enter(Passage.Fading, FadeTime / game.GetGameSpeed());
                break;
            case Passage.Fading:
                Enter(Passage.Gone, RestTime / game.GetGameSpeed());
                break;
            case Passage.Gone:
                SetCurState(DEAD);
                if (rewards)
                    DoReward();
                Remove();
                break;
        }
    }
}
