/*
 * Moves items between the bag and the Grand Knight, and checks that none is lost, doubled or
 * altered on the way, and that a fighting hero keeps his share of health when his gear changes.
 * The tests call the hero's own methods without any window. Own puts an item into the bag, Wear or
 * EquipFromBag puts it on, and UnequipIntoBag brings it back. Bag and Knight reach the singletons
 * of the current play, which each test starts anew.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Items that heroes put on and take off.</summary>
public sealed class WearingTests : IDisposable
{
    /// <summary>
    /// The new player's bag is empty at first. Tests that expect no item or a single one in it rely
    /// on that.
    /// </summary>
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static InventoryManager Bag => InventoryManager.Instance;
    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    [Fact]
    public void Also_in_a_full_bag_a_new_sword_changes_places_with_the_one_that_the_hero_wears()
    {
        ItemInfo oldSword = Own(Sword, B, level: 4);
        Knight.Wear(oldSword);
        ItemInfo newSword = Own(Sword, S);
        // Filled last, when the old sword is worn and the new one already lies in the bag. No
        // place is free, so the old sword can only go where the new one was, which is why that
        // index is kept before the exchange.
        FillBag(Bow, C);
        int slotOfNewSword = Bag.GetItems().IndexOf(newSword);

        Knight.EquipFromBag(newSword, eEquipSlotType.Weapon);

        Assert.Same(newSword, Knight.GetItem(eEquipSlotType.Weapon));
        Assert.True(newSword.equipped);
        Assert.Same(oldSword, Bag.GetItems()[slotOfNewSword]);
        Assert.False(oldSword.equipped);
        Assert.Equal(4, oldSword.reinforceLevel);
    }

    /// <summary>Two quick touches can do that.</summary>
    [Fact]
    public void A_sword_that_is_put_on_twice_neither_disappears_nor_comes_back_to_the_bag()
    {
        ItemInfo sword = Own(Sword, S);

        Knight.EquipFromBag(sword, eEquipSlotType.Weapon);
        // The sword is no longer in the bag now. If the hero simply exchanged it for what he
        // wears, he would exchange it for itself, and it could end up in the bag or nowhere.
        Knight.EquipFromBag(sword, eEquipSlotType.Weapon);

        Assert.Same(sword, Knight.GetItem(eEquipSlotType.Weapon));
        Assert.Empty(Bag.GetItems());
    }

    [Fact]
    public void With_a_full_bag_a_hero_cant_take_anything_off()
    {
        ItemInfo sword = Own(Sword, S);
        Knight.Wear(sword);
        FillBag(Bow, C);

        // The refusal is told by the result, and the sword has to stay in its slot.
        bool isTakenOff = Knight.UnequipIntoBag(sword);

        Assert.False(isTakenOff);
        Assert.Same(sword, Knight.GetItem(eEquipSlotType.Weapon));
    }

    [Fact]
    public void A_sword_that_is_taken_off_comes_back_to_the_bag_and_is_still_locked()
    {
        ItemInfo sword = Own(Sword, S);
        // Locked before it is worn, so the lock has to survive both ways, onto the hero and back.
        sword.itemLock = true;
        Knight.Wear(sword);

        Knight.UnequipIntoBag(sword);

        Assert.Null(Knight.GetItem(eEquipSlotType.Weapon));
        ItemInfo returnedSword = Assert.Single(Bag.GetItems());
        Assert.Equal(S, returnedSword.itemQuality);
        Assert.True(returnedSword.itemLock);
        Assert.False(returnedSword.equipped);
    }

    [Fact]
    public void A_knight_keeps_his_sword_when_he_is_given_a_bow()
    {
        ItemInfo sword = Own(Sword, C);
        Knight.Wear(sword);
        ItemInfo bow = Own(Bow, S);

        // The slot is the right one for a weapon, so the bow can be refused only because of the
        // hero. It stays in the bag, and the sword in his hand.
        Knight.EquipFromBag(bow, eEquipSlotType.Weapon);

        Assert.Same(sword, Knight.GetItem(eEquipSlotType.Weapon));
        Assert.Same(bow, Assert.Single(Bag.GetItems()));
    }

    /// <summary>Gear adds health. The battle stands still while the player changes it, so nothing corrects the health later.</summary>
    [Fact]
    public void Half_of_his_health_is_still_half_when_a_fighting_hero_puts_a_hat_on_or_off()
    {
        ItemInfo hat = Own(PlateHat, S);
        Unit unit = StartFightWithHalfOfHealth();

        Knight.Wear(hat);
        // Kept before the hat comes off. If only the maximum rose, the ratio would fall below a
        // half; if only the maximum sank afterwards, it would rise above.
        float ratioWithHat = unit.GetHPRatio();
        long healthWithHat = unit.GetMaxHP();
        Knight.UnequipIntoBag(hat);

        Assert.Equal(0.5f, ratioWithHat);
        Assert.Equal(0.5f, unit.GetHPRatio());
        Assert.True(healthWithHat > unit.GetMaxHP());
    }

    [Fact]
    public void Half_of_his_health_is_still_half_when_a_fighting_hero_changes_to_his_other_gear()
    {
        WearSets(firstSet: Sword, secondSet: PlateArmor);
        Unit unit = StartFightWithHalfOfHealth();
        long previousHealth = unit.GetMaxHP();

        ChangeToSet(2);

        Assert.Equal(0.5f, unit.GetHPRatio());
        Assert.Equal(Knight.MaxHP, unit.GetMaxHP());
        // Makes sure that the sets really differ in health. With equal maxima the ratio would stay
        // a half without any correction.
        Assert.NotEqual(previousHealth, unit.GetMaxHP());
    }

    [Fact]
    public void Half_of_his_health_is_still_half_after_the_player_has_looked_at_the_empty_second_set()
    {
        Knight.Wear(Own(PlateHat, S));
        Unit unit = StartFightWithHalfOfHealth();
        long previousHealth = unit.GetMaxHP();

        ChangeToSet(2);
        float ratioWithoutGear = unit.GetHPRatio();
        // Brings back the set with the hat, so the maximum has to be the same as before the look
        // at the empty one.
        Knight.StopViewingEmptySet();

        Assert.Equal(0.5f, ratioWithoutGear);
        Assert.Equal(0.5f, unit.GetHPRatio());
        Assert.Equal(previousHealth, unit.GetMaxHP());
    }

    /// <summary>Puts the knight on the battlefield and wounds him.</summary>
    static Unit StartFightWithHalfOfHealth()
    {
        Unit unit = ShellPlay.PlaceHero(Knight);
        // An integer division, which rounds down if the maximum is odd. Gear that should count
        // from the start has to be worn before this.
        unit.SetHP(unit.GetMaxHP() / 2);
        return unit;
    }

    /// <summary>Gives the knight two sets of gear with an item in each. He wears the first one.</summary>
    static void WearSets(eItemID firstSet, eItemID secondSet)
    {
        Knight.Wear(Own(firstSet, S));
        // Wear fills the set that is active, so the sets have to be changed between the two items,
        // and back at the end.
        ChangeToSet(2);
        Knight.Wear(Own(secondSet, S));
        ChangeToSet(1);
    }

    /// <summary>
    /// The tests count sets from 1, the hero from 0.
    /// </summary>
    static void ChangeToSet(int number) => Knight.SetActiveSlotIndex(number - 1);
}
