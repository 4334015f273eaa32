using Vellicor.Game.Tests.Battle;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests;

/// <summary>When a skill can be cast again. A unit that does nothing else owns the tested skill.</summary>
public sealed class SkillTimingTests : IDisposable
{
    readonly World world = OnServer.Start(mainServer: 7);

    sealed class Battle : Component
    {
        public SkillData skill = null!;

        protected override void OnFixedStep() => skill.BattleUpdate();
    }

    public void Dispose() => world.Dispose();

    /// <summary>The skill has a cool-down of 39 seconds, which is always shortened by at least five.</summary>
    [Theory]
    //          bloodlust  seconds
    [InlineData(0f,        39f - 5f)]
    [InlineData(0.5f,      39f * 0.5f)]
    [InlineData(0.9f,      39f * 0.2f)]    // More than 80 percent are never taken off.
    public void Bloodlust_shortens_the_cool_down_of_a_lightning_bolt(float bloodlust, float seconds)
    {
        SkillData skill = StartSkill(LightningBolt);

        skill.caster!.GiveEffect(eSkillEffectType.BloodLust, bloodlust);

        Assert.Equal(seconds, skill.GetCoolTime(), tolerance: 0.001f);
        Assert.Equal(39f - 5f, skill.GetCoolTimeOutsideBattle());    // Descriptions don't follow the battle.
    }

    [Fact]
    public void A_skill_with_a_cool_down_of_13_seconds_is_ready_after_them_and_says_so_once()
    {
        SkillData skill = StartSkill(LightExplosion);
        int announcements = 0;
        skill.skillReadyEvent += _ => announcements++;

        RunBattle(seconds: 12f);
        bool isReadyTooEarly = skill.isReady;
        RunBattle(seconds: 4f);

        Assert.False(isReadyTooEarly);
        Assert.True(skill.isReady);
        Assert.Equal(1, announcements);
    }

    /// <summary>The button of a skill shows the seconds that are left, and how much of the cool-down is over.</summary>
    [Fact]
    public void A_skill_with_a_cool_down_of_13_seconds_knows_how_much_of_it_is_over()
    {
        SkillData skill = StartSkill(LightExplosion);

        RunBattle(seconds: 6f);
        int remainingSeconds = skill.GetRemainingSeconds();
        float elapsedRatio = skill.GetCoolTimeRatio();
        RunBattle(seconds: 10f);

        Assert.Equal(13 - 6, remainingSeconds);
        Assert.Equal(6f / 13f, elapsedRatio, tolerance: 0.01f);
        Assert.Equal(1f, skill.GetCoolTimeRatio());    // ready
    }

    [Fact]
    public void After_a_skill_has_been_cast_its_whole_cool_down_begins_again()
    {
        SkillData skill = StartSkill(LightExplosion);
        RunBattle(seconds: 16f);

        skill.RestartCoolTime();

        Assert.False(skill.isReady);
        Assert.Equal(13, skill.GetRemainingSeconds());
    }

    [Fact]
    public void While_its_caster_is_interrupted_a_skill_doesnt_get_ready()
    {
        SkillData skill = StartSkill(LightExplosion);
        var interruption = new BulletInfo { skillEffectType = eSkillEffectType.InterruptSkillCasting };

        skill.caster!.AddBullet(interruption);
        RunBattle(seconds: 20f);
        bool isReadyDuringInterruption = skill.isReady;
        skill.caster.RemoveBullet(interruption);
        RunBattle(seconds: 16f);

        Assert.False(isReadyDuringInterruption);
        Assert.True(skill.isReady);
    }

    [Fact]
    public void A_hero_casts_a_skill_by_himself_until_the_player_switches_that_off_also_for_later_battles()
    {
        SkillData skill = StartSkill(Blow);
        bool isAutomaticAtFirst = skill.IsAuto();

        skill.SetAuto(false);
        SkillData skillInNextBattle = StartSkill(Blow);

        Assert.True(isAutomaticAtFirst);
        Assert.False(skillInNextBattle.IsAuto());
    }

    /// <summary>Settings of earlier versions contain the choice under this name.</summary>
    [Fact]
    public void The_choice_whether_a_skill_is_cast_automatically_is_saved_as_in_all_earlier_versions() =>
        Assert.Equal("HeroKnightStartBlow0", StartSkill(Blow).GetAutoKey());

    void RunBattle(float seconds)
    {
        for (float time = 0f; time < seconds; time += world.FixedStepTime)
            world.Step(world.FixedStepTime);
    }

    /// <summary>Gives a knight a skill, whose cool-down begins.</summary>
    SkillData StartSkill(eSkillID id)
    {
        GameManager.HasGameBegun = true;
        GameManager.Instance.SetGameSpeed(1f);
        GameManager.Instance.Enabled = false;    // its own battle would end at once: nobody stands there
        Unit caster = new SceneObject("caster", world.Root).AddComponent<Unit.Melee>();
        caster.unitID = eUnitID.HeroKnightStart;
        caster.rank = eUnitRank.Hero;
        var skill = new SkillData(id, caster, skillIndex: 0);
        new SceneObject("battle", world.Root).AddComponent<Battle>().skill = skill;
        return skill;
    }
}
