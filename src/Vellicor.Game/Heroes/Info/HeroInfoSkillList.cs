using System.Numerics;

namespace Vellicor.Game;

/// <summary>The list of the skills that a hero has at the present grade.</summary>
public sealed class HeroInfoSkillList : Component
{
    readonly List<HeroSkillRow> skillItems = [];
    ListPanel list = null!;    // assigned by Build
    Hero? hero;

    internal static HeroInfoSkillList Build(SceneObject parent, Rect box)
    {
        const float rowPitch = HeroSkillRow.Height + 6f;

        ListPanel panel = Kit.List(parent, box, new Vector2(box.Width, rowPitch), hasBackground: false);
        HeroInfoSkillList skillList = panel.Object.AddComponent<HeroInfoSkillList>();
        skillList.list = panel;
        return skillList;
    }

    /// <summary>Lists the hero's skills, and scrolls to the first one that the player should improve now.</summary>
    public void Show(Hero hero)
    {
        this.hero = hero;
        list.Clear();
        skillItems.Clear();
        foreach (SkillData skill in hero.GetSkillList())
            skillItems.Add(HeroSkillRow.Build(list.Content, skill));
        list.Reposition();

        HeroSkillRow? markedItem = skillItems.Find(row => row.IsDue);
        if (markedItem is not null)
            list.ScrollTo(markedItem.Object);
        ShowQuestArrow();
    }

    /// <summary>Builds the list anew if the hero has learned a skill, which some promotions bring.</summary>
    public void UpdateSkill()
    {
        if (hero is not null && hero.GetSkillList().Count != skillItems.Count)
            Show(hero);
    }

    /// <summary>Points the arrow at the first skill's button while the mission for skill levels is current.</summary>
    public void ShowQuestArrow()
    {
        bool isMissionCurrent = MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroSkillLevelUp;
        if (isMissionCurrent && Object.IsActive && skillItems.Count > 0)
            SelectArrow.Instance.PointTo(skillItems[0].LevelUpButton);
    }
}
