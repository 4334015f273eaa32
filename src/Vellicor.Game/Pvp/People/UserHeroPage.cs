/*
 * Shows one hero on a page with a card on top, the skills below it and a button back to the
 * profile at the bottom. Build creates these controls once, and Show refills them for each hero.
 * The button only calls the given callback, which has to switch the pages.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A hero of the shown player with what it wears and what it can. Lies in place of the profile.</summary>
public sealed class UserHeroPage : Component
{
    CharacterInfoItem characterInfoItem = null!;    // bound by Build
    ListPanel skills = null!;

    /// <param name="showsSkills">On some servers they are nobody else's business.</param>
    public void Show(UserCharacterInfo hero, eUserInfoType userInfoType, bool showsSkills)
    {
        Object.SetActive(true);
        characterInfoItem.SetHero(hero, showItemDetailInfo: false, userInfoType);
        skills.Object.SetActive(showsSkills);
        // Removes the skills of the hero shown before; without it the new rows would be added to
        // them.
        skills.Clear();
        foreach (SkillData skill in hero.GetSkillList())
            UserHeroSkillItem.Build(skills.Content, skills.RowWidth, skill);
        skills.Reposition();
    }

    public static UserHeroPage Build(SceneObject parent, Rect box, Action closed)
    {
        const float backHeight = 72f, gap = 12f;
        Panel panel = Kit.Panel(parent, "hero page", box);
        UserHeroPage page = panel.Object.AddComponent<UserHeroPage>();
        // The card is stretched to the full width and its height grows alike, so the list has to
        // begin below the scaled height.
        float scale = box.Width / CharacterInfoItem.Width, skillsTop = CharacterInfoItem.Height * scale + gap;
        page.characterInfoItem = CharacterInfoItem.Build(panel.Object, 0f, 0f);
        page.characterInfoItem.Object.LocalScale = new Vector3(scale, scale, 1f);
        page.skills = Kit.List(panel.Object, new Rect(0f, skillsTop, box.Width, box.Height - skillsTop - backHeight - gap),
            new Vector2(box.Width, UserHeroSkillItem.Pitch), hasWell: false);
        Kit.Button(panel.Object, new Rect(0f, box.Height - backHeight, box.Width, backHeight), "유저 정보", () =>
        {
            SoundManager.PlayButtonClick();
            closed();
        });
        return page;
    }
}
