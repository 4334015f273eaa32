using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The window that promotes a hero.</summary>
public sealed class HeroPromotionTests : IDisposable
{
    readonly ShellPlay play = new();

    static DataManager Data => DataManager.Instance;
    static Hero FirstHero => Data.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0];
    public void Dispose() => play.Dispose();

    [Fact]
    public void A_promotion_takes_gold_and_materials_together_or_nothing()
    {
        Hero hero = FirstHero;
        hero.grade = 2;
        long price = hero.GetPromotionPrice();
        GiveGold(price);
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, hero);
        HeroPromotion window = Window.GetRequiredComponent<HeroPromotion>();
        window.OnClick_Promote();
        Assert.Equal(2, hero.grade);
        Assert.Equal(price, Data.GetAssetAmount(eAssetType.Gold));

        GiveMaterials(hero);
        window.OnClick_Promote();
        window.OnClick_Promote();    // There is nothing left to pay with.
        Assert.Equal(3, hero.grade);
        Assert.Equal(0, Data.GetAssetAmount(eAssetType.Gold));
        Assert.Equal(4, hero.GetSkillList().Count);
    }

    /// <summary>The third grade brings the fourth skill.</summary>
    [Fact]
    public void A_promotion_shows_its_progress_and_then_the_next_one_and_the_new_skill_can_be_used_at_once()
    {
        FirstHero.grade = 2;
        Unit unit = ShellPlay.PlaceHero(FirstHero);
        int previousSkills = unit.GetSkillList().Count;
        GiveGold(FirstHero.GetPromotionPrice());
        GiveMaterials(FirstHero);
        HeroUI.Instance.ShowHeroInfo(FirstHero);
        ShellPlay.Windows.Show(HeroInfoUI.Instance, Kind.HeroPromotion, FirstHero);
        play.Step(0.5f);
        PriceButton promoteButton = Window.GetComponentsInChildren<PriceButton>().Single();
        Assert.Equal((FirstHero.GetPromotionPrice(), true), (promoteButton.Price, promoteButton.IsPayable));
        play.Touch(promoteButton.Object);
        Assert.Equal(previousSkills + 1, unit.GetSkillList().Count);
        Assert.Equal(4, HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroSkillRow>().Count());

        Assert.Equal((Kind.HeroPromotionProgress, "2 3"), (ShownWindow, GetShownGrades()));
        ProgressBar progress = Window.GetComponentsInChildren<ProgressBar>().Single();
        play.Step(1f);
        Assert.True(progress.Object.IsActive);
        Assert.InRange(progress.Value, 0.4f, 0.6f);
        ShellPlay.Windows.CloseWindow();
        Assert.Equal(Kind.HeroPromotionProgress, ShownWindow);
        play.Step(1.1f);
        Assert.False(progress.Object.IsActive);
        CelebrationScreen.Instance.EndCelebration();
        Captions.FindButton(Window, Captions.OK).Button.Click();
        play.Step(0.5f);
        Assert.Equal((Kind.HeroPromotion, "3 4"), (ShownWindow, GetShownGrades()));

        GiveGold(FirstHero.GetPromotionPrice());
        GiveMaterials(FirstHero);
        promoteButton.KitButton.Button.Click();
        Assert.True(Window.GetComponentsInChildren<ProgressBar>().Single().Object.IsActive);
    }

    /// <summary>The rewards of the missions include what promotes the knight.</summary>
    [Fact]
    public void During_the_mission_the_arrow_points_at_the_button_in_the_window_and_returns_to_the_heros_page()
    {
        Hero knight = Data.userData.heroData.GetHero(eUnitID.GrandKnight)!;
        GiveGold(knight.GetPromotionPrice());
        GiveMaterials(knight);
        MissionProgress.StartMission(eMissionID.HeroPromote);
        HeroUI.Instance.ShowHeroInfo(knight);
        play.Step(0.5f);
        SceneObject pageButton = Captions.FindButton(HeroInfoUI.Instance.Object, Captions.Promote).Object;
        Assert.True(SelectArrow.Instance.IsPointingAt(pageButton));
        play.Touch(pageButton);
        play.Step(1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(Window.GetComponentsInChildren<PriceButton>().Single().Object));
        ShellPlay.Windows.CloseWindow();
        play.Step(0.5f);
        Assert.True(SelectArrow.Instance.IsPointingAt(pageButton));
    }

    [Theory]
    [InlineData(eUnitJob.Knight, "공격력")]      // attack
    [InlineData(eUnitJob.DarkMage, "주문력")]    // spell power
    public void The_promised_growth_names_the_stat_with_which_the_hero_fights(eUnitJob job, string statName)
    {
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, Data.userData.heroData.GetAllHeroList(job)[0]);
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.StartsWith($"{Locale.Text(statName)},", StringComparison.Ordinal));
    }

    /// <summary>The promotion to the third grade brings the hero's fourth skill, and that to the fifth grade the last one.</summary>
    [Fact]
    public void The_window_shows_the_next_grade_and_the_skills_that_promotions_bring()
    {
        FirstHero.grade = 2;
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, FirstHero);
        play.Step(0.5f);
        Assert.Equal("2 3", GetShownGrades());
        Assert.Equal(["100%", "100%", "50%", "33%"], Window.GetComponentsInChildren<Label>()
            .Where(label => label.Text.Contains(" +", StringComparison.Ordinal)).Select(label => label.Text.Split(" +")[1]));
        Assert.Equal([false, true, false, false], Window.GetComponentsInChildren<Sprite>()
            .Where(sprite => sprite.SpriteName is "row" or "row chosen").Select(sprite => sprite.SpriteName == "row chosen"));
        Assert.All(Window.GetComponentsInChildren<HeroIcon>().Take(2), portrait => Assert.Equal(FirstHero.GetPortrait(), portrait.Icon.SpriteName));

        SkillIcon[] skillIcons = [.. Window.GetComponentsInChildren<SkillIcon>()];
        IEnumerable<string> steps = skillIcons.Select(icon => icon.Object.Parent!.GetComponentsInChildren<Label>().First().Text);
        Assert.Equal(["2 → 3", "4 → 5"], steps);
        for (int i = 0; i < skillIcons.Length; i++)
        {
            Assert.Contains(skillIcons[i].Object.GetComponentsInChildren<Sprite>(), icon => icon.SpriteName == FirstHero.GetAllSkills()[3 + i].icon);
            skillIcons[i].Object.GetRequiredComponent<KitButton>().Button.Click();
            string skillName = FirstHero.GetAllSkills()[3 + i].GetSkillName();
            Assert.Contains(skillName, ToolTip.Instance.Object.GetVisibleTexts());
        }
    }

    [Theory]
    [InlineData(4, 2, 2)]
    [InlineData(5, 1, 0)]
    public void At_the_highest_grade_no_promoted_hero_and_no_materials_are_shown(int grade, int shownHeroes, int shownMaterials)
    {
        FirstHero.grade = grade;
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, FirstHero);
        play.Step(0.5f);
        HeroIcon[] portraits = [.. Window.GetComponentsInChildren<HeroIcon>().Where(hero => hero.Object.IsActive)];
        Assert.Equal(shownHeroes, portraits.Length);
        Assert.Equal(Window.GetCanvasBounds().Centre.X, portraits.Average(portrait => portrait.Icon.Object.GetCanvasBounds().Centre.X), tolerance: 1f);
        Assert.Equal(shownMaterials, Window.GetComponentsInChildren<MaterialCell>().Count(material => material.Object.IsActive));
        Assert.Equal(grade == 5, Window.GetComponentsInChildren<PriceButton>().Single().KitButton.HasCaption(Captions.Max));
    }

    static void GiveGold(long amount) => Data.UpdateAsset(eAssetType.Gold, amount - Data.GetAssetAmount(eAssetType.Gold));

    static void GiveMaterials(Hero hero)
    {
        Util.TryGiveReward(Reward.Item(eItemID.Essence, eItemQuality.S, hero.GetUpgradeEssenceCount()));
        Util.TryGiveReward(Reward.Item(hero.GetUpgradeMaterialItemID(), hero.GetUpgradeMaterial().itemQuality, hero.GetUpgradeMaterialCount()));
    }

    /// <summary>The numbers of stars below the two portraits in the open window.</summary>
    static string GetShownGrades() => string.Join(' ', Window.GetComponentsInChildren<GradeChange>().Single().Object.GetComponentsInChildren<StarRow>()
        .Select(row => row.Object.GetComponentsInChildren<Sprite>().Count(star => star.SpriteName == "star")));
}
