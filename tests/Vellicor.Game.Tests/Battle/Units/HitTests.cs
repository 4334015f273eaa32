using System.Text.RegularExpressions;
using static Vellicor.Game.eDamageType;
using static Vellicor.Game.eGameType;
using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game.Tests.Battle;

/// <summary>The damage that a target really takes, and what a hit does besides.</summary>
public class HitTests
{
    /// <summary>A random number with which a hit is neither evaded nor critical.</summary>
    const float NoLuck = 0.9f;

    /// <summary>The number in the last text over a unit.</summary>
    static long LastText => CombatTextManager.Instance.texts[^1].amount;

    static void Hit(Unit target, Unit? attacker, long damage, eDamageType type = PhysicsDamage, eSkillEffectType effect = eSkillEffectType.None,
        float effectValue = 0f, float ignoredArmour = 1f, float fixedDamageRatio = 0f) =>
        target.ReceiveHitOrHeal(attacker, type, damage, effect, effectValue, ignoredArmour, fixedDamageRatio);

    /// <summary>Makes sure that the next hit is neither evaded nor critical.</summary>
    static void ExcludeLuck(Field field) => field.Random.QueueValues(NoLuck, NoLuck, NoLuck);

    /// <summary>Gives a hero a sword with a special ability.</summary>
    static void EquipSword(Unit hero, eItemSpecialAbility ability, int percent)
    {
        ItemInfo sword = ItemData.Instance.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.Weapon)!;
        sword.itemSpecialAbility = ability;
        sword.randomSeed2 = percent;
        hero.hero!.GetWornItems()[(int)eEquipSlotType.Weapon] = sword;
    }

    [Theory]
    //          damage  defence reduce critical tough evade hit rate expected loss
    [InlineData(1000,   300,    0f,    0f,      0f,   0f,   0f,      700)]
    [InlineData(1000,   300,    20f,   0f,      0f,   0f,   0f,      560)]     // 700 − 140
    [InlineData(1000,   5000,   0f,    0f,      0f,   0f,   0f,      50)]      // at least a twentieth of the damage
    [InlineData(100,    0,      0f,    60f,     0f,   0f,   0f,      350)]     // 100 + 100 × (0.5 + 2)
    [InlineData(100,    0,      0f,    60f,     20f,  0f,   0f,      100)]
    [InlineData(1000,   900,    90f,   60f,     0f,   0f,   0f,      70)]      // 100 − 80 (the reduction is 80 % at most) = 20; 20 + 20 × 2.5
    [InlineData(100,    0,      0f,    0f,      0f,   60f,  0f,      0)]
    [InlineData(100,    0,      0f,    0f,      0f,   60f,  20f,     100)]
    [InlineData(0,      0,      0f,    0f,      0f,   0f,   0f,      1)]
    [InlineData(90_000, 0,      0f,    0f,      0f,   0f,   0f,      10_000)]  // all health that the target has
    public void Stats_of_both_sides_decide_what_a_hit_costs(long damage, long defence, float damageReduction, float criticalRate, float toughness,
        float evasion, float hitRate, long expectedLoss)
    {
        using var field = new Field();
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy);
        attacker.SetStatFloatValue(eStatType.Hit, hitRate);
        attacker.SetStatFloatValue(eStatType.Critical, criticalRate);
        attacker.SetStatFloatValue(eStatType.CriticalDamage, 50f);
        Unit target = field.CreateMonster(eUnitTeam.Ally, health: 10_000, defence: defence);
        target.SetStatFloatValue(eStatType.DamageReduce, damageReduction);
        target.SetStatFloatValue(eStatType.Tough, toughness);
        target.SetStatFloatValue(eStatType.Evade, evasion);

        // The numbers are drawn for smoke, for the evasion and for a critical hit.
        field.Random.QueueValues(NoLuck, 0.5f, 0.5f);
        Hit(target, attacker, damage);
        Assert.Equal(expectedLoss, target.GetMaxHP() - target.GetCurHP());
        // The text for an evaded hit keeps the damage.
        Assert.Equal(expectedLoss > 0 ? expectedLoss : damage, LastText);
    }

    /// <summary>
    /// A hit of 1000 on a target with a defence of 200. Without the effect it is neither critical nor evaded, but it would be if the chance was 20 % higher.
    /// </summary>
    [Theory]
    //          effect                    value on target physical magic damage
    [InlineData(eSkillEffectType.None,    0f,   true,     800,     800)]
    [InlineData(InvincibleAll,            0f,   true,     0,       0)]
    [InlineData(InvinciblePhysics,        0f,   true,     0,       800)]
    [InlineData(InvincibleMagic,          0f,   true,     800,     0)]
    [InlineData(ReduceDamage,             25f,  true,     600,     600)]
    [InlineData(DamageReflect,            0.25f, true,    600,     600)]
    [InlineData(Gigantic,                 0.25f, true,    600,     600)]
    [InlineData(DefenceAndCoolTimeReduce, 0.5f, true,     900,     900)]
    [InlineData(AttackAndDefenceIncrease, 0.5f, true,     700,     700)]
    [InlineData(MagicDamageRateIncrease,  50f,  true,     800,     1200)]
    [InlineData(ToughRateReduce,          20f,  true,     2400,    2400)]    // critical: 800 + 2 × 800
    [InlineData(AttackDamageReduce,       0.25f, false,   600,     600)]
    [InlineData(HitRateReduce,            20f,  false,    0,       0)]       // evaded
    [InlineData(HitCritical,              0.2f, false,    2400,    2400)]
    [InlineData(RageOfBlood,              0.2f, false,    2400,    2400)]
    public void Effects_on_both_sides_change_a_hit(eSkillEffectType effect, float value, bool isOnTarget, long physicalDamage, long magicDamage)
    {
        using var field = new Field();
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy);
        attacker.SetStatFloatValue(eStatType.Hit, 20f);
        attacker.SetStatFloatValue(eStatType.Critical, 60f);
        Unit target = field.CreateMonster(eUnitTeam.Ally, defence: 200);
        target.SetStatFloatValue(eStatType.Evade, 60f);
        target.SetStatFloatValue(eStatType.Tough, 20f);
        (isOnTarget ? target : attacker).AddBullet(new BulletInfo { skillEffectType = effect, skillEffectValue = value });

        field.Random.QueueValues(Enumerable.Repeat(0.5f, 10).ToArray());
        foreach (var (type, expectedDamage) in new[] { (PhysicsDamage, physicalDamage), (MagicDamage, magicDamage) })
        {
            target.SetHP(target.GetMaxHP());
            Hit(target, attacker, 1000, type);
            Assert.Equal((type, expectedDamage), (type, target.GetMaxHP() - target.GetCurHP()));
        }
    }

    [Theory]
    //          game type                  stage  seconds allies  damage
    [InlineData(Dungeon,                   1,     60f,    6,      260)]        // × 60/30, then + 3 × 10 %
    [InlineData(Dungeon,                   1,     0f,     9,      110)]        // at least one hero counts as missing
    [InlineData(MaterialDungeon,           1,     30f,    9,      495)]        // × 30/20 × 3, then + 10 %
    [InlineData(eGameType.Stage,           500,   60f,    9,      200)]
    [InlineData(eGameType.Stage,           499,   60f,    9,      100)]
    [InlineData(eGameType.Stage,           1,     299f,   9,      100)]
    [InlineData(eGameType.Stage,           1,     301f,   9,      1003)]       // × 301/30
    [InlineData(eGameType.Training,        1,     301f,   9,      100)]
    [InlineData(PvP,                       1,     39f,    9,      100)]
    [InlineData(PvP,                       1,     45f,    9,      150)]
    [InlineData(ResourcesIslandVSCom,      1,     45f,    9,      248)]        // × 1.5 = 150, + 10 % = 165, × 1.5 = 247.5
    [InlineData(eGameType.Raid,            1,     45f,    9,      248)]
    [InlineData(eGameType.WorldMapDungeon, 1,     60f,    9,      740)]        // 27 of 36 heroes are missing: × 2, then + 270 %
    [InlineData(InfinityDungeon,           1,     45f,    9,      150)]
    [InlineData(BasementDungeon,           1,     45f,    9,      150)]
    [InlineData(TestMatch,                 1,     45f,    9,      150)]
    [InlineData(GuildHeadHeroBattle,       1,     45f,    9,      150)]
    [InlineData(GuildEliteBattle,          1,     45f,    9,      150)]
    [InlineData(ResourcesIslandVsPlayer,   1,     45f,    9,      150)]
    public void Enemies_hit_harder_the_longer_a_battle_lasts(eGameType type, int stage, float seconds, int allies, long expectedDamage)
    {
        using var field = new Field(type, stage);
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy);
        Unit target = field.CreateMonster(eUnitTeam.Ally);
        for (int i = 1; i < allies; i++)
            field.CreateMonster(eUnitTeam.Ally);
        field.WaitWithoutFighting(seconds);
        ExcludeLuck(field);
        Hit(target, attacker, 100);
        // The battle may have lasted a step longer than the seconds of the row.
        Assert.InRange(LastText, expectedDamage, expectedDamage + expectedDamage / 100);
    }

    /// <summary>The hits of friends' heroes, who fight beside the player, would cover them.</summary>
    [Fact]
    public void In_a_dungeon_on_the_map_only_the_players_own_heroes_show_how_hard_they_hit()
    {
        using var field = new Field(eGameType.WorldMapDungeon);
        Unit target = field.CreateMonster(eUnitTeam.Enemy);
        Hit(target, field.CreateMonster(eUnitTeam.Ally), 100);
        Assert.False(target.IsMaxHp());
        Assert.Empty(CombatTextManager.Instance.texts);
        Hit(target, field.CreateHero(eUnitID.Lord), 100);
        Assert.Single(CombatTextManager.Instance.texts);
    }

    [Fact]
    public void A_last_hit_is_doubled_only_below_its_threshold()
    {
        using var field = new Field();
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy);
        Unit target = field.CreateMonster(eUnitTeam.Ally, health: 1000);
        target.SetHP(300);
        Hit(target, attacker, 10, effect: LastHit, effectValue: 0.3f);
        Assert.Equal(290, target.GetCurHP());
        Hit(target, attacker, 10, effect: LastHit, effectValue: 0.3f);
        Assert.Equal(270, target.GetCurHP());
    }

    [Fact]
    public void Fixed_damage_is_added_to_the_shown_number()
    {
        using var field = new Field();
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy);
        Unit target = field.CreateMonster(eUnitTeam.Ally, health: 500);
        Hit(target, attacker, 500, fixedDamageRatio: 0.1f);
        Assert.Equal((0, 550), (target.GetCurHP(), LastText));

        // A dead unit can't hit back.
        Hit(attacker, target, 100);
        Assert.Equal(attacker.GetMaxHP(), attacker.GetCurHP());
    }

    [Fact]
    public void Spikes_reflect_damage_and_a_stealing_hit_heals_the_attacker()
    {
        using var field = new Field();
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy, health: 1000);
        Unit target = field.CreateMonster(eUnitTeam.Ally, health: 1000);
        target.AddBullet(new BulletInfo { skillEffectType = DamageReflect, skillEffectValue = 0.2f });

        // Spikes also reduce the damage: 125 − 25 = 100. A fifth of it is reflected.
        Hit(target, attacker, 125);
        Assert.Equal((900, 980, 80), (target.GetCurHP(), attacker.GetCurHP(), LastText));

        // Magic isn't reflected, but reduced to 80. The attacker steals a twentieth of it.
        Hit(attacker, target, 480);
        Hit(target, attacker, 100, MagicDamage, HPSteel, effectValue: 0.05f);
        Assert.Equal((820, 504), (target.GetCurHP(), attacker.GetCurHP()));

        // A deadly hit steals a tenth of the health that was left.
        Hit(target, attacker, 5000, MagicDamage, HPSteel, effectValue: 0.1f);
        Assert.Equal((0, 586), (target.GetCurHP(), attacker.GetCurHP()));
    }

    [Fact]
    public void Rage_heals_an_attacker_by_a_tenth_of_its_physical_damage()
    {
        using var field = new Field();
        Unit attacker = field.CreateMonster(eUnitTeam.Ally);
        Unit target = field.CreateMonster(eUnitTeam.Enemy);
        attacker.AddBullet(new BulletInfo { skillEffectType = RageOfBlood });
        attacker.SetHP(5000);
        Hit(target, attacker, 1000);
        Hit(target, attacker, 2000, MagicDamage);
        Assert.Equal(5100, attacker.GetCurHP());
    }

    [Fact]
    public void A_training_dummy_shows_the_whole_damage_and_never_dies()
    {
        using var field = new Field(eGameType.Training);
        Unit attacker = field.CreateMonster(eUnitTeam.Ally);
        Unit dummy = field.CreateMonster(eUnitTeam.Enemy, eUnitID.Dummy, health: 1000);
        foreach (long damage in new[] { 400, 700, 5000, 5000 })
        {
            Hit(dummy, attacker, damage);
            Assert.Equal(damage, LastText);
            Assert.True(dummy.IsAlive());
        }
    }

    [Fact]
    public void A_fifth_of_a_heros_armour_counts_and_gear_ignores_a_part_of_the_targets()
    {
        using var field = new Field(Dungeon);
        Unit monster = field.CreateMonster(eUnitTeam.Enemy, defence: 1000);
        Unit hero = field.CreateHero(eUnitID.Lord, level: 50);
        hero.SetHP(1_000_000);
        long armour = hero.GetStatLongValue(eStatType.Defence);
        ExcludeLuck(field);
        Hit(hero, monster, 10_000);
        // Eight heroes are missing, so the damage is 80 % higher.
        Assert.InRange(LastText, 18_000 - armour / 5 - 1, 18_000 - armour / 5 + 1);

        EquipSword(hero, eItemSpecialAbility.IgnoreTargetArmor, percent: 50);
        hero.SetHP(1_000_000);
        ExcludeLuck(field);
        Hit(monster, hero, 2000);
        Assert.Equal(1500, LastText);
    }

    [Theory]
    //          hero   ignored armour  counted ratio
    [InlineData(false, 1f,             1f)]    // an exception: nothing is ignored
    [InlineData(false, 0.5f,           0.5f)]
    [InlineData(true,  1f,             0.2f)]
    [InlineData(true,  0.5f,           0.1f)]
    public void A_skill_can_ignore_a_part_of_the_armour_that_counts(bool isHero, float ignoredArmour, float countedRatio)
    {
        using var field = new Field();
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy);
        Unit target = isHero ? field.CreateHero(eUnitID.Lord, level: 50) : field.CreateMonster(eUnitTeam.Ally, defence: 1000);
        target.SetHP(1_000_000);
        long armour = target.GetStatLongValue(eStatType.Defence);
        ExcludeLuck(field);
        Hit(target, attacker, 10_000, ignoredArmour: ignoredArmour);
        Assert.InRange(LastText, 10_000 - armour * countedRatio - 1, 10_000 - armour * countedRatio + 1);
    }

    /// <summary>The descriptions contain examples such as "With 100 defence, an attack of 150 deals 130 damage". These must be true.</summary>
    [Fact]
    public void The_examples_in_the_descriptions_of_stats_are_true()
    {
        using var field = new Field();
        Unit monster = field.CreateMonster(eUnitTeam.Enemy, defence: 50);
        Unit hero = field.CreateHero(eUnitID.Lord, level: 50);
        (long attack, long armour, long expectedDamage) = GetExample(eStatType.Attack);
        Assert.Equal(50, armour);
        Hit(monster, hero, attack);
        Assert.Equal(expectedDamage, LastText);

        // The hero has another defence than the one in the example, so the example is scaled.
        hero.SetHP(1_000_000);
        foreach (var (stat, damageType) in new[] { (eStatType.Defence, PhysicsDamage), (eStatType.MagicDefence, MagicDamage) })
        {
            (armour, attack, expectedDamage) = GetExample(stat);
            float scale = hero.GetStatLongValue(stat) / (float)armour;
            Hit(hero, monster, (long)(attack * scale), damageType);
            Assert.InRange(LastText, expectedDamage * scale - 2f, expectedDamage * scale + 2f);
        }

        (long criticalPercent, attack, expectedDamage) = GetExample(eStatType.CriticalDamage);
        Assert.Equal($"{criticalPercent}%", StatData.Instance.GetStatString(eStatType.CriticalDamage, monster, applyColor: false));
        monster.SetStatFloatValue(eStatType.Critical, 170f);
        Unit target = field.CreateMonster(eUnitTeam.Ally);
        Hit(target, monster, attack);
        Assert.Equal(expectedDamage, LastText);

        static (long, long, long) GetExample(eStatType stat)
        {
            string example = Util.GetStatDescription(stat).Split("\r\n\r\n")[1];
            long[] numbers = [.. Regex.Matches(example, @"\d+").Select(match => long.Parse(match.Value))];
            return numbers.Length == 3 ? (numbers[0], numbers[1], numbers[2]) : default;
        }
    }

    /// <summary>The gear says "chance to recover 5 % HP", and means the health of the hero who wears it.</summary>
    [Theory]
    [InlineData(eItemSpecialAbility.HPRecoveryWhenDamaged)]
    [InlineData(eItemSpecialAbility.HPRecoveryWhenAttack)]
    public void Healing_gear_restores_a_ratio_of_its_wearers_health(eItemSpecialAbility ability)
    {
        using var field = new Field();
        Unit monster = field.CreateMonster(eUnitTeam.Enemy, health: 50_000_000);
        Unit hero = field.CreateHero(eUnitID.Lord, level: 50);
        EquipSword(hero, ability, percent: 100);
        hero.SetHP(hero.GetMaxHP() / 2);
        if (ability == eItemSpecialAbility.HPRecoveryWhenAttack)
            Hit(monster, hero, 500_000_000);    // a deadly hit heals as well
        else
            Hit(hero, monster, 1);
        Assert.InRange(hero.GetCurHP() - hero.GetMaxHP() / 2, hero.GetMaxHP() / 20 - 2, hero.GetMaxHP() / 20 + 1);
    }

    [Fact]
    public void Pure_damage_below_the_armour_does_nothing()
    {
        using var field = new Field();
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy);
        Unit target = field.CreateMonster(eUnitTeam.Ally, defence: 300);
        target.TakeDamageReducedByArmor(attacker, MagicDamage, 200);
        Assert.True(target.IsMaxHp());
        Assert.Empty(CombatTextManager.Instance.texts);

        target.TakeDamageReducedByArmor(attacker, MagicDamage, 500);
        target.TakeDamageIgnoringArmor(attacker, MagicDamage, 500);    // this one ignores the armour
        Assert.Equal((700, 500), (target.GetMaxHP() - target.GetCurHP(), LastText));

        target.AddBullet(new BulletInfo { skillEffectType = InvincibleMagic });
        target.TakeDamageIgnoringArmor(attacker, MagicDamage, 500);
        Assert.Equal(700, target.GetMaxHP() - target.GetCurHP());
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
        Hit(target, field.CreateMonster(eUnitTeam.Ally, helpedUnit), 1000);
        Assert.Equal(1050, LastText);
        Hit(target, field.CreateMonster(eUnitTeam.Ally, otherUnit), 1000);
        Assert.Equal(1000, LastText);
    }

    [Fact]
    public void A_debuff_weakens_heals_and_the_dead_are_not_healed()
    {
        using var field = new Field();
        Unit healer = field.CreateMonster(eUnitTeam.Ally);
        Unit target = field.CreateMonster(eUnitTeam.Ally, health: 1000);
        target.SetHP(500);
        target.AddBullet(new BulletInfo { skillEffectType = HealEffectRateReduce, skillEffectValue = 50f });
        Hit(target, healer, 400, Heal);
        Assert.Equal(700, target.GetCurHP());
        Hit(target, healer, 4000, Heal);
        Assert.Equal((1000, 2000), (target.GetCurHP(), LastText));

        target.SetHP(0);
        target.Die(paysReward: false);
        Hit(target, healer, 400, Heal);
        Assert.Equal(0, target.GetCurHP());
    }

    [Fact]
    public void A_level_that_is_gained_in_battle_raises_the_health_at_once()
    {
        using var field = new Field();
        Unit knight = field.CreateHero(eUnitID.GrandKnight);
        knight.SetHP(knight.GetMaxHP() - 1);
        knight.hero!.DoLevelUp(100);
        long stamina = knight.GetStatLongValue(eStatType.Stamina);
        Assert.Equal((stamina, stamina - 1), (knight.GetMaxHP(), knight.GetCurHP()));
    }
}
