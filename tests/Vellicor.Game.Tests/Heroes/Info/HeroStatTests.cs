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

    /// <param name="price">The dust for the next level: level to the power of 1.2, twice as much for attack, five times as much for rates, rounded up.</param>
    /// <param name="expectedBonus">What all levels together add: their square and 2 more, or 0.1 percentage points each.</param>
    [Theory]
    [InlineData(Attack, 0, 2, "+3")]
    [InlineData(Stamina, 1, 3, "+6")]
    [InlineData(Tough, 199, 2886, "+20.0%")]
    public void The_next_level_of_a_stat_costs_dust_and_the_table_shows_what_training_has_added(eStatType stat, int level, int price, string expectedBonus)
    {
        knight.statLevel[(int)stat] = level;
        ItemInfo dust = Gifts.AddToBag(eItemID.DustOfSoul, eItemQuality.B);
        dust.SetItemCount(price - 1);
        ShowTable();
        Assert.Equal(price, FindRow(stat).GetComponentsInChildren<PriceButton>().Single().Price);
        Train(stat);
        Assert.Equal(level, knight.GetStatLevel(stat));
        Assert.True(ShellPlay.Windows.IsAnyWindowOpen());    // names the missing dust

        ShellPlay.Windows.CloseAll();
        dust.SetItemCount(price);
        Train(stat);
        Assert.Equal(level + 1, knight.GetStatLevel(stat));
        Assert.Equal(0, InventoryManager.Instance.GetItemCount(eItemID.DustOfSoul));
        Assert.EndsWith($"({Phrase.Level(level + 1)}, {expectedBonus})", GetTexts(stat)[0]);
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
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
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

        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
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
        Assert.Contains(Util.GetStatDescription(Attack), ShellPlay.Windows.GetTopWindow()!.GetVisibleTexts());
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
}
