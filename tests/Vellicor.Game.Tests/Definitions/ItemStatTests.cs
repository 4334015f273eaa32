using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

public class ItemStatTests
{
    [Theory]
    [InlineData(7, 0, 375)]         // 100 x 2.5 x 1.5
    [InlineData(7, 30, 11_625)]
    [InlineData(7, 31, 12_728)]     // from here on the factor grows: 2.6516, and 12727.5 goes to the even number
    [InlineData(1, 61, 142_290)]    // 256 x 0.05 + 2.5 = 15.3
    [InlineData(3, 61, 285_138)]    // 256 x 0.11 + 2.5 = 30.66
    [InlineData(7, 61, 191_598)]    // 362.04 x 0.05 + 2.5 = 20.602
    public void Amounts_grow_faster_in_three_steps(int mainServer, int level, long worth)
    {
        using World world = OnServer.Start(mainServer);
        var weapon = new ItemInfo { equipmentType = eEquipmentType.Weapon, reinforceLevel = level };
        weapon.AddStat(Attack);
        weapon.statLines[0].statLongValue = 100;
        Assert.Equal(worth, weapon.GetStatLongValue(Attack, eStatValueCalcType.Value));
    }

    [Theory]
    [InlineData(7, 60, 110, 13.725f)]   // 4 x 61 x 0.3 = 73, x 1.5 = 109.5; 0.09 x 61 x 2.5
    [InlineData(7, 61, 130, 14.508f)]   // 4 x 62 x 0.35 = 87; 0.09 x 62 x 2.6
    [InlineData(3, 61, 186, 16.74f)]    // 4 x 62 x 0.5 = 124; 0.09 x 62 x 3
    [InlineData(1, 61, 261, 22.32f)]    // 4 x 62 x 0.7 = 174; 0.18 x 62 x 2
    public void Shares_and_rates_grow_with_the_level(int mainServer, int level, long share, float rate)
    {
        using World world = OnServer.Start(mainServer);
        ItemInfo staff = ItemData.Instance.GetItem(eItemID.SunStaff)!;
        staff.reinforceLevel = level;
        Assert.Equal(share, staff.GetStatLongValue(Attack, eStatValueCalcType.Percentage));
        Assert.Equal(rate, staff.GetStatFloatValue(Cooltime), 0.001f);
    }

    /// <summary>Items add much more critical damage than other rates, so it counts less.</summary>
    [Theory]
    [InlineData(Critical, 1000)]
    [InlineData(CriticalDamage, 100)]
    public void One_percent_of_a_rate_makes_an_item_stronger(eStatType stat, long power)
    {
        using World world = OnServer.Start(mainServer: 7);
        var item = new ItemInfo();
        item.AddStat(stat);
        item.statLines[0].statFloatValue = 0.5f;    // and twice as much at level 0
        Assert.Equal(power, item.GetItemBattlePower());
    }

    [Theory]
    [InlineData(0, 3000)]
    [InlineData(50, 4500)]
    public void A_raid_item_adds_its_bonus(int bonus, long attack)
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;
        sword.randomSeed = bonus;
        sword.ComputeStatLines();
        Assert.Equal(attack, sword.statLines[0].statLongValue);
    }

    [Fact]
    public void Jewels_keep_their_values_by_their_seeds()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo jewel = ItemData.Instance.GetItem((eItemID)4001)!;
        jewel.randomSeed = 17;
        jewel.randomSeed2 = 4711;
        jewel.ComputeStatLines();
        // Each line draws with its own seed, times the stat's number from 1 on.
        int attack = Util.GetRandom(17, 10, 200), stamina = Util.GetRandom(4711 * 2, 10, 200);
        Assert.Equal([attack * 8 * 2, stamina * 10 * 2], jewel.statLines.Select(line => line.statLongValue));
        Assert.Equal(stamina / 20f, jewel.GetStatLongRating(Stamina, 1), 0.001f);
        Assert.Equal(Util.GetRandom(17 * 7, 5, 20) / 2f, jewel.GetStatFloatRating(Critical, 0), 0.001f);
    }

    [Fact]
    public void The_rates_of_a_jewel_lie_below_those_of_other_items_by_what_its_rating_says()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo jewel = ItemData.Instance.GetItem((eItemID)4087)!;
        jewel.randomSeed = 17;
        jewel.randomSeed2 = 4711;
        jewel.ComputeStatLines();
        int critical = Util.GetRandom(17 * 7, 5, 20), criticalDamage = Util.GetRandom(4711 * 10, 20, 35);
        Assert.Equal([Critical, CriticalDamage], jewel.statLines.Select(line => line.statType));
        Assert.Equal(0.006f * 30f * critical / 20f, jewel.statLines[0].statFloatValue, 0.0001f);
        Assert.Equal(0.02f * 30f * criticalDamage * 0.03f, jewel.statLines[1].statFloatValue, 0.0001f);
        Assert.Equal([(critical / 2f).ToDecimalPointFormat(1), (criticalDamage / 3.5f).ToDecimalPointFormat(1)],
            [jewel.GetStatRatingString(Critical, 0), jewel.GetStatRatingString(CriticalDamage, 1)]);
    }

    [Fact]
    public void Texts_show_what_counts()
    {
        using World world = OnServer.Start(mainServer: 7);
        StatData stats = StatData.Instance;
        Assert.Equal(["1,234a", "1,234,567", "100,000"], [
            stats.FormatStatValue(Attack, 1_234_567, applyColor: false, abbreviate: true),
            stats.FormatStatValue(Attack, 1_234_567, applyColor: false, abbreviate: false),
            stats.FormatStatValue(Attack, 100_000, applyColor: false, abbreviate: true)]);
        Assert.Equal(["12.3%", "5.50%", "0.005%", "170%", "250%", "1.50초", "0.15초", "[00FF00]-20.0%[-]"], [
            stats.FormatStatValue(Critical, 12.345f, applyColor: false),
            stats.FormatStatValue(Critical, 5.5f, applyColor: false),
            stats.FormatStatValue(Critical, 0.005f, applyColor: false),
            stats.FormatStatValue(Critical, 200f, applyColor: false),
            stats.FormatStatValue(CriticalDamage, 50f, applyColor: false),
            stats.FormatStatValue(Haste, 50f, applyColor: false),
            stats.FormatStatValue(Haste, 99f, applyColor: false),
            stats.FormatStatValue(Cooltime, 20f, applyColor: true)]);
        // 0.02 x 30 x 2: what the sword adds to the hero's 200 %.
        Assert.Equal("1.20%", stats.GetStatString(CriticalDamage, ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!, eStatValueCalcType.Value, applyColor: false));
    }

    [Fact]
    public void Asking_for_a_range_leaves_the_item_as_it_is()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;
        // 3030 and 4500, each x 2.5 x 1.5; 11362.5 goes to the even number.
        Assert.Equal("랜덤(11,362~16,875)", StatData.Instance.GetStatString(Attack, sword, eStatValueCalcType.Value, applyColor: false));
        Assert.Equal(3000, sword.statLines[0].statLongValue);
    }
}
