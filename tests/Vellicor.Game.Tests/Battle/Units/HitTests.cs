using System.Text.RegularExpressions;
using static Vellicor.Game.eDamageType;
using static Vellicor.Game.eGameType;
using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game.Tests.Battle;

/// <summary>The damage that a target really takes, and what a hit does besides.</summary>
public class HitTests
{
    /// <summary>The value for a skill that ignores none of the target's armour.</summary>
    const float NothingIgnored = 1f;

    /// <summary>The numbers over the units that have been hit or healed, from the first to the last.</summary>
    static IEnumerable<long> ShownNumbers => CombatTextManager.Instance.texts.Select(text => text.amount);

    [Theory]
    //          damage  armour  reduction  loss
    [InlineData(1000,   300,    0f,        700)]
    [InlineData(1000,   300,    20f,       560)]       // a fifth less than 700
    [InlineData(1000,   0,      90f,       200)]       // the highest reduction is 80 %
    [InlineData(1000,   5000,   0f,        50)]        // at least a twentieth of the damage
    [InlineData(0,      0,      0f,        1)]         // at least 1
    [InlineData(90_000, 0,      0f,        10_000)]    // all the health that the target has
    public void Armour_and_a_damage_reduction_weaken_a_hit(long damage, long armour, float reductionPercent, long expectedLoss)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponents(field, armour: armour);
        target.SetStatFloatValue(eStatType.DamageReduce, reductionPercent);

        Hit(attacker, target, damage);

        Assert.Equal(expectedLoss, GetLoss(target));
    }

    /// <summary>The armour takes 900 of the damage. What is left counts once, and two and a half times more if the hit is critical.</summary>
    [Theory]
    //          toughness  loss
    [InlineData(0f,        350)]
    [InlineData(20f,       100)]
    public void A_critical_hit_does_much_more_damage_unless_the_target_is_tough(float toughness, long expectedLoss)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponents(field, armour: 900);
        attacker.SetStatFloatValue(eStatType.Critical, 60f);
        attacker.SetStatFloatValue(eStatType.CriticalDamage, 50f);
        target.SetStatFloatValue(eStatType.Tough, toughness);

        LetHappenWhatIsLikelierThan50Percent(field);
        Hit(attacker, target, damage: 1000);

        Assert.Equal(expectedLoss, GetLoss(target));
    }

    [Theory]
    //          hit rate  evaded
    [InlineData(0f,       true)]
    [InlineData(20f,      false)]
    public void A_quick_target_evades_a_hit_unless_the_attacker_aims_well(float hitRate, bool isEvaded)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponents(field);
        attacker.SetStatFloatValue(eStatType.Hit, hitRate);
        target.SetStatFloatValue(eStatType.Evade, 60f);

        LetHappenWhatIsLikelierThan50Percent(field);
        Hit(attacker, target, damage: 100);

        Assert.Equal(isEvaded, target.IsMaxHp());
        Assert.Equal(isEvaded, CombatTextManager.Instance.texts[^1].combatTextType == eCombatTextType.Evade);
    }

    /// <summary>The damage is 1000, and the target's armour takes 200 of it.</summary>
    [Theory]
    //          effect                        strength  loss by a weapon  loss by magic
    [InlineData(eSkillEffectType.None,        0f,       800,              800)]
    [InlineData(InvincibleAll,                0f,       0,                0)]
    [InlineData(InvinciblePhysics,            0f,       0,                800)]
    [InlineData(InvincibleMagic,              0f,       800,              0)]
    [InlineData(ReduceDamage,                 25f,      600,              600)]
    [InlineData(DamageReflect,                0.25f,    600,              600)]
    [InlineData(Gigantic,                     0.25f,    600,              600)]
    [InlineData(DefenceAndCoolTimeReduce,     0.5f,     900,              900)]     // half of the armour
    [InlineData(AttackAndDefenceIncrease,     0.5f,     700,              700)]     // half as much armour again
    [InlineData(MagicDamageRateIncrease,      50f,      800,              1200)]
    [InlineData(ToughRateReduce,              20f,      2400,             2400)]    // makes the hit critical, which triples it
    public void An_effect_on_the_target_changes_what_a_hit_does(eSkillEffectType effect, float strength, long lossByWeapon, long lossByMagic)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponentsWhoNearlyEvadeAndHitCritically(field, armour: 200);

        target.GiveEffect(effect, strength);

        Assert.Equal(lossByWeapon, MeasureLoss(field, attacker, target, PhysicsDamage));
        Assert.Equal(lossByMagic, MeasureLoss(field, attacker, target, MagicDamage));
    }

    /// <summary>Without an effect, a hit of 1000 does its damage, because the target has no armour.</summary>
    [Theory]
    //          effect                 strength  loss
    [InlineData(eSkillEffectType.None, 0f,       1000)]
    [InlineData(AttackDamageReduce,    0.25f,    750)]
    [InlineData(HitRateReduce,         20f,      0)]       // the target evades the hit
    [InlineData(HitCritical,           0.2f,     3000)]    // a critical hit does three times the damage
    [InlineData(RageOfBlood,           0.2f,     3000)]
    public void An_effect_on_the_attacker_changes_his_hits_with_weapons_and_magic(eSkillEffectType effect, float strength, long expectedLoss)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponentsWhoNearlyEvadeAndHitCritically(field, armour: 0);

        attacker.GiveEffect(effect, strength);

        Assert.Equal(expectedLoss, MeasureLoss(field, attacker, target, PhysicsDamage));
        Assert.Equal(expectedLoss, MeasureLoss(field, attacker, target, MagicDamage));
    }

    /// <summary>A hit of 100, before and after the moment from which on its damage grows with the time.</summary>
    [Theory]
    //          battle seconds  damage
    [InlineData(299f,           100)]
    [InlineData(301f,           1003)]    // 301 / 30 times as much
    public void On_the_stage_ladder_enemies_hit_much_harder_after_five_minutes(float seconds, long damage) =>
        AssertHitByEnemy(eGameType.Stage, seconds, damage);

    /// <summary>On every 500th stage there is a boss.</summary>
    [Theory]
    //          stage  damage of a hit of 100 after a minute
    [InlineData(499,   100)]
    [InlineData(500,   200)]    // 60 / 30 times as much
    public void The_boss_of_a_stage_already_hits_harder_after_half_a_minute(int stage, long damage) =>
        AssertHitByEnemy(eGameType.Stage, seconds: 60f, damage, stage);

    [Fact]
    public void In_a_training_hits_never_get_harder() => AssertHitByEnemy(eGameType.Training, seconds: 301f, expectedDamage: 100);

    /// <summary>A hit of 100 in a match, before and after the moment from which on its damage grows with the time.</summary>
    [Theory]
    //          battle seconds  damage
    [InlineData(39f,            100)]
    [InlineData(45f,            150)]    // 45 / 30 times as much
    public void In_a_match_opponents_hit_harder_after_40_seconds(float seconds, long damage) => AssertHitByEnemy(PvP, seconds, damage);

    [Theory]
    [InlineData(InfinityDungeon)]
    [InlineData(BasementDungeon)]
    [InlineData(TestMatch)]
    [InlineData(GuildHeadHeroBattle)]
    [InlineData(GuildEliteBattle)]
    [InlineData(ResourcesIslandVsPlayer)]
    public void In_these_battles_enemies_hit_harder_after_40_seconds_as_in_a_match(eGameType battle) =>
        AssertHitByEnemy(battle, seconds: 45f, expectedDamage: 150);

    /// <summary>A hit of 100. In dungeons and raids, its damage is always a tenth higher, and it begins to grow earlier than in others.</summary>
    [Theory]
    //          battle                     battle seconds  damage
    [InlineData(Dungeon,                   60f,            220)]    // 60 / 30, and a tenth more
    [InlineData(MaterialDungeon,           30f,            495)]    // 3 × 30 / 20, and a tenth more
    [InlineData(ResourcesIslandVSCom,      45f,            248)]    // 45 / 30 twice, and a tenth more
    [InlineData(eGameType.Raid,            45f,            248)]
    [InlineData(eGameType.WorldMapDungeon, 60f,            740)]    // 60 / 30, and 270 % more because the friends' 27 heroes are missing
    public void In_dungeons_and_raids_monsters_soon_hit_harder(eGameType battle, float seconds, long damage) => AssertHitByEnemy(battle, seconds, damage);

    [Theory]
    //          heroes  percent of the damage
    [InlineData(6,      130)]
    [InlineData(8,      110)]
    [InlineData(9,      110)]    // one always counts as missing
    public void In_a_dungeon_enemies_hit_a_tenth_harder_for_each_missing_hero(int heroes, long percent)
    {
        using var field = new Field(Dungeon);
        var (enemy, hero) = CreateOpponents(field, heroes: heroes);

        Hit(enemy, hero, damage: 100);

        Assert.Equal(percent, GetLoss(hero));
    }

    /// <summary>The numbers of friends' heroes, who fight beside the player, would cover them.</summary>
    [Fact]
    public void In_a_dungeon_on_the_map_only_the_players_own_heroes_show_how_hard_they_hit()
    {
        using var field = new Field(eGameType.WorldMapDungeon);
        Unit target = field.CreateMonster(eUnitTeam.Enemy);
        Unit heroOfFriend = field.CreateMonster(eUnitTeam.Ally);
        Unit ownHero = field.CreateHero(eUnitID.Lord);

        Hit(heroOfFriend, target, damage: 100);
        ExcludeLuck(field);
        Hit(ownHero, target, damage: 200);

        Assert.Equal(100 + 200, GetLoss(target));
        Assert.Equal([200], ShownNumbers);
    }

    [Theory]
    //          health  loss
    [InlineData(300,    10)]
    [InlineData(299,    20)]
    public void A_last_hit_does_twice_the_damage_to_a_target_with_less_than_30_percent_of_its_health(long health, long expectedLoss)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponents(field, health: 1000);
        target.SetHP(health);

        Hit(attacker, target, damage: 10, effect: LastHit, effectValue: 0.3f);

        Assert.Equal(expectedLoss, health - target.GetCurHP());
    }

    [Fact]
    public void A_deadly_hit_that_also_takes_a_tenth_of_the_health_shows_the_sum()
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponents(field, health: 500);

        Hit(attacker, target, damage: 500, ratioOfHealth: 0.1f);

        Assert.Equal(0, target.GetCurHP());
        Assert.Equal([500 + 50], ShownNumbers);
    }

    [Fact]
    public void The_dead_cant_hit_back()
    {
        using var field = new Field();
        var (deadUnit, target) = CreateOpponents(field);
        deadUnit.SetHP(0);

        Hit(deadUnit, target, damage: 100);

        Assert.True(target.IsMaxHp());
    }

    /// <summary>Spikes also protect their bearer: 125 are reduced by a fifth to 100.</summary>
    [Fact]
    public void Spikes_throw_a_fifth_of_a_blow_back_at_the_attacker()
    {
        using var field = new Field();
        var (attacker, bearer) = CreateOpponents(field);
        bearer.GiveEffect(DamageReflect, 0.2f);

        Hit(attacker, bearer, damage: 125);

        Assert.Equal(100, GetLoss(bearer));
        Assert.Equal(20, GetLoss(attacker));
        Assert.Equal([20, 80], ShownNumbers);    // what the attacker loses, and what is left of the blow
    }

    [Fact]
    public void Spikes_dont_throw_magic_back()
    {
        using var field = new Field();
        var (attacker, bearer) = CreateOpponents(field);
        bearer.GiveEffect(DamageReflect, 0.2f);

        Hit(attacker, bearer, damage: 125, MagicDamage);

        Assert.Equal(100, GetLoss(bearer));
        Assert.True(attacker.IsMaxHp());
    }

    [Theory]
    //          damage  stolen health
    [InlineData(200,    20)]
    [InlineData(5000,   100)]    // the target only had 1000
    public void A_stealing_hit_heals_the_attacker_by_a_tenth_of_what_the_target_loses(long damage, long stolenHealth)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponents(field, health: 1000);
        attacker.SetHP(500);

        Hit(attacker, target, damage, MagicDamage, HPSteel, effectValue: 0.1f);

        Assert.Equal(500 + stolenHealth, attacker.GetCurHP());
    }

    [Theory]
    [InlineData(PhysicsDamage, 100)]
    [InlineData(MagicDamage,   0)]
    public void Rage_heals_an_attacker_by_a_tenth_of_what_his_weapon_does(eDamageType type, long expectedHeal)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponents(field);
        attacker.GiveEffect(RageOfBlood);
        attacker.SetHP(5000);

        Hit(attacker, target, damage: 1000, type);

        Assert.Equal(5000 + expectedHeal, attacker.GetCurHP());
    }

    [Fact]
    public void A_training_dummy_shows_the_whole_damage_and_never_dies()
    {
        using var field = new Field(eGameType.Training);
        Unit hero = field.CreateMonster(eUnitTeam.Ally);
        Unit dummy = field.CreateMonster(eUnitTeam.Enemy, eUnitID.Dummy, health: 1000);

        Hit(hero, dummy, damage: 700);
        Hit(hero, dummy, damage: 5000);
        Hit(hero, dummy, damage: 6000);

        Assert.Equal([700, 5000, 6000], ShownNumbers);
        Assert.True(dummy.IsAlive());
    }

    [Theory]
    //          ignored by the skill  part of the armour that counts
    [InlineData(NothingIgnored,       0.2f)]
    [InlineData(0.5f,                 0.1f)]
    public void Only_a_fifth_of_a_heros_armour_counts_and_a_skill_can_ignore_half_of_that(float ignoredRatio, float countedRatio)
    {
        using var field = new Field();
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        Unit hero = CreateHeroWhoSurvives(field);
        long armour = hero.GetStatLongValue(eStatType.Defence);

        Hit(enemy, hero, damage: 10_000, ignoredArmour: ignoredRatio);

        Assert.Equal(10_000f - countedRatio * armour, ShownNumbers.Last(), tolerance: 1f);
    }

    [Fact]
    public void A_skill_can_ignore_a_part_of_a_monsters_armour()
    {
        using var field = new Field();
        var (attacker, monster) = CreateOpponents(field, armour: 1000);

        Hit(attacker, monster, damage: 5000, ignoredArmour: 0.9f);

        Assert.Equal(5000 - 100, GetLoss(monster));
    }

    [Fact]
    public void A_heros_sword_can_ignore_half_of_the_targets_armour()
    {
        using var field = new Field();
        Unit monster = field.CreateMonster(eUnitTeam.Enemy, defence: 1000);
        Unit hero = CreateHeroWithSword(field, eItemSpecialAbility.IgnoreTargetArmor, percent: 50);

        Hit(hero, monster, damage: 2000);

        Assert.Equal(2000 - 500, GetLoss(monster));
    }

    /// <summary>A description says, for example: "With 50 defence, an attack of 150 deals 100 damage".</summary>
    [Fact]
    public void The_example_in_the_description_of_the_attack_is_true()
    {
        using var field = new Field();
        (long attack, long armour, long damage) = ReadExample(eStatType.Attack);
        var (attacker, target) = CreateOpponents(field, armour: armour);

        Hit(attacker, target, attack);

        Assert.Equal(damage, GetLoss(target));
    }

    /// <summary>The hero has another armour than the one in the example, so all numbers of the example are scaled.</summary>
    [Theory]
    [InlineData(eStatType.Defence,      PhysicsDamage)]
    [InlineData(eStatType.MagicDefence, MagicDamage)]
    public void The_example_in_the_description_of_a_heros_armour_is_true(eStatType stat, eDamageType damageType)
    {
        using var field = new Field();
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        Unit hero = CreateHeroWhoSurvives(field);
        (long armour, long attack, long damage) = ReadExample(stat);
        float scale = hero.GetStatLongValue(stat) / (float)armour;

        Hit(enemy, hero, (long)(attack * scale), damageType);

        Assert.Equal(damage * scale, ShownNumbers.Last(), tolerance: 2f);
    }

    [Fact]
    public void The_example_in_the_description_of_critical_hits_is_true()
    {
        using var field = new Field();
        (long percent, long attack, long damage) = ReadExample(eStatType.CriticalDamage);
        var (attacker, target) = CreateOpponents(field);
        attacker.SetStatFloatValue(eStatType.Critical, 60f);

        LetHappenWhatIsLikelierThan50Percent(field);
        Hit(attacker, target, attack);

        Assert.Equal($"{percent}%", StatData.Instance.GetStatString(eStatType.CriticalDamage, attacker, applyColor: false));
        Assert.Equal(damage, GetLoss(target));
    }

    [Fact]
    public void Gear_can_heal_a_hero_who_is_hit_by_5_percent_of_his_health()
    {
        using var field = new Field();
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy);
        Unit hero = CreateHeroWithHalfHealth(field, eItemSpecialAbility.HPRecoveryWhenDamaged);

        Hit(enemy, hero, damage: 1);

        Assert.Equal(0.55f, hero.GetHPRatio(), tolerance: 0.004f);
    }

    [Theory]
    //          damage
    [InlineData(1)]
    [InlineData(500_000_000)]    // deadly
    public void Gear_can_heal_a_hero_who_hits_somebody_by_5_percent_of_his_health(long damage)
    {
        using var field = new Field();
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy, health: 50_000_000);
        Unit hero = CreateHeroWithHalfHealth(field, eItemSpecialAbility.HPRecoveryWhenAttack);

        Hit(hero, enemy, damage);

        Assert.Equal(0.55f, hero.GetHPRatio(), tolerance: 0.004f);
    }

    [Theory]
    //          poison  loss
    [InlineData(200,    0)]
    [InlineData(500,    200)]
    public void Poison_only_does_what_the_armour_doesnt_stop(long poison, long expectedLoss)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponents(field, armour: 300);

        target.TakeDamageReducedByArmor(attacker, MagicDamage, poison);

        Assert.Equal(expectedLoss, GetLoss(target));
        Assert.Equal(expectedLoss > 0, ShownNumbers.Any());
    }

    [Theory]
    //          effect on the target   loss
    [InlineData(eSkillEffectType.None, 500)]
    [InlineData(InvincibleMagic,       0)]
    public void Stolen_health_ignores_armour_but_cant_be_taken_from_the_invincible(eSkillEffectType effect, long expectedLoss)
    {
        using var field = new Field();
        var (attacker, target) = CreateOpponents(field, armour: 300);
        target.GiveEffect(effect);

        target.TakeDamageIgnoringArmor(attacker, MagicDamage, 500);

        Assert.Equal(expectedLoss, GetLoss(target));
    }

    [Theory]
    //          artifact                    helped unit       other unit
    [InlineData(eArtifactType.AncientSword, eUnitID.Fighter,  eUnitID.Archer)]
    [InlineData(eArtifactType.AncientBow,   eUnitID.Archer,   eUnitID.Goldmage)]
    [InlineData(eArtifactType.AncientStaff, eUnitID.Goldmage, eUnitID.Fighter)]
    public void An_artifact_helps_only_the_attackers_with_its_job(eArtifactType type, eUnitID helpedUnit, eUnitID otherUnit)
    {
        using var field = new Field();
        UserArtifactInfo artifact = DataManager.Instance.userData.userArtifactData.GetArtifact(type);
        artifact.purchased = true;
        artifact.allocated = true;
        artifact.level = 11;    // adds 5 %
        Unit target = field.CreateMonster(eUnitTeam.Enemy);

        Hit(field.CreateMonster(eUnitTeam.Ally, helpedUnit), target, damage: 1000);
        Hit(field.CreateMonster(eUnitTeam.Ally, otherUnit), target, damage: 1000);

        Assert.Equal([1050, 1000], ShownNumbers);
    }

    [Fact]
    public void A_curse_halves_the_heals_that_a_unit_receives()
    {
        using var field = new Field();
        var (healer, hurtUnit) = CreateHealerAndHurtUnit(field, health: 500);
        hurtUnit.GiveEffect(HealEffectRateReduce, 50f);

        Hit(healer, hurtUnit, damage: 400, Heal);

        Assert.Equal(500 + 200, hurtUnit.GetCurHP());
    }

    [Fact]
    public void A_heal_that_is_too_strong_fills_the_health_and_shows_its_whole_strength()
    {
        using var field = new Field();
        var (healer, hurtUnit) = CreateHealerAndHurtUnit(field, health: 500);

        Hit(healer, hurtUnit, damage: 2000, Heal);

        Assert.True(hurtUnit.IsMaxHp());
        Assert.Equal([2000], ShownNumbers);
    }

    [Fact]
    public void The_dead_cant_be_healed()
    {
        using var field = new Field();
        var (healer, deadUnit) = CreateHealerAndHurtUnit(field, health: 0);
        deadUnit.Die(paysReward: false);

        Hit(healer, deadUnit, damage: 400, Heal);

        Assert.Equal(0, deadUnit.GetCurHP());
    }

    [Fact]
    public void A_level_that_is_gained_in_battle_raises_the_health_at_once()
    {
        using var field = new Field();
        Unit knight = field.CreateHero(eUnitID.GrandKnight);
        knight.SetHP(knight.GetMaxHP() - 1);

        knight.hero!.DoLevelUp(100);

        Assert.Equal(knight.GetStatLongValue(eStatType.Stamina), knight.GetMaxHP());
        Assert.Equal(knight.GetMaxHP() - 1, knight.GetCurHP());
    }

    /// <summary>Lets a unit hit another one, or heal it if that is the type of the damage.</summary>
    static void Hit(Unit attacker, Unit target, long damage, eDamageType type = PhysicsDamage, eSkillEffectType effect = eSkillEffectType.None,
        float effectValue = 0f, float ignoredArmour = NothingIgnored, float ratioOfHealth = 0f) =>
        target.ReceiveHitOrHeal(attacker, type, damage, effect, effectValue, ignoredArmour, ratioOfHealth);

    static long GetLoss(Unit unit) => unit.GetMaxHP() - unit.GetCurHP();

    /// <summary>Lets an enemy hit one of nine heroes with a strength of 100, when the battle has lasted for some time.</summary>
    static void AssertHitByEnemy(eGameType battle, float seconds, long expectedDamage, int stage = 1)
    {
        using var field = new Field(battle, stage);
        var (enemy, hero) = CreateOpponents(field, heroes: 9);

        field.WaitWithoutFighting(seconds);
        Hit(enemy, hero, damage: 100);

        Assert.InRange(GetLoss(hero), expectedDamage, 1.01f * expectedDamage);    // The battle may have lasted a moment longer.
    }

    /// <summary>Creates an enemy, and the unit on the player's side that he will hit. Nothing is left to chance.</summary>
    /// <param name="heroes">The number of units on the player's side.</param>
    static (Unit Attacker, Unit Target) CreateOpponents(Field field, long health = 10_000, long armour = 0, int heroes = 1)
    {
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy, health: health);
        Unit target = field.CreateMonster(eUnitTeam.Ally, health: health, defence: armour);
        for (int i = 1; i < heroes; i++)
            field.CreateMonster(eUnitTeam.Ally);
        return (attacker, target);
    }

    /// <summary>Creates two units whose hits are neither critical nor evaded, but would be if that was 20 % likelier.</summary>
    static (Unit Attacker, Unit Target) CreateOpponentsWhoNearlyEvadeAndHitCritically(Field field, long armour)
    {
        var (attacker, target) = CreateOpponents(field, armour: armour);
        attacker.SetStatFloatValue(eStatType.Hit, 20f);
        attacker.SetStatFloatValue(eStatType.Critical, 60f);
        target.SetStatFloatValue(eStatType.Evade, 60f);
        target.SetStatFloatValue(eStatType.Tough, 20f);
        return (attacker, target);
    }

    static (Unit Healer, Unit HurtUnit) CreateHealerAndHurtUnit(Field field, long health)
    {
        Unit healer = field.CreateMonster(eUnitTeam.Ally);
        Unit hurtUnit = field.CreateMonster(eUnitTeam.Ally, health: 1000);
        hurtUnit.SetHP(health);
        return (healer, hurtUnit);
    }

    /// <summary>Creates a hero with more health than he can lose in a test. The next hit on him is neither evaded nor critical.</summary>
    static Unit CreateHeroWhoSurvives(Field field)
    {
        Unit hero = field.CreateHero(eUnitID.Lord, level: 50);
        hero.SetHP(1_000_000);
        ExcludeLuck(field);
        return hero;
    }

    /// <summary>Creates a hero whose sword always heals him in a certain case.</summary>
    static Unit CreateHeroWithHalfHealth(Field field, eItemSpecialAbility healingAbility)
    {
        Unit hero = CreateHeroWithSword(field, healingAbility, percent: 100);
        hero.SetHP(hero.GetMaxHP() / 2);
        return hero;
    }

    /// <summary>Creates a hero whose sword has a special ability. The next hit is neither evaded nor critical.</summary>
    static Unit CreateHeroWithSword(Field field, eItemSpecialAbility ability, int percent)
    {
        ItemInfo sword = ItemData.Instance.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.Weapon)!;
        sword.itemSpecialAbility = ability;
        sword.randomSeed2 = percent;
        DataManager.Instance.userData.heroData.GetHero(eUnitID.Lord)!.GetWornItems()[(int)eEquipSlotType.Weapon] = sword;
        Unit hero = field.CreateHero(eUnitID.Lord, level: 50);
        ExcludeLuck(field);
        return hero;
    }

    /// <summary>The health that a target loses by a hit of 1000. It is healed before.</summary>
    static long MeasureLoss(Field field, Unit attacker, Unit target, eDamageType type)
    {
        target.SetHP(target.GetMaxHP());
        LetHappenWhatIsLikelierThan50Percent(field);
        Hit(attacker, target, damage: 1000, type);
        return GetLoss(target);
    }

    /// <summary>Makes sure that the next hit is neither evaded nor critical.</summary>
    static void ExcludeLuck(Field field) => field.Random.QueueValues(0.9f, 0.9f, 0.9f);

    /// <summary>Decides by its rates whether the next hit is lost in smoke, evaded or critical.</summary>
    static void LetHappenWhatIsLikelierThan50Percent(Field field) => field.Random.QueueValues(0.5f, 0.5f, 0.5f);

    /// <summary>The three numbers of the example at the end of a stat's description.</summary>
    static (long, long, long) ReadExample(eStatType stat)
    {
        string example = Util.GetStatDescription(stat).Split("\r\n\r\n")[1];
        long[] numbers = [.. Regex.Matches(example, @"\d+").Select(match => long.Parse(match.Value))];
        Assert.Equal(3, numbers.Length);
        return (numbers[0], numbers[1], numbers[2]);
    }
}
