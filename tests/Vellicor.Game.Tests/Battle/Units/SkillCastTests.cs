using System.Numerics;
using System.Text.RegularExpressions;
using static Vellicor.Game.eSkillEffectType;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Skills of level 1, cast by a unit with an attack of 100. Neither side does anything else.</summary>
public class SkillCastTests
{
    /// <summary>A word in the descriptions.</summary>
    const string Random = "랜덤";

    /// <summary>The positions of the target, of a unit next to it, and of one far behind it.</summary>
    static readonly eUnitPosition[] enemyPositions = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.H];

    /// <summary>The skills are cast at a target. One enemy stands next to it, and one far behind it.</summary>
    [Theory]
    //          skill                 target next  behind
    [InlineData(Blow,                 100,   0,    0)]
    [InlineData(eSkillID.HPSteel,     100,   0,    0)]
    [InlineData(eSkillID.LastHit,     100,   0,    0)]
    [InlineData(ShieldHit,            150,   0,    0)]
    [InlineData(HeroSmash,            100,   30,   0)]
    [InlineData(SunderArmor,          100,   30,   0)]
    [InlineData(ThundClap,            100,   50,   0)]
    [InlineData(GroundRockHit,        100,   50,   0)]
    [InlineData(Slaughter,            100,   50,   0)]
    [InlineData(EarthQuake,           100,   100,  100)]
    [InlineData(LightExplosion,       100,   30,   0)]
    [InlineData(DarkExplosion,        100,   0,    0)]
    [InlineData(ElectricExplosion,    100,   0,    0)]
    [InlineData(DeathExplosion,       100,   30,   0)]
    [InlineData(IceExplosion,         100,   20,   0)]
    [InlineData(LightningBolt,        100,   40,   0)]
    [InlineData(BoomInstall,          100,   80,   0)]
    [InlineData(BlackHole,            100,   80,   80)]
    [InlineData(ArrowRain,            100,   10,   0)]
    [InlineData(BigFireBall,          100,   40,   0)]
    [InlineData(SkullMissile,         100,   10,   0)]
    [InlineData(DarknessArrow,        100,   0,    0)]
    [InlineData(MagicArrow,           100,   0,    100)]    // flies through the target
    [InlineData(eSkillID.FireHorse,   100,   0,    100)]
    [InlineData(WaterHorse,           100,   0,    100)]
    [InlineData(RapidShot,            400,   0,    0)]      // five arrows with 80 each
    [InlineData(MultiShot,            30,    30,   0)]      // two arrows with 100 × 0.5 × 0.6 each
    [InlineData(MultiPoisonMissile,   100,   100,  100)]
    [InlineData(Meteo,                50,    50,   0)]      // half the damage for all enemies in its range
    public void Attacking_skills_do_the_damage_that_their_description_says(eSkillID skill, long lossOfTarget, long lossOfNext, long lossOfUnitBehind)
    {
        var (losses, description) = CastAtThreeEnemies(skill, lossOfUnitBehind);

        Assert.Equal(lossOfTarget, losses.Target);
        Assert.Equal(lossOfNext, losses.Next);
        Assert.Equal(lossOfUnitBehind, losses.Behind);
        Assert.Contains($"공격력의 {lossOfTarget}%", description);
        bool isWeakerAroundTarget = lossOfNext > 0 && lossOfNext < lossOfTarget;
        Assert.Equal(isWeakerAroundTarget ? $"{lossOfNext}%" : "", ReadDamageAroundTarget(description));
    }

    /// <summary>A skill with random targets hits other enemies in other battles.</summary>
    [Fact]
    public void Descriptions_say_which_skills_have_random_targets()
    {
        foreach (eSkillID skill in SkillTable.Basics.Where(row => row.Name.Length > 0).Select(row => row.Skill))
        {
            var battles = Enumerable.Range(1, 4).Select(battle => CastAtTenEnemies(skill, seed: (ulong)battle)).ToList();

            bool hasRandomTargets = battles.DistinctBy(battle => battle.AffectedEnemies).Count() > 1;
            string description = battles[0].DescribedTargets;
            Assert.True(hasRandomTargets == description.Contains(Random), $"{skill}: {description}");
        }
    }

    /// <summary>The strength is a ratio, a percentage or without meaning, as each kind of effect defines it. Shields and shouts last for battle seconds.</summary>
    [Theory]
    //          skill                 effect                        on allies  count  strength seconds
    [InlineData(ThundClap,            Stun,                         false,     2,     0f,      1f)]    // the target and the unit next to it
    [InlineData(ShieldHit,            Stun,                         false,     1,     0f,      1f)]
    [InlineData(eSkillID.FireHorse,   Stun,                         false,     2,     0f,      1f)]    // those in its line
    [InlineData(Meteo,                Stun,                         false,     2,     2f,      2f)]
    [InlineData(BlackHole,            Stun,                         false,     3,     0f,      2f)]
    [InlineData(Sleep,                Stun,                         false,     3,     0f,      2f)]
    [InlineData(Blind,                AttackDamageReduce,           false,     3,     0.2f,    3f)]
    [InlineData(CryOfFear,            DefenceAndCoolTimeReduce,     false,     3,     0.1f,    4f)]
    [InlineData(IceExplosion,         Chilling,                     false,     2,     0.7f,    3f)]
    [InlineData(LightningBolt,        MagicDamageRateIncrease,      false,     2,     50f,     3f)]
    [InlineData(SkullMissile,         HealEffectRateReduce,         false,     2,     50f,     30f)]
    [InlineData(BoomInstall,          InterruptSkillCasting,        false,     2,     0f,      3f)]
    [InlineData(PhysicsShield,        InvinciblePhysics,            true,      2,     8f,      7f)]
    [InlineData(GodShield,            InvincibleAll,                true,      1,     0f,      4f)]
    [InlineData(HolyDefense,          ReduceDamage,                 true,      1,     30f,     8f)]
    [InlineData(eSkillID.Clean,       HitCritical,                  true,      2,     0.001f,  10f)]
    [InlineData(eSkillID.BloodLust,   eSkillEffectType.BloodLust,   true,      2,     0.2f,    6f)]
    [InlineData(ShoutOfBattleField,   AttackAndDefenceIncrease,     true,      2,     0.1f,    4f)]
    [InlineData(eSkillID.RageOfBlood, eSkillEffectType.RageOfBlood, true,      1,     0.3f,    5f)]
    [InlineData(eSkillID.Gigantic,    eSkillEffectType.Gigantic,    true,      1,     0.3f,    8f)]
    [InlineData(SpikyAura,            DamageReflect,                true,      1,     0.15f,   8f)]
    [InlineData(AttackSpeedBuff,      AttackSpeedUp,                true,      1,     0.3f,    5f)]
    public void Buffs_go_to_allies_and_debuffs_to_enemies_as_their_description_says(eSkillID skill, eSkillEffectType effect, bool isOnAllies, int count, float strength,
        float seconds)
    {
        using var field = new Field();

        BulletInfo[] effects = CastAndFindEffects(field, skill, effect, count);

        Assert.Equal(count, effects.Length);
        Assert.All(effects, info =>
        {
            Assert.Equal(isOnAllies, info.target!.IsAlly());
            Assert.Equal(strength, info.skillEffectValue, tolerance: 0.0005f);
            Assert.Equal(seconds, info.duration);
        });
        string description = CreateHeroSkill(skill).GetSkillDescription();
        Assert.Contains($"{seconds}초", description);
        Assert.Contains(DescribeStrength(strength), description);
    }

    /// <summary>Only the same buff replaces an older one. With the best graphics, the shields have effects of their own.</summary>
    [Fact]
    public void Different_buffs_hold_side_by_side()
    {
        using var field = new Field();
        GameOption.SetOptionValue(eOptionType.GameGraphics, 2);
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy);

        foreach (eSkillID skill in (eSkillID[])[GodShield, HolyDefense, eSkillID.DotHeal, PhysicsShield, eSkillID.BloodLust, eSkillID.Gigantic, SpikyAura])
            Cast(field, skill, caster, seconds: 0f);

        eSkillEffectType[] buffs = [InvincibleAll, ReduceDamage, InvinciblePhysics, eSkillEffectType.BloodLust, eSkillEffectType.Gigantic, DamageReflect];
        Assert.All(buffs, buff => Assert.True(caster.HasEffect(buff), $"{buff}"));
    }

    [Theory]
    [InlineData(BigFireBall)]
    [InlineData(Meteo)]
    [InlineData(BlackHole)]
    [InlineData(DeathExplosion)]
    public void An_exploding_skill_is_heard_once(eSkillID skill)
    {
        using var field = new Field();
        var ears = new SoundTests.Ears();
        field.Play.World.SetService<ISounds>(ears);
        SoundManager.Instance.Init();
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy);

        Cast(field, skill, caster, seconds: 6f);

        Assert.Single(ears.Heard, sound => sound.Name == "explosion");
    }

    [Fact]
    public void The_cooldown_in_the_description_is_the_one_of_the_next_battle()
    {
        using var field = new Field();
        SkillData skill = PrepareMageWithShorterCooldowns();

        float describedCooldown = skill.GetCoolTimeOutsideBattle();
        field.CreateHero(eUnitID.Archmagef);

        Assert.InRange(describedCooldown, 75f, 80f);
        Assert.Equal(describedCooldown, skill.GetCoolTime(), tolerance: 0.001f);
    }

    [Fact]
    public void A_cooldown_also_changes_when_its_hero_changes_during_a_battle()
    {
        using var field = new Field();
        SkillData skill = PrepareMageWithShorterCooldowns();
        Unit mage = field.CreateHero(eUnitID.Archmagef);
        field.CreateMonster(eUnitTeam.Enemy, health: long.MaxValue / 4).AddBullet(new BulletInfo { skillEffectType = Stun });
        float cooldownBefore = skill.GetCoolTime();

        mage.hero!.statLevel[(int)eStatType.Cooltime] = 0;
        field.Play.Step(seconds: 15f);

        Assert.InRange(skill.GetCoolTime(), cooldownBefore + 10f, 100f);
    }

    [Fact]
    public void A_cry_of_fear_weakens_the_defence_and_not_the_cooldowns()
    {
        using var field = new Field();
        Unit mage = field.CreateHero(eUnitID.Archmagef);
        float rateBefore = mage.GetStatFloatValue(eStatType.Cooltime);

        mage.AddBullet(new BulletInfo { skillEffectType = DefenceAndCoolTimeReduce, skillEffectValue = 0.1f });

        Assert.Equal(rateBefore, mage.GetStatFloatValue(eStatType.Cooltime));
    }

    /// <summary>Velocities are in field units per second of battle time.</summary>
    [Theory]
    [InlineData(MagicArrow,         6f)]
    [InlineData(eSkillID.FireHorse, 4f)]
    [InlineData(BigFireBall,        7.5f)]
    [InlineData(Meteo,              9f)]
    [InlineData(MultiPoisonMissile, 10f)]
    [InlineData(MultiShot,          10f)]
    public void Each_projectile_has_its_own_velocity(eSkillID skill, float velocity)
    {
        using var field = new Field();
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.H);
        Cast(field, skill, caster, seconds: 0.1f);
        caster.hasAppeared = false;    // so that nobody else acts
        Bullet projectile = BulletManager.Instance.GetBulletList()[0];

        Vector2 startPosition = projectile.GetCurPos();
        float startTime = BulletManager.Instance.ElapsedTime;
        field.Play.Step(seconds: 0.1f);

        float distance = Vector2.Distance(startPosition, projectile.GetCurPos());
        Assert.Equal(velocity, distance / (BulletManager.Instance.ElapsedTime - startTime), tolerance: 0.1f);
    }

    /// <summary>However high its level is.</summary>
    [Fact]
    public void The_holy_shield_reduces_damage_by_30_percent_as_its_description_says()
    {
        using var field = new Field();
        Unit healer = field.CreateMonster(eUnitTeam.Ally);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        SkillData shield = CreateHeroSkill(HolyDefense);
        shield.level = 300;

        Cast(field, shield, healer, seconds: 0.3f);
        healer.ReceiveHitOrHeal(enemy, eDamageType.PhysicsDamage, 1000);

        Assert.Equal(700, GetLoss(healer));
        Assert.Contains("30%", shield.GetSkillDescription());
        Assert.DoesNotContain("80%", shield.GetSkillDescription());    // the highest reduction that a unit can have
    }

    /// <summary>The damage of poison depends on the target's health and says nothing about the hero.</summary>
    [Fact]
    public void The_damage_meter_counts_hits_but_no_poison()
    {
        using var field = new Field();
        Unit assassin = field.CreateHero(eUnitID.OrcAssassin);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        DPSManager.Instance.StartCountingIfNew(eMeter.Stage, assassin.hero!);

        Cast(field, eSkillID.PoisonCloud, assassin, seconds: 4f);
        long lossByPoison = GetLoss(enemy);
        enemy.ReceiveHitOrHeal(assassin, eDamageType.MagicDamage, 100);

        Assert.True(lossByPoison > 0);
        Assert.Equal(lossByPoison + 100, GetLoss(enemy));
        Assert.Equal(100, DPSManager.Instance.GetTotal(eMeter.Stage).totalDamage);
    }

    [Theory]
    //          resistance  seconds
    [InlineData(0f,         10f)]
    [InlineData(30f,        7f)]
    public void Resistance_shortens_a_debuff_of_ten_seconds(float resistancePercent, float seconds)
    {
        using var field = new Field();
        Unit unit = field.CreateMonster(eUnitTeam.Enemy);

        unit.SetStatFloatValue(eStatType.Resist, resistancePercent);

        Assert.Equal(seconds, unit.GetDebuffDuration(10f, isStun: false), tolerance: 0.001f);
    }

    /// <summary>The skills stun in different ways. None of them may shorten a stun twice.</summary>
    [Theory]
    [InlineData(ThundClap)]
    [InlineData(Meteo)]
    [InlineData(eSkillID.FireHorse)]
    [InlineData(ShieldHit)]
    [InlineData(BlackHole)]
    [InlineData(Sleep)]
    public void A_resistance_of_50_percent_or_a_shout_of_its_team_halves_the_time_for_which_a_unit_is_stunned(eSkillID skill)
    {
        float usualTime = MeasureStun(skill, resistancePercent: 0f, hasShout: false);
        float timeWithResistance = MeasureStun(skill, resistancePercent: 50f, hasShout: false);
        float timeWithShout = MeasureStun(skill, resistancePercent: 0f, hasShout: true);

        Assert.Equal(0.5f * usualTime, timeWithResistance, tolerance: 0.01f);
        Assert.Equal(0.5f * usualTime, timeWithShout, tolerance: 0.01f);
    }

    [Theory]
    //          skill          debuff                    ratio of its time at a resistance of 50 %
    [InlineData(Blind,         AttackDamageReduce,       0.5f)]
    [InlineData(IceExplosion,  Chilling,                 0.5f)]
    [InlineData(LightningBolt, MagicDamageRateIncrease,  0.5f)]
    [InlineData(CryOfFear,     DefenceAndCoolTimeReduce, 1f)]
    [InlineData(BoomInstall,   InterruptSkillCasting,    1f)]
    public void Resistance_shortens_most_debuffs(eSkillID skill, eSkillEffectType debuff, float expectedRatio)
    {
        float usualTime = MeasureDebuff(skill, debuff, resistancePercent: 0f);
        float timeWithResistance = MeasureDebuff(skill, debuff, resistancePercent: 50f);

        Assert.Equal(expectedRatio * usualTime, timeWithResistance, tolerance: 0.01f);
    }

    [Theory]
    //          rank                 server can be stunned
    [InlineData(eUnitRank.Elite,     20,    true)]
    [InlineData(eUnitRank.StageBoss, 5,     true)]
    [InlineData(eUnitRank.StageBoss, 6,     false)]
    [InlineData(eUnitRank.RaidBoss,  5,     false)]
    public void No_skill_stuns_a_boss_of_newer_servers_or_of_a_raid(eUnitRank rank, int mainServer, bool canBeStunned)
    {
        using var field = new Field(mainServer: mainServer);
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit monster = field.CreateMonster(eUnitTeam.Enemy, health: 1_000_000, rank: rank);

        foreach (eSkillID skill in (eSkillID[])[ThundClap, ShieldHit, eSkillID.FireHorse, Sleep, Meteo, BlackHole])
            Assert.True(canBeStunned == IsStunnedBy(field, skill, caster, monster), $"{skill}");
    }

    [Fact]
    public void A_heal_goes_to_the_weakest_ally()
    {
        using var field = new Field();
        var (caster, hurtAlly) = CreateCasterAndHurtAlly(field);

        Cast(field, MinorHeal, caster, seconds: 0.3f);

        Assert.Equal(5000 + 50, hurtAlly.GetCurHP());
    }

    [Fact]
    public void A_slow_heal_restores_a_tenth_of_the_health_in_three_parts()
    {
        using var field = new Field();
        var (caster, hurtAlly) = CreateCasterAndHurtAlly(field);

        Cast(field, eSkillID.DotHeal, caster, seconds: 0.3f);
        long healthAfterFirstPart = hurtAlly.GetCurHP();
        caster.hasAppeared = false;    // so that nobody else acts
        field.Play.Step(seconds: 1.7f);

        Assert.InRange(healthAfterFirstPart, 5332, 5334);
        Assert.InRange(hurtAlly.GetCurHP(), 5999, 6001);
    }

    [Fact]
    public void A_debuff_is_only_removed_from_the_unit_that_is_cleansed()
    {
        using var field = new Field();
        Unit cleansedUnit = field.CreateMonster(eUnitTeam.Ally);
        Unit otherUnit = field.CreateMonster(eUnitTeam.Ally, position: eUnitPosition.A);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        Cast(field, CryOfFear, enemy, seconds: 0.3f);
        Assert.True(cleansedUnit.HasEffect(DefenceAndCoolTimeReduce));

        cleansedUnit.RemoveDebuff();

        Assert.False(cleansedUnit.HasEffect(DefenceAndCoolTimeReduce));
        Assert.True(otherUnit.HasEffect(DefenceAndCoolTimeReduce));
    }

    /// <summary>At this level, the skill heals 50 % of the health. Bosses on the map would be invincible with that.</summary>
    [Theory]
    //          battle                     boss's team     healed percent
    [InlineData(eGameType.Dungeon,         eUnitTeam.Enemy, 50)]
    [InlineData(eGameType.WorldMapDungeon, eUnitTeam.Ally,  50)]
    [InlineData(eGameType.WorldMapDungeon, eUnitTeam.Enemy, 10)]
    public void Bosses_on_the_map_restore_a_tenth_of_their_health_at_most(eGameType battle, eUnitTeam team, int healedPercent)
    {
        using var field = new Field(battle);
        Unit healer = field.CreateMonster(team);
        Unit boss = field.CreateMonster(team, position: eUnitPosition.A);
        field.CreateMonster(team == eUnitTeam.Ally ? eUnitTeam.Enemy : eUnitTeam.Ally);
        boss.SetHP(1000);    // 10 %

        Cast(field, new SkillData(eSkillID.DotHeal, healer, 0) { level = 1000 }, healer, seconds: 3f);

        Assert.Equal(10f + healedPercent, 100f * boss.GetHPRatio(), tolerance: 0.02f);
    }

    /// <summary>The target has 10,000 health, or less before a last hit. The enemy next to it has 10,000 as well.</summary>
    [Theory]
    //          skill             health  defence  loss  next  caster's gain
    [InlineData(Extermination,    10_000, 0,       400,  200,  0)]    // 100 and 3 % of the health; half as much next to the target
    [InlineData(eSkillID.LastHit, 5001,   0,       100,  0,    0)]
    [InlineData(eSkillID.LastHit, 4999,   0,       200,  0,    0)]    // doubled below half of the health
    [InlineData(SunderArmor,      10_000, 50,      75,   5,    0)]    // ignores half of the armour
    [InlineData(eSkillID.HPSteel, 10_000, 0,       100,  0,    5)]
    public void Some_strikes_do_more_than_their_damage(eSkillID skill, long health, long defence, long expectedLoss, long lossOfNext, long expectedGain)
    {
        using var field = new Field();
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        caster.SetHP(5000);
        Unit target = field.CreateMonster(eUnitTeam.Enemy, defence: defence);
        Unit next = field.CreateMonster(eUnitTeam.Enemy, defence: defence, position: eUnitPosition.A);
        target.SetHP(health);

        Cast(field, skill, caster, seconds: 0.3f);

        Assert.Equal(expectedLoss, health - target.GetCurHP());
        Assert.Equal(lossOfNext, GetLoss(next));
        Assert.Equal(expectedGain, caster.GetCurHP() - 5000);
    }

    /// <summary>The areas of these skills last for three seconds. Each unit has lost half of its 10,000 health before.</summary>
    [Theory]
    //          skill              caster's gain  target's loss
    [InlineData(eSkillID.Blessing,    900,        0)]      // three times 3 % of the highest health
    [InlineData(eSkillID.PoisonCloud, 0,          713)]    // three times 5 % of the health that is left: 250 + 238 + 225
    public void Areas_on_the_ground_change_the_health_of_those_who_stand_there(eSkillID skill, long expectedGain, long expectedLoss)
    {
        using var field = new Field();
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit target = field.CreateMonster(eUnitTeam.Enemy);
        caster.SetHP(5000);
        target.SetHP(5000);

        Cast(field, skill, caster, seconds: 4f);

        Assert.Equal(expectedGain, caster.GetCurHP() - 5000);
        Assert.Equal(expectedLoss, 5000 - target.GetCurHP());
    }

    /// <summary>Three in ten hits miss there, whatever the stats of both sides are.</summary>
    [Theory]
    //          random number  misses
    [InlineData(0.29f,         true)]
    [InlineData(0.31f,         false)]
    public void In_smoke_three_in_ten_hits_miss(float randomNumber, bool isMissed)
    {
        using var field = new Field();
        Unit assassin = field.CreateMonster(eUnitTeam.Ally);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        Cast(field, Smoke, assassin, seconds: 0.3f);    // lies around him

        field.Random.QueueValues(randomNumber);
        assassin.ReceiveHitOrHeal(enemy, eDamageType.PhysicsDamage, 100);

        Assert.Equal(isMissed, assassin.IsMaxHp());
    }

    [Fact]
    public void Who_stands_outside_the_smoke_is_hit()
    {
        using var field = new Field();
        Unit assassin = field.CreateMonster(eUnitTeam.Ally);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        Cast(field, Smoke, assassin, seconds: 0.3f);

        field.Random.QueueValues(0f);    // In the smoke, this hit would miss.
        enemy.ReceiveHitOrHeal(assassin, eDamageType.PhysicsDamage, 100);

        Assert.False(enemy.IsMaxHp());
    }

    /// <summary>The best enchantments take effect in 30 % of the attacks, and here in this one. The damage is a percentage of the hero's attack.</summary>
    [Theory]
    //          skill              enchantment             next  behind  chilled
    [InlineData(Blow,              eItemAbility.None,      0,    0,      0)]
    [InlineData(Blow,              eItemAbility.Splash3,   30,   0,      0)]
    [InlineData(ShieldHit,         eItemAbility.Splash3,   30,   0,      0)]
    [InlineData(eSkillID.HPSteel,  eItemAbility.Splash3,   0,    0,      0)]
    [InlineData(ElectricExplosion, eItemAbility.None,      0,    0,      0)]
    [InlineData(ElectricExplosion, eItemAbility.Frozen3,   0,    0,      2)]
    [InlineData(DarkExplosion,     eItemAbility.Frozen3,   0,    0,      0)]
    [InlineData(MultiShot,         eItemAbility.None,      30,   0,      0)]
    [InlineData(MultiShot,         eItemAbility.Piercing3, 30,   30,     0)]
    public void An_enchanted_weapon_also_strengthens_some_skills(eSkillID skill, eItemAbility enchantment, int nextPercent, int behindPercent, int chilled)
    {
        using var field = new Field();
        Unit hero = CreateHeroWithEnchantedWeapon(field, enchantment);
        Unit[] enemies = [.. enemyPositions.Select(position => field.CreateMonster(eUnitTeam.Enemy, health: 1_000_000_000, position: position))];

        StepBeforeEnemyAndCast(field, skill, hero, enemies[0]);

        Assert.Equal(nextPercent, GetPercentOfAttack(enemies[1]));
        Assert.Equal(behindPercent, GetPercentOfAttack(enemies[2]));
        Assert.Equal(chilled, enemies.Count(enemy => enemy.HasEffect(Chilling)));

        int GetPercentOfAttack(Unit enemy) => (int)MathF.Round(100f * GetLoss(enemy) / hero.GetAttack());
    }

    [Theory]
    //          enchantment           attack
    [InlineData(eItemAbility.None,    1f)]
    [InlineData(eItemAbility.Splash3, 1.3f)]
    public void The_best_enchantment_strengthens_a_heros_attack_by_30_percent(eItemAbility enchantment, float expectedRatio)
    {
        using var field = new Field();

        Unit hero = CreateHeroWithEnchantedWeapon(field, enchantment);

        Assert.Equal(expectedRatio, hero.GetAttack() / (float)hero.GetStatLongValue(eStatType.Attack), tolerance: 0.001f);
    }

    static long GetLoss(Unit unit) => unit.GetMaxHP() - unit.GetCurHP();

    /// <summary>Creates a skill of a hero, whose description the player can read.</summary>
    static SkillData CreateHeroSkill(eSkillID skill) => new(new Hero { unitID = eUnitID.Lord }, skill, skillIndex: 0);

    /// <summary>
    /// Casts a skill at a target, an enemy next to it, and one far behind it. Some skills choose a random enemy. They are cast again in other battles, until this
    /// is one of the two who stand next to each other.
    /// </summary>
    static ((long Target, long Next, long Behind) Losses, string Description) CastAtThreeEnemies(eSkillID id, long expectedLossBehind)
    {
        const int maxBattles = 10;

        for (ulong seed = 1; ; seed++)
        {
            using var field = new Field(seed: seed);
            Unit caster = field.CreateMonster(eUnitTeam.Ally);
            Unit[] enemies = [.. enemyPositions.Select(position => field.CreateMonster(eUnitTeam.Enemy, position: position))];
            SkillData skill = CreateHeroSkill(id);
            Cast(field, skill, caster, seconds: 6f);
            long[] losses = [.. enemies.Select(GetLoss)];
            if (losses[2] <= expectedLossBehind || seed == maxBattles)
                return ((Math.Max(losses[0], losses[1]), Math.Min(losses[0], losses[1]), losses[2]), skill.GetSkillDescription());
        }
    }

    /// <summary>The percentage of the damage that enemies around the target get, or an empty text if the description names none.</summary>
    static string ReadDamageAroundTarget(string description) => Regex.Match(description, @"반경 내 데미지: 데미지의 (\S+)").Groups[1].Value;

    /// <summary>Casts a skill at ten enemies, which are more than any skill reaches.</summary>
    /// <returns>A text that shows who is hit or gets an effect, and the one in the description that says who are the targets.</returns>
    static (string AffectedEnemies, string DescribedTargets) CastAtTenEnemies(eSkillID id, ulong seed)
    {
        using var field = new Field(seed: seed);
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit[] enemies = [.. Enumerable.Range(0, 10).Select(i => field.CreateMonster(eUnitTeam.Enemy, position: (eUnitPosition)(i % 9 + 1)))];
        SkillData skill = CreateHeroSkill(id);
        CastInFight(field, skill, caster);
        return (string.Concat(enemies.Select(enemy => IsAffected(enemy) ? 'x' : '-')), skill.GetTargetingTypeString());

        static bool IsAffected(Unit enemy) => !enemy.IsMaxHp() || Enum.GetValues<eSkillEffectType>().Any(enemy.HasEffect);
    }

    /// <summary>Casts a skill for two allies against three enemies, and returns the effects of a kind that it puts on them.</summary>
    static BulletInfo[] CastAndFindEffects(Field field, eSkillID skill, eSkillEffectType effect, int expectedCount)
    {
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Ally, position: eUnitPosition.A);
        foreach (eUnitPosition position in enemyPositions)
            field.CreateMonster(eUnitTeam.Enemy, position: position);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        field.Random.QueueValues(0f);    // A skill with a random target strikes the first enemy.
        Cast(field, skill, caster, seconds: 0f);
        caster.hasAppeared = false;
        field.Play.StepUntil(() => FindEffects().Count() >= expectedCount, seconds: 6f);
        field.Play.Step(0.1f);
        return [.. FindEffects()];

        // Projectiles with such an effect fly freely, while the effect itself is attached to the unit.
        IEnumerable<BulletInfo> FindEffects() => BulletManager.Instance.GetBulletList().Select(bullet => bullet.Info)
            .Where(info => info.skillEffectType == effect && info.parentObject is not null).DistinctBy(info => info.target);
    }

    /// <summary>How a description names the strength of an effect. Empty for a strength that isn't a ratio or a percentage.</summary>
    static string DescribeStrength(float strength) => strength switch
    {
        > 0f and < 1f => $"{MathF.Round(strength * 100f, 1)}%",
        >= 20f => $"{strength}%",
        _ => "",
    };

    /// <summary>Trains the archmage, so that her cooldowns are a fifth shorter, in addition to her own rate. One of them is 100 seconds without that.</summary>
    static SkillData PrepareMageWithShorterCooldowns()
    {
        Hero mage = DataManager.Instance.userData.heroData.GetHero(eUnitID.Archmagef)!;
        mage.statLevel[(int)eStatType.Cooltime] = 200;
        SkillData skill = mage.GetSkillList()[0];
        skill.coolTime = 100f;
        return skill;
    }

    /// <summary>The seconds for which a skill stuns an enemy.</summary>
    static float MeasureStun(eSkillID skill, float resistancePercent, bool hasShout)
    {
        using var field = new Field();
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        enemy.SetStatFloatValue(eStatType.Resist, resistancePercent);
        if (hasShout)
            enemy.AddBullet(new BulletInfo { skillEffectType = AttackAndDefenceIncrease });
        Cast(field, skill, caster, seconds: 0f);
        field.Play.StepUntil(() => enemy.HasEffect(Stun), seconds: 6f);
        return BulletManager.Instance.GetBulletList().First(bullet => bullet.Info.target == enemy && bullet.Info.skillEffectType == Stun).Info.duration;
    }

    /// <summary>The seconds for which an enemy has the debuff of a skill.</summary>
    static float MeasureDebuff(eSkillID skill, eSkillEffectType debuff, float resistancePercent)
    {
        using var field = new Field();
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        enemy.SetStatFloatValue(eStatType.Resist, resistancePercent);
        Cast(field, skill, caster, seconds: 0.2f);
        return BulletManager.Instance.GetBulletList().Last(bullet => bullet.Info.target == enemy && bullet.Info.skillEffectType == debuff).Info.duration;
    }

    /// <summary>Casts a skill, and watches for five seconds whether it stuns a monster.</summary>
    static bool IsStunnedBy(Field field, eSkillID skill, Unit caster, Unit monster)
    {
        BulletManager.Instance.DestroyAll();
        Cast(field, skill, caster, seconds: 0f);
        caster.hasAppeared = false;
        bool isStunned = false;
        for (int tenth = 0; tenth < 50 && !isStunned; tenth++)
        {
            field.Play.Step(0.1f);
            isStunned = monster.HasEffect(Stun);
        }
        caster.hasAppeared = true;
        return isStunned;
    }

    /// <summary>Creates a healthy unit, an ally who has lost half of his 10,000 health, and an enemy.</summary>
    static (Unit Caster, Unit HurtAlly) CreateCasterAndHurtAlly(Field field)
    {
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit hurtAlly = field.CreateMonster(eUnitTeam.Ally, position: eUnitPosition.A);
        field.CreateMonster(eUnitTeam.Enemy);
        hurtAlly.SetHP(5000);
        return (caster, hurtAlly);
    }

    static Unit CreateHeroWithEnchantedWeapon(Field field, eItemAbility enchantment)
    {
        ItemInfo weapon = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;
        weapon.itemAbility = enchantment;
        DataManager.Instance.userData.heroData.GetHero(eUnitID.Lord)!.GetWornItems()[(int)eEquipSlotType.Weapon] = weapon;
        return field.CreateHero(eUnitID.Lord, level: 1000);
    }

    /// <summary>Lets a hero cast a skill right before an enemy. His enchantment takes effect, and no hit is critical.</summary>
    static void StepBeforeEnemyAndCast(Field field, eSkillID skill, Unit hero, Unit enemy)
    {
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        hero.SetCurPos(enemy.GetCurPos() - new Vector2(1f, 0f));
        field.Random.QueueValues([0f, .. Enumerable.Repeat(0.99f, 30)]);
        Cast(field, skill, hero, seconds: 0.5f);
    }

    static void Cast(Field field, eSkillID skill, Unit caster, float seconds) => Cast(field, new SkillData(skill, caster, 0), caster, seconds);

    /// <summary>Lets a unit cast a skill in its own way, for which some skills choose a new target. Then some time passes in which nobody fights.</summary>
    static void CastInFight(Field field, SkillData skill, Unit caster)
    {
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        skill.isReady = true;
        caster.QueueSkill(skill);
        field.Play.StepUntil(() => !skill.isReady, seconds: 5f);
        caster.hasAppeared = false;
        field.Play.Step(1f);
        caster.hasAppeared = true;
    }

    /// <summary>Casts a skill and lets some time pass in which nobody fights.</summary>
    static void Cast(Field field, SkillData skill, Unit caster, float seconds)
    {
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        // Nobody acts until all units are ready.
        caster.hasAppeared = false;
        skill.Cast(caster);
        field.Play.Step(seconds);
        caster.hasAppeared = true;
    }
}
