using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Items that heroes put on and take off.</summary>
public sealed class WearingTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static InventoryManager Bag => InventoryManager.Instance;
    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    [Fact]
    public void With_a_full_bag_a_new_item_changes_places_with_the_worn_one_but_no_item_can_be_taken_off()
    {
        ItemInfo oldSword = AddToBag(Sword, B);
        oldSword.reinforceLevel = 4;
        ItemInfo newSword = AddToBag(Sword, S);
        newSword.itemLock = true;
        Knight.EquipFromBag(oldSword, eEquipSlotType.Weapon);
        while (!Bag.IsFull())
            AddToBag(Bow, C);
        int newSwordIndex = Bag.GetItems().IndexOf(newSword);

        Knight.EquipFromBag(newSword, eEquipSlotType.Weapon);
        Knight.EquipFromBag(newSword, eEquipSlotType.Weapon);    // The second time, the sword isn't in the bag any more.
        Assert.Same(newSword, Knight.GetItem(eEquipSlotType.Weapon));
        Assert.True(newSword.equipped);
        Assert.Same(oldSword, Bag.GetItems()[newSwordIndex]);
        Assert.False(oldSword.equipped);
        Assert.Equal(4, oldSword.reinforceLevel);
        Assert.Equal(Bag.GetAllSlotCount(), Bag.GetItemCount());

        Assert.False(Knight.UnequipIntoBag(newSword));
        Assert.Same(newSword, Knight.GetItem(eEquipSlotType.Weapon));

        Bag.RemoveItem(oldSword);
        Assert.True(Knight.UnequipIntoBag(newSword));
        Assert.Null(Knight.GetItem(eEquipSlotType.Weapon));
        ItemInfo returnedSword = Bag.GetItems()[^1];
        Assert.Equal(S, returnedSword.itemQuality);
        Assert.True(returnedSword.itemLock);
        Assert.False(returnedSword.equipped);
    }

    [Fact]
    public void An_item_that_a_hero_cannot_wear_stays_in_the_bag()
    {
        ItemInfo sword = AddToBag(Sword, C);
        ItemInfo bow = AddToBag(Bow, S);
        Knight.EquipFromBag(sword, eEquipSlotType.Weapon);
        Knight.EquipFromBag(bow, eEquipSlotType.Weapon);
        Assert.Same(sword, Knight.GetItem(eEquipSlotType.Weapon));
        Assert.Same(bow, Assert.Single(Bag.GetItems()));
    }

    /// <summary>The equipment window pauses the battle, so no battle step corrects the health between two changes.</summary>
    [Fact]
    public void A_fighting_hero_keeps_the_same_percentage_of_health_with_other_equipment()
    {
        ItemInfo hat = AddToBag(PlateHat, S);
        ItemInfo armor = AddToBag(PlateArmor, S);
        Unit unit = ShellPlay.PlaceHero(Knight);
        unit.SetHP(unit.GetMaxHP() / 2);

        Knight.EquipFromBag(hat, eEquipSlotType.Helmet);
        Knight.SetActiveSlotIndex(1);
        AssertHalfHealth(unit);
        Knight.StopViewingEmptySet();
        AssertHalfHealth(unit);
        Knight.SetActiveSlotIndex(1);
        Knight.EquipFromBag(armor, eEquipSlotType.Armor);
        AssertHalfHealth(unit);

        Knight.SetActiveSlotIndex(0);
        AssertHalfHealth(unit);
        Assert.True(Knight.UnequipIntoBag(hat));
        AssertHalfHealth(unit);
    }

    static void AssertHalfHealth(Unit unit)
    {
        Assert.Equal(0.5f, unit.GetHPRatio());
        Assert.Equal(Knight.MaxHP, unit.GetMaxHP());
    }

    static ItemInfo AddToBag(eItemID id, eItemQuality quality)
    {
        Assert.True(Bag.AddNewItem(ItemData.Instance.GetItem(id, quality)!));
        return Bag.GetItems()[^1];
    }
}
