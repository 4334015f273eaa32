namespace Vellicor.Game.Tests;

/// <summary>The catalogue of all equipment, and the window that shows an item's stats at each level.</summary>
public sealed class CatalogueTests
{
    [Fact]
    public void The_catalogue_lists_equipment_by_kind_and_grade_and_leads_to_its_levels()
    {
        const int weapons = 1, armour = 2;
        using var play = new ShellPlay();
        ShellPlay.Windows.Show(play, eWindowType.AllEquipment);
        TabControl[] tabs = [.. GetWindow().GetComponentsInChildren<TabControl>()];
        tabs[0].OpenTab(weapons);
        tabs[1].OpenTab((int)eItemQuality.S);
        play.Step(0.5f);
        Assert.True(IsListed(eItemID.Sword, eItemQuality.S));
        Assert.False(IsListed(eItemID.Sword, eItemQuality.C));
        tabs[0].OpenTab(armour);
        play.Step(0.5f);
        Assert.False(IsListed(eItemID.Sword, eItemQuality.S));
        Assert.True(IsListed(eItemID.ClothHat, eItemQuality.S));

        play.Touch(GetWindow().GetComponentsInChildren<ListRow>().First().Object);
        Assert.Equal(eWindowType.ItemUpgradeInfo, ShownWindow);

        static SceneObject GetWindow() => ShellPlay.Windows.GetTopWindow()!;
        static bool IsListed(eItemID id, eItemQuality quality)
        {
            string name = ItemData.Instance.GetItem(id, quality)!.GetItemNameBBCode(needShort: false);
            return GetWindow().GetComponentsInChildren<ListRow>().Any(row => row.Object.IsActive && row.Title.Text == name);
        }
    }

    /// <summary>Runes turn into other runes, jewels and raid items have one grade.</summary>
    [Theory]
    [InlineData(eItemID.Sword, "CBAS")]
    [InlineData(eItemID.RingMage, "BAS")]
    [InlineData(eItemID.RareRune1, "BAS")]
    [InlineData(eItemID.LegendJewel0, "S")]
    [InlineData(eItemID.DragonSlayer, "S")]
    public void The_window_shows_what_an_item_gets_with_its_next_grades_and_levels(eItemID id, string expectedGrades)
    {
        using var play = new ShellPlay();
        ItemInfo? item = ItemData.Instance.GetSinglePiece(id)!;
        ShellPlay.Windows.Show(play, eWindowType.ItemUpgradeInfo, item);
        SceneObject window = ShellPlay.Windows.GetTopWindow()!;
        TabControl tabs = window.GetComponentsInChildren<TabControl>().Single();
        IEnumerable<bool> areTabsEnabled = tabs.Object.GetComponentsInChildren<Button>().Select(tab => tab.IsEnabled);
        Assert.Equal(expectedGrades, string.Concat("CBAS".Zip(areTabsEnabled).Where(tab => tab.Second).Select(tab => tab.First)));
        for (; item is not null; item = Upgrading.GetUpgradedItem(item))
        {
            tabs.OpenTab((int)item.itemQuality);
            play.Step(0.1f);
            ItemInfo itemAtNextLevel = item.CopyAtLevel(1);
            itemAtNextLevel.ComputeStatLines();
            IEnumerable<string> stats = ItemStatLine.GetLines(itemAtNextLevel, id).Select(line => Phrase.NameAndValue(line.Name, line.Value));
            string expectedText = string.Join("\n", stats) + (item.IsRaidItem() ? $"\n[00FF00]{Locale.Text("추가 랜덤 속성")}[-]" : "");
            Assert.Contains(expectedText, window.GetComponentsInChildren<Label>().Select(label => label.Text));
        }
    }

    /// <summary>The equipment differs much: runes turn into other runes, accessories start at grade B, raid items have one grade and random values.</summary>
    [Fact]
    public void The_window_shows_all_levels_of_every_piece_of_equipment()
    {
        const int rowCount = 81;
        const float minRowHeight = 96f;
        using var play = new ShellPlay();
        List<ItemInfo> equipment = ItemData.Instance.itemList.FindAll(row => row.HasStatLines());
        Assert.NotEmpty(equipment);
        foreach (ItemInfo row in equipment.DistinctBy(row => row.itemID))
        {
            ItemInfo item = row.CopyAsSinglePiece();
            ShellPlay.Windows.Show(play, eWindowType.ItemUpgradeInfo, item);
            LongList list = ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<LongList>().Single();
            Assert.True(list.Scroll.ContentLength >= rowCount * minRowHeight, item.GetItemName(needShort: false));
            CloseWindows();

            // The window must not change the item itself.
            Assert.Equal(row.randomSeed, item.randomSeed);
            Assert.Equal(0, item.reinforceLevel);
        }
    }
}
