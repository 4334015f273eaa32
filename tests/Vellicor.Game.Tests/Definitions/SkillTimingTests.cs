using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests;

public class SkillTimingTests
{
    sealed class Battle : Component
    {
        public SkillData skill = null!;

        protected override void OnFixedStep() => skill.BattleUpdate();
    }

    [Theory]
    [InlineData(0f, 34f)]       // 39 seconds; at least 5 come off
    [InlineData(0.5f, 19.5f)]
    [InlineData(0.9f, 7.8f)]    // at most 80 %
    public void Blood_lust_shortens_the_cool_down(float bloodLust, float seconds)
    {
        using World world = OnServer.Start(mainServer: 7);
        SkillData skill = Skill(world, LightningBolt);
        skill.caster!.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.BloodLust, skillEffectValue = bloodLust });
        Assert.Equal(34f, skill.GetCoolTimeOutsideBattle());
        Assert.Equal(seconds, skill.GetCoolTime(), 0.001f);
    }

    [Fact]
    public void A_skill_gets_ready_once_and_not_while_its_caster_is_interrupted()
    {
        using World world = OnServer.Start(mainServer: 7);
        SkillData skill = Skill(world, LightExplosion);    // 18 - 5 seconds
        int ready = 0;
        skill.skillReadyEvent += _ => ready++;
        var interruption = new BulletInfo { skillEffectType = eSkillEffectType.InterruptSkillCasting };

        Play(world, seconds: 6f);
        Assert.Equal((7, false), (skill.GetRemainingSeconds(), skill.isReady));
        Assert.Equal(6f / 13f, skill.GetCoolTimeRatio(), 0.01f);
        skill.caster!.AddBullet(interruption);
        Play(world, seconds: 20f);
        Assert.Equal((0, false), (ready, skill.isReady));
        skill.caster.RemoveBullet(interruption);
        Play(world, seconds: 10f);
        Assert.Equal((1, true, 1f), (ready, skill.isReady, skill.GetCoolTimeRatio()));
        skill.RestartCoolTime();
        Assert.Equal((false, 13), (skill.isReady, skill.GetRemainingSeconds()));
    }

    [Fact]
    public void Skills_are_cast_by_themselves_until_the_player_decides()
    {
        using World world = OnServer.Start(mainServer: 7);
        SkillData skill = Skill(world, Blow);
        Assert.Equal(("HeroKnightStartBlow0", true), (skill.GetAutoKey(), skill.IsAuto()));
        skill.SetAuto(false);
        Assert.False(Skill(world, Blow).IsAuto());
    }

    static SkillData Skill(World world, eSkillID id)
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

    static void Play(World world, float seconds)
    {
        for (float time = 0f; time < seconds; time += world.FixedStepTime)
            world.Step(world.FixedStepTime);
    }
}
