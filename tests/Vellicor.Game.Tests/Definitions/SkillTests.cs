using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests;

public class SkillTests
{
    [Fact]
    public void The_tables_follow_the_ids()
    {
        eSkillID[] ids = Enum.GetValues<eSkillID>();
        Assert.Equal(ids, SkillTable.Basics.Select(row => row.Skill));
        Assert.Equal(ids, SkillTable.Damages.Select(row => row.Skill));
        Assert.Equal(ids, SkillTable.Effects.Select(row => row.Skill));
        Assert.Equal(ids, SkillTable.Growths.Select(row => row.Skill));
    }

    [Theory]
    [InlineData(1, MultiShot, "ActiveStand Multishot 22 2 0 | PhysicsDamage 1 0.01 0.8 3 0 0 4 | None 0 0 | None 0 | None Enemy NearestEnemy | DamageIncrease 0, TargetCountIncrease 9")]
    [InlineData(7, MultiShot, "ActiveStand Multishot 22 2 0 | PhysicsDamage 0.5 0.01 0.6 2 0 0 4 | None 0 0 | None 0 | None Enemy NearestEnemy | DamageIncrease 0, TargetCountIncrease 6")]
    [InlineData(7, GodShield, "Buff Divine Aura 01 88 4.5 500 | None 1 0.005 1 1 0 0 4 | InvincibleAll 0 0 | None 0 | Buff Ally MinHPRatioAlly | TargetCountIncrease 6, SkillDurationTimeIncrease 10")]
    [InlineData(7, Meteo, "ActiveStand s_039 45 2 0 | MagicDamage 1 0.02 1 1 1.5 0.5 0 | Stun 2 0 | None 0 | None Enemy RandomEnemy | DamageIncrease 0, StunDurationTimeIncrease 5")]
    [InlineData(7, Blind, "Debuff 0043_purpledebuff_64 36 3 500 | None 1 0.005 1 3 0 0 3 | AttackDamageReduce 20 0 | ToughRateReduce 80 | Debuff Enemy RandomEnemy | SkillDurationTimeIncrease 10, AttackDamageReduce 80")]
    [InlineData(7, BloodArea, "ActiveDebuff icon_64x64_99 60 5 600 | MagicDamage 1 0.005 1 1 1 0 10 | BloodArea 1 0 | None 0 | Debuff None RandomEnemy | ")]
    public void Skills_are_whole(int mainServer, eSkillID id, string expected)
    {
        using World world = OnServer.Start(mainServer);
        SkillData skill = Skill(id);
        Assert.Equal(expected, string.Join(" | ",
            $"{skill.skillType} {skill.icon} {skill.coolTime} {skill.costFactor} {skill.limitLevel}",
            $"{skill.damageType} {skill.baseDamageFactor} {skill.damageFactorPerLevel} {skill.damageFactorPerHit} {skill.targetCount} {skill.affectRange} {skill.affectRangeDamageFactor} {skill.durationTime}",
            $"{skill.skillEffectType} {skill.skillEffectValue} {skill.skillEffectDurationTime}",
            $"{skill.skillEffectType2} {skill.skillEffectValue2}",
            $"{skill.buffType} {skill.targetType} {skill.targetingType}",
            string.Join(", ", skill.growthRules.Select(rule => $"{rule.increaseType} {rule.maxValue}"))));
    }

    [Theory]
    [InlineData(1, Blow, 101, 2f, 0f, 1, 0f)]           // 1 + 100 x 0.01
    [InlineData(7, Blow, 101, 1.5f, 0f, 1, 0f)]         // half as fast
    [InlineData(7, Clean, 99, 1f, 10f, 3, 0.0825f)]     // one target more every 100 of 600 levels
    [InlineData(7, Clean, 100, 1f, 10f, 4, 0.0833f)]    // (0.1 + 99 / 600 x 49.9) %: the table's value stands as it is
    [InlineData(7, MinorHeal, 250, 0.6245f, 1f, 3, 0f)] // without a limit, also every 100 levels
    [InlineData(7, Gigantic, 251, 1f, 8f, 1, 0.55f)]    // half way from 30 to 80 %
    [InlineData(7, GodShield, 500, 1f, 10f, 6, 0f)]     // 4 + 499 x 0.0121 ends at 10
    [InlineData(7, BloodLust, 1, 1f, 6f, 3, 0.2f)]
    [InlineData(7, HPSteel, 101, 1.5f, 0f, 1, 0.15f)]   // 5 % + 100 x 0.1 %
    [InlineData(7, HPSteel, 501, 3.5f, 0f, 1, 0.4f)]    // at most 40 %
    [InlineData(7, Extermination, 1001, 6f, 0f, 1, 0.13f)] // 3 % + 1000 x 0.01 %
    [InlineData(7, Extermination, 3001, 16f, 0f, 1, 0.2f)] // at most 20 %
    public void Levels_strengthen_a_skill(int mainServer, eSkillID id, int level, float damage, float seconds, int targets, float effect)
    {
        using World world = OnServer.Start(mainServer);
        SkillData skill = Skill(id, level);
        Assert.Equal(damage, skill.GetDamageFactor(), 0.0001f);
        Assert.Equal(seconds, skill.GetDurationTime(), 0.0001f);
        Assert.Equal(targets, skill.GetTargetCount());
        Assert.Equal(effect, skill.GetSkillEffectValue(), 0.0001f);
    }

    [Fact]
    public void Gold_is_summed_over_the_right_levels()
    {
        using World world = OnServer.Start(mainServer: 7);
        SkillData skill = Skill(Blow, level: 5);
        // Levels 1 to 7 cost 158, 447, 822, 1265, 1768, 2324 and 2928.
        Assert.Equal((2324 + 2928, 447 + 822 + 1265 + 1768, 158 + 447 + 822 + 1265, 1768 + 2324),
            (skill.GetLevelUpCost(2), skill.GetRefundAmount(0), skill.GetTotalCost(), skill.GetTotalCost(2)));
        Assert.Equal((0, 0), (Skill(Blow).GetRefundAmount(0), Skill(Blow).GetTotalCost()));
        Assert.Equal(712, Skill(GodShield).GetCost(1));    // 4.5 times as expensive: 4.5 x 158.1
        OnServer.Choose(mainServer: 1);
        Assert.Equal(796, skill.GetCost(10));
    }

    [Fact]
    public void Some_skills_have_a_highest_level()
    {
        using World world = OnServer.Start(mainServer: 7);
        SkillData skill = Skill(Gigantic, level: 495);
        Assert.Equal((true, false, true), (skill.CanLevelUp(5), skill.CanLevelUp(6), Skill(Blow, level: 495).CanLevelUp(6)));
        skill.IncreaseLevel(6);
        Assert.Equal(495, skill.level);
        skill.IncreaseLevel(5);
        Assert.Equal(500, skill.level);

        // The skills of monsters have such a limit, too, and no skill of theirs gets beyond level 600.
        SkillData[] skillsOfMonster = [Skill(Gigantic), Skill(SpikyAura), Skill(Blow)];
        foreach (SkillData skillOfMonster in skillsOfMonster)
            skillOfMonster.SetLevel(650);
        Assert.Equal([500, 650, 600], skillsOfMonster.Select(skillOfMonster => skillOfMonster.level));
    }

    [Fact]
    public void A_skill_describes_itself()
    {
        using World world = OnServer.Start(mainServer: 7);
        Assert.Equal(
            """
            스킬 종류: 액티브
            레벨: 1
            쿨타임: 12초
            타겟: 적 1인
            타겟팅: 가까운 적
            데미지: 공격력의 100%
            데미지 종류: 물리 데미지
            최대 레벨: 무제한

            레벨업 시
            - 데미지 증가(+0.5%)

            """.ReplaceLineEndings("\r\n"), Skill(Blow).GetSkillDescription());
        Assert.Equal(
            """
            스킬 종류: 액티브
            레벨: 1
            쿨타임: 16초
            타겟: 적 1인
            타겟팅: 랜덤 타겟
            데미지: 주문력의 100%
            데미지 종류: 마법 데미지
            최대 레벨: 무제한
            데미지 반경: 타겟 반경 1m
            반경 내 데미지: 데미지의 20%
            추가 효과
                - 적 공격 속도 70% 감소
                - 지속 시간: 3초
            """.ReplaceLineEndings("\r\n"), Skill(IceExplosion, hero: eUnitID.Greatmagef).GetToolTipSkillDescription());
    }

    [Theory]
    [InlineData(DotHeal, " 3초에 걸쳐 ")]    // Numbers that are the same at each level have no needless decimal.
    [InlineData(RageOfBlood, " 데미지의 10%")]
    [InlineData(ShoutOfBattleField, " 50% 감소")]
    [InlineData(GodShield, "타겟팅: 생명력 비율이 낮은 아군")]
    [InlineData(Clean, "타겟팅: 앞줄 아군부터")]
    [InlineData(GodShield, "버프 효과")]
    [InlineData(LastHit, "스킬 효과")]
    [InlineData(MultiShot, "100레벨당 타겟 수 1 증가")]
    [InlineData(BloodLust, "100레벨당 타겟 수 1 증가")]    // six more targets in 600 levels
    public void A_description_says_whom_a_skill_helps_and_how(eSkillID id, string expectedPart)
    {
        using World world = OnServer.Start(mainServer: 20);
        Assert.Contains(expectedPart, Skill(id).GetSkillDescription(), StringComparison.Ordinal);
    }

    /// <summary>This stands in the skill's row, beside the price of the next level.</summary>
    [Theory]
    [InlineData(Blow,        1,   "데미지 증가(+0.5%)")]
    [InlineData(RageOfBlood, 1,   "지속 시간 증가(+0.01초)")]
    [InlineData(Gigantic,    1,   "데미지 감소(+0.1%)")]             // from 30 to 80 % in 500 levels
    [InlineData(Sleep,       400, "125레벨당 타겟 수 1 증가")]    // The stun can't last longer at this level.
    public void A_skill_says_by_how_much_the_next_level_raises_it(eSkillID id, int level, string expectedGain)
    {
        using World world = OnServer.Start(mainServer: 20);
        Assert.Equal(expectedGain, Skill(id, level).GetGrowthOfNextLevel());
    }

    /// <summary>The player pays for each level, so he must see what it brings. Only the holy shield grows in large steps: its levels add targets.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void Each_level_changes_a_number_of_the_description(int mainServer)
    {
        const int levels = 5;
        using World world = OnServer.Start(mainServer);
        IEnumerable<SkillData> skills = new UserData().heroData.GetHeroList().DistinctBy(hero => hero.GetJob()).SelectMany(hero => hero.GetAllSkills());
        IEnumerable<eSkillID> skillsWithoutChange = skills
            .Where(skill => Enumerable.Range(1, levels).Select(level => DescribeWithoutLevel(skill, level)).Distinct().Count() < levels)
            .Select(skill => skill.skillID);
        Assert.Equal([HolyDefense], skillsWithoutChange);
    }

    static string DescribeWithoutLevel(SkillData skill, int level)
    {
        skill.level = level;
        return skill.GetSkillDescription().Replace(skill.GetLevelString(), "", StringComparison.Ordinal);
    }

    static SkillData Skill(eSkillID id, int level = 1, eUnitID hero = eUnitID.HeroKnightStart + 1) =>
        new(new Hero { unitID = hero }, id, skillIndex: 0) { level = level };
}
