using System.Numerics;
using System.Runtime.InteropServices;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// This part of the class decides in each step what the unit does. Units in close combat run to their target, strike, and return to their own position until
/// the next attack. All others attack from where they stand.
/// </summary>
public abstract partial class Unit
{
    /// <summary>The longest time between two attacks in seconds, for a unit that is chilled.</summary>
    const float MaxAttackInterval = 10f;

    /// <summary>The number of frames after which a hero's highest health is set to its present stamina again.</summary>
    const int FramesBetweenHealthUpdates = 30;

    /// <summary>The highest game speed at which running units take full steps. At a higher speed, they would run past their goal.</summary>
    const float MaxSpeedWithFullSteps = 2f;

    /// <summary>Above <see cref="MaxSpeedWithFullSteps"/>, the steps of running units have this ratio of their full length.</summary>
    const float FastGameStepRatio = 0.5f;

    public eUnitState unitState = IDLE;

    /// <summary>Seconds of battle time since the end of the last attack.</summary>
    float timeSinceAttack;

    /// <summary>The speed at which the unit runs, in field units per second of battle time.</summary>
    float velocity = 9f;

    /// <summary>Whether the unit was stunned in the last step. Its figure then stands still.</summary>
    bool isStunned;

    public void RestartAttackInterval() => timeSinceAttack = 0f;

    /// <summary>Lets the unit act for one step of the battle.</summary>
    /// <param name="battleSeconds">The length of the step in seconds of battle time.</param>
    public void BattleUpdate(float battleSeconds)
    {
        if (!hasAppeared)
            return;
        hpBar.BattleUpdate();
        remainingFlashTime -= battleSeconds;
        if (IsDummy)
            return;
        if (curHP <= 0)
        {
            Die(paysReward: true);
            return;
        }

        if (statCache is not null && World.EveryFrames(FramesBetweenHealthUpdates))
            UpdateMaxHealth();
        foreach (SkillData skill in CollectionsMarshal.AsSpan(skillList))
            skill.BattleUpdate();
        if (IsInRaid())
            UpdateRaid();
        UpdateStun();
        if (isStunned)
            return;

        switch (unitState)
        {
            case IDLE: DoIdle(); break;
            case MOVE: DoMove(battleSeconds); break;
            case RETURN: DoReturn(battleSeconds); break;
            case ATTACK: DoAttack(); break;
            case SKILL: UseSkill(); break;
        }
        timeSinceAttack += battleSeconds;
    }

    public void SetCurState(eUnitState state)
    {
        if (IsDummy)
            return;
        unitState = state;
        if (state == IDLE)
            hasMoveOrder = false;

        bool isStartingAction = state is MOVE or ATTACK or SKILL;
        if (isStartingAction && IsInRaid())
            FaceGoal();
        bool hasFallen = state is DIE or DEAD;
        if (hasFallen && IsHero() && game.GetCurrentGameType() == eGameType.MaterialDungeon)
            game.UpdateAllyCountDebuffInfo();
    }

    /// <summary>The seconds of battle time between two attacks, with the effects that the unit is under.</summary>
    public float GetAttackInterval()
    {
        float interval = GetBaseAttackInterval();
        if (!HasEffects)
            return interval;

        float minInterval = DataManager.GetMinTime(eStatType.Haste);
        bool isChilled = HasEffect(eSkillEffectType.Chilling);
        if (isChilled)
        {
            float slownessRatio = GetEffectValue(eSkillEffectType.Chilling);
            return Math.Clamp(interval + slownessRatio * interval, minInterval, MaxAttackInterval);
        }

        float hasteRatio = GetEffectValue(eSkillEffectType.AttackSpeedUp) + GetEffectValue(eSkillEffectType.BloodLust);
        hasteRatio = Math.Clamp(hasteRatio, 0f, DataManager.GetMaxRate(eStatType.Haste));
        return Math.Clamp(interval - hasteRatio * interval, minInterval, MaxAttackInterval);
    }

    public bool CanNormalAttack() => timeSinceAttack >= GetAttackInterval();
    public bool CanUseSkill() => currentSkill is not null || skillQueue.Count > 0;
    public bool CanAttack() => CanUseSkill() || CanNormalAttack();

    /// <summary>Updates whether the unit is stunned. The bosses of dungeons and raids and the monsters of the material dungeon ignore stuns.</summary>
    void UpdateStun()
    {
        bool ignoresStuns = rank is eUnitRank.DungeonBoss or eUnitRank.InfinityDungeonBoss
            or eUnitRank.WorldMapDungeonBoss or eUnitRank.MaterialEnemy or eUnitRank.RaidBoss;
        isStunned = !ignoresStuns && HasEffects && HasEffect(eSkillEffectType.Stun);
    }

    void DoIdle()
    {
        PlayClip(IDLE);
        if (IsInRaid())
        {
            DoRaidIdle();
            return;
        }

        if (IsStageBoss)
            SetTarget(FindEnemyToAttack(), replacesLivingTarget: false);
        if (!CanNormalAttack())
        {
            DequeueSkill();
            bool canCastHere = currentSkill is not null && currentSkill.skillType != eSkillType.ActiveStand;
            if (ShouldReturnHome() && !canCastHere)
            {
                SetCurState(RETURN);
                return;
            }
        }
        if (!TryFindTarget())
        {
            if (ShouldReturnHome())
                SetCurState(RETURN);
            return;
        }
        if (CanAttack())
            StartNextAction();
    }

    /// <summary>Starts an attack or a skill. In close combat, the unit runs to its target first, unless the next skill needs no target nearby.</summary>
    void StartNextAction()
    {
        if (!IsMelee())
        {
            StartSkillOrAttack();
            return;
        }
        bool mustRunToTarget = currentSkill is null or { skillType: eSkillType.Active or eSkillType.ActiveDebuff };
        SetCurState(mustRunToTarget ? MOVE : SKILL);
    }

    /// <summary>Starts the current or the next queued skill, or an ordinary attack if no skill is queued.</summary>
    void StartSkillOrAttack() => SetCurState(CanUseSkill() ? SKILL : ATTACK);

    /// <summary>Makes the next skill of the queue the current skill, unless there is a current skill already.</summary>
    void DequeueSkill()
    {
        if (currentSkill is not null || !skillQueue.TryDequeue(out currentSkill))
            return;
        if (currentSkill.targetingType == eTargetingType.RandomEnemy)
            SetTarget(GetRandomTarget(), replacesLivingTarget: false);
    }

    bool ShouldReturnHome() => IsMelee() && !IsAtHomePos();

    bool IsAtHomePos()
    {
        const float maxSquaredDistance = 1e-10f;
        return Vector2.DistanceSquared(curPos, homePos) < maxSquaredDistance;
    }

    void DoMove(float battleSeconds)
    {
        if (IsInRaid())
        {
            DoRaidMove(battleSeconds);
            return;
        }
        if (!TryFindTarget())
            SetCurState(RETURN);
        else if (IsTargetInAttackRange())
            StartSkillOrAttack();
        else
            MoveTowards(target!.curPos, velocity, battleSeconds);
    }

    /// <summary>Moves the unit one step towards a goal.</summary>
    /// <param name="speed">Field units per second of battle time.</param>
    void MoveTowards(Vector2 goal, float speed, float battleSeconds)
    {
        if (game.GetGameSpeed() > MaxSpeedWithFullSteps)
            speed *= FastGameStepRatio;
        SetCurPos(curPos + GetDirection(curPos, goal) * speed * battleSeconds);
    }

    void DoReturn(float battleSeconds)
    {
        const eUnitState clipWhileGlidingHome = IDLE;

        PlayClip(clipWhileGlidingHome);
        Vector2 directionHome = GetDirection(curPos, homePos);
        SetCurPos(curPos + directionHome * velocity * battleSeconds);
        Vector2 directionHomeAfterStep = GetDirection(curPos, homePos);
        bool hasPassedHome = AreOpposite(directionHome, directionHomeAfterStep);
        if (hasPassedHome)
            SetCurPos(homePos);
        if (IsAtHomePos())
            SetCurState(IDLE);
    }

    /// <summary>Whether two directions of length 1 are opposite, or nearly so.</summary>
    static bool AreOpposite(Vector2 a, Vector2 b)
    {
        const float maxCosineOfAngle = -0.9f;
        return Vector2.Dot(a, b) < maxCosineOfAngle;
    }

    void DoAttack()
    {
        bool isTargetTooFarAway = IsInRaid() && !IsTargetInAttackRange();
        if (!isTargetTooFarAway && CanAttack() && TryFindTarget())
        {
            timeSinceAttack = 0f;
            SetCurState(ATTACKING);
            PlayClip(ATTACK);
            return;
        }
        SetCurState(IDLE);
        bool mayHaveOtherTargets = IsEnemy();    // Only raids have targets that are too far away. The heroes fight a single boss there.
        if (isTargetTooFarAway && mayHaveOtherTargets)
            ForgetTarget();
    }

    void ForgetTarget() => SetTarget(null, replacesLivingTarget: true);

    void UseSkill()
    {
        if (!CanUseSkill())
        {
            SetCurState(IDLE);
            return;
        }
        currentSkill ??= skillQueue.Dequeue();
        SetCurState(currentSkill.GetCasterState());
        PlayClip(currentSkill.GetCasterClip());
    }

    /// <summary>The direction from one position to another with length 1, or zero if the positions are the same.</summary>
    static Vector2 GetDirection(Vector2 start, Vector2 goal)
    {
        const float minLength = 1e-5f;
        Vector2 offset = goal - start;
        float length = offset.Length();
        return length > minLength ? offset / length : Vector2.Zero;
    }
}
