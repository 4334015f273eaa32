using System.Text.RegularExpressions;
using static Vellicor.Game.eSkillEffectType;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Skills of level 1, cast by a unit with an attack of 100.</summary>
public class SkillCastTests
{
    /// <summary>The target, one that stands near it, and one far behind it.</summary>
    static readonly eUnitPosition[] places = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.H];

    [Theory]
    //          skill                 target near  behind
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
    [InlineData(MagicArrow,           100,   0,    100)]    // flies on through the target
    [InlineData(FireHorse,            100,   0,    100)]
    [InlineData(WaterHorse,           100,   0,    100)]
    [InlineData(RapidShot,            400,   0,    0)]      // five arrows of 80
    [InlineData(MultiShot,            30,    30,   0)]      // two arrows of 100 × 0.5 × 0.6
    [InlineData(MultiPoisonMissile,   100,   100,  100)]
    [InlineData(Meteo,                50,    50,   0)]      // half for all in its range
    public void Attacks_reach_whom_they_should_as_their_texts_tell(eSkillID id, long target, long near, long behind)
    {
        using var field = new Field();
        Unit caster = field.Monster(eUnitTeam.Ally);
        Unit[] enemies = [.. places.Select(place => field.Monster(eUnitTeam.Enemy, place: place))];
        var skill = new SkillData(new UserCharacterInfo { unitID = eUnitID.Lord }, id, skillIndex: 0);
        Cast(field, skill, caster, seconds: 6f);
        // Some strike anybody: here the target or its neighbour.
        long[] lost = [.. enemies.Select(enemy => enemy.GetMaxHP() - enemy.GetCurHP())];
        Assert.Equal([target, near, behind], [.. lost[..2].OrderDescending(), lost[2]]);

        string text = skill.GetSkillDescription();
        Assert.Contains($"공격력의 {target}%", text);
        Assert.Equal(near > 0 && near < target ? $"{near}.0%" : "", Regex.Match(text, @"반경 내 데미지: 데미지의 (\S+)").Groups[1].Value);
    }

    /// <summary>What seeks its targets at random finds others in other battles. One enemy more than any skill reaches.</summary>
    [Fact]
    public void Texts_tell_what_strikes_at_random()
    {
        foreach (eSkillID id in SkillTable.Basics.Where(row => row.Name.Length > 0).Select(row => row.Skill))
        {
            string text = "";
            IEnumerable<string> battles = Enumerable.Range(1, 4).Select(seed =>
            {
                using var field = new Field(seed: (ulong)seed);
                Unit caster = field.Monster(eUnitTeam.Ally);
                Unit[] enemies = [.. Enumerable.Range(0, 10).Select(i => field.Monster(eUnitTeam.Enemy, place: (eUnitPosition)(i % 9 + 1)))];
                var skill = new SkillData(new UserCharacterInfo { unitID = eUnitID.Lord }, id, skillIndex: 0);
                text = skill.GetTargetingTypeString();
                Cast(field, skill, caster, seconds: 1f);
                return string.Concat(enemies.Select(enemy => enemy.GetCurHP() < enemy.GetMaxHP() || Enum.GetValues<eSkillEffectType>().Any(enemy.IsExistEffect) ? 'x' : '-'));
            });
            Assert.True(battles.Distinct().Count() > 1 == text.Contains("랜덤"), $"{id}: {text}");
        }
    }

    [Theory]
    [InlineData(ThundClap,          Stun,                     3, 2)]    // the target and who stands near it
    [InlineData(ShieldHit,          Stun,                     3, 1)]
    [InlineData(Sleep,              Stun,                     3, 3)]
    [InlineData(Blind,              AttackDamageReduce,       3, 3)]
    [InlineData(CryOfFear,          DefenceAndCoolTimeReduce, 3, 3)]
    [InlineData(PhysicsShield,      InvinciblePhysics,        2, 2)]
    [InlineData(GodShield,          InvincibleAll,            2, 1)]
    [InlineData(ShoutOfBattleField, AttackAndDefenceIncrease, 2, 2)]
    [InlineData(eSkillID.RageOfBlood, eSkillEffectType.RageOfBlood, 2, 1)]
    public void Boons_and_debuffs_lie_on_whom_they_should(eSkillID skill, eSkillEffectType effect, int team, int count)
    {
        using var field = new Field();
        Unit caster = field.Monster(eUnitTeam.Ally);
        field.Monster(eUnitTeam.Ally, place: eUnitPosition.A);
        foreach (eUnitPosition place in places)
            field.Monster(eUnitTeam.Enemy, place: place);
        Cast(field, skill, caster, seconds: 0.3f);
        IEnumerable<Unit> bearers = field.Units.GetUnitList().Where(unit => unit.IsExistEffect(effect));
        Assert.Equal(count, bearers.Count());
        Assert.All(bearers, unit => Assert.Equal(team == 2, unit.IsAlly()));
    }

    [Theory]
    [InlineData(BigFireBall)]
    [InlineData(Meteo)]
    [InlineData(BlackHole)]
    [InlineData(DeathExplosion)]
    public void What_bursts_is_heard(eSkillID skill)
    {
        using var field = new Field();
        var ears = new SoundTests.Ears();
        field.Play.World.SetService<ISounds>(ears);
        SoundManager.Instance.Init();
        Unit caster = field.Monster(eUnitTeam.Ally);
        field.Monster(eUnitTeam.Enemy);
        Cast(field, skill, caster, seconds: 6f);
        Assert.Single(ears.Heard, sound => sound.Name == "explosion");
    }

    [Fact]
    public void A_text_tells_the_cool_down_of_the_battle_before_it_begins()
    {
        using var field = new Field();
        UserCharacterInfo mage = DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.Archmagef)!;
        mage.statLevel[(int)eStatType.Cooltime] = 200;    // a fifth, on top of the hero's own
        SkillData skill = mage.GetSkillList()[0];
        skill.coolTime = 100f;
        float told = skill.GetJustCoolTime();
        Assert.InRange(told, 75f, 80f);
        field.Hero(eUnitID.Archmagef);
        Assert.Equal(skill.GetCoolTime(), told, 0.001f);
    }

    [Fact]
    public void The_holy_shield_is_as_strong_as_its_text_tells()
    {
        using var field = new Field();
        Unit healer = field.Monster(eUnitTeam.Ally), enemy = field.Monster(eUnitTeam.Enemy);
        var skill = new SkillData(new UserCharacterInfo { unitID = eUnitID.Whitecleric }, HolyDefense, skillIndex: 0) { level = 300 };
        Cast(field, skill, healer, seconds: 0.3f);
        healer.SetDamage(enemy, eDamageType.PhysicsDamage, 1000);
        Assert.Equal(700, healer.GetMaxHP() - healer.GetCurHP());
        Assert.Contains("30.0%", skill.GetSkillDescription());
        Assert.DoesNotContain("80%", skill.GetSkillDescription());
    }

    /// <summary>A cloud takes shares of health, which say nothing of the hero's strength.</summary>
    [Fact]
    public void The_damage_meter_counts_blows_and_no_poison()
    {
        using var field = new Field();
        Unit assassin = field.Hero(eUnitID.OrcAssassin), enemy = field.Monster(eUnitTeam.Enemy);
        DPSManager.Instance.AddHero(eMeter.Stage, assassin.characterInfo!);
        Cast(field, eSkillID.PoisonCloud, assassin, seconds: 4f);
        long poisoned = enemy.GetCurHP();
        Assert.NotEqual(enemy.GetMaxHP(), poisoned);
        enemy.SetDamage(assassin, eDamageType.MagicDamage, 100);
        Assert.Equal((poisoned - 100, 100), (enemy.GetCurHP(), DPSManager.Instance.GetTotal(eMeter.Stage).magicDamage));
    }

    [Theory]
    [InlineData(0f, 10f)]
    [InlineData(30f, 7f)]
    public void Resistance_shortens_debuffs(float resistance, float seconds)
    {
        using var field = new Field();
        Unit unit = field.Monster(eUnitTeam.Enemy);
        unit.SetStatFloatValue(eStatType.Resist, resistance);
        Assert.Equal(seconds, unit.GetDebuffDuration(10f, isStun: false), 0.001f);
    }

    /// <summary>Once, however the stun gets there.</summary>
    [Theory]
    [InlineData(ThundClap)]
    [InlineData(Meteo)]
    [InlineData(FireHorse)]
    [InlineData(ShieldHit)]
    [InlineData(BlackHole)]
    [InlineData(Sleep)]
    public void Half_the_resistance_means_half_the_stun(eSkillID skill)
    {
        Assert.Equal(0.5f, Stun(resistance: 50f) / Stun(resistance: 0f), 0.01f);

        float Stun(float resistance)
        {
            using var field = new Field();
            Unit caster = field.Monster(eUnitTeam.Ally), enemy = field.Monster(eUnitTeam.Enemy);
            enemy.SetStatFloatValue(eStatType.Resist, resistance);
            Cast(field, skill, caster, seconds: 0f);
            field.Play.StepUntil(() => enemy.IsExistEffect(eSkillEffectType.Stun), seconds: 6f);
            return BulletManager.Instance.GetBulletList().First(bullet => bullet.bi.target == enemy && bullet.bi.skillEffectType == eSkillEffectType.Stun).bi.finishTime;
        }
    }

    [Fact]
    public void Heals_go_to_the_weakest_and_a_cleansing_takes_one_debuff_off()
    {
        using var field = new Field();
        Unit caster = field.Monster(eUnitTeam.Ally), hurt = field.Monster(eUnitTeam.Ally, place: eUnitPosition.A);
        field.Monster(eUnitTeam.Enemy);
        hurt.SetHP(5000);
        Cast(field, MinorHeal, caster, seconds: 0.3f);
        Assert.Equal(5050, hurt.GetCurHP());
        Cast(field, eSkillID.DotHeal, caster, seconds: 2f);    // 10 % in three parts, a battle second apart
        Assert.InRange(hurt.GetCurHP(), 6049, 6051);

        Unit enemy = field.Units.GetEnemyList()[0];
        Cast(field, CryOfFear, enemy, seconds: 0.3f);
        Assert.True(hurt.IsExistEffect(DefenceAndCoolTimeReduce) && caster.IsExistEffect(DefenceAndCoolTimeReduce));
        hurt.RemoveDebuff();
        Assert.False(hurt.IsExistEffect(DefenceAndCoolTimeReduce));
        Assert.True(caster.IsExistEffect(DefenceAndCoolTimeReduce));
    }

    /// <summary>Both sides stand still, so that only the skill counts.</summary>
    static void Cast(Field field, eSkillID skill, Unit caster, float seconds) => Cast(field, new SkillData(skill, caster, 0), caster, seconds);

    static void Cast(Field field, SkillData skill, Unit caster, float seconds)
    {
        field.Play.StepUntil(field.Units.IsAllReadyToBattle, seconds: 2f);
        caster.readyToBattle = false;
        skill.SetAndUseSkill(caster);
        field.Play.Step(seconds);
        caster.readyToBattle = true;
    }
}
