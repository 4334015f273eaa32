using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// Plays the unit's animation clips. This belongs to the rules, because attacks and skills take effect on a certain frame of their clip and end with
/// it.
/// </summary>
public abstract partial class Unit
{
    /// <summary>The factor by which heroes play their walking clip faster than the raid's boss.</summary>
    const float HeroWalkRateFactor = 2f;

    UnitClip clip = UnitClip.Idle;

    /// <summary>The state for which the current clip was started.</summary>
    eUnitState currentPlayState;

    /// <summary>Frames per second, and the position in the clip in frames.</summary>
    float clipRate, clipFrame;

    bool clipStopped;

    /// <summary>Whether the unit has a clip for walking: heroes and the raid's boss do. All others glide over the ground.</summary>
    bool hasWalkingClip;

    public UnitClip GetClip() => clip;

    /// <summary>The index of the shown frame, from 0 to 7.</summary>
    public int GetClipFrame() => Math.Min((int)clipFrame, UnitClip.FrameCount - 1);

    /// <summary>Stops the unit until somebody sets another state.</summary>
    /// <param name="duration">Ignored. The caller has to end the pause.</param>
    public void SetPause(float duration)
    {
        PauseAni();
        SetCurState(PAUSE);
    }

    /// <summary>Stops the clip at its current frame. The next clip starts from its beginning, even if it is the same one.</summary>
    public void PauseAni()
    {
        clipStopped = true;
        currentPlayState = NONE;
    }

    /// <summary>Starts the clip of a state, unless it is already playing.</summary>
    void PlayAni(eUnitState state)
    {
        if (state == currentPlayState || state is DIE or DEAD)
            return;
        currentPlayState = state;
        clip = state switch
        {
            MOVE when hasWalkingClip => UnitClip.Walk,
            ATTACK or SKILL1 or SKILL2 or SKILL3 => UnitClip.Attack,
            _ => UnitClip.Idle,
        };
        clipFrame = 0f;
        clipStopped = false;
        clipRate = clip.IsLooping ? clip.FrameRate : GetAttackSpeedFps();
        if (clip == UnitClip.Walk && IsHero())
            clipRate *= HeroWalkRateFactor;
    }

    /// <summary>The frames per second of the attack clip. The shorter the time between two attacks, the faster it plays, up to three times.</summary>
    float GetAttackSpeedFps()
    {
        // Units that attack less often than this, in seconds, play the clip at its own speed.
        const float slowInterval = 3f;
        float acceleration = Math.Clamp((slowInterval - GetAttackInterval()) * 0.5f, 0f, 2f);
        return UnitClip.Attack.FrameRate * (1f + acceleration);
    }

    void UpdateClip(float realSeconds)
    {
        if (clipStopped || isStunned)
            return;
        float previousFrame = clipFrame;
        clipFrame += realSeconds * clipRate;
        if (clip.IsLooping)
        {
            if (clipFrame >= UnitClip.FrameCount)
                clipFrame -= UnitClip.FrameCount;
            return;
        }

        if (previousFrame < UnitClip.HitFrame && clipFrame >= UnitClip.HitFrame)
            OnHitFrame();
        if (clipFrame < UnitClip.FrameCount)
            return;
        clipStopped = true;
        if (unitState is ATTACKING or CASTING_SKILL1 or CASTING_SKILL2 or CASTING_SKILL3)
            OnFinishAttack();
    }

    /// <summary>Called on the frame of the clip on which an attack or a skill takes effect.</summary>
    void OnHitFrame()
    {
        if (unitState == ATTACKING)
            ProcessAttack();
        else if (unitState is CASTING_SKILL1 or CASTING_SKILL2 or CASTING_SKILL3)
            currentSkill?.SetAndUseSkill(this);
    }

    /// <summary>Does what an ordinary attack of this kind of unit does: strikes the target, or shoots at it.</summary>
    protected abstract void ProcessAttack();

    /// <summary>Called at the end of the clip. The time until the next attack is counted from here.</summary>
    void OnFinishAttack()
    {
        sumTimeForAttack = 0f;
        SetCurState(IDLE);
    }
}
