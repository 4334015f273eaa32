namespace Vellicor.Game;

/// <summary>Five skills, of which the grade opens three, four or all.</summary>
public sealed partial class UserCharacterInfo
{
    List<SkillData> allSkills = [], skillDataList1 = [], skillDataList2 = [];

    public List<SkillData> GetAllSkillList() => allSkills;

    /// <summary>Those that the hero can use at its grade.</summary>
    public List<SkillData> GetSkillList() => GetGrade() switch
    {
        >= 5 => allSkills,
        >= 3 => skillDataList1,
        _ => skillDataList2,
    };

    public void SetSkills(IEnumerable<eSkillID> skills)
    {
        allSkills = [.. skills.Select((skill, index) => new SkillData(this, skill, index))];
        skillDataList = [.. allSkills];
        skillDataList1 = [.. allSkills.Take(4)];
        skillDataList2 = [.. allSkills.Take(3)];
    }

    /// <summary>Gold paid for all levels above the first.</summary>
    public long GetRefundAmountGoldForSkill()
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
