using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>The clip that the unit plays. Attacks and skills take effect on its hit frame and end with it.</summary>
public abstract partial class Unit
{
    UnitClip clip = UnitClip.Idle;
    eUnitState currentPlayState;
    float clipRate, clipFrame;
    bool clipStopped;

    /// <summary>Heroes and the raid's boss walk; all others glide.</summary>
    bool isWalkable;

    public UnitClip GetClip() => clip;

    /// <summary>0 to 7.</summary>
    public int GetClipFrame() => Math.Min((int)clipFrame, UnitClip.FrameCount - 1);

    /// <summary>Stands still until it does something else.</summary>
    /// <param name="duration">Whoever pauses the unit also lets it go on.</param>
    public void SetPause(float duration)
    {
        PauseAni();
        SetCurState(PAUSE);
    }

    /// <summary>The clip stops where it is. The next one plays, even if it is the same.</summary>
    public void PauseAni() => (clipStopped, currentPlayState) = (true, NONE);

    /// <summary>Starts the clip of a state, unless it is being played.</summary>
    void PlayAni(eUnitState state)
    {
        if (state == currentPlayState || state is DIE or DEAD)
            return;
        currentPlayState = state;
        clip = state switch
        {
            MOVE when isWalkable => UnitClip.Walk,
            ATTACK or SKILL1 or SKILL2 or SKILL3 => UnitClip.Attack,
            _ => UnitClip.Idle,
        };
        clipFrame = 0f;
        clipStopped = false;
        clipRate = clip.IsLooping ? clip.FrameRate : GetAttackSpeedFps();
        if (clip == UnitClip.Walk && IsHero())
            clipRate *= 2f;
    }

    /// <summary>The shorter the time between two attacks, the quicker each one: at most three times.</summary>
    float GetAttackSpeedFps() => UnitClip.Attack.FrameRate * (1f + Math.Clamp((3f - GetAttackSpeed()) * 0.5f, 0f, 2f));

    void UpdateClip(float seconds)
    {
        if (clipStopped || isStunned)
            return;
        float before = clipFrame;
        clipFrame += seconds * clipRate;
        if (clip.IsLooping)
        {
            if (clipFrame >= UnitClip.FrameCount)
                clipFrame -= UnitClip.FrameCount;
            return;
        }
        if (before < UnitClip.HitFrame && clipFrame >= UnitClip.HitFrame)
            OnHitFrame();
        if (clipFrame < UnitClip.FrameCount)
            return;
        clipStopped = true;
        if (unitState is ATTACKING or CASTING_SKILL1 or CASTING_SKILL2 or CASTING_SKILL3)
            OnFinishAttack();
    }

    void OnHitFrame()
    {
        if (unitState == ATTACKING)
            ProcessAttack();
        else if (unitState is CASTING_SKILL1 or CASTING_SKILL2 or CASTING_SKILL3)
            currentSkill?.SetAndUseSkill(this);
    }

    /// <summary>What an ordinary attack does when it lands.</summary>
    protected abstract void ProcessAttack();

    /// <summary>The next attack is counted from the end of this one.</summary>
    void OnFinishAttack()
    {
        sumTimeForAttack = 0f;
        SetCurState(IDLE);
    }
}
