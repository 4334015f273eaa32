using System.Numerics;
using static Vellicor.Game.eBulletType;
using static Vellicor.Game.eEffectType;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Projectiles and effects, while the units themselves don't fight.</summary>
public sealed class BulletTests : IDisposable
{
    const long Damage = 100;

    /// <summary>The length of a fixed step in battle seconds. A battle runs at one and a half times real time.</summary>
    const float BattleStep = 1.5f / 30f;

    readonly Field field = new(eGameType.Dungeon);

    /// <summary>The unit on the left that fires at the target. Two more enemies stand behind the target, at distances of 1 and 3.</summary>
    readonly Unit archer, target, neighbour, farEnemy;

    public BulletTests()
    {
        archer = CreateUnit(eUnitTeam.Ally, x: -2f);
        target = CreateUnit(eUnitTeam.Enemy, x: 2f);
        neighbour = CreateUnit(eUnitTeam.Enemy, x: 3f);
        farEnemy = CreateUnit(eUnitTeam.Enemy, x: 5f);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        // Nobody acts until all units are ready.
        archer.hasAppeared = false;
    }

    public void Dispose() => field.Dispose();

    /// <summary>With a duration, an arrow hits when this time is over, or earlier if it lands.</summary>
    [Theory]
    //          picture                 flight       velocity  duration  battle seconds until the hit
    [InlineData(eGamePrefabType.Bullet, FlyToGoal,   8f,       0f,       0.5f)]
    [InlineData(eGamePrefabType.Bullet, FlyToGoal,   8f,       2f,       2f)]
    [InlineData(eGamePrefabType.Effect, FlyToGoal,   8f,       0f,       0.5f)]
    [InlineData(eGamePrefabType.Bullet, CurveToGoal, 1f,       0f,       1f)]
    [InlineData(eGamePrefabType.Bullet, CurveToGoal, 1f,       4f,       1f)]
    [InlineData(eGamePrefabType.Effect, CurveToGoal, 1f,       0f,       1f)]
    [InlineData(eGamePrefabType.Effect, DelayDamage, 1f,       0f,       0.9f)]
    public void The_target_is_hit_once_and_its_neighbours_with_less_damage(eGamePrefabType picture, eBulletType flight, float velocity, float duration,
        float hitTime)
    {
        BulletInfo projectile = AimAtTarget(flight, picture);
        projectile.velocity = velocity;
        projectile.duration = duration;
        projectile.hitPicture = "MagicballEnd";
        projectile.timeToGoal = 1f;
        projectile.hitDelay = 0.6f;
        projectile.affectRange = 1.5f;
        projectile.affectRangeDamageFactor = 0.5f;
        for (int hits = 0; hits < 2; hits++)
        {
            BulletManager.Instance.CreateBullet(projectile);
            Wait(hitTime - 2f * BattleStep);
            AssertHits(hits);
            Wait(6f * BattleStep);
            AssertHits(hits + 1);
            Wait(6f);
            AssertHits(hits + 1);
            Assert.Empty(BulletManager.Instance.GetBulletList());
        }

        void AssertHits(int hits) =>
            Assert.Equal((hits * Damage, hits * Damage / 2, 0), (GetLoss(target), GetLoss(neighbour), GetLoss(farEnemy)));
    }

    [Fact]
    public void An_arrow_still_hits_the_neighbours_of_a_target_that_has_died_meanwhile()
    {
        BulletInfo arrow = AimAtTarget(FlyToGoal, eGamePrefabType.Bullet);
        arrow.duration = 2f;
        arrow.affectRange = 1.5f;
        arrow.affectRangeDamageFactor = 0.5f;
        BulletManager.Instance.CreateBullet(arrow);
        Wait(1f);
        target.SetHP(0);
        Wait(2f);
        Assert.Equal(Damage / 2, GetLoss(neighbour));
    }

    [Theory]
    [InlineData(eGamePrefabType.Bullet, 0)]         // a sprite hits nobody any more after its longest distance
    [InlineData(eGamePrefabType.Effect, Damage)]
    public void A_straight_flight_hits_each_enemy_on_the_way_once(eGamePrefabType picture, long expectedLossOfFarEnemy)
    {
        BulletInfo projectile = AimAtTarget(FlyToDirection, picture);
        projectile.aimedPos = target.GetHitPos();
        projectile.velocity = 10f;
        projectile.isPiercing = true;
        projectile.affectRange = 0.5f;
        projectile.maxFlyDistance = 6f;
        BulletManager.Instance.CreateBullet(projectile);
        Wait(4f);
        Assert.Equal((Damage, Damage, expectedLossOfFarEnemy), (GetLoss(target), GetLoss(neighbour), GetLoss(farEnemy)));
    }

    /// <summary>In a fast game, an arrow flies farther in one step than the distance at which it hits.</summary>
    [Theory]
    [InlineData(2.5f)]
    [InlineData(4f)]
    public void An_arrow_misses_nobody_in_a_fast_game(float gameSpeed)
    {
        const int arrowCount = 10;

        field.Game.SetGameSpeed(gameSpeed);
        BulletInfo arrow = AimAtTarget(FlyToDirection, eGamePrefabType.Bullet);
        arrow.aimedPos = target.GetHitPos();
        arrow.velocity = 13f;
        arrow.affectRange = 0.5f;
        for (int volley = 1; volley <= 2; volley++)
        {
            for (int i = 0; i < arrowCount; i++)
            {
                arrow.startPos = archer.GetCurPos() - new Vector2(i * 0.1f, 0f);
                BulletManager.Instance.CreateBullet(arrow);
            }
            Wait(2f);
            BulletManager.Instance.DestroyAll();
            Assert.Equal((volley * arrowCount * Damage, volley * arrowCount * Damage), (GetLoss(target), GetLoss(neighbour)));
        }
    }

    [Fact]
    public void Flights_and_delayed_hits_wait_in_a_pause()
    {
        BulletInfo delayedHit = AimAtTarget(DelayDamage, eGamePrefabType.Effect);
        delayedHit.hitDelay = 0.5f;
        BulletManager.Instance.CreateBullet(delayedHit);
        BulletManager.Instance.CreateBullet(AimAtTarget(FlyToGoal, eGamePrefabType.Bullet));
        field.Game.SetPause(ePauseReason.Player, pause: true);
        field.Play.Step(10f);
        Assert.Equal(0, GetLoss(target));

        field.Game.SetPause(ePauseReason.Player, pause: false);
        Wait(5f);
        Assert.Equal(2 * Damage, GetLoss(target));
    }

    [Fact]
    public void Several_copies_start_one_after_the_other()
    {
        BulletInfo effect = AimAtTarget(Direct, eGamePrefabType.Effect);
        effect.bulletCount = 3;
        effect.delayPerBullet = 0.5f;
        BulletManager.Instance.CreateBullet(effect);
        long[] losses = new long[4];
        for (int i = 0; i < losses.Length; i++)
        {
            Wait(i == 0 ? 0.2f : 0.5f);
            losses[i] = GetLoss(target);
        }
        Assert.Equal([Damage, 2 * Damage, 3 * Damage, 3 * Damage], losses);
    }

    /// <summary>A black hole, for example, hits at its end, whether it ends by itself or is removed.</summary>
    [Fact]
    public void An_effect_that_hits_at_its_end_hits_once()
    {
        BulletInfo blackHole = AimAtTarget(Direct, eGamePrefabType.Effect);
        blackHole.hitsAtEnd = true;
        blackHole.duration = 1f;
        blackHole.hitEffect = EffectManager.GetEffect(BlackHoleExplosion);
        BulletManager.Instance.CreateBullet(blackHole);
        Wait(1f);
        Assert.Equal(0, GetLoss(target));

        Bullet bullet = Assert.Single(BulletManager.Instance.GetBulletList());
        bullet.End();
        bullet.End();
        Wait(0.2f);
        Assert.Equal(Damage, GetLoss(target));
        Assert.Equal(BlackHoleExplosion, Assert.Single(BulletManager.Instance.GetBulletList()).Info.effectType);
    }

    [Theory]
    //          area                             duration  times
    [InlineData(eSkillEffectType.Blessing,       3f,       3)]
    [InlineData(eSkillEffectType.Blessing,       0.5f,     0)]
    [InlineData(eSkillEffectType.PoisonCloud,    3f,       3)]
    [InlineData(eSkillEffectType.HellGate,       2f,       2)]
    public void An_area_works_once_a_second(eSkillEffectType area, float duration, int expectedTimes)
    {
        bool isHealing = area == eSkillEffectType.Blessing;
        Unit unitInArea = isHealing ? archer : neighbour;
        if (isHealing)
            archer.SetHP(1000);
        BulletInfo effect = AimAtTarget(Direct, eGamePrefabType.Effect);
        effect.hitsNobody = true;
        effect.target = null;
        effect.startPos = unitInArea.GetCurPos();
        effect.goalPos = unitInArea.GetCurPos();
        effect.duration = duration;
        effect.tickInterval = area == eSkillEffectType.PoisonCloud ? 1f : 0f;    // All other areas work once a second anyway.
        effect.affectRange = 0.5f;
        effect.skillEffectType = area;
        effect.skillEffectValue = 0.1f;
        BulletManager.Instance.CreateBullet(effect);

        List<int> seconds = [];
        for (float elapsed = 0f; elapsed < 6f; elapsed += BattleStep)
        {
            long healthBefore = unitInArea.GetCurHP();
            Wait(BattleStep);
            if (unitInArea.GetCurHP() != healthBefore)
                seconds.Add((int)MathF.Round(elapsed));
        }
        Assert.Equal(Enumerable.Range(1, expectedTimes), seconds);
        Assert.Equal(0, GetLoss(farEnemy));
    }

    [Fact]
    public void A_buff_replaces_an_older_one_and_stays_for_the_next_wave()
    {
        AddBuff(archer, archer, HolyDefense);
        AddBuff(archer, archer, HolyDefense, copies: 3);
        AddBuff(target, archer, Blind);
        AddBuff(caster: null, archer, Electricity);
        Assert.Equal(3, BulletManager.Instance.GetBulletList().Count(bullet => !bullet.IsEnded));

        // Only the effects of the player's heroes stay for the next wave.
        BulletManager.Instance.EndEffectsBeforeNextWave();
        Assert.Equal([HolyDefense], BulletManager.Instance.GetBulletList().Select(bullet => bullet.Info.effectType));
        Assert.True(archer.HasEffect(eSkillEffectType.Chilling));
        archer.SetCurPos(new Vector2(-1f, 1f));
        Assert.Equal(archer.GetCurPos(), BulletManager.Instance.GetBulletList()[0].GetCurPos());
        BulletManager.Instance.EndEffectsOn(archer);
        Assert.False(archer.HasEffect(eSkillEffectType.Chilling));
    }

    /// <summary>A black hole stuns at its end. One that a dead enemy has left ends before the next wave, and must not stun anybody then.</summary>
    [Fact]
    public void A_black_hole_of_the_last_wave_stuns_nobody_in_the_next()
    {
        var skill = new SkillData(eSkillID.BlackHole, target, 0);
        skill.Cast(target);
        Wait(0.5f);
        Assert.Equal(BlackHole, Assert.Single(BulletManager.Instance.GetBulletList()).Info.effectType);
        field.Units.DestroyTeam(eUnitTeam.Enemy);
        BulletManager.Instance.EndEffectsBeforeNextWave();
        Assert.False(archer.HasEffect(eSkillEffectType.Stun));
        Assert.Empty(BulletManager.Instance.GetBulletList());
    }

    Unit CreateUnit(eUnitTeam team, float x)
    {
        Unit unit = field.CreateMonster(team);
        unit.homePos = new Vector2(x, 3f);
        unit.SetCurPos(unit.homePos);
        return unit;
    }

    /// <param name="picture">Bullet for a sprite, Effect for an effect.</param>
    BulletInfo AimAtTarget(eBulletType flight, eGamePrefabType picture) => new()
    {
        prefabType = picture, bulletType = flight, effectType = ArcaneFlash, attacker = archer, target = target, startPos = archer.GetCurPos(),
        damage = Damage, damageType = eDamageType.PhysicsDamage, velocity = 8f,
    };

    static void AddBuff(Unit? caster, Unit bearer, eEffectType effectType, int copies = 1)
    {
        BulletInfo buff = EffectManager.GetEffect(effectType).GetBulletInfo();
        buff.bulletCount = copies;
        buff.attacker = caster;
        buff.target = bearer;
        buff.parentObject = bearer.GetEffectContainer(buff.containerType);
        buff.hitsNobody = true;
        buff.duration = 5f;
        buff.replacesSameEffect = true;
        buff.skillEffectType = eSkillEffectType.Chilling;
        BulletManager.Instance.CreateBullet(buff);
    }

    void Wait(float battleSeconds)
    {
        for (float elapsed = 0f; elapsed < battleSeconds - BattleStep / 2f; elapsed += BattleStep)
            field.Play.World.Step(field.Play.World.FixedStepTime);
    }

    /// <summary>The health that a unit has lost.</summary>
    static long GetLoss(Unit unit) => unit.GetMaxHP() - unit.GetCurHP();
}
