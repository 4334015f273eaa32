using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The catalogue of all equipment, and the window that shows an item's stats at each level.</summary>
public sealed class CatalogueTests : ItemWindowPlay
{
    const string Weapons = "무기", Armour = "방어구";

    [Fact]
    public void The_catalogue_lists_equipment_of_the_chosen_kind_and_grade()
    {
        OpenCatalogue(Weapons, S);
        Assert.True(IsListed(Sword, S));
        Assert.False(IsListed(Sword, C));
        Assert.False(IsListed(ClothHat, S));

        OpenCatalogue(Armour, S);
        Assert.True(IsListed(ClothHat, S));
        Assert.False(IsListed(Sword, S));
        Assert.False(IsListed(RingMage, S));
    }

    [Fact]
    public void A_touch_on_a_piece_of_the_catalogue_shows_what_its_levels_bring()
    {
        OpenCatalogue(Weapons, S);

        Touch(Window.Find<ListRow>(GetName(Sword, S)));

        Assert.Equal(eWindowType.ItemUpgradeInfo, ShownWindow);
    }

    [Theory]
    //          item          grades
    [InlineData(Sword,        "C B A S")]
    [InlineData(RingMage,     "B A S")]
    [InlineData(RareRune1,    "B A S")]
    [InlineData(LegendJewel0, "S")]
    [InlineData(DragonSlayer, "S")]
    public void The_window_for_an_items_levels_has_a_tab_for_each_grade_that_the_item_can_get(eItemID id, string grades)
    {
        OpenWindow(eWindowType.ItemUpgradeInfo, ItemData.Instance.GetSinglePiece(id)!);

        Assert.Equal(grades, ReadEnabledGrades());
    }

    /// <summary>With each grade, a rune becomes another rune with more stats.</summary>
    [Theory]
    [InlineData(Sword)]
    [InlineData(RareRune1)]
    [InlineData(LegendJewel0)]
    [InlineData(DragonSlayer)]
    public void The_tab_of_each_grade_shows_the_stats_that_the_item_has_there_at_level_1(eItemID id)
    {
        OpenWindow(eWindowType.ItemUpgradeInfo, ItemData.Instance.GetSinglePiece(id)!);

        foreach (ItemInfo itemOfGrade in GetItemInEachGrade(id))
        {
            GradeTabs.OpenTab((int)itemOfGrade.itemQuality);
            Wait(seconds: 0.1f);
            Assert.Contains(DescribeStats(itemOfGrade.CopyAtLevel(1), id), Window.GetVisibleTexts());
        }
    }

    [Fact]
    public void The_window_lists_all_levels_of_every_piece_of_equipment()
    {
        Assert.All(CreateOneOfEachEquipment(), item =>
        {
            OpenWindow(eWindowType.ItemUpgradeInfo, item);
            Assert.True(HasRoomForAllLevels());
            CloseWindows();
        });
    }

    /// <summary>The random values of a raid item follow from a seed, which must stay the same.</summary>
    [Fact]
    public void A_look_at_the_levels_of_an_item_doesnt_change_the_item()
    {
        Assert.All(CreateOneOfEachEquipment(), item =>
        {
            int previousSeed = item.randomSeed;
            OpenWindow(eWindowType.ItemUpgradeInfo, item);
            Assert.Equal(previousSeed, item.randomSeed);
            Assert.Equal(0, item.reinforceLevel);
            CloseWindows();
        });
    }

    static TabControl GradeTabs => Window.GetComponentsInChildren<TabControl>().Single();

    /// <summary>The grades whose tabs can be touched, such as "B A S".</summary>
    static string ReadEnabledGrades()
    {
        string[] allGrades = ["C", "B", "A", "S"];
        Button[] tabs = [.. GradeTabs.Object.GetComponentsInChildren<Button>()];
        return string.Join(' ', allGrades.Where((_, index) => tabs[index].IsEnabled));
    }

    /// <summary>Creates an item in its lowest grade, and what becomes of it with each promotion.</summary>
    static IEnumerable<ItemInfo> GetItemInEachGrade(eItemID id)
    {
        for (ItemInfo? item = ItemData.Instance.GetSinglePiece(id); item is not null; item = Upgrading.GetUpgradedItem(item))
            yield return item;
    }

    /// <summary>The lines with which the window describes an item. Raid items also have a line for their random values.</summary>
    /// <param name="firstId">The item in its lowest grade.</param>
    static string DescribeStats(ItemInfo item, eItemID firstId)
    {
        item.ComputeStatLines();
        IEnumerable<string> stats = ItemStatLine.GetLines(item, firstId).Select(line => Phrase.NameAndValue(line.Name, line.Value));
        return string.Join("\n", stats) + (item.IsRaidItem() ? $"\n[00FF00]{Locale.Text("추가 랜덤 속성")}[-]" : "");
    }

    /// <summary>
    /// Creates a piece of each kind of equipment. They differ much: runes turn into other runes, accessories start at grade B, raid items have one grade and random
    /// values.
    /// </summary>
    static ItemInfo[] CreateOneOfEachEquipment()
    {
        ItemInfo[] equipment = [.. ItemData.Instance.itemList.Where(item => item.HasStatLines()).DistinctBy(item => item.itemID).Select(item => item.CopyAsSinglePiece())];
        Assert.NotEmpty(equipment);
        return equipment;
    }

    /// <summary>Whether the open list is long enough for the levels from 0 to 80.</summary>
    static bool HasRoomForAllLevels()
    {
        const int levelsWithZero = 81;
        const float minRowHeight = 96f;
        return Window.GetComponentsInChildren<LongList>().Single().Scroll.ContentLength >= levelsWithZero * minRowHeight;
    }

    static void OpenCatalogue(string kind, eItemQuality grade)
    {
        CloseWindows();
        OpenWindow(eWindowType.AllEquipment);
        Touch(Window.Find<Button>(Locale.Text(kind)));
        Touch(Window.Find<Button>(Locale.Text(Util.QualityNames[(int)grade])));
        Wait(seconds: 0.5f);
    }

    static bool IsListed(eItemID id, eItemQuality grade) =>
        Window.GetComponentsInChildren<ListRow>().Any(row => row.Object.IsActive && row.Title.Text == GetName(id, grade));

    static string GetName(eItemID id, eItemQuality grade) => GetItem(id, grade).GetItemNameBBCode(needShort: false);
}
