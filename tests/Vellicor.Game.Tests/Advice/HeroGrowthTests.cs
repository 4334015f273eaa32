using static Vellicor.Game.Tests.GearSetup;

namespace Vellicor.Game.Tests;

/// <summary>When red dots lead to making a hero himself stronger. The knight and the lord are the party, and have all stars.</summary>
public sealed class HeroGrowthTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    public HeroGrowthTests()
    {
        SetParty(Knight, Lord);
        foreach (Hero hero in (Hero[])[Knight, Lord])
            hero.grade = Hero.GetMaxHeroGrade();
    }

    public void Dispose() => play.Dispose();

    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
    static Hero Lord => DataManager.Instance.userData.heroData.GetHero(eUnitID.Lord)!;

    /// <summary>The knight and the lord are the party, which grows evenly.</summary>
    [Theory]
    //          knight  lord  points for heroes  has red dot
    [InlineData(0,      5,    1,                 true)]
    [InlineData(0,      5,    0,                 false)]
    [InlineData(5,      0,    1,                 false)]    // It is the lord's turn.
    [InlineData(0,      0,    1,                 false)]    // Both are next, so there must be points for both.
    [InlineData(0,      0,    2,                 true)]
    [InlineData(3000,   3000, 2,                 false)]    // Ten enhancements are next to nothing for a hero who has come far.
    public void The_knight_has_a_red_dot_when_he_has_been_enhanced_least_and_the_rebirth_points_are_enough(
        int enhancementsOfKnight, int enhancementsOfLord, int heroesWhoCanBePaid, bool hasDot)
    {
        Knight.reinforceLevel = enhancementsOfKnight;
        Lord.reinforceLevel = enhancementsOfLord;

        Own(eAssetType.RebirthPoint, Knight.GetReinforcePrice(10) * heroesWhoCanBePaid);

        Assert.Equal(hasDot, Knight.IsReinforcingDue(10));
    }

    [Fact]
    public void Enough_rebirth_points_give_the_hero_a_red_dot_also_without_gold()
    {
        Own(eAssetType.Gold, 0);
        Own(eAssetType.RebirthPoint, 0);
        bool hadDot = Knight.IsGrowthDue;

        Own(eAssetType.RebirthPoint, 2 * Knight.GetReinforcePrice(10));

        Assert.False(hadDot);
        Assert.True(Knight.IsGrowthDue);
    }

    /// <summary>The skill has level 7, so that three levels are missing. Their price shall be no more than a twentieth of the player's gold.</summary>
    [Theory]
    //          the gold pays for them so many times  has red dot
    [InlineData(19,                                   false)]
    [InlineData(20,                                   true)]
    public void A_skill_has_a_red_dot_when_the_levels_up_to_the_next_tenth_one_are_cheap_for_the_player(int times, bool hasDot)
    {
        SkillData skill = Knight.GetSkillList()[0];
        skill.level = 7;

        Own(eAssetType.Gold, skill.GetLevelUpCost(3) * times);

        Assert.Equal(hasDot, skill.IsLevelUpDue);
        Assert.True(Knight.IsGrowthDue);    // His other skills have lower levels, and cost less.
    }

    /// <summary>The shield protects more heroes for a longer time with each level, up to level 700.</summary>
    [Theory]
    //          level  has red dot
    [InlineData(600,   true)]
    [InlineData(800,   false)]
    public void A_skill_is_only_raised_while_the_next_level_brings_something(int level, bool hasDot)
    {
        var shield = new SkillData(Knight, eSkillID.MagicShield, skillIndex: 0) { level = level };

        Own(eAssetType.Gold, long.MaxValue / 2);

        Assert.Equal(hasDot, shield.IsLevelUpDue);
    }

    [Theory]
    //          missing jewels  missing stars  has red dot
    [InlineData(0,              0,             true)]
    [InlineData(1,              0,             false)]
    [InlineData(0,              1,             false)]    // The stars come first.
    public void A_red_dot_leads_to_higher_base_stats_when_a_hero_has_all_stars_and_the_jewels_are_enough(int missingJewels, int missingStars, bool hasDot)
    {
        Hero hero = DataManager.Instance.userData.heroData.GetHeroList().MaxBy(hero => hero.GetMaxStatPrice())!;
        hero.grade = Hero.GetMaxHeroGrade() - missingStars;
        SetParty(hero);
        Own(eAssetType.Gold, 0);

        Own(eAssetType.Jewel, hero.GetMaxStatPrice() + ArtifactUI.JewelsSavedForBoots - missingJewels);

        Assert.Equal(hasDot, hero.IsMaxStatDue);
        Assert.Equal(hasDot, hero.IsGrowthDue);
    }

    /// <summary>The second star costs 20,000 gold, and the materials for it can be bought.</summary>
    [Theory]
    [InlineData(19_999, false)]
    [InlineData(60_000, true)]
    public void A_hero_gets_his_second_star_as_soon_as_it_can_be_paid(int gold, bool hasDot)
    {
        Knight.grade = 1;
        Own(eAssetType.Jewel, 100_000);

        Own(eAssetType.Gold, gold);

        Assert.Equal(hasDot, Knight.IsPromotionDue);
    }

    [Fact]
    public void A_hero_with_all_stars_isnt_proposed_for_a_promotion()
    {
        Own(eAssetType.Jewel, 100_000);
        Own(eAssetType.Gold, 1_000_000_000);

        Assert.False(Knight.IsPromotionDue);
    }

    [Fact]
    public void No_red_dot_leads_to_a_hero_outside_the_party()
    {
        Knight.grade = 1;
        Own(eAssetType.Gold, 1_000_000_000);
        Own(eAssetType.Jewel, 100_000);
        Own(eAssetType.RebirthPoint, 1_000_000);
        bool isGrowthProposedInParty = Knight.IsPromotionDue && Knight.IsReinforcingDue(10) && Knight.GetSkillList()[0].IsLevelUpDue;

        SetParty(Lord);

        Assert.True(isGrowthProposedInParty);
        Assert.False(Knight.IsPromotionDue);
        Assert.False(Knight.IsReinforcingDue(10));
        Assert.False(Knight.GetSkillList()[0].IsLevelUpDue);
        Assert.False(Knight.IsGrowthDue);
    }

    /// <summary>A balanced team has 18 attack for 82 endurance, and its strength is their sum.</summary>
    [Theory]
    //          attack  endurance  strength
    [InlineData(18f,    82f,       100f)]
    [InlineData(36f,    164f,      200f)]    // twice as much of both
    [InlineData(72f,    82f,       200f)]    // Without more endurance, that takes four times the attack.
    public void A_team_needs_both_attack_and_endurance(float attack, float endurance, float strength) =>
        Assert.Equal(strength, Strength.GetStrength(attack, endurance), tolerance: 0.01f);

    [Theory]
    [InlineData("PlateArmor S")]    // defence
    [InlineData("RingTanker S")]    // health and magic defence
    [InlineData("Sword S")]         // attack
    public void Each_piece_of_gear_makes_the_team_stronger(string piece)
    {
        long previousStrength = Strength.GetStrength([Knight, Lord], eUserInfoType.Normal);

        Knight.EquipItem(CreateGear(piece)[0]);

        Assert.True(Strength.GetStrength([Knight, Lord], eUserInfoType.Normal) > previousStrength);
    }
}
