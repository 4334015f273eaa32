using System.Numerics;

namespace Vellicor.Game;

/// <summary>The page of a profile that shows one hero with its equipment and skills. While it is open, the profile is hidden.</summary>
public sealed class ProfileHeroPage : Component
{
    HeroGearPanel gearPanel = null!;    // assigned by Build
    ListPanel skillList = null!;

    /// <param name="showsSkills">Whether the skills are shown. Some main servers keep those of other players secret.</param>
    public void Show(Hero hero, eUserInfoType userInfoType, bool showsSkills)
    {
        Object.SetActive(true);
        gearPanel.SetHero(hero, canChangeGear: false, userInfoType);
        skillList.Object.SetActive(showsSkills);
        skillList.Clear();
        foreach (SkillData skill in hero.GetSkillList())
            ProfileSkillRow.Build(skillList.Content, skillList.RowWidth, skill);
        skillList.Reposition();
    }

    /// <param name="onClosed">Called when the player wants to return to the profile.</param>
    public static ProfileHeroPage Build(SceneObject parent, Rect box, Action onClosed)
    {
        const float backButtonHeight = 72f;
        const float gap = 12f;
        Panel panel = Kit.Panel(parent, "hero page", box);
        ProfileHeroPage page = panel.Object.AddComponent<ProfileHeroPage>();
        float scale = box.Width / HeroGearPanel.Width;
        float skillsTop = HeroGearPanel.Height * scale + gap;
        float skillsHeight = box.Height - skillsTop - backButtonHeight - gap;
        var skillsBox = new Rect(0f, skillsTop, box.Width, skillsHeight);
        var backButtonBox = new Rect(0f, box.Height - backButtonHeight, box.Width, backButtonHeight);

        page.gearPanel = HeroGearPanel.Build(panel.Object, 0f, 0f);
        page.gearPanel.Object.LocalScale = new Vector3(scale, scale, 1f);
        page.skillList = Kit.List(panel.Object, skillsBox, new Vector2(box.Width, ProfileSkillRow.Pitch), hasBackground: false);
        Kit.Button(panel.Object, backButtonBox, "유저 정보", () =>
        {
            SoundManager.PlayButtonClick();
            onClosed();
        });
        return page;
    }
}
