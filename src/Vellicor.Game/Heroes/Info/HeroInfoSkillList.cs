using System.Numerics;

namespace Vellicor.Game;

/// <summary>The list of the skills that a hero has at the present grade.</summary>
public sealed class HeroInfoSkillList : Component
{
    readonly List<HeroSkillRow> rows = [];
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
        rows.Clear();
        foreach (SkillData skill in hero.GetSkillList())
            rows.Add(HeroSkillRow.Build(list.Content, skill));
        list.Reposition();

        HeroSkillRow? markedRow = rows.Find(row => row.IsDue);
        if (markedRow is not null)
            list.ScrollTo(markedRow.Object);
        ShowMissionArrow();
    }

    /// <summary>Builds the list anew if the hero has learned a skill, which some promotions bring.</summary>
    public void ShowNewSkills()
    {
        if (hero is not null && hero.GetSkillList().Count != rows.Count)
            Show(hero);
    }

    /// <summary>While the mission for skill levels is current, points the arrow at the button of a skill whose levels the player notices.</summary>
    public void ShowMissionArrow()
    {
        bool isMissionCurrent = MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroSkillLevelUp;
        if (!isMissionCurrent || !Object.IsActive || rows.Count == 0)
            return;
        HeroSkillRow row = rows.Find(row => row.GrowsDamageOrHealing) ?? rows[0];
        SelectArrow.Instance.PointTo(row.LevelUpButton);
    }
}
