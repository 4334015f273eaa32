/*
 * Checks what levels, enhancements, skills and quests cost and how many of them one touch, one
 * long press or one call of TryBuyLevels buys. The tests share a pattern: they read a price, own
 * just that amount or slightly less or more, buy, and then compare the level and what is left. Own
 * sets an amount and doesn't add to it, so a second call can lower it. Prices count from the
 * current level, which is why they are read after SetLevel and before the purchase.
 */
namespace Vellicor.Game.Tests;

/// <summary>Levels of heroes, skills and quests: what they cost, their limit, and buttons that buy several of them.</summary>
public sealed class HeroLevelTests : IDisposable
{
    readonly ShellPlay play = new();

    /// <summary>The first hero of the party.</summary>
    readonly Hero hero = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0];

    /// <summary>The button in the hero's row that buys a hundred levels.</summary>
    PriceButton HundredLevelsButton =>
        HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().Single(row => row.hero == hero).Object.GetComponentsInChildren<PriceButton>().Last();

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_held_button_buys_levels_for_a_hero_until_the_silver_is_spent()
    {
        // No multiple of 100, so the silver can't be used up in whole hundreds.
        const int affordableLevels = 537;
        Own(eAssetType.Silver, hero.GetLevelPrice(affordableLevels));
        HeroUI.Instance.UpdateRows();

        Hold(HundredLevelsButton, seconds: 8f);

        // Read after the purchases, so it is the price from the level that was reached. Less
        // silver than this means that not even one more level could be paid.
        long priceOfNextLevel = hero.GetLevelPrice(1);
        // The hero starts at level 1, so 1 + 537 = 538 is the most that the silver can buy.
        Assert.InRange(hero.level, 500, 1 + affordableLevels);
        Assert.InRange(CountOwned(eAssetType.Silver), 0, priceOfNextLevel - 1);
    }

    [Fact]
    public void A_click_that_could_only_pay_for_99_of_100_levels_buys_none()
    {
        // The order matters: the row is refreshed while the full price is owned, and only then is
        // one silver taken away without another refresh. The touch thus meets a button that looks
        // payable, and the purchase itself has to refuse.
        Own(eAssetType.Silver, hero.GetLevelPrice(100));
        HeroUI.Instance.UpdateRows();
        Own(eAssetType.Silver, hero.GetLevelPrice(100) - 1);    // The button still looks payable.

        Touch(HundredLevelsButton);

        Assert.Equal(1, hero.level);
        Assert.Equal(Toast.GetMessage(eToastMessage.NotEnoughAsset), ShownMessage);
        Assert.False(HundredLevelsButton.IsPayable);
    }

    [Fact]
    public void Ten_enhancements_are_bought_with_one_touch_for_the_price_on_the_button()
    {
        // Stored before the touch, because it serves both as the amount owned and as the mark by
        // which FindButton recognises the button for ten.
        long price = hero.GetReinforcePrice(10);
        Own(eAssetType.RebirthPoint, price);
        HeroUI.Instance.ShowHeroInfo(hero);

        Touch(FindButton(eAssetType.RebirthPoint, price));

        Assert.Equal(10, hero.reinforceLevel);
        Assert.Equal(0, CountOwned(eAssetType.RebirthPoint));
    }

    [Fact]
    public void Ten_levels_of_a_skill_are_bought_with_one_touch_for_the_price_on_the_button()
    {
        SkillData skill = hero.GetSkillList()[0];
        long price = skill.GetLevelUpCost(10);
        Own(eAssetType.Gold, price);
        OpenSkill(skill);

        Touch(FindButton(eAssetType.Gold, price));

        Assert.Equal(1 + 10, skill.level);
        Assert.Equal(0, CountOwned(eAssetType.Gold));
        Assert.Contains(skill.GetTitleWithLevel(), Window.GetVisibleTexts());
    }

    [Fact]
    public void Ten_levels_of_a_quest_are_bought_with_one_touch_for_the_price_on_the_button()
    {
        QuestInfo quest = DataManager.Instance.userData.questData.questList[0];
        quest.Open();
        // Read after Open, so that the difference of 10 counts only what the touch has bought.
        int previousLevel = quest.level;
        long price = quest.GetLevelPrice(10);
        Own(eAssetType.Silver, price);
        OpenTab(eMainMenu.Quest);
        Wait(seconds: 0.5f);

        Touch(FindButton(eAssetType.Silver, price));

        Assert.Equal(previousLevel + 10, quest.level);
        Assert.Equal(0, CountOwned(eAssetType.Silver));
    }

    [Fact]
    public void A_held_button_for_enhancements_stops_without_a_window_when_nothing_is_left()
    {
        // Pays for exactly 20 enhancements. The button stays pressed after the last one, and this
        // must not open a window about the missing points.
        Own(eAssetType.RebirthPoint, hero.GetReinforcePrice(20));
        HeroUI.Instance.ShowHeroInfo(hero);

        Hold(FindButtonOnPage(eAssetType.RebirthPoint), seconds: 5f);

        Assert.Equal(20, hero.reinforceLevel);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_held_button_for_a_skill_stops_without_a_window_when_nothing_is_left()
    {
        SkillData skill = hero.GetSkillList()[0];
        Own(eAssetType.Gold, skill.GetLevelUpCost(20));
        HeroUI.Instance.ShowHeroInfo(hero);

        Hold(FindButtonOnPage(eAssetType.Gold), seconds: 5f);

        Assert.Equal(1 + 20, skill.level);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>The highest level is 1,000.</summary>
    [Theory]
    //          level  wanted  sold
    [InlineData(980,   10,     10)]
    [InlineData(995,   10,     5)]
    [InlineData(995,   100,    5)]
    [InlineData(1000,  1,      0)]
    public void Only_levels_of_a_hero_up_to_the_limit_are_sold_and_paid(int level, int wantedLevels, int soldLevels)
    {
        // Left over on purpose: at level 995 with 100 wanted, the hero owns the price of 5 levels
        // plus 7, ends at level 1000 and must still have 7.
        const long change = 7;
        hero.SetLevel(level);
        Own(eAssetType.Silver, hero.GetLevelPrice(soldLevels) + change);

        hero.TryBuyLevels(wantedLevels);

        Assert.Equal(level + soldLevels, hero.level);
        Assert.Equal(change, CountOwned(eAssetType.Silver));
    }

    [Fact]
    public void Without_the_silver_for_the_last_levels_below_the_limit_none_is_sold()
    {
        hero.SetLevel(995);
        // The 100 wanted levels shrink to the 5 below the limit, and one silver is missing for
        // these. Selling 4 instead would be wrong: it is all or none.
        Own(eAssetType.Silver, hero.GetLevelPrice(5) - 1);

        bool isSold = hero.TryBuyLevels(100);

        Assert.False(isSold);
        Assert.Equal(995, hero.level);
    }

    /// <summary>
    /// Searches everything on the screen for an active button with exactly this price. First throws
    /// if there is none, so a wrong price on the button fails the test before the touch.
    /// </summary>
    static PriceButton FindButton(eAssetType asset, long price) => World.Current.Root.GetComponentsInChildren<PriceButton>()
        .First(button => button.Object.IsActive && button.Asset == asset && button.Price == price);

    /// <summary>The first button on the hero's page that takes a currency: rebirth points buy enhancements, and gold buys levels of skills.</summary>
    static PriceButton FindButtonOnPage(eAssetType asset) => HeroInfoUI.Instance.Object.GetComponentsInChildren<PriceButton>().First(button => button.Asset == asset);

    static void OpenSkill(SkillData skill)
    {
        // Handed to the window after the skill. With true, it offers the buttons that sell levels.
        const bool isOwnSkill = true;
        WindowManager.Instance.Show(caller: null, eWindowType.SkillInfo, skill, isOwnSkill);
        Wait(seconds: 0.5f);
    }

    /// <summary>Keeps the pointer pressed on a button.</summary>
    void Hold(PriceButton button, float seconds)
    {
        // The pointer stays down while the time passes, which lets the button repeat its purchase.
        // The last short wait lets the release take effect before the test reads the results.
        play.World.PressOn(button.Object);
        Wait(seconds);
        play.World.Pointer.Release();
        Wait(seconds: 0.1f);
    }
}
