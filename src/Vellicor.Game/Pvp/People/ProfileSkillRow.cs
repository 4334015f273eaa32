namespace Vellicor.Game;

/// <summary>A row for a skill of another player's hero. A click opens the skill's description.</summary>
public sealed class ProfileSkillRow : Component, iWindowListener
{
    public const float Height = 84f;
    public const float Pitch = 90f;

    SkillData skill = null!;    // assigned by Build

    public static void Build(SceneObject list, float width, SkillData skill)
    {
        ListRow row = Kit.ClickableRow(list, width, Height);
        ProfileSkillRow skillRow = row.Object.AddComponent<ProfileSkillRow>();
        skillRow.skill = skill;
        row.Clicked = skillRow.OnClick_Skill;
        row.AddSkill(skill);
        row.AddTitle(skill.GetSkillName());
        row.AddLine(GetLevelText(skill));
    }

    /// <summary>The skill's level. The levels that items add are included, and also shown in green.</summary>
    static string GetLevelText(SkillData skill)
    {
        int additionalLevel = skill.GetAdditionalSkillLevel();
        string levelText = skill.GetTotalSkillLevel().ToString();
        if (additionalLevel != 0)
            levelText += $"[00FF00](+{additionalLevel})[-]";
        return Phrase.NameAndValue(Locale.Text("레벨"), levelText);
    }

    void OnClick_Skill()
    {
        SoundManager.PlayButtonClick();
        const bool isOwnSkill = false;
        WindowManager.Instance.Show(this, eWindowType.SkillInfo, skill, isOwnSkill);
    }
}
