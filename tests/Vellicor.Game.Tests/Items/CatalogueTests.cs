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

        IEnumerable<bool> areTabsEnabled = GradeTabs.Object.GetComponentsInChildren<Button>().Select(tab => tab.IsEnabled);
        string[] allGrades = ["C", "B", "A", "S"];
        Assert.Equal(grades.Split(' '), allGrades.Zip(areTabsEnabled).Where(tab => tab.Second).Select(tab => tab.First));
    }

    /// <summary>With each grade, a rune becomes another rune with more stats. Raid items have random values, too.</summary>
    [Theory]
    [InlineData(Sword)]
    [InlineData(RareRune1)]
    [InlineData(LegendJewel0)]
    [InlineData(DragonSlayer)]
    public void The_window_shows_the_stats_that_an_item_has_after_its_next_promotion_and_its_next_level(eItemID id)
    {
        ItemInfo? item = ItemData.Instance.GetSinglePiece(id)!;
        OpenWindow(eWindowType.ItemUpgradeInfo, item);

        for (; item is not null; item = Upgrading.GetUpgradedItem(item))
        {
            GradeTabs.OpenTab((int)item.itemQuality);
            Wait(seconds: 0.1f);

            Assert.Contains(DescribeStats(item.CopyAtLevel(1)), Window.GetVisibleTexts());
        }

        string DescribeStats(ItemInfo itemAtLevel)
        {
            itemAtLevel.ComputeStatLines();
            IEnumerable<string> stats = ItemStatLine.GetLines(itemAtLevel, id).Select(line => Phrase.NameAndValue(line.Name, line.Value));
            return string.Join("\n", stats) + (itemAtLevel.IsRaidItem() ? $"\n[00FF00]{Locale.Text("추가 랜덤 속성")}[-]" : "");
        }
    }

    /// <summary>The equipment differs much: runes turn into other runes, accessories start at grade B, raid items have one grade and random values.</summary>
    [Fact]
    public void The_window_shows_all_levels_of_every_piece_of_equipment_and_leaves_the_piece_as_it_is()
    {
        const int levelsWithZero = 81;
        const float minRowHeight = 96f;
        ItemInfo[] equipment = [.. ItemData.Instance.itemList.Where(row => row.HasStatLines()).DistinctBy(row => row.itemID)];
        Assert.NotEmpty(equipment);

        foreach (ItemInfo row in equipment)
        {
            ItemInfo item = row.CopyAsSinglePiece();
            OpenWindow(eWindowType.ItemUpgradeInfo, item);

            ScrollPanel list = Window.GetComponentsInChildren<LongList>().Single().Scroll;
            Assert.True(list.ContentLength >= levelsWithZero * minRowHeight, item.GetItemName(needShort: false));
            Assert.Equal(row.randomSeed, item.randomSeed);
            Assert.Equal(0, item.reinforceLevel);
            CloseWindows();
        }
    }

    static TabControl GradeTabs => Window.GetComponentsInChildren<TabControl>().Single();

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
