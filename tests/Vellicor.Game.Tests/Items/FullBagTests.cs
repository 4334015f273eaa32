using System.Globalization;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>What the player reads when the bag is full, and which window opens.</summary>
public sealed class FullBagTests : ItemWindowPlay
{
    const eWindowType Dismantling = eWindowType.BagDismantling, DismantlingOneItem = eWindowType.SingleDismantling;
    const eWindowType Converting = eWindowType.ItemConvert, BuyingSlots = eWindowType.NeedAssetQuestion;

    const string DismantleUselessItems = "필요 없는 아이템을 분해하세요.", ConvertMaterials = "재료를 변환하면 자리가 생깁니다.";
    const string BuySevenSlots = "슬롯 7칸 확장: 보석 {0}";

    const int FirstRows = 4, MaxRows = 25;

    /// <summary>What the player can do with a button, and what needs an empty slot.</summary>
    static readonly Dictionary<string, Action> deeds = new()
    {
        ["buy a material"] = () => OpenShop(Essence, B).Touch(Captions.Buy),
        ["collect the reward of a mission"] = () =>
        {
            MissionProgress.StartMission(eMissionID.ItemExtract);
            MissionManager.Instance.CompleteCurrentMission(showsToast: false);
            Touch(OpenWindow(eWindowType.Mission).GetComponentsInChildren<KitButton>().First(button => button.HasCaption(Captions.Claim) && button.IsEnabled));
        },
        ["collect the sword for stage 50"] = () =>
        {
            DataManager.Instance.userData.userSaveData.realMaxStageLevel = 50;
            StageAchievementRow firstRow = OpenWindow(eWindowType.Achievement).GetComponentsInChildren<StageAchievementRow>().First();
            Captions.FindButton(firstRow.Object, Captions.Claim).Button.Click();
        },
        ["take off a rune"] = () =>
        {
            ItemInfo rune = GetItem(LegendRune0, S);
            RuneInventoryManager.Instance.AddItem(rune);
            OpenDetails(rune).Touch(Captions.Unequip);
        },
        ["forge a material"] = () =>
        {
            Bag.GetItems()[0] = GetItem(Metal, S);
            Bag.GetItems()[0].count = 20;
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Ore1), 40);
            OpenWindow(eWindowType.Smithy).Touch(Captions.Make);
        },
        ["take a jewel out of a socket"] = () =>
        {
            ItemInfo staff = Bag.GetItems()[0];
            staff.MakeSocket();
            staff.SetSocketItem(GetItem(LegendJewel0, S));
            OpenDetails(staff).Touch(Captions.RemoveJewel);
        },
        ["take off a hero's sword"] = () =>
        {
            Hero knight = OpenGear(DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight));
            ItemInfo sword = GetItem(Sword, S);
            knight.EquipItem(sword);
            OpenDetails(sword).Touch(Captions.Unequip);
        },
    };

    /// <summary>The jewels that the next row of slots costs.</summary>
    static int PriceOfRow => DataManager.Instance.userData.GetAmountForExpandInventorySlot();

    public static TheoryData<string> DeedNames => [.. deeds.Keys];

    [Theory, MemberData(nameof(DeedNames))]
    public void A_button_that_needs_room_opens_the_window_in_which_the_player_makes_room(string deed)
    {
        FillBag(Staff, C);
        Own(eAssetType.Gold, 1_000_000);
        Own(eAssetType.Jewel, 10_000);

        deeds[deed]();

        Assert.Equal(Dismantling, ShownWindow);
    }

    [Theory]
    //          rows     opens               advice
    [InlineData(5,       BuyingSlots,        BuySevenSlots)]
    [InlineData(MaxRows, DismantlingOneItem, DismantleUselessItems)]    // There are no more slots to buy.
    public void If_only_materials_fill_the_bag_the_player_is_advised_to_buy_slots_as_long_as_there_are_any(int rows, eWindowType window, string advice)
    {
        FillBagWithMaterials(rows);
        Own(eAssetType.Jewel, 9000);

        Bag.OfferToMakeRoom();

        Assert.Equal(window, ShownWindow);
        CheckAdvice(advice);
    }

    /// <summary>Ten essences and 5 gold become one essence of the next grade. Another row of slots is cheap for a player whose jewels suffice for three.</summary>
    [Theory]
    //          essences  gold  jewels for  opens        advice
    [InlineData(20,       10,   2.9,        Converting,  ConvertMaterials)]    // All essences leave their slot.
    [InlineData(20,       10,   3.0,        BuyingSlots, BuySevenSlots)]       // The slots are cheap.
    [InlineData(20,       9,    0.0,        BuyingSlots, BuySevenSlots)]       // The gold doesn't suffice.
    [InlineData(21,       100,  0.0,        BuyingSlots, BuySevenSlots)]       // One essence would keep its slot.
    public void The_player_is_advised_to_convert_a_material_if_that_frees_its_slot_and_slots_are_expensive(
        int essences, long gold, double payableRows, eWindowType window, string advice)
    {
        Own(Essence, C, count: essences);
        FillBagWithMaterials(rows: 5);
        Own(eAssetType.Gold, gold);
        OwnSpareJewels((long)(payableRows * PriceOfRow));

        Bag.OfferToMakeRoom();

        Assert.Equal(window, ShownWindow);
        CheckAdvice(advice);
    }

    /// <summary>The staffs become essences, which need a slot, too.</summary>
    [Theory]
    //          the full bag contains           opens        advice
    [InlineData("a useless staff",              BuyingSlots, BuySevenSlots)]            // The essences would take the slot of the staff.
    [InlineData("two useless staffs",           Dismantling, DismantleUselessItems)]
    [InlineData("a useless staff and essences", Dismantling, DismantleUselessItems)]    // There is a stack for the essences.
    public void The_player_is_advised_to_dismantle_useless_staffs_if_that_frees_a_slot(string bag, eWindowType window, string advice)
    {
        DismissParty();    // Nobody needs a staff.
        Own(Staff, C);
        if (bag == "two useless staffs")
            Own(Staff, C);
        if (bag == "a useless staff and essences")
            Own(Essence, C, count: 20);
        FillBagWithMaterials(rows: 5);
        Own(eAssetType.Jewel, PriceOfRow);

        Bag.OfferToMakeRoom();

        Assert.Equal(window, ShownWindow);
        CheckAdvice(advice);
    }

    [Theory]
    [InlineData(Captions.Claim)]
    [InlineData(Captions.ClaimAll)]
    public void Whoever_has_no_room_for_a_mail_is_led_to_what_makes_room_and_is_back_in_the_mailbox_afterwards(string button)
    {
        FillBag(Staff, C);
        Util.SendMail("", GetItem(Sword, S));
        OpenWindow(eWindowType.MailBox);
        Wait(seconds: 1f);

        Touch(button);
        Assert.Equal(Dismantling, ShownWindow);
        Touch(Captions.DismantleItems);
        Assert.Equal(eWindowType.MailBox, ShownWindow);
        Touch(button);

        Assert.Equal(1, Count(Sword, S));
        Assert.Equal(eWindowType.MailBox, ShownWindow);
    }

    [Fact]
    public void If_both_bag_and_storage_have_no_room_for_the_mails_only_one_window_opens_at_a_time()
    {
        FillBag(Staff, C);
        while (Storage.AddNewItem(ItemData.Instance.GetItem(Flower1)!)) { }
        Util.SendMail("", GetItem(Sword, S));
        Util.SendMail("", ItemData.Instance.GetItem(Ore1)!);
        OpenWindow(eWindowType.MailBox);
        Wait(seconds: 1f);

        Touch(Captions.ClaimAll);
        WindowManager.Instance.CloseWindow();

        Assert.Equal(eWindowType.MailBox, ShownWindow);
    }

    [Fact]
    public void Whoever_cant_pay_for_slots_can_make_room_with_the_least_valuable_material()
    {
        Own(Powder, C, count: 3);
        FillBag(Powder, S);
        Own(eAssetType.Jewel, 0);

        Bag.OfferToMakeRoom();
        Assert.Equal(DismantlingOneItem, ShownWindow);
        Touch(Captions.DismantleItems);

        Assert.Equal(0, Count(Powder, C));
        Assert.Equal(1, Bag.GetEmptySlotCount());
    }

    [Theory]
    //          rows         opens
    [InlineData(MaxRows - 1, BuyingSlots)]
    [InlineData(MaxRows,     Dismantling)]
    public void If_nothing_can_make_room_the_player_sees_what_more_slots_cost_while_there_are_any(int rows, eWindowType window)
    {
        SetRows(rows);
        FillBag(Powder, S);
        Bag.GetItems().ForEach(item => item.itemLock = true);    // So they can't be dismantled.
        Own(eAssetType.Jewel, 0);

        Bag.OfferToMakeRoom();

        Assert.Equal(window, ShownWindow);
    }

    [Fact]
    public void If_a_hero_should_wear_gear_from_the_full_bag_the_equipment_of_the_heroes_opens()
    {
        FillBagWithPowderAndSwordForHero();
        OpenWindow(eWindowType.Achievement);

        Bag.OfferToMakeRoom();

        Assert.True(HeroEquipmentUI.Instance.IsShown());
        Assert.True(InventoryUI.Instance.Object.IsActive);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void If_the_equipment_of_the_heroes_is_open_already_slots_are_offered()
    {
        FillBagWithPowderAndSwordForHero();
        Own(eAssetType.Jewel, 1000);
        OpenGear();

        Bag.OfferToMakeRoom();    // The player takes off a sword, for example.

        Assert.Equal(BuyingSlots, ShownWindow);
    }

    /// <param name="advice">How the message ends. {0} stands for the price of another row of slots.</param>
    static void CheckAdvice(string advice) => Assert.EndsWith(string.Format(CultureInfo.InvariantCulture, advice, PriceOfRow), ShownMessage, StringComparison.Ordinal);

    /// <summary>Gives the player so many jewels beside those that he saves for the swift boots.</summary>
    static void OwnSpareJewels(long jewels) => Own(eAssetType.Jewel, jewels + ArtifactUI.JewelsSavedForBoots);

    static void SetRows(int rows) => DataManager.Instance.userData.userSaveData.expandedInventoryRow = rows - FirstRows;

    /// <summary>Fills the slots that are still empty with one piece of each material but essence of the lowest grade, and then with powder.</summary>
    static void FillBagWithMaterials(int rows)
    {
        SetRows(rows);
        IEnumerable<ItemInfo> materials = ItemData.Instance.itemList
            .Where(item => item.IsMaterial() && !item.IsStorageItem() && (item.itemID, item.itemQuality) != (Essence, C));
        foreach (ItemInfo material in materials.Take(Bag.GetEmptySlotCount()))
            Own(material.itemID, material.itemQuality);
        FillBag(Powder, S);
    }

    static void FillBagWithPowderAndSwordForHero()
    {
        Own(Sword, C);
        FillBag(Powder, S);
    }
}
