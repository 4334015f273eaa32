/*
 * Follows a promotion from its price through the two seconds of progress to the offer of the next
 * one, and checks what the window promises. Most tests use the knight, who begins with one star.
 * OwnPriceOfPromotion reads the price for his present stars, so a test that changes his grade must
 * do so first. Promote then opens the window and touches the button, and CelebrateToTheEnd leads
 * back to the window for the next promotion. ReadStars and FindPromotion depend on the exact text
 * "1 → 2" with its arrow and spaces.
 */
namespace Vellicor.Game.Tests;

/// <summary>The window that gives a hero another star.</summary>
public sealed class HeroPromotionTests : IDisposable
{
    /// <summary>
    /// Must stay above the knight: field initializers run from top to bottom, and he has to come
    /// from the data of the game that starts here.
    /// </summary>
    readonly ShellPlay play = new();

    /// <summary>A hero of the party with one star.</summary>
    readonly Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    static SceneObject Page => HeroInfoUI.Instance.Object;
    /// <summary>
    /// Also finds the bar while it is hidden, which lets a test check that it has disappeared. The
    /// open window must contain exactly one.
    /// </summary>
    static ProgressBar Progress => Window.GetComponentsInChildren<ProgressBar>().Single();

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_promotion_brings_a_star_and_takes_gold_and_materials()
    {
        OwnPriceOfPromotion();

        Promote();

        // Checked without waiting for the progress to end, so star and payment must take effect at
        // the touch and not after the two seconds.
        Assert.Equal(2, knight.grade);
        Assert.Equal(0, CountOwned(eAssetType.Gold));
        Assert.Empty(InventoryManager.Instance.GetItems());
    }

    [Fact]
    public void Without_the_materials_for_a_promotion_no_gold_is_taken()
    {
        OwnPriceOfPromotion();
        // The gold stays, so the missing materials alone must prevent the promotion.
        InventoryManager.Instance.GetItems().Clear();

        Promote();

        Assert.Equal(1, knight.grade);
        // The price depends on the stars, so it is still the amount that was handed out only
        // because the grade has not changed.
        Assert.Equal(knight.GetPromotionPrice(), CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void Without_the_gold_for_a_promotion_no_materials_are_taken()
    {
        OwnPriceOfPromotion();
        // Own sets the amount instead of adding to it, so 0 takes all the gold away.
        Own(eAssetType.Gold, 0);
        // Adds up the pieces, because the number of stacks would stay the same if a stack were
        // only partly used.
        int previousItems = InventoryManager.Instance.GetItems().Sum(item => item.count);

        Promote();

        Assert.Equal(1, knight.grade);
        Assert.Equal(previousItems, InventoryManager.Instance.GetItems().Sum(item => item.count));
    }

    [Theory]
    //          missing      bright
    [InlineData("nothing",   true)]
    [InlineData("gold",      false)]
    [InlineData("materials", false)]
    public void The_button_for_a_promotion_is_bright_while_the_player_can_pay_for_it(string missing, bool isBright)
    {
        // Each case starts from the full price and takes one part away; "nothing" matches neither
        // branch and leaves it complete.
        OwnPriceOfPromotion();
        if (missing == "gold")
            Own(eAssetType.Gold, 0);
        else if (missing == "materials")
            InventoryManager.Instance.GetItems().Clear();

        OpenWindow(eWindowType.HeroPromotion, knight);

        Assert.Equal(isBright, Window.FindButton(Captions.Promote).IsEnabled);
    }

    [Fact]
    public void The_skill_that_comes_with_the_third_star_can_be_used_at_once_in_the_present_battle()
    {
        // Comes first because both the unit's skills and the price below depend on the stars.
        knight.grade = 2;
        Unit unit = ShellPlay.PlaceHero(knight);
        int previousSkills = unit.GetSkillList().Count;
        OwnPriceOfPromotion();
        // The page is already open beneath the window, so it has to add the row for the new skill
        // itself.
        HeroUI.Instance.ShowHeroInfo(knight);

        Promote();

        Assert.Equal(previousSkills + 1, unit.GetSkillList().Count);
        Assert.Equal(previousSkills + 1, Page.GetComponentsInChildren<HeroSkillRow>().Count());
    }

    [Fact]
    public void A_promotion_takes_two_seconds_in_which_its_window_stays_open()
    {
        OwnPriceOfPromotion();
        Promote();

        Wait(seconds: 1f);
        // Read halfway through the two seconds, hence the 0.5 expected below.
        float progressAfterOneSecond = Progress.Value;
        WindowManager.Instance.CloseWindow();    // The player tries to close it too early.
        eWindowType windowAfterOneSecond = ShownWindow;
        // Together with the first second this makes 2.1, just past the end of the progress.
        Wait(seconds: 1.1f);

        Assert.Equal(0.5f, progressAfterOneSecond, tolerance: 0.1f);
        Assert.Equal(eWindowType.HeroPromotionProgress, windowAfterOneSecond);
        Assert.False(Progress.Object.IsActive);
        Assert.True(Window.FindButton(Captions.OK).IsEnabled);
    }

    [Fact]
    public void While_a_hero_is_promoted_the_window_shows_his_stars_before_and_after_it()
    {
        OwnPriceOfPromotion();

        Promote();

        Assert.Equal(eWindowType.HeroPromotionProgress, ShownWindow);
        // The knight already has his second star here, so the window must remember the grade
        // before the promotion; his present one would give "2 → 3".
        Assert.Equal("1 → 2", ReadStars());
    }

    [Fact]
    public void After_a_promotion_the_window_offers_the_next_one()
    {
        OwnPriceOfPromotion();
        Promote();

        CelebrateToTheEnd();

        Assert.Equal(eWindowType.HeroPromotion, ShownWindow);
        Assert.Equal("2 → 3", ReadStars());
        Assert.Equal(knight.GetPromotionPrice(), Window.GetComponentsInChildren<PriceButton>().Single().Price);
    }

    [Fact]
    public void The_second_promotion_also_begins_with_an_empty_progress_bar()
    {
        OwnPriceOfPromotion();
        Promote();
        CelebrateToTheEnd();

        // The first promotion used up everything, and the second has a price of its own.
        OwnPriceOfPromotion();
        // Promote isn't used here because the window is already open again, and opening it anew
        // would skip the way back that this test is about.
        Touch(Captions.Promote);

        Assert.True(Progress.Object.IsActive);
        // The bar may have begun to move: 0.1 of two seconds leaves 0.2 seconds for the touch.
        Assert.InRange(Progress.Value, 0f, 0.1f);
    }

    [Fact]
    public void During_the_mission_for_a_promotion_the_arrow_leads_from_the_heros_page_into_the_window_and_back()
    {
        OwnPriceOfPromotion();
        MissionProgress.StartMission(eMissionID.HeroPromote);
        HeroUI.Instance.ShowHeroInfo(knight);
        Wait(seconds: 0.5f);
        // Page and window each have a button with this caption, so they are told apart by where
        // they are searched. This one is kept for the check after the window has closed.
        SceneObject buttonOnPage = Page.FindButton(Captions.Promote).Object;
        // Each position of the arrow is recorded at its step, since the arrow has moved on by the
        // time of the assertions.
        bool beginsOnPage = SelectArrow.Instance.IsPointingAt(buttonOnPage);

        Touch(buttonOnPage);
        Wait(seconds: 1f);
        bool leadsIntoWindow = SelectArrow.Instance.IsPointingAt(Window.FindButton(Captions.Promote).Object);
        Touch("close");
        Wait(seconds: 0.5f);

        Assert.True(beginsOnPage);
        Assert.True(leadsIntoWindow);
        Assert.True(SelectArrow.Instance.IsPointingAt(buttonOnPage));
    }

    [Theory]
    //          job                what he fights with
    [InlineData(eUnitJob.Knight,   HeroTexts.AttackStat)]
    [InlineData(eUnitJob.DarkMage, HeroTexts.SpellPower)]
    public void The_window_for_promotions_names_what_the_hero_fights_with(eUnitJob job, string stat)
    {
        Hero hero = DataManager.Instance.userData.heroData.GetAllHeroList(job)[0];

        OpenWindow(eWindowType.HeroPromotion, hero);

        Assert.Contains(Locale.Text(stat), WindowText);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void A_promotion_adds_as_much_to_the_attack_as_the_window_promises(int stars)
    {
        Array.Clear(knight.GetWornItems());    // Gear doesn't grow with him.
        // Attack is a whole number, and rounding would distort the percentage of a small one: a
        // quarter more than 10 is 12, which looks like 20 %. A high level makes it large enough.
        knight.level = 1000;
        knight.grade = stars;
        OpenWindow(eWindowType.HeroPromotion, knight);
        string promise = FindPromotion($"{stars} → {stars + 1}").GetVisibleTexts().Single(text => text.Contains('%'));
        double previousAttack = GetAttack();

        // Raises the grade directly, so neither price nor progress matters here.
        knight.IncreaseGrade();

        // The cast cuts off decimals: from 1000 to 1259 gives 125.9, then 125, and so 25 percent.
        int gainedPercent = (int)(100 * GetAttack() / previousAttack) - 100;
        Assert.True(gainedPercent > 0);
        // The plus sign belongs to the comparison, or a gain of 5 would also match a promise of
        // 25.
        Assert.EndsWith($"+{gainedPercent}%", promise);
    }

    [Fact]
    public void The_window_for_promotions_shows_the_hero_with_his_stars_before_and_after_the_next_one()
    {
        knight.grade = 2;

        OpenWindow(eWindowType.HeroPromotion, knight);

        string[] portraits = [.. Window.GetComponentsInChildren<HeroIcon>().Select(portrait => portrait.Icon.SpriteName)];
        // The first two icons are the hero before and after the promotion. Both have the same
        // portrait, so the stars below them make the difference.
        Assert.Equal([knight.GetPortrait(), knight.GetPortrait()], portraits[..2]);
        Assert.Equal("2 → 3", ReadStars());
    }

    [Fact]
    public void In_the_list_of_promotions_the_next_one_is_highlighted()
    {
        knight.grade = 2;

        OpenWindow(eWindowType.HeroPromotion, knight);

        Assert.True(FindPromotion("2 → 3").ShowsSprite("row chosen"));
        Assert.False(FindPromotion("1 → 2").ShowsSprite("row chosen"));
        Assert.False(FindPromotion("3 → 4").ShowsSprite("row chosen"));
    }

    /// <summary>
    /// Skills are numbered from 1 here and the list from 0, so number 4 is read at index 3. The
    /// knight has one star, so both promotions still lie ahead of him.
    /// </summary>
    [Theory]
    [InlineData("2 → 3", 4)]
    [InlineData("4 → 5", 5)]
    public void The_window_explains_the_skill_that_a_promotion_brings(string stars, int numberOfSkill)
    {
        SkillData skill = knight.GetAllSkills()[numberOfSkill - 1];
        OpenWindow(eWindowType.HeroPromotion, knight);
        SkillIcon icon = FindPromotion(stars).GetComponentsInChildren<SkillIcon>().Single();

        Touch(icon);

        Assert.True(icon.Object.ShowsSprite(skill.icon));
        Assert.Contains(skill.GetSkillName(), ToolTip.Instance.Read());
    }

    [Theory]
    //          stars  portraits  materials  button
    [InlineData(4,     2,         2,         Captions.Promote)]
    [InlineData(5,     1,         0,         Captions.Max)]
    public void With_five_stars_a_hero_stands_alone_in_the_middle_and_no_promotion_is_offered(int stars, int portraits, int materials, string button)
    {
        knight.grade = stars;

        OpenWindow(eWindowType.HeroPromotion, knight);

        // Portraits that aren't needed may merely be hidden, so only active ones count.
        HeroIcon[] shownPortraits = [.. Window.GetComponentsInChildren<HeroIcon>().Where(portrait => portrait.Object.IsActive)];
        Assert.Equal(portraits, shownPortraits.Length);
        // The average covers both cases: two portraits must lie evenly around the middle, such as
        // 100 and 300 around 200, and a single one must stand right on it.
        Assert.Equal(Window.GetCanvasBounds().Centre.X, shownPortraits.Average(portrait => portrait.Icon.Object.GetCanvasBounds().Centre.X), tolerance: 1f);
        Assert.Equal(materials, Window.GetComponentsInChildren<MaterialCell>().Count(material => material.Object.IsActive));
        Assert.Contains(Locale.Text(button), Window.GetVisibleTexts());
    }

    /// <summary>
    /// Returned as a double so that the ratio of two attacks keeps its decimals.
    /// </summary>
    double GetAttack() => knight.GetTotalStatLongValue(eStatType.Attack, eUserInfoType.Normal);

    /// <summary>Gives the player exactly what the knight's next promotion costs, and nothing else.</summary>
    void OwnPriceOfPromotion()
    {
        // Removes what is left in the inventory, so that an empty one after the promotion means
        // that exactly the price was taken.
        InventoryManager.Instance.GetItems().Clear();
        Own(eAssetType.Gold, knight.GetPromotionPrice());
        foreach (var (material, count) in knight.GetPromotionMaterials())
            Own(material.itemID, material.itemQuality, count);
    }

    /// <summary>
    /// Doesn't check that the player can pay, so tests also use it for promotions that must fail.
    /// It returns while the progress is still running.
    /// </summary>
    void Promote()
    {
        OpenWindow(eWindowType.HeroPromotion, knight);
        Touch(Captions.Promote);
    }

    /// <summary>Waits until the promotion is done, and closes what celebrates it.</summary>
    static void CelebrateToTheEnd()
    {
        // The window stays open for two seconds whatever the player does, so OK can't be touched
        // earlier. The celebration must end before that touch too, and the last wait lets the next
        // offer appear.
        Wait(seconds: 2.1f);
        CelebrationScreen.Instance.EndCelebration();
        Touch(Captions.OK);
        Wait(seconds: 0.5f);
    }

    /// <summary>The stars below the two portraits in the open window, such as "2 → 3".</summary>
    static string ReadStars() => string.Join(" → ", Window.GetComponentsInChildren<GradeChange>().Single().Object.GetComponentsInChildren<StarRow>()
        .Select(row => row.Object.GetComponentsInChildren<Sprite>().Count(star => star.SpriteName == "star")));

    /// <summary>The row of a promotion in the open window's list.</summary>
    /// <param name="stars">The stars before and after it, such as "2 → 3".</param>
    static SceneObject FindPromotion(string stars) =>
        Window.GetComponentsInChildren<Label>().Single(label => label.Text == stars).Object.Parent!;
}
