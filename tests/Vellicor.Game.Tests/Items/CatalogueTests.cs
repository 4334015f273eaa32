namespace Vellicor.Game.Tests;

public sealed class CatalogueTests
{
    /// <summary>Runes change into others, jewellery begins at B, raid gear exists in one grade only and has values that are rolled.</summary>
    [Fact]
    public void Every_piece_of_equipment_shows_how_it_grows()
    {
        using var play = new ShellPlay();
        List<ItemInfo> rows = ItemData.Instance.itemList.FindAll(row => row.IsEquipmentItem());
        Assert.NotEmpty(rows);
        foreach (ItemInfo row in rows.DistinctBy(row => row.itemID))
        {
            ItemInfo item = row.ShallowCopy(needToReset: true);
            ShellPlay.Windows.Show(play, eMessageBoxType.ItemUpgradeInfo, item);
            LongList list = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<LongList>().Single();
            Assert.True(list.Scroll.ContentLength >= 81 * 96f, item.GetItemName(needShort: false));
            ShellPlay.Windows.CloseAll();
            Assert.Equal((row.randomSeed, 0), (item.randomSeed, item.reinforceLevel));
        }
    }
}
