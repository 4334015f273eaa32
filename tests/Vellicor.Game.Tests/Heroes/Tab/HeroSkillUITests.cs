using Vellicor.Testing;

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
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);    // The tab is open already.
        Assert.Equal(threeButtons, GetBoxes(Buttons));
    }

    /// <summary>To the left of the buttons, there is room for three icons side by side. More of them overlap.</summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(5, true)]
    public void Queued_skills_are_shown_in_the_order_in_which_they_will_be_cast(int queuedSkills, bool doIconsOverlap)
    {
        Party[0].grade = 5;
        Unit unit = ShellPlay.PlaceHero(Party[0]);
        HeroUI.Instance.SelectHero(Party[0], opensPageIfSelected: false);
        SkillData[] skills = [.. unit.GetSkillList().Reverse().Take(queuedSkills)];
        foreach (SkillData skill in skills)
        {
            skill.isReady = true;
            unit.QueueSkill(skill);
            HeroUI.Instance.BattleUpdate();
        }
        QueuedSkillIcon[] icons = [.. HeroSkillUI.Instance.Object.GetComponentsInChildren<QueuedSkillIcon>().Where(icon => icon.Object.IsActive)];
        Rect[] boxes = GetBoxes(icons);
        Assert.Equal((queuedSkills, doIconsOverlap), (boxes.Length, boxes[0].Overlaps(boxes[1])));
        Assert.Equal(boxes.OrderBy(box => box.X), boxes);
        float unusedWidth = GetBoxes(Buttons)[0].X - boxes[^1].Right;
        Assert.InRange(unusedWidth, 0f, doIconsOverlap ? 20f : Canvas.Width);
        Assert.Equal(skills.Select(skill => skill.icon), GetIcons(icons));

        // After a lost stage, the hero has a new unit.
        unit.Remove();
        unit = ShellPlay.PlaceHero(Party[0]);
        skills = [.. unit.GetSkillList().Take(queuedSkills)];
        foreach (SkillData skill in skills)
        {
            skill.isReady = true;
            unit.QueueSkill(skill);
        }
        HeroUI.Instance.BattleUpdate();
        icons = [.. HeroSkillUI.Instance.Object.GetComponentsInChildren<QueuedSkillIcon>().Where(icon => icon.Object.IsActive)];
        Assert.Equal(skills.Select(skill => skill.icon), GetIcons(icons));
        Assert.All(Buttons.Where(button => HasPicture(button, "skill queued")), button => Assert.Equal(1f, GetCoveredRatio(button)));
        Assert.Equal(queuedSkills, Buttons.Count(button => HasPicture(button, "skill queued")));

        HeroUI.Instance.SelectHero(Party[1], opensPageIfSelected: false);
        Assert.DoesNotContain(HeroSkillUI.Instance.Object.GetComponentsInChildren<QueuedSkillIcon>(), icon => icon.Object.IsActive);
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
        Assert.Equal(Locale.Text("스킬 자동 시전이 활성화 되었습니다."), ShellPlay.ShownToast);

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
}
