using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests.Battle;

public class SkillButtonTests
{
    /// <param name="isAuto">Before the touch.</param>
    /// <param name="held">Seconds.</param>
    [Theory]
    //          auto   held   casts  auto afterwards
    [InlineData(false, 0.1f,  true,  false)]
    [InlineData(true,  0.1f,  false, true)]
    [InlineData(true,  0.7f,  false, false)]
    public void A_tap_casts_and_a_long_press_switches_automatic_casting(bool isAuto, float held, bool casts, bool isAutoAfterwards)
    {
        using var field = new Field();
        Unit hero = field.Hero(eUnitID.GrandKnight);
        field.Play.StepUntil(field.Units.IsAllReadyToBattle, seconds: 2f);
        hero.readyToBattle = false;    // It won't fight.
        SkillData skill = hero.GetSkillList()[0];
        skill.SetAuto(isAuto);
        (skill.readySkill, skill.queueingSkillToUse) = (true, false);
        ButtonOf(skill, hero.characterInfo!);

        field.Play.World.Pointer.Press(new Vector2(30f));
        field.Play.Step(held);
        field.Play.World.Pointer.Release();
        Assert.Equal((casts, isAutoAfterwards), (skill.GetQueueingSkillToUse(), skill.IsAuto()));
    }

    [Fact]
    public void What_is_switched_on_while_it_may_not_be_cast_is_cast_later()
    {
        using var field = new Field();
        Unit hero = field.Hero(eUnitID.GrandKnight, level: 1000);
        field.Monster(eUnitTeam.Enemy, health: 1_000_000_000);
        field.Play.StepUntil(field.Units.IsAllReadyToBattle, seconds: 2f);
        SkillData skill = hero.GetSkillList()[0];
        skill.SetAuto(false);
        skill.SetReadySkill();
        var interruption = new BulletInfo { skillEffectType = eSkillEffectType.InterruptSkillCasting };
        hero.AddBullet(interruption);
        skill.SetAuto(true);
        field.Play.Step(1f);
        Assert.False(skill.GetQueueingSkillToUse());
        hero.RemoveBullet(interruption);
        field.Play.StepUntil(skill.GetQueueingSkillToUse, seconds: 2f);
    }

    /// <summary>The ladder left the skill half cooled down. In the basement nobody may cast it: its button doesn't promise it in so many seconds.</summary>
    [Theory]
    [InlineData(eGameType.Dungeon, true)]
    [InlineData(eGameType.BasementDungeon, false)]
    public void Only_a_skill_that_can_be_cast_counts_its_seconds(eGameType type, bool counts)
    {
        using var field = new Field(type);
        UserCharacterInfo healer = DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.Windlasher)!;
        SkillData defence = healer.GetAllSkillList()[1];
        (defence.sumTime, defence.readySkill, defence.queueingSkillToUse) = (5f, true, true);
        field.Hero(healer.unitID);
        HeroSkillItem button = ButtonOf(defence, healer);
        button.BattleUpdate();
        Assert.Equal((counts, false), (button.Object.GetComponentsInChildren<Label>().Any(label => int.TryParse(label.Text, out _)), defence.IsReady()));
    }

    /// <summary>On the ladder they waited for their turn. The next fight begins with none, and says so while the teams still stand there.</summary>
    [Fact]
    public void Before_the_first_blow_the_buttons_tell_of_the_new_fight()
    {
        using Headless play = Veteran.Start(stage: 100, strength: 100);
        HeroSkillUI buttons = HeroSkillUI.Instance;
        play.StepUntil(() => buttons.Hero is { } shown && UnitManager.Instance.GetHero(shown) is not null, seconds: 10f);
        List<SkillData> skills = buttons.Hero!.GetSkillList();
        skills.ForEach(skill => skill.SetReadySkill());
        play.StepUntil(() => buttons.Object.GetComponentsInChildren<HeroSkillReadyItem>().Any(), seconds: 1f);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Training);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<Training>().OnClick_Start();
        play.StepUntil(() => skills.TrueForAll(skill => skill is { sumTime: 0f, readySkill: false }), seconds: 5f);
        play.Step(0.1f);
        Assert.Equal(0f, skills[0].sumTime);
        Assert.All(buttons.Object.GetComponentsInChildren<HeroSkillItem>(),
            button => Assert.Equal(1f, button.Object.GetComponentsInChildren<Sprite>().Single(picture => picture.SpriteName == "cool-down").FillAmount));
        Assert.Empty(buttons.Object.GetComponentsInChildren<HeroSkillReadyItem>());
    }

    /// <summary>Nobody here could press the buttons of other players' heroes.</summary>
    [Fact]
    public void Only_the_players_own_heroes_wait_for_a_button()
    {
        using var field = new Field(eGameType.PvP);
        Unit own = field.Hero(eUnitID.GrandKnight);
        UserCharacterInfo other = new UserData().userCharacterData.GetHero(eUnitID.GrandKnight)!;
        Unit opponent = field.Units.CreateUnit(eUnitTeam.Enemy, other.unitID, eUnitPosition.B, other, eUnitLevelType.Hero, -1);
        own.GetSkillList()[0].SetAuto(false);
        own.GetSkillList()[0].SetReadySkill();
        opponent.GetSkillList()[0].SetReadySkill();
        Assert.Equal((0, 1), (own.GetReadySkillList().Count, opponent.GetReadySkillList().Count));
    }

    static HeroSkillItem ButtonOf(SkillData skill, UserCharacterInfo hero)
    {
        HeroSkillItem button = Util.CreateGameObject(eGamePrefabType.UI, nameof(HeroSkillItem)).GetRequiredComponent<HeroSkillItem>();
        button.Object.SetParent(CanvasLayer.Get(eCanvasLayer.SystemPopups));
        button.Init(skill, hero, isHaveSkill: true);
        return button;
    }
}
