using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

public class ItemSavingTests
{
    [Fact]
    public void An_item_survives_saving_with_all_that_it_has()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo jewel = ItemData.Instance.GetRandomJewel(S)!;
        jewel.reinforceLevel = 4;
        jewel.failedCount = 5;
        ItemInfo sword = ItemData.Instance.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.Weapon)!;
        sword.reinforceLevel = 61;
        sword.itemLock = true;
        sword.failedCount = 3;
        sword.SetItemAbility(eItemID.MagicScrollPiercing2);
        sword.MakeSocket();
        sword.SetSocketItem(jewel);

        ItemInfo loaded = Load(Save(sword));
        Assert.Equal(Save(sword), Save(loaded));
        Assert.Equal(Values(sword), Values(loaded));
        Assert.Equal(Values(jewel), Values(loaded.socketItem!));
        Assert.True(loaded.HasSocketItem());
        Assert.Equal((3, 5), (loaded.failedCount, loaded.socketItem!.failedCount));
    }

    [Fact]
    public void Its_form_is_what_saves_know()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo bow = ItemData.Instance.GetItem(eItemID.Bow, B)!;
        bow.reinforceLevel = 3;
        Assert.Equal("""{"i1":{"a":[1,1,3,1,0,0,0,0,0,0,0],"b":[0,0,0,0,0,0,0]}}""", Save(bow));
    }

    [Theory]
    [InlineData("""{"i1":{"a":[1,2,7,1,2],"b":[]}}""", "1 A 7 1 True")]                                // of an old version
    [InlineData("""{"i1":{"a":[1,2],"b":[3001]}}""", "1 A 0 0 False")]                                  // cut off
    [InlineData("""{"i1":{"a":[]}}""", "0 C 0 0 False")]
    [InlineData("""{"i1":{"a":[1,2,7,-5,0,0,0,0,0,0,0,99],"b":[0,0,0,0,0,0,0]}}""", "1 A 7 0 False")]
    public void Missing_numbers_are_zero(string json, string expected)
    {
        ItemInfo item = Json.Read<ItemInfo>(json);
        item.LoadSaveData();
        Assert.Equal(expected, $"{(int)item.itemID} {item.itemQuality} {item.reinforceLevel} {item.count} {item.itemLock}");
        Assert.All(item.i1.a, number => Assert.Equal(0, number));
    }

    static string Save(ItemInfo item)
    {
        item.SetSaveData();
        return Json.Write(item);
    }

    static ItemInfo Load(string json)
    {
        ItemInfo read = Json.Read<ItemInfo>(json);
        read.LoadSaveData();
        ItemInfo item = ItemData.Instance.GetItem(read)!;
        item.RestoreState(read);
        return item;
    }

    static IEnumerable<(eStatType, long, int)> Values(ItemInfo item) =>
        item.statLines.Select(line => (line.statType, line.statLongValue, BitConverter.SingleToInt32Bits(line.statFloatValue)));
}
