/*
 * Checks that items survive being written to JSON and read again, and that the written form stays
 * the same. Save packs an item's state and writes it, and Read does the reverse. Load goes further
 * and puts the state that was read onto a fresh item from the catalogue. Tests of a whole round
 * trip use Load, while those of older or damaged texts look at the result of Read alone.
 */
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>How items are written into saves. What earlier versions of the game have written must stay readable.</summary>
public sealed class ItemSavingTests : IDisposable
{
    readonly World world = OnServer.Start(mainServer: 7);

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_weapon_from_a_raid_comes_back_from_a_save_with_all_that_it_has()
    {
        // The sword is random, so the expected values below are taken from it and not written as
        // constants.
        ItemInfo sword = ItemData.Instance.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.Weapon)!;
        sword.reinforceLevel = 61;
        sword.itemLock = true;
        sword.failedCount = 3;
        sword.SetItemAbility(eItemID.MagicScrollPiercing2);

        ItemInfo loadedSword = Load(Save(sword));

        Assert.Equal(61, loadedSword.reinforceLevel);
        Assert.True(loadedSword.itemLock);
        Assert.Equal(3, loadedSword.failedCount);
        Assert.Equal(sword.itemAbility, loadedSword.itemAbility);
        Assert.Equal(sword.DescribeSpecialAbility(), loadedSword.DescribeSpecialAbility());
        Assert.Equal(sword.GetItemBattlePower(), loadedSword.GetItemBattlePower());
        // Saving the loaded sword again also reveals a loss in saved numbers that no line above
        // compares.
        Assert.Equal(Save(sword), Save(loadedSword));
    }

    [Fact]
    public void The_jewel_in_a_socket_comes_back_from_a_save_with_its_random_values()
    {
        ItemInfo jewel = ItemData.Instance.GetRandomJewel(S)!;
        jewel.reinforceLevel = 4;
        jewel.failedCount = 5;
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, S)!;
        sword.MakeSocket();
        sword.SetSocketItem(jewel);

        // The jewel is never saved by itself, so it can only come back as a part of the sword's
        // save.
        ItemInfo loadedJewel = Load(Save(sword)).socketItem!;

        Assert.Equal(4, loadedJewel.reinforceLevel);
        Assert.Equal(5, loadedJewel.failedCount);
        Assert.Equal(jewel.GetItemName(needShort: false), loadedJewel.GetItemName(needShort: false));
        // Tuples are compared by their values, and the order of the lines counts.
        Assert.Equal(jewel.statLines.Select(line => (line.statType, line.statLongValue, line.statFloatValue)),
            loadedJewel.statLines.Select(line => (line.statType, line.statLongValue, line.statFloatValue)));
    }

    /// <summary>The first four numbers are those of the item, its rank, its level and its count.</summary>
    [Fact]
    public void An_item_is_saved_as_in_all_earlier_versions()
    {
        ItemInfo bow = ItemData.Instance.GetItem(eItemID.Bow, B)!;
        bow.reinforceLevel = 3;

        // Rank B is written as 1. The whole text is compared, so even one more number in either
        // list would fail.
        Assert.Equal("""{"i1":{"a":[1,1,3,1,0,0,0,0,0,0,0],"b":[0,0,0,0,0,0,0]}}""", Save(bow));
    }

    [Fact]
    public void An_item_from_the_shorter_save_of_an_early_version_can_be_read()
    {
        // The list ends after five numbers, and the fifth, 2, makes the item locked. Rank A is 2.
        ItemInfo bow = Read("""{"i1":{"a":[1,2,7,1,2],"b":[]}}""");

        Assert.Equal(eItemID.Bow, bow.itemID);
        Assert.Equal(A, bow.itemQuality);
        Assert.Equal(7, bow.reinforceLevel);
        Assert.Equal(1, bow.count);
        Assert.True(bow.itemLock);
    }

    [Theory]
    [InlineData("""{"i1":{"a":[1,2],"b":[3001]}}""")]                                         // is cut off
    [InlineData("""{"i1":{"a":[1,2,0,-5,0,0,0,0,0,0,0,99],"b":[0,0,0,0,0,0,0]}}""")]    // has a count below zero and a number too many
    public void Numbers_of_an_item_that_are_missing_or_impossible_in_a_damaged_save_are_zero(string save)
    {
        ItemInfo bow = Read(save);

        Assert.Equal(eItemID.Bow, bow.itemID);
        Assert.Equal(A, bow.itemQuality);
        Assert.Equal(0, bow.reinforceLevel);
        Assert.Equal(0, bow.count);
        Assert.False(bow.itemLock);
    }

    [Fact]
    public void An_empty_save_is_no_item()
    {
        // The second list is missing altogether, and reading must cope with that too.
        ItemInfo item = Read("""{"i1":{"a":[]}}""");

        Assert.Equal(eItemID.None, item.itemID);
    }

    static string Save(ItemInfo item)
    {
        // Has to come before writing, since it puts the item's current state into the form that is
        // saved.
        item.SetSaveData();
        return Json.Write(item);
    }

    static ItemInfo Read(string save)
    {
        ItemInfo item = Json.Read<ItemInfo>(save);
        item.LoadSaveData();
        return item;
    }

    /// <summary>Reads an item as the game does it when the player's save is loaded.</summary>
    static ItemInfo Load(string save)
    {
        ItemInfo savedState = Read(save);
        // The saved state only serves to find the item. What the catalogue defines comes from
        // there, and RestoreState then adds what belongs to this one piece, such as its level.
        ItemInfo item = ItemData.Instance.GetItem(savedState)!;
        item.RestoreState(savedState);
        return item;
    }
}
