/*
 * Drives the window with an item's details, and the row of runes on the bag's screen, as a player
 * would, and checks the outcome. A test first gives the player items and currency, opens the
 * details of one item and touches a button by its caption. It then checks the message, the window
 * on top, or the contents of the bag and the rune slots. All of that lives in singletons of the
 * game, so the order of the set-up steps matters. Tests about runes open the inventory tab first,
 * because the row of runes is looked up below that screen.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The buttons in the window with an item's details, and those for the runes.</summary>
public sealed class ItemDetailsTests : ItemWindowPlay
{
    const string Enchant = "마법 부여@버튼", ReinforceJewel = "보석 강화", ShowLevels = "업그레이드 정보";

    /// <summary>What the player reads when a button can't do anything for him.</summary>
    const string HighestLevelOfGrade = "강화 레벨이 최대치입니다.\n승급 혹은 합성을 통해 다음 등급으로 업그레이드하세요.", HighestGrade = "더 이상 승급할 수 없습니다.",
        PromotionNeedsLevel5 = "승급하기 위한 강화 레벨이 부족합니다.(강화 레벨 +5 필요)", SynthesisNeedsLevel5 = "합성하기 위한 강화 레벨이 부족합니다.(강화 레벨 +5 필요)",
        ChooseHeroFirst = "영웅 장비를 열고 장착할 영웅을 선택하세요.", HeroCantWearIt = "이 영웅이 장착할 수 없는 장비입니다.",
        NoSlotForRune = "비어있는 룬 슬롯이 없습니다.", TakeItOffFirst = "먼저 장착을 해제해주세요.";

    static RuneInventoryManager Runes => RuneInventoryManager.Instance;

    /// <summary>
    /// Touching through this object limits the search for a caption to the details. That matters
    /// where a window opened from there has a button with the same caption, as when a socket is
    /// created.
    /// </summary>
    static SceneObject Details => ItemDetails.Instance.Object;

    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    /// <summary>
    /// Levels sit at the edge of each rule: +5 is the limit for grade C, and +4 is one short of
    /// what promotion and synthesis need. The sword of grade S is at +0, so it also shows that the
    /// message about the highest grade takes precedence over the one about the missing level.
    /// </summary>
    [Theory]
    //          item   grade  level  button               message
    [InlineData(Sword, C,     5,     Captions.Reinforce,  HighestLevelOfGrade)]
    [InlineData(Sword, S,     0,     Captions.Promote,    HighestGrade)]
    [InlineData(Sword, C,     4,     Captions.Promote,    PromotionNeedsLevel5)]
    [InlineData(Sword, C,     4,     Captions.Synthesize, SynthesisNeedsLevel5)]
    [InlineData(Sword, C,     0,     Captions.Equip,      ChooseHeroFirst)]
    public void A_button_that_cant_do_anything_for_an_item_says_why(eItemID id, eItemQuality grade, int level, string button, string message)
    {
        OpenDetails(Own(id, grade, level: level));

        Details.Touch(button);

        Assert.Equal(message, ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_knight_cant_put_on_a_bow()
    {
        ItemInfo bow = Own(Bow, C);
        // Chooses the hero. Without this step the button would only ask the player to choose one,
        // and the check of the gear's type wouldn't be reached.
        OpenGear(Knight);
        OpenDetails(bow);

        Details.Touch(Captions.Equip);

        Assert.Equal(HeroCantWearIt, ShownMessage);
        Assert.Contains(bow, Bag.GetItems());
    }

    [Fact]
    public void If_all_slots_for_runes_are_taken_another_rune_cant_be_used()
    {
        // Fills whatever number of slots there is, so the test doesn't depend on how many the
        // player starts with.
        while (!Runes.IsFull())
            Runes.AddItem(GetItem(LegendRune0, S));
        ItemInfo rune = Own(LegendRune0, S);
        OpenDetails(rune);

        Details.Touch(Captions.Equip);

        Assert.Equal(NoSlotForRune, ShownMessage);
        Assert.Contains(rune, Bag.GetItems());
    }

    [Fact]
    public void What_a_hero_wears_cant_be_dismantled()
    {
        ItemInfo sword = Own(Sword, C);
        Knight.Wear(sword);
        OpenDetails(sword);

        Details.Touch(Captions.Dismantle);

        Assert.Equal(TakeItOffFirst, ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Theory]
    //          button               window
    [InlineData(Captions.Promote,    eWindowType.ItemPromotion)]
    [InlineData(Captions.Synthesize, eWindowType.ItemSynthesis)]
    [InlineData(Enchant,             eWindowType.SelectEnchantScroll)]
    [InlineData(ReinforceJewel,      eWindowType.ItemReinforce)]
    [InlineData(ShowLevels,          eWindowType.ItemUpgradeInfo)]
    public void Each_button_for_a_sword_with_a_jewel_opens_its_window(string button, eWindowType window)
    {
        // At +5 the sword meets the condition for promotion and synthesis, and the jewel in its
        // socket is what the button for reinforcing jewels works on. Plain reinforcing is
        // impossible at this level and grade, so the next test covers it with a bow at +0.
        ItemInfo sword = Own(Sword, C, level: 5);
        sword.MakeSocket();
        sword.SetSocketItem(GetItem(LegendJewel0, S));
        OpenDetails(sword);

        Details.Touch(button);

        Assert.Equal(window, ShownWindow);
    }

    [Theory]
    //          item     button              window
    [InlineData(Bow,     Captions.Reinforce, eWindowType.ItemReinforce)]
    [InlineData(Essence, Captions.Convert,   eWindowType.ItemConvert)]
    public void Gear_can_be_reinforced_and_materials_can_be_converted(eItemID id, string button, eWindowType window)
    {
        OpenDetails(Own(id, C));

        Details.Touch(button);

        Assert.Equal(window, ShownWindow);
    }

    [Fact]
    public void The_details_of_a_material_dont_show_the_stats_of_the_item_before_it()
    {
        OpenDetails(Own(Bow, C));
        // Proves that the stat was visible before. Otherwise the last check would also pass if the
        // text never appeared at all.
        Details.AssertShows(ItemTexts.AttackStat);

        OpenDetails(Own(Essence, C));

        Details.AssertHides(ItemTexts.AttackStat);
    }

    [Fact]
    public void One_button_creates_a_socket_then_inserts_a_jewel_and_then_takes_it_out()
    {
        // This is the currency that pays for the socket, not the jewel that goes into it.
        Own(eAssetType.Jewel, 500);
        ItemInfo jewel = Own(LegendJewel0, S);
        ItemInfo sword = Own(Sword, C);
        OpenDetails(sword);

        Details.Touch(Captions.CreateSocket);
        Touch(Captions.CreateSocket);    // agrees to the price
        Assert.True(sword.HasSocket());

        Details.Touch(Captions.InsertJewel);
        Touch(Captions.Choose);
        // Only the sword is left in the bag, so the jewel has moved into the socket.
        Assert.Equal([sword], Bag.GetItems());

        Details.Touch(Captions.RemoveJewel);
        Assert.Equal(2, Bag.GetItemCount());
        // Compares the ID, so it doesn't matter whether the same object comes back.
        Assert.Contains(Bag.GetItems(), item => item.itemID == jewel.itemID);
        // The button offers insertion again, not creation: the socket outlasts its jewel.
        Details.AssertShows($"[{Captions.InsertJewel}]");
    }

    /// <summary>The details of an item contain prices, so the player sees what he owns.</summary>
    [Fact]
    public void The_players_currencies_are_shown_until_the_details_are_closed()
    {
        OpenTab(eMainMenu.Inventory);
        OpenDetails(Own(Sword, C));
        Assert.True(TopAssetUI.Instance.IsShown());

        // A window that opens and closes above the details must not take the currencies with it.
        // The wait afterwards gives a delayed hiding time to show up.
        OpenShop(Essence, C);
        CloseWindows();
        Wait(seconds: 0.5f);
        Assert.True(TopAssetUI.Instance.IsShown());

        Details.Touch("close");
        Assert.False(ItemDetails.Instance.IsShown());
        Assert.False(TopAssetUI.Instance.IsShown());
    }

    [Fact]
    public void Another_tab_closes_the_details()
    {
        OpenTab(eMainMenu.Inventory);
        OpenDetails(Own(Sword, C));

        OpenTab(eMainMenu.Quest);
        Wait(seconds: 0.5f);

        Assert.False(ItemDetails.Instance.IsShown());
        Assert.False(TopAssetUI.Instance.IsShown());
    }

    [Fact]
    public void The_player_can_use_two_runes_and_buys_a_slot_for_the_third()
    {
        Own(eAssetType.Jewel, 1000);
        OpenTab(eMainMenu.Inventory);
        ItemInfo[] runes = [Own(RareRune0, B), Own(RareRune0, B), Own(RareRune0, B)];
        UseRune(runes[0]);
        UseRune(runes[1]);
        // Has to be read before the purchase, which adds a free slot.
        bool hasNoSlotForThird = Runes.IsFull();

        BuySlotForRune();
        UseRune(runes[2]);
        Wait(seconds: 0.1f);

        Assert.True(hasNoSlotForThird);
        Assert.Equal(runes, ShownRunes);
        Assert.Empty(Bag.GetItems());
    }

    [Fact]
    public void The_third_slot_for_runes_costs_200_jewels_and_the_fourth_400()
    {
        Own(eAssetType.Jewel, 1000);
        OpenTab(eMainMenu.Inventory);

        BuySlotForRune();
        Wait(seconds: 0.1f);

        Assert.Equal(1000 - 200, Jewels);
        // After the purchase the row shows the price of the next slot.
        Assert.Contains("400", RuneRow.GetVisibleTexts());
    }

    /// <summary>Each rune here adds 15 to the attack of all heroes.</summary>
    [Fact]
    public void The_player_sees_what_all_his_runes_give_him_together()
    {
        OpenTab(eMainMenu.Inventory);
        UseRune(Own(RareRune0, B));
        UseRune(Own(RareRune0, B));

        Touch(RuneRow.GetComponentsInChildren<KitButton>().First());
        ListRow attackRow = Window.Find<ListRow>(ItemTexts.AttackStat);
        // Two runes of 15 each: 15 + 15 = 30.
        Assert.Contains("30", attackRow.Object.GetVisibleTexts());

        Touch(attackRow);
        Assert.Equal(eWindowType.SimpleOK, ShownWindow);    // explains the stat
    }

    [Fact]
    public void A_rune_that_is_taken_off_comes_back_into_the_bag()
    {
        OpenTab(eMainMenu.Inventory);
        ItemInfo rune = Own(RareRune0, B);
        UseRune(rune);
        OpenDetails(rune);

        Details.Touch(Captions.Unequip);

        Assert.Empty(Runes.GetItems());
        // The rune must be the only item in the bag and no longer be marked as worn.
        Assert.False(Assert.Single(Bag.GetItems()).equipped);
        Assert.False(ItemDetails.Instance.IsShown());
    }

    /// <summary>The row of the bag's screen that shows the runes in use.</summary>
    static SceneObject RuneRow => InventoryUI.Instance.Object.GetComponentsInChildren<RuneRow>().Single().Object;

    /// <summary>
    /// Evaluated when it is enumerated, so it reflects the row at the moment of the check. Empty
    /// slots are left out.
    /// </summary>
    static IEnumerable<ItemInfo?> ShownRunes => RuneRow.GetComponentsInChildren<ItemSlot>().Where(slot => !slot.IsEmpty()).Select(slot => slot.GetItem());

    /// <summary>
    /// Needs a free rune slot, or the touch only yields a message. The details must be gone before
    /// the next rune's are opened, hence the wait and the check.
    /// </summary>
    static void UseRune(ItemInfo rune)
    {
        OpenDetails(rune).Touch(Captions.Equip);
        Wait(seconds: 0.4f);    // until the details have disappeared
        Assert.False(ItemDetails.Instance.IsShown());
    }

    static void BuySlotForRune()
    {
        // The button for a new slot is recognised by having neither icon nor caption. Single fails
        // the test if no button or more than one fits. The second touch confirms the purchase, so
        // the player needs enough jewels.
        Touch(RuneRow.GetComponentsInChildren<KitButton>().Single(button => button.Icon is null && button.Caption is null));
        Touch(Captions.AddSlots);
    }
}
