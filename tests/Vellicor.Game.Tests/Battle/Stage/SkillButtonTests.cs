using System.Numerics;

namespace Vellicor.Game.Tests.Battle;

/// <summary>The buttons with which the player casts a hero's skills.</summary>
public class SkillButtonTests
{
    [Theory]
    //          automatic  seconds  casts  automatic afterwards
    [InlineData(false,     0.1f,    true,  false)]
    [InlineData(true,      0.1f,    false, true)]
    [InlineData(true,      0.7f,    false, false)]
    [InlineData(false,     0.7f,    true,  true)]
    public void A_short_touch_casts_the_skill_and_a_long_one_switches_automatic_casting(bool isAuto, float touchSeconds, bool isCast, bool isAutoAfterwards)
    {
        using var field = new Field();
        Unit hero = field.CreateHero(eUnitID.GrandKnight);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        hero.hasAppeared = false;    // so that the hero casts nothing by itself
        SkillData skill = hero.GetSkillList()[0];
        skill.SetAuto(isAuto);
        skill.isReady = true;
        skill.isQueuedByCaster = false;
        CreateButton(skill, hero.hero!);

        field.Play.World.Pointer.Press(new Vector2(30f));
        field.Play.Step(touchSeconds);
        field.Play.World.Pointer.Release();
        Assert.Equal((isCast, isAutoAfterwards), (skill.isQueuedByCaster, skill.IsAuto()));
    }

    [Fact]
    public void A_skill_that_becomes_automatic_during_an_interruption_is_cast_after_it()
    {
        using var field = new Field();
        Unit hero = field.CreateHero(eUnitID.GrandKnight, level: 1000);
        field.CreateMonster(eUnitTeam.Enemy, health: 1_000_000_000);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        SkillData skill = hero.GetSkillList()[0];
        skill.SetAuto(false);
        skill.BecomeReady();
        var interruption = new BulletInfo { skillEffectType = eSkillEffectType.InterruptSkillCasting };
        hero.AddBullet(interruption);
        skill.SetAuto(true);
        field.Play.Step(1f);
        Assert.False(skill.isQueuedByCaster);

        hero.RemoveBullet(interruption);
        field.Play.StepUntil(() => skill.isQueuedByCaster, seconds: 2f);
        field.Play.StepUntil(() => skill is { isReady: false, elapsedCoolTime: < 1f }, seconds: 10f);    // It has been cast and cools down.
    }

    /// <summary>The skill had half cooled down on the stage ladder. In the basement it is forbidden, so its button must not count the seconds.</summary>
    [Theory]
    [InlineData(eGameType.Dungeon, true)]
    [InlineData(eGameType.BasementDungeon, false)]
    public void Only_the_button_of_an_allowed_skill_counts_its_cooldown(eGameType type, bool countsSeconds)
    {
        using var field = new Field(type);
        Hero healer = DataManager.Instance.userData.heroData.GetHero(eUnitID.Windlasher)!;
        SkillData skill = healer.GetAllSkills()[1];
        skill.elapsedCoolTime = 5f;
        skill.isReady = true;
        skill.isQueuedByCaster = true;
        field.CreateHero(healer.unitID);
        SkillButton button = CreateButton(skill, healer);
        button.BattleUpdate();
        bool hasNumber = button.Object.GetComponentsInChildren<Label>().Any(label => int.TryParse(label.Text, out _));
        Assert.Equal((countsSeconds, false), (hasNumber, skill.isReady));
    }

    [Fact]
    public void The_dark_part_of_a_skill_shrinks_to_its_lower_edge_while_the_skill_cools_down()
    {
        using var field = new Field();
        Unit hero = field.CreateHero(eUnitID.GrandKnight);
        SkillData skill = hero.GetSkillList()[0];
        skill.isReady = false;
        skill.elapsedCoolTime = 0.75f * skill.GetCoolTime();
        SkillButton button = CreateButton(skill, hero.hero!);
        Sprite cooldownCover = button.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "cool-down");
        Assert.Equal(0.25f, cooldownCover.FillAmount, 0.01f);
        Assert.Equal(0.75f * cooldownCover.Height, cooldownCover.Object.Y, 3f);
    }

    /// <summary>Some skills were queued when the player left the stage ladder.</summary>
    [Fact]
    public void Before_the_first_attack_of_a_new_battle_no_skill_is_ready()
    {
        using Headless play = Veteran.Start(stage: 100, strength: 100);
        HeroSkillUI buttons = HeroSkillUI.Instance;
        play.StepUntil(() => buttons.Hero is { } hero && UnitManager.Instance.GetUnitOf(hero) is not null, seconds: 10f);
        List<SkillData> skills = buttons.Hero!.GetSkillList();
        skills.ForEach(skill => skill.BecomeReady());
        play.StepUntil(() => buttons.Object.GetComponentsInChildren<QueuedSkillIcon>().Any(), seconds: 1f);

        OpenWindow(eWindowType.Training);
        Window.GetRequiredComponent<Training>().OnClick_Start();
        play.StepUntil(() => skills.TrueForAll(skill => skill is { elapsedCoolTime: 0f, isReady: false }), seconds: 5f);
        play.Step(0.1f);
        Assert.Equal(0f, skills[0].elapsedCoolTime);
        Assert.All(buttons.Object.GetComponentsInChildren<SkillButton>(), button =>
        {
            Sprite cooldownCover = button.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "cool-down");
            Assert.Equal(1f, cooldownCover.FillAmount);
        });
        Assert.Empty(buttons.Object.GetComponentsInChildren<QueuedSkillIcon>());
    }

    [Fact]
    public void A_hero_can_use_a_skill_at_once_that_is_learned_in_battle()
    {
        using var field = new Field();
        Unit hero = field.CreateHero(eUnitID.GrandKnight);
        int skillsBefore = hero.GetSkillList().Count;
        hero.hero!.grade++;
        hero.AddNewSkill();
        Assert.Equal(skillsBefore + 1, hero.GetSkillList().Count);
        Assert.Equal(hero.hero.GetSkillList()[^1], hero.GetSkillList()[^1]);
    }

    /// <summary>Nobody could touch the buttons of other players' heroes, so these always cast their skills at once.</summary>
    [Fact]
    public void Only_the_players_own_heroes_wait_for_a_touch()
    {
        using var field = new Field(eGameType.PvP);
        Unit ownHero = field.CreateHero(eUnitID.GrandKnight);
        Hero opponent = new UserData().heroData.GetHero(eUnitID.GrandKnight)!;
        Unit opponentUnit = field.Units.CreateUnit(eUnitTeam.Enemy, opponent.unitID, eUnitPosition.B, opponent, eUnitRank.Hero, group: -1);
        ownHero.GetSkillList()[0].SetAuto(false);
        ownHero.GetSkillList()[0].BecomeReady();
        opponentUnit.GetSkillList()[0].BecomeReady();
        Assert.Equal((0, 1), (ownHero.GetPendingSkills().Count, opponentUnit.GetPendingSkills().Count));
    }

    /// <summary>Creates a button in the top left corner of the screen.</summary>
    static SkillButton CreateButton(SkillData skill, Hero hero)
    {
        SkillButton button = Util.CreateGameObject(eGamePrefabType.UI, nameof(SkillButton)).GetRequiredComponent<SkillButton>();
        button.Object.SetParent(CanvasLayer.Get(eCanvasLayer.SystemPopups));
        button.ShowSkill(skill, hero, isLearned: true);
        return button;
    }
}
