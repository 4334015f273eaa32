/*
 * Drives the window of the magic cube by touches, as a player would, and checks what happens to
 * items, gold, jewels, messages and windows. A test first gives the player what he needs, then
 * opens the cube with a recipe, fills the slots and touches the spin button. Recipes for jewels,
 * dust, level transfers and merges then wait for an answer of the simulated server, which the test
 * supplies, and spin for some seconds of game time. The recipes for rare materials need no answer
 * here. The tests share the field with the open window, from which the slots are looked up, so the
 * window has to be opened before a slot is used.
 */
using static Vellicor.Game.Tests.ItemTexts;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The magic cube, used through its window.</summary>
public sealed class CubeTests : ItemWindowPlay
{
    /// <summary>How the server can fail to say that the connection is fine.</summary>
    const string Refusal = "no", NoAnswer = "";

    /// <summary>
    /// Compared as a whole with the shown message, so a changed wording makes the test fail.
    /// </summary>
    const string NoFittingItem = "알맞은 아이템이 인벤토리에 없습니다.";

    /// <summary>What the player reads who begins with the second slot.</summary>
    const string ChooseSourceOfLevels = "이전할 아이템을 선택해 주세요.", ChooseFirstItemFirst = "아이템 A를 먼저 선택해 주세요.";

    /// <summary>The window of the cube. While it works, another window is over it.</summary>
    SceneObject cube = null!;

    /// <summary>
    /// Looks the slots up again on each access, in the order of the window's children. The tests
    /// rely on this order: materials come first and the result comes last. Before the window is
    /// opened this fails, because the field is still null.
    /// </summary>
    CubeSlot[] Slots => [.. cube.GetComponentsInChildren<CubeSlot>()];
    CubeSlot FirstSlot => Slots[0];
    CubeSlot SecondSlot => Slots[1];
    /// <summary>
    /// Counted from the end, because the number of material slots before it depends on the recipe:
    /// four for jewels, two for a transfer.
    /// </summary>
    CubeSlot ResultSlot => Slots[^1];

    /// <summary>The jewels with the lowest levels are used up. They make room in the full bag.</summary>
    [Fact]
    public void Four_socket_jewels_become_a_better_one_with_a_third_of_their_levels()
    {
        // The sum is 36, which gives 12. The jewel of level 30 isn't part of it.
        const int thirdOfLevels = (9 + 9 + 9 + 9) / 3;
        Own(eAssetType.Gold, 300_000);
        // The best jewel is added first. If the cube took the first four jewels instead of the
        // four lowest ones, the levels would be (30 + 9 + 9 + 9) / 3 = 19.
        AddJewels(levels: [30, 9, 9, 9, 9]);
        // The rings have grade B, so that the searches for a single item of grade S and of grade A
        // below can only find jewels.
        FillBag(RingMage, B);
        OpenCube(ExchangeJewels);
        Touch(Captions.SelectMaterialsAutomatically);
        // Read before the spin, because this is the promise that is later compared with the real
        // jewel.
        string promisedJewel = ResultSlot.Read();

        Touch(Captions.Spin);
        AnswerAndWait("OK");

        ItemInfo newJewel = Assert.Single(Bag.GetItems(), item => item.itemQuality == S);
        ItemInfo remainingJewel = Assert.Single(Bag.GetItems(), item => item.itemQuality == A);
        Assert.Contains($"+{thirdOfLevels}", promisedJewel, StringComparison.Ordinal);
        Assert.Equal(thirdOfLevels, newJewel.reinforceLevel);
        Assert.Equal(30, remainingJewel.reinforceLevel);
        // The exchange costs 200,000 gold, so 100,000 are left.
        Assert.Equal(300_000 - 200_000, Gold);
    }

    [Theory]
    [InlineData(Refusal)]
    [InlineData(NoAnswer)]
    public void Without_a_connection_the_cube_takes_nothing_and_the_player_can_try_again(string answer)
    {
        // More than the 200,000 that this exchange costs, so that a lack of gold can't be what
        // stops the cube.
        Own(eAssetType.Gold, 300_000);
        AddJewels(levels: [9, 9, 9, 9]);
        OpenCube(ExchangeJewels);
        Touch(Captions.SelectMaterialsAutomatically);

        Touch(Captions.Spin);
        // With a refusal the server answers. Without an answer the request stays open, and the
        // cube has to give up by itself within the time that passes here.
        AnswerAndWait(answer);

        Assert.Equal(4, Bag.GetItems().Count(item => item.itemQuality == A));
        Assert.Equal(300_000, Gold);
        // The window that covers the cube during its work must be gone again.
        Assert.Same(cube, Window);
        // A button that stayed locked would keep the player from a second try.
        Assert.DoesNotContain(cube.GetComponentsInChildren<KitButton>(), button => button.IsLocked);
    }

    [Fact]
    public void Without_jewels_none_can_be_selected_automatically_and_a_message_says_so()
    {
        OpenCube(ExchangeJewels);

        Touch(Captions.SelectMaterialsAutomatically);

        Assert.Equal(NoFittingItem, ShownMessage);
    }

    [Fact]
    public void If_the_player_takes_one_of_four_jewels_out_of_the_cube_the_others_stay()
    {
        AddJewels(levels: [0, 0, 0, 0]);
        OpenCube(ExchangeJewels);
        Touch(Captions.SelectMaterialsAutomatically);
        // The range covers the slots 1, 2 and 3. Their items are copied into an array now. A lazy
        // query would read the slots only after the touch, and would compare them with themselves.
        ItemInfo[] otherJewels = [.. Slots[1..4].Select(slot => slot.Item!)];

        FirstSlot.Touch("close");

        Assert.Null(FirstSlot.Item);
        Assert.Equal(otherJewels, Slots[1..4].Select(slot => slot.Item));
    }

    [Fact]
    public void The_player_fills_an_empty_slot_of_the_cube_with_one_of_the_jewels_that_arent_in_it()
    {
        AddJewels(levels: [0, 0, 0, 0, 0]);
        OpenCube(ExchangeJewels);
        Touch(Captions.SelectMaterialsAutomatically);    // selects four of the five jewels
        // Frees one slot, so that three of the five jewels remain in the cube.
        FirstSlot.Touch("close");

        Touch(FirstSlot);

        // The list offers the fifth jewel and the one that was just taken out: 5 - 3 = 2. Jewels
        // in the other slots must not be offered twice.
        Assert.Equal(2, Window.GetComponentsInChildren<ListRow>().Count());
    }

    /// <summary>The bag is full, so that the product needs the slot of a material.</summary>
    [Theory]
    //          recipe              product                  price                       materials
    [InlineData(MakeCrystals,       PurifiedCrystal,         eAssetType.Jewel,      100, SmudgedCrystal, 10, MagicPowder, 20)]
    [InlineData(MakeObsidian,       BrilliantIceCrystal,     eAssetType.Jewel,      20,  IceCrystal,     4,  MagicPowder, 10)]
    [InlineData(MakeBlessingJewels, ReinforcedBlessingJewel, eAssetType.HonorPoint, 50,  BlessingJewel,  2,  MagicStone,  10)]
    public void The_cube_makes_a_rare_material_out_of_two_common_ones(
        string recipe, eItemID product, eAssetType asset, long price, eItemID firstMaterial, int firstCount, eItemID secondMaterial, int secondCount)
    {
        // The player gets exactly the price and exactly the needed pieces, so that zero must be
        // left of each.
        Own(asset, price);
        Own(firstMaterial, count: firstCount);
        Own(secondMaterial, count: secondCount);
        // Has to follow the materials, which need slots of their own. The rings then take the
        // rest.
        FillBag(RingMage, S);
        OpenCube(recipe);
        cube.AssertShows($"×{firstCount}", $"×{secondCount}");

        // The result is checked directly after this touch. In contrast to the exchange of jewels,
        // no answer of the server is supplied.
        Touch(Captions.Spin);

        Assert.Equal(1, CountOwned(product));
        Assert.Equal(0, CountOwned(firstMaterial));
        Assert.Equal(0, CountOwned(secondMaterial));
        Assert.Equal(0, CountOwned(asset));
        // The product must not be sent by mail because of the full bag.
        Assert.Empty(Mails);
    }

    [Fact]
    public void What_the_cube_has_made_is_saved_at_once()
    {
        Own(eAssetType.Jewel, 100);
        Own(SmudgedCrystal, count: 10);
        Own(MagicPowder, count: 20);
        AllowSaving();
        OpenCube(MakeCrystals);

        Touch(Captions.Spin);

        Assert.Equal(1, CountOwned(PurifiedCrystal));
        // Checked directly after the touch, without any wait, because the title promises saving at
        // once.
        Assert.True(IsSaving);
    }

    [Fact]
    public void If_one_piece_of_a_material_is_missing_the_cube_makes_nothing()
    {
        Own(eAssetType.Jewel, 100);
        Own(SmudgedCrystal, count: 10);
        // The recipe needs 20. The price and the other material are complete, so that only this
        // one piece can stop the cube.
        Own(MagicPowder, count: 19);
        OpenCube(MakeCrystals);

        Touch(Captions.Spin);

        Assert.Equal(MaterialIsMissing, ShownMessage);
        Assert.Equal(0, CountOwned(PurifiedCrystal));
        Assert.Equal(10, CountOwned(SmudgedCrystal));
        Assert.Equal(100, Jewels);
    }

    [Fact]
    public void Beside_a_recipe_for_a_material_the_player_sees_how_many_pieces_of_it_he_has()
    {
        Own(PurifiedCrystal, count: 3);

        OpenCube(MakeCrystals);

        // The slot shows the three owned pieces, and not the single piece that the recipe would
        // make.
        Assert.Equal(3, ResultSlot.Item!.count);
    }

    [Theory]
    //          recipe            first item    items for the second slot
    [InlineData(TransferLevels,   Sword,        new[] { Bow, DragonSlayer })]             // other weapons
    [InlineData(TransferLevels,   RaidClothHat, new[] { RaidClothHat, RaidPlateHat })]    // all hats
    [InlineData(TransferLevels,   LegendRune0,  new[] { LegendRune1 })]                   // other runes
    [InlineData(TransferLevels,   LegendJewel0, new[] { LegendJewel1 })]                  // other jewels
    [InlineData(MergeSameItems,   RaidClothHat, new[] { RaidClothHat })]                  // only the same hat
    [InlineData(MergeForSameSlot, RaidClothHat, new[] { RaidClothHat, RaidPlateHat })]    // all hats
    public void For_the_second_slot_of_the_cube_only_items_can_be_chosen_that_fit_the_first_one(string recipe, eItemID firstItem, eItemID[] fittingItems)
    {
        // One bag serves all cases, so that each list has to leave something out. The armour fits
        // none of the first items and must never be offered.
        foreach (eItemID id in (eItemID[])[Bow, DragonSlayer, RaidClothHat, RaidPlateHat, RaidPlateArmor, LegendRune1, LegendJewel1])
            Own(id, S);
        // Four fifths of 20 levels are 16. The other items have fewer, so a transfer leaves none
        // of them out because of its level.
        ItemInfo first = Own(firstItem, S, level: 20);
        OpenCube(recipe);
        Put(first, into: FirstSlot);

        Touch(SecondSlot);

        // The expected names are built from new items of the same grade without extra levels, like
        // those that were added above.
        IEnumerable<string> names = fittingItems.Select(id => GetItem(id, S).GetItemNameBBCode(needShort: false));
        // Both sides are sorted, because the order of the list isn't tested here.
        Assert.Equal(names.Order(), Window.GetComponentsInChildren<ListRow>().Select(row => row.Title.Text).Order());
    }

    [Theory]
    //          recipe          message
    [InlineData(TransferLevels, ChooseSourceOfLevels)]
    [InlineData(MergeSameItems, ChooseFirstItemFirst)]
    public void The_second_slot_cant_be_filled_before_the_first_one(string recipe, string message)
    {
        // The bag isn't empty, so the message must come from the empty first slot.
        Own(Sword, S);
        OpenCube(recipe);

        Touch(SecondSlot);

        Assert.Same(cube, Window);    // There is no list of items.
        Assert.Equal(message, ShownMessage);
    }

    [Theory]
    //          level  new level  jewels
    [InlineData(10,    8,         1000)]    // the lowest price
    [InlineData(21,    17,        1100)]    // Four fifths are 16.8, which is rounded up.
    public void Four_fifths_of_a_swords_levels_can_be_transferred_to_a_bow(int level, int newLevel, long price)
    {
        Own(eAssetType.Jewel, 10_000);
        ItemInfo sword = Own(Sword, S, level: level);
        // The bow's own levels are replaced, not increased: with a sword of level 10 it gets 8,
        // and not 3 + 8 = 11.
        ItemInfo bow = Own(Bow, S, level: 3);
        // The inventory is opened before the cube, so that the last assertion shows whether it
        // displays the new level after the transfer.
        OpenTab(eMainMenu.Inventory);
        OpenCube(TransferLevels);
        Put(sword, into: FirstSlot);
        Put(bow, into: SecondSlot);
        Assert.Equal(price, ReadPrice(cube, Captions.Spin));

        Touch(Captions.Spin);
        AnswerAndWait("OK");

        Assert.Equal(0, sword.reinforceLevel);
        Assert.Equal(newLevel, bow.reinforceLevel);
        Assert.Equal(10_000 - price, Jewels);
        // The doubled braces stand for single ones in the text, for example {Bow S+8}.
        InventoryUI.Instance.Object.AssertShows($"{{Bow S+{newLevel}}}");
    }

    [Fact]
    public void Levels_can_only_be_transferred_to_an_item_that_gains_some()
    {
        ItemInfo sword = Own(Sword, S, level: 10);    // gives 8 levels
        // Gains one level, since 8 is more than 7.
        ItemInfo weakerBow = Own(Bow, S, level: 7);
        // Would have level 8 before and after the transfer, so it gains nothing and must be
        // missing from the list.
        Own(Staff, S, level: 8);
        OpenCube(TransferLevels);
        Put(sword, into: FirstSlot);

        Touch(SecondSlot);

        ListRow onlyRow = Assert.Single(Window.GetComponentsInChildren<ListRow>());
        Assert.Equal(weakerBow.GetItemNameBBCode(needShort: false), onlyRow.Title.Text);
    }

    [Fact]
    public void Before_a_locked_item_loses_its_levels_the_player_is_asked()
    {
        Own(eAssetType.Jewel, 10_000);
        ItemInfo sword = Own(Sword, S, level: 10);
        ItemInfo bow = Own(Bow, S);
        // The lock is on the item that gives its levels, not on the one that gets them.
        sword.itemLock = true;
        OpenCube(TransferLevels);
        Put(sword, into: FirstSlot);
        Put(bow, into: SecondSlot);

        Touch(Captions.Spin);
        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);

        Touch(Captions.OK);
        // The answer is supplied only after the player has agreed, because the question comes
        // before the cube's work.
        AnswerAndWait("OK");
        Assert.Equal(0, sword.reinforceLevel);
    }

    [Fact]
    public void A_whole_stack_of_promotion_stones_becomes_dust()
    {
        // This is the whole price. It is the same for a single stone in the tests below, so it
        // doesn't grow with the stack.
        Own(eAssetType.Gold, 20_000);
        Own(PromotionStone, A, count: 150);
        OpenCube(MakeDust);
        Touch(Captions.SelectMaterialsAutomatically);

        Touch(Captions.Spin);
        AnswerAndWait("OK");

        Assert.Equal(2 * 150, CountOwned(DustOfSoul));
        Assert.Equal(0, CountOwned(PromotionStone));
        Assert.Equal(0, Gold);
        // The stack is used up, so the slot must not keep showing it.
        Assert.Null(FirstSlot.Item);
    }

    [Fact]
    public void In_a_full_bag_the_dust_gets_the_slot_of_the_stones()
    {
        // The dust just fits into one slot: 2 * 4999 = 9998.
        FillBagWithStonesForDust(stones: 4999);

        Touch(Captions.Spin);
        AnswerAndWait("OK");

        Assert.Equal(2 * 4999, CountOwned(DustOfSoul));
        Assert.Equal(0, CountOwned(PromotionStone));
    }

    /// <summary>Each stone gives two pieces of dust, and a slot holds 9999 pieces.</summary>
    [Fact]
    public void In_a_full_bag_the_cube_makes_no_dust_if_one_slot_is_too_small_for_it()
    {
        // One stone more gives 10,000 pieces, which is one too many for the slot that the stones
        // leave.
        FillBagWithStonesForDust(stones: 5000);

        Touch(Captions.Spin);

        Assert.Equal(0, play.Server.CountRequests(eServerAPIType.JustCheckConnect));    // the first step of the cube
        Assert.Equal(0, CountOwned(DustOfSoul));
        Assert.Equal(5000, CountOwned(PromotionStone));
    }

    [Fact]
    public void No_other_recipe_can_be_chosen_until_the_server_has_answered()
    {
        // The request has been sent, but isn't answered yet.
        StartMakingDust(stones: 1);

        ChooseRecipe(ExchangeJewels);
        AnswerAndWait("OK");

        // One stone gives two pieces of dust, so the first recipe was finished although the player
        // touched another one.
        Assert.Equal(2, CountOwned(DustOfSoul));
    }

    /// <summary>The server's answer arrives while the window's closing animation is still playing.</summary>
    [Fact]
    public void Closing_the_window_cancels_the_recipe()
    {
        StartMakingDust(stones: 1);

        // The answer follows without a wait for the closing window. The stone must survive it.
        ShellPlay.Windows.CloseWindow();
        AnswerAndWait("OK");

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(1, CountOwned(PromotionStone));
    }

    /// <summary>The cube spins for three seconds.</summary>
    [Theory]
    //          seconds  cancelled
    [InlineData(1.7f,    true)]
    [InlineData(1.9f,    false)]
    public void While_the_cube_spins_the_player_can_cancel_it_for_almost_two_seconds(float seconds, bool isCancelled)
    {
        StartMakingDust(stones: 1);
        WaitUntilCubeSpins();

        Wait(seconds);
        Touch(Captions.Cancel);
        // Together with the first wait this makes 3.2 or 3.4 seconds. A spin that wasn't cancelled
        // is over by then, and a cancelled one had enough time to show that it makes nothing.
        Wait(seconds: 1.5f);

        Assert.Equal(isCancelled ? 0 : 2, CountOwned(DustOfSoul));
        Assert.Equal(isCancelled ? 20_000 : 0, Gold);
    }

    /// <summary>There are so many stones that their dust needs two slots.</summary>
    [Theory]
    [InlineData("the stones")]
    [InlineData("the gold")]
    [InlineData("the room in the bag")]
    public void If_something_gets_lost_while_the_cube_spins_it_takes_and_makes_nothing(string lostThing)
    {
        // 5000 stones give 10,000 pieces, more than the 9999 of one slot. The slot of the stones
        // isn't enough, so another one must be free at the end.
        ItemInfo stones = StartMakingDust(stones: 5000);
        WaitUntilCubeSpins();
        // Too late to cancel, but before the end of the three seconds, so the cube has to check
        // its conditions again when it stops.
        Wait(seconds: 1.9f);

        if (lostThing == "the stones")
            Bag.RemoveItem(stones);
        // Sets the gold to half of the price of 20,000.
        if (lostThing == "the gold")
            Own(eAssetType.Gold, 10_000);
        // Takes the free slots, of which the dust needs one beside the slot of the stones.
        if (lostThing == "the room in the bag")
            FillBag(RingMage, S);
        // Read after the loss, so that the comparison shows only what the cube itself takes.
        long goldBefore = Gold;
        // 1.9 + 1.5 = 3.4 seconds, so the spin is over.
        Wait(seconds: 1.5f);

        Assert.Equal(0, CountOwned(DustOfSoul));
        Assert.Equal(goldBefore, Gold);
        Assert.Same(cube, Window);
        Assert.NotEqual("", ShownMessage);    // It says what is missing.
    }

    [Fact]
    public void While_the_cube_spins_its_window_cant_be_closed_and_nothing_is_paid_yet()
    {
        StartMakingDust(stones: 1);
        WaitUntilCubeSpins();
        // After this time the player can't cancel any more, as the test with two durations shows.
        Wait(seconds: 1.9f);

        ShellPlay.Windows.CloseWindow();

        Assert.Equal(eWindowType.MagicCubeProgress, ShownWindow);
        // Price and stones are taken only when the spin ends, so both are still complete.
        Assert.Equal(20_000, Gold);
        Assert.Equal(1, CountOwned(PromotionStone));
    }

    [Fact]
    public void A_merge_gives_a_raid_item_another_special_ability()
    {
        const eItemSpecialAbility abilityThatTheCubeNeverGives = eItemSpecialAbility.MagicDamageReduceRateIncrease;
        var (renewedHat, _) = PutTwoHatsIntoCube();
        // The starting value is one that a merge can't draw. With any other, a random draw could
        // repeat it and the test would fail now and then.
        renewedHat.itemSpecialAbility = abilityThatTheCubeNeverGives;

        Touch(Captions.Spin);
        AnswerAndWait("OK");

        Assert.NotEqual(abilityThatTheCubeNeverGives, renewedHat.itemSpecialAbility);
        Assert.NotEqual(eItemSpecialAbility.None, renewedHat.itemSpecialAbility);
    }

    [Fact]
    public void A_merge_adds_random_values_to_the_stats_of_a_raid_item()
    {
        var (renewedHat, _) = PutTwoHatsIntoCube();
        // Calculated before the spin, because the merge changes this same item. The sum is used
        // because the values are random and may fall on different stats.
        long previousStats = renewedHat.statLines.Sum(line => line.statLongValue);

        Touch(Captions.Spin);
        AnswerAndWait("OK");

        Assert.True(renewedHat.statLines.Sum(line => line.statLongValue) > previousStats);
    }

    [Fact]
    public void A_merge_uses_up_the_second_item_and_leaves_the_first_one_in_the_cube_for_another_merge()
    {
        var (renewedHat, usedUpHat) = PutTwoHatsIntoCube();

        Touch(Captions.Spin);
        AnswerAndWait("OK");

        Assert.DoesNotContain(usedUpHat, Bag.GetItems());
        // The same object must still be there: the merge changes the first item and doesn't
        // replace it.
        Assert.Same(renewedHat, FirstSlot.Item);
        Assert.Null(SecondSlot.Item);
    }

    [Theory]
    //          the player would lose      he reads
    [InlineData("values of a locked item", ItemIsLocked)]
    [InlineData("a locked item",           ItemIsLocked)]
    [InlineData("an item of a high level", "+80")]
    public void Before_something_precious_is_lost_in_a_merge_the_player_is_asked(string loss, string warning)
    {
        Own(eAssetType.Jewel, 3000);
        ItemInfo renewedHat = Own(RaidClothHat, S);
        // Each case has just one reason for the question. Only the third one uses level 80, which
        // the player must find in the text.
        ItemInfo usedUpHat = Own(RaidPlateHat, S, level: loss == "an item of a high level" ? 80 : 0);
        // Here the locked item stays, but the merge would change its values.
        renewedHat.itemLock = loss == "values of a locked item";
        usedUpHat.itemLock = loss == "a locked item";
        OpenCube(MergeForSameSlot);
        Put(renewedHat, into: FirstSlot);
        Put(usedUpHat, into: SecondSlot);

        Touch(Captions.Spin);

        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
        Assert.Contains(warning, WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void A_touch_on_an_item_in_a_slot_explains_it()
    {
        ItemInfo sword = Own(Sword, S, level: 21);
        OpenCube(TransferLevels);
        Put(sword, into: FirstSlot);

        // Touches a point on the screen, so that whatever lies there gets the touch, as with a
        // real finger.
        Touch(FirstSlot.Object.GetCanvasBounds().Centre);

        Assert.Contains(sword.GetItemName(needShort: false), ToolTip.Instance.Read(), StringComparison.Ordinal);
        Assert.Same(sword, FirstSlot.Item);
        // No list of items may open, as it does when an empty slot is touched.
        Assert.Same(cube, Window);
    }

    [Fact]
    public void Without_the_item_in_the_second_slot_there_is_no_result()
    {
        PutSwordAndBowIntoCube();
        // Makes sure that there was a result before. Otherwise its absence at the end would prove
        // nothing.
        Assert.NotNull(ResultSlot.Item);

        SecondSlot.Touch("close");

        Assert.NotNull(FirstSlot.Item);
        Assert.Null(SecondSlot.Item);
        Assert.Null(ResultSlot.Item);
    }

    [Fact]
    public void If_the_first_item_is_taken_out_the_second_one_which_was_chosen_for_it_leaves_too()
    {
        PutSwordAndBowIntoCube();

        FirstSlot.Touch("close");

        Assert.Null(FirstSlot.Item);
        Assert.Null(SecondSlot.Item);
    }

    [Fact]
    public void When_the_window_is_opened_again_its_slots_are_empty()
    {
        PutSwordAndBowIntoCube();

        CloseWindows();
        // Also sets the field to the newly opened window, from which the slots below are read.
        OpenCube(TransferLevels);

        Assert.All(Slots, slot => Assert.Null(slot.Item));
    }

    /// <summary>
    /// Opens the window and chooses a recipe. What the test needs in the bag is usually added
    /// before.
    /// </summary>
    void OpenCube(string recipe)
    {
        cube = OpenWindow(eWindowType.MagicCube);
        // Gives the window time to open before something in it is touched.
        Wait(seconds: 0.4f);
        ChooseRecipe(recipe);
    }

    /// <summary>
    /// Finds the recipe by the text on its button. It can also be used while the cube is already at
    /// work.
    /// </summary>
    void ChooseRecipe(string title) => Touch(cube.GetComponentsInChildren<RecipeList>().Single().Object.Find<KitButton>(title));

    /// <summary>Chooses an item for an empty slot.</summary>
    static void Put(ItemInfo item, CubeSlot into)
    {
        // Opens the list of fitting items. For the second slot this works only if the first one is
        // filled, so the order of calls matters.
        Touch(into);
        ChooseInList(item);
    }

    /// <summary>Prepares a merge of two raid items, which renews the first one. The player can pay for it.</summary>
    (ItemInfo RenewedHat, ItemInfo UsedUpHat) PutTwoHatsIntoCube()
    {
        Own(eAssetType.Jewel, 3000);
        ItemInfo renewedHat = Own(RaidClothHat, S);
        ItemInfo usedUpHat = Own(RaidPlateHat, S);
        // The hats are different items for the same place, so the recipe for identical items
        // wouldn't accept the second one.
        OpenCube(MergeForSameSlot);
        Put(renewedHat, into: FirstSlot);
        Put(usedUpHat, into: SecondSlot);
        return (renewedHat, usedUpHat);
    }

    /// <summary>Leaves no empty slot beside a stack of promotion stones, and puts the stones into the cube, which can make dust of them.</summary>
    void FillBagWithStonesForDust(int stones)
    {
        Own(eAssetType.Gold, 20_000);
        // Must come before the rings, which leave no slot for the stones.
        Own(PromotionStone, A, count: stones);
        FillBag(RingMage, S);
        OpenCube(MakeDust);
        Touch(Captions.SelectMaterialsAutomatically);
    }

    /// <summary>
    /// Gives the player no jewels to pay with, so it only suits tests that don't spin the cube. The
    /// sword offers 17 levels, more than the bow's 3, and so the bow can be chosen.
    /// </summary>
    void PutSwordAndBowIntoCube()
    {
        ItemInfo sword = Own(Sword, S, level: 21);
        ItemInfo bow = Own(Bow, S, level: 3);
        OpenCube(TransferLevels);
        Put(sword, into: FirstSlot);
        Put(bow, into: SecondSlot);
    }

    /// <summary>Starts the cube, which converts promotion stones for 20,000 gold as soon as the server has answered.</summary>
    ItemInfo StartMakingDust(int stones)
    {
        Own(eAssetType.Gold, 20_000);
        ItemInfo stack = Own(PromotionStone, A, count: stones);
        OpenCube(MakeDust);
        Touch(Captions.SelectMaterialsAutomatically);
        // Sends the request and returns without an answer. The test decides when it comes.
        Touch(Captions.Spin);
        return stack;
    }

    /// <summary>
    /// The jewels differ only in their levels, and are added in the given order.
    /// </summary>
    static void AddJewels(int[] levels)
    {
        foreach (int level in levels)
            Own(EpicJewel0, A, level: level);
    }

    /// <summary>The cube begins to spin when the server has answered.</summary>
    void WaitUntilCubeSpins()
    {
        // Answers the newest request directly, and then waits only until the progress window
        // appears. A test can thus measure its time from the beginning of the spin, which the long
        // wait of the other helper would skip.
        play.Server.Requests[^1].Call.Complete(error: null, "OK");
        WaitUntil(() => ShownWindow == eWindowType.MagicCubeProgress, seconds: 2f);
    }

    /// <summary>Answers the cube's request, and waits until the cube has stopped or given up.</summary>
    void AnswerAndWait(string answer)
    {
        // Without an answer the request simply stays open.
        if (answer != NoAnswer)
            play.Server.Answer(answer);
        // Long enough for the start and the three seconds of the spin.
        Wait(seconds: 6f);
    }
}
