using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// This part of the class plays the unit's animation clips. They influence the battle, because an attack or a skill takes effect on a certain frame of its
/// clip.
/// </summary>
public abstract partial class Unit
{
    /// <summary>Heroes play their walking clip this many times as fast as the raid's boss.</summary>
    const float HeroWalkRateFactor = 2f;

    UnitClip clip = UnitClip.Idle;

    /// <summary>The state for which the current clip was started.</summary>
    eUnitState clipState;

    /// <summary>The speed of the clip in frames per second.</summary>
    float clipRate;
    /// <summary>The position in the clip in frames. The fraction is the progress to the next frame.</summary>
    float clipFrame;

    bool isClipStopped;

    /// <summary>Whether the unit has a clip for walking: heroes and the raid's boss do. All others glide over the ground.</summary>
    bool hasWalkingClip;

    public UnitClip GetClip() => clip;

    /// <summary>The index of the shown frame, from 0 to 7.</summary>
    public int GetClipFrame() => Math.Min((int)clipFrame, UnitClip.FrameCount - 1);

    /// <summary>Stops the unit until another state is set.</summary>
    /// <param name="duration">Ignored: the caller has to set the next state.</param>
    public void SetPause(float duration)
    {
        PauseClip();
        SetCurState(PAUSE);
    }

    /// <summary>Stops the clip at its current frame. The next clip starts from its beginning, even if it is the same one.</summary>
    public void PauseClip()
    {
        isClipStopped = true;
        clipState = NONE;
    }

    /// <summary>Starts the clip of a state, unless it is already playing.</summary>
    void PlayClip(eUnitState state)
    {
        if (state == clipState || state is DIE or DEAD)
            return;
        clipState = state;
        clip = state switch
        {
            MOVE when hasWalkingClip => UnitClip.Walk,
            ATTACK or SKILL1 or SKILL2 or SKILL3 => UnitClip.Attack,
            _ => UnitClip.Idle,
        };
        clipFrame = 0f;
        isClipStopped = false;
        clipRate = clip.IsLooping ? clip.FrameRate : GetAttackFrameRate();
        if (clip == UnitClip.Walk && IsHero())
            clipRate *= HeroWalkRateFactor;
    }

    /// <summary>The speed of the attack clip in frames per second. The shorter the time between two attacks, the faster the clip, up to three times.</summary>
    float GetAttackFrameRate()
    {
        // If the time between two attacks is longer than this, in seconds, the clip plays at its own speed.
        const float slowInterval = 3f;
        float acceleration = Math.Clamp((slowInterval - GetAttackInterval()) * 0.5f, 0f, 2f);
        return UnitClip.Attack.FrameRate * (1f + acceleration);
    }

    void UpdateClip(float realSeconds)
    {
        if (isClipStopped || isStunned)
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
        isClipStopped = true;
        if (unitState is ATTACKING or CASTING_SKILL1 or CASTING_SKILL2 or CASTING_SKILL3)
            OnAttackFinished();
    }

    /// <summary>Lets an attack or a skill take effect. Called when its clip reaches the frame that shows the hit.</summary>
    void OnHitFrame()
    {
        if (unitState == ATTACKING)
            StrikeOrShoot();
        else if (unitState is CASTING_SKILL1 or CASTING_SKILL2 or CASTING_SKILL3)
            currentSkill?.Cast(this);
    }

    /// <summary>Carries out an ordinary attack: units in close combat strike their target, all others shoot at it.</summary>
    protected abstract void StrikeOrShoot();

    /// <summary>Makes the unit idle at the end of an attack or a skill. It has to wait for a whole attack interval before it attacks again.</summary>
    void OnAttackFinished()
    {
        timeSinceAttack = 0f;
        SetCurState(IDLE);
    }
}
