using System.Numerics;

namespace Vellicor.Game.Tests.Battle;

/// <summary>The buttons with which the player casts a hero's skills.</summary>
public class SkillButtonTests
{
    [Theory]
    //          automatic  cast
    [InlineData(false,     true)]
    [InlineData(true,      false)]    // The hero casts it by himself.
    public void A_short_touch_casts_a_skill_unless_it_is_cast_automatically(bool isAuto, bool isCast)
    {
        using var field = new Field();
        SkillData skill = ShowReadySkill(field, isAuto);

        TouchSkill(field, seconds: 0.1f);

        Assert.Equal(isCast, skill.isQueuedByCaster);
        Assert.Equal(isAuto, skill.IsAuto());
    }

    [Fact]
    public void A_long_touch_lets_a_skill_be_cast_automatically_from_now_on()
    {
        using var field = new Field();
        SkillData skill = ShowReadySkill(field, isAuto: false);

        TouchSkill(field, seconds: 0.7f);

        Assert.True(skill.IsAuto());
        Assert.True(skill.isQueuedByCaster);
    }

    [Fact]
    public void A_long_touch_ends_the_automatic_casting_of_a_skill()
    {
        using var field = new Field();
        SkillData skill = ShowReadySkill(field, isAuto: true);

        TouchSkill(field, seconds: 0.7f);

        Assert.False(skill.IsAuto());
        Assert.False(skill.isQueuedByCaster);
    }

    /// <summary>Some skills of enemies interrupt a hero: he casts nothing for a while.</summary>
    [Fact]
    public void A_skill_that_becomes_automatic_during_an_interruption_is_cast_after_it()
    {
        using var field = new Field();
        Unit hero = PlaceHeroBeforeToughMonster(field);
        SkillData skill = hero.GetSkillList()[0];
        skill.SetAuto(false);
        skill.BecomeReady();
        var interruption = new BulletInfo { skillEffectType = eSkillEffectType.InterruptSkillCasting };
        hero.AddBullet(interruption);

        skill.SetAuto(true);
        field.Play.Step(seconds: 1f);
        bool isQueuedDuringInterruption = skill.isQueuedByCaster;
        hero.RemoveBullet(interruption);

        Assert.False(isQueuedDuringInterruption);
        field.Play.StepUntil(() => skill.isQueuedByCaster, seconds: 2f);
        field.Play.StepUntil(() => HasJustBeenCast(skill), seconds: 10f);
    }

    /// <summary>Some heals are forbidden in the basement, which is a dungeon. This one was already cooling down when its hero came there.</summary>
    [Theory]
    [InlineData(eGameType.Dungeon,         true)]
    [InlineData(eGameType.BasementDungeon, false)]
    public void The_button_of_a_forbidden_skill_doesnt_count_the_seconds_until_it_is_ready(eGameType battle, bool countsSeconds)
    {
        using var field = new Field(battle);
        SkillData heal = HealForbiddenInBasement;
        heal.elapsedCoolTime = 5f;
        field.CreateHero(heal.hero!.unitID);

        SkillButton button = CreateButton(heal, heal.hero);
        button.BattleUpdate();

        bool hasNumber = button.Object.GetVisibleTexts().Any(text => int.TryParse(text, out _));
        Assert.Equal(countsSeconds, hasNumber);
    }

    /// <summary>Some heals are forbidden in the basement, which is a dungeon. This one was ready, and even about to be cast, in the last battle.</summary>
    [Fact]
    public void In_the_basement_a_forbidden_skill_isnt_shown_as_ready()
    {
        using var field = new Field(eGameType.BasementDungeon);
        SkillData heal = HealForbiddenInBasement;
        heal.isReady = true;
        heal.isQueuedByCaster = true;

        field.CreateHero(heal.hero!.unitID);

        Assert.False(heal.isReady);
        Assert.False(heal.isQueuedByCaster);
    }

    [Fact]
    public void The_dark_part_of_a_skill_shrinks_to_its_lower_edge_while_the_skill_cools_down()
    {
        using var field = new Field();
        Unit hero = field.CreateHero(eUnitID.GrandKnight);
        SkillData skill = hero.GetSkillList()[0];
        skill.isReady = false;

        skill.elapsedCoolTime = 0.75f * skill.GetCoolTime();
        Sprite darkPart = FindDarkPart(CreateButton(skill, hero.hero!));

        Assert.Equal(0.25f, darkPart.FillAmount, tolerance: 0.01f);
        Assert.Equal(0.75f * darkPart.Height, darkPart.Object.Y, tolerance: 3f);
    }

    [Fact]
    public void At_the_start_of_a_new_battle_all_skills_have_to_cool_down()
    {
        List<SkillData> skills = StartWithQueuedSkills(out Headless play);
        using Headless _ = play;

        OpenWindow(eWindowType.Training);
        Window.GetRequiredComponent<Training>().OnClick_Start();
        WaitUntil(() => skills.TrueForAll(skill => skill is { elapsedCoolTime: 0f, isReady: false }), seconds: 5f);
        Wait(seconds: 0.1f);

        Assert.Equal(0f, skills[0].elapsedCoolTime);    // The time only begins with the first attack.
        Assert.All(HeroSkillUI.Instance.Object.GetComponentsInChildren<SkillButton>(), button => Assert.Equal(1f, FindDarkPart(button).FillAmount));
        Assert.Empty(QueuedSkillIcons);
    }

    [Fact]
    public void A_hero_can_use_a_skill_at_once_that_he_learns_in_battle()
    {
        using var field = new Field();
        Unit knight = field.CreateHero(eUnitID.GrandKnight);
        int skillsBefore = knight.GetSkillList().Count;

        knight.hero!.grade++;
        knight.AddNewSkill();

        Assert.Equal(skillsBefore + 1, knight.GetSkillList().Count);
        Assert.Equal(knight.hero.GetSkillList()[^1], knight.GetSkillList()[^1]);
    }

    /// <summary>Nobody could touch the buttons of other players' heroes, so these always cast their skills at once.</summary>
    [Fact]
    public void Only_the_players_own_heroes_wait_for_a_touch()
    {
        using var field = new Field(eGameType.PvP);
        Unit ownHero = field.CreateHero(eUnitID.GrandKnight);
        Unit opponent = CreateHeroOfOpponent(field, eUnitID.GrandKnight);
        ownHero.GetSkillList()[0].SetAuto(false);

        ownHero.GetSkillList()[0].BecomeReady();
        opponent.GetSkillList()[0].BecomeReady();

        Assert.Empty(ownHero.GetPendingSkills());
        Assert.Single(opponent.GetPendingSkills());
    }

    static Unit PlaceHeroBeforeToughMonster(Field field)
    {
        Unit hero = field.CreateHero(eUnitID.GrandKnight, level: 1000);
        field.CreateMonster(eUnitTeam.Enemy, health: 1_000_000_000);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        return hero;
    }

    /// <summary>Whether a skill has begun to cool down.</summary>
    static bool HasJustBeenCast(SkillData skill) => skill is { isReady: false, elapsedCoolTime: < 1f };

    /// <summary>A heal of one of the player's heroes.</summary>
    static SkillData HealForbiddenInBasement => DataManager.Instance.userData.heroData.GetHero(eUnitID.Windlasher)!.GetAllSkills()[1];

    /// <summary>Creates the first hero of another player.</summary>
    static Unit CreateHeroOfOpponent(Field field, eUnitID unitID)
    {
        Hero hero = new UserData().heroData.GetHero(unitID)!;
        return field.Units.CreateUnit(eUnitTeam.Enemy, unitID, eUnitPosition.B, hero, eUnitRank.Hero, group: -1);
    }

    /// <summary>Starts a game with a strong party, and makes all skills of the hero in the hero tab ready. They wait for their turn.</summary>
    static List<SkillData> StartWithQueuedSkills(out Headless play)
    {
        play = Veteran.Start(stage: 100, strength: 100);
        WaitUntil(() => HeroSkillUI.Instance.Hero is { } hero && UnitManager.Instance.GetUnitOf(hero) is not null, seconds: 10f);
        List<SkillData> skills = HeroSkillUI.Instance.Hero!.GetSkillList();
        skills.ForEach(skill => skill.BecomeReady());
        WaitUntil(() => QueuedSkillIcons.Any(), seconds: 1f);
        return skills;
    }

    static IEnumerable<QueuedSkillIcon> QueuedSkillIcons => HeroSkillUI.Instance.Object.GetComponentsInChildren<QueuedSkillIcon>();

    /// <summary>Shows the button of a skill that a hero could cast. He casts nothing by himself.</summary>
    static SkillData ShowReadySkill(Field field, bool isAuto)
    {
        Unit hero = field.CreateHero(eUnitID.GrandKnight);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        hero.hasAppeared = false;    // Nobody acts until all units are ready.
        SkillData skill = hero.GetSkillList()[0];
        skill.SetAuto(isAuto);
        skill.isReady = true;
        skill.isQueuedByCaster = false;
        CreateButton(skill, hero.hero!);
        return skill;
    }

    /// <summary>Touches the button in the top left corner for some time.</summary>
    static void TouchSkill(Field field, float seconds)
    {
        field.Play.World.Pointer.Press(new Vector2(30f));
        field.Play.Step(seconds);
        field.Play.World.Pointer.Release();
    }

    /// <summary>Creates a button in the top left corner of the screen.</summary>
    static SkillButton CreateButton(SkillData skill, Hero hero)
    {
        SkillButton button = Util.CreateGameObject(eGamePrefabType.UI, nameof(SkillButton)).GetRequiredComponent<SkillButton>();
        button.Object.SetParent(CanvasLayer.Get(eCanvasLayer.SystemPopups));
        button.ShowSkill(skill, hero, isLearned: true);
        return button;
    }

    static Sprite FindDarkPart(SkillButton button) => button.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "cool-down");
}
