/*
 * Builds a clickable row with the icon, name and level of a skill, and opens the skill's message
 * box on a click. The component keeps the skill for that click.
 */
namespace Vellicor.Game;

/// <summary>A skill of a hero that belongs to somebody. A touch tells what it does.</summary>
public sealed class UserHeroSkillItem : Component, iMessageBox
{
    public const float Height = 84f, Pitch = 90f;

    SkillData skill = null!;    // bound by Build

    public static void Build(SceneObject list, float width, SkillData skill)
    {
        ListRow row = Kit.ClickableRow(list, width, Height);
        UserHeroSkillItem item = row.Object.AddComponent<UserHeroSkillItem>();
        item.skill = skill;
        row.Clicked = item.OnClick_SkillInfo;
        row.AddSkill(skill);
        row.AddTitle(skill.GetSkillName());
        row.AddLine(GetLevelText(skill));
    }

    /// <summary>
    /// Additional levels are shown in green behind the total: a total of 7 with 2 additional ones
    /// reads 7(+2). Without any, the current level stands alone.
    /// </summary>
    static string GetLevelText(SkillData skill) => skill.GetAdditionalSkillLevel() is not 0 and var more
        ? Phrase.NameAndValue(Locale.Text("레벨"), $"{skill.GetTotalSkillLevel()}[00FF00](+{more})[-]")
        : Phrase.NameAndValue(Locale.Text("레벨"), skill.GetCurrentSkillLevel());

    void OnClick_SkillInfo()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SkillInfo, skill, false);
    }
}
