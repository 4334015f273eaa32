/*
 * Checks what the window for the best base stats promises and what the purchase then does to the
 * hero. Most tests give the player jewels, open the window for the knight, touch the button and
 * compare the hero with what was read before. The purchase changes the very hero object that the
 * test holds, so old values and promised numbers have to be read before the touch. Prices aren't
 * written down as numbers but come from the most expensive hero in the game's data.
 */
using System.Globalization;

namespace Vellicor.Game.Tests;

/// <summary>The window that gives a cheap hero the base stats of the most expensive ones.</summary>
public sealed class BestBaseStatTests : IDisposable
{
    /// <summary>
    /// Fields are set from top to bottom, so this has to stand above the knight, who is looked up
    /// in the running game's data.
    /// </summary>
    readonly ShellPlay play = new();

    /// <summary>A hero of the party, who has cost nothing.</summary>
    readonly Hero knight = Heroes.GetHero(eUnitID.GrandKnight)!;

    static int PriceOfBestHeroes => Heroes.GetHeroList().Max(hero => hero.GetPurchasePrice());

    static HeroData Heroes => DataManager.Instance.userData.heroData;

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_best_base_stats_cost_the_difference_between_the_hero_and_the_most_expensive_ones()
    {
        // A hero with a price of his own is needed. For the knight, who cost nothing, the
        // difference would simply be the highest price.
        Hero hero = Heroes.GetAllHeroList().First(hero => hero.GetPurchasePrice() > 0);

        OpenWindow(eWindowType.HeroMaxStat, hero);

        Assert.Equal(PriceOfBestHeroes - hero.GetPurchasePrice(), Window.GetComponentsInChildren<PriceButton>().Single().Price);
    }

    [Fact]
    public void With_the_best_base_stats_a_hero_is_worth_as_much_as_the_most_expensive_ones()
    {
        // Exactly enough for a hero who has cost nothing, so no jewel may be left afterwards.
        Own(eAssetType.Jewel, PriceOfBestHeroes);
        OpenWindow(eWindowType.HeroMaxStat, knight);

        Touch(Captions.MaximizeStats);

        Assert.Equal(PriceOfBestHeroes, knight.GetPurchasePrice());
        Assert.Equal(0, CountOwned(eAssetType.Jewel));
    }

    [Fact]
    public void A_heros_page_sells_the_best_base_stats_until_he_has_them()
    {
        Own(eAssetType.Jewel, PriceOfBestHeroes);
        HeroUI.Instance.ShowHeroInfo(knight);

        Touch(Captions.MaximizeBaseStats);    // opens the window
        Touch(Captions.MaximizeStats);

        Assert.DoesNotContain(Locale.Text(Captions.MaximizeBaseStats), HeroInfoUI.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void If_a_jewel_is_missing_for_the_best_base_stats_a_message_says_so_and_nothing_is_bought()
    {
        Own(eAssetType.Jewel, PriceOfBestHeroes - 1);
        OpenWindow(eWindowType.HeroMaxStat, knight);

        Touch(Captions.MaximizeStats);

        Assert.Equal(Toast.GetMessage(eToastMessage.NotEnoughAsset), ShownMessage);
        // The knight's price rises with his base stats, so 0 shows that he hasn't got them.
        Assert.Equal(0, knight.GetPurchasePrice());
        Assert.Equal(PriceOfBestHeroes - 1, CountOwned(eAssetType.Jewel));
        Assert.Equal(eWindowType.HeroMaxStat, ShownWindow);
    }

    /// <summary>Training belongs to the base stats, and stays.</summary>
    [Fact]
    public void The_window_for_the_best_base_stats_shows_the_health_that_a_trained_hero_has_and_will_have()
    {
        // The training is given directly, without paying for it, and before the first reading, so
        // that it is part of both numbers.
        knight.statLevel[(int)eStatType.Stamina] = 30;
        Own(eAssetType.Jewel, PriceOfBestHeroes);
        string healthBefore = ReadHealth();

        OpenWindow(eWindowType.HeroMaxStat, knight);
        Wait(seconds: 1f);    // The shown numbers begin at zero.
        var (presentStats, promisedStats) = ReadStats();
        Touch(Captions.MaximizeStats);

        Assert.Contains(healthBefore, presentStats);
        // The promise was read before the purchase, while ReadHealth now gives the health that the
        // hero really has after it.
        Assert.Contains(ReadHealth(), promisedStats);

        string ReadHealth() => knight.GetDefaultStatLongValue(eStatType.Stamina).ToNumberFormat();
    }

    /// <summary>Gear doesn't grow with the base stats. So the hero gains much less than they do.</summary>
    [Fact]
    public void Above_the_price_stands_by_how_much_a_hero_with_gear_gets_stronger()
    {
        knight.Wear(Own(eItemID.Sword, eItemQuality.S, level: 10));
        knight.Wear(Own(eItemID.PlateArmor, eItemQuality.S, level: 10));
        Own(eAssetType.Jewel, PriceOfBestHeroes);
        OpenWindow(eWindowType.HeroMaxStat, knight);
        double promisedPercent = ReadPromisedGain();
        double previousStrength = GetStrength();

        Touch(Captions.MaximizeStats);

        // If the strength grew from 200 to 230, this would be 100 * (230 / 200 - 1) = 15. The
        // tolerance allows for the rounding of the shown number.
        double gainedPercent = 100 * (GetStrength() / previousStrength - 1);
        Assert.Equal(gainedPercent, promisedPercent, tolerance: 0.1);
    }

    [Fact]
    public void The_list_of_heroes_shows_the_attack_of_one_who_has_just_got_the_best_base_stats()
    {
        knight.SetLevel(100);
        Own(eAssetType.Jewel, PriceOfBestHeroes);
        OpenWindow(eWindowType.HeroMaxStat, knight);
        string previousAttack = ReadAttack();

        Touch(Captions.MaximizeStats);

        // If the attack looked the same as before, a row that hadn't been refreshed would pass the
        // next check too.
        Assert.NotEqual(previousAttack, ReadAttack());
        Assert.Contains(ReadAttack(), HeroUI.Instance.Object.Find<HeroRow>(knight.GetHeroName()).Object.GetVisibleTexts());

        string ReadAttack() => knight.GetTotalStatLongValue(eStatType.Attack, eUserInfoType.Normal).ToAbbFormat();
    }

    [Fact]
    public void The_stronger_copy_that_the_window_shows_doesnt_become_one_of_the_players_heroes()
    {
        // Keeps the number and not the list, because a list to which the copy was added would
        // still equal itself.
        int previousCount = Heroes.GetAllHeroList().Count;

        OpenWindow(eWindowType.HeroMaxStat, knight);

        Assert.Equal(previousCount, Heroes.GetAllHeroList().Count);
    }

    /// <summary>Reads the two lists of stats in the open window: those that the hero has, and those that he would have.</summary>
    static (string[] Present, string[] Promised) ReadStats()
    {
        // Relies on the order of the two lists in the window: the present stats come first. With
        // fewer than two lists, the next line throws.
        string[][] lists = [.. Window.GetComponentsInChildren<StatGraph>().Select(graph => graph.Object.GetVisibleTexts().ToArray())];
        return (lists[0], lists[1]);
    }

    /// <summary>Reads the number behind the hero's name in the open window, which is in percent.</summary>
    double ReadPromisedGain()
    {
        string gain = Window.GetVisibleTexts().Single(text => text.StartsWith($"{knight.GetHeroName()}: +", StringComparison.Ordinal));
        // From a text that ends in ": +15.3%", the part behind the plus is "15.3%", and without
        // the percent sign it is read as 15.3. The invariant culture keeps the point a decimal
        // point on each computer.
        return double.Parse(gain.Split('+')[1].Trim('%'), CultureInfo.InvariantCulture);
    }

    /// <summary>How strong the hero is in a battle, where attack and defence both count.</summary>
    double GetStrength()
    {
        // The root makes strength grow in step with the stats. Attack 100 and a sum of 400 give
        // 200; if both double, the result is 400 and not 800. The cast comes before the
        // multiplication, so large values can't overflow a long.
        return Math.Sqrt((double)GetStat(eStatType.Attack) * (GetStat(eStatType.Stamina) + GetStat(eStatType.Defence) + GetStat(eStatType.MagicDefence)));

        long GetStat(eStatType stat) => knight.GetTotalStatLongValue(stat, eUserInfoType.Normal);
    }
}
