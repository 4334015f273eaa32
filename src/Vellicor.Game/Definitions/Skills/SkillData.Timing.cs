namespace Vellicor.Game;

public delegate void SkillReadyEventHandler(SkillData skill);

/// <summary>
/// This part of the class counts the time until the skill can be cast again. It does so for each skill of each unit in each step of the battle, so the code
/// must be fast and allocate nothing.
/// </summary>
public sealed partial class SkillData
{
    /// <summary>Nearly all cool-downs are shortened by at least this number of seconds, even if the caster has no stat that shortens cool-downs.</summary>
    internal const float MinReduction = 5f;

    /// <summary>The shortest possible cool-down, in seconds, of skills whose cool-down shrinks with their level.</summary>
    const float MinCoolTime = 10f;

    /// <summary>The longest possible cool-down in seconds.</summary>
    const float MaxCoolTime = 999f;

    /// <summary>Seconds of battle time after which the cool-down is computed again, because effects on the caster may have changed.</summary>
    const float CoolTimeUpdateInterval = 0.5f;

    /// <summary>The length of the cool-down in seconds, as it was computed last.</summary>
    public float lastCoolTime;

    /// <summary>Seconds of the cool-down that have elapsed.</summary>
    public float elapsedCoolTime;

    public bool isReady;

    /// <summary>Whether the caster is going to cast the skill as soon as its current action ends.</summary>
    public bool isQueuedByCaster;

    public Unit? caster;
    public eUnitID unitID;

    public event SkillReadyEventHandler? skillReadyEvent;

    /// <summary>Seconds since the cool-down was computed last.</summary>
    float timeSinceCoolTimeUpdate;

    bool isCoolTimeOutdated = true;

    /// <summary>The ratio by which the caster's stat shortens the cool-down: 0.2 is 20 %.</summary>
    float reductionRatioByStat;

    /// <summary>Whether the cool-down elapses. It stands still while an effect keeps the caster from casting.</summary>
    bool isCoolTimeRunning = true;

    public void SetCaster(Unit caster)
    {
        this.caster = caster;
        unitID = caster.unitID;
    }

    public void ReadCoolTimeStat() => reductionRatioByStat = caster!.GetStatFloatValue(eStatType.Cooltime);

    /// <summary>Prepares the skill for a new battle.</summary>
    public void ResetSkill()
    {
        RestartCoolTime();
        isCoolTimeOutdated = true;
        ReadCoolTimeStat();
    }

    /// <summary>Starts the cool-down anew: after the skill has been cast, and at the start of a battle.</summary>
    public void RestartCoolTime()
    {
        elapsedCoolTime = 0f;
        isReady = false;
        isQueuedByCaster = false;
    }

    /// <summary>Called in each step of the battle. Advances the cool-down, and makes the skill ready when the cool-down has ended.</summary>
    public void BattleUpdate()
    {
        if (isReady)
            return;
        const int framesBetweenInterruptionChecks = 20;
        if (World.Current.EveryFrames(framesBetweenInterruptionChecks))
            isCoolTimeRunning = !IsInterrupted;
        if (!isCoolTimeRunning)
            return;

        float deltaTime = GameManager.Instance.GetDeltaTime(applyGameSpeed: true);
        KeepCoolTimeUpToDate(deltaTime);
        bool isCoolTimeOver = elapsedCoolTime >= GetCoolTime();
        if (isCoolTimeOver)
            BecomeReady();
        else
            elapsedCoolTime += deltaTime;
    }

    /// <summary>Makes sure that the cool-down is computed anew after each <see cref="CoolTimeUpdateInterval"/>.</summary>
    void KeepCoolTimeUpToDate(float deltaTime)
    {
        if (isCoolTimeOutdated)
            return;
        if (timeSinceCoolTimeUpdate < CoolTimeUpdateInterval)
        {
            timeSinceCoolTimeUpdate += deltaTime;
            return;
        }
        isCoolTimeOutdated = true;
        timeSinceCoolTimeUpdate = 0f;
    }

    /// <summary>Ends the cool-down, unless an effect keeps the caster from casting.</summary>
    public void BecomeReady()
    {
        if (IsInterrupted)
            return;
        elapsedCoolTime = GetCoolTime();
        isReady = true;
        skillReadyEvent?.Invoke(this);
    }

    /// <summary>The cool-down in seconds, shortened by the caster's stat and by effects on the caster.</summary>
    public float GetCoolTime()
    {
        if (caster is null)
            return coolTime;
        if (!isCoolTimeOutdated)
            return lastCoolTime;

        isCoolTimeOutdated = false;
        ReadStatSeldomForPerformance();
        float reductionRatioByEffects = caster.GetEffectValue(eSkillEffectType.BloodLust);
        lastCoolTime = ReduceCoolTime(reductionRatioByStat + reductionRatioByEffects);
        return lastCoolTime;
    }

    /// <summary>Reads the caster's stat in one of four updates on average, because this is slow and the stat seldom changes.</summary>
    void ReadStatSeldomForPerformance()
    {
        const int updatesPerSlowRead = 4;
        if (World.Current.Random.Range(0, updatesPerSlowRead) == 0)
            ReadCoolTimeStat();
    }

    /// <summary>The cool-down in seconds that descriptions show: shortened by the hero's stat, but not by effects in a battle.</summary>
    public float GetCoolTimeOutsideBattle()
    {
        float reductionRatio = hero?.GetTotalStatFloatValue(eStatType.Cooltime, 0, 1f) ?? 0f;
        return ReduceCoolTime(reductionRatio);
    }

    public float GetMinCoolTime() => MinCoolTime;

    /// <summary>The elapsed ratio of the cool-down, from 0 to 1. The skill's button shows it.</summary>
    public float GetCoolTimeRatio() => isReady ? 1f : Math.Clamp(elapsedCoolTime / GetCoolTime(), 0f, 1f);

    /// <summary>The whole seconds until the skill is ready.</summary>
    public int GetRemainingSeconds() => Math.Clamp((int)MathF.Ceiling(GetCoolTime() - elapsedCoolTime), 0, 999);

    /// <summary>The animation that the caster plays for this skill: the first, second or third of its skill clips.</summary>
    public eUnitState GetCasterClip() => skillIndex switch
    {
        0 => eUnitState.SKILL1,
        1 => eUnitState.SKILL2,
        _ => eUnitState.SKILL3,
    };

    /// <summary>The state of a unit that is casting this skill.</summary>
    public eUnitState GetCasterState() => GetCasterClip() + 1;    // for example CASTING_SKILL1 after SKILL1

    bool IsInterrupted => caster!.HasEffect(eSkillEffectType.InterruptSkillCasting);

    /// <summary>Returns the cool-down in seconds, shortened by this ratio.</summary>
    float ReduceCoolTime(float ratio)
    {
        float maxRatio = DataManager.GetMaxRate(eStatType.Cooltime);
        float effectiveRatio = Math.Clamp(ratio, 0f, maxRatio);
        float reduction = Math.Max(coolTime * effectiveRatio, MinReduction);
        float reducedTime = coolTime - reduction;

        bool alsoShrinksWithLevel = GrowsWithLevel(eLevelUpIncreaseType.CoolTimeDecrease);
        if (alsoShrinksWithLevel)
            return ReduceCoolTimeByLevel(reducedTime);
        float minReducedTime = DataManager.GetMinTime(eStatType.Cooltime);
        return Math.Clamp(reducedTime, minReducedTime, MaxCoolTime);
    }

    float ReduceCoolTimeByLevel(float time)
    {
        const float ratioPerLevel = 0.001f;
        float reductionByLevel = time * GetTotalSkillLevel() * ratioPerLevel;
        return Math.Clamp(time - reductionByLevel, MinCoolTime, MaxCoolTime);
    }
}
