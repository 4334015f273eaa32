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
        Assert.Equal(["", "", "", "공격력(주문력),체력,물리 방어력", ""], items.Select(item => item.GetRuneStatString()));
    }

    [Fact]
    public void A_jewel_of_grade_S_raises_two_different_stats()
    {
        using World world = OnServer.Start(mainServer: 7);
        List<ItemInfo> jewels = ItemData.Instance.itemList.FindAll(item => item.IsJewel() && item.itemQuality == S);
        Assert.Equal(13 * 13, jewels.Count);
        Assert.All(jewels, jewel => Assert.Distinct(jewel.statLines.Select(line => line.statType)));
    }

    /// <summary>The shape of a jewel tells its first stat, and equipment of grade S changes above the levels 30 and 60.</summary>
    [Theory]
    [InlineData(eItemID.PlateHat, A, 5, "metal helm3")]
    [InlineData(eItemID.PlateHat, S, 30, "metal helm4")]
    [InlineData(eItemID.PlateHat, S, 60, "metal helm4_s30")]
    [InlineData(eItemID.PlateHat, S, 61, "metal helm4_s50")]
    [InlineData(eItemID.EpicJewel7, A, 0, "jewel8")]
    [InlineData((eItemID)4091, S, 0, "2jewel8")]
    public void The_picture_of_an_item_tells_its_grade_and_level(eItemID id, eItemQuality quality, int level, string picture)
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!.CopyAtLevel(level);
        Assert.Equal(picture, item.GetSprite());
        Assert.Equal(item.IsJewel() ? picture + "_a" : picture, item.GetTransparentSprite());
    }

    [Theory]
    [InlineData(eItemID.MagicScrollSplash, "단일 타겟 공격 시 10% 확률로")]
    [InlineData(eItemID.MagicScrollFrozen2, "단일 타겟 공격 시 20% 확률로")]
    [InlineData(eItemID.MagicScrollPiercing3, "공격 시 30% 확률로")]
    [InlineData(eItemID.LegendJewel0, "* 소켓에 장착할 수 있습니다.")]
    [InlineData(eItemID.Sword, "")]
    public void An_item_says_what_it_is_good_for(eItemID id, string start)
    {
        using World world = OnServer.Start(mainServer: 7);
        string tooltip = ItemData.Instance.GetItem(id)!.tooltip;
        Assert.StartsWith(start, tooltip, StringComparison.Ordinal);
        Assert.Equal(start.Length > 0, tooltip.Length > 0);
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
