using static Vellicor.Game.eUnitRank;

namespace Vellicor.Game;

/// <summary>
/// This part of the class queues and casts the unit's skills. A skill is queued when its cooldown is over. If the player has switched off its automatic
/// casting, a touch on its button queues it.
/// </summary>
public abstract partial class Unit
{
    readonly List<SkillData> skillList = [];
    readonly Queue<SkillData> skillQueue = new();
    readonly List<SkillData> pendingSkills = [];

    /// <summary>The skill that the unit casts now or next.</summary>
    SkillData? currentSkill;

    public IReadOnlyList<SkillData> GetSkillList() => skillList;

    /// <summary>The hero's skills that are queued or being cast. The row of icons beside the skill buttons shows them.</summary>
    public IReadOnlyList<SkillData> GetPendingSkills() => pendingSkills;

    /// <summary>Lets the unit use the skill that its hero has just learned during the battle.</summary>
    public void AddNewSkill()
    {
        if (hero is null)
            return;
        List<SkillData> learnedSkills = hero.GetSkillList();
        if (learnedSkills.Count > 0)
            AddHeroSkill(learnedSkills[^1]);
    }

    /// <summary>Queues a skill that has cooled down, unless it is queued already. The unit casts the skill after its present attack.</summary>
    public void QueueSkill(SkillData skill)
    {
        bool canCast = curHP > 0 && !HasEffect(eSkillEffectType.InterruptSkillCasting);
        bool isAlreadyQueued = skill == currentSkill || skillQueue.Contains(skill);
        if (!canCast || !skill.isReady || isAlreadyQueued)
            return;
        skill.isQueuedByCaster = true;
        skillQueue.Enqueue(skill);
        if (IsHero())
            pendingSkills.Add(skill);
    }

    /// <summary>Called when the current skill has taken effect. Afterwards the unit has no current skill, until it takes the next one from its queue.</summary>
    public void FinishCurrentSkill()
    {
        if (currentSkill is null)
            return;
        if (currentSkill.targetingType == eTargetingType.RandomEnemy)
            SetTarget(null, replacesLivingTarget: false);
        pendingSkills.Remove(currentSkill);
        currentSkill = null;
    }

    /// <summary>Gives a skill to a monster. On the early stages of the ladder, monsters have only their first skills.</summary>
    void AddMonsterSkill(eSkillID skillID, int level)
    {
        const int firstStageWithAllSkills = 500;
        const int stagesPerSkill = 100;
        int stage = game.GetCurrentStage();
        bool isOnEarlyStage = game.GetCurrentGameType() == eGameType.Stage && stage < firstStageWithAllSkills;
        int maxSkillsOnEarlyStage = 1 + stage / stagesPerSkill;
        if (isOnEarlyStage && skillList.Count >= maxSkillsOnEarlyStage)
            return;

        var skill = new SkillData(skillID, this, skillList.Count);
        skill.SetLevel(level);
        skill.skillReadyEvent += OnSkillReady;
        skillList.Add(skill);
    }

    /// <summary>Adds a skill of the unit's hero. The skill's data belongs to the hero and is used again in the next battle.</summary>
    void AddHeroSkill(SkillData skill)
    {
        skill.SetCaster(this);
        skill.ResetSkill();
        skill.skillReadyEvent += OnSkillReady;
        skillList.Add(skill);
    }

    void ReleaseSkills()
    {
        pendingSkills.Clear();
        foreach (SkillData skill in skillList)
            skill.skillReadyEvent -= OnSkillReady;
    }

    /// <summary>Queues a skill that has cooled down. For the player's own heroes, only skills that are cast automatically are queued.</summary>
    void OnSkillReady(SkillData skill)
    {
        if (!IsMine() || skill.IsAuto())
            QueueSkill(skill);
    }

    int GetEnemySkillLevel()
    {
        if (GameManager.IsInPrologue())
            return 1;
        return rank switch
        {
            InfinityDungeonBoss => (int)Math.Clamp(10L * game.GetCurrentStage(), 1, 1000),
            WorldMapDungeonBoss => Math.Clamp(monsterLevel / 30, 1, 700),
            MaterialEnemy => (int)Math.Clamp(30L * game.GetCurrentStage(), 1, 1000),
            RaidBoss => Math.Clamp(Raid.Instance.level * 50 + 100, 0, 800),
            _ => Math.Clamp(game.GetCurrentStage() / 100, 1, 700),
        };
    }
}
