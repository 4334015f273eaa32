/*
 * Offers a skill as a touchable picture with a tooltip, and builds the title text that shows its
 * level. Build wires the button to the component before any skill is known, and Init later stores
 * the skill and sets the picture.
 */
namespace Vellicor.Game;

/// <summary>A skill's icon. A touch tells what the skill does.</summary>
public sealed class SkillItem : Component
{
    Sprite icon = null!;    // bound by Build
    SkillData? skill;

    public void Init(SkillData skill)
    {
        this.skill = skill;
        icon.SetPicture(skill.GetAtlas(), skill.GetIcon());
    }

    internal static SkillItem Build(SceneObject parent, float x, float y, float size)
    {
        KitButton button = KitButton.Build(parent, new Rect(x, y, size, size), "skill", clicked: null);
        SkillItem item = button.Object.AddComponent<SkillItem>();
        button.Clicked = item.OnClick_Item;
        item.icon = Kit.Icon(button.Content, new Rect(0f, 0f, size, size).Expand(-size * 0.11f), atlas: null, "");
        return item;
    }

    void OnClick_Item()
    {
        // Still null if the button is touched before Init; the touch then passes without sound or
        // tooltip.
        if (skill is null)
            return;
        SoundManager.PlayButtonClick();
        ToolTip.Instance.ShowWindowToolTip(Object, skill.GetSkillName(), skill.GetToolTipSkillDescription());
    }
}

public static partial class Kit
{
    public static SkillItem Skill(SceneObject parent, float x, float y, float size) => SkillItem.Build(parent, x, y, size);

    /// <summary>"Meteor Lv.12(+2)", with the levels that items add in green.</summary>
    public static string GetTitleWithLevel(this SkillData skill)
    {
        int additional = skill.GetAdditionalSkillLevel();
        string title = $"{skill.GetSkillName()} {Phrase.ShortLevel(skill.GetTotalSkillLevel())}";
        // With 2 added levels the suffix is a green "(+2)", and [-] ends the colour so that
        // following text isn't tinted. With 0 the suffix is left out.
        return additional == 0 ? title : $"{title}[00FF00](+{additional})[-]";
    }
}
