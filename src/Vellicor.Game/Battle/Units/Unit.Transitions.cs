using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>This part of the class lets the unit appear in a puff of smoke, and fade away after its death.</summary>
public abstract partial class Unit
{
    /// <summary>The phases of appearing and of dying, in their order. A unit that has appeared and is alive is in no phase.</summary>
    enum Transition
    {
        None,
        /// <summary>The unit can't be seen yet, because the units of a team appear one after the other.</summary>
        WaitingToAppear,
        InSmoke,
        /// <summary>The deadly hit has pushed the unit a little, and the unit slides back.</summary>
        PushedBack,
        Fading,
        /// <summary>The dead unit can't be seen any more, but it still counts as a member of its team.</summary>
        Invisible,
    }

    /// <summary>Seconds between the appearance of two neighbours in a team at a game speed of 1.</summary>
    const float AppearanceDelay = 0.07f;

    /// <summary>Seconds of battle time for which a unit is <see cref="Transition.InSmoke"/>.</summary>
    const float SmokeTime = 0.35f;

    /// <summary>Seconds of battle time for which a dead unit is <see cref="Transition.PushedBack"/>.</summary>
    const float PushTime = 0.3f;

    /// <summary>Seconds in which a dead unit fades away at a game speed of 1.</summary>
    const float FadeTime = 0.5f;

    /// <summary>Seconds of battle time for which a dead unit is still counted after it has faded away.</summary>
    const float InvisibleTime = 0.2f;

    /// <summary>How far the deadly hit pushes a unit to the right, in field units.</summary>
    const float PushDistance = 0.07f;

    Transition transition;

    /// <summary>Seconds since the present phase began.</summary>
    float transitionElapsed;

    /// <summary>The length in seconds of the present <see cref="Transition"/>, which is a phase of the unit's appearance or death.</summary>
    float transitionTime;

    /// <summary>Whether the unit's death pays silver and items.</summary>
    bool paysReward;

    /// <summary>The position at which the unit has died. A push moves it to the right, and it slides back to this position.</summary>
    Vector2 deathPosition;

    /// <summary>
    /// The battle time at which the unit has died. Until its first step without health, it is higher than that of any unit that has died before.
    /// </summary>
    public float TimeOfDeath { get; private set; } = float.MaxValue;

    /// <summary>Whether the unit is just appearing in a puff of smoke.</summary>
    public bool IsInSmoke() => transition == Transition.InSmoke;

    /// <summary>
    /// Updates the unit's clip, growth and heals over time, and lets it appear or fade away. Called in every fixed step, also while no battle is fought.
    /// </summary>
    /// <param name="realSeconds">The length of the step in real time.</param>
    /// <param name="battleSeconds">The length of the step in seconds of battle time, which is 0 while the game is paused.</param>
    public void FixedUpdate(float realSeconds, float battleSeconds)
    {
        if (transition != Transition.None)
            UpdateTransition(realSeconds, battleSeconds);
        bool isPaused = battleSeconds <= 0f;
        if (isPaused)
            return;
        UpdateClip(realSeconds);
        UpdateGrowth(battleSeconds);
        if (healsOverTime.Count > 0)
            UpdateHealsOverTime(battleSeconds);
    }

    /// <summary>Lets the unit die. Until it has faded away, it still counts as a member of its team.</summary>
    /// <param name="paysReward">Whether the player gets silver and items for a monster.</param>
    public void Die(bool paysReward)
    {
        if (unitState is DIE or DEAD || IsDummy)
            return;
        hpBar.UpdateHPBar();
        SetCurState(DIE);
        isTrailShown = false;
        if (IsInRaid() && IsAlly())
            HandleDeathInRaid();

        this.paysReward = paysReward;
        deathPosition = curPos;
        TimeOfDeath = game.GetBattleTime();
        StartTransition(Transition.PushedBack, PushTime);
        if (unitID == eUnitID.Darkwizard && IsEnemy() && GameManager.IsInPrologue())
            game.FinishPrologue();
    }

    /// <summary>Removes the unit at once, without a reward.</summary>
    public void DieAtOnce()
    {
        SetCurState(DEAD);
        Remove();
    }

    /// <summary>Takes the unit off the field for good. Its health becomes 0, so that all code which still refers to the unit treats it as dead.</summary>
    public void Remove()
    {
        if (!this.Exists())
            return;
        curHP = 0;
        isShown = false;
        hpBar.Remove();
        BulletManager.Instance.EndEffectsOn(this);
        unitManager.RemoveUnit(this);
        ReleaseSkills();
        hero = null;
        figure.unit = null;
        PoolingManager.Instance.ReturnToPool(pooledFigure);
        Object.Destroy();
    }

    void StartAppearing()
    {
        float delay = (int)unitPosition * game.ToRealSeconds(AppearanceDelay / game.GetGameSpeed());
        StartTransition(Transition.WaitingToAppear, delay);
    }

    void StartTransition(Transition transition, float duration)
    {
        this.transition = transition;
        transitionElapsed = 0f;
        transitionTime = duration;
    }

    void UpdateTransition(float realSeconds, float battleSeconds)
    {
        bool isAppearing = transition is Transition.WaitingToAppear or Transition.InSmoke;
        bool isPaused = battleSeconds <= 0f;
        if (isPaused && !isAppearing)
            return;

        bool isSeenDying = transition is Transition.PushedBack or Transition.Fading;
        transitionElapsed += isSeenDying ? battleSeconds : realSeconds;
        float elapsedRatio = transitionTime > 0f ? Math.Clamp(transitionElapsed / transitionTime, 0f, 1f) : 1f;
        float progress = Easings.InOut(elapsedRatio);
        if (transition == Transition.PushedBack)
        {
            float remainingDistance = (1f - progress) * PushDistance;
            SetCurPos(deathPosition + new Vector2(remainingDistance, 0f));
        }
        else if (transition == Transition.Fading)
            fadedRatio = progress;

        if (transitionElapsed >= transitionTime)
            FinishTransition();
    }

    /// <summary>Starts the next phase of a unit's appearance or disappearance, now that the present phase has ended.</summary>
    void FinishTransition()
    {
        switch (transition)
        {
            case Transition.WaitingToAppear:
                StartTransition(Transition.InSmoke, SmokeTime / game.GetGameSpeed());
                break;
            case Transition.InSmoke:
                transition = Transition.None;
                isShown = true;
                hasAppeared = true;
                break;
            case Transition.PushedBack:
                ShowRing(false);
                BulletManager.Instance.EndEffectsOn(this);
                StartTransition(Transition.Fading, FadeTime / game.GetGameSpeed());
                break;
            case Transition.Fading:
                StartTransition(Transition.Invisible, InvisibleTime / game.GetGameSpeed());
                break;
            case Transition.Invisible:
                SetCurState(DEAD);
                if (paysReward)
                    RewardPlayer();
                Remove();
                break;
        }
    }
}
