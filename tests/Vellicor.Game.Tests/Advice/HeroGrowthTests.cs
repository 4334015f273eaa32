using static Vellicor.Game.Tests.GearSetup;

namespace Vellicor.Game.Tests;

/// <summary>When marks lead to making a hero himself stronger. The knight and the lord are the party, and have all stars.</summary>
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

    /// <summary>The party grows evenly: the rebirth points must be enough for all heroes who have as few levels.</summary>
    /// <param name="prices">The player's rebirth points, as a multiple of the price.</param>
    [Theory]
    //          knight  lord  prices  due
    [InlineData(0,      0,    1,      false)]
    [InlineData(0,      0,    2,      true)]
    [InlineData(0,      5,    1,      true)]
    [InlineData(5,      0,    1,      false)]
    [InlineData(0,      5,    0,      false)]
    [InlineData(3000,   3000, 2,      false)]    // ten levels are next to nothing for a hero who has come far
    public void The_hero_with_the_fewest_levels_is_reinforced_first(int knightLevel, int lordLevel, int prices, bool isDue)
    {
        const int addedLevels = 10;
        Knight.reinforceLevel = knightLevel;
        Lord.reinforceLevel = lordLevel;
        SetAsset(eAssetType.RebirthPoint, Knight.GetReinforcePrice(addedLevels) * prices);
        SetAsset(eAssetType.Gold, 0);
        Assert.Equal(isDue, Knight.IsReinforcingDue(addedLevels));
        if (isDue)
            Assert.True(Knight.IsGrowthDue);
        SetParty(Lord);
        Assert.False(Knight.IsReinforcingDue(addedLevels));
    }

    /// <summary>The skill has level 7, so that three levels are missing.</summary>
    [Theory]
    [InlineData(19, false)]
    [InlineData(20, true)]
    public void A_skill_is_raised_to_the_next_tenth_level_when_that_takes_a_twentieth_of_the_gold(int prices, bool isDue)
    {
        SkillData skill = Knight.GetSkillList()[0];
        skill.IncreaseLevel(7 - skill.level);
        SetAsset(eAssetType.Gold, skill.GetLevelUpCost(3) * prices);
        Assert.Equal(isDue, skill.IsLevelUpDue);
        Assert.True(Knight.IsGrowthDue);    // Other skills, with lower levels, cost less.
        SetParty(Lord);
        Assert.False(skill.IsLevelUpDue);
    }

    /// <summary>Some jewels are saved for an artifact.</summary>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void Base_stats_are_raised_when_a_hero_has_all_stars_and_the_jewels_are_enough(int remainingJewels, bool isDue)
    {
        Hero cheapHero = DataManager.Instance.userData.heroData.GetHeroList().MaxBy(hero => hero.GetMaxStatPrice())!;
        SetParty(cheapHero);
        cheapHero.grade = Hero.GetMaxHeroGrade();
        SetAsset(eAssetType.Jewel, cheapHero.GetMaxStatPrice() + ArtifactUI.JewelsSavedForBoots + remainingJewels);
        SetAsset(eAssetType.Gold, 0);
        Assert.Equal((isDue, isDue), (cheapHero.IsMaxStatDue, cheapHero.IsGrowthDue));
        cheapHero.grade--;
        Assert.False(cheapHero.IsMaxStatDue);
    }

    /// <summary>Of a balanced team's battle power, 18 % are attack. Such a team is as strong as its battle power says.</summary>
    [Theory]
    [InlineData(18f, 82f, 100f)]
    [InlineData(36f, 164f, 200f)]
    [InlineData(72f, 82f, 200f)]    // Four times the attack doubles the strength.
    public void A_team_needs_both_attack_and_endurance(float attack, float endurance, float strength) =>
        Assert.Equal(strength, Strength.GetStrength(attack, endurance), tolerance: 0.01f);

    /// <summary>The armour brings defence, the ring stamina and magic defence, and the sword attack.</summary>
    [Fact]
    public void Each_piece_of_gear_makes_the_team_stronger()
    {
        foreach (ItemInfo piece in CreateGear("PlateArmorS0 RingTankerS0 SwordS0"))
        {
            long strengthBefore = Strength.GetStrength([Knight, Lord], eUserInfoType.Normal);
            Knight.EquipItem(piece);
            Assert.True(Strength.GetStrength([Knight, Lord], eUserInfoType.Normal) > strengthBefore);
        }
    }

    /// <summary>The second star costs 20,000 gold, and the materials for it can be bought.</summary>
    [Theory]
    [InlineData(19_999, false)]
    [InlineData(60_000, true)]
    public void A_hero_gets_a_star_as_soon_as_it_can_be_paid(int gold, bool isDue)
    {
        SetAsset(eAssetType.Gold, gold);
        SetAsset(eAssetType.Jewel, 100_000);
        Assert.False(Knight.IsPromotionDue);
        Knight.grade = 1;
        Assert.Equal(isDue, Knight.IsPromotionDue);
        SetParty(Lord);
        Assert.False(Knight.IsPromotionDue);
    }
}
