using System.Globalization;

namespace Vellicor.Game.Tests;

/// <summary>What stands beside a price on a hero's page or in the team editor, and what the player then really gets.</summary>
public sealed class PromisedGainTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly Hero knight = Heroes.GetHero(eUnitID.GrandKnight)!;

    static HeroData Heroes => DataManager.Instance.userData.heroData;

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    [InlineData(100)]
    public void Enhancements_make_a_hero_as_much_stronger_as_stands_below_their_price(int enhancements)
    {
        Array.Clear(knight.GetWornItems());    // Gear doesn't grow with him.
        knight.level = 1000;
        HeroUI.Instance.ShowHeroInfo(knight);
        float promisedPercent = ReadGainBelowPriceOf(enhancements);
        float previousPower = knight.GetTotalBattlePower(eUserInfoType.Normal);

        knight.IncreaseReinforceLevel(enhancements);

        float gainedPercent = 100f * (knight.GetTotalBattlePower(eUserInfoType.Normal) / previousPower - 1f);
        Assert.Equal(promisedPercent, gainedPercent, tolerance: 0.1f);
    }

    [Fact]
    public void Training_adds_as_much_health_as_stands_above_its_price()
    {
        knight.statLevel[(int)eStatType.Stamina] = 12;
        HeroUI.Instance.ShowHeroInfo(knight);
        string promisedHealth = ReadGainFromTraining(eStatType.Stamina);
        long previousHealth = knight.GetStatLevelLongValue(eStatType.Stamina);

        knight.statLevel[(int)eStatType.Stamina]++;

        long gainedHealth = knight.GetStatLevelLongValue(eStatType.Stamina) - previousHealth;
        Assert.Equal($"+{gainedHealth}", promisedHealth);
    }

    [Fact]
    public void The_team_editor_says_how_many_of_nine_heroes_arent_in_the_party()
    {
        foreach (Hero hero in Heroes.GetHeroList().Take(9))
            hero.purchased = true;
        int heroesInParty = Heroes.GetAllocatedHeroList(Formation.InUse).Count;

        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);

        Assert.Contains(Locale.Text(HeroTexts.HeroesWithoutPosition, 9 - heroesInParty), HeroUI.Instance.Read());
    }

    /// <summary>Reads a number such as "+1.5%". The three buttons for enhancements stand in the order of their size.</summary>
    static float ReadGainBelowPriceOf(int enhancements)
    {
        int button = Array.IndexOf([1, 10, 100], enhancements);
        string[] gains = [.. HeroInfoUI.Instance.Object.GetVisibleTexts().Where(text => text.StartsWith('+') && text.EndsWith('%'))];
        return float.Parse(gains[button].Trim('+', '%'), CultureInfo.InvariantCulture);
    }

    /// <summary>Opens the tab with the hero's stats, and reads the caption of the button that trains one of them.</summary>
    string ReadGainFromTraining(eStatType stat)
    {
        HeroInfoUI.Instance.Object.GetComponentsInChildren<TabControl>().First().OpenTab(1);
        SceneObject row = HeroStatTests.FindRow(Util.GetStatName(stat, knight.GetJob()));
        return row.GetComponentsInChildren<KitButton>().Single().Caption!.Text;
    }
}
