using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests;

/// <summary>What skills do, how their levels strengthen them, and what these cost.</summary>
public sealed class SkillTests : IDisposable
{
    // Parts of descriptions. Like all of the game's texts, they are written in Korean and translated for the player.
    const string WeakestAllies = "생명력 비율이 낮은 아군", AlliesInFrontFirst = "앞줄 아군부터", NearestEnemies = "가까운 적", RandomEnemies = "랜덤 타겟";

    readonly World world = OnServer.Start(mainServer: 20);

    public void Dispose() => world.Dispose();

    [Fact]
    public void Each_table_has_a_row_for_every_skill_in_the_order_of_their_numbers()
    {
        eSkillID[] skills = Enum.GetValues<eSkillID>();

        Assert.Equal(skills, SkillTable.Basics.Select(row => row.Skill));
        Assert.Equal(skills, SkillTable.Damages.Select(row => row.Skill));
        Assert.Equal(skills, SkillTable.Effects.Select(row => row.Skill));
        Assert.Equal(skills, SkillTable.Growths.Select(row => row.Skill));
    }

    [Fact]
    public void Skills_of_heroes_help_allies_and_harm_enemies()
    {
        SkillData[] skills = GetSkillsOfHeroes();

        Assert.All(skills.Where(skill => skill.skillType == eSkillType.Buff), skill => Assert.NotEqual(eTargetType.Enemy, skill.targetType));
        Assert.All(skills.Where(skill => skill.skillType is eSkillType.Debuff or eSkillType.Active), skill => Assert.Equal(eTargetType.Enemy, skill.targetType));
    }

    /// <summary>Seconds that a skill needs, before the hero's gear shortens them.</summary>
    [Fact]
    public void Heroes_can_use_each_of_their_skills_again_after_some_seconds_and_at_most_two_minutes() =>
        Assert.All(GetSkillsOfHeroes(), skill => Assert.InRange(skill.coolTime, 5f, 120f));

    [Theory]
    //          server  targets  percent of the attack
    [InlineData(1,      3,       80f)]
    [InlineData(7,      2,       30f)]
    public void On_the_first_main_server_some_skills_are_stronger(int mainServer, int targets, float percent)
    {
        OnServer.Choose(mainServer);

        SkillData skill = CreateSkill(MultiShot);

        Assert.Equal(targets, skill.GetTargetCount());
        Assert.Equal(percent, 100f * skill.GetDamageFactor() * skill.damageFactorPerHit, tolerance: 0.1f);
    }

    /// <summary>In percent of the hero's attack, or of his spell power.</summary>
    [Theory]
    //          server  skill          level  percent
    [InlineData(20,     Blow,          1,     100f)]
    [InlineData(20,     Blow,          101,   150f)]
    [InlineData(1,      Blow,          101,   200f)]
    [InlineData(20,     HPSteel,       501,   350f)]
    [InlineData(20,     Extermination, 3001,  1600f)]
    public void Levels_raise_the_damage_of_a_skill_and_twice_as_fast_on_the_first_main_server(int mainServer, eSkillID id, int level, float percent)
    {
        OnServer.Choose(mainServer);

        Assert.Equal(percent, 100f * CreateSkill(id, level).GetDamageFactor(), tolerance: 0.1f);
    }

    [Theory]
    //          skill      level  targets
    [InlineData(Clean,     99,    3)]
    [InlineData(Clean,     100,   4)]
    [InlineData(MinorHeal, 1,     1)]
    [InlineData(MinorHeal, 250,   3)]
    public void Some_skills_get_another_target_every_100_levels(eSkillID id, int level, int targets) =>
        Assert.Equal(targets, CreateSkill(id, level).GetTargetCount());

    /// <summary>The strength of what a skill does besides its damage, in percent.</summary>
    [Theory]
    //          skill          level  percent
    [InlineData(HPSteel,       101,   15f)]    // 5 %, and 0.1 % with each further level
    [InlineData(HPSteel,       501,   40f)]    // the limit
    [InlineData(Extermination, 1001,  13f)]    // 3 %, and 0.01 % with each further level
    [InlineData(Extermination, 3001,  20f)]    // the limit
    [InlineData(Gigantic,      1,     30f)]    // 30 %, and 0.1 % with each further level
    [InlineData(Gigantic,      251,   55f)]
    [InlineData(BloodLust,     1,     20f)]
    [InlineData(Clean,         100,   8.3f)]
    public void Levels_raise_the_effect_of_a_skill_up_to_a_limit(eSkillID id, int level, float percent) =>
        Assert.Equal(percent, 100f * CreateSkill(id, level).GetSkillEffectValue(), tolerance: 0.05f);

    [Theory]
    //          level  seconds
    [InlineData(1,     4f)]
    [InlineData(251,   7f)]
    [InlineData(500,   10f)]
    public void Levels_let_the_shield_of_the_gods_last_longer(int level, float seconds) =>
        Assert.Equal(seconds, CreateSkill(GodShield, level).GetDurationTime(), tolerance: 0.05f);

    [Fact]
    public void Several_levels_of_a_skill_cost_as_much_as_one_after_the_other()
    {
        SkillData skill = CreateSkill(Blow, level: 5);

        Assert.Equal(skill.GetCost(6) + skill.GetCost(7), skill.GetLevelUpCost(2));
    }

    [Fact]
    public void The_reset_of_a_skill_returns_what_all_levels_above_the_first_have_cost()
    {
        SkillData skill = CreateSkill(Blow, level: 4);

        Assert.Equal(skill.GetCost(2) + skill.GetCost(3) + skill.GetCost(4), skill.GetRefundAmount(0));
        Assert.Equal(0, CreateSkill(Blow, level: 1).GetRefundAmount(0));
    }

    [Theory]
    //          server  skill      level  gold
    [InlineData(20,     Blow,      1,     158)]     // 5 × (10 × level) ^ 1.5
    [InlineData(20,     Blow,      10,    5000)]
    [InlineData(20,     GodShield, 1,     712)]     // 4.5 times as much
    [InlineData(1,      Blow,      10,    796)]     // 2 × (10 × level) ^ 1.3
    public void Each_level_of_a_skill_costs_more_and_levels_of_strong_skills_cost_most(int mainServer, eSkillID id, int level, long gold)
    {
        OnServer.Choose(mainServer);

        Assert.Equal(gold, CreateSkill(id).GetCost(level));
    }

    /// <summary>Only some skills have a highest level.</summary>
    [Fact]
    public void A_skill_with_500_levels_cant_be_raised_above_them()
    {
        SkillData skill = CreateSkill(Gigantic, level: 495);

        skill.IncreaseLevel(6);
        int levelAfterTooMany = skill.level;
        skill.IncreaseLevel(5);

        Assert.Equal(495, levelAfterTooMany);
        Assert.Equal(500, skill.level);
        Assert.False(skill.CanLevelUp(1));
        Assert.True(CreateSkill(Blow, level: 500).CanLevelUp(1));
    }

    [Theory]
    //          skill      highest level
    [InlineData(Gigantic,  500)]
    [InlineData(SpikyAura, 700)]
    [InlineData(Blow,      600)]    // has no limit for heroes
    public void The_skills_of_monsters_always_have_a_highest_level(eSkillID id, int highestLevel)
    {
        SkillData skill = CreateSkill(id);

        skill.SetLevel(1000);

        Assert.Equal(highestLevel, skill.level);
    }

    [Theory]
    //          skill         caster               numbers
    [InlineData(Blow,         eUnitID.GrandKnight, "12", "100%", "+0.5%")]                       // seconds, damage, gain with each level
    [InlineData(IceExplosion, eUnitID.Greatmagef,  "16", "100%", "+0.5%", "1m", "20%", "70%")]    // the same; radius, damage within it, slower attacks
    [InlineData(Blind,        eUnitID.Greatmagef,  "31", "20%", "80% ")]                         // seconds, less attack, less toughness
    [InlineData(BloodLust,    eUnitID.GrandKnight, "100")]                                       // levels for each further target
    public void The_description_of_a_skill_names_all_its_numbers(eSkillID id, eUnitID caster, params string[] numbers)
    {
        string description = CreateSkill(id, hero: caster).GetSkillDescription();

        Assert.All(numbers, number => Assert.Contains(number, description));
    }

    [Theory]
    [InlineData(GodShield,    WeakestAllies)]
    [InlineData(Clean,        AlliesInFrontFirst)]
    [InlineData(Blow,         NearestEnemies)]
    [InlineData(IceExplosion, RandomEnemies)]
    public void The_description_of_a_skill_says_whom_it_chooses(eSkillID id, string targets) =>
        Assert.Contains(Locale.Text(targets), CreateSkill(id).GetSkillDescription());

    [Theory]
    [InlineData(GodShield, HeroTexts.BuffsOfSkill)]
    [InlineData(LastHit,   HeroTexts.EffectsOfSkill)]
    public void In_the_description_of_a_skill_a_heading_says_whether_its_effects_are_buffs(eSkillID id, string heading) =>
        Assert.Contains(Locale.Text(heading), CreateSkill(id).GetSkillDescription());

    [Theory]
    //          skill               right   wrong
    [InlineData(DotHeal,            " 3",   " 3.0")]     // seconds
    [InlineData(RageOfBlood,        " 10%", " 10.0")]    // of the damage
    [InlineData(ShoutOfBattleField, " 50%", " 50.0")]    // less
    public void In_the_description_of_a_skill_numbers_that_are_the_same_at_each_level_have_no_decimals(eSkillID id, string number, string numberWithDecimals)
    {
        string description = CreateSkill(id).GetSkillDescription();

        Assert.Contains(number, description);
        Assert.DoesNotContain(numberWithDecimals, description);
    }

    /// <summary>The gain stands in the skill's row, beside the price of the next level.</summary>
    [Theory]
    //          skill        level  gain
    [InlineData(Blow,        1,     "+0.5%")]    // damage
    [InlineData(RageOfBlood, 1,     "+0.01")]    // seconds
    [InlineData(Gigantic,    1,     "+0.1%")]    // protection
    [InlineData(Sleep,       400,   "125")]      // levels for each further target
    public void A_skill_says_by_how_much_the_next_level_raises_it(eSkillID id, int level, string gain) =>
        Assert.Contains(gain, CreateSkill(id, level).GetGrowthOfNextLevel());

    /// <summary>The player pays for each level, so he must see what it brings. Only the holy shield grows in large steps: its levels add targets.</summary>
    [Theory]
    //          server
    [InlineData(1)]
    [InlineData(20)]
    public void Each_level_of_a_skill_changes_a_number_of_its_description(int mainServer)
    {
        OnServer.Choose(mainServer);

        IEnumerable<SkillData> skillsThatStayTheSame = GetSkillsOfHeroes().Where(skill => !HasOtherDescriptionAtEachLevel(skill));

        Assert.Equal([HolyDefense], skillsThatStayTheSame.Select(skill => skill.skillID));
    }

    static SkillData[] GetSkillsOfHeroes() =>
        [.. new UserData().heroData.GetHeroList().DistinctBy(hero => hero.GetJob()).SelectMany(hero => hero.GetAllSkills())];

    static bool HasOtherDescriptionAtEachLevel(SkillData skill)
    {
        int[] firstLevels = [1, 2, 3, 4, 5];
        return firstLevels.Select(level => DescribeWithoutLevel(skill, level)).Distinct().Count() == firstLevels.Length;
    }

    static string DescribeWithoutLevel(SkillData skill, int level)
    {
        skill.level = level;
        return skill.GetSkillDescription().Replace(skill.GetLevelString(), "", StringComparison.Ordinal);
    }

    static SkillData CreateSkill(eSkillID id, int level = 1, eUnitID hero = eUnitID.GrandKnight) =>
        new(new Hero { unitID = hero }, id, skillIndex: 0) { level = level };
}
