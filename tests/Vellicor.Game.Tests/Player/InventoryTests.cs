/*
 * Plays a headless game as a new player and checks what the bag, the storage, the runes and the
 * gear advisor do with items, from stacking and mailing to loading old saves. xUnit creates an
 * instance of the class for each test case, so each case begins with its own game from the same
 * seed, and Dispose ends it. The managers are reached through static properties, so the game in
 * the field must exist before a helper is called. Tests about room first set the number of empty
 * slots with FillBag, then act, and then compare stacks and mails, because pieces without room
 * turn up in a mail.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Tests the player's bag: stacks, room, sorting, dismantling, and the search for better equipment.</summary>
public sealed class InventoryTests : IDisposable
{
    /// <summary>
    /// Serves as the key for Locale.Text. Tests compare only the beginning of the shown message
    /// with the result, so more text may follow it.
    /// </summary>
    const string ItemsAreMailed = "인벤토리가 가득 차서 아이템이 우편함으로 발송되었습니다.";

    /// <summary>
    /// The initializer runs before the test body, so the static managers already belong to this
    /// player when a test starts.
    /// </summary>
    readonly Headless play = Headless.NewPlayer(seed: 2);

    /// <summary>
    /// Looked up at each use and not kept in a field, so it follows the game that is current.
    /// </summary>
    static InventoryManager Bag => InventoryManager.Instance;

    static UserData Player => DataManager.Instance.userData;

    static IReadOnlyList<MailInfoClass> Mails => Player.GetMailList();

    /// <summary>How many pieces of essence fit into a slot.</summary>
    static int MaxStack => CreateItem(Essence, S).GetMaxStackCount();

    public void Dispose() => play.Dispose();

    [Fact]
    public void Stacks_are_filled_before_new_ones_begin()
    {
        Bag.AddItem(CreateItem(Essence, S), MaxStack - 10);

        // 10 of these pieces complete the first stack, MaxStack pieces fill a second one, and the
        // last 5 begin a third.
        Bag.AddItem(CreateItem(Essence, S), MaxStack + 15);

        Assert.Equal([MaxStack, MaxStack, 5], GetStacks(Essence));
    }

    [Fact]
    public void Used_up_pieces_come_from_the_last_stack_of_the_same_quality()
    {
        Bag.AddItem(CreateItem(Essence, S), MaxStack + 15);
        // This piece lies behind both stacks of quality S. It would be used up first if only the
        // item's ID counted.
        Bag.AddItem(CreateItem(Essence, A), 1);

        // The stacks of quality S hold MaxStack and 15 pieces. The last one gives its 15 and
        // disappears, and the first gives the other 5.
        Bag.ConsumeItem(CreateItem(Essence, S), 20);

        // GetStacks looks only at the ID, so the 1 is the untouched piece of quality A.
        Assert.Equal([MaxStack - 5, 1], GetStacks(Essence));
        Assert.Equal(MaxStack - 5, Bag.GetItemCount(CreateItem(Essence, S)));
    }

    [Fact]
    public void Items_without_room_come_by_mail_and_a_message_says_so()
    {
        FillBag(emptySlots: 1);

        // The empty slot takes a full stack, and 7 pieces are left for the mail.
        Bag.AddItem(CreateItem(Essence, S), MaxStack + 7);

        // The nested calls demand exactly one mail with exactly one entry, so the 7 pieces may not
        // be split.
        AssetInfoClass mailedItem = Assert.Single(Assert.Single(Mails).assetList);
        Assert.Equal([MaxStack], GetStacks(Essence));
        Assert.Equal(Essence, mailedItem.itemID);
        Assert.Equal(S, mailedItem.itemQuility);
        Assert.Equal(7, mailedItem.amount);
        Assert.StartsWith(Locale.Text(ItemsAreMailed), ShownMessage);
    }

    [Fact]
    public void Further_items_without_room_are_added_to_the_same_mail()
    {
        FillBag(emptySlots: 0);

        // The first call creates the mail with 7 pieces. The second must raise the amount of its
        // entry to 12 and not add an entry or a mail.
        Bag.AddItem(CreateItem(Essence, S), 7);
        Bag.AddItem(CreateItem(Essence, S), 5);

        Assert.Equal(7 + 5, Assert.Single(Assert.Single(Mails).assetList).amount);
    }

    [Fact]
    public void The_message_about_mailed_items_is_repeated_only_after_there_was_room_again()
    {
        FillBag(emptySlots: 0);
        bool isToldAtFirst = IsToldAboutMailWhenEssenceIsAdded();

        bool isToldAgain = IsToldAboutMailWhenEssenceIsAdded();
        // Clears the bag's own list without a method of the manager, so the change has to be
        // reported with MarkChanged afterwards.
        Bag.GetItems().Clear();
        Bag.MarkChanged();
        // The bag is as full as before. Only the time with room in between can bring the message
        // back.
        FillBag(emptySlots: 0);
        bool isToldAfterThereWasRoom = IsToldAboutMailWhenEssenceIsAdded();

        Assert.True(isToldAtFirst);
        Assert.False(isToldAgain);
        Assert.True(isToldAfterThereWasRoom);
    }

    /// <summary>Mails don't store sockets.</summary>
    [Fact]
    public void An_item_with_a_socket_is_never_mailed_but_goes_into_the_full_bag()
    {
        FillBag(emptySlots: 0);
        ItemInfo hat = CreateItem(PlateHat, S);
        hat.MakeSocket();

        // An item without a socket would be mailed here. This one makes the bag hold one item more
        // than it has slots.
        Bag.AddItem(hat, 1);

        Assert.Empty(Mails);
        Assert.Single(GetStacks(PlateHat));
    }

    [Fact]
    public void A_full_bag_has_no_room_for_two_rewards_if_only_one_of_them_fits_on_a_stack()
    {
        AddStackOfEssenceWithRoomFor(10);
        FillBag(emptySlots: 0);

        // Each reward of 6 would fit into the room for 10, but together they are 12. The rewards
        // must therefore be counted as a sum and not one by one.
        AssertRoomForEssence(false, rewards: [6, 6]);
    }

    [Theory]
    //          essence too much  has room
    [InlineData(0,                true)]
    [InlineData(1,                false)]
    public void An_empty_slot_has_room_for_one_more_stack(int superfluousEssence, bool hasRoom)
    {
        AddStackOfEssenceWithRoomFor(10);
        FillBag(emptySlots: 1);

        // The room is 10 pieces on the old stack plus MaxStack in the empty slot. The rewards use
        // up exactly that in the first case and exceed it by one piece in the second.
        AssertRoomForEssence(hasRoom, rewards: [MaxStack, 10 + superfluousEssence]);
    }

    /// <summary>Some old saves contain more items than the bag has slots.</summary>
    [Fact]
    public void A_bag_with_an_item_too_many_still_has_room_for_what_fits_on_a_stack()
    {
        AddStackOfEssenceWithRoomFor(10);
        FillBag(emptySlots: 0);
        AddSwordWithoutSlot();

        // The number of items is already above the number of slots, but the 10 pieces need no
        // slot, so that must not matter.
        AssertRoomForEssence(true, rewards: [10]);
    }

    /// <summary>Some old saves contain more items than the bag has slots. The first slot that becomes free is needed for the item without a slot.</summary>
    [Theory]
    //          removed swords  has room
    [InlineData(1,              false)]
    [InlineData(2,              true)]
    public void A_bag_with_an_item_too_many_has_room_for_a_new_stack_when_two_items_are_removed(int removedSwords, bool hasRoom)
    {
        AddStackOfEssenceWithRoomFor(10);
        FillBag(emptySlots: 0);
        AddSwordWithoutSlot();

        AssertRoomForEssence(hasRoom, rewards: [10 + 1], removedSwords);    // The last piece needs a new stack.
    }

    [Fact]
    public void A_reward_is_taken_as_far_as_there_is_room()
    {
        FillBag(emptySlots: 2);
        AssetInfoClass fiveBows = Reward.Item(Bow, S, 5);
        // The level belongs to the reward and must be passed on to each bow made from it.
        fiveBows.reinforce = 4;

        // Lowers the amount in the passed reward by what the bag takes, so the caller finds the
        // rest there: of 5 bows, 2 fill the empty slots and 3 remain.
        bool isTakenCompletely = Util.TryGiveReward(fiveBows);

        Assert.False(isTakenCompletely);
        Assert.Equal(3, fiveBows.amount);    // are left
        Assert.Equal([4, 4], Bag.GetItems().Where(item => item.itemID == Bow).Select(item => item.reinforceLevel));
    }

    [Fact]
    public void The_random_values_of_a_raid_item_are_those_of_the_reward()
    {
        AssetInfoClass reward = Reward.Item(DragonSlayer, S);
        reward.randomSeed = 7;
        reward.randomSeed2 = 8;
        reward.itemSpecialAbility = eItemSpecialAbility.HitRateIncrease;

        Util.TryGiveReward(reward);
        // Init gives random values to raid items that have none, so it must be shown to leave
        // existing ones alone.
        Bag.Init();    // This is called at each start of the game.

        ItemInfo sword = Bag.GetItems().Find(item => item.itemID == DragonSlayer)!;
        Assert.Equal(7, sword.randomSeed);
        Assert.Equal(8, sword.randomSeed2);
        Assert.Equal(eItemSpecialAbility.HitRateIncrease, sword.itemSpecialAbility);
    }

    [Theory]
    [InlineData("a reward that leaves them open")]
    [InlineData("a very old save")]
    public void A_raid_item_gets_random_values_if_it_has_none_because_it_comes_from(string source)
    {
        // Adding to the list directly goes around the code that hands out rewards, so the staff
        // enters the bag as created, without random values.
        if (source == "a very old save")
            Bag.GetItems().Add(CreateItem(HeavenStaff, S));
        else
            Util.TryGiveReward(Reward.Item(HeavenStaff, S));

        Bag.Init();    // This is called at each start of the game.

        ItemInfo staff = Bag.GetItems().Find(item => item.itemID == HeavenStaff)!;
        // In these fields 0 and None mean that nothing has been drawn yet. A drawn value must
        // therefore differ from them, or it would count as missing.
        Assert.NotEqual(0, staff.randomSeed);
        Assert.NotEqual(0, staff.randomSeed2);
        Assert.NotEqual(eItemSpecialAbility.None, staff.itemSpecialAbility);
    }

    [Fact]
    public void A_new_raid_item_has_its_final_strength_at_once()
    {
        Util.TryGiveReward(Reward.Item(SoulStriker, S));
        ItemInfo bow = Bag.GetItems().Find(item => item.itemID == SoulStriker)!;
        // Has to be read before the stat lines are computed again, because that call would hide a
        // strength that was incomplete at first.
        long powerAtFirst = bow.GetItemBattlePower();

        // Repeats the computation. If it had been left out when the bow was created, the power
        // would change now.
        bow.ComputeStatLines();

        Assert.Equal(bow.GetItemBattlePower(), powerAtFirst);
    }

    /// <summary>The game is saved at once for one of three raid items, so that a player can't try again for better random values.</summary>
    [Theory]
    //          random number  is saved
    [InlineData(0f,            true)]
    [InlineData(0.3f,          true)]
    [InlineData(0.4f,          false)]
    public void A_third_of_the_new_raid_items_is_saved_at_once(float randomNumber, bool isSaved)
    {
        // The values 0.3 and 0.4 lie on both sides of one third, which is where saving at once
        // must stop.
        DrawOnly(randomNumber);

        bool hasSaveBegun = StartsSave(() => Util.TryGiveReward(Reward.Item(SoulStriker, S)));

        Assert.Equal(isSaved, hasSaveBegun);
    }

    [Fact]
    public void Windows_that_show_the_bag_learn_of_each_change()
    {
        ItemInfo sword = CreateItem(Sword, C);
        ItemInfo essence = CreateItem(Essence, S);

        AssertWindowsLearnOf(() => Bag.AddNewItem(sword));
        // The first 10 pieces begin a stack, and the next 5 are added to it. Both ways of adding
        // must be noticed, also the one that leaves the number of items unchanged.
        AssertWindowsLearnOf(() => Bag.AddItem(essence, 10));
        AssertWindowsLearnOf(() => Bag.AddItem(essence, 5));
        AssertWindowsLearnOf(() => Bag.ConsumeItem(essence, 3));
        AssertWindowsLearnOf(() => Bag.RemoveItem(sword));
        // Only one stack of 10 + 5 - 3 = 12 pieces is left, so sorting can't move anything. The
        // version must change nonetheless.
        AssertWindowsLearnOf(Bag.Sort);
    }

    /// <summary>An item with a socket is never mailed.</summary>
    [Fact]
    public void Windows_that_show_the_bag_learn_of_an_item_that_comes_though_the_bag_is_full()
    {
        FillBag(emptySlots: 0);
        ItemInfo hat = CreateItem(PlateHat, S);
        hat.MakeSocket();

        AssertWindowsLearnOf(() => Bag.AddItem(hat, 1));
    }

    [Fact]
    public void Windows_that_show_runes_learn_of_each_change()
    {
        ItemInfo rune = ItemData.Instance.GetRandomRune(B)!;

        AssertWindowsLearnOf(() => RuneInventoryManager.Instance.AddItem(rune));
        // Prepares the next step and is not checked itself. The rune stays in the first set, so it
        // can still be removed at the end.
        Player.userRuneInventoryData.SwitchTo(1);    // the second set, which is empty
        AssertWindowsLearnOf(RuneInventoryManager.Instance.StopViewingEmptySet);
        AssertWindowsLearnOf(() => RuneInventoryManager.Instance.RemoveItem(rune));
    }

    [Theory]
    //          sets in the save
    [InlineData(2)]
    [InlineData(1)]    // an older save
    public void Runes_are_loaded_from_saves_with_one_or_two_sets(int sets)
    {
        // The rune goes into the first set, which is in the save in both cases.
        RuneInventoryManager.Instance.AddItem(ItemData.Instance.GetRandomRune(B)!);
        // The save joins the sets with an underscore. Leaving out the second part gives the shape
        // of the older save.
        string[] savedSets = Player.userRuneInventoryData.ToJson().Split('_');

        // A separate player without runes, so the rune that is found can only come from the loaded
        // text.
        var loadedPlayer = new UserData();
        loadedPlayer.userRuneInventoryData.LoadSave(string.Join('_', savedSets.Take(sets)));

        Assert.Single(loadedPlayer.userRuneInventoryData.GetItemList());
    }

    /// <summary>Materials with an enhancement wouldn't stack with the others.</summary>
    [Fact]
    public void Materials_of_older_saves_lose_their_enhancements()
    {
        ItemInfo flower = CreateItem(Flower1, C);
        flower.reinforceLevel = 3;

        // Replaces the storage's content with a save that was written from a flower of level 3.
        Player.userStorageData.LoadSave(SavedItems.Write([flower]));

        Assert.Equal(0, Assert.Single(Player.userStorageData.GetItemList()).reinforceLevel);
    }

    /// <summary>A bead exists in one quality only, and gear in four.</summary>
    [Fact]
    public void Items_with_an_impossible_quality_are_loaded_with_a_possible_one()
    {
        ItemInfo bead = ItemData.Instance.GetItem(OblivionBead)!;
        // Must be remembered before the next line overwrites it, since it is the quality expected
        // after loading.
        eItemQuality qualityOfBeads = bead.itemQuality;
        bead.itemQuality = C;
        ItemInfo sword = CreateItem(Sword, C);
        // Max isn't a quality that gear can have, so the sword must come back with C.
        sword.itemQuality = eItemQuality.Max;
        // A counterexample: its quality is possible and must survive the loading unchanged.
        ItemInfo bow = CreateItem(Bow, A);

        IEnumerable<ItemInfo> loadedItems = SavedItems.Read(SavedItems.Write([bead, sword, bow]));

        Assert.Equal([qualityOfBeads, C, A], loadedItems.Select(item => item.itemQuality));
    }

    /// <summary>Some recipes of the magic cube need an item that has been enhanced some times.</summary>
    [Theory]
    //          needed level  offered levels
    [InlineData(0,            0, 3)]
    [InlineData(3,            3)]
    public void A_slot_of_the_magic_cube_offers_only_items_with_the_needed_level(int neededLevel, params int[] offeredLevels)
    {
        Own(Sword, S, level: 0);
        Own(Sword, S, level: 3);

        // A needed level of 0 rules out neither sword, while 3 rules out the one that was never
        // enhanced.
        IEnumerable<ItemInfo> offeredItems = Bag.GetItemsForCubeSlot([], eItemType.Equipment, Sword, S, neededLevel);

        Assert.Equal(offeredLevels, offeredItems.Select(item => item.reinforceLevel));
    }

    /// <summary>The set has two slots.</summary>
    [Fact]
    public void In_a_full_set_only_the_rune_that_is_weaker_than_one_in_the_bag_should_be_replaced()
    {
        ItemInfo weakRune = FindRunes(B)[0];
        ItemInfo strongRune = FindRunes(S)[0];
        RuneInventoryManager.Instance.AddItem(weakRune);
        RuneInventoryManager.Instance.AddItem(strongRune);
        // Asked while the bag still has no rune, and kept in a variable because the answer changes
        // below.
        bool shouldBeReplacedBefore = RuneInventoryManager.Instance.ShouldBeReplaced(weakRune);

        // This rune is in the bag and not in the set. It has the same quality as the strong rune,
        // so it is a reason to replace only the weak one.
        Bag.AddNewItem(FindRunes(S)[1]);
        // Lets some game time pass, so that the game can take note of the new rune before it is
        // asked again.
        Wait(seconds: 0.1f);

        Assert.False(shouldBeReplacedBefore);
        Assert.True(RuneInventoryManager.Instance.ShouldBeReplaced(weakRune));
        Assert.False(RuneInventoryManager.Instance.ShouldBeReplaced(strongRune));

        // Copies the runes so that the tests don't put entries of the shared item table into the
        // set or the bag. The order is that of the table, so index 0 and index 1 are different
        // entries even in separate calls.
        static ItemInfo[] FindRunes(eItemQuality quality) =>
            [.. ItemData.Instance.itemList.Where(item => item.IsRune() && item.itemQuality == quality).Select(rune => rune.Copy())];
    }

    [Fact]
    public void The_storage_offers_its_last_items_first()
    {
        // Without this, the result would depend on the stored filter, which could hide the
        // flowers.
        ShowAllKindsOfItemsInStorage();

        foreach (eItemID item in (eItemID[])[Flower1, Flower2, Flower3])
            StorageManager.Instance.AddNewItem(CreateItem(item, C));

        Assert.Equal([Flower3, Flower2, Flower1], StorageManager.Instance.GetItemsChosenByFilter().Select(item => item.itemID));
    }

    [Fact]
    public void Rewards_that_cant_be_owned_are_refused()
    {
        const eItemID itemOfOlderVersion = FairyStone;
        const eAssetType realMoney = eAssetType.Cash;

        Assert.False(Util.TryGiveReward(Reward.Item(itemOfOlderVersion, S)));
        Assert.False(Util.TryGiveReward(Reward.Asset(realMoney, 1)));
        // Here the refusal is an exception and not a return value. Assert.Throws wants exactly
        // this type and accepts no derived one.
        Assert.Throws<ArgumentException>(() => Util.SendMail("", Reward.Asset(realMoney, 1)));
    }

    [Fact]
    public void Rewarded_flowers_go_to_the_storage()
    {
        bool isTaken = Util.TryGiveReward(Reward.Item(Flower1, C, 3));

        Assert.True(isTaken);
        Assert.Equal(3, StorageManager.Instance.GetItemCount(Flower1));
        Assert.Empty(Mails);
    }

    [Fact]
    public void Dismantling_works_in_a_full_bag_because_the_essence_takes_the_place_of_the_items()
    {
        const int essencePerSword = 3;
        DismissTeam();    // Otherwise, its heroes would need some of the items.
        FillBag(emptySlots: 0);
        // Must be counted before dismantling. Each sword has a stack of its own, so the number of
        // stacks is the number of swords.
        int swords = GetStacks(Sword).Length;

        Bag.Dismantle(Bag.GetItemsChosenByFilter());

        Assert.Empty(GetStacks(Sword));
        // Ten swords, for example, would give 30 pieces. They have the quality of the swords,
        // which is C.
        Assert.Equal(swords * essencePerSword, Bag.GetItemCount(CreateItem(Essence, C)));
        // Essence that came while the swords still occupied all slots would have been mailed.
        Assert.Empty(Mails);
    }

    [Theory]
    [InlineData("that is locked")]
    [InlineData("with an ability")]
    [InlineData("of a kind that the player has excluded")]
    [InlineData("of a better quality")]
    [InlineData("that is a ring")]
    public void Dismantling_spares_an_item(string item)
    {
        DismissTeam();    // Otherwise, its heroes would need some of the items.
        // The bow of quality C would be dismantled like the sword if the lines below didn't give
        // it a reason to be spared.
        ItemInfo sparedItem = item switch
        {
            "of a better quality" => Own(Bow, B),
            "that is a ring" => Own(RingMage, B),
            _ => Own(Bow, C),
        };
        sparedItem.itemLock = item == "that is locked";
        if (item == "with an ability")
            sparedItem.itemAbility = (eItemAbility)1;
        if (item == "of a kind that the player has excluded")
            DataManager.Instance.excludeItemList.Add(new ExcludeItemInfo { itemID = Bow, itemQuality = C });
        // Shows that dismantling took place at all. Otherwise, the test would also pass if nothing
        // happened.
        Own(Sword, C);

        Bag.Dismantle(Bag.GetItemsChosenByFilter());

        Assert.Contains(sparedItem, Bag.GetItems());
        Assert.Empty(GetStacks(Sword));
    }

    /// <summary>The bag contains five items. Those that are equal by the chosen key are sorted by their quality.</summary>
    [Theory]
    //          sorted by             order
    [InlineData("kind",               "rune, sword, bow, hat, essence")]
    [InlineData("kind, backwards",    "essence, hat, sword, bow, rune")]
    [InlineData("quality",            "sword, hat, essence, rune, bow")]
    [InlineData("quality, backwards", "bow, rune, sword, hat, essence")]
    [InlineData("lock",               "bow, sword, hat, essence, rune")]
    [InlineData("nothing",            "essence, bow, rune, sword, hat")]
    public void The_player_chooses_how_the_bag_is_sorted(string key, string order)
    {
        const eItemID rune = (eItemID)2000;
        Dictionary<eItemID, string> names = new() { [Essence] = "essence", [Bow] = "bow", [rune] = "rune", [Sword] = "sword", [ClothHat] = "hat" };
        // The items come in the order that the case "nothing" expects, since sorting without a key
        // must leave them as they are.
        foreach (ItemInfo item in (ItemInfo[])[CreateItem(Essence, S), CreateItem(Bow, C), CreateItem(rune, B), CreateItem(Sword, S), CreateItem(ClothHat, S)])
        {
            // Only the bow is locked, so it comes first when the lock is the key. The other four
            // then follow by quality.
            item.itemLock = item.itemID == Bow;
            Bag.AddItem(item, 1);
        }

        // Must come before Sort, which takes the key and the direction from the settings.
        ChooseSortKey(key);
        Bag.Sort();

        // Sword and bow are equal by kind, and the sword with S precedes the bow with C in both
        // directions. Likewise, the three items of quality S keep their order when quality is
        // sorted backwards.
        Assert.Equal(order, string.Join(", ", Bag.GetItems().Select(item => names[item.itemID])));
    }

    [Fact]
    public void The_best_gear_in_the_bag_that_a_hero_can_use_is_proposed_for_each_slot()
    {
        Hero knight = FightAlone(eUnitID.GrandKnight);
        // Evaluated before the bag gets any items, to show that the later proposals come from
        // them.
        bool hasProposalWithEmptyBag = Advisor.Instance.GetBetterGear(knight).Count > 0;

        Own(Bow, S);    // isn't for knights
        Own(Sword, B);
        Own(Sword, A);
        // The rings are added neither in rising nor in falling quality, so a choice by position in
        // the bag would fail. With two ring slots, S and A are chosen and B is left over.
        Own(RingTanker, B);
        Own(RingTanker, S);
        Own(RingTanker, A);

        Assert.False(hasProposalWithEmptyBag);
        Assert.Equal(
            [(Sword, A, eEquipSlotType.Weapon), (RingTanker, S, eEquipSlotType.Ring1), (RingTanker, A, eEquipSlotType.Ring2)],
            Advisor.Instance.GetBetterGear(knight).Select(choice => (choice.item.itemID, choice.item.itemQuality, choice.slot)));
    }

    [Fact]
    public void No_gear_is_proposed_in_place_of_a_locked_item()
    {
        Hero knight = FightAlone(eUnitID.GrandKnight);
        ItemInfo lockedSword = CreateItem(Sword, C);
        lockedSword.itemLock = true;
        knight.EquipItem(lockedSword);

        // This sword is better than the worn one and would be proposed if that weren't locked.
        Own(Sword, A);

        Assert.Empty(Advisor.Instance.GetBetterGear(knight));
    }

    [Fact]
    public void A_better_ring_replaces_the_weaker_of_two()
    {
        Hero knight = FightAlone(eUnitID.GrandKnight);
        knight.EquipItem(CreateItem(RingTanker, A), eEquipSlotType.Ring1);
        // The weaker ring is in the second slot on purpose, because a search that simply took the
        // first slot would fail.
        knight.EquipItem(CreateItem(RingTanker, B), eEquipSlotType.Ring2);

        ItemInfo betterRing = Own(RingTanker, S);

        SelectItemInfo proposal = Assert.Single(Advisor.Instance.GetBetterGear(knight));
        // Asks for the slot without equipping the ring. The advisor and the player's own action
        // must agree on it.
        eEquipSlotType slotIfPlayerEquipsIt = knight.GetEquipmentSlotType(betterRing);
        Assert.Same(betterRing, proposal.item);
        Assert.Equal(eEquipSlotType.Ring2, proposal.slot);
        Assert.Equal(eEquipSlotType.Ring2, slotIfPlayerEquipsIt);
    }

    /// <summary>The bag of a new player has fewer slots than the save has swords.</summary>
    [Fact]
    public void A_save_with_more_items_than_slots_loses_only_damaged_items()
    {
        const int swords = 40;
        const string sword = """{"i1":{"a":[3,0,0,1,0],"b":[]}}""";
        const string unknownItem = """{"i1":{"a":[37,0,0,1,0]}}""";
        const string emptyStack = """{"i1":{"a":[42,0,0,0,0]}}""";

        // The damaged entries, among them a bare null, stand behind the swords. The list has 43
        // entries, and 40 must remain.
        Player.userInventoryData.LoadSave($"[{string.Join(',', Enumerable.Repeat(sword, swords))},{unknownItem},{emptyStack},null]");
        Bag.Init();

        Assert.Equal(swords, Bag.GetItemCount());
        // The number of empty slots is 0 and not negative, although there are more items than
        // slots.
        Assert.Equal(0, Bag.GetEmptySlotCount());
    }

    /// <summary>A rare potion has the same effect as the common one, and is offered in its place.</summary>
    [Fact]
    public void The_player_can_choose_one_potion_for_each_effect()
    {
        foreach (eItemID potion in (eItemID[])[PortionAttackStamina, RarePortionAttackStamina, PortionDefence])
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(potion), 1);

        // Always chooses the first potion that is still offered.
        List<ItemInfo> chosenPotions = [];
        // The pattern matches only a list with at least one potion. Each choice removes its effect
        // from the next offer: first the rare attack potion, then the defence potion, then
        // nothing. If chosen effects were still offered, the loop wouldn't end.
        while (StorageManager.Instance.GetPotionItemList(chosenPotions) is [var firstPotion, ..])
            chosenPotions.Add(firstPotion);

        Assert.Equal([RarePortionAttackStamina, PortionDefence], chosenPotions.Select(potion => potion.itemID));
    }

    static ItemInfo CreateItem(eItemID id, eItemQuality quality) => ItemData.Instance.GetItem(id, quality)!;

    /// <summary>The sizes of all stacks of an item in the bag.</summary>
    static int[] GetStacks(eItemID id) => [.. Bag.GetItems().Where(item => item.itemID == id).Select(item => item.count)];

    /// <summary>Adds swords until only some slots are empty.</summary>
    static void FillBag(int emptySlots)
    {
        // Swords don't stack, so each one takes a slot and the loop ends. It adds nothing if there
        // are already fewer empty slots than asked for.
        while (Bag.GetEmptySlotCount() > emptySlots)
            Bag.AddItem(CreateItem(Sword, C), 1);
    }

    /// <summary>
    /// Goes around AddItem, which would mail the sword if the bag is full.
    /// </summary>
    static void AddSwordWithoutSlot() => Bag.GetItems().Add(CreateItem(Sword, C));

    /// <summary>
    /// Call this before FillBag. The essence then needs no slot from the full bag and is the first
    /// item in the list, which AssertRoomForEssence relies on.
    /// </summary>
    static void AddStackOfEssenceWithRoomFor(int furtherEssence) => Bag.AddItem(CreateItem(Essence, S), MaxStack - furtherEssence);

    /// <summary>Checks what the bag says about its room, and then whether it is true.</summary>
    /// <param name="rewards">The pieces of essence in each reward.</param>
    /// <param name="removedSwords">Swords that leave the bag before the rewards come.</param>
    static void AssertRoomForEssence(bool hasRoom, int[] rewards, int removedSwords = 0)
    {
        Assert.Equal(hasRoom, Bag.HasRoom(rewards.Select(count => Reward.Item(Essence, S, count)), removedSwords));
        // Asks the other overload, which gets one total instead of separate rewards. Both must
        // give the same answer.
        Assert.Equal(hasRoom, Bag.HasRoom(CreateItem(Essence, S), rewards.Sum(), removedSwords));

        // Index 0 is the stack of essence, so the swords begin at index 1. The removal comes after
        // the questions, which had to foresee it.
        Bag.GetItems().RemoveRange(1, removedSwords);
        foreach (int count in rewards)
            Bag.AddItem(CreateItem(Essence, S), count);
        Assert.Equal(hasRoom, Mails.Count == 0);    // What has no room is mailed.
    }

    /// <summary>Adds essence to the full bag, and waits until messages have disappeared.</summary>
    /// <returns>Whether a message has said that it is in the mailbox.</returns>
    static bool IsToldAboutMailWhenEssenceIsAdded()
    {
        // Reports a change although the bag is still full. A change alone must not bring the
        // message back, only one that makes room.
        Bag.MarkChanged();
        Bag.AddItem(CreateItem(Essence, S), 1);
        bool isTold = ShownMessage.StartsWith(Locale.Text(ItemsAreMailed), StringComparison.Ordinal);
        // Comes after the message has been read. Without it, the next call could mistake the old
        // message for a new one.
        Wait(seconds: 10f);
        return isTold;
    }

    /// <summary>Lets the next random numbers all be the same.</summary>
    void DrawOnly(float randomNumber)
    {
        // Covers all numbers drawn for the item, so the test needn't know which of them decides
        // about saving.
        const int numbersForItem = 20;
        play.World.Random.QueueValues([.. Enumerable.Repeat(randomNumber, numbersForItem)]);
    }

    static bool StartsSave(Action action)
    {
        // A save that begins replaces this OK with another result, which is how it is noticed. The
        // save must still be running when the action returns.
        DataManager.Instance.lastSaveResult = eServerResult.OK;
        action();
        return DataManager.Instance.lastSaveResult != eServerResult.OK;
    }

    /// <summary>Windows that show items or runes look at two version numbers, and update themselves when one has changed.</summary>
    static void AssertWindowsLearnOf(Action change)
    {
        (int, int) previousVersions = GetVersions();
        change();
        // Tuples are compared by value, so a change of either version is enough.
        Assert.NotEqual(previousVersions, GetVersions());

        static (int, int) GetVersions() => (Bag.Version, RuneInventoryManager.Instance.Version);
    }

    static void ShowAllKindsOfItemsInStorage() => DataManager.SaveStorageFilter([true, true, true, true, true, true, true, true]);

    /// <summary>Without a team, no hero needs any of the items in the bag.</summary>
    static void DismissTeam() => Player.heroData.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);

    /// <summary>Makes a hero the only one of the team.</summary>
    static Hero FightAlone(eUnitID id)
    {
        // Must come first, because it takes every hero out of the team, including the one that is
        // placed next.
        DismissTeam();
        Hero hero = Player.heroData.GetHero(id)!;
        hero.allPosition = eUnitPosition.B;
        return hero;
    }

    void ChooseSortKey(string key)
    {
        // The first two digits are the direction: descending or ascending. The others are kind, quality, reinforcement and lock.
        string option = key switch
        {
            "kind" => "1,0,1,0,0,0,",
            "kind, backwards" => "0,1,1,0,0,0,",
            "quality" => "1,0,0,1,0,0,",
            "quality, backwards" => "0,1,0,1,0,0,",
            "lock" => "1,0,0,0,0,1,",
            _ => "1,0,0,0,0,0,",
        };
        // Sort reads the option under the same key, which begins with the key of the server.
        play.World.Settings.SetText(Util.GetServerKey() + "ItemSortOption", option);
    }
}
