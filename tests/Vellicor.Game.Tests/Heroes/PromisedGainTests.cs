using System.Globalization;

namespace Vellicor.Game.Tests;

/// <summary>What stands beside a price on a hero's page or in the team editor, and what the player then really gets.</summary>
public sealed class PromisedGainTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    static HeroInfoUI Page => HeroInfoUI.Instance;

    public void Dispose() => play.Dispose();

    /// <summary>The hero wears nothing, so all his base stats rise by the same percentage.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 10)]
    [InlineData(2, 100)]
    public void Reinforcing_makes_a_hero_as_much_stronger_as_stands_below_the_price(int button, int levels)
    {
        Array.Clear(knight.GetWornItems());
        knight.level = 1000;
        HeroUI.Instance.ShowHeroInfo(knight);
        float promisedPercent = ReadPercent(Page.Object.GetVisibleTexts().Where(text => text.StartsWith('+') && text.EndsWith('%')).ElementAt(button));
        float powerBefore = knight.GetTotalBattlePower(eUserInfoType.Normal);

        knight.IncreaseReinforceLevel(levels);

        float gainedPercent = 100f * (knight.GetTotalBattlePower(eUserInfoType.Normal) / powerBefore - 1f);
        Assert.Equal(promisedPercent, gainedPercent, tolerance: 0.1f);
    }

    [Fact]
    public void Training_adds_as_much_as_stands_above_its_price()
    {
        const eStatType stat = eStatType.Stamina;
        knight.statLevel[(int)stat] = 12;
        HeroUI.Instance.ShowHeroInfo(knight);
        Page.Object.GetComponentsInChildren<TabControl>().First().OpenTab(1);
        HeroStatRow row = Page.Object.GetComponentsInChildren<HeroStatRow>().ElementAt((int)stat);
        string promisedGain = row.Object.GetComponentsInChildren<KitButton>().Single().Caption!.Text;
        long trainingBefore = knight.GetStatLevelLongValue(stat);

        knight.DoStatLevelUp(stat, increaseLevel: 0);

        Assert.Equal($"+{knight.GetStatLevelLongValue(stat) - trainingBefore}", promisedGain);
    }

    [Fact]
    public void The_team_editor_says_how_many_heroes_would_be_forgotten()
    {
        List<Hero> heroes = DataManager.Instance.userData.heroData.GetHeroList();
        foreach (Hero hero in heroes.Take(9))
            hero.purchased = true;
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: true);
        play.Touch(Captions.FindIconButton(HeroUI.Instance.Object, "team").Object);
        var editor = World.Current.Root.GetComponentsInChildren<TeamManagementUI>().Single();

        int placedHeroes = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse).Count;

        Assert.Contains(Locale.Text("더 배치할 수 있는 영웅: {0}명", 9 - placedHeroes), editor.Object.GetVisibleTexts());
    }

    static float ReadPercent(string text) => float.Parse(text.Trim('+', '%'), CultureInfo.InvariantCulture);
}
