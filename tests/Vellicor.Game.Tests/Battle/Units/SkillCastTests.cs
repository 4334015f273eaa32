using System.Numerics;
using System.Text.RegularExpressions;
using static Vellicor.Game.eSkillEffectType;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Skills of level 1, cast by a unit with an attack of 100. Neither side does anything else.</summary>
public class SkillCastTests
{
    /// <summary>The positions of the target, of a unit next to it, and of one far behind it.</summary>
    static readonly eUnitPosition[] enemyPositions = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.H];

    /// <summary>The damage is also compared with the one in the skill's description.</summary>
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
    public void Attacking_skills_do_the_damage_that_their_description_says(eSkillID id, long targetDamage, long nextDamage, long behindDamage)
    {
        const int maxAttempts = 10;

        // Some skills choose a random enemy. They are cast until this is one of the two who stand next to each other.
        long[] damages = [];
        string description = "";
        for (ulong seed = 1; seed <= maxAttempts && (seed == 1 || damages[2] > behindDamage); seed++)
            (damages, description) = CastAtThreeEnemies(id, seed);
        Assert.Equal([targetDamage, nextDamage, behindDamage], [.. damages[..2].OrderDescending(), damages[2]]);

        Assert.Contains($"공격력의 {targetDamage}%", description);
        bool hasWeakerSplash = nextDamage > 0 && nextDamage < targetDamage;
        string describedSplash = Regex.Match(description, @"반경 내 데미지: 데미지의 (\S+)").Groups[1].Value;
        Assert.Equal(hasWeakerSplash ? $"{nextDamage}%" : "", describedSplash);
    }

    /// <summary>Casts a skill in a new battle. Returns the damage of each enemy, and the skill's description.</summary>
    static (long[] Damages, string Description) CastAtThreeEnemies(eSkillID id, ulong seed)
    {
        using var field = new Field(seed: seed);
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit[] enemies = [.. enemyPositions.Select(position => field.CreateMonster(eUnitTeam.Enemy, position: position))];
        var skill = new SkillData(new Hero { unitID = eUnitID.Lord }, id, skillIndex: 0);
        Cast(field, skill, caster, seconds: 6f);
        return ([.. enemies.Select(enemy => enemy.GetMaxHP() - enemy.GetCurHP())], skill.GetSkillDescription());
    }

    /// <summary>A skill with random targets hits other enemies in other battles. Ten enemies are more than any skill reaches.</summary>
    [Fact]
    public void Descriptions_say_which_skills_have_random_targets()
    {
        foreach (eSkillID id in SkillTable.Basics.Where(row => row.Name.Length > 0).Select(row => row.Skill))
        {
            string description = "";
            HashSet<string> affectedEnemies = [];
            for (ulong seed = 1; seed <= 4; seed++)
            {
                using var field = new Field(seed: seed);
                Unit caster = field.CreateMonster(eUnitTeam.Ally);
                Unit[] enemies = [.. Enumerable.Range(0, 10).Select(i => field.CreateMonster(eUnitTeam.Enemy, position: (eUnitPosition)(i % 9 + 1)))];
                var skill = new SkillData(new Hero { unitID = eUnitID.Lord }, id, skillIndex: 0);
                description = skill.GetTargetingTypeString();
                CastInFight(field, skill, caster);
                affectedEnemies.Add(string.Concat(enemies.Select(enemy => IsAffected(enemy) ? 'x' : '-')));
            }
            bool hasRandomTargets = affectedEnemies.Count > 1;
            Assert.True(hasRandomTargets == description.Contains("랜덤"), $"{id}: {description}");
        }

        static bool IsAffected(Unit enemy) => enemy.GetCurHP() < enemy.GetMaxHP() || Enum.GetValues<eSkillEffectType>().Any(enemy.HasEffect);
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
    public void Buffs_go_to_allies_and_debuffs_to_enemies(eSkillID skill, eSkillEffectType effect, bool isOnAllies, int count, float strength,
        float seconds)
    {
        using var field = new Field();
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Ally, position: eUnitPosition.A);
        foreach (eUnitPosition position in enemyPositions)
            field.CreateMonster(eUnitTeam.Enemy, position: position);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        field.Random.QueueValues(0f);    // A skill with a random target strikes the first enemy.
        Cast(field, skill, caster, seconds: 0f);
        caster.hasAppeared = false;
        field.Play.StepUntil(() => FindEffects().Count() >= count, seconds: 6f);
        field.Play.Step(0.1f);
        Assert.Equal(count, FindEffects().Count());
        string description = new SkillData(new Hero { unitID = eUnitID.Lord }, skill, skillIndex: 0).GetSkillDescription();
        Assert.Contains($"{seconds}초", description);
        if (strength is > 0f and < 1f or >= 20f)
            Assert.Contains($"{(strength < 1f ? MathF.Round(strength * 100f, 1) : strength)}%", description);
        Assert.All(FindEffects(), info => Assert.Equal((isOnAllies, strength, seconds), (info.target!.IsAlly(), MathF.Round(info.skillEffectValue, 3), info.duration)));

        // Projectiles with such an effect fly freely, while the effect itself is attached to the unit.
        IEnumerable<BulletInfo> FindEffects() => BulletManager.Instance.GetBulletList().Select(bullet => bullet.Info)
            .Where(info => info.skillEffectType == effect && info.parentObject is not null).DistinctBy(info => info.target);
    }

    /// <summary>Only the same buff replaces an older one. With the best graphics, the shields have effects of their own.</summary>
    [Fact]
    public void Different_buffs_hold_side_by_side()
    {
        using var field = new Field();
        GameOption.SetOptionValue(eOptionType.GameGraphics, 2);
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        foreach (eSkillID skill in new[] { GodShield, HolyDefense, eSkillID.DotHeal, PhysicsShield, eSkillID.BloodLust, eSkillID.Gigantic, SpikyAura })
            Cast(field, skill, caster, seconds: 0f);
        eSkillEffectType[] buffs = [InvincibleAll, ReduceDamage, InvinciblePhysics, eSkillEffectType.BloodLust, eSkillEffectType.Gigantic, DamageReflect];
        Assert.All(buffs, buff => Assert.True(caster.HasEffect(buff)));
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
        Hero mage = DataManager.Instance.userData.heroData.GetHero(eUnitID.Archmagef)!;
        mage.statLevel[(int)eStatType.Cooltime] = 200;    // reduces cooldowns by a fifth, in addition to the hero's own rate
        SkillData skill = mage.GetSkillList()[0];
        skill.coolTime = 100f;
        float describedCooldown = skill.GetCoolTimeOutsideBattle();
        Assert.InRange(describedCooldown, 75f, 80f);
        Unit unit = field.CreateHero(eUnitID.Archmagef);
        Assert.Equal(skill.GetCoolTime(), describedCooldown, 0.001f);

        // A cry of fear weakens only the defence.
        float rateBefore = unit.GetStatFloatValue(eStatType.Cooltime);
        unit.AddBullet(new BulletInfo { skillEffectType = DefenceAndCoolTimeReduce, skillEffectValue = 0.1f });
        Assert.Equal(rateBefore, unit.GetStatFloatValue(eStatType.Cooltime));

        // The hero changes during the battle.
        field.CreateMonster(eUnitTeam.Enemy, health: long.MaxValue / 4).AddBullet(new BulletInfo { skillEffectType = Stun });
        mage.statLevel[(int)eStatType.Cooltime] = 0;
        field.Play.Step(15f);
        Assert.InRange(skill.GetCoolTime(), describedCooldown + 10f, 100f);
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
        Bullet projectile = BulletManager.Instance.GetBulletList()[0];
        Vector2 position = projectile.GetCurPos();
        float time = BulletManager.Instance.ElapsedTime;
        caster.hasAppeared = false;
        field.Play.Step(0.1f);
        Assert.Equal(velocity, Vector2.Distance(position, projectile.GetCurPos()) / (BulletManager.Instance.ElapsedTime - time), 0.1f);
    }

    [Fact]
    public void The_holy_shield_reduces_damage_as_its_description_says()
    {
        using var field = new Field();
        Unit healer = field.CreateMonster(eUnitTeam.Ally);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        var skill = new SkillData(new Hero { unitID = eUnitID.Whitecleric }, HolyDefense, skillIndex: 0) { level = 300 };
        Cast(field, skill, healer, seconds: 0.3f);
        healer.ReceiveHitOrHeal(enemy, eDamageType.PhysicsDamage, 1000);
        Assert.Equal(700, healer.GetMaxHP() - healer.GetCurHP());
        Assert.Contains("30%", skill.GetSkillDescription());
        Assert.DoesNotContain("80%", skill.GetSkillDescription());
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
        long healthAfterPoison = enemy.GetCurHP();
        Assert.NotEqual(enemy.GetMaxHP(), healthAfterPoison);
        enemy.ReceiveHitOrHeal(assassin, eDamageType.MagicDamage, 100);
        Assert.Equal((healthAfterPoison - 100, 100), (enemy.GetCurHP(), DPSManager.Instance.GetTotal(eMeter.Stage).magicDamage));
    }

    [Theory]
    [InlineData(0f, 10f)]
    [InlineData(30f, 7f)]
    public void Resistance_shortens_debuffs(float resistancePercent, float expectedSeconds)
    {
        using var field = new Field();
        Unit unit = field.CreateMonster(eUnitTeam.Enemy);
        unit.SetStatFloatValue(eStatType.Resist, resistancePercent);
        Assert.Equal(expectedSeconds, unit.GetDebuffDuration(10f, isStun: false), 0.001f);
    }

    /// <summary>A shout of the unit's own team works like a resistance of 50 %. The skills stun in different ways. None of them may shorten a stun twice.</summary>
    [Theory]
    [InlineData(ThundClap)]
    [InlineData(Meteo)]
    [InlineData(eSkillID.FireHorse)]
    [InlineData(ShieldHit)]
    [InlineData(BlackHole)]
    [InlineData(Sleep)]
    public void A_resistance_of_50_percent_or_a_shout_halves_the_time_of_a_stun(eSkillID skill)
    {
        Assert.Equal(0.5f, GetStunTime(resistancePercent: 50f) / GetStunTime(resistancePercent: 0f), 0.01f);
        Assert.Equal(0.5f, GetStunTime(resistancePercent: 0f, hasShout: true) / GetStunTime(resistancePercent: 0f), 0.01f);

        float GetStunTime(float resistancePercent, bool hasShout = false)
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
        Assert.Equal(expectedRatio, GetSeconds(resistancePercent: 50f) / GetSeconds(resistancePercent: 0f), 0.01f);

        float GetSeconds(float resistancePercent)
        {
            using var field = new Field();
            Unit caster = field.CreateMonster(eUnitTeam.Ally);
            Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
            enemy.SetStatFloatValue(eStatType.Resist, resistancePercent);
            Cast(field, skill, caster, seconds: 0.2f);
            return BulletManager.Instance.GetBulletList().Last(bullet => bullet.Info.target == enemy && bullet.Info.skillEffectType == debuff).Info.duration;
        }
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
        Unit boss = field.CreateMonster(eUnitTeam.Enemy, health: 1_000_000, rank: rank);
        foreach (eSkillID skill in (eSkillID[])[ThundClap, ShieldHit, eSkillID.FireHorse, Sleep, Meteo, BlackHole])
        {
            BulletManager.Instance.DestroyAll();
            bool wasStunned = false;
            Cast(field, skill, caster, seconds: 0f);
            for (int tenth = 0; tenth < 50 && !wasStunned; tenth++)
            {
                caster.hasAppeared = false;
                field.Play.Step(0.1f);
                caster.hasAppeared = true;
                wasStunned = boss.HasEffect(Stun);
            }
            Assert.Equal((skill, canBeStunned), (skill, wasStunned));
        }
    }

    [Fact]
    public void Heals_go_to_the_weakest_ally_and_one_debuff_can_be_removed()
    {
        using var field = new Field();
        Unit caster = field.CreateMonster(eUnitTeam.Ally);
        Unit hurtAlly = field.CreateMonster(eUnitTeam.Ally, position: eUnitPosition.A);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        hurtAlly.SetHP(5000);
        Cast(field, MinorHeal, caster, seconds: 0.3f);
        Assert.Equal(5050, hurtAlly.GetCurHP());
        Cast(field, eSkillID.DotHeal, caster, seconds: 0.3f);    // heals 10 % in three parts, a battle second apart
        Assert.InRange(hurtAlly.GetCurHP(), 5382, 5384);
        caster.hasAppeared = false;
        field.Play.Step(1.7f);
        caster.hasAppeared = true;
        Assert.InRange(hurtAlly.GetCurHP(), 6049, 6051);

        Cast(field, CryOfFear, enemy, seconds: 0.3f);
        Assert.True(hurtAlly.HasEffect(DefenceAndCoolTimeReduce) && caster.HasEffect(DefenceAndCoolTimeReduce));
        hurtAlly.RemoveDebuff();
        Assert.False(hurtAlly.HasEffect(DefenceAndCoolTimeReduce));
        Assert.True(caster.HasEffect(DefenceAndCoolTimeReduce));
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
        boss.SetHP(1000);
        Cast(field, new SkillData(eSkillID.DotHeal, healer, 0) { level = 1000 }, healer, seconds: 3f);
        Assert.InRange(boss.GetCurHP() - 1000, healedPercent * 100 - 2, healedPercent * 100 + 2);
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
        Assert.Equal((expectedLoss, lossOfNext, expectedGain), (health - target.GetCurHP(), next.GetMaxHP() - next.GetCurHP(), caster.GetCurHP() - 5000));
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
        Assert.Equal((expectedGain, expectedLoss), (caster.GetCurHP() - 5000, 5000 - target.GetCurHP()));
    }

    /// <summary>The smoke lies around its caster. Three in ten hits miss there, whatever the stats of both sides are.</summary>
    [Theory]
    //          hits      chance in smoke  misses
    [InlineData(true,     0.29f,           true)]
    [InlineData(true,     0.31f,           false)]
    [InlineData(false,    0.29f,           false)]
    public void In_smoke_some_hits_miss(bool isInSmoke, float luck, bool isMissed)
    {
        using var field = new Field();
        Unit assassin = field.CreateMonster(eUnitTeam.Ally);
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        Cast(field, Smoke, assassin, seconds: 0.3f);
        Unit hitUnit = isInSmoke ? assassin : enemy;
        field.Random.QueueValues(luck);
        hitUnit.ReceiveHitOrHeal(isInSmoke ? enemy : assassin, eDamageType.PhysicsDamage, 100);
        Assert.Equal(isMissed, hitUnit.IsMaxHp());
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
        ItemInfo weapon = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;
        weapon.itemAbility = enchantment;
        DataManager.Instance.userData.heroData.GetHero(eUnitID.Lord)!.GetWornItems()[(int)eEquipSlotType.Weapon] = weapon;
        Unit hero = field.CreateHero(eUnitID.Lord, level: 1000);
        Unit[] enemies = [.. enemyPositions.Select(position => field.CreateMonster(eUnitTeam.Enemy, health: 1_000_000_000, position: position))];
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        hero.SetCurPos(enemies[0].GetCurPos() - new Vector2(1f, 0f));
        // The first number decides about the enchantment. With the others, no hit is critical.
        field.Random.QueueValues([0f, .. Enumerable.Repeat(0.99f, 30)]);
        Cast(field, skill, hero, seconds: 0.5f);
        int[] percentages = [.. enemies.Select(enemy => (int)MathF.Round(100f * (enemy.GetMaxHP() - enemy.GetCurHP()) / hero.GetAttack()))];
        float attackWithoutEnchantment = hero.GetStatLongValue(eStatType.Attack);
        Assert.Equal(enchantment == eItemAbility.None ? 1f : 1.3f, hero.GetAttack() / attackWithoutEnchantment, 0.001f);
        Assert.Equal((nextPercent, behindPercent, chilled), (percentages[1], percentages[2], enemies.Count(enemy => enemy.HasEffect(Chilling))));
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
