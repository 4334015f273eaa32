using System.Numerics;

namespace Vellicor.Game;

/// <summary>The skills that a hero has at its grade.</summary>
public sealed class HeroInfoSkillList : Component
{
    readonly List<HeroInfoSkillItem> skillItems = [];
    ListPanel list = null!;    // bound by Build
    UserCharacterInfo? hero;

    internal static HeroInfoSkillList Build(SceneObject parent, Rect box)
    {
        ListPanel list = Kit.List(parent, box, new Vector2(box.Width, HeroInfoSkillItem.Height + 6f), hasWell: false);
        HeroInfoSkillList made = list.Object.AddComponent<HeroInfoSkillList>();
        made.list = list;
        return made;
    }

    public void Show(UserCharacterInfo hero)
    {
        this.hero = hero;
        list.Clear();
        skillItems.Clear();
        foreach (SkillData skill in hero.GetSkillList())
            skillItems.Add(HeroInfoSkillItem.Build(list.Content, skill));
        list.Reposition();
        if (skillItems.Find(item => item.IsDue) is { } due)
            list.ScrollTo(due.Object);
        ShowQuestArrow();
    }

    /// <summary>A promotion may have brought another skill.</summary>
    public void UpdateSkill()
    {
        if (hero is not null && hero.GetSkillList().Count != skillItems.Count)
            Show(hero);
    }

    public void ShowQuestArrow()
    {
        if (Object.IsActive && skillItems.Count > 0 && MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroSkillLevelUp)
            SelectArrow.Instance.DoShow(skillItems[0].LevelUpButton);
    }
}
