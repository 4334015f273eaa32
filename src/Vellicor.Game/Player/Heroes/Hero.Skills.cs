namespace Vellicor.Game;

/// <summary>A hero's five skills. The first three are always available, the fourth from grade 3 on, and the fifth from grade 5 on.</summary>
public sealed partial class Hero
{
    List<SkillData> allSkills = [], firstFourSkills = [], firstThreeSkills = [];

    public List<SkillData> GetAllSkills() => allSkills;

    /// <summary>The skills that the hero can use at the present grade.</summary>
    public List<SkillData> GetSkillList() => GetGrade() switch
    {
        >= 5 => allSkills,
        >= 3 => firstFourSkills,
        _ => firstThreeSkills,
    };

    public void SetSkills(IEnumerable<eSkillID> skills)
    {
        allSkills = [.. skills.Select((skill, index) => new SkillData(this, skill, index))];
        skillDataList = [.. allSkills];
        firstFourSkills = [.. allSkills.Take(4)];
        firstThreeSkills = [.. allSkills.Take(3)];
    }

    public long GetGoldSpentOnSkills()
    {
        long total = 0;
        foreach (SkillData skill in allSkills)
            total = SaturatingMath.Add(total, skill.GetRefundAmount(0));
        return total;
    }

    public void ResetAllSkill()
    {
        foreach (SkillData skill in allSkills)
            skill.level = 1;
    }
}
