using System.Globalization;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

/// <summary>How much items add to the stats of heroes, and how that is written.</summary>
public sealed class ItemStatTests : IDisposable
{
    readonly World world = OnServer.Start(mainServer: 7);

    static StatData Stats => StatData.Instance;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Up_to_level_30_each_enhancement_adds_the_same_attack_and_later_ones_add_more()
    {
        long[] gains = [.. Enumerable.Range(1, 80).Select(level => GetAttackOfSword(level) - GetAttackOfSword(level - 1))];

        Assert.All(gains[..30], gain => Assert.Equal(gains[0], gain));
        Assert.All(gains[30..], gain => Assert.True(gain > gains[0]));
    }

    /// <summary>How many times the attack without any enhancement.</summary>
    [Theory]
    //          server  level  times
    [InlineData(7,      30,    31)]
    [InlineData(7,      60,    360)]
    [InlineData(1,      80,    900)]
    [InlineData(3,      80,    2000)]
    [InlineData(7,      80,    1400)]
    public void Enhanced_weapons_are_much_stronger_on_some_main_servers(int mainServer, int level, float times)
    {
        OnServer.Choose(mainServer);

        AssertIsAbout(times, (float)GetAttackOfSword(level) / GetAttackOfSword(0));
    }

    /// <summary>
    /// A staff from the map's dungeons adds a percentage to the attack, and shortens cool-downs. Whoever balances it anew writes the new percentages here. A tenth
    /// more or less is allowed.
    /// </summary>
    [Theory]
    //          server  level  attack  cool-down
    [InlineData(7,      30,    37f,    5.6f)]
    [InlineData(7,      60,    110f,   13.7f)]
    [InlineData(7,      61,    130f,   14.5f)]
    [InlineData(3,      61,    186f,   16.7f)]
    [InlineData(1,      61,    261f,   22.3f)]
    public void The_percentages_that_an_item_adds_grow_with_its_level_and_most_on_the_oldest_main_servers(
        int mainServer, int level, float attackPercent, float coolDownPercent)
    {
        OnServer.Choose(mainServer);

        ItemInfo staff = CreateItem(eItemID.SunStaff, level);

        AssertIsAbout(attackPercent, staff.GetStatLongValue(Attack, eStatValueCalcType.Percentage));
        AssertIsAbout(coolDownPercent, staff.GetStatFloatValue(Cooltime));
    }

    /// <summary>Items add much more critical damage than other rates, so each percent of it counts less.</summary>
    [Fact]
    public void In_the_battle_power_of_an_item_critical_damage_counts_ten_times_less_than_the_chance_of_critical_hits()
    {
        long powerOfCriticalChance = GetPowerOfOnePercent(Critical);
        long powerOfCriticalDamage = GetPowerOfOnePercent(CriticalDamage);

        Assert.True(powerOfCriticalDamage > 0);
        Assert.Equal(10 * powerOfCriticalDamage, powerOfCriticalChance);
    }

    [Fact]
    public void A_sword_from_a_raid_with_a_bonus_of_50_percent_has_half_as_much_attack_again()
    {
        long attackWithoutBonus = CreateRaidSword(bonusPercent: 0).statLines[0].statLongValue;
        long attackWithBonus = CreateRaidSword(bonusPercent: 50).statLines[0].statLongValue;

        Assert.Equal(1.5 * attackWithoutBonus, attackWithBonus);
    }

    [Fact]
    public void Before_a_sword_from_a_raid_has_got_its_bonus_the_player_reads_the_lowest_and_the_highest_possible_attack()
    {
        ItemInfo swordWithoutBonus = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;

        string text = Stats.GetStatString(Attack, swordWithoutBonus, eStatValueCalcType.Value, applyColor: false);

        Assert.Contains(Phrase.Range(ReadAttack(bonusPercent: 1), ReadAttack(bonusPercent: 50)), text);

        static string ReadAttack(int bonusPercent) => CreateRaidSword(bonusPercent).GetStatLongValue(Attack, eStatValueCalcType.Value).ToNumberFormat();
    }

    /// <summary>Saves contain only the two numbers from which a jewel's values follow.</summary>
    [Fact]
    public void Jewels_with_the_same_numbers_have_the_same_values()
    {
        ItemInfo jewel = CreateJewel(firstNumber: 17, secondNumber: 4711);

        Assert.Equal(GetValues(jewel), GetValues(CreateJewel(firstNumber: 17, secondNumber: 4711)));
        Assert.NotEqual(GetValues(jewel)[0], GetValues(CreateJewel(firstNumber: 18, secondNumber: 4711))[0]);
        Assert.NotEqual(GetValues(jewel)[1], GetValues(CreateJewel(firstNumber: 17, secondNumber: 4712))[1]);

        static long[] GetValues(ItemInfo jewel) => [.. jewel.statLines.Select(line => line.statLongValue)];
    }

    /// <summary>Another way to compute the values would change the jewels that players already own.</summary>
    [Fact]
    public void A_jewel_from_a_save_has_the_same_values_as_in_all_earlier_versions()
    {
        ItemInfo savedJewel = CreateJewel(firstNumber: 17, secondNumber: 4711);

        Assert.Equal(1696, savedJewel.statLines[0].statLongValue);
        Assert.Equal(3280, savedJewel.statLines[1].statLongValue);
    }

    [Fact]
    public void The_rating_of_a_jewel_tells_from_0_to_10_how_close_it_is_to_the_best_one()
    {
        ItemInfo[] jewels = [.. Enumerable.Range(1, 1000).Select(number => CreateJewel(firstNumber: number, secondNumber: 1))];
        double bestAttack = jewels.Max(jewel => jewel.statLines[0].statLongValue);

        Assert.All(jewels, jewel => Assert.Equal(10.0 * jewel.statLines[0].statLongValue / bestAttack, jewel.GetStatLongRating(Attack, 0), tolerance: 0.1));
    }

    [Theory]
    [InlineData(Critical)]
    [InlineData(CriticalDamage)]
    public void The_more_a_jewel_raises_a_rate_the_higher_is_its_rating_up_to_10(eStatType stat)
    {
        ItemInfo[] jewels = [.. CreateThousandJewels(JewelForCriticalHits)];
        double bestRate = jewels.Max(jewel => GetRate(jewel, stat));

        Assert.All(jewels, jewel => Assert.Equal(10.0 * GetRate(jewel, stat) / bestRate, jewel.GetStatFloatRating(stat, jewel.GetStatIndex(stat)), tolerance: 0.6));
    }

    /// <summary>All swords add the same, and each jewel a random amount.</summary>
    [Theory]
    //          stat            part of the sword's rate that the worst jewel adds
    [InlineData(Critical,       0.25)]
    [InlineData(CriticalDamage, 0.6)]
    public void The_best_jewels_raise_a_rate_as_much_as_a_sword_and_the_worst_only_by_a_part_of_it(eStatType stat, double lowestPart)
    {
        double rateOfSword = GetRate(CreateItem(eItemID.Sword, level: 0), stat);

        double[] ratesOfJewels = [.. CreateThousandJewels(JewelForCriticalHits).Select(jewel => GetRate(jewel, stat))];

        Assert.Equal(lowestPart * rateOfSword, ratesOfJewels.Min(), tolerance: 0.05 * rateOfSword);
        Assert.Equal(rateOfSword, ratesOfJewels.Max(), tolerance: 0.06 * rateOfSword);
    }

    [Theory]
    [InlineData(100_000,   "100,000")]
    [InlineData(1_234_567, "1,234a")]
    public void High_stats_can_be_written_in_thousands(long attack, string text)
    {
        Assert.Equal(text, Stats.FormatStatValue(Attack, attack, applyColor: false, abbreviate: true));
        Assert.Equal(attack.ToNumberFormat(), Stats.FormatStatValue(Attack, attack, applyColor: false, abbreviate: false));
    }

    [Theory]
    //          stat            percent  text
    [InlineData(Critical,       12.345f, "12.3%")]
    [InlineData(Critical,       5.5f,    "5.50%")]
    [InlineData(Critical,       0.005f,  "0.005%")]
    [InlineData(Critical,       200f,    "170%")]    // No more counts in a battle.
    [InlineData(Haste,          0.3f,    "0.30%")]
    [InlineData(Haste,          99f,     "95.0%")]
    [InlineData(CriticalDamage, 50f,     "250%")]    // Every hero has 200 % from the start.
    public void Low_rates_are_written_with_more_decimals_and_high_ones_end_at_their_limit(eStatType stat, float percent, string text) =>
        Assert.Equal(text, Stats.FormatStatValue(stat, percent, applyColor: false));

    [Fact]
    public void A_shorter_cool_down_is_written_with_a_minus_and_in_green() =>
        Assert.Equal("[00FF00]-20.0%[-]", Stats.FormatStatValue(Cooltime, 20f, applyColor: true));

    [Fact]
    public void The_critical_damage_of_an_item_is_written_without_the_200_percent_that_every_hero_has()
    {
        ItemInfo sword = CreateItem(eItemID.Sword, level: 0);

        string text = Stats.GetStatString(CriticalDamage, sword, eStatValueCalcType.Value, applyColor: false);

        Assert.Equal(sword.GetStatFloatValue(CriticalDamage), float.Parse(text.TrimEnd('%'), CultureInfo.InvariantCulture), tolerance: 0.01f);
    }

    /// <summary>Allows a tenth more or less, so that items can be balanced without new numbers here.</summary>
    static void AssertIsAbout(float expected, float actual) =>
        Assert.True(MathF.Abs(actual - expected) <= expected / 10f, $"It is {actual:0.#}, and not about {expected:0.#}.");

    static long GetAttackOfSword(int level) => CreateItem(eItemID.Sword, level).GetStatLongValue(Attack, eStatValueCalcType.Value);

    /// <summary>Creates an item of rank S.</summary>
    static ItemInfo CreateItem(eItemID id, int level)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, eItemQuality.S)!;
        item.reinforceLevel = level;
        return item;
    }

    static long GetPowerOfOnePercent(eStatType stat)
    {
        var item = new ItemInfo();
        item.AddStat(stat);
        item.statLines[0].statFloatValue = 0.5f;    // counts twice, already without an enhancement
        return item.GetItemBattlePower();
    }

    /// <summary>What an item without enhancements adds to a rate.</summary>
    static double GetRate(ItemInfo item, eStatType stat) => item.statLines.Single(line => line.statType == stat).statFloatValue;

    /// <summary>Raises the chance of critical hits and their damage. It has a number without a name.</summary>
    const eItemID JewelForCriticalHits = (eItemID)4087;

    static IEnumerable<ItemInfo> CreateThousandJewels(eItemID id) => Enumerable.Range(1, 1000).Select(number => CreateJewel(number, number, id));

    static ItemInfo CreateRaidSword(int bonusPercent)
    {
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;
        sword.randomSeed = bonusPercent;
        sword.ComputeStatLines();
        return sword;
    }

    /// <summary>Creates a jewel of rank S. The usual one raises attack and health.</summary>
    static ItemInfo CreateJewel(int firstNumber, int secondNumber, eItemID id = (eItemID)4001)
    {
        ItemInfo jewel = ItemData.Instance.GetItem(id)!;
        jewel.randomSeed = firstNumber;
        jewel.randomSeed2 = secondNumber;
        jewel.ComputeStatLines();
        return jewel;
    }
}
