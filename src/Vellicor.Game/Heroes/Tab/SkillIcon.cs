/*
 * Puts a skill's picture on a button that opens a tooltip, and formats a skill's title. Kit.Skill
 * hands its arguments to Build, which creates the button, the component and an icon without a
 * picture; Init must follow to supply the skill. The tooltip's texts are fetched from the skill at
 * each click, so none are stored here.
 */
namespace Vellicor.Game;

/// <summary>A skill's icon. A click shows what the skill does.</summary>
public sealed class SkillIcon : Component
{
    Sprite icon = null!;    // assigned by Build
    SkillData? skill;

    public void Init(SkillData skill)
    {
        this.skill = skill;
        icon.SetPicture(skill.atlas, skill.icon);
    }

    internal static SkillIcon Build(SceneObject parent, float x, float y, float size)
    {
        const float insetRatio = 0.11f;
        float iconInset = size * insetRatio;
        // The handler is a method of the component, which needs the button's object to exist
        // first. So the button starts without one and gets it below.
        KitButton button = KitButton.Build(parent, new Rect(x, y, size, size), "skill", onClicked: null);
        SkillIcon skillIcon = button.Object.AddComponent<SkillIcon>();
        button.Clicked = skillIcon.OnClick_Skill;
        skillIcon.icon = Kit.Icon(button.Face, new Rect(0f, 0f, size, size).Expand(-iconInset), atlas: null, "");
        return skillIcon;
    }

    void OnClick_Skill()
    {
        if (skill is null)
            return;
        SoundManager.PlayButtonClick();
        ToolTip.Instance.ShowWindowToolTip(Object, skill.GetSkillName(), skill.GetToolTipSkillDescription());
    }
}

public static partial class Kit
{
    public static SkillIcon Skill(SceneObject parent, float x, float y, float size) => SkillIcon.Build(parent, x, y, size);

    /// <summary>The skill's name and level, such as "Meteor Lv.12(+2)". The levels that items add are green.</summary>
    public static string GetTitleWithLevel(this SkillData skill)
    {
        int levelsFromItems = skill.GetAdditionalSkillLevel();
        string title = $"{skill.GetSkillName()} {Phrase.ShortLevel(skill.GetTotalSkillLevel())}";
        return levelsFromItems == 0 ? title : $"{title}[00FF00](+{levelsFromItems})[-]";
    }
}
