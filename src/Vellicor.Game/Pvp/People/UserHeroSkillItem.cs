namespace Vellicor.Game;

/// <summary>A skill of a hero that belongs to somebody. A touch tells what it does.</summary>
public sealed class UserHeroSkillItem : Component, iMessageBox
{
    public const float Height = 84f, Pitch = 90f;
    const float IconSize = 64f;

    SkillData skill = null!;    // bound by Build

    public static void Build(SceneObject list, float width, SkillData skill)
    {
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", clicked: null);
        UserHeroSkillItem item = row.Object.AddComponent<UserHeroSkillItem>();
        (item.skill, row.Clicked) = (skill, item.OnClick_SkillInfo);
        var iconBox = new Rect(12f, 10f, IconSize, IconSize);
        Kit.NineSlice(row.Content, iconBox, "skill");
        Kit.Icon(row.Content, iconBox.Expand(-7f), skill.GetAtlas(), skill.GetIcon());
        float left = iconBox.Right + 14f, textWidth = width - left - 16f;
        Kit.Label(row.Content, new Rect(left, 12f, textWidth, 30f), skill.GetSkillName(), Theme.RowTitle);
        Kit.Label(row.Content, new Rect(left, 44f, textWidth, 26f), GetLevelText(skill), Theme.Hint);
    }

    static string GetLevelText(SkillData skill) => skill.GetAdditionalSkillLevel() is not 0 and var more
        ? Phrase.NameAndValue(Locale.Text("레벨"), $"{skill.GetTotalSkillLevel()}[00FF00](+{more})[-]")
        : Phrase.NameAndValue(Locale.Text("레벨"), skill.GetCurrentSkillLevel());

    void OnClick_SkillInfo()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SkillInfo, skill, false);
    }
}
