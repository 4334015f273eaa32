using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

public class ItemCatalogueTests
{
    /// <summary>Saves know these ids, and the order decides which grade a look-up by id finds.</summary>
    [Fact]
    public void Ids_and_grades_stay_in_their_order()
    {
        using World world = OnServer.Start(mainServer: 7);
        string[] runes = [.. from block in new[] { (2000, B), (2200, A), (2400, S) }
                             from i in Enumerable.Range(0, 13)
                             select $"{block.Item1 + 13 * i}-{block.Item1 + 13 * i + 11} {block.Item2}"];
        string expected =
            $"""
            5-24 CBAS, 10003-10022 S, 10083-10102 S,
            1 CBAS, 10001 S, 10081 S, 3-4 CBAS, 10000 S, 10080 S, 2 CBAS, 10002 S, 10082 S,
            25 BAS, 28 BAS, 27 BAS, 26 BAS, 29 BAS, 32 BAS, 31 BAS, 30 BAS, 33 BAS, 36 BAS, 35 BAS, 34 BAS,
            42-46 C, 42-46 B, 42-46 A, 42-46 S, 10042 AS,
            49 B, 50 A, 51 S, 10055 S, 52 B, 53 A, 54 S, 10056 S, 55 B, 56 A, 57 S, 10057 S, 10041 B,
            47-48 C, 47-48 B, 47-48 A, 10033-10035 C, 10036 B, 10037 A, 10038 C, 10039 B, 10040 A, 10043-10047 A,
            10048-10052 S, 41 A, 10064 S, 10063 A, 10058-10059 A, 10060 S, 10061 A, 10062 S, 10074-10079 S,
            38 C, 39 A, 40 C, 10023 C, 10028 B, 10024 C, 10029 B, 10025 C, 10030 B, 10026 C, 10031 B, 10027 C, 10032 B,
            {string.Join(", ", runes)},
            3000-3012 A, 4000-4168 S, 10053-10054 S, 10065-10073 S
            """;
        Assert.Equal(expected.ReplaceLineEndings(" "), Ids(ItemData.Instance.itemList));
        Assert.Equal(925, ItemData.Instance.itemList.Count);
    }

    [Theory]
    [InlineData(eItemID.PlateHat, S, "공포 투구 | metal helm4 | 30 | Stamina 10000, Defence 1500, Tough 0.039, DamageReduce 0.036")]
    [InlineData(eItemID.ChainGlove, A, "경비대장의 장갑 | Heavy Glove_3 | 30 | Stamina 1800, Defence 270, Critical 0.048")]
    [InlineData(eItemID.SunStaff, S, "태양의 스태프 | sunstaff | 30 | Attack 3000, Attack% 3000, Cooltime 0.09, Critical 0.18")]
    [InlineData(eItemID.Metal, S, "티타늄 주괴 | metal_s | 9999 | ")]
    [InlineData(eItemID.RarePortionDefence, B, "불굴의 포션(중급) | icon_potion_b2 | 50 | ")]
    [InlineData(eItemID.MagicScrollFrozen2, S, "무기(지팡이) 마법 부여-빙결(중급) | scroll_frozen2 | 50 | ")]
    [InlineData((eItemID)2413, S, "룬 | Ruin Stone_03 | 30 | MagicDamageReduce 0.033, Attack 250, Stamina 750")]
    public void Rows_are_whole(eItemID id, eItemQuality quality, string expected)
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        Assert.Equal(expected, $"{item.GetItemName(needShort: false)} | {item.GetSprite()} | {item.GetMaxStackCount()} | {Lines(item)}");
    }

    [Fact]
    public void Another_main_server_makes_the_catalogue_anew()
    {
        using World world = OnServer.Start(mainServer: 1);
        Assert.Equal((true, false, false), Drops(eItemID.MagicStone));
        Assert.Equal([false, true, false], HaveFineMaterials());
        OnServer.Choose(mainServer: 7);
        Assert.Equal((false, true, false), Drops(eItemID.MagicStone));
        Assert.Equal([false, false, true], HaveFineMaterials());
        Assert.Equal((false, false, false), Drops(eItemID.ReinforcedFabric));
        OnServer.Choose(mainServer: 12);
        Assert.Equal((true, false, false), Drops(eItemID.ReinforcedFabric));
        Assert.Equal((false, false, false), Drops(eItemID.ReinforcedMetal));
        Assert.Equal((false, false, true), Drops(eItemID.Essence));
        Assert.Equal(925, ItemData.Instance.itemList.Count);

        static (bool Ice, bool Hell, bool Everywhere) Drops(eItemID id) =>
            ItemData.Instance.GetItem(id) is { } item ? (item.canDropIceKingdom, item.canDropHell, item.canDrop) : default;
        static IEnumerable<bool> HaveFineMaterials() => Enum.GetValues<eStageMode>().Take(3).Select(ItemData.Instance.HasFineMaterials);
    }

    [Fact]
    public void Look_ups_find_the_lowest_grade_or_nothing()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemData data = ItemData.Instance;
        Assert.Equal([C, B, A], new[] { eItemID.Bow, eItemID.NecklaceMage, eItemID.JewelPiece }.Select(id => data.GetItem(id)!.itemQuality));
        Assert.Equal([null, null, null, null],
            [data.GetItem(eItemID.FairyStone), data.GetItem((eItemID)2012), data.GetItem(eItemID.NecklaceMage, C), data.GetItem(eItemID.VenomRing)]);
        Assert.Equal([60, 22, 120, 0], [
            data.GetSellExcludeAllItem(eItemType.Material, eEquipmentCategoryType.Weapon).Count,
            data.GetSellExcludeAllItem(eItemType.Equipment, eEquipmentCategoryType.Weapon).Count,
            data.GetSellExcludeAllItem(eItemType.Equipment, eEquipmentCategoryType.Armor).Count,
            data.GetSellExcludeAllItem(eItemType.Equipment, eEquipmentCategoryType.Accessory, C).Count]);
        data.GetItem(eItemID.Bow)!.statAddList[0].statLongValue = 0;
        Assert.NotEqual(0, data.GetItem(eItemID.Bow)!.statAddList[0].statLongValue);
    }

    static string Lines(ItemInfo item) => string.Join(", ", item.statAddList.Select(line =>
        $"{line.statType}{(line.statValueCalcType == eStatValueCalcType.Percentage ? "%" : "")} {(Util.IsLongValueType(line.statType) ? line.statLongValue : line.statFloatValue):0.####}"));

    /// <summary>Neighbouring grades of an id, then neighbouring ids of like grades, run together.</summary>
    static string Ids(List<ItemInfo> items)
    {
        var runs = new List<(int First, int Last, string Grades)>();
        foreach (ItemInfo item in items)
        {
            int id = (int)item.itemID;
            if (runs.Count > 0 && runs[^1] is var last && last.Last == id)
                runs[^1] = (id, id, last.Grades + item.itemQuality);
            else
                runs.Add((id, id, item.itemQuality.ToString()));
        }
        for (int i = 1; i < runs.Count;)
        {
            if (runs[i].Grades != runs[i - 1].Grades || runs[i].First != runs[i - 1].Last + 1)
            {
                i++;
                continue;
            }
            runs[i - 1] = (runs[i - 1].First, runs[i].Last, runs[i].Grades);
            runs.RemoveAt(i);
        }
        return string.Join(", ", runs.Select(run => run.First == run.Last ? $"{run.First} {run.Grades}" : $"{run.First}-{run.Last} {run.Grades}"));
    }
}
