namespace Vellicor.Game.Tests;

/// <summary>The skills of the selected hero below the battlefield.</summary>
public sealed class HeroSkillUITests : IDisposable
{
    readonly ShellPlay play = new();

    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
    static IEnumerable<SkillButton> Buttons => HeroSkillUI.Instance.Object.GetComponentsInChildren<SkillButton>();

    public void Dispose() => play.Dispose();

    /// <summary>The last skill is always at the right edge.</summary>
    [Fact]
    public void The_skills_of_the_selected_hero_stand_side_by_side()
    {
        HeroUI.Instance.SelectHero(Party[0], opensPageIfSelected: false);
        play.RunBattle(0.1f);
        Rect[] threeButtons = GetBoxes(Buttons);
        Assert.Equal(3, threeButtons.Length);
        Assert.InRange(threeButtons[^1].Right, Canvas.Width - 50f, Canvas.Width);

        HeroUI.Instance.SelectHero(Party[1], opensPageIfSelected: false);
        Party[1].grade = 5;    // brings two more skills
        play.RunBattle(0.1f);
        Rect[] fiveButtons = GetBoxes(Buttons);
        Assert.Equal(threeButtons, fiveButtons[2..]);
        Assert.Equal(fiveButtons.OrderBy(button => button.X), fiveButtons);
        Assert.All(fiveButtons, button => Assert.Single(fiveButtons, button.Overlaps));    // Each of them overlaps only itself.
        Assert.Equal(Party[1].GetSkillList().Select(skill => skill.icon), GetIcons(Buttons));

        HeroUI.Instance.SelectHero(Party[0], opensPageIfSelected: false);
        OpenTab(eMainMenu.Hero);    // The tab is open already.
        Assert.Equal(threeButtons, GetBoxes(Buttons));
    }

    [Fact]
    public void Queued_skills_are_shown_in_the_order_in_which_they_will_be_cast()
    {
        Unit unit = SelectHeroWithFiveSkills();
        SkillData[] fromLastToFirst = [.. unit.GetSkillList().Reverse()];

        foreach (SkillData skill in fromLastToFirst)
            Queue(unit, skill);

        Assert.Equal(fromLastToFirst.Select(skill => skill.icon), GetIcons(QueuedSkills));
        Assert.Equal(GetBoxes(QueuedSkills).OrderBy(icon => icon.X), GetBoxes(QueuedSkills));
    }

    /// <summary>To the left of the buttons, there is room for three icons side by side.</summary>
    [Theory]
    //          skills  overlap
    [InlineData(2,      false)]
    [InlineData(5,      true)]
    public void Icons_of_queued_skills_overlap_only_when_they_need_more_room_than_there_is(int skills, bool doOverlap)
    {
        Unit unit = SelectHeroWithFiveSkills();

        Queue(unit, [.. unit.GetSkillList().Take(skills)]);

        Rect[] icons = GetBoxes(QueuedSkills);
        Assert.Equal(doOverlap, icons[0].Overlaps(icons[1]));
        float roomBeforeButtons = GetBoxes(Buttons)[0].X - icons[^1].Right;
        Assert.InRange(roomBeforeButtons, 0f, doOverlap ? 20f : Canvas.Width);
    }

    [Fact]
    public void The_buttons_of_queued_skills_are_dark()
    {
        Unit unit = SelectHeroWithFiveSkills();

        Queue(unit, [.. unit.GetSkillList().Take(2)]);

        SkillButton[] buttons = [.. Buttons.Where(button => HasPicture(button, "skill queued"))];
        Assert.Equal(2, buttons.Length);
        Assert.All(buttons, button => Assert.Equal(1f, GetCoveredRatio(button)));
    }

    /// <summary>After a lost stage, the hero comes back as a new unit.</summary>
    [Fact]
    public void A_hero_who_comes_back_to_the_field_has_a_new_queue()
    {
        Unit lostUnit = SelectHeroWithFiveSkills();
        Queue(lostUnit, lostUnit.GetSkillList()[0]);
        lostUnit.Remove();

        Unit newUnit = ShellPlay.PlaceHero(Party[0]);
        Queue(newUnit, newUnit.GetSkillList()[1]);

        Assert.Equal([newUnit.GetSkillList()[1].icon], GetIcons(QueuedSkills));
    }

    [Fact]
    public void Queued_skills_disappear_when_the_player_selects_another_hero()
    {
        Unit unit = SelectHeroWithFiveSkills();
        Queue(unit, unit.GetSkillList()[0]);

        HeroUI.Instance.SelectHero(Party[1], opensPageIfSelected: false);

        Assert.Empty(QueuedSkills);
    }

    [Fact]
    public void Buttons_show_which_skills_are_ready_and_a_long_press_switches_automatic_casting()
    {
        Unit unit = ShellPlay.PlaceHero(Party[0]);
        HeroUI.Instance.SelectHero(Party[0], opensPageIfSelected: false);
        SkillData readySkill = unit.GetSkillList()[0];
        SkillData otherSkill = unit.GetSkillList()[1];
        readySkill.SetAuto(false);
        readySkill.BecomeReady();
        otherSkill.isReady = false;
        otherSkill.elapsedCoolTime = 0f;
        play.RunBattle(0.1f);
        SkillButton[] buttons = [.. Buttons];
        Assert.Equal((true, false), (HasPicture(buttons[0], "skill ready"), HasPicture(buttons[1], "skill ready")));
        Assert.Equal((false, true), (ShowsSeconds(buttons[0]), ShowsSeconds(buttons[1])));
        Assert.Equal((false, true), (HasAutoBadge(buttons[0]), HasAutoBadge(buttons[1])));

        play.World.PressOn(buttons[0].Object);
        play.RunBattle(0.7f);
        play.World.Pointer.Release();
        Assert.Equal((true, true), (readySkill.IsAuto(), HasAutoBadge(buttons[0])));
        Assert.Equal(Locale.Text("스킬 자동 시전이 활성화되었습니다."), ShownMessage);

        static bool HasAutoBadge(SkillButton button) => button.Object.FindChild("auto")!.ActiveSelf;

        static bool ShowsSeconds(SkillButton button) => button.Object.GetComponentsInChildren<Label>().Any(label => label.Text.Any(char.IsAsciiDigit));
    }

    /// <summary>The player must see which skills wait for a touch, also when the hero has died before it.</summary>
    [Fact]
    public void Without_a_living_hero_only_skills_that_are_ready_for_a_touch_are_uncovered()
    {
        HeroUI.Instance.SelectHero(Party[0], opensPageIfSelected: false);
        SkillData[] skills = [.. Party[0].GetSkillList()];
        skills[0].SetAuto(false);
        skills[0].isReady = true;
        skills[1].SetAuto(false);
        skills[1].isReady = true;
        skills[2].isReady = false;
        play.RunBattle(0.1f);
        Assert.Equal([0f, 0f, 1f], Buttons.Select(GetCoveredRatio));
        skills[1].SetAuto(true);
        play.RunBattle(0.1f);
        Assert.Equal([0f, 1f, 1f], Buttons.Select(GetCoveredRatio));
    }

    static bool HasPicture(SkillButton button, string name) => button.Object.GetComponentsInChildren<Sprite>().Any(sprite => sprite.SpriteName == name);

    /// <summary>How much of a skill's icon is dark.</summary>
    static float GetCoveredRatio(SkillButton button) => button.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "cool-down").FillAmount;

    /// <summary>Where the backgrounds of the skills' icons are on the canvas.</summary>
    static Rect[] GetBoxes(IEnumerable<Component> skills) =>
        [.. skills.Where(skill => skill.Object.IsActive).Select(skill => skill.Object.GetComponentsInChildren<Sprite>().First().Object.GetCanvasBounds())];

    /// <summary>The names of the skills' pictures. Each icon stands on a background.</summary>
    static IEnumerable<string> GetIcons(IEnumerable<Component> skills) =>
        skills.Where(skill => skill.Object.IsActive).Select(skill => skill.Object.GetComponentsInChildren<Sprite>().ElementAt(1).SpriteName);

    static IEnumerable<QueuedSkillIcon> QueuedSkills =>
        HeroSkillUI.Instance.Object.GetComponentsInChildren<QueuedSkillIcon>().Where(icon => icon.Object.IsActive);

    static Unit SelectHeroWithFiveSkills()
    {
        Party[0].grade = 5;
        Unit unit = ShellPlay.PlaceHero(Party[0]);
        HeroUI.Instance.SelectHero(Party[0], opensPageIfSelected: false);
        HeroUI.Instance.BattleUpdate();    // shows the buttons of his skills
        return unit;
    }

    /// <summary>Makes skills ready, so that the unit will cast them one after another.</summary>
    static void Queue(Unit unit, params SkillData[] skills)
    {
        foreach (SkillData skill in skills)
        {
            skill.isReady = true;
            unit.QueueSkill(skill);
        }
        HeroUI.Instance.BattleUpdate();
    }
}
