using static Vellicor.Game.eUnitLevelType;

namespace Vellicor.Game;

/// <summary>
/// Queues and casts the unit's skills. A skill is queued as soon as it has cooled down. The player's own heroes may wait for a touch on the skill's
/// button instead. Queued skills are cast between two attacks.
/// </summary>
public abstract partial class Unit
{
    readonly List<SkillData> skillList = [];
    readonly Queue<SkillData> skillQueue = new();
    readonly List<SkillData> readySkillList = [];

    /// <summary>The skill that is being cast, or that is cast next.</summary>
    SkillData? currentSkill;

    public IReadOnlyList<SkillData> GetSkillList() => skillList;

    /// <summary>The hero's skills that are queued or being cast. The skill buttons show them.</summary>
    public IReadOnlyList<SkillData> GetReadySkillList() => readySkillList;

    /// <summary>Called when the hero learns a skill during a battle.</summary>
    public void AddNewSkill()
    {
        if (characterInfo is null)
            return;
        List<SkillData> learnedSkills = characterInfo.GetSkillList();
        if (learnedSkills.Count > 0)
            AddHeroSkill(learnedSkills[^1]);
    }

    /// <summary>Queues a skill, if it has cooled down and isn't queued yet. The unit casts it after its present attack.</summary>
    public void QueueSkill(SkillData skill)
    {
        bool canCast = curHP > 0 && !IsExistEffect(eSkillEffectType.InterruptSkillCasting);
        bool isAlreadyQueued = skill == currentSkill || skillQueue.Contains(skill);
        if (!canCast || !skill.IsReady() || isAlreadyQueued)
            return;
        skill.SetQueuedByCaster(true);
        skillQueue.Enqueue(skill);
        if (IsHero())
            readySkillList.Add(skill);
    }

    /// <summary>Called when the current skill has taken effect. The unit has no current skill then, until it casts the next one.</summary>
    public void FinishCurrentSkill()
    {
        if (currentSkill is null)
            return;
        if (currentSkill.GetTargetingType() == eTargetingType.RandomEnemy)
            SetTarget(null, force: false);
        readySkillList.Remove(currentSkill);
        currentSkill = null;
    }

    /// <summary>Gives a skill to a monster. On the early stages of the ladder, monsters have only their first skills.</summary>
    void AddSkill(eSkillID skillID, int level)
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
        skill.skillReadyEvent += Skill_skillReadyEvent;
        skillList.Add(skill);
    }

    /// <summary>Lets the unit use a skill of its hero. The skill's data belongs to the hero and outlives the battle.</summary>
    void AddHeroSkill(SkillData skill)
    {
        skill.SetCaster(this);
        skill.ResetSkill();
        skill.skillReadyEvent += Skill_skillReadyEvent;
        skillList.Add(skill);
    }

    void ReleaseSkills()
    {
        readySkillList.Clear();
        foreach (SkillData skill in skillList)
            skill.skillReadyEvent -= Skill_skillReadyEvent;
    }

    /// <summary>Called when a skill has cooled down.</summary>
    void Skill_skillReadyEvent(SkillData skill)
    {
        if (!IsMine() || skill.IsAuto())
            QueueSkill(skill);
    }

    /// <summary>The level of a monster's skills.</summary>
    int GetEnemySkillLevel()
    {
        if (GameManager.IsInPrologue())
            return 1;
        return unitLevelType switch
        {
            InfinityDungeonBoss => (int)Math.Clamp(10L * game.GetCurrentStage(), 1, 1000),
            WorldMapDungeonBoss => Math.Clamp(diffLevel / 30, 1, 700),
            MaterialEnemy => (int)Math.Clamp(30L * game.GetCurrentStage(), 1, 1000),
            RaidBoss => Math.Clamp(Raid.Instance.GetLevel() * 50 + 100, 0, 800),
            _ => Math.Clamp(game.GetCurrentStage() / 100, 1, 700),
        };
    }
}
