/*
 * Checks the buttons for the selected hero's skills and the icons of queued skills to their left:
 * their places, order, pictures and brightness. Most tests start with SelectHeroWithFiveSkills,
 * which puts the hero on the field and selects him, and then fill the unit's queue with Queue.
 * Both end with HeroUI.BattleUpdate, because the display follows the units only when it is
 * updated. The tests then compare boxes on the canvas and names of sprites. Buttons and
 * QueuedSkills search the screen again at each use, so boxes from before a change have to be
 * stored.
 */
namespace Vellicor.Game.Tests;

/// <summary>The skills of the selected hero below the battlefield.</summary>
public sealed class HeroSkillUITests : IDisposable
{
    readonly ShellPlay play = new();

    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
    static IEnumerable<SkillButton> Buttons => HeroSkillUI.Instance.Object.GetComponentsInChildren<SkillButton>();

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_skills_of_the_selected_hero_stand_side_by_side_and_end_at_the_right_edge()
    {
        SelectHeroWithFiveSkills();

        Rect[] buttons = GetBoxes(Buttons);
        // Compares the pictures in the order of the buttons with the hero's own list of skills, so
        // a swapped pair fails as well.
        Assert.Equal(Party[0].GetSkillList().Select(skill => skill.icon), GetIcons(Buttons));
        Assert.Equal(buttons.OrderBy(button => button.X), buttons);
        Assert.All(buttons, button => Assert.Single(buttons, button.Overlaps));    // Each of them overlaps only itself.
        // The last button may end up to 50 units before the canvas does, but not beyond it.
        Assert.InRange(buttons[^1].Right, Canvas.Width - 50f, Canvas.Width);
    }

    [Fact]
    public void Three_skills_stand_where_the_last_three_of_five_would_be()
    {
        SelectHeroWithFiveSkills();
        // Stored as an array before the other hero is selected, since Buttons would then find his
        // skills.
        Rect[] fiveButtons = GetBoxes(Buttons);

        HeroUI.Instance.SelectHero(Party[1], opensPageIfSelected: false);

        // The range leaves out the first two of the five boxes, so the three buttons must have
        // exactly the places of the third, fourth and fifth.
        Assert.Equal(fiveButtons[2..], GetBoxes(Buttons));
    }

    [Fact]
    public void A_touch_on_the_hero_tab_leaves_the_skills_where_they_are()
    {
        SelectHeroWithFiveSkills();
        Rect[] previousButtons = GetBoxes(Buttons);

        OpenTab(eMainMenu.Hero);    // It is open already.

        Assert.Equal(previousButtons, GetBoxes(Buttons));
    }

    [Fact]
    public void Queued_skills_are_shown_in_the_order_in_which_they_will_be_cast()
    {
        Unit unit = SelectHeroWithFiveSkills();
        // The opposite of the order of the buttons, so icons that merely followed the hero's list
        // of skills would fail.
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

        // Two icons fit into the room for three and must not touch. Five don't fit and have to
        // move together.
        Queue(unit, [.. unit.GetSkillList().Take(skills)]);

        Rect[] icons = GetBoxes(QueuedSkills);
        Rect firstButton = GetBoxes(Buttons)[0];
        Assert.Equal(doOverlap, icons[0].Overlaps(icons[1]));
        Assert.True(icons[^1].Right <= firstButton.X);    // No button is covered.
    }

    [Fact]
    public void Icons_of_queued_skills_that_overlap_use_all_the_room_up_to_the_buttons()
    {
        Unit unit = SelectHeroWithFiveSkills();

        Queue(unit, [.. unit.GetSkillList()]);

        float endOfIcons = GetBoxes(QueuedSkills)[^1].Right;
        float beginningOfButtons = GetBoxes(Buttons)[0].X;
        // A gap of at most 20 units counts as using all the room, and a negative one would mean
        // that an icon covers the first button.
        Assert.InRange(beginningOfButtons - endOfIcons, 0f, 20f);
    }

    [Fact]
    public void The_buttons_of_queued_skills_are_dark()
    {
        Unit unit = SelectHeroWithFiveSkills();

        Queue(unit, [.. unit.GetSkillList().Take(2)]);

        SkillButton[] buttons = [.. Buttons.Where(button => HasPicture(button, "skill queued"))];
        // Without this count, the next check would also pass if no button were marked, because
        // Assert.All accepts an empty list.
        Assert.Equal(2, buttons.Length);
        Assert.All(buttons, button => Assert.False(IsBright(button)));
    }

    /// <summary>After a lost stage, the hero comes back as a new unit.</summary>
    [Fact]
    public void A_hero_who_comes_back_to_the_field_has_a_new_queue()
    {
        Unit lostUnit = SelectHeroWithFiveSkills();
        Queue(lostUnit, lostUnit.GetSkillList()[0]);
        // The old unit leaves with a skill still in its queue. The new unit queues a different
        // skill, so a remainder of the old queue would show up as a wrong or second icon.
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
    public void A_skill_that_isnt_ready_shows_how_many_seconds_it_needs()
    {
        Unit unit = SelectHeroWithFiveSkills();
        SkillData[] skills = [.. unit.GetSkillList()];
        skills[0].SetAuto(false);    // Otherwise he would cast it at once.
        skills[0].BecomeReady();
        // Not ready and with no time elapsed, this skill has its whole cool-down before it, so a
        // tenth of a second of battle can't finish it.
        skills[1].isReady = false;
        skills[1].elapsedCoolTime = 0f;

        play.RunBattle(seconds: 0.1f);

        Assert.True(HasPicture(FindButton(skills[0]), "skill ready"));
        Assert.False(ShowsSeconds(FindButton(skills[0])));
        Assert.False(HasPicture(FindButton(skills[1]), "skill ready"));
        Assert.True(ShowsSeconds(FindButton(skills[1])));

        // Any digit in the button's text counts as seconds.
        static bool ShowsSeconds(SkillButton button) => button.Read().Any(char.IsAsciiDigit);
    }

    [Fact]
    public void A_long_press_on_a_skill_lets_the_hero_cast_it_by_himself()
    {
        SkillData skill = SelectHeroWithFiveSkills().GetSkillList()[0];
        skill.SetAuto(false);
        play.RunBattle(seconds: 0.1f);
        // Read before the press and after a moment of battle, so that the button already shows
        // that automatic casting is off.
        bool saysAutomaticBefore = SaysAutomatic();

        play.World.PressOn(FindButton(skill).Object);
        // The battle goes on while the pointer is down, so the press lasts 0.7 seconds before it
        // is released.
        play.RunBattle(seconds: 0.7f);
        play.World.Pointer.Release();

        Assert.True(skill.IsAuto());
        Assert.False(saysAutomaticBefore);
        Assert.True(SaysAutomatic());
        Assert.Equal(Locale.Text(HeroTexts.AutomaticCastingIsOn), ShownMessage);

        // Looks for the button and its mark at each call, so it gives the state of that moment.
        bool SaysAutomatic() => FindButton(skill).Object.FindChild("auto")!.ActiveSelf;
    }

    /// <summary>The player must see which skills wait for a touch, also when the hero has died before it.</summary>
    [Theory]
    //          is ready  is automatic  is bright
    [InlineData(true,     false,        true)]
    [InlineData(true,     true,         false)]
    [InlineData(false,    false,        false)]
    public void Without_a_living_hero_only_skills_that_are_ready_for_a_touch_are_bright(bool isReady, bool isAutomatic, bool isBright)
    {
        // Selects the hero without placing him, unlike SelectHeroWithFiveSkills, so no unit of his
        // is on the field.
        HeroUI.Instance.SelectHero(Party[0], opensPageIfSelected: false);
        SkillData skill = Party[0].GetSkillList()[0];
        skill.isReady = isReady;
        skill.SetAuto(isAutomatic);

        play.RunBattle(seconds: 0.1f);

        Assert.Equal(isBright, IsBright(FindButton(skill)));
    }

    /// <summary>The button of one of the selected hero's skills.</summary>
    static SkillButton FindButton(SkillData skill) => Buttons.Single(button => HasPicture(button, skill.icon));

    /// <summary>
    /// Compares the whole name, and so finds the icon of a skill as well as marks such as "skill
    /// ready". FindButton relies on it with Single, which throws if two buttons show the same icon.
    /// </summary>
    static bool HasPicture(SkillButton button, string name) => button.Object.GetComponentsInChildren<Sprite>().Any(sprite => sprite.SpriteName == name);

    /// <summary>Whether a skill's icon is bright, and not dark. Fails if a part of it is dark.</summary>
    static bool IsBright(SkillButton button)
    {
        // The sprite "cool-down" covers the icon with a dark layer: 0 leaves it bright, and 1
        // darkens all of it. A value between them, such as 0.4, fails the test, so this is only
        // for skills whose cool-down isn't being shown halfway.
        float darkPart = button.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "cool-down").FillAmount;
        Assert.True(darkPart is 0f or 1f, $"A part of the icon is dark: {darkPart}");
        return darkPart == 0f;
    }

    /// <summary>Where the backgrounds of the skills' icons are on the canvas.</summary>
    static Rect[] GetBoxes(IEnumerable<Component> skills) =>
        [.. skills.Where(skill => skill.Object.IsActive).Select(skill => skill.Object.GetComponentsInChildren<Sprite>().First().Object.GetCanvasBounds())];

    /// <summary>The names of the skills' pictures. Each icon stands on a background.</summary>
    static IEnumerable<string> GetIcons(IEnumerable<Component> skills) =>
        skills.Where(skill => skill.Object.IsActive).Select(skill => skill.Object.GetComponentsInChildren<Sprite>().ElementAt(1).SpriteName);

    /// <summary>
    /// Leaves out inactive icons, so an icon that is merely hidden counts as gone.
    /// </summary>
    static IEnumerable<QueuedSkillIcon> QueuedSkills =>
        HeroSkillUI.Instance.Object.GetComponentsInChildren<QueuedSkillIcon>().Where(icon => icon.Object.IsActive);

    static Unit SelectHeroWithFiveSkills()
    {
        // The grade decides how many skills he has, so it is set before he is placed and selected.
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
            // Set for each skill just before it is queued. The order of the arguments becomes the
            // order of the queue.
            skill.isReady = true;
            unit.QueueSkill(skill);
        }
        HeroUI.Instance.BattleUpdate();
    }
}
