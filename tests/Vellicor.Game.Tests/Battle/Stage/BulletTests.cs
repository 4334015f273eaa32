using System.Numerics;
using static Vellicor.Game.eBulletType;
using static Vellicor.Game.eEffectType;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Projectiles and effects, while the units themselves stand still.</summary>
public sealed class BulletTests : IDisposable
{
    const long Damage = 100;
    const float BattleStep = 1.5f / 30f;

    readonly Field field = new(eGameType.Dungeon);
    readonly Unit archer, target, near, far;

    public BulletTests()
    {
        archer = Place(eUnitTeam.Ally, -2f);
        target = Place(eUnitTeam.Enemy, 2f);
        near = Place(eUnitTeam.Enemy, 3f);
        far = Place(eUnitTeam.Enemy, 5f);
        field.Play.StepUntil(field.Units.IsAllReadyToBattle, seconds: 2f);
        archer.readyToBattle = false;    // As long as somebody isn't ready, nobody fights.
    }

    public void Dispose() => field.Dispose();

    [Theory]
    //          kind                    flight       speed  lands after battle seconds
    [InlineData(eGamePrefabType.Bullet, FlyToGoal,   8f,    0.5f)]
    [InlineData(eGamePrefabType.Effect, FlyToGoal,   8f,    0.5f)]
    [InlineData(eGamePrefabType.Bullet, CurveToGoal, 1f,    1f)]
    [InlineData(eGamePrefabType.Effect, CurveToGoal, 1f,    1f)]
    [InlineData(eGamePrefabType.Effect, DelayDamage, 1f,    0.9f)]
    public void It_hits_its_target_once_and_weakly_all_round(eGamePrefabType kind, eBulletType flight, float speed, float lands)
    {
        BulletInfo bi = Aimed(flight, kind);
        (bi.velocity, bi.timeToGoal, bi.delayDamageTime, bi.affectRange, bi.affectRangeDamageFactor) = (speed, 1f, 0.6f, 1.5f, 0.5f);
        BulletManager.Instance.CreateBullet(bi);
        Wait(lands - 2f * BattleStep);
        Assert.Equal((0, 0), (Lost(target), Lost(near)));
        Wait(6f * BattleStep);
        Assert.Equal((Damage, Damage / 2, 0), (Lost(target), Lost(near), Lost(far)));
        Wait(6f);
        Assert.Equal((Damage, Damage / 2, 0), (Lost(target), Lost(near), Lost(far)));
        Assert.Empty(BulletManager.Instance.GetBulletList());
    }

    [Theory]
    [InlineData(eGamePrefabType.Bullet)]
    [InlineData(eGamePrefabType.Effect)]
    public void One_that_flies_straight_on_hits_each_enemy_in_its_way_once(eGamePrefabType kind)
    {
        BulletInfo bi = Aimed(FlyToDirection, kind);
        (bi.targetPos, bi.velocity, bi.isPiercing, bi.affectRange, bi.maxFlyDistance) = (target.GetHitPos(), 10f, true, 0.5f, 6f);
        BulletManager.Instance.CreateBullet(bi);
        Wait(4f);
        // The sprite has lost its force by then; the effect flies on.
        Assert.Equal((Damage, Damage, kind == eGamePrefabType.Effect ? Damage : 0), (Lost(target), Lost(near), Lost(far)));
    }

    /// <summary>A step of an arrow is longer then than the place that an enemy takes.</summary>
    [Theory]
    [InlineData(2.5f)]
    [InlineData(4f)]
    public void An_arrow_jumps_over_nobody_in_a_faster_game(float gameSpeed)
    {
        field.Game.SetGameSpeed(gameSpeed);
        BulletInfo arrow = Aimed(FlyToDirection, eGamePrefabType.Bullet);
        (arrow.targetPos, arrow.velocity, arrow.affectRange) = (target.GetHitPos(), 13f, 0.5f);
        for (int i = 0; i < 10; i++)
        {
            arrow.initPos = archer.GetCurPos() - new Vector2(i * 0.1f, 0f);
            BulletManager.Instance.CreateBullet(arrow);
        }
        Wait(2f);
        Assert.Equal((10 * Damage, 10 * Damage), (Lost(target), Lost(near)));
    }

    [Fact]
    public void A_pause_holds_back_flights_and_delayed_hits()
    {
        BulletInfo later = Aimed(DelayDamage, eGamePrefabType.Effect);
        later.delayDamageTime = 0.5f;
        BulletManager.Instance.CreateBullet(later);
        BulletManager.Instance.CreateBullet(Aimed(FlyToGoal, eGamePrefabType.Bullet));
        field.Game.SetPause(ePauseReason.Player, pause: true);
        field.Play.Step(10f);
        Assert.Equal(0, Lost(target));
        field.Game.SetPause(ePauseReason.Player, pause: false);
        Wait(5f);
        Assert.Equal(2 * Damage, Lost(target));
    }

    [Fact]
    public void Several_start_one_after_the_other()
    {
        BulletInfo bi = Aimed(Direct, eGamePrefabType.Effect);
        (bi.bulletCount, bi.delayPerBullet) = (3, 0.5f);
        BulletManager.Instance.CreateBullet(bi);
        long[] lost = new long[4];
        for (int i = 0; i < lost.Length; i++)
        {
            Wait(i == 0 ? 0.2f : 0.5f);
            lost[i] = Lost(target);
        }
        Assert.Equal([Damage, 2 * Damage, 3 * Damage, 3 * Damage], lost);
    }

    /// <summary>A black hole pulls first; its hit and its burst come with its end, whoever ends it, and only once.</summary>
    [Fact]
    public void What_works_at_its_end_does_so_once()
    {
        BulletInfo hole = Aimed(Direct, eGamePrefabType.Effect);
        (hole.destroyAfterEffect, hole.finishTime, hole.finishEffect) = (true, 1f, EffectManager.GetEffect(BlackHoleExplosion));
        BulletManager.Instance.CreateBullet(hole);
        Wait(1f);
        Assert.Equal(0, Lost(target));
        Bullet living = Assert.Single(BulletManager.Instance.GetBulletList());
        living.DoDestroy();
        living.DoDestroy();
        Wait(0.2f);
        Assert.Equal(Damage, Lost(target));
        Assert.Equal(BlackHoleExplosion, Assert.Single(BulletManager.Instance.GetBulletList()).bi.effectType);
    }

    [Theory]
    //          effect                           seconds  ticks
    [InlineData(eSkillEffectType.Blessing,       3f,      3)]
    [InlineData(eSkillEffectType.Blessing,       0.5f,    0)]
    [InlineData(eSkillEffectType.PoisonCloud,    3f,      3)]
    [InlineData(eSkillEffectType.HellGate,       2f,      2)]
    public void Areas_work_once_a_second(eSkillEffectType area, float seconds, int ticks)
    {
        bool heals = area == eSkillEffectType.Blessing;
        Unit touched = heals ? archer : near;
        if (heals)
            archer.SetHP(1000);
        BulletInfo bi = Aimed(Direct, eGamePrefabType.Effect);
        (bi.justEffect, bi.target, bi.initPos, bi.goalPos) = (true, null, touched.GetCurPos(), touched.GetCurPos());
        (bi.finishTime, bi.tickTimeToDamage, bi.affectRange) = (seconds, 1f, 0.5f);
        (bi.skillEffectType, bi.skillEffectValue) = (area, 0.1f);
        BulletManager.Instance.CreateBullet(bi);
        List<long> health = [touched.GetCurHP()];
        for (float time = 0f; time < 6f; time += BattleStep)
        {
            Wait(BattleStep);
            if (touched.GetCurHP() != health[^1])
                health.Add(touched.GetCurHP());
        }
        Assert.Equal(ticks, health.Count - 1);
        Assert.Equal(0, Lost(far));
    }

    /// <summary>A new buff takes the place of the old one; the next wave finds only what the player's heroes bear.</summary>
    [Fact]
    public void Buffs_replace_one_another_and_stay_for_the_next_wave()
    {
        Attach(archer, archer, HolyDefense);
        Attach(archer, archer, HolyDefense);
        Attach(target, archer, Blind);
        Attach(null, archer, Electricity);
        Assert.Equal(3, BulletManager.Instance.GetBulletList().Count(bullet => !bullet.IsEnded));
        BulletManager.Instance.DestroyGroundEffect();
        Assert.Equal([HolyDefense], BulletManager.Instance.GetBulletList().Select(bullet => bullet.bi.effectType));
        Assert.True(archer.IsExistEffect(eSkillEffectType.Chilling));
        BulletManager.Instance.RemoveBullet(archer);
        Assert.False(archer.IsExistEffect(eSkillEffectType.Chilling));
    }

    /// <summary>A black hole stuns when it closes. One that the last wave left open closes with it, and nobody stands stunned before the next.</summary>
    [Fact]
    public void A_black_hole_of_the_last_wave_stuns_nobody_in_the_next()
    {
        var hole = new SkillData(eSkillID.BlackHole, target, 0);
        hole.SetAndUseSkill(target);
        Wait(0.5f);
        Assert.Equal(BlackHole, Assert.Single(BulletManager.Instance.GetBulletList()).bi.effectType);
        field.Units.DestroyTeam(eUnitTeam.Enemy);
        BulletManager.Instance.DestroyGroundEffect();
        Assert.False(archer.IsExistEffect(eSkillEffectType.Stun));
        Assert.Empty(BulletManager.Instance.GetBulletList());
    }

    Unit Place(eUnitTeam team, float x)
    {
        Unit unit = field.Monster(team);
        unit.initPos = new Vector2(x, 3f);
        unit.SetCurPos(unit.initPos);
        return unit;
    }

    BulletInfo Aimed(eBulletType flight, eGamePrefabType kind) => new()
    {
        gpt = kind, bulletType = flight, effectType = ArcaneFlash, attacker = archer, target = target, initPos = archer.GetCurPos(),
        damage = Damage, damageType = eDamageType.PhysicsDamage, velocity = 8f,
    };

    static void Attach(Unit? caster, Unit bearer, eEffectType effect)
    {
        BulletInfo bi = EffectManager.GetEffect(effect).GetBulletInfo();
        (bi.attacker, bi.target, bi.parentTransform) = (caster, bearer, bearer.GetEffectContainer(bi.containerType));
        (bi.justEffect, bi.finishTime, bi.buffType, bi.skillEffectType) = (true, 5f, eBuffType.Buff, eSkillEffectType.Chilling);
        BulletManager.Instance.CreateBullet(bi);
    }

    void Wait(float battleSeconds)
    {
        for (float time = 0f; time < battleSeconds - BattleStep / 2f; time += BattleStep)
            field.Play.World.Step(field.Play.World.FixedStepTime);
    }

    static long Lost(Unit unit) => unit.GetMaxHP() - unit.GetCurHP();
}
