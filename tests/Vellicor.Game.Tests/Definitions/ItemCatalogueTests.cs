/*
 * Checks which numbers have an item in the catalogue, how the ranks of an item differ, which texts
 * and pictures it gives, and where it drops. xUnit creates the class anew for each test case, so
 * each one starts with its own world on main server 7 and disposes of it at the end. The tests
 * reach the items through Catalogue, either with GetItem or by searching itemList. Those about
 * other main servers call OnServer.Choose first and ask the catalogue only afterwards, because its
 * answers depend on the chosen server.
 */
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The catalogue of all items, from which every new item is copied.</summary>
public sealed class ItemCatalogueTests : IDisposable
{
    /// <summary>Words for kinds of items. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
    const string Gear = "장비", Weapon = "무기", Staff = "지팡이", Glove = "글러브", ChainMail = "사슬", Ring = "반지", Rune = "룬", Material = "재료";

    /// <summary>One of the jewels of rank S, which raise two stats. They have numbers without a name.</summary>
    const eItemID BestJewelForHaste = (eItemID)4091;

    /// <summary>Numbers that belong to no item of this main server.</summary>
    static readonly eItemID[] numbersWithoutItem =
        [eItemID.None, eItemID.FairyStone, eItemID.EpicJewel13, eItemID.SeraphimNecklace, eItemID.DarksightTrinket, eItemID.VenomRing, eItemID.Max];

    readonly World world = OnServer.Start(mainServer: 7);

    /// <summary>
    /// Asks for the instance at each use and keeps none, so that a test that has called
    /// OnServer.Choose doesn't go on with an instance from before the change.
    /// </summary>
    static ItemData Catalogue => ItemData.Instance;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Decides which numbers must have an item. Names with "Rune" in them are left out, so neither
    /// of the two checks on GetItem covers them: LegendRune0, for instance, gives false here. A new
    /// number without an item has to go into numbersWithoutItem, or the test of the numbers fails.
    /// </summary>
    static bool BelongsToItem(eItemID number)
    {
        bool isNameForAllRunes = $"{number}".Contains("Rune", StringComparison.Ordinal);    // Each rune has a number of its own.
        return !isNameForAllRunes && !numbersWithoutItem.Contains(number);
    }

    /// <summary>The regions in which monsters leave an item.</summary>
    static string DescribePlaces(ItemInfo? item)
    {
        // This flag wins over those of the regions. A null item matches none of the patterns and
        // gives an empty text, just like an item that drops in neither region. Both region flags
        // together give "ice kingdom, hellfire".
        if (item is { canDrop: true })
            return "everywhere";
        List<string> places = [];
        if (item is { canDropIceKingdom: true })
            places.Add("ice kingdom");
        if (item is { canDropHell: true })
            places.Add("hellfire");
        return string.Join(", ", places);
    }

    /// <summary>Saves know an item by its number. If two items shared one, or one were missing, players would lose what they own.</summary>
    [Fact]
    public void Each_number_in_a_save_belongs_to_one_item()
    {
        // GetValues returns an entry for each declared name, so two names with the same number
        // show up as a duplicate.
        eItemID[] numbers = Enum.GetValues<eItemID>();

        Assert.Distinct(numbers);
        Assert.All(numbers.Where(BelongsToItem), number => Assert.NotNull(Catalogue.GetItem(number)));
        // The list is checked in this direction too: as soon as one of these numbers gets an item,
        // it has to leave the list.
        Assert.All(numbersWithoutItem, number => Assert.Null(Catalogue.GetItem(number)));
    }

    /// <summary>Many items exist in several ranks, from C to S.</summary>
    [Fact]
    public void Who_asks_for_an_item_without_naming_a_rank_gets_the_one_of_the_lowest_rank() =>
        Assert.All(Catalogue.itemList, item => Assert.True(Catalogue.GetItem(item.itemID)!.itemQuality <= item.itemQuality));

    [Theory]
    //          item                  rank  raised stats
    [InlineData(eItemID.PlateHat,     C,    "Stamina")]
    [InlineData(eItemID.PlateHat,     S,    "Stamina, Defence, Tough, DamageReduce")]
    [InlineData(eItemID.ChainGlove,   A,    "Stamina, Defence, Critical")]
    [InlineData(eItemID.SunStaff,     S,    "Attack, Attack in percent, Cooltime, Critical")]
    [InlineData(eItemID.Metal,        S,    "")]
    public void With_each_rank_gear_raises_another_stat(eItemID id, eItemQuality rank, string raisedStats)
    {
        ItemInfo item = Catalogue.GetItem(id, rank)!;

        // The order of the stat lines counts, since they are joined into one text. Metal has no
        // lines, which gives an empty text.
        Assert.Equal(raisedStats, string.Join(", ", item.statLines.Select(DescribeStat)));

        static string DescribeStat(StatLine line) =>
            line.statValueCalcType == eStatValueCalcType.Percentage ? $"{line.statType} in percent" : $"{line.statType}";
    }

    [Theory]
    [InlineData(eItemID.Sword)]
    [InlineData(eItemID.PlateHat)]
    [InlineData(eItemID.RingMage)]
    public void Each_rank_of_gear_is_several_times_stronger_than_the_one_below(eItemID id)
    {
        // Sorting relies on the values of the ranks rising from C to S, so that Zip pairs each
        // rank with the next one up. Four ranks give three pairs. If one rank has a power of 100,
        // the next must have between 300 and 2,000.
        long[] powers = [.. Catalogue.itemList.Where(item => item.itemID == id).OrderBy(item => item.itemQuality).Select(item => item.GetItemBattlePower())];

        // Without this check, an id that isn't in the list would give no pairs, and Assert.All
        // passes on an empty sequence.
        Assert.InRange(powers.Length, 3, 4);    // Rings have no rank C.
        Assert.All(powers.Zip(powers.Skip(1)), ranks => Assert.InRange(ranks.Second, 3 * ranks.First, 20 * ranks.First));
    }

    [Theory]
    [InlineData(eItemID.Metal,              9999)]
    [InlineData(eItemID.RarePortionDefence, 50)]
    [InlineData(eItemID.MagicScrollFrozen2, 50)]
    public void A_slot_has_room_for_a_stack_of_the_same_material_potion_or_scroll(eItemID id, int pieces) =>
        Assert.Equal(pieces, Catalogue.GetItem(id)!.GetMaxStackCount());

    [Theory]
    [InlineData(eItemID.Staff,       Gear, Weapon, Staff)]
    [InlineData(eItemID.ChainGlove,  Gear, Glove, ChainMail)]
    [InlineData(eItemID.RingMage,    Gear, Ring)]
    [InlineData(eItemID.LegendRune0, Rune)]
    [InlineData(eItemID.Essence,     Material)]
    public void The_player_reads_what_kind_of_item_it_is(eItemID id, params string[] words)
    {
        string kind = Catalogue.GetItem(id)!.GetKindText();

        // Each word only has to occur somewhere in the text, so the order of the words and what
        // stands between them may change.
        Assert.All(words, word => Assert.Contains(word, kind));
    }

    [Fact]
    public void A_rune_names_the_stats_that_it_raises()
    {
        ItemInfo rune = Catalogue.GetItem(eItemID.LegendRune0)!;

        // Assert.All would also accept a rune without any stat lines, so that case has to fail
        // here.
        Assert.NotEmpty(rune.statLines);
        Assert.All(rune.statLines, line => Assert.Contains(Util.GetStatName(line.statType, combineAttack: true), rune.GetRuneStatString()));
    }

    [Fact]
    public void A_jewel_of_rank_S_raises_two_different_stats()
    {
        List<ItemInfo> jewels = Catalogue.itemList.FindAll(item => item.IsJewel() && item.itemQuality == S);

        Assert.NotEmpty(jewels);
        // Counts different stats and not lines, so a jewel that raised the same stat with both
        // lines would give 1 and fail.
        Assert.All(jewels, jewel => Assert.Equal(2, jewel.statLines.DistinctBy(line => line.statType).Count()));
    }

    [Fact]
    public void Gear_of_rank_S_gets_a_new_picture_above_the_levels_30_and_60()
    {
        ItemInfo hat = Catalogue.GetItem(eItemID.PlateHat, S)!;

        // Compares each level with the one before it, beginning with 1 against 0. Level 30 still
        // has the old picture and 31 the new one, so 31 is listed.
        IEnumerable<int> levelsWithNewPicture = Enumerable.Range(1, 80).Where(level => GetPicture(level) != GetPicture(level - 1));

        Assert.Equal([31, 61], levelsWithNewPicture);

        string GetPicture(int level) => hat.CopyAtLevel(level).GetSprite();
    }

    [Theory]
    [InlineData(C, "metal helm1")]
    [InlineData(B, "metal helm2")]
    [InlineData(A, "metal helm3")]
    [InlineData(S, "metal helm4")]
    public void Each_rank_of_gear_has_its_own_picture(eItemQuality rank, string picture) =>
        Assert.Equal(picture, Catalogue.GetItem(eItemID.PlateHat, rank)!.GetSprite());

    /// <summary>The shape of a jewel tells its first stat. In a socket, its picture has no background.</summary>
    [Theory]
    [InlineData(eItemID.EpicJewel7,  "jewel8",  "jewel8_a")]
    [InlineData(BestJewelForHaste,   "2jewel8", "2jewel8_a")]
    public void A_jewel_has_a_picture_for_the_bag_and_one_for_a_socket(eItemID id, string inBag, string inSocket)
    {
        ItemInfo jewel = Catalogue.GetItem(id)!;

        Assert.Equal(inBag, jewel.GetSprite());
        Assert.Equal(inSocket, jewel.GetTransparentSprite());
    }

    [Theory]
    [InlineData(eItemID.MagicScrollSplash,    "10%")]
    [InlineData(eItemID.MagicScrollFrozen2,   "20%")]
    [InlineData(eItemID.MagicScrollPiercing3, "30%")]
    public void A_magic_scroll_names_the_chance_of_its_magic(eItemID id, string chance) =>
        Assert.Contains(chance, Catalogue.GetItem(id)!.tooltip);

    [Fact]
    public void A_jewel_explains_its_use_and_a_sword_needs_no_explanation()
    {
        Assert.NotEqual("", Catalogue.GetItem(eItemID.LegendJewel0)!.tooltip);
        Assert.Equal("", Catalogue.GetItem(eItemID.Sword)!.tooltip);
    }

    /// <summary>The ice kingdom and hellfire are the regions after the forest.</summary>
    [Theory]
    //          server  material                   found in
    [InlineData(1,      eItemID.MagicStone,        "ice kingdom")]
    [InlineData(7,      eItemID.MagicStone,        "hellfire")]
    [InlineData(7,      eItemID.ReinforcedFabric,  "")]
    [InlineData(12,     eItemID.ReinforcedFabric,  "ice kingdom")]
    [InlineData(12,     eItemID.ReinforcedMetal,   "")]
    [InlineData(12,     eItemID.Essence,           "everywhere")]    // a material that isn't fine
    public void On_each_main_server_fine_materials_are_found_in_another_region(int mainServer, eItemID material, string region)
    {
        // The world has already started on server 7. The choice has to come before GetItem,
        // because the drop flags of the item depend on the main server.
        OnServer.Choose(mainServer);

        Assert.Equal(region, DescribePlaces(Catalogue.GetItem(material)));
    }

    [Theory]
    //          server  only region with materials of its own
    [InlineData(1,      eStageMode.IceKingdom)]
    [InlineData(7,      eStageMode.Hellfire)]
    public void Only_one_region_of_a_main_server_has_materials_that_are_found_nowhere_else(int mainServer, eStageMode region)
    {
        OnServer.Choose(mainServer);

        // Keeps the regions for which HasOwnMaterials is true. A second region, or none at all,
        // would make the lists differ.
        Assert.Equal([region], new[] { eStageMode.Forest, eStageMode.IceKingdom, eStageMode.Hellfire }.Where(Catalogue.HasOwnMaterials));
    }

    [Fact]
    public void After_a_change_of_the_main_server_no_item_is_in_the_catalogue_twice()
    {
        // The world began on server 7, so this is a real change. If the new server's items were
        // added to those already there, pairs of number and rank would repeat. The number alone is
        // no key, since the ranks of an item share it.
        OnServer.Choose(mainServer: 12);

        Assert.Distinct(Catalogue.itemList.Select(item => (item.itemID, item.itemQuality)));
    }

    [Fact]
    public void Whoever_changes_an_item_leaves_the_catalogue_as_it_is()
    {
        // GetItem has to copy the stat lines along with the item. If the bow shared them with the
        // catalogue, the zero written below would come back from the second GetItem. The attack is
        // kept as a plain number beforehand, so the change can't reach it.
        ItemInfo bow = Catalogue.GetItem(eItemID.Bow)!;
        long attack = bow.statLines[0].statLongValue;

        bow.statLines[0].statLongValue = 0;

        Assert.Equal(attack, Catalogue.GetItem(eItemID.Bow)!.statLines[0].statLongValue);
    }
}
