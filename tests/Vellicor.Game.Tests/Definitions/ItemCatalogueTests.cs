using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

public class ItemCatalogueTests
{
    /// <summary>Members of eItemID that aren't items of this main server. Runes have rows of their own.</summary>
    static readonly eItemID[] membersWithoutItem =
        [eItemID.None, eItemID.FairyStone, eItemID.EpicJewel13, eItemID.SeraphimNecklace, eItemID.DarksightTrinket, eItemID.VenomRing, eItemID.Max];

    /// <summary>Saves know an item by its number: if two items share one, or a row is missing, players lose what they own.</summary>
    [Fact]
    public void Every_number_leads_to_one_item_and_first_to_its_lowest_grade()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemData data = ItemData.Instance;
        eItemID[] ids = Enum.GetValues<eItemID>();
        Assert.Distinct(ids);
        Assert.All(ids.Except(membersWithoutItem), id => Assert.True(data.GetItem(id) is not null || id.ToString().Contains("Rune"), $"{id} has no row in the catalogue."));
        Assert.All(membersWithoutItem, id => Assert.Null(data.GetItem(id)));
        Assert.All(data.itemList, item => Assert.True(data.GetItem(item.itemID)!.itemQuality <= item.itemQuality, item.itemID.ToString()));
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
    public void The_player_reads_what_kind_of_item_it_is()
    {
        using World world = OnServer.Start(mainServer: 7);
        eItemID[] ids = [eItemID.Staff, eItemID.ChainGlove, eItemID.RingMage, eItemID.LegendRune0, eItemID.Essence];
        ItemInfo[] items = [.. ids.Select(id => ItemData.Instance.GetItem(id)!)];
        Assert.Equal(["장비-무기(지팡이)", "장비-글러브(사슬)", "장비-반지", "룬", "재료"], items.Select(item => item.GetKindText()));
        Assert.Equal(["무기", "방어구", "장신구", "룬", ""], items.Select(item => item.GetBasicEquipmentTypeString()));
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
        Assert.Distinct(ItemData.Instance.itemList.Select(item => (item.itemID, item.itemQuality)));

        static (bool Ice, bool Hell, bool Everywhere) Drops(eItemID id) =>
            ItemData.Instance.GetItem(id) is { } item ? (item.canDropIceKingdom, item.canDropHell, item.canDrop) : default;
        static IEnumerable<bool> HaveFineMaterials() => Enum.GetValues<eStageMode>().Take(3).Select(ItemData.Instance.HasOwnMaterials);
    }

    [Fact]
    public void Whoever_changes_an_item_leaves_the_catalogue_as_it_is()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemData.Instance.GetItem(eItemID.Bow)!.statLines[0].statLongValue = 0;
        Assert.NotEqual(0, ItemData.Instance.GetItem(eItemID.Bow)!.statLines[0].statLongValue);
    }

    static string Lines(ItemInfo item) => string.Join(", ", item.statLines.Select(line =>
        $"{line.statType}{(line.statValueCalcType == eStatValueCalcType.Percentage ? "%" : "")} {(Util.IsWholeAmount(line.statType) ? line.statLongValue : line.statFloatValue):0.####}"));
}
