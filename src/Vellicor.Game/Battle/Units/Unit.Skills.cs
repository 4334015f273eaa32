using static Vellicor.Game.eUnitLevelType;

namespace Vellicor.Game;

/// <summary>
/// The skills in battle. One that has cooled down is queued at once; a skill of the player's own heroes may wait for its button instead. The
/// unit casts what is queued between two attacks.
/// </summary>
public abstract partial class Unit
{
    readonly List<SkillData> skillList = [];
    readonly Queue<SkillData> skillQueue = new();
    readonly List<SkillData> readySkillList = [];

    /// <summary>Taken from the queue, to be cast next.</summary>
    SkillData? currentSkill;

    public IReadOnlyList<SkillData> GetSkillList() => skillList;

    /// <summary>A hero's skills that are ready or being cast, for the buttons.</summary>
    public IReadOnlyList<SkillData> GetReadySkillList() => readySkillList;

    /// <summary>The hero on the field learned a skill.</summary>
    public void AddNewSkill()
    {
        if (characterInfo?.GetSkillList() is [.., var learned])
            AddHeroSkill(learned);
    }

    /// <summary>Queues a skill that is ready, unless it is being cast already.</summary>
    public void CastSkill(SkillData skill)
    {
        if (curHP <= 0 || IsExistEffect(eSkillEffectType.InterruptSkillCasting) || !skill.IsReady() || skill == currentSkill || skillQueue.Contains(skill))
            return;
        skill.SetQueueingSkillToUse(true);
        skillQueue.Enqueue(skill);
        if (IsHero())
            readySkillList.Add(skill);
    }

    /// <summary>The current skill has been cast.</summary>
    public void SetUseSkill()
    {
        if (currentSkill is null)
            return;
        if (currentSkill.GetTargetingType() == eTargetingType.RandomEnemy)
            SetTarget(null, force: false);
        readySkillList.Remove(currentSkill);
        currentSkill = null;
    }

    /// <summary>On the ladder, monsters learn with the stages.</summary>
    void AddSkill(eSkillID skillID, int level)
    {
        int stage = game.GetCurrentStage();
        if (game.GetCurrentGameType() == eGameType.Stage && stage < 500 && skillList.Count > stage / 100)
            return;
        var skill = new SkillData(skillID, this, skillList.Count);
        skill.SetLevel(level);
        skill.skillReadyEvent += Skill_skillReadyEvent;
        skillList.Add(skill);
    }

    /// <summary>A hero's skill belongs to its record; the battle borrows it.</summary>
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

    void Skill_skillReadyEvent(SkillData skill)
    {
        if (!IsMine() || skill.IsAuto())
            CastSkill(skill);
    }

    int GetEnemySkillLevel() => unitLevelType switch
    {
        _ when GameManager.IsInPrologue() => 1,
        InfinityDungeonBoss => (int)Math.Clamp(10L * game.GetCurrentStage(), 1, 1000),
        WorldMapDungeonBoss => Math.Clamp(diffLevel / 30, 1, 700),
        MaterialEnemy => (int)Math.Clamp(30L * game.GetCurrentStage(), 1, 1000),
        RaidBoss => Math.Clamp(Raid.Instance.GetRaidLevel() * 50 + 100, 0, 800),
        _ => Math.Clamp(game.GetCurrentStage() / 100, 1, 700),
    };
}
