using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The window that promotes a hero.</summary>
public sealed class HeroPromotionTests : IDisposable
{
    readonly ShellPlay play = new();

    static DataManager Data => DataManager.Instance;
    static Hero FirstHero => Data.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0];
    static SceneObject Window => ShellPlay.Windows.GetTopWindow()!;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_promotion_takes_gold_and_materials_together_or_nothing()
    {
        Hero hero = FirstHero;
        hero.grade = 2;
        long price = hero.GetPromotionPrice();
        Data.UpdateAsset(eAssetType.Gold, price - Data.GetAssetAmount(eAssetType.Gold));
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, hero);
        HeroPromotion window = Window.GetRequiredComponent<HeroPromotion>();
        window.OnClick_Promote();
        Assert.Equal(2, hero.grade);
        Assert.Equal(price, Data.GetAssetAmount(eAssetType.Gold));

        Util.TryGiveReward(Reward.Item(eItemID.Essence, eItemQuality.S, hero.GetUpgradeEssenceCount()));
        Util.TryGiveReward(Reward.Item(hero.GetUpgradeMaterialItemID(), hero.GetUpgradeMaterial().itemQuality, hero.GetUpgradeMaterialCount()));
        window.OnClick_Promote();
        window.OnClick_Promote();    // There is nothing left to pay with.
        Assert.Equal(3, hero.grade);
        Assert.Equal(0, Data.GetAssetAmount(eAssetType.Gold));
        Assert.Equal(4, hero.GetSkillList().Count);
    }

    [Theory]
    [InlineData(eUnitJob.Knight, "공격력")]      // attack
    [InlineData(eUnitJob.DarkMage, "주문력")]    // spell power
    public void The_promised_growth_names_the_stat_with_which_the_hero_fights(eUnitJob job, string statName)
    {
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, Data.userData.heroData.GetAllHeroList(job)[0]);
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.StartsWith($"{Locale.Text(statName)},", StringComparison.Ordinal));
    }

    /// <summary>The promotion from the second grade to the third one brings the hero's fourth skill.</summary>
    [Fact]
    public void The_window_shows_the_next_grade_and_the_skill_that_it_brings()
    {
        FirstHero.grade = 2;
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, FirstHero);
        play.Step(0.5f);
        int[] shownGrades = [.. Window.GetComponentsInChildren<StarRow>().Select(row => row.Object.GetComponentsInChildren<Sprite>().Count(star => star.SpriteName == "star"))];
        Assert.Equal([2, 3], shownGrades[..2]);
        Assert.Equal(["100%", "100%", "50%", "33%"], Window.GetComponentsInChildren<Label>()
            .Where(label => label.Text.Contains(" +", StringComparison.Ordinal)).Select(label => label.Text.Split(" +")[1]));
        Assert.Equal([false, true, false, false], Window.GetComponentsInChildren<Sprite>()
            .Where(sprite => sprite.SpriteName is "row" or "row chosen").Select(sprite => sprite.SpriteName == "row chosen"));
        Assert.All(Window.GetComponentsInChildren<HeroIcon>().Take(2), portrait => Assert.Equal(FirstHero.GetPortrait(), portrait.Icon.SpriteName));

        play.Touch(Window.GetComponentsInChildren<SkillIcon>().First().Object);
        string skillName = FirstHero.GetAllSkills()[3].GetSkillName();
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text == skillName);
    }

    [Theory]
    [InlineData(4, 2, 2)]
    [InlineData(5, 1, 0)]
    public void At_the_highest_grade_no_promoted_hero_and_no_materials_are_shown(int grade, int shownHeroes, int shownMaterials)
    {
        FirstHero.grade = grade;
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, FirstHero);
        Assert.Equal(shownHeroes, Window.GetComponentsInChildren<HeroIcon>().Count(hero => hero.Object.IsActive));
        Assert.Equal(shownMaterials, Window.GetComponentsInChildren<MaterialCell>().Count(material => material.Object.IsActive));
    }
}
