using System.Text.RegularExpressions;
using static Vellicor.Game.eDamageType;
using static Vellicor.Game.eGameType;
using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game.Tests.Battle;

/// <summary>What is left of a hit after all that stands in its way.</summary>
public class HitTests
{
    static void Hit(Unit target, Unit? attacker, long damage, eDamageType type = PhysicsDamage,
        eSkillEffectType effect = eSkillEffectType.None, float value = 0f, float armour = 1f, float ofHealth = 0f) =>
        target.SetDamage(attacker, type, damage, effect, value, armour, ofHealth);

    static long LastText => CombatTextManager.Instance.list[^1].amount;

    [Theory]
    //          damage defence reduce critical tough evade aim    lost
    [InlineData(1000,  300,    0f,    0f,      0f,   0f,   0f,    700)]
    [InlineData(1000,  300,    20f,   0f,      0f,   0f,   0f,    560)]     // 700 − 140
    [InlineData(1000,  5000,   0f,    0f,      0f,   0f,   0f,    50)]      // never less than a twentieth
    [InlineData(100,   0,      0f,    60f,     0f,   0f,   0f,    350)]     // 100 + 100 × (0.5 + 2)
    [InlineData(100,   0,      0f,    60f,     20f,  0f,   0f,    100)]
    [InlineData(1000,  900,    90f,   60f,     0f,   0f,   0f,    70)]      // 100 − 80 (80 % at most) = 20; 20 + 20 × 2.5
    [InlineData(100,   0,      0f,    0f,      0f,   60f,  0f,    0)]
    [InlineData(100,   0,      0f,    0f,      0f,   60f,  20f,   100)]
    [InlineData(0,     0,      0f,    0f,      0f,   0f,   0f,    1)]
    [InlineData(90_000, 0,     0f,    0f,      0f,   0f,   0f,    10_000)]  // no more than there is
    public void A_hit_passes_evasion_armour_reduction_and_luck(long damage, long defence, float reduce, float critical, float tough, float evade,
        float aim, long lost)
    {
        using var field = new Field();
        Unit attacker = field.Monster(eUnitTeam.Enemy), target = field.Monster(eUnitTeam.Ally, health: 10_000, defence: defence);
        target.SetStatFloatValue(eStatType.DamageReduce, reduce);
        target.SetStatFloatValue(eStatType.Tough, tough);
        target.SetStatFloatValue(eStatType.Evade, evade);
        attacker.SetStatFloatValue(eStatType.Hit, aim);
        attacker.SetStatFloatValue(eStatType.Critical, critical);
        attacker.SetStatFloatValue(eStatType.CriticalDamage, 50f);
        field.Chance.QueueValues(0.9f, 0.5f, 0.5f);    // no smoke; then evasion and the luck of the blow
        Hit(target, attacker, damage);
        Assert.Equal(lost, target.GetMaxHP() - target.GetCurHP());
        Assert.Equal(lost > 0 ? lost : damage, LastText);    // whoever evades reads what would have come
    }

    [Theory]
    //          way of playing     stage  seconds allies  becomes
    [InlineData(Dungeon,           1,     60f,    6,      260)]     // × 60/30, then + 3 × 10 %
    [InlineData(Dungeon,           1,     0f,     9,      110)]     // one counts as missing from the start
    [InlineData(MaterialDungeon,   1,     30f,    9,      495)]     // × 30/20 × 3, then + 10 %
    [InlineData(eGameType.Stage,   500,   60f,    9,      200)]
    [InlineData(eGameType.Stage,   499,   60f,    9,      100)]
    [InlineData(eGameType.Stage,   1,     299f,   9,      100)]
    [InlineData(eGameType.Stage,   1,     301f,   9,      1003)]    // nobody falls: × 301/30
    [InlineData(eGameType.Training, 1,   301f,   9,      100)]
    [InlineData(PvP,               1,     39f,    9,      100)]
    [InlineData(PvP,               1,     45f,    9,      150)]
    [InlineData(ResourcesIslandVSCom, 1,  45f,    9,      248)]     // × 1.5 = 150, + 10 % = 165, × 1.5 = 247.5
    public void Hits_of_the_enemy_grow_the_longer_a_battle_lasts(eGameType type, int stage, float seconds, int allies, long becomes)
    {
        using var field = new Field(type, stage);
        Unit attacker = field.Monster(eUnitTeam.Enemy), target = field.Monster(eUnitTeam.Ally);
        for (int i = 1; i < allies; i++)
            field.Monster(eUnitTeam.Ally);
        field.Wait(seconds);
        field.Chance.QueueValues(0.9f, 0.9f, 0.9f);
        Hit(target, attacker, 100);
        Assert.InRange(LastText, becomes, becomes + becomes / 100);    // the clock has gone on by a step
    }

    [Fact]
    public void A_last_blow_counts_twice_only_below_its_threshold()
    {
        using var field = new Field();
        Unit attacker = field.Monster(eUnitTeam.Enemy), target = field.Monster(eUnitTeam.Ally, health: 1000);
        target.SetHP(300);
        Hit(target, attacker, 10, effect: LastHit, value: 0.3f);
        Assert.Equal(290, target.GetCurHP());
        Hit(target, attacker, 10, effect: LastHit, value: 0.3f);
        Assert.Equal(270, target.GetCurHP());
    }

    [Fact]
    public void A_share_of_the_health_comes_on_top_and_is_told()
    {
        using var field = new Field();
        Unit attacker = field.Monster(eUnitTeam.Enemy), target = field.Monster(eUnitTeam.Ally, health: 500);
        Hit(target, attacker, 500, ofHealth: 0.1f);
        Assert.Equal((0, 550), (target.GetCurHP(), LastText));
        Hit(attacker, target, 100);
        Assert.Equal(attacker.GetMaxHP(), attacker.GetCurHP());    // the dead don't strike
    }

    [Fact]
    public void Spikes_throw_a_part_back_and_a_thief_heals()
    {
        using var field = new Field();
        Unit attacker = field.Monster(eUnitTeam.Enemy, health: 1000), target = field.Monster(eUnitTeam.Ally, health: 1000);
        target.AddBullet(new BulletInfo { skillEffectType = DamageReflect, skillEffectValue = 0.2f });
        Hit(target, attacker, 125);    // the spikes also soften it: 125 − 25 = 100
        Assert.Equal((900, 980, 80), (target.GetCurHP(), attacker.GetCurHP(), LastText));

        Hit(attacker, target, 480);
        Hit(target, attacker, 100, MagicDamage, HPSteel, 0.05f);    // 80 of 100 pass the spikes' aura, 4 come back
        Assert.Equal((820, 504), (target.GetCurHP(), attacker.GetCurHP()));
        Hit(target, attacker, 5000, MagicDamage, HPSteel, 0.1f);    // the last blow as well: a tenth of 820
        Assert.Equal((0, 586), (target.GetCurHP(), attacker.GetCurHP()));
    }

    /// <summary>However strong the blow, and however often it falls.</summary>
    [Fact]
    public void A_dummy_shows_the_whole_blow_and_is_never_empty()
    {
        using var field = new Field(eGameType.Training);
        Unit attacker = field.Monster(eUnitTeam.Ally), dummy = field.Monster(eUnitTeam.Enemy, eUnitID.Dummy, health: 1000);
        foreach (long damage in new[] { 400, 700, 5000, 5000 })
        {
            Hit(dummy, attacker, damage);
            Assert.Equal(damage, LastText);
            Assert.True(dummy.IsAlive());
        }
    }

    /// <summary>A hero's own armour counts a fifth; the attacker's gear takes a share of what counts.</summary>
    [Fact]
    public void Gear_against_armour_belongs_to_the_attacker()
    {
        using var field = new Field(Dungeon);
        Unit monster = field.Monster(eUnitTeam.Enemy, defence: 1000), hero = field.Hero(eUnitID.Lord, level: 50);
        hero.SetHP(1_000_000);
        long armour = hero.GetStatLongValue(eStatType.Defence);
        field.Chance.QueueValues(0.9f, 0.9f, 0.9f);
        Hit(hero, monster, 10_000);
        Assert.InRange(LastText, 18_000 - armour / 5 - 1, 18_000 - armour / 5 + 1);    // eight heroes are missing: 80 % more

        ItemInfo sword = ItemData.Instance.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.Weapon)!;
        (sword.itemSpecialAbility, sword.randomSeed2) = (eItemSpecialAbility.IgnoreTargetArmor, 50);
        hero.characterInfo!.GetCharacterItemList()[(int)eEquipSlotType.Weapon] = sword;
        hero.SetHP(1_000_000);
        field.Chance.QueueValues(0.9f, 0.9f, 0.9f);
        Hit(monster, hero, 2000);
        Assert.Equal(1500, LastText);
    }

    /// <summary>Half of what counts: all of a monster's, a fifth of a hero's.</summary>
    [Theory]
    [InlineData(false, 1f, 1f)]
    [InlineData(false, 0.5f, 0.5f)]
    [InlineData(true, 1f, 0.2f)]
    [InlineData(true, 0.5f, 0.1f)]
    public void A_blow_that_cleaves_armour_meets_half_of_it(bool isHero, float ignored, float share)
    {
        using var field = new Field();
        Unit attacker = field.Monster(eUnitTeam.Enemy), target = isHero ? field.Hero(eUnitID.Lord, level: 50) : field.Monster(eUnitTeam.Ally, defence: 1000);
        target.SetHP(1_000_000);
        long armour = target.GetStatLongValue(eStatType.Defence);
        field.Chance.QueueValues(0.9f, 0.9f, 0.9f);
        Hit(target, attacker, 10_000, armour: ignored);
        Assert.InRange(LastText, 10_000 - armour * share - 1, 10_000 - armour * share + 1);
    }

    /// <summary>"With 100 defence, an attack of 150 deals 130 damage": so much of a hero's armour counts, and a critical hit adds its 200 %.</summary>
    [Fact]
    public void Stats_are_explained_as_hits_count()
    {
        using var field = new Field();
        Unit monster = field.Monster(eUnitTeam.Enemy, defence: 50), hero = field.Hero(eUnitID.Lord, level: 50);
        (long attack, long armour, long lost) = Example(eStatType.Attack);
        Assert.Equal(50, armour);
        Hit(monster, hero, attack);
        Assert.Equal(lost, LastText);

        hero.SetHP(1_000_000);
        foreach (var (stat, type) in new[] { (eStatType.Defence, PhysicsDamage), (eStatType.MagicDefence, MagicDamage) })
        {
            (armour, attack, lost) = Example(stat);
            float scale = hero.GetStatLongValue(stat) / (float)armour;
            Hit(hero, monster, (long)(attack * scale), type);
            Assert.InRange(LastText, lost * scale - 2f, lost * scale + 2f);
        }

        (long critical, attack, lost) = Example(eStatType.CriticalDamage);
        Assert.Equal($"{critical}%", StatData.Instance.GetStatString(eStatType.CriticalDamage, monster, applyColor: false));
        monster.SetStatFloatValue(eStatType.Critical, 170f);
        Unit target = field.Monster(eUnitTeam.Ally);
        Hit(target, monster, attack);
        Assert.Equal(lost, LastText);

        static (long, long, long) Example(eStatType stat) =>
            Regex.Matches(Util.GetStatDescription(stat).Split("\r\n\r\n")[1], @"\d+").Select(number => long.Parse(number.Value)).ToArray() is [var a, var b, var c]
                ? (a, b, c) : default;
    }

    /// <summary>Gear says "chance to recover 5 % HP": of whoever wears it, however much the other one has.</summary>
    [Theory]
    [InlineData(eItemSpecialAbility.HPRecoveryWhenDamaged)]
    [InlineData(eItemSpecialAbility.HPRecoveryWhenAttack)]
    public void Gear_that_heals_gives_back_a_share_of_the_wearers_health(eItemSpecialAbility ability)
    {
        using var field = new Field();
        Unit monster = field.Monster(eUnitTeam.Enemy, health: 50_000_000), hero = field.Hero(eUnitID.Lord, level: 50);
        ItemInfo sword = ItemData.Instance.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.Weapon)!;
        (sword.itemSpecialAbility, sword.randomSeed2) = (ability, 100);
        hero.characterInfo!.GetCharacterItemList()[(int)eEquipSlotType.Weapon] = sword;
        hero.SetHP(hero.GetMaxHP() / 2);
        if (ability == eItemSpecialAbility.HPRecoveryWhenAttack)
            Hit(monster, hero, 500_000_000);    // also with the last blow
        else
            Hit(hero, monster, 1);
        Assert.InRange(hero.GetCurHP() - hero.GetMaxHP() / 2, hero.GetMaxHP() / 20 - 2, hero.GetMaxHP() / 20 + 1);
    }

    [Fact]
    public void Armour_above_a_pure_hit_leaves_the_unit_whole()
    {
        using var field = new Field();
        Unit attacker = field.Monster(eUnitTeam.Enemy), target = field.Monster(eUnitTeam.Ally, defence: 300);
        target.SetPureDamage(attacker, MagicDamage, 200);
        Assert.True(target.IsMaxHp());
        Assert.Empty(CombatTextManager.Instance.list);
        target.SetPureDamage(attacker, MagicDamage, 500);
        target.SetPureDamage2(attacker, MagicDamage, 500);
        Assert.Equal(700, target.GetMaxHP() - target.GetCurHP());
    }

    /// <summary>The bow's artifact helps archers, whoever they shoot at.</summary>
    [Fact]
    public void Artifacts_help_the_attackers_of_their_job()
    {
        using var field = new Field();
        UserArtifactData artifacts = DataManager.Instance.userData.userArtifactData;
        UserArtifactInfo bow = artifacts.GetUnPurchasedArtifactList().Find(artifact => artifact.artifactType == eArtifactType.AncientBow)!;
        (bow.purchased, bow.allocated, bow.level) = (true, true, 10);
        float more = artifacts.GetAbilityValue(eArtifactAbilityType.RangeAttackIncrease);
        Assert.True(more > 0f);
        Unit archer = field.Monster(eUnitTeam.Ally, eUnitID.Archer),
            mage = field.Monster(eUnitTeam.Ally, eUnitID.Goldmage), target = field.Monster(eUnitTeam.Enemy);
        Hit(target, archer, 1000);
        Assert.Equal(Util.ToLong(1000 + 1000 * more), LastText);
        Hit(target, mage, 1000);
        Assert.Equal(1000, LastText);
    }

    [Fact]
    public void Heals_are_weakened_and_stop_at_full_health()
    {
        using var field = new Field();
        Unit healer = field.Monster(eUnitTeam.Ally), target = field.Monster(eUnitTeam.Ally, health: 1000);
        target.SetHP(500);
        target.AddBullet(new BulletInfo { skillEffectType = HealEffectRateReduce, skillEffectValue = 50f });
        Hit(target, healer, 400, Heal);
        Assert.Equal(700, target.GetCurHP());
        Hit(target, healer, 4000, Heal);
        Assert.Equal((1000, 2000), (target.GetCurHP(), LastText));
        target.SetHP(0);
        target.ProcessDie(doReward: false);
        Hit(target, healer, 400, Heal);
        Assert.Equal(0, target.GetCurHP());
    }

    [Fact]
    public void A_level_gained_in_battle_raises_the_health_at_once()
    {
        using var field = new Field();
        Unit knight = field.Hero(eUnitID.GrandKnight);
        knight.SetHP(knight.GetMaxHP() - 1);
        knight.characterInfo!.DoLevelUp(100);
        long stamina = knight.GetStatLongValue(eStatType.Stamina);
        Assert.Equal((stamina, stamina - 1), (knight.GetMaxHP(), knight.GetCurHP()));
    }
}
