/*
 * Opens the window of the special market and checks its rows, tooltips, prices, purchase and
 * countdown against the offers in the player's data. Tests that need a certain kind of offer first
 * let days pass until the market has it, then set what the player owns, and only then open the
 * window through OpenRow. Tests of the countdown set the server time before opening. Where an open
 * window has to change by itself, a Wait gives it time to do so.
 */
using static Vellicor.Game.Tests.StoreTexts;

namespace Vellicor.Game.Tests;

/// <summary>The window of the special market, which sells four other offers each day.</summary>
public sealed class SpecialMarketWindowTests : StorePlay
{
    const string Attack = "공격력";

    /// <summary>
    /// Searches the window again at each use, so it shows the present state. Destroyed rows are
    /// left out, or a row that was just sold could still be counted.
    /// </summary>
    static IEnumerable<SpecialMarketRow> MarketRows => Window.GetComponentsInChildren<SpecialMarketRow>().Where(row => !row.Object.IsDestroyed);

    [Fact]
    public void Each_offer_of_today_has_a_row_with_its_picture_its_title_and_its_price()
    {
        OpenWindow(eWindowType.SpecialMarket);

        Assert.Equal(4, MarketRows.Count());
        // Different heights prove that no row lies exactly on top of another.
        Assert.Distinct(MarketRows.Select(row => row.Object.Y));
        Assert.All(Player.specialMarketData.GetTodaysOffers(), offer =>
        {
            SpecialMarketRow row = Window.Find<SpecialMarketRow>(offer.GetTitle());
            Assert.True(row.Object.ShowsSprite(offer.GetSprite()));
            Assert.Contains(WritePrice(offer), row.Object.GetVisibleTexts());
        });
    }

    /// <summary>Writes a price in coins with their name, and others as an amount.</summary>
    static string WritePrice(SpecialMarketInfo offer) =>
        offer.GetPriceAsset() == eAssetType.Cash ? offer.GetPriceText() : ((long)offer.GetPriceAmount()).ToNumberFormat();

    [Fact]
    public void A_touch_on_the_picture_of_an_offer_explains_it()
    {
        SpecialMarketInfo potion = WaitForPotions();

        Touch(OpenRow(potion).Object.GetComponentsInChildren<ItemCell>().First());

        Assert.Contains(potion.GetSoldItem()!.tooltip, ToolTip.Instance.Object.Read());
    }

    [Fact]
    public void A_touch_on_the_picture_of_a_weapon_shows_its_attack()
    {
        // Not each offer sells an item. GetSoldItem can give null, and the comparison with true
        // makes that count as no weapon.
        SpecialMarketInfo weapon = WaitForMarketOffer(offer => offer.GetSoldItem()?.IsWeapon() == true);

        Touch(OpenRow(weapon).Object.GetComponentsInChildren<ItemCell>().First());

        Assert.Contains(Locale.Text(Attack), ToolTip.Instance.Object.Read());
    }

    [Fact]
    public void The_question_whether_to_buy_a_weapon_names_its_grade_and_compares_it_with_the_worn_one()
    {
        SpecialMarketInfo offer = WaitForMarketOffer(offer => offer.GetSoldItem()?.IsWeapon() == true);
        ItemInfo weapon = offer.GetSoldItem()!;
        Hero wearer = Player.heroData.GetHeroList().First(hero => hero.CanWear(weapon));
        // Takes all heroes from their positions, so that the wearer is the only one placed and the
        // comparison has to use his weapon.
        Player.heroData.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);
        wearer.allPosition = eUnitPosition.A;
        // A copy of the offered weapon fits the same hero, and its level 12 serves to tell the two
        // attacks apart.
        ItemInfo wornWeapon = weapon.CopyAtLevel(12);
        wearer.EquipItem(wornWeapon);

        OpenWindow(eWindowType.PurchaseConfirm, offer);

        Assert.Contains($"({weapon.QualityLetter})", Markup.Strip(WindowText), StringComparison.Ordinal);
        // The worn weapon stands left of the arrow and the offered one right. Unlike the grade,
        // this is sought in the text with its markup, so no markup may come between the two
        // numbers.
        Assert.Contains($"{GetAttack(wornWeapon)} → {GetAttack(weapon)}", WindowText, StringComparison.Ordinal);

        static string GetAttack(ItemInfo item) => item.GetStatLongValue(eStatType.Attack, eStatValueCalcType.Value).ToNumberFormat();
    }

    [Fact]
    public void A_price_becomes_green_as_soon_as_the_player_has_enough()
    {
        SpecialMarketInfo potion = WaitForPotions();
        // Has to happen before the row is opened, so that the price starts as not payable.
        Own(potion.GetPriceAsset(), 0);
        PriceButton price = OpenRow(potion).Object.GetComponentsInChildren<PriceButton>().Single();
        bool wasGreen = price.IsPayable;

        // Exactly the price, which must already be enough. The window isn't opened again, so the
        // button has to notice the new amount during the wait.
        Own(potion.GetPriceAsset(), (long)potion.GetPriceAmount());
        Wait(seconds: 1f);

        Assert.False(wasGreen);
        Assert.True(price.IsPayable);
    }

    [Fact]
    public void A_bought_offer_is_paid_comes_by_mail_and_disappears_from_the_window()
    {
        SpecialMarketInfo potion = WaitForPotions();
        // Owning exactly the price makes the remainder 0 after the purchase.
        Own(potion.GetPriceAsset(), (long)potion.GetPriceAmount());

        Touch(OpenRow(potion).Object.GetComponentsInChildren<PriceButton>().Single());
        ConfirmPurchase();

        Assert.Equal(0, CountOwned(potion.GetPriceAsset()));
        // The inner Single demands one mail, the outer one a single asset in it.
        Assert.Equal(potion.GetGoods().itemID, Assert.Single(Assert.Single(Mails).assetList).itemID);
        Assert.Equal(eWindowType.SpecialMarket, ShownWindow);
        Assert.Equal(3, MarketRows.Count());
        Assert.DoesNotContain(potion.GetTitle(), Window.GetVisibleTexts());
    }

    /// <summary>New offers come at midnight.</summary>
    [Fact]
    public void The_window_tells_the_hours_and_minutes_until_there_are_new_offers()
    {
        // From 09:29:59 to midnight it is 14:30:01. The spare second keeps the text at 14 hours
        // and 30 minutes while the window opens; starting at 09:30:00 it could already fall to 29.
        OpenMarketAt("09:29:59");

        string remainingTime = $"{Locale.Text(Hours, 14)} {Locale.Text(Minutes, 30)}";
        Assert.Contains(Phrase.NameAndValue(Locale.Text(TimeUntilNewOffers), remainingTime), Window.GetVisibleTexts());
    }

    [Fact]
    public void In_the_last_hour_before_new_offers_the_window_tells_only_the_minutes()
    {
        // Leaves 00:30:01, so the hours are zero and have to be omitted.
        OpenMarketAt("23:29:59");

        Assert.Contains(Phrase.NameAndValue(Locale.Text(TimeUntilNewOffers), Locale.Text(Minutes, 30)), Window.GetVisibleTexts());
    }

    [Fact]
    public void In_the_last_minute_before_new_offers_the_open_window_counts_the_seconds()
    {
        OpenMarketAt("23:58:30");

        // The window opens with 90 seconds left and has 30 after this step, so it must change from
        // minutes to seconds while open.
        SkipTime(minutes: 1);
        Wait(seconds: 2f);

        string remainingTime = Window.GetVisibleTexts().Single(text => text.StartsWith(Locale.Text(TimeUntilNewOffers), StringComparison.Ordinal));
        // Compares only the unit, because the number of seconds depends on how long the waiting
        // took.
        Assert.EndsWith(Locale.Text(Seconds, ""), remainingTime);
    }

    [Fact]
    public void After_midnight_the_open_window_shows_the_offers_of_the_new_day()
    {
        OpenWindow(eWindowType.SpecialMarket);
        // Copied, so that a change of the market's list at midnight can't alter what is compared
        // later.
        List<SpecialMarketInfo> offersOfYesterday = [.. Player.specialMarketData.GetTodaysOffers()];

        BeginNextDay();
        Wait(seconds: 2f);

        List<SpecialMarketInfo> offersOfToday = Player.specialMarketData.GetTodaysOffers();
        Assert.NotEqual(offersOfYesterday, offersOfToday);
        // The first text of a row is its title. Both sides are sorted, since the order of the rows
        // doesn't matter here.
        Assert.Equal(offersOfToday.Select(offer => offer.GetTitle()).Order(), MarketRows.Select(row => row.Object.GetVisibleTexts().First()).Order());
    }

    static void OpenMarketAt(string time)
    {
        // The fixed date makes the offers the same at each run, and the time decides how long it
        // is until midnight.
        TimeManager.serverTime = $"2026-03-01 {time}".ToDateTime();
        OpenWindow(eWindowType.SpecialMarket);
    }

    /// <summary>
    /// Opens the window anew, so the offer must be one of today that isn't sold yet.
    /// </summary>
    static SpecialMarketRow OpenRow(SpecialMarketInfo offer) => OpenWindow(eWindowType.SpecialMarket).Find<SpecialMarketRow>(offer.GetTitle());

    /// <summary>Lets days pass until the special market sells potions for jewels.</summary>
    static SpecialMarketInfo WaitForPotions() => WaitForMarketOffer(offer =>
        offer.GetPriceAsset() == eAssetType.Jewel && Potion.Find(offer.GetGoods().itemID) is not null);
}
