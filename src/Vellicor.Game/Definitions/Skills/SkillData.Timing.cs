namespace Vellicor.Game;

public delegate void SkillReadyEventHandler(SkillData skill);

/// <summary>The cool-down in battle. All of it runs in battle time, for each skill of each unit at each step.</summary>
public sealed partial class SkillData
{
    /// <summary>So many seconds come off without any stat.</summary>
    internal const float MinShortening = 5f;

    const float MinShortenedCoolTime = 10f, SecondsToRefresh = 0.5f;

    /// <summary>As it is for the caster now. Worked out anew every half second.</summary>
    public float lastCoolTime;
    /// <summary>Seconds since the last cast.</summary>
    public float sumTime;
    public bool readySkill;
    /// <summary>It waits for its turn to be cast.</summary>
    public bool queueingSkillToUse;
    public Unit? caster;
    public eUnitID unitID;

    public event SkillReadyEventHandler? skillReadyEvent;

    float sumTimeForUpdateCoolTime;
    bool needToUpdateCoolTime = true;
    /// <summary>The share that the caster's stat takes off.</summary>
    float baseCoolTime;
    /// <summary>False while something keeps the caster from casting.</summary>
    bool canUpdate = true;

    public Unit? GetCaster() => caster;
    public bool IsReady() => readySkill;
    public void SetQueueingSkillToUse(bool queueing) => queueingSkillToUse = queueing;
    public bool GetQueueingSkillToUse() => queueingSkillToUse;

    public void SetCaster(Unit caster)
    {
        this.caster = caster;
        unitID = caster.unitID;
    }

    public void SetBaseCoolTime() => baseCoolTime = caster!.GetStatFloatValue(eStatType.Cooltime);

    /// <summary>At the start of a battle.</summary>
    public void ResetSkill()
    {
        SetUseSkill();
        needToUpdateCoolTime = true;
        SetBaseCoolTime();
    }

    /// <summary>The skill has been cast.</summary>
    public void SetUseSkill()
    {
        sumTime = 0f;
        readySkill = false;
        queueingSkillToUse = false;
    }

    public void BattleUpdate()
    {
        if (readySkill)
            return;
        if (World.Current.EveryFrames(20))
            canUpdate = !IsInterrupted;
        if (!canUpdate)
            return;
        float step = GameManager.Instance.GetDeltaTime(applyGameSpeed: true);
        if (!needToUpdateCoolTime)
        {
            if (sumTimeForUpdateCoolTime < SecondsToRefresh)
                sumTimeForUpdateCoolTime += step;
            else
                (needToUpdateCoolTime, sumTimeForUpdateCoolTime) = (true, 0f);
        }
        if (sumTime >= GetCoolTime())
            SetReadySkill();
        else
            sumTime += step;
    }

    public void SetReadySkill()
    {
        if (IsInterrupted)
            return;
        sumTime = GetCoolTime();
        readySkill = true;
        skillReadyEvent?.Invoke(this);
    }

    /// <summary>For the caster as it is now.</summary>
    public float GetCoolTime()
    {
        if (caster is null)
            return coolTime;
        if (!needToUpdateCoolTime)
            return lastCoolTime;
        needToUpdateCoolTime = false;
        // The stat costs more to read than it is worth at every refresh.
        if (World.Current.Random.Range(0, 4) == 0)
            SetBaseCoolTime();
        return lastCoolTime = ReduceCoolTime(baseCoolTime + caster.GetEffectValue(eSkillEffectType.BloodLust));
    }

    /// <summary>For descriptions: what the hero's own stat leaves of it, in battle or not.</summary>
    public float GetJustCoolTime() => ReduceCoolTime(hero?.GetTotalStatFloatValue(eStatType.Cooltime, 0, 1f) ?? 0f);

    public float GetMinCoolTime() => MinShortenedCoolTime;

    /// <summary>How far a skill button is filled.</summary>
    public float GetCoolTimeRatio() => readySkill ? 1f : Math.Clamp(sumTime / GetCoolTime(), 0f, 1f);

    /// <summary>In whole seconds.</summary>
    public int GetRemainTime() => Math.Clamp((int)MathF.Ceiling(GetCoolTime() - sumTime), 0, 999);

    public eUnitState GetSkillState() => skillIndex switch
    {
        0 => eUnitState.SKILL1,
        1 => eUnitState.SKILL2,
        _ => eUnitState.SKILL3,
    };

    public eUnitState GetCastingSkillState() => GetSkillState() + 1;

    bool IsInterrupted => caster!.IsExistEffect(eSkillEffectType.InterruptSkillCasting);

    float ReduceCoolTime(float share)
    {
        float time = coolTime - Math.Max(coolTime * Math.Clamp(share, 0f, DataManager.GetLimitSkillValue(eStatType.Cooltime)), MinShortening);
        return IsExistLevelUpIncreaseType(eLevelUpIncreaseType.CoolTimeDecrease)
            ? Math.Clamp(time - time * GetTotalSkillLevel() * 0.001f, MinShortenedCoolTime, 999f)
            : Math.Clamp(time, DataManager.GetLimitValue(eStatType.Cooltime), 999f);
    }
}
