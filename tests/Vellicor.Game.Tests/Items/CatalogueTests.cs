namespace Vellicor.Game.Tests;

/// <summary>The window that shows an item's stats at each level.</summary>
public sealed class CatalogueTests
{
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
            ShellPlay.Windows.CloseAll();

            // The window must not change the item itself.
            Assert.Equal(row.randomSeed, item.randomSeed);
            Assert.Equal(0, item.reinforceLevel);
        }
    }
}
