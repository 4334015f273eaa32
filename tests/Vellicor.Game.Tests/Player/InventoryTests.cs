using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Tests the player's bag: stacks, room, sorting, dismantling, and the search for better equipment.</summary>
public sealed class InventoryTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 2);

    static InventoryManager Bag => InventoryManager.Instance;

    static UserData Player => DataManager.Instance.userData;

    static IReadOnlyList<MailInfoClass> Mails => Player.GetMailList();

    public void Dispose() => play.Dispose();

    [Fact]
    public void Stacks_are_filled_before_new_ones_begin()
    {
        int maxStack = CreateItem(Essence, S).GetMaxStackCount();
        Bag.AddItem(CreateItem(Essence, S), maxStack - 10);
        Bag.AddItem(CreateItem(Essence, S), maxStack + 15);
        Assert.Equal([maxStack, maxStack, 5], GetStacks(Essence));

        // Essence of another quality is another item.
        Bag.AddItem(CreateItem(Essence, A), 1);
        Assert.Equal(2 * maxStack + 5, Bag.GetItemCount(CreateItem(Essence, S)));
        Bag.ConsumeItem(CreateItem(Essence, S), 10);
        Assert.Equal([maxStack, maxStack - 5, 1], GetStacks(Essence));
    }

    [Fact]
    public void Items_without_room_are_collected_in_one_mail()
    {
        FillBag(emptySlots: 1);
        int maxStack = CreateItem(Essence, S).GetMaxStackCount();
        Bag.AddItem(CreateItem(Essence, S), maxStack + 7);
        Assert.Equal([maxStack], GetStacks(Essence));
        AssetInfoClass mailedItem = Assert.Single(Assert.Single(Mails).assetList);
        Assert.Equal((Essence, S, 7), (mailedItem.itemID, mailedItem.itemQuility, mailedItem.amount));

        // The toast says that the items are in the mailbox, so that the player needn't try again.
        Assert.StartsWith("인벤토리가 가득 차서 아이템이 우편함으로 발송되었습니다.",
            ShownMessage, StringComparison.Ordinal);

        Bag.AddItem(CreateItem(Essence, S), 5);
        Assert.Equal(12, Assert.Single(Mails).assetList.Single().amount);
    }

    [Fact]
    public void The_message_about_mailed_items_is_repeated_only_after_there_was_room_again()
    {
        const string message = "인벤토리가 가득 차서 아이템이 우편함으로 발송되었습니다.";

        foreach (bool isTold in (bool[])[true, false, true])
        {
            if (isTold)
            {
                Bag.GetItems().Clear();
                Bag.MarkChanged();
                FillBag(emptySlots: 0);
            }
            else
                Bag.MarkChanged();    // The bag is still full.
            Bag.AddItem(CreateItem(Essence, S), 1);
            Assert.Equal(isTold, Toast.Instance.Object.GetComponentsInChildren<Label>()
                .Any(label => label.Object.IsActive && label.Text.StartsWith(message, StringComparison.Ordinal)));
            play.Step(10f);    // Then the message has disappeared.
        }
    }

    /// <summary>Mails don't store sockets. So the item goes into the full bag.</summary>
    [Fact]
    public void An_item_with_a_socket_is_never_mailed()
    {
        FillBag(emptySlots: 0);
        ItemInfo hat = CreateItem(PlateHat, S);
        hat.MakeSocket();
        Bag.AddItem(hat, 1);
        Assert.Empty(Mails);
        Assert.Single(GetStacks(PlateHat));
    }

    /// <summary>The bag contains a stack of essence with room for ten more. Whatever HasRoom allows must need no mail, and whatever it refuses must need one.</summary>
    /// <param name="emptySlots">Below 0, the bag contains more than it has room for, as some saves do.</param>
    /// <param name="removedItems">The number of swords that are removed before the essence is added.</param>
    /// <param name="essences">The amounts of essence that are added one after the other.</param>
    [Theory]
    [InlineData(-1, 0, true, 10)]
    [InlineData(-1, 1, false, 11)]
    [InlineData(-1, 2, true, 11)]
    [InlineData(0, 0, false, 6, 6)]
    [InlineData(1, 0, true, 5000, 5000)]
    [InlineData(1, 0, false, 5000, 5010)]
    public void The_bag_says_correctly_whether_there_is_room(int emptySlots, int removedItems, bool hasRoom, params int[] essences)
    {
        Bag.AddItem(CreateItem(Essence, S), CreateItem(Essence, S).GetMaxStackCount() - 10);
        FillBag(emptySlots: 0);
        List<ItemInfo> items = Bag.GetItems();
        if (emptySlots < 0)
            items.Add(CreateItem(Sword, C));
        else
            items.RemoveRange(1, emptySlots);
        Assert.Equal(hasRoom, Bag.HasRoom(essences.Select(count => Reward.Item(Essence, S, count)), removedItems));
        Assert.Equal(hasRoom, Bag.HasRoom(CreateItem(Essence, S), essences.Sum(), removedItems));

        items.RemoveRange(1, removedItems);
        foreach (int count in essences)
            Bag.AddItem(CreateItem(Essence, S), count);
        Assert.Equal(hasRoom, Mails.Count == 0);
    }

    [Fact]
    public void A_reward_is_taken_as_far_as_there_is_room()
    {
        FillBag(emptySlots: 2);
        AssetInfoClass swords = Reward.Item(Sword, S, 5);
        swords.reinforce = 4;
        Assert.False(Util.TryGiveReward(swords));
        Assert.Equal(3, swords.amount);
        Assert.Equal([4, 4], Bag.GetItems().Where(item => item.itemQuality == S).Select(item => item.reinforceLevel));
    }

    /// <summary>Some rewards name the random values of a raid item, others leave them open. Items of very old saves have none.</summary>
    [Fact]
    public void A_raid_item_has_random_values_that_stay()
    {
        AssetInfoClass knownSword = Reward.Item(DragonSlayer, S);
        (knownSword.randomSeed, knownSword.randomSeed2, knownSword.itemSpecialAbility) = (7, 8, eItemSpecialAbility.HitRateIncrease);
        Assert.True(Util.TryGiveReward(knownSword));
        Assert.True(Util.TryGiveReward(Reward.Item(SoulStriker, S)));
        ItemInfo newBow = Bag.GetItems().Find(item => item.itemID == SoulStriker)!;
        Assert.NotEqual(0, newBow.randomSeed);
        Assert.All(Bag.GetItems(), AssertHasFinalStats);
        Bag.GetItems().Add(CreateItem(HeavenStaff, S));
        Bag.Init();    // This is called at each start of the game.
        ItemInfo sword = Bag.GetItems().Find(item => item.itemID == DragonSlayer)!;
        Assert.Equal((7, 8, eItemSpecialAbility.HitRateIncrease), (sword.randomSeed, sword.randomSeed2, sword.itemSpecialAbility));
        Assert.All(Bag.GetItems(), item => Assert.DoesNotContain(0, new[] { item.randomSeed, item.randomSeed2, (int)item.itemSpecialAbility }));

        static void AssertHasFinalStats(ItemInfo item)
        {
            long power = item.GetItemBattlePower();
            item.ComputeStatLines();
            Assert.Equal(item.GetItemBattlePower(), power);
        }
    }

    /// <summary>The game is saved at once for one of three raid items, so that a player can't try again for better random values.</summary>
    [Theory]
    [InlineData(0f, true)]
    [InlineData(0.3f, true)]
    [InlineData(0.4f, false)]
    public void A_third_of_the_new_raid_items_is_saved_at_once(float randomValue, bool isSaved)
    {
        const int valuesForItem = 20;

        DataManager.Instance.lastSaveResult = eServerResult.OK;
        play.World.Random.QueueValues([.. Enumerable.Repeat(randomValue, valuesForItem)]);
        Assert.True(Util.TryGiveReward(Reward.Item(SoulStriker, S)));
        Assert.Equal(isSaved, DataManager.Instance.lastSaveResult != eServerResult.OK);
    }

    /// <summary>The windows that show items look at these numbers, and update themselves when they have changed.</summary>
    [Fact]
    public void Windows_learn_of_each_change_of_items_and_runes()
    {
        ItemInfo sword = CreateItem(Sword, C);
        ItemInfo essence = CreateItem(Essence, S);
        ItemInfo rune = ItemData.Instance.GetRandomRune(B)!;
        ItemInfo hat = CreateItem(PlateHat, S);
        hat.MakeSocket();
        AssertNoticed(() => Bag.AddNewItem(sword));
        AssertNoticed(() => Bag.AddItem(essence, 10));
        AssertNoticed(() => Bag.AddItem(essence, 5));
        AssertNoticed(() => Bag.ConsumeItem(essence, 3));
        AssertNoticed(() => Bag.RemoveItem(sword));
        AssertNoticed(Bag.Sort);
        FillBag(emptySlots: 0);
        AssertNoticed(() => Bag.AddItem(hat, 1));    // goes into the full bag
        AssertNoticed(() => RuneInventoryManager.Instance.AddItem(rune));
        Player.userRuneInventoryData.SwitchTo(1);
        AssertNoticed(RuneInventoryManager.Instance.StopViewingEmptySet);
        AssertNoticed(() => RuneInventoryManager.Instance.RemoveItem(rune));

        static void AssertNoticed(Action change)
        {
            (int, int) previousVersions = GetVersions();
            change();
            Assert.NotEqual(previousVersions, GetVersions());
        }

        static (int, int) GetVersions() => (Bag.Version, RuneInventoryManager.Instance.Version);
    }

    /// <summary>
    /// Older saves contain only one set of runes, and not two. In some of them, materials have a reinforce level, which would keep them from stacking.
    /// </summary>
    [Fact]
    public void Items_of_older_saves_are_adapted()
    {
        RuneInventoryManager.Instance.AddItem(ItemData.Instance.GetRandomRune(B)!);
        string twoSets = Player.userRuneInventoryData.ToJson();
        string oneSet = twoSets.Split('_')[0];
        foreach (string runes in (string[])[twoSets, oneSet])
        {
            var loadedPlayer = new UserData();
            loadedPlayer.userRuneInventoryData.LoadSave(runes);
            Assert.Single(loadedPlayer.userRuneInventoryData.GetItemList());
        }

        ItemInfo flower = CreateItem(Flower1, C);
        flower.reinforceLevel = 3;
        Player.userStorageData.LoadSave(SavedItems.Write([flower]));
        Assert.Equal(0, Player.userStorageData.GetItemList().Single().reinforceLevel);

        ItemInfo bead = CreateItem(OblivionBead, ItemData.Instance.GetItem(OblivionBead)!.itemQuality);
        ItemInfo sword = CreateItem(Sword, C);
        ItemInfo bow = CreateItem(Bow, A);
        eItemQuality beadQuality = bead.itemQuality;
        bead.itemQuality = C;
        sword.itemQuality = eItemQuality.Max;
        Assert.Equal([beadQuality, C, A], SavedItems.Read(SavedItems.Write([bead, sword, bow])).Select(item => item.itemQuality));
    }

    /// <summary>Some recipes of the magic cube need an item with a certain reinforce level.</summary>
    [Theory]
    [InlineData(0, 0, 3)]
    [InlineData(3, 3)]
    public void A_slot_of_the_magic_cube_offers_only_items_with_the_needed_level(int neededLevel, params int[] offeredLevels)
    {
        foreach (int level in (int[])[0, 3])
        {
            ItemInfo sword = CreateItem(Sword, S);
            sword.reinforceLevel = level;
            Bag.AddNewItem(sword);
        }
        Assert.Equal(offeredLevels, Bag.GetItemsForCubeSlot([], eItemType.Equipment, Sword, S, neededLevel).Select(item => item.reinforceLevel));
    }

    /// <summary>The set has two slots.</summary>
    [Fact]
    public void In_a_full_set_only_the_rune_that_is_weaker_than_one_in_the_bag_should_be_replaced()
    {
        ItemInfo[] runes = [.. ItemData.Instance.itemList.Where(item => item.IsRune())];
        ItemInfo weakRune = runes.First(rune => rune.itemQuality == B).Copy();
        ItemInfo[] strongRunes = [.. runes.Where(rune => rune.itemQuality == S).Select(rune => rune.Copy())];
        ItemInfo strongRune = strongRunes[0];
        RuneInventoryManager.Instance.AddItem(weakRune);
        RuneInventoryManager.Instance.AddItem(strongRune);
        Assert.False(RuneInventoryManager.Instance.ShouldBeReplaced(weakRune));
        Bag.AddNewItem(strongRunes[1]);
        play.Step(play.World.FixedStepTime);
        Assert.Equal((true, false), (RuneInventoryManager.Instance.ShouldBeReplaced(weakRune), RuneInventoryManager.Instance.ShouldBeReplaced(strongRune)));
    }

    [Fact]
    public void The_storage_offers_its_last_items_first()
    {
        foreach (eItemID item in (eItemID[])[Flower1, Flower2, Flower3])
            StorageManager.Instance.AddNewItem(CreateItem(item, C));
        DataManager.SaveStorageFilter([true, true, true, true, true, true, true, true]);
        Assert.Equal([Flower3, Flower2, Flower1], StorageManager.Instance.GetItemsChosenByFilter().Select(item => item.itemID));
    }

    [Fact]
    public void Rewards_that_dont_exist_are_refused_and_materials_go_to_the_storage()
    {
        Assert.False(Util.TryGiveReward(Reward.Item(FairyStone, S)));
        Assert.False(Util.TryGiveReward(Reward.Asset(eAssetType.Cash, 1)));
        Assert.Throws<ArgumentException>(() => Util.SendMail("", Reward.Asset(eAssetType.Cash, 1)));
        Assert.True(Util.TryGiveReward(Reward.Item(Flower1, C, 3)));
        Assert.Equal(3, StorageManager.Instance.GetItemCount(Flower1));
        Assert.Empty(Mails);
    }

    /// <summary>The essence of the dismantled swords uses the slots of the swords. Five other items are protected, each for another reason.</summary>
    [Fact]
    public void Dismantling_works_in_a_full_bag()
    {
        const int essencePerSword = 3;

        // Without a team, no hero needs any of the items.
        Player.heroData.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);

        ItemInfo lockedItem = CreateItem(Bow, C);
        lockedItem.itemLock = true;
        ItemInfo itemWithAbility = CreateItem(Staff, C);
        itemWithAbility.itemAbility = (eItemAbility)1;
        ItemInfo excludedItem = CreateItem(ClothHat, C);
        DataManager.Instance.excludeItemList.Add(new ExcludeItemInfo { itemID = ClothHat, itemQuality = C });
        ItemInfo betterWeapon = CreateItem(Bow, B);
        ItemInfo ring = CreateItem(RingMage, B);
        ItemInfo[] protectedItems = [lockedItem, itemWithAbility, excludedItem, betterWeapon, ring];
        foreach (ItemInfo item in protectedItems)
            Bag.AddItem(item, 1);

        FillBag(emptySlots: 0);
        int swordCount = GetStacks(Sword).Length;
        Bag.Dismantle(Bag.GetItemsChosenByFilter());
        Assert.Empty(GetStacks(Sword));
        Assert.Equal(swordCount * essencePerSword, Bag.GetItemCount(CreateItem(Essence, C)));
        Assert.Equal(protectedItems.Length, Bag.GetItems().Count(item => item.canBeEquipped));
        Assert.Empty(Mails);
    }

    /// <summary>
    /// The first two digits of the option are the direction: descending or ascending. The other four say by what the bag is sorted: kind, quality,
    /// reinforcement or lock. If they are all 0, the order stays as it was.
    /// </summary>
    [Theory]
    [InlineData("1,0,1,0,0,0,", "2000B 3S 1C 5S 42S")]
    [InlineData("0,1,1,0,0,0,", "42S 5S 3S 1C 2000B")]
    [InlineData("1,0,0,1,0,0,", "3S 5S 42S 2000B 1C")]
    [InlineData("0,1,0,1,0,0,", "1C 2000B 3S 5S 42S")]
    [InlineData("1,0,0,0,0,1,", "1C 3S 5S 42S 2000B")]
    [InlineData("1,0,0,0,0,0,", "42S 1C 2000B 3S 5S")]
    public void The_player_chooses_how_the_bag_is_sorted(string option, string expectedOrder)
    {
        const eItemID rune = (eItemID)2000;

        foreach (ItemInfo item in new[] { CreateItem(Essence, S), CreateItem(Bow, C), CreateItem(rune, B), CreateItem(Sword, S), CreateItem(ClothHat, S) })
        {
            item.itemLock = item.itemID == Bow;
            Bag.AddItem(item, 1);
        }
        play.World.Settings.SetText(Util.GetServerKey() + "ItemSortOption", option);
        Bag.Sort();
        Assert.Equal(expectedOrder, string.Join(' ', Bag.GetItems().Select(item => $"{(int)item.itemID}{item.itemQuality}")));
    }

    [Fact]
    public void The_advisor_finds_better_equipment_for_each_slot()
    {
        Hero knight = Player.heroData.GetHero(eUnitID.GrandKnight)!;
        foreach (Hero hero in Player.heroData.GetHeroList())
            hero.allPosition = hero == knight ? eUnitPosition.B : eUnitPosition.None;
        Assert.Empty(Advisor.Instance.GetBetterGear(knight));

        // A knight can't use a bow.
        foreach (var (id, quality) in new[] { (Bow, S), (Sword, B), (Sword, A), (RingTanker, B), (RingTanker, S), (RingTanker, A) })
            Bag.AddItem(CreateItem(id, quality), 1);
        Assert.Equal(
            [(Sword, A, eEquipSlotType.Weapon), (RingTanker, S, eEquipSlotType.Ring1), (RingTanker, A, eEquipSlotType.Ring2)],
            Advisor.Instance.GetBetterGear(knight).Select(choice => (choice.item.itemID, choice.item.itemQuality, choice.slot)));

        // A locked item stays on the hero.
        ItemInfo lockedSword = CreateItem(Sword, C);
        lockedSword.itemLock = true;
        knight.EquipItem(lockedSword);
        play.Step(play.World.FixedStepTime);
        Assert.DoesNotContain(Advisor.Instance.GetBetterGear(knight), choice => choice.item.IsWeapon());

        // A better ring replaces the weaker of two.
        knight.EquipItem(CreateItem(RingTanker, A), eEquipSlotType.Ring1);
        knight.EquipItem(CreateItem(RingTanker, B), eEquipSlotType.Ring2);
        play.Step(play.World.FixedStepTime);
        SelectItemInfo ring = Assert.Single(Advisor.Instance.GetBetterGear(knight));
        Assert.Equal((S, eEquipSlotType.Ring2), (ring.item.itemQuality, ring.slot));
        Assert.Equal(eEquipSlotType.Ring2, knight.GetEquipmentSlotType(ring.item));
    }

    [Fact]
    public void A_save_with_more_items_than_slots_loses_only_damaged_items()
    {
        const int swordCount = 40;
        const string sword = """{"i1":{"a":[3,0,0,1,0],"b":[]}}""";
        const string unknownItem = """{"i1":{"a":[37,0,0,1,0]}}""";
        const string emptyStack = """{"i1":{"a":[42,0,0,0,0]}}""";

        string swords = string.Join(',', Enumerable.Repeat(sword, swordCount));
        Player.userInventoryData.LoadSave($"[{swords},{unknownItem},{emptyStack},null]");
        Bag.Init();
        Assert.Equal(swordCount, Bag.GetItemCount());
        Assert.Equal(0, Bag.GetEmptySlotCount());
    }

    /// <summary>A rare potion has the same effect as the common one, and is offered in its place.</summary>
    [Fact]
    public void The_player_can_choose_one_potion_for_each_effect()
    {
        foreach (eItemID potion in new[] { PortionAttackStamina, RarePortionAttackStamina, PortionDefence })
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(potion), 1);

        // Always chooses the first potion that is still offered.
        List<ItemInfo> chosenPotions = [];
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
        while (Bag.GetEmptySlotCount() > emptySlots)
            Bag.AddItem(CreateItem(Sword, C), 1);
    }
}
