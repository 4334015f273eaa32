using System.Globalization;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

/// <summary>The table of stats on a hero's page, where the player trains them for dust of souls.</summary>
public sealed class HeroStatTests : IDisposable
{
    readonly ShellPlay play = new();

    /// <summary>Knights can train the four base stats, critical damage and toughness.</summary>
    readonly Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    public HeroStatTests() => HeroUI.Instance.ShowHeroInfo(knight);

    public void Dispose() => play.Dispose();

    /// <summary>Toughness (Tough) is a rate, and these are the dearest ones.</summary>
    [Theory]
    //          stat     next level  dust
    [InlineData(Stamina, 1,          1)]
    [InlineData(Attack,  1,          2)]
    [InlineData(Tough,   1,          5)]
    [InlineData(Stamina, 2,          3)]
    [InlineData(Tough,   200,        2886)]
    public void Each_level_of_a_stat_costs_more_dust_than_the_one_before_and_the_button_says_how_much(eStatType stat, int nextLevel, int dust)
    {
        knight.statLevel[(int)stat] = nextLevel - 1;

        ShowTable();

        Assert.Equal(dust, GetPrice(stat));
    }

    [Fact]
    public void Training_takes_the_dust_and_raises_the_stat_by_a_level()
    {
        ShowTable();
        Own(eItemID.DustOfSoul, count: GetPrice(Attack));

        Train(Attack);

        Assert.Equal(1, knight.GetStatLevel(Attack));
        Assert.Equal(0, CountOwned(eItemID.DustOfSoul));
    }

    [Fact]
    public void Without_enough_dust_a_window_says_so_and_nothing_is_trained()
    {
        ShowTable();
        Own(eItemID.DustOfSoul, count: GetPrice(Attack) - 1);

        Train(Attack);

        Assert.Equal(0, knight.GetStatLevel(Attack));
        Assert.Equal(eWindowType.NotEnoughItemConfirm, ShownWindow);
    }

    /// <summary>Together, the levels of a stat add their square and 2 more. Each level of a rate adds 0.1 percentage points.</summary>
    [Theory]
    //          stat     level  added
    [InlineData(Attack,  1,     "+3")]
    [InlineData(Stamina, 2,     "+6")]
    [InlineData(Tough,   200,   "+20.0%")]
    public void After_training_the_table_of_stats_shows_what_all_levels_have_added(eStatType stat, int level, string added)
    {
        knight.statLevel[(int)stat] = level - 1;
        Own(eItemID.DustOfSoul, count: 5000);
        ShowTable();

        Train(stat);

        Assert.EndsWith($"({Phrase.Level(level)}, {added})", ReadTitle(stat));
    }

    [Theory]
    //          stat    level  gain
    [InlineData(Attack, 0,     "+3")]
    [InlineData(Attack, 2,     "+5")]    // from 6 to 11
    [InlineData(Tough,  100,   "+0.1%")]
    public void The_button_for_training_says_how_much_the_next_level_adds(eStatType stat, int level, string gain)
    {
        knight.statLevel[(int)stat] = level;

        ShowTable();

        Assert.Contains(gain, FindRow(stat).GetVisibleTexts());
    }

    [Fact]
    public void Training_raises_a_rate_by_at_most_20_percent()
    {
        const int levelsFor20Percent = 200;
        knight.statLevel[(int)Tough] = levelsFor20Percent;
        Own(eItemID.DustOfSoul, count: 10_000);
        ShowTable();

        Train(Tough);

        Assert.Equal(levelsFor20Percent, knight.GetStatLevel(Tough));
        Assert.Equal(10_000, CountOwned(eItemID.DustOfSoul));
        Assert.Contains(Locale.Text(Captions.Max), FindRow(Tough).GetVisibleTexts());
    }

    [Fact]
    public void A_knight_can_train_only_the_stats_that_help_knights()
    {
        ShowTable();

        IEnumerable<eStatType> trainableStats = Enum.GetValues<eStatType>()
            .Where(stat => stat < eStatType.Max && FindRow(stat).GetComponentsInChildren<PriceButton>().Any(button => button.Object.IsActive));

        Assert.Equal([Attack, Stamina, Defence, MagicDefence, CriticalDamage, Tough], trainableStats);
    }

    /// <summary>Every hero has 200 % critical damage from the start, which the limit contains too.</summary>
    [Theory]
    [InlineData(Attack,         "-")]
    [InlineData(Haste,          "95%")]
    [InlineData(Cooltime,       "80%")]
    [InlineData(CriticalDamage, "500%")]
    public void The_table_of_stats_names_the_limits_of_rates(eStatType stat, string limit)
    {
        ShowTable();

        Assert.Equal(limit, ReadLimit(stat));
    }

    [Theory]
    [InlineData(Attack)]
    [InlineData(Stamina)]
    [InlineData(Defence)]
    [InlineData(MagicDefence)]
    [InlineData(Critical)]
    [InlineData(Haste)]
    [InlineData(CriticalDamage)]
    [InlineData(Tough)]
    public void The_table_of_stats_shows_the_same_value_as_the_equipment_window(eStatType stat)
    {
        const float rounding = 0.051f;    // The table rounds rates to a tenth.
        knight.Wear(Own(eItemID.RingMage, eItemQuality.S));

        ShowTable();
        float valueInTable = ReadValue(stat);
        OpenGear(knight);
        float valueInEquipment = ReadValueInEquipment(stat);

        Assert.Equal(valueInEquipment, valueInTable, rounding);
    }

    [Fact]
    public void The_battle_power_is_the_sum_of_the_four_base_stats()
    {
        knight.level = 2_000_000;    // Also high numbers must be exact.

        ShowTable();

        long sum = ReadFullValue(Attack) + ReadFullValue(Stamina) + ReadFullValue(Defence) + ReadFullValue(MagicDefence);
        Assert.Equal(sum, ReadFullBattlePower());
    }

    [Fact]
    public void The_equipment_window_writes_a_battle_power_of_many_millions_in_thousands()
    {
        knight.level = 2_000_000;
        long power = knight.GetTotalBattlePower(eUserInfoType.Normal);

        OpenGear(knight);

        Assert.True(power > 10_000_000);
        Assert.Contains($"{(power / 1000).ToNumberFormat()}a", HeroEquipmentUI.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void A_touch_on_a_stat_explains_it()
    {
        ShowTable();

        Touch(FindRow(Attack).GetComponentsInChildren<Label>().First());

        Assert.Contains(Util.GetStatDescription(Attack), WindowText);
    }

    static float ReadNumber(string text) => float.Parse(text.TrimEnd('%'), NumberStyles.Number, CultureInfo.InvariantCulture);

    string ReadTitle(eStatType stat) => GetTexts(FindRow(stat))[0];

    string ReadLimit(eStatType stat) => GetTexts(FindRow(stat))[3];

    float ReadValue(eStatType stat) => ReadNumber(GetTexts(FindRow(stat))[1]);

    /// <summary>Reads what stands beside the name of a stat in the equipment window.</summary>
    float ReadValueInEquipment(eStatType stat)
    {
        string[] texts = [.. HeroEquipmentUI.Instance.gearPanel.Object.GetVisibleTexts()];
        int indexOfName = Array.IndexOf(texts, Util.GetStatName(stat, knight.GetJob()));
        return ReadNumber(texts[indexOfName + 1]);
    }

    /// <summary>Reads the column that doesn't abbreviate high numbers.</summary>
    static long ReadFullValue(SceneObject row) => long.Parse(GetTexts(row)[2], NumberStyles.Number, CultureInfo.InvariantCulture);

    long ReadFullValue(eStatType stat) => ReadFullValue(FindRow(stat));

    static long ReadFullBattlePower() => ReadFullValue(FindRow(Locale.Text(HeroTexts.BattlePower)));

    static void ShowTable()
    {
        HeroInfoUI.Instance.Object.GetComponentsInChildren<TabControl>().First().OpenTab(1);
        Wait(seconds: 0.1f);
    }

    SceneObject FindRow(eStatType stat) => FindRow(Util.GetStatName(stat, knight.GetJob()));

    /// <summary>Finds a row by its title. The title of a trained stat has a second line.</summary>
    internal static SceneObject FindRow(string title) =>
        HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStatRow>().Single(row => GetTexts(row.Object)[0].Split("\r\n")[0] == title).Object;

    /// <summary>The name of a stat, its value in short and in full, and its limit.</summary>
    static string[] GetTexts(SceneObject row) => [.. row.GetComponentsInChildren<Label>().Select(label => label.Text)];

    void Train(eStatType stat) => FindRow(stat).GetComponentsInChildren<PriceButton>().Single().KitButton.Button.Click();

    /// <summary>The dust of souls that the button for a stat's next level names.</summary>
    int GetPrice(eStatType stat) => (int)FindRow(stat).GetComponentsInChildren<PriceButton>().Single().Price;
}
