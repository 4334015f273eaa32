using System.Numerics;
using System.Runtime.InteropServices;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// Fighting by itself. Fighters at close range go to their target, strike and go home while they wait for their next blow; all
/// others shoot from where they stand. In raids units move freely: see Unit.Raid.cs.
/// </summary>
public abstract partial class Unit
{
    public eUnitState unitState = IDLE;

    /// <summary>Battle seconds since the last attack ended.</summary>
    float sumTimeForAttack;

    /// <summary>Field units a battle second.</summary>
    float velocity = 9f;

    bool isStunned;

    public void ResetAttackSumTime() => sumTimeForAttack = 0f;

    /// <summary>One step of the battle.</summary>
    /// <param name="delta">Its length in battle seconds.</param>
    public void BattleUpdate(float delta)
    {
        if (!readyToBattle)
            return;
        hpBar.BattleUpdate();
        damageEffectTime -= delta;
        if (IsDummy)
            return;
        if (curHP <= 0)
        {
            ProcessDie(doReward: true);
            return;
        }
        if (statCache is not null && World.EveryFrames(30))
            UpdateMaxHealth();
        foreach (SkillData skill in CollectionsMarshal.AsSpan(skillList))
            skill.BattleUpdate();
        if (IsRaid())
            UpdateRaid();
        if (IsStunNow())
            return;
        switch (unitState)
        {
            case IDLE: DoIdle(); break;
            case MOVE: DoMove(delta); break;
            case RETURN: DoReturn(delta); break;
            case ATTACK: DoAttack(); break;
            case SKILL: DoUseSkill(); break;
        }
        sumTimeForAttack += delta;
    }

    public void SetCurState(eUnitState state)
    {
        if (IsDummy)
            return;
        unitState = state;
        if (state == IDLE)
            forceMove = false;
        else if (state is MOVE or ATTACK or SKILL && IsRaid())
            FaceGoal();
        if (state is DIE or DEAD && IsHero() && game.GetCurrentGameType() == eGameType.MaterialDungeon)
            game.UpdateAllyCountDebuffInfo();
    }

    /// <summary>Seconds between two attacks as the unit is now.</summary>
    public float GetAttackSpeed()
    {
        float time = GetBaseAttackSpeed();
        if (bulletList.Count == 0)
            return time;
        float least = DataManager.GetLimitValue(eStatType.Haste);
        if (IsExistEffect(eSkillEffectType.Chilling))
            return Math.Clamp(time + GetEffectValue(eSkillEffectType.Chilling) * time, least, 10f);
        float hurry = GetEffectValue(eSkillEffectType.AttackSpeedUp) + GetEffectValue(eSkillEffectType.BloodLust);
        return Math.Clamp(time - Math.Clamp(hurry, 0f, DataManager.GetLimitSkillValue(eStatType.Haste)) * time, least, 10f);
    }

    public bool CanNormalAttack() => sumTimeForAttack >= GetAttackSpeed();
    public bool CanUseSkill() => currentSkill is not null || skillQueue.Count > 0;
    public bool CanAttack() => CanUseSkill() || CanNormalAttack();

    /// <summary>The great bosses shake off every stun. While one lasts, the figure stands still.</summary>
    bool IsStunNow()
    {
        isStunned = bulletList.Count > 0 && IsExistEffect(eSkillEffectType.Stun) && unitLevelType is not (eUnitLevelType.DungeonBoss
            or eUnitLevelType.InfinityDungeonBoss or eUnitLevelType.WorldMapDungeonBoss or eUnitLevelType.MaterialEnemy or eUnitLevelType.RaidBoss);
        return isStunned;
    }

    void DoIdle()
    {
        PlayAni(IDLE);
        if (IsRaid())
        {
            DoRaidIdle();
            return;
        }
        if (unitID == unitManager.GetStageBoss(0))
            SetTarget(GetEnemy(), force: false);
        if (!CanNormalAttack())
        {
            DequeueSkill();
            if (ShouldReturnHome() && currentSkill is not { skillType: not eSkillType.ActiveStand })
            {
                SetCurState(RETURN);
                return;
            }
        }
        if (IsTargetIsNull(searchTargetIsNull: true))
        {
            if (ShouldReturnHome())
                SetCurState(RETURN);
            return;
        }
        if (!CanAttack())
            return;
        if (!IsMelee())
            SetCurState(CanUseSkill() ? SKILL : ATTACK);
        else
            SetCurState(currentSkill is { skillType: not (eSkillType.Active or eSkillType.ActiveDebuff) } ? SKILL : MOVE);
    }

    void DequeueSkill()
    {
        if (currentSkill is not null || !skillQueue.TryDequeue(out currentSkill))
            return;
        if (currentSkill.GetTargetingType() == eTargetingType.RandomEnemy)
            SetTarget(GetRandomTarget(), force: false);
    }

    bool ShouldReturnHome() => IsMelee() && !IsInitPos();
    bool IsInitPos() => Vector2.DistanceSquared(curPos, initPos) < 1e-10f;

    void DoMove(float delta)
    {
        if (IsRaid())
        {
            DoRaidMove(delta);
            return;
        }
        if (IsTargetIsNull(searchTargetIsNull: true))
            SetCurState(RETURN);
        else if (IsTargetInAttackRange())
            SetCurState(CanUseSkill() ? SKILL : ATTACK);
        else
            MoveTowards(target!.curPos, velocity, delta);
    }

    /// <summary>At high game speeds a full step would carry the unit past its goal.</summary>
    void MoveTowards(Vector2 goal, float speed, float delta) =>
        SetCurPos(curPos + GetDirection(curPos, goal) * (game.GetGameSpeed() > 2f ? speed * 0.5f : speed) * delta);

    void DoReturn(float delta)
    {
        PlayAni(IDLE);
        Vector2 before = GetDirection(curPos, initPos);
        SetCurPos(curPos + before * velocity * delta);
        if (Vector2.Dot(before, GetDirection(curPos, initPos)) < -0.9f)
            SetCurPos(initPos);
        if (IsInitPos())
            SetCurState(IDLE);
    }

    void DoAttack()
    {
        bool isInReach = !IsRaid() || IsTargetInAttackRange();
        if (isInReach && CanAttack() && !IsTargetIsNull(searchTargetIsNull: true))
        {
            sumTimeForAttack = 0f;
            SetCurState(ATTACKING);
            PlayAni(ATTACK);
            return;
        }
        SetCurState(IDLE);
        if (!isInReach && IsEnemy())
            SetTarget(null, force: true);
    }

    void DoUseSkill()
    {
        if (!CanUseSkill())
        {
            SetCurState(IDLE);
            return;
        }
        currentSkill ??= skillQueue.Dequeue();
        SetCurState(currentSkill.GetCastingSkillState());
        PlayAni(currentSkill.GetSkillState());
    }

    static Vector2 GetDirection(Vector2 from, Vector2 to)
    {
        Vector2 way = to - from;
        float length = way.Length();
        return length > 1e-5f ? way / length : Vector2.Zero;
    }
}
