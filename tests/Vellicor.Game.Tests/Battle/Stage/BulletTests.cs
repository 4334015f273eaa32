using System.Numerics;
using static Vellicor.Game.eBulletType;
using static Vellicor.Game.eEffectType;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Projectiles and effects, while the units themselves don't fight.</summary>
public sealed class BulletTests : IDisposable
{
    const long Damage = 100;

    /// <summary>What all buffs of these tests do.</summary>
    const eSkillEffectType EffectOfBuffs = eSkillEffectType.Chilling;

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

    /// <summary>The target is four field units away.</summary>
    [Theory]
    //          picture                 flight       velocity  duration  battle seconds until the hit
    [InlineData(eGamePrefabType.Bullet, FlyToGoal,   8f,       0f,       0.5f)]    // 4 / 8
    [InlineData(eGamePrefabType.Effect, FlyToGoal,   8f,       0f,       0.5f)]
    [InlineData(eGamePrefabType.Bullet, FlyToGoal,   8f,       2f,       2f)]      // An arrow that comes too early waits.
    [InlineData(eGamePrefabType.Bullet, CurveToGoal, 1f,       0f,       1f)]      // A curve always takes a second.
    [InlineData(eGamePrefabType.Bullet, CurveToGoal, 1f,       4f,       1f)]
    [InlineData(eGamePrefabType.Effect, CurveToGoal, 1f,       0f,       1f)]
    [InlineData(eGamePrefabType.Effect, DelayDamage, 1f,       0f,       0.9f)]    // It doesn't fly, but hits after a delay.
    public void A_projectile_hits_its_target_once_and_at_the_end_of_its_flight(eGamePrefabType picture, eBulletType flight, float velocity, float duration,
        float seconds)
    {
        BulletInfo projectile = AimAtTarget(flight, picture);
        projectile.velocity = velocity;
        projectile.duration = duration;

        BulletManager.Instance.CreateBullet(projectile);

        Wait(seconds - 0.1f);
        Assert.Equal(0, GetLoss(target));
        Wait(0.3f);
        Assert.Equal(Damage, GetLoss(target));
        Wait(6f);
        Assert.Equal(Damage, GetLoss(target));
        Assert.Empty(BulletManager.Instance.GetBulletList());
    }

    [Theory]
    [InlineData(eGamePrefabType.Bullet, FlyToGoal)]
    [InlineData(eGamePrefabType.Effect, FlyToGoal)]
    [InlineData(eGamePrefabType.Bullet, CurveToGoal)]
    [InlineData(eGamePrefabType.Effect, CurveToGoal)]
    [InlineData(eGamePrefabType.Effect, DelayDamage)]
    public void Each_explosion_does_half_of_its_damage_to_the_enemy_next_to_the_target(eGamePrefabType picture, eBulletType flight)
    {
        BulletInfo projectile = MakeExplosive(AimAtTarget(flight, picture));

        BulletManager.Instance.CreateBullet(projectile);
        Wait(3f);
        BulletManager.Instance.CreateBullet(projectile);
        Wait(3f);

        Assert.Equal(2 * Damage, GetLoss(target));
        Assert.Equal(2 * Damage / 2, GetLoss(neighbour));
        Assert.Equal(0, GetLoss(farEnemy));
    }

    [Fact]
    public void An_explosion_still_hits_the_neighbour_of_a_target_that_has_died_meanwhile()
    {
        BulletInfo arrow = MakeExplosive(AimAtTarget(FlyToGoal, eGamePrefabType.Bullet));
        arrow.duration = 2f;

        BulletManager.Instance.CreateBullet(arrow);
        Wait(1f);
        target.SetHP(0);
        Wait(2f);

        Assert.Equal(Damage / 2, GetLoss(neighbour));
    }

    /// <summary>The target, its neighbour and a far enemy stand one behind the other.</summary>
    [Theory]
    //          picture                 reaches the far enemy
    [InlineData(eGamePrefabType.Bullet, false)]    // it hits nobody any more after its longest distance
    [InlineData(eGamePrefabType.Effect, true)]
    public void A_piercing_projectile_hits_each_enemy_on_its_way_once(eGamePrefabType picture, bool reachesFarEnemy)
    {
        BulletInfo projectile = AimThroughTarget(picture);

        BulletManager.Instance.CreateBullet(projectile);
        Wait(4f);

        Assert.Equal(Damage, GetLoss(target));
        Assert.Equal(Damage, GetLoss(neighbour));
        Assert.Equal(reachesFarEnemy ? Damage : 0, GetLoss(farEnemy));
    }

    /// <summary>In a fast game, an arrow flies farther in one step than the distance at which it hits. The neighbour stands behind the target.</summary>
    [Theory]
    //          game speed
    [InlineData(2.5f)]
    [InlineData(4f)]
    public void Arrows_that_fly_through_two_enemies_miss_neither_in_a_fast_game(float gameSpeed)
    {
        field.Game.SetGameSpeed(gameSpeed);

        ShootThroughBothEnemies(arrows: 20);

        Assert.Equal(20 * Damage, GetLoss(target));
        Assert.Equal(20 * Damage, GetLoss(neighbour));
    }

    [Fact]
    public void Flights_and_delayed_hits_wait_in_a_pause()
    {
        BulletInfo delayedHit = AimAtTarget(DelayDamage, eGamePrefabType.Effect);
        delayedHit.hitDelay = 0.5f;
        BulletManager.Instance.CreateBullet(delayedHit);
        BulletManager.Instance.CreateBullet(AimAtTarget(FlyToGoal, eGamePrefabType.Bullet));

        field.Game.SetPause(ePauseReason.Player, pause: true);
        field.Play.Step(seconds: 10f);
        long lossInPause = GetLoss(target);
        field.Game.SetPause(ePauseReason.Player, pause: false);
        Wait(5f);

        Assert.Equal(0, lossInPause);
        Assert.Equal(2 * Damage, GetLoss(target));
    }

    [Fact]
    public void Several_copies_hit_one_after_the_other()
    {
        BulletInfo effect = AimAtTarget(Direct, eGamePrefabType.Effect);
        effect.bulletCount = 3;
        effect.delayPerBullet = 0.5f;

        BulletManager.Instance.CreateBullet(effect);

        Wait(0.2f);
        Assert.Equal(Damage, GetLoss(target));
        Wait(0.5f);
        Assert.Equal(2 * Damage, GetLoss(target));
        Wait(0.5f);
        Assert.Equal(3 * Damage, GetLoss(target));
        Wait(0.5f);
        Assert.Equal(3 * Damage, GetLoss(target));
    }

    [Fact]
    public void A_black_hole_hits_once_at_its_end_and_explodes()
    {
        Bullet blackHole = CreateBlackHoleAroundTarget(seconds: 1f);

        Wait(1f);
        long lossBeforeEnd = GetLoss(target);
        blackHole.End();
        blackHole.End();    // It ends by itself in the moment in which it is removed, but must not hit again.
        Wait(0.2f);

        Assert.Equal(0, lossBeforeEnd);
        Assert.Equal(Damage, GetLoss(target));
        Bullet explosion = Assert.Single(BulletManager.Instance.GetBulletList());
        Assert.Equal(BlackHoleExplosion, explosion.Info.effectType);
    }

    [Theory]
    //          area                          duration  times
    [InlineData(eSkillEffectType.Blessing,    3f,       3)]    // heals allies
    [InlineData(eSkillEffectType.Blessing,    0.5f,     0)]
    [InlineData(eSkillEffectType.PoisonCloud, 3f,       3)]    // hurts enemies, as all others
    [InlineData(eSkillEffectType.HellGate,    2f,       2)]
    public void An_area_heals_or_hurts_those_who_stand_in_it_once_a_second(eSkillEffectType area, float duration, int times)
    {
        Unit unitInArea = HurtSomebodyFor(area);
        BulletInfo effect = CreateArea(area, unitInArea.GetCurPos());
        effect.duration = duration;

        BulletManager.Instance.CreateBullet(effect);

        Assert.Equal(Enumerable.Range(1, times), ListSecondsOfChanges(unitInArea));
        Assert.Equal(0, GetLoss(farEnemy));
    }

    [Fact]
    public void A_buff_replaces_an_older_one_of_the_same_kind_and_no_other()
    {
        AddBuff(archer, archer, HolyDefense);
        AddBuff(archer, archer, Blind);

        AddBuff(archer, archer, HolyDefense, copies: 3);    // Each copy also replaces the one before.

        IEnumerable<eEffectType> buffs = BulletManager.Instance.GetBulletList().Where(bullet => !bullet.IsEnded).Select(bullet => bullet.Info.effectType);
        Assert.Single(buffs, HolyDefense);
        Assert.Single(buffs, Blind);
        Assert.Equal(2, buffs.Count());
    }

    [Fact]
    public void Only_the_buffs_of_the_players_own_heroes_stay_for_the_next_wave()
    {
        AddBuff(caster: archer, archer, HolyDefense);
        AddBuff(caster: target, archer, Blind);
        AddBuff(caster: null, archer, Electricity);

        BulletManager.Instance.EndEffectsBeforeNextWave();

        Assert.Equal([HolyDefense], BulletManager.Instance.GetBulletList().Select(bullet => bullet.Info.effectType));
        Assert.True(archer.HasEffect(EffectOfBuffs));
    }

    [Fact]
    public void The_picture_of_a_buff_moves_with_its_bearer()
    {
        AddBuff(archer, archer, HolyDefense);

        archer.SetCurPos(new Vector2(-1f, 1f));

        Assert.Equal(archer.GetCurPos(), Assert.Single(BulletManager.Instance.GetBulletList()).GetCurPos());
    }

    [Fact]
    public void A_unit_loses_what_its_buffs_do_when_they_are_ended()
    {
        AddBuff(archer, archer, HolyDefense);
        bool hadEffect = archer.HasEffect(EffectOfBuffs);

        BulletManager.Instance.EndEffectsOn(archer);

        Assert.True(hadEffect);
        Assert.False(archer.HasEffect(EffectOfBuffs));
    }

    /// <summary>A black hole stuns at its end. One that a dead enemy has left ends before the next wave, and must not stun anybody then.</summary>
    [Fact]
    public void A_black_hole_of_the_last_wave_stuns_nobody_in_the_next()
    {
        new SkillData(eSkillID.BlackHole, target, 0).Cast(target);
        Wait(0.5f);
        Assert.Equal(BlackHole, Assert.Single(BulletManager.Instance.GetBulletList()).Info.effectType);

        field.Units.DestroyTeam(eUnitTeam.Enemy);
        BulletManager.Instance.EndEffectsBeforeNextWave();

        Assert.False(archer.HasEffect(eSkillEffectType.Stun));
        Assert.Empty(BulletManager.Instance.GetBulletList());
    }

    /// <summary>A projectile that flies through its target and hits everybody for the first six field units of its way.</summary>
    BulletInfo AimThroughTarget(eGamePrefabType picture)
    {
        BulletInfo projectile = AimAtTarget(FlyToDirection, picture);
        projectile.aimedPos = target.GetHitPos();
        projectile.velocity = 10f;
        projectile.isPiercing = true;
        projectile.affectRange = 0.5f;
        projectile.maxFlyDistance = 6f;
        return projectile;
    }

    /// <summary>Lets the archer shoot through both enemies, ten times at once and then again.</summary>
    void ShootThroughBothEnemies(int arrows)
    {
        for (int i = 0; i < arrows; i += 10)
            ShootTenArrows();
    }

    /// <summary>Lets the archer shoot through both enemies, with arrows that start one behind the other.</summary>
    void ShootTenArrows()
    {
        BulletInfo arrow = AimAtTarget(FlyToDirection, eGamePrefabType.Bullet);
        arrow.aimedPos = target.GetHitPos();
        arrow.velocity = 13f;
        arrow.affectRange = 0.5f;
        for (int i = 0; i < 10; i++)
        {
            arrow.startPos = archer.GetCurPos() - new Vector2(i * 0.1f, 0f);
            BulletManager.Instance.CreateBullet(arrow);
        }
        Wait(2f);
        BulletManager.Instance.DestroyAll();
    }

    Bullet CreateBlackHoleAroundTarget(float seconds)
    {
        BulletInfo blackHole = AimAtTarget(Direct, eGamePrefabType.Effect);
        blackHole.hitsAtEnd = true;
        blackHole.duration = seconds;
        blackHole.hitEffect = EffectManager.GetEffect(BlackHoleExplosion);
        BulletManager.Instance.CreateBullet(blackHole);
        return Assert.Single(BulletManager.Instance.GetBulletList());
    }

    /// <summary>The unit that an area affects: an ally if it heals, and otherwise an enemy. It has lost half of its health.</summary>
    Unit HurtSomebodyFor(eSkillEffectType area)
    {
        Unit unit = area == eSkillEffectType.Blessing ? archer : neighbour;
        unit.SetHP(5000);
        return unit;
    }

    /// <summary>Creates an area in which those who stand there are healed or lose health.</summary>
    BulletInfo CreateArea(eSkillEffectType area, Vector2 position)
    {
        BulletInfo effect = AimAtTarget(Direct, eGamePrefabType.Effect);
        effect.hitsNobody = true;
        effect.target = null;
        effect.startPos = position;
        effect.goalPos = position;
        effect.tickInterval = area == eSkillEffectType.PoisonCloud ? 1f : 0f;    // All other areas work once a second anyway.
        effect.affectRange = 0.5f;
        effect.skillEffectType = area;
        effect.skillEffectValue = 0.1f;
        return effect;
    }

    /// <summary>Plays for six battle seconds, and returns after which of them the unit's health has changed.</summary>
    List<int> ListSecondsOfChanges(Unit unit)
    {
        List<int> seconds = [];
        for (float elapsed = 0f; elapsed < 6f; elapsed += BattleStep)
        {
            long healthBefore = unit.GetCurHP();
            Wait(BattleStep);
            if (unit.GetCurHP() != healthBefore)
                seconds.Add((int)MathF.Round(elapsed));
        }
        return seconds;
    }

    /// <summary>Lets a projectile also hit enemies at a distance of up to 1.5, with half of its damage.</summary>
    static BulletInfo MakeExplosive(BulletInfo projectile)
    {
        projectile.hitPicture = "MagicballEnd";
        projectile.affectRange = 1.5f;
        projectile.affectRangeDamageFactor = 0.5f;
        return projectile;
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
        damage = Damage, damageType = eDamageType.PhysicsDamage, velocity = 8f, timeToGoal = 1f, hitDelay = 0.6f,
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
        buff.skillEffectType = EffectOfBuffs;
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
