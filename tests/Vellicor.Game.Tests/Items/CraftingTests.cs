/*
 * Plays through buying, converting, promoting, synthesising, socketing and enchanting as a player
 * would, and asks Upgrading, ItemShop and the bag directly where a rule needs no window. A test
 * first gives the player what he needs with Own, then opens a window and touches its buttons by
 * their captions, and last compares the bag, the gold and the shown window or message. The windows
 * act on the very items that Own has returned, so a test can look at the same object before and
 * after. Amounts are compared with fixed numbers, so the tests rely on a player who begins without
 * these materials. The helpers at the end open the windows that take several steps and read what
 * they show.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The windows that sell and convert materials, and those that upgrade and enchant equipment.</summary>
public sealed class CraftingTests : ItemWindowPlay
{
    /// <summary>The most pieces of a material that a slot of the bag can hold.</summary>
    const int FullStack = 9999;

    /// <summary>
    /// Promotion and synthesis end in the same progress window, so AssertShowsProgress can only
    /// tell them apart by these titles.
    /// </summary>
    const string PromotionTitle = "아이템 승급", SynthesisTitle = "아이템 합성";

    /// <summary>What a scroll adds to a weapon, as the player reads it.</summary>
    const string Enchantment = "스플래쉬(하급)";

    /// <summary>
    /// How the losses name a socket together with its jewel. The text belongs to LegendJewel0 of
    /// grade S, which the test puts into the sword, so both have to change together.
    /// </summary>
    const string SocketWithJewel = "소켓, 상급 파워의 보석";

    [Fact]
    public void The_shop_sells_twenty_essences_for_200_gold()
    {
        // Five times the price, so the 800 left over show that the player paid for exactly one
        // purchase.
        Own(eAssetType.Gold, 1000);

        OpenShop(Essence, C).Touch(Captions.Buy);

        Assert.Equal(20, CountOwned(Essence));
        Assert.Equal(800, Gold);
        Assert.Equal(ItemTexts.ItemIsBought, ShownMessage);
    }

    /// <summary>The shop sells twenty essences at once, for 200 gold.</summary>
    [Fact]
    public void If_the_bag_is_full_and_the_stack_of_essences_has_room_for_thirty_the_shop_sells_them_only_once()
    {
        Own(eAssetType.Gold, 1000);
        Own(Essence, C, count: FullStack - 30);
        // Takes the remaining slots, so that bought essences can only go onto the stack that is
        // already there.
        FillBag(RingMage, S);

        OpenShop(Essence, C).Touch(Captions.Buy);
        CloseWindows();
        OpenShop(Essence, C).Touch(Captions.Buy);    // opens the window in which the player makes room

        // The first purchase leaves 9969 + 20 = 9989 pieces and room for ten. The second twenty
        // don't fit as a whole, so the shop sells none of them, not even ten.
        Assert.Equal(FullStack - 10, CountOwned(Essence));
        Assert.Equal(1000 - 200, Gold);
        // What has no room isn't sent by mail either, which would be a way around the full bag.
        Assert.Empty(Mails);
    }

    [Fact]
    public void The_shop_asks_before_the_first_three_purchases_with_jewels_and_then_no_more()
    {
        // Exactly the price of four purchases: three with a question and one without. The 0 jewels
        // at the end show that the fourth was paid for too.
        Own(eAssetType.Jewel, 40);
        ItemShopRow offer = OpenShop(PromotionStone, C);    // twenty for 10 jewels
        for (int purchase = 0; purchase < 3; purchase++)
        {
            offer.Touch(Captions.Buy);
            Assert.Equal(eWindowType.NeedAssetQuestion, ShownWindow);
            // The question has a button with the same caption as the offer. This touch is for the
            // open question, while offer.Touch is for the row of the shop.
            Touch(Captions.Buy);
        }

        offer.Touch(Captions.Buy);

        // The shop is still in front after the fourth touch, so no question has opened over it.
        Assert.Equal(eWindowType.ItemShop, ShownWindow);
        Assert.Equal(4 * 20, CountOwned(PromotionStone));
        Assert.Equal(0, Jewels);
    }

    /// <summary>Ten essences and 5 gold become one essence of the next grade.</summary>
    [Fact]
    public void All_of_a_material_is_converted_at_once_as_far_as_it_suffices()
    {
        Own(eAssetType.Gold, 100);
        Own(Essence, C, count: 25);
        ConversionRow essenceRow = OpenConversion(Essence);
        // The price is for whole conversions only: 25 essences make two, for 5 gold each, and the
        // odd five cost nothing.
        Assert.Equal(2 * 5, ReadPrice(essenceRow.Object, Captions.ConvertAll));

        essenceRow.Touch(Captions.ConvertAll);

        Assert.Equal(2, Count(Essence, B));
        Assert.Equal(5, Count(Essence, C));
        Assert.Equal(90, Gold);
        // Read from the same row without opening the window again, so the row must update itself.
        // The five essences left are too few for a conversion, which makes the price 0.
        Assert.Equal(0, ReadPrice(essenceRow.Object, Captions.ConvertAll));
    }

    [Fact]
    public void A_locked_stack_is_not_converted()
    {
        Own(eAssetType.Gold, 100);
        Own(Essence, C, count: 500).itemLock = true;
        // One short of the ten for a conversion. Together with the locked stack there would be
        // 509, so any essence of grade B would have to come from locked pieces.
        Own(Essence, C, count: 9);

        OpenConversion(Essence).Touch(Captions.ConvertAll);

        Assert.Equal(500 + 9, Count(Essence, C));
        Assert.Equal(0, Count(Essence, B));
        Assert.Equal(100, Gold);
        // The message names the lock as the reason, not a missing material, because there would be
        // enough without the lock.
        Assert.Equal(ItemTexts.ItemIsLocked, ShownMessage);
    }

    [Fact]
    public void If_the_gold_doesnt_suffice_for_all_of_a_material_nothing_is_converted()
    {
        // Twenty essences make two conversions for 10 gold. 9 gold would pay for one of them, but
        // the button converts all or nothing.
        Own(eAssetType.Gold, 9);
        Own(Essence, C, count: 20);

        OpenConversion(Essence).Touch(Captions.ConvertAll);

        Assert.Equal(20, Count(Essence, C));
        Assert.Equal(9, Gold);
        Assert.Equal(Messages.NotEnough, ShownMessage);
    }

    [Theory]
    //          essences  made
    [InlineData(10,       1)]    // The whole stack is used up and leaves its slot.
    [InlineData(19,       0)]    // Nine essences would keep the slot.
    [InlineData(20,       2)]
    public void In_a_full_bag_a_converted_material_needs_the_slot_of_the_old_one(int essences, int made)
    {
        Own(eAssetType.Gold, 1000);
        Own(Essence, C, count: essences);
        // Must come after the essences, which need a slot of their own. From here on, essences of
        // grade B can only go where the old stack leaves its slot.
        FillBag(RingMage, S);

        OpenConversion(Essence).Touch(Captions.ConvertAll);

        Assert.Equal(made, Count(Essence, B));
        // With 19 essences the result has no slot, and it must not turn up in a mail instead.
        Assert.Empty(Mails);
    }

    [Fact]
    public void Where_a_material_is_missing_for_a_conversion_its_picture_leads_to_the_shop()
    {
        ConversionRow essenceRow = OpenConversion(Essence);
        essenceRow.Touch(Captions.ConvertAll);
        Assert.Equal(ItemTexts.MaterialIsMissing, ShownMessage);

        // First relies on the order within the row, in which the picture of the needed material
        // comes before any other. The button before only gave a message; it is the picture that
        // opens the shop.
        Touch(essenceRow.Object.GetComponentsInChildren<ItemSlot>().First());

        Assert.Equal(eWindowType.ItemShop, ShownWindow);
    }

    /// <summary>The bag has no empty slot, only a stack of essences. The shop sells twenty for 200 gold.</summary>
    [Theory]
    //          owned           in a mail  needed         gold  possible
    [InlineData(FullStack - 25, 5,         FullStack,     200,  true)]     // 5 by mail and 20 from the shop
    [InlineData(FullStack - 25, 5,         FullStack,     199,  false)]    // The gold doesn't suffice.
    [InlineData(FullStack - 24, 5,         FullStack + 1, 200,  false)]    // No stack holds so many.
    [InlineData(FullStack - 15, 0,         FullStack,     200,  false)]    // Only 15 are missing, but the shop's 20 have no room.
    public void The_player_can_get_a_material_if_mails_and_shop_have_it_and_the_bag_has_room(int owned, int inMail, int needed, long gold, bool isPossible)
    {
        Own(Essence, C, count: owned);
        FillBag(Powder, S);
        // The last case has no mail at all, rather than a mail with zero essences.
        if (inMail > 0)
            Util.SendMail("", Reward.Item(Essence, C, inMail));

        bool canObtain = ItemShop.CanObtainAll([(GetItem(Essence, C), needed)], new Budget(gold, Jewels: 0));

        Assert.Equal(isPossible, canObtain);
    }

    [Fact]
    public void What_no_shop_sells_the_player_can_only_get_from_his_mails()
    {
        ItemInfo magicStone = GetItem(MagicStone, A);
        // With an unlimited budget, money can't be the reason for the refusal; only the missing
        // offer can.
        Assert.False(ItemShop.CanObtainAll([(magicStone, 1)], new Budget(Gold: long.MaxValue, Jewels: long.MaxValue)));

        Util.SendMail("", magicStone);

        // With an empty budget, the stone can't come from a purchase, so only the mail makes this
        // possible.
        Assert.True(ItemShop.CanObtainAll([(magicStone, 1)], new Budget(Gold: 0, Jewels: 0)));
    }

    /// <summary>Some languages put the word for "grade" before its letter.</summary>
    [Theory]
    [InlineData(eSupportLanguage.English, "C ▶ B Grade")]
    [InlineData(eSupportLanguage.German,  "Rang C ▶ B")]
    public void The_tabs_for_conversions_name_both_grades(eSupportLanguage languageId, string tab)
    {
        ChooseLanguage(languageId);

        OpenConversion(Essence);

        Assert.Contains(tab, Window.GetVisibleTexts());
    }

    [Fact]
    public void A_promoted_item_keeps_its_lock_and_its_jewel_but_begins_without_levels()
    {
        ItemInfo staff = Own(Staff, C, level: 5);
        staff.itemLock = true;
        // Anything but 0, so that the 0 after the promotion shows that the failures are reset.
        staff.failedCount = 2;
        // The socket has to be there before a jewel can go into it.
        staff.MakeSocket();
        staff.SetSocketItem(GetItem(LegendJewel0, S));
        Own(PromotionStone, C, count: 4);

        Assert.True(Upgrading.TryPromote(staff));

        Assert.Equal(B, staff.itemQuality);
        Assert.True(staff.itemLock);
        Assert.True(staff.HasSocketItem());
        Assert.Equal(0, staff.reinforceLevel);
        Assert.Equal(0, staff.failedCount);
        Assert.Equal(0, CountOwned(PromotionStone));
    }

    /// <summary>
    /// Each case fails on one condition alone: the first has the level but one stone too few, the
    /// second has plenty of stones but is one level short.
    /// </summary>
    [Theory]
    //          level  stones
    [InlineData(5,     3)]
    [InlineData(4,     100)]
    public void A_promotion_takes_four_stones_and_an_item_of_level_5(int level, int stones)
    {
        ItemInfo staff = Own(Staff, C, level: level);
        Own(PromotionStone, C, count: stones);

        Assert.False(Upgrading.TryPromote(staff));

        // A refused promotion must cost nothing: grade, level and stones stay as they were.
        Assert.Equal(C, staff.itemQuality);
        Assert.Equal(level, staff.reinforceLevel);
        Assert.Equal(stones, CountOwned(PromotionStone));
    }

    /// <summary>Unlike other equipment, a promoted rune becomes a different rune with more stats.</summary>
    [Theory]
    [InlineData(B)]
    [InlineData(A)]
    public void A_promoted_rune_has_the_stats_that_the_window_has_promised(eItemQuality grade)
    {
        ItemInfo rune = Own(RareRune1, B);
        // Grades are compared by their order, with B below A. For grade B the loop does nothing;
        // for grade A it promotes the rune once.
        while (rune.itemQuality < grade)
            Promote(rune);
        ItemStatLine[] previousStats = GetStats(rune);
        // Has to be read before the promotion. Afterwards the same call would describe the grade
        // after the next.
        ItemStatLine[] promisedStats = GetStats(Upgrading.GetUpgradedItem(rune)!);

        Promote(rune);

        Assert.Equal(promisedStats, GetStats(rune));
        // Without this, the test would also pass if the promise and the result were both just the
        // old rune.
        Assert.True(promisedStats.Length > previousStats.Length);
    }

    [Fact]
    public void A_synthesis_gives_a_staff_the_next_grade_and_uses_up_the_chosen_bow()
    {
        ItemInfo staff = Own(Staff, C, level: 5);
        ItemInfo bow = Own(Bow, C, level: 5);
        Own(SynthesisMaterial, C);
        OpenSynthesis(staff, usedUpItem: bow);

        Touch(Captions.Synthesize);

        Assert.Equal(B, staff.itemQuality);
        // The staff is raised in place and remains the same object, while the bow leaves the bag.
        Assert.DoesNotContain(bow, Bag.GetItems());
        Assert.Equal(0, CountOwned(SynthesisMaterial));
        AssertShowsProgress(SynthesisTitle);
    }

    [Fact]
    public void An_item_that_was_locked_after_it_was_chosen_is_not_used_up()
    {
        ItemInfo staff = Own(Staff, C, level: 5);
        ItemInfo bow = Own(Bow, C, level: 5);
        Own(SynthesisMaterial, C);
        OpenSynthesis(staff, usedUpItem: bow);

        bow.itemLock = true;
        // The bow was still unlocked when the list offered it, so the lock has to be noticed at
        // this touch. A check in the list alone would let the bow be used up.
        Touch(Captions.Synthesize);

        Assert.Equal(C, staff.itemQuality);
        Assert.Contains(bow, Bag.GetItems());
        Assert.Equal(1, CountOwned(SynthesisMaterial));
        Assert.Equal(eWindowType.ItemSynthesis, ShownWindow);
        Window.AssertHides("{Bow C+5}");    // The player has to choose again.
    }

    [Fact]
    public void A_touch_on_the_button_for_a_promotion_takes_the_stones_and_shows_how_the_item_gets_its_next_grade()
    {
        ItemInfo staff = Own(Staff, C, level: 5);
        Own(PromotionStone, C, count: 4);
        OpenWindow(eWindowType.ItemPromotion, staff);

        Touch(Captions.Promote);

        Assert.Equal(B, staff.itemQuality);
        Assert.Equal(0, CountOwned(PromotionStone));
        AssertShowsProgress(PromotionTitle);
    }

    /// <summary>The new grade begins without levels, so the staff is weaker at first.</summary>
    [Theory]
    [InlineData(eWindowType.ItemPromotion)]
    [InlineData(eWindowType.ItemSynthesis)]
    public void Before_the_player_pays_for_a_new_grade_he_reads_what_becomes_of_the_spell_power(eWindowType upgradeWindow)
    {
        ItemInfo staff = Own(Staff, C, level: 5);
        // Serves as the measure: a staff of grade B without levels has the spell power that the
        // window must announce for the promoted one.
        ItemInfo promotedStaff = Own(Staff, B);

        OpenWindow(upgradeWindow, staff);

        Assert.Contains($"{GetSpellPower(staff)} → {GetSpellPower(promotedStaff)}", Window.Read(), StringComparison.Ordinal);

        // A staff has its spell power in the stat for attacks.
        static long GetSpellPower(ItemInfo item) => item.GetStatLongValue(eStatType.Attack, eStatValueCalcType.Value);
    }

    [Theory]
    //          upgraded      used up
    [InlineData(Sword,        Bow)]
    [InlineData(PlateArmor,   ClothHat)]
    [InlineData(NecklaceMage, RingMage)]
    [InlineData(RareRune1,    RareRune0)]
    public void For_a_synthesis_only_an_item_of_the_same_kind_can_be_used_up(eItemID upgradedItem, eItemID usedUpItem)
    {
        // Puts one item of each kind into the bag, all of the same grade and level, so that only
        // the kind decides. The grade is B because rings and runes have no grade C.
        foreach (eItemID id in (eItemID[])[Bow, ClothHat, RingMage, RareRune0])
            Own(id, B, level: 5);

        List<ItemInfo> possibleItems = Bag.GetItemsForSynthesis(GetItem(upgradedItem, B).CopyAtLevel(5));

        // Compares the whole list, so an item of another kind next to the right one would fail the
        // test too.
        Assert.Equal([usedUpItem], possibleItems.Select(item => item.itemID));
    }

    /// <summary>Better socket jewels only come from the magic cube.</summary>
    [Theory]
    [InlineData(Captions.Promote)]
    [InlineData(Captions.Synthesize)]
    public void A_socket_jewel_has_no_next_grade(string button)
    {
        // The jewel has the level 5 that a staff needs for its promotion, and stones of its grade
        // are in the bag, yet it is refused because it is a jewel.
        ItemInfo jewel = Own(EpicJewel0, A, level: 5);
        Own(PromotionStone, A, count: 12);
        OpenDetails(jewel);

        ItemDetails.Instance.Object.Touch(button);

        Assert.Equal(eWindowType.None, ShownWindow);
        // Calls the rule itself, since the buttons alone would only show that the window refuses.
        Assert.False(Upgrading.TryPromote(jewel));
        Assert.Equal(A, jewel.itemQuality);
    }

    [Theory]
    //          window                     button               leads to
    [InlineData(eWindowType.ItemPromotion, Captions.Promote,    eWindowType.NotEnoughItemConfirm)]
    [InlineData(eWindowType.ItemSynthesis, Captions.Synthesize, eWindowType.SynthesisItemSelect)]
    public void The_disabled_button_of_an_upgrade_leads_to_what_is_missing(eWindowType upgradeWindow, string button, eWindowType expectedWindow)
    {
        // The staff has the level, but there are neither stones nor an item to use up. The button
        // still reacts to a touch, and opens the window that helps with what is missing.
        OpenWindow(upgradeWindow, Own(Staff, C, level: 5));

        Touch(button);

        Assert.Equal(expectedWindow, ShownWindow);
    }

    [Theory]
    //          item      jewels for these stats fit into its socket
    [InlineData(Sword,    new[] { eStatType.Attack, eStatType.Critical, eStatType.Stamina })]
    [InlineData(PlateHat, new[] { eStatType.Stamina })]
    public void Armour_takes_no_jewels_that_improve_attacks(eItemID id, eStatType[] fittingStats)
    {
        OwnJewelFor(eStatType.Attack);
        OwnJewelFor(eStatType.Critical);
        OwnJewelFor(eStatType.Stamina);

        List<ItemInfo> fittingJewels = Bag.GetJewelsForSocketOf(GetItem(id, S));

        // Compares sets, because the order of the jewels in the bag doesn't matter here.
        Assert.Equal(fittingStats.ToHashSet(), fittingJewels.Select(GetStatOfJewel).ToHashSet());
    }

    [Theory]
    //          item      scrolls
    [InlineData(Sword,    new[] { MagicScrollSplash })]
    [InlineData(Bow,      new[] { MagicScrollPiercing })]
    [InlineData(Staff,    new[] { MagicScrollFrozen })]
    [InlineData(PlateHat, new eItemID[0])]
    public void Each_scroll_is_made_for_one_kind_of_weapon(eItemID id, eItemID[] fittingScrolls)
    {
        Own(MagicScrollSplash, S);
        Own(MagicScrollPiercing, S);
        Own(MagicScrollFrozen, S);

        Assert.Equal(fittingScrolls, Bag.GetScrollsFor(GetItem(id, S)).Select(scroll => scroll.itemID));
    }

    [Fact]
    public void A_scroll_enchants_a_weapon_once_the_player_confirms()
    {
        // Two scrolls, so that the one left over shows that only one is taken from the stack.
        Own(MagicScrollSplash, S, count: 2);
        ItemInfo sword = Own(Sword, S);
        OpenScrollsFor(sword);

        Touch(Captions.Choose);
        // Must be read between the two touches. After the second one, nothing would show whether
        // the choice alone had already enchanted the sword.
        bool isEnchantedAtOnce = sword.HasAbility();
        Touch(Captions.OK);

        Assert.False(isEnchantedAtOnce);
        Assert.Equal(eItemAbility.Splash, sword.itemAbility);
        Assert.Equal(1, CountOwned(MagicScrollSplash));
    }

    [Fact]
    public void An_enchantment_is_saved_at_once()
    {
        Own(MagicScrollSplash, S);
        OpenScrollsFor(Own(Sword, S));
        Touch(Captions.Choose);
        // Comes only after the items are added and the scroll is chosen, so that the saving seen
        // below follows from the confirmation.
        AllowSaving();

        Touch(Captions.OK);

        Assert.True(IsSaving);
    }

    /// <summary>Each opens the window in which the player confirms that he changes or uses up an item.</summary>
    static readonly Dictionary<string, Action<ItemInfo>> changes = new()
    {
        ["enchant it anew"] = sword =>
        {
            // Differs from the scroll that the sword already carries. Only the enchantment is
            // replaced, so the socket and its jewel are not among the losses.
            Own(MagicScrollSplash2, S);
            OpenScrollsFor(sword);
            Touch(Captions.Choose);
        },
        ["dismantle it"] = sword => OpenWindow(eWindowType.SingleDismantling, sword),
        ["use it up for a synthesis"] = sword => OpenSynthesis(Own(Bow, C, level: 5), usedUpItem: sword),
    };

    /// <summary>
    /// Attributes can only hold constants, so each case names its action by a key of the
    /// dictionary. A new case needs an entry there with exactly the same text, or the lookup
    /// throws.
    /// </summary>
    [Theory]
    //          the player wants to          what is lost
    [InlineData("enchant it anew",           Enchantment)]
    [InlineData("dismantle it",              $"{SocketWithJewel}, {Enchantment}")]
    [InlineData("use it up for a synthesis", $"{SocketWithJewel}, {Enchantment}")]
    public void Before_an_enchanted_sword_with_a_jewel_is_changed_or_used_up_the_player_reads_what_is_lost(string change, string losses)
    {
        // Grade and level match the bow that the synthesis upgrades, so that its list offers the
        // sword.
        ItemInfo sword = Own(Sword, C, level: 5);
        sword.SetItemAbility(MagicScrollSplash);
        sword.MakeSocket();
        sword.SetSocketItem(GetItem(LegendJewel0, S));

        changes[change](sword);

        Assert.Equal(losses, ReadLosses());
    }

    [Fact]
    public void After_rejecting_a_scroll_the_player_can_choose_another_one()
    {
        ItemInfo weakScroll = Own(MagicScrollSplash, S);
        ItemInfo betterScroll = Own(MagicScrollSplash2, S);
        OpenScrollsFor(Own(Sword, S));
        ChooseInList(weakScroll);
        Touch(Captions.Cancel);
        Assert.Equal(eWindowType.SelectEnchantScroll, ShownWindow);

        // Chooses from the list that the rejected question has left open; the scrolls are not
        // opened anew.
        ChooseInList(betterScroll);
        Touch(Captions.OK);

        Assert.Equal(1, CountOwned(weakScroll.itemID));
        Assert.Equal(0, CountOwned(betterScroll.itemID));
        Assert.Equal(1, CountOwned(Sword));
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_question_mark_explains_the_scrolls()
    {
        Own(MagicScrollSplash, S);
        OpenScrollsFor(Own(Sword, S));

        Touch("question");
        Assert.Equal(eWindowType.SimpleOK, ShownWindow);

        Touch(Captions.OK);
        Assert.Equal(eWindowType.SelectEnchantScroll, ShownWindow);
    }

    [Fact]
    public void A_button_that_is_held_down_converts_again_and_again_and_faster_and_faster()
    {
        // Enough for 200 conversions, and the essences for 999. At most 24 are expected, so the
        // button can't stop for want of either.
        Own(eAssetType.Gold, 1000);
        Own(Essence, C, count: FullStack);
        KitButton convertButton = OpenConversion(Essence).FindButton(Captions.Convert);
        Wait(seconds: 0.5f);

        play.World.PressOn(convertButton.Object);
        // The spans follow one another without a gap: nothing for half a second, the first
        // conversion by 0.8 seconds, and the quick ones until 3 seconds.
        int conversionsInFirstHalfSecond = CountConversionsWithin(seconds: 0.5f);
        int conversionsSoonAfterwards = CountConversionsWithin(seconds: 0.3f);
        int conversionsInNextTwoSeconds = CountConversionsWithin(seconds: 2.2f);
        play.World.Pointer.Release();
        int conversionsAfterRelease = CountConversionsWithin(seconds: 1f);

        Assert.Equal(0, conversionsInFirstHalfSecond);
        Assert.Equal(1, conversionsSoonAfterwards);
        // A range, because the pace grows and depends on the frames. Eleven conversions in 2.2
        // seconds are one every 0.2 seconds on average, far quicker than the first.
        Assert.InRange(conversionsInNextTwoSeconds, 11, 23);
        Assert.Equal(0, conversionsAfterRelease);
    }

    /// <summary>Waits, and counts how often the player has converted ten essences of the lowest grade meanwhile.</summary>
    static int CountConversionsWithin(float seconds)
    {
        const int essencesForConversion = 10;
        int previousCount = Count(Essence, C);
        Wait(seconds);
        // Counts by what is used up: from 9999 to 9979 essences makes 20 / 10 = 2. The essences
        // that come out are of grade B and don't disturb the count.
        return (previousCount - Count(Essence, C)) / essencesForConversion;
    }

    /// <summary>
    /// The option holds the place in Language.All counted from 1, so the first language is 1. A
    /// language that is not in the list would give -1 + 1 = 0, which is no place in it.
    /// </summary>
    static void ChooseLanguage(eSupportLanguage language) =>
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, known => known.ID == language));

    /// <summary>
    /// Fills an array at once. A sequence that is only read later would already describe the
    /// promoted rune.
    /// </summary>
    static ItemStatLine[] GetStats(ItemInfo item) => [.. ItemStatLine.GetLines(item)];

    /// <summary>Gives an item the next grade, and the player all that he needs for that.</summary>
    static void Promote(ItemInfo item)
    {
        item.reinforceLevel = item.GetMaxReinforceLevel(applyLimitLevel: true);
        // The stones must have the grade that the item has now, so they are added before the
        // promotion changes it.
        Own(PromotionStone, item.itemQuality, count: 100);
        Assert.True(Upgrading.TryPromote(item));
    }

    /// <summary>Adds a socket jewel that improves only this stat.</summary>
    static void OwnJewelFor(eStatType stat)
    {
        // Every stat line must be for this stat, because GetStatOfJewel looks at the first line
        // only. If there is no such jewel, First throws and the test fails here.
        ItemInfo jewel = ItemData.Instance.itemList.First(item => item.IsJewel() && item.statLines.TrueForAll(line => line.statType == stat));
        // The jewel found belongs to the catalogue, so the bag gets a copy.
        Assert.True(Bag.AddNewItem(jewel.Copy()));
    }

    /// <summary>
    /// Enough only for jewels with a single stat, such as those from OwnJewelFor.
    /// </summary>
    static eStatType GetStatOfJewel(ItemInfo jewel) => jewel.statLines[0].statType;

    /// <summary>Reads in the open window what the player will lose.</summary>
    static string ReadLosses()
    {
        const string lossesBegin = "함께 사라집니다: ";
        string[] lines = Markup.Strip(Window.Read()).Split('\n', StringSplitOptions.TrimEntries);
        // Needs exactly one such line and returns what follows the colon. Markup is stripped
        // before, as a colour code at the start of the line would hide the beginning.
        return lines.Single(line => line.StartsWith(lossesBegin, StringComparison.Ordinal))[lossesBegin.Length..];
    }

    /// <summary>Opens the list of scrolls with which the player can enchant a weapon.</summary>
    static void OpenScrollsFor(ItemInfo weapon)
    {
        OpenDetails(weapon);
        // Acts on the weapon whose details are shown, so the details must be opened first.
        ItemDetails.Instance.OnClick_Enchant();
    }

    /// <summary>Opens the window that upgrades an item, and chooses another one that is used up for it.</summary>
    static void OpenSynthesis(ItemInfo upgradedItem, ItemInfo usedUpItem)
    {
        OpenWindow(eWindowType.ItemSynthesis, upgradedItem);
        // Opens the list of items that can be used up. The chosen one must already be in the bag.
        Touch("plus");
        ChooseInList(usedUpItem);
    }

    /// <summary>Asserts that only the progress of an upgrade is shown, with a staff of grade C before it and of grade B after it.</summary>
    static void AssertShowsProgress(string title)
    {
        Assert.Equal(eWindowType.ItemPromotionProgress, ShownWindow);
        // The staff and its grades are fixed here, so this only suits a test that starts with a
        // staff of grade C and level 5.
        Window.AssertShows(title, "{Staff C+5} {Staff B}");
        // The progress window could also cover an upgrade window that is still open, so both are
        // checked separately, whichever the test has used.
        Assert.False(ShellPlay.Windows.IsWindowOpen(eWindowType.ItemPromotion));
        Assert.False(ShellPlay.Windows.IsWindowOpen(eWindowType.ItemSynthesis));
    }
}
