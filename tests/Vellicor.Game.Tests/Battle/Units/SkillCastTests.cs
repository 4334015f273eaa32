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

    /// <summary>How descriptions name a damage.</summary>
    const string PercentOfAttack = "공격력의 {0}%";

    /// <summary>The positions of the target, of a unit next to it, and of one far behind it.</summary>
    static readonly eUnitPosition[] enemyPositions = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.H];

    /// <summary>
    /// The skills are cast at a target. One enemy stands next to it, and one far behind it. Each number is the damage in percent of the caster's attack.
    /// </summary>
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
        Assert.Contains(string.Format(PercentOfAttack, lossOfTarget), description);
        bool isWeakerAroundTarget = lossOfNext > 0 && lossOfNext < lossOfTarget;
        Assert.Equal(isWeakerAroundTarget ? $"{lossOfNext}%" : "", ReadDamageAroundTarget(description));
    }

    /// <summary>A skill with random targets doesn't hit the same enemies in each battle.</summary>
    [Fact]
    public void The_description_calls_targets_random_if_the_skill_hits_other_enemies_in_other_battles()
    {
        foreach (eSkillID skill in SkillTable.Basics.Where(row => row.Name.Length > 0).Select(row => row.Skill))
        {
            var battles = new ulong[] { 1, 2, 3, 4 }.Select(seed => CastAtTenEnemies(skill, seed)).ToList();

            bool hitsOthersInOtherBattles = battles.DistinctBy(battle => battle.AffectedEnemies).Count() > 1;
            string description = battles[0].DescribedTargets;
            Assert.True(description.Contains(Random) == hitsOthersInOtherBattles, $"{skill}: {description}");
        }
    }

    /// <summary>
    /// Three enemies stand on the field, two of them close to each other. The strength is a ratio, a percentage or without meaning, as each kind of effect defines it.
    /// </summary>
    [Theory]
    //          skill                 what it does to enemies   how many  strength  seconds
    [InlineData(ThundClap,            Stun,                     2,        0f,       1f)]    // the target and the unit next to it
    [InlineData(ShieldHit,            Stun,                     1,        0f,       1f)]
    [InlineData(eSkillID.FireHorse,   Stun,                     2,        0f,       1f)]    // those in its line
    [InlineData(Meteo,                Stun,                     2,        2f,       2f)]
    [InlineData(BlackHole,            Stun,                     3,        0f,       2f)]
    [InlineData(Sleep,                Stun,                     3,        0f,       2f)]
    [InlineData(Blind,                AttackDamageReduce,       3,        0.2f,     3f)]
    [InlineData(CryOfFear,            DefenceAndCoolTimeReduce, 3,        0.1f,     4f)]
    [InlineData(IceExplosion,         Chilling,                 2,        0.7f,     3f)]
    [InlineData(LightningBolt,        MagicDamageRateIncrease,  2,        50f,      3f)]
    [InlineData(SkullMissile,         HealEffectRateReduce,     2,        50f,      30f)]
    [InlineData(BoomInstall,          InterruptSkillCasting,    2,        0f,       3f)]
    public void These_skills_weaken_enemies_as_much_and_as_long_as_their_description_says(eSkillID skill, eSkillEffectType effect, int count, float strength,
        float seconds)
    {
        using var field = new Field();

        BulletInfo[] effects = CastAndFindEffects(field, skill, effect, count);

        Assert.Equal(count, effects.Length);
        Assert.All(effects, info => Assert.False(info.target!.IsAlly()));
        AssertIsDescribed(skill, effects, strength, seconds);
    }

    /// <summary>Two allies stand on the field. The strength is a ratio, a percentage or without meaning, as each kind of effect defines it.</summary>
    [Theory]
    //          skill                 what it does to allies        how many  strength  battle seconds
    [InlineData(PhysicsShield,        InvinciblePhysics,            2,        8f,       7f)]
    [InlineData(GodShield,            InvincibleAll,                1,        0f,       4f)]
    [InlineData(HolyDefense,          ReduceDamage,                 1,        30f,      8f)]
    [InlineData(eSkillID.Clean,       HitCritical,                  2,        0.001f,   10f)]
    [InlineData(eSkillID.BloodLust,   eSkillEffectType.BloodLust,   2,        0.2f,     6f)]
    [InlineData(ShoutOfBattleField,   AttackAndDefenceIncrease,     2,        0.1f,     4f)]
    [InlineData(eSkillID.RageOfBlood, eSkillEffectType.RageOfBlood, 1,        0.3f,     5f)]
    [InlineData(eSkillID.Gigantic,    eSkillEffectType.Gigantic,    1,        0.3f,     8f)]
    [InlineData(SpikyAura,            DamageReflect,                1,        0.15f,    8f)]
    [InlineData(AttackSpeedBuff,      AttackSpeedUp,                1,        0.3f,     5f)]
    public void These_skills_strengthen_allies_as_much_and_as_long_as_their_description_says(eSkillID skill, eSkillEffectType effect, int count, float strength,
        float seconds)
    {
        using var field = new Field();

        BulletInfo[] effects = CastAndFindEffects(field, skill, effect, count);

        Assert.Equal(count, effects.Length);
        Assert.All(effects, info => Assert.True(info.target!.IsAlly()));
        AssertIsDescribed(skill, effects, strength, seconds);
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

        Assert.InRange(describedCooldown, 0.75f * UsualCooldown, 0.8f * UsualCooldown);    // a fifth shorter by training, and a little more by her nature
        Assert.Equal(describedCooldown, skill.GetCoolTime(), tolerance: 0.001f);
    }

    [Fact]
    public void A_mage_who_loses_her_training_during_a_battle_has_longer_cooldowns_at_once()
    {
        using var field = new Field();
        SkillData skill = PrepareMageWithShorterCooldowns();
        Unit mage = field.CreateHero(eUnitID.Archmagef);
        PlaceHarmlessEnemy(field);
        float cooldownBefore = skill.GetCoolTime();

        mage.hero!.statLevel[(int)eStatType.Cooltime] = 0;
        field.Play.Step(seconds: 15f);

        Assert.InRange(skill.GetCoolTime(), cooldownBefore + 10f, UsualCooldown);
    }

    [Fact]
    public void A_cry_of_fear_weakens_the_defence_and_not_the_cooldowns()
    {
        using var field = new Field();
        PrepareMageWithShorterCooldowns();
        Unit mage = field.CreateHero(eUnitID.Archmagef);
        float rateBefore = mage.GetStatFloatValue(eStatType.Cooltime);

        mage.GiveEffect(DefenceAndCoolTimeReduce, 0.1f);

        Assert.Equal(rateBefore, mage.GetStatFloatValue(eStatType.Cooltime));
    }

    [Theory]
    //          skill               field units per second of battle time
    [InlineData(MagicArrow,         6f)]
    [InlineData(eSkillID.FireHorse, 4f)]
    [InlineData(BigFireBall,        7.5f)]
    [InlineData(Meteo,              9f)]
    [InlineData(MultiPoisonMissile, 10f)]
    [InlineData(MultiShot,          10f)]
    public void Each_projectile_has_its_own_velocity(eSkillID skill, float velocity)
    {
        using var field = new Field();
        Bullet projectile = CastAtFarEnemy(field, skill);

        Vector2 startPosition = projectile.GetCurPos();
        float startTime = BulletManager.Instance.ElapsedTime;
        field.Play.Step(seconds: 0.1f);
        float distance = Vector2.Distance(startPosition, projectile.GetCurPos());
        float seconds = BulletManager.Instance.ElapsedTime - startTime;

        Assert.Equal(velocity, distance / seconds, tolerance: 0.1f);
    }

    /// <summary>The level of the shield, which is 300 here, doesn't matter.</summary>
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
    //          skill          what it does to an enemy
    [InlineData(Blind,         AttackDamageReduce)]
    [InlineData(IceExplosion,  Chilling)]
    [InlineData(LightningBolt, MagicDamageRateIncrease)]
    public void A_resistance_of_50_percent_halves_the_time_for_which_a_unit_is_weakened(eSkillID skill, eSkillEffectType debuff)
    {
        float usualTime = MeasureDebuff(skill, debuff, resistancePercent: 0f);
        float timeWithResistance = MeasureDebuff(skill, debuff, resistancePercent: 50f);

        Assert.Equal(0.5f * usualTime, timeWithResistance, tolerance: 0.01f);
    }

    [Theory]
    //          skill        what it does to an enemy
    [InlineData(CryOfFear,   DefenceAndCoolTimeReduce)]
    [InlineData(BoomInstall, InterruptSkillCasting)]
    public void No_resistance_helps_against_a_cry_of_fear_or_an_interruption(eSkillID skill, eSkillEffectType debuff)
    {
        float usualTime = MeasureDebuff(skill, debuff, resistancePercent: 0f);
        float timeWithResistance = MeasureDebuff(skill, debuff, resistancePercent: 50f);

        Assert.Equal(usualTime, timeWithResistance, tolerance: 0.01f);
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
        const float tenth = 1000f;
        using var field = new Field();
        var (caster, hurtAlly) = CreateCasterAndHurtAlly(field);
        long healthBefore = hurtAlly.GetCurHP();

        Cast(field, eSkillID.DotHeal, caster, seconds: 0.3f);
        long firstPart = hurtAlly.GetCurHP() - healthBefore;
        caster.hasAppeared = false;    // so that nobody else acts
        field.Play.Step(seconds: 1.7f);
        long allParts = hurtAlly.GetCurHP() - healthBefore;

        Assert.Equal(tenth / 3f, firstPart, tolerance: 1f);
        Assert.Equal(tenth, allParts, tolerance: 1f);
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

    /// <summary>At level 1000, the skill heals half of the health. Bosses on the map would be invincible with that.</summary>
    [Theory]
    //          battle                     healed unit      healed percent
    [InlineData(eGameType.WorldMapDungeon, eUnitTeam.Enemy, 10)]    // a boss on the map
    [InlineData(eGameType.WorldMapDungeon, eUnitTeam.Ally,  50)]    // a hero who fights against him
    [InlineData(eGameType.Dungeon,         eUnitTeam.Enemy, 50)]    // a boss elsewhere
    public void A_heal_restores_only_a_tenth_of_the_health_of_bosses_on_the_map(eGameType battle, eUnitTeam team, int healedPercent)
    {
        using var field = new Field(battle);
        var (healer, hurtUnit) = CreateHealerAndHurtUnit(field, team, healthPercent: 10);

        Cast(field, new SkillData(eSkillID.DotHeal, healer, 0) { level = 1000 }, healer, seconds: 3f);

        Assert.Equal(10f + healedPercent, 100f * hurtUnit.GetHPRatio(), tolerance: 0.02f);
    }

    /// <summary>The damage of the skill is 100.</summary>
    [Fact]
    public void An_extermination_also_takes_3_percent_of_the_targets_health_and_half_of_all_that_from_the_next_enemy()
    {
        using var field = new Field();
        var (caster, target, next) = CreateCasterAndTwoEnemies(field);

        Cast(field, Extermination, caster, seconds: 0.3f);

        Assert.Equal(100 + 300, GetLoss(target));
        Assert.Equal(400 / 2, GetLoss(next));
    }

    /// <summary>The damage of the skill is 100. A healthy target has 10,000 health.</summary>
    [Theory]
    //          health  loss
    [InlineData(5001,   100)]
    [InlineData(4999,   200)]
    public void The_skill_for_the_last_hit_does_twice_the_damage_to_a_target_with_less_than_half_of_its_health(long health, long expectedLoss)
    {
        using var field = new Field();
        var (caster, target, next) = CreateCasterAndTwoEnemies(field);
        target.SetHP(health);

        Cast(field, eSkillID.LastHit, caster, seconds: 0.3f);

        Assert.Equal(expectedLoss, health - target.GetCurHP());
        Assert.True(next.IsMaxHp());
    }

    /// <summary>The damage of the skill is 100, and 30 for the enemy next to the target.</summary>
    [Fact]
    public void A_sundering_strike_ignores_half_of_the_armour()
    {
        using var field = new Field();
        var (caster, target, next) = CreateCasterAndTwoEnemies(field, armour: 50);

        Cast(field, SunderArmor, caster, seconds: 0.3f);

        Assert.Equal(100 - 25, GetLoss(target));
        Assert.Equal(30 - 25, GetLoss(next));
    }

    [Fact]
    public void A_stealing_strike_heals_the_caster_by_5_percent_of_its_damage()
    {
        using var field = new Field();
        var (caster, target, next) = CreateCasterAndTwoEnemies(field);
        caster.SetHP(5000);

        Cast(field, eSkillID.HPSteel, caster, seconds: 0.3f);

        Assert.Equal(100, GetLoss(target));
        Assert.Equal(5000 + 5, caster.GetCurHP());
        Assert.True(next.IsMaxHp());
    }

    /// <summary>The area works three times, once a second. The caster has 5,000 of 10,000 health.</summary>
    [Fact]
    public void A_blessed_area_heals_those_who_stand_there_by_3_percent_of_their_full_health_each_second()
    {
        using var field = new Field();
        var (caster, enemy) = CreateTwoUnitsWithHalfHealth(field);

        Cast(field, eSkillID.Blessing, caster, seconds: 4f);

        Assert.Equal(5000 + 3 * 300, caster.GetCurHP());
        Assert.Equal(5000, enemy.GetCurHP());
    }

    /// <summary>The area works three times, once a second. The enemy has 5,000 of 10,000 health.</summary>
    [Fact]
    public void A_poison_cloud_takes_5_percent_of_the_health_that_is_left_each_second()
    {
        using var field = new Field();
        var (caster, enemy) = CreateTwoUnitsWithHalfHealth(field);

        Cast(field, eSkillID.PoisonCloud, caster, seconds: 4f);

        Assert.Equal(5000f * 0.95f * 0.95f * 0.95f, enemy.GetCurHP(), tolerance: 1f);
        Assert.Equal(5000, caster.GetCurHP());
    }

    /// <summary>The stats of both sides don't matter.</summary>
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

    /// <summary>The best enchantments take effect in 30 % of the attacks, and here in this one.</summary>
    [Theory]
    //          skill              enchantment             damage to the next enemy in percent of the attack
    [InlineData(Blow,              eItemAbility.None,      0)]
    [InlineData(Blow,              eItemAbility.Splash3,   30)]
    [InlineData(ShieldHit,         eItemAbility.Splash3,   30)]
    [InlineData(eSkillID.HPSteel,  eItemAbility.Splash3,   0)]     // one of the skills on which enchantments have no effect
    public void With_a_splashing_sword_some_skills_also_hurt_the_enemy_next_to_the_target(eSkillID skill, eItemAbility enchantment, int percentOfAttack)
    {
        var (next, behind, chilledEnemies) = CastWithEnchantedWeapon(skill, enchantment);

        Assert.Equal(percentOfAttack, next);
        Assert.Equal(0, behind);
        Assert.Equal(0, chilledEnemies);
    }

    /// <summary>The best enchantments take effect in 30 % of the attacks, and here in this one.</summary>
    [Theory]
    //          enchantment             damage to the enemy behind in percent of the attack
    [InlineData(eItemAbility.None,      0)]
    [InlineData(eItemAbility.Piercing3, 30)]
    public void With_a_piercing_bow_several_arrows_also_hurt_the_enemy_behind_their_targets(eItemAbility enchantment, int percentOfAttack)
    {
        var (next, behind, chilledEnemies) = CastWithEnchantedWeapon(MultiShot, enchantment);

        Assert.Equal(30, next);    // the target of the second arrow
        Assert.Equal(percentOfAttack, behind);
        Assert.Equal(0, chilledEnemies);
    }

    /// <summary>The best enchantments take effect in 30 % of the attacks, and here in this one.</summary>
    [Theory]
    //          skill              enchantment           chilled enemies
    [InlineData(ElectricExplosion, eItemAbility.None,    0)]
    [InlineData(ElectricExplosion, eItemAbility.Frozen3, 2)]    // the target and the one next to it
    [InlineData(DarkExplosion,     eItemAbility.Frozen3, 0)]    // one of the skills on which enchantments have no effect
    public void With_a_frozen_staff_some_skills_also_chill_enemies(eSkillID skill, eItemAbility enchantment, int expectedCount)
    {
        var (next, behind, chilledEnemies) = CastWithEnchantedWeapon(skill, enchantment);

        Assert.Equal(expectedCount, chilledEnemies);
        Assert.Equal(0, next);
        Assert.Equal(0, behind);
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

    /// <summary>Fails if the effects of a skill have another strength or duration, or if the player reads another one.</summary>
    static void AssertIsDescribed(eSkillID skill, BulletInfo[] effects, float strength, float seconds)
    {
        Assert.All(effects, info =>
        {
            Assert.Equal(strength, info.skillEffectValue, tolerance: 0.0005f);
            Assert.Equal(seconds, info.duration);
        });
        string description = CreateHeroSkill(skill).GetSkillDescription();
        Assert.Contains($"{seconds}초", description);
        Assert.Contains(DescribeStrength(strength), description);
    }

    /// <summary>How a description names the strength of an effect. Empty for a strength that isn't a ratio or a percentage.</summary>
    static string DescribeStrength(float strength) => strength switch
    {
        > 0f and < 1f => $"{MathF.Round(strength * 100f, 1)}%",
        >= 20f => $"{strength}%",
        _ => "",
    };

    /// <summary>The cooldown of the mage's skill without any training.</summary>
    const float UsualCooldown = 100f;

    /// <summary>Trains the archmage, so that her cooldowns are a fifth shorter, in addition to her own rate.</summary>
    static SkillData PrepareMageWithShorterCooldowns()
    {
        Hero mage = DataManager.Instance.userData.heroData.GetHero(eUnitID.Archmagef)!;
        mage.statLevel[(int)eStatType.Cooltime] = 200;
        SkillData skill = mage.GetSkillList()[0];
        skill.coolTime = UsualCooldown;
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
            enemy.GiveEffect(AttackAndDefenceIncrease);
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

    static (Unit Healer, Unit HurtUnit) CreateHealerAndHurtUnit(Field field, eUnitTeam team, int healthPercent)
    {
        Unit healer = field.CreateMonster(team);
        Unit hurtUnit = field.CreateMonster(team, position: eUnitPosition.A);
        field.CreateMonster(team == eUnitTeam.Ally ? eUnitTeam.Enemy : eUnitTeam.Ally);
        hurtUnit.SetHP(hurtUnit.GetMaxHP() * healthPercent / 100);
        return (healer, hurtUnit);
    }

    /// <summary>Creates a unit, the enemy at whom it will cast a skill, and another one beside him.</summary>
    static (Unit Caster, Unit Target, Unit Next) CreateCasterAndTwoEnemies(Field field, long armour = 0)
    {
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit target = field.CreateMonster(eUnitTeam.Enemy, defence: armour);
        Unit next = field.CreateMonster(eUnitTeam.Enemy, defence: armour, position: eUnitPosition.A);
        return (caster, target, next);
    }

    static (Unit Caster, Unit Enemy) CreateTwoUnitsWithHalfHealth(Field field)
    {
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        caster.SetHP(5000);
        enemy.SetHP(5000);
        return (caster, enemy);
    }

    /// <summary>Places an enemy who neither attacks nor dies.</summary>
    static void PlaceHarmlessEnemy(Field field) =>
        field.CreateMonster(eUnitTeam.Enemy, health: long.MaxValue / 4).GiveEffect(Stun);

    /// <summary>Casts a skill at an enemy in the last row, and returns the projectile that flies there. Nobody else acts.</summary>
    static Bullet CastAtFarEnemy(Field field, eSkillID skill)
    {
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.H);
        Cast(field, skill, caster, seconds: 0.1f);
        caster.hasAppeared = false;
        return BulletManager.Instance.GetBulletList()[0];
    }

    /// <summary>
    /// Lets a hero cast a skill at an enemy, with another one next to him and one far behind him. Returns the damage to these two in percent of the hero's attack,
    /// and how many of the three are chilled.
    /// </summary>
    static (int Next, int Behind, int ChilledEnemies) CastWithEnchantedWeapon(eSkillID skill, eItemAbility enchantment)
    {
        using var field = new Field();
        Unit hero = CreateHeroWithEnchantedWeapon(field, enchantment);
        Unit[] enemies = [.. enemyPositions.Select(position => field.CreateMonster(eUnitTeam.Enemy, health: 1_000_000_000, position: position))];
        StepBeforeEnemyAndCast(field, skill, hero, enemies[0]);
        return (GetPercentOfAttack(enemies[1]), GetPercentOfAttack(enemies[2]), enemies.Count(enemy => enemy.HasEffect(Chilling)));

        int GetPercentOfAttack(Unit enemy) => (int)MathF.Round(100f * GetLoss(enemy) / hero.GetAttack());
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
