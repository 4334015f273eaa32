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

    /// <summary>Most stats begin with 1 dust, attack with 2 and rates with 5. The price grows with the level to the power of 1.2, rounded up.</summary>
    [Theory]
    //          stat     next level  dust
    [InlineData(Stamina, 1,          1)]
    [InlineData(Attack,  1,          2)]
    [InlineData(Tough,   1,          5)]
    [InlineData(Stamina, 2,          3)]
    [InlineData(Tough,   200,        2886)]
    public void The_button_names_the_dust_that_the_next_level_costs(eStatType stat, int nextLevel, int dust)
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
    public void After_training_the_table_shows_what_all_levels_have_added(eStatType stat, int level, string added)
    {
        knight.statLevel[(int)stat] = level - 1;
        Own(eItemID.DustOfSoul, count: 5000);
        ShowTable();

        Train(stat);

        Assert.EndsWith($"({Phrase.Level(level)}, {added})", GetTexts(stat)[0]);
    }

    [Fact]
    public void Training_raises_a_rate_by_at_most_20_percent()
    {
        knight.statLevel[(int)Tough] = 200;
        Gifts.AddToBag(eItemID.DustOfSoul, eItemQuality.B).SetItemCount(10_000);
        ShowTable();
        Train(Tough);
        Assert.Equal(200, knight.GetStatLevel(Tough));
        Assert.True(FindRow(Tough).GetComponentsInChildren<KitButton>().Single().HasCaption(Captions.Max));
        Assert.Equal(10_000, InventoryManager.Instance.GetItemCount(eItemID.DustOfSoul));
    }

    [Fact]
    public void Only_the_stats_of_the_heros_job_can_be_trained()
    {
        ShowTable();
        Assert.Equal([Attack, Stamina, Defence, MagicDefence, CriticalDamage, Tough], Enum.GetValues<eStatType>()
            .Where(stat => stat < eStatType.Max && FindRow(stat).GetComponentsInChildren<PriceButton>().Any(button => button.Object.IsActive)));
    }

    /// <summary>Every hero has 200 % critical damage from the start, which the limit contains too.</summary>
    [Theory]
    [InlineData(Attack, "-")]
    [InlineData(Haste, "95%")]
    [InlineData(Cooltime, "80%")]
    [InlineData(CriticalDamage, "500%")]
    public void The_table_names_the_limits_of_rates(eStatType stat, string limit)
    {
        ShowTable();
        Assert.Equal(limit, GetTexts(stat)[3]);
    }

    [Fact]
    public void The_table_shows_the_same_values_as_the_equipment_window()
    {
        knight.EquipFromBag(Gifts.AddToBag(eItemID.RingMage, eItemQuality.S), eEquipSlotType.Ring1);
        ShowTable();
        OpenTab(eMainMenu.Inventory);
        HeroEquipmentUI.Instance.ShowOrHide();
        HeroEquipmentUI.Instance.SetHero(knight);
        string[] texts = [.. HeroEquipmentUI.Instance.gearPanel.Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
        foreach (eStatType stat in new[] { Attack, Stamina, Defence, MagicDefence, Critical, CriticalDamage, Tough })
        {
            string name = Util.GetStatName(stat, knight.GetJob());
            float valueInWindow = ReadNumber(texts[Array.IndexOf(texts, name) + 1]);
            float value = ReadNumber(GetTexts(stat)[1]);
            Assert.True(MathF.Abs(value - valueInWindow) < 0.051f, $"{stat}: {value} and {valueInWindow}");    // The table rounds rates.
        }

        static float ReadNumber(string text) => float.Parse(text.TrimEnd('%'), NumberStyles.Number, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void The_battle_power_is_the_sum_of_the_base_stats_and_the_equipment_window_writes_a_high_one_in_thousands()
    {
        knight.level = 2_000_000;
        ShowTable();
        eStatType[] baseStats = [Attack, Stamina, Defence, MagicDefence];
        long sum = baseStats.Sum(stat => ReadFullValue(stat));
        Assert.InRange(sum, 10_000_001, long.MaxValue);
        Assert.Equal(sum, ReadFullValue(eStatType.Max));

        OpenTab(eMainMenu.Inventory);
        HeroEquipmentUI.Instance.ShowOrHide();
        HeroEquipmentUI.Instance.SetHero(knight);
        string thousands = sum.ToNumberFormat()[..^4];
        Assert.Contains($"{thousands}a", HeroEquipmentUI.Instance.Object.GetVisibleTexts());

        static long ReadFullValue(eStatType stat) => long.Parse(GetTexts(stat)[2], NumberStyles.Number, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void A_touch_on_a_stat_explains_it()
    {
        ShowTable();
        play.Touch(FindRow(Attack).GetComponentsInChildren<Label>().First().Object);
        Assert.Contains(Util.GetStatDescription(Attack), Window.GetVisibleTexts());
    }

    void ShowTable()
    {
        HeroInfoUI.Instance.Object.GetComponentsInChildren<TabControl>().First().OpenTab(1);
        play.Step(0.1f);
    }

    static SceneObject FindRow(eStatType stat) => HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStatRow>().ElementAt((int)stat).Object;

    /// <summary>The name of a stat, its value in short and in full, and its limit.</summary>
    static string[] GetTexts(eStatType stat) => [.. FindRow(stat).GetComponentsInChildren<Label>().Select(label => label.Text)];

    static void Train(eStatType stat) => FindRow(stat).GetComponentsInChildren<PriceButton>().Single().KitButton.Button.Click();

    /// <summary>The dust of souls that the button for a stat's next level names.</summary>
    static int GetPrice(eStatType stat) => (int)FindRow(stat).GetComponentsInChildren<PriceButton>().Single().Price;
}
