using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>What the player reads when the bag is full, and which window opens.</summary>
public sealed class FullBagTests : ItemWindowPlay
{
    const eWindowType Dismantling = eWindowType.BagDismantling, DismantlingOne = eWindowType.SingleDismantling;
    const eWindowType Converting = eWindowType.ItemConvert, Buying = eWindowType.NeedAssetQuestion;

    /// <summary>Things that the player can do with a button, and that need an empty slot.</summary>
    static readonly Dictionary<string, Action> deeds = new()
    {
        ["buy a material"] = () =>
        {
            ShellPlay.Windows.Show(null, eWindowType.ItemShop, GetItem(Essence, B));
            Press(Captions.Buy);
        },
        ["collect the reward of a mission"] = () =>
        {
            MissionProgress.StartMission(eMissionID.ItemExtract);
            MissionManager.Instance.CompleteCurrentMission(showsToast: false);
            OpenWindow(eWindowType.Mission);
            Press(Captions.Claim);
        },
        ["collect the sword for stage 50"] = () =>
        {
            DataManager.Instance.userData.userSaveData.realMaxStageLevel = 50;
            OpenWindow(eWindowType.Achievement);
            Window.GetComponentsInChildren<StageAchievementRow>().First().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        },
        ["take off a rune"] = () =>
        {
            ItemInfo rune = ItemData.Instance.itemList.Find(item => item.IsRune())!.Copy();
            RuneInventoryManager.Instance.AddItem(rune);
            ItemDetails.Instance.Show(rune);
            Captions.FindVisibleButton(ItemDetails.Instance.Object, Captions.Unequip).Button.Click();
        },
        ["forge a material"] = () =>
        {
            Bag.GetItems()[0] = GetItem(Metal, S);
            Bag.GetItems()[0].count = 20;
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Ore1), 40);
            OpenWindow(eWindowType.Smithy);
            Press(Captions.Make);
        },
        ["take a jewel out of a socket"] = () =>
        {
            ItemInfo staff = Bag.GetItems()[0];
            staff.MakeSocket();
            staff.SetSocketItem(GetItem(LegendJewel0, S));
            ItemDetails.Instance.Show(staff);
            ItemDetails.Instance.InsertOrRemoveSocketJewel();
        },
        ["take off a hero's sword"] = () =>
        {
            OpenTab(eMainMenu.Inventory);
            HeroEquipmentUI.Instance.ShowOrHide();
            Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
            HeroEquipmentUI.Instance.SetHero(knight);
            ItemInfo sword = GetItem(Sword, S);
            knight.EquipItem(sword);
            ItemDetails.Instance.Show(sword);
            Captions.FindVisibleButton(ItemDetails.Instance.Object, Captions.Unequip).Button.Click();
        },
    };

    public static TheoryData<string> DeedNames => [.. deeds.Keys];

    [Theory, MemberData(nameof(DeedNames))]
    public void A_button_that_needs_room_opens_the_window_in_which_the_player_makes_room(string deed)
    {
        FillBag(Staff, C);
        SetGold(1_000_000);
        SetJewels(10_000);
        deeds[deed]();
        Assert.Equal(Dismantling, WindowType);
    }

    /// <summary>The bag contains 35 kinds of materials, and in some cases staffs in place of the last ones.</summary>
    /// <param name="rows">The bag has at most 25 rows.</param>
    /// <param name="jewels">The jewels that the player hasn't saved for something else. Another row is cheap if it costs at most a third of them.</param>
    /// <param name="essences">The number of essences of grade C. Ten of them can be converted into one of grade B.</param>
    /// <param name="staffs">Each staff gives essences of grade C.</param>
    [Theory]
    //          rows  jewels  gold  essences  staffs  window          what the player reads
    [InlineData(5,    0,      100,  9,        0,      Buying,         "슬롯 7칸 확장: 보석 200")]
    [InlineData(25,   9000,   100,  9,        0,      DismantlingOne, "필요 없는 아이템을 분해하세요.")]
    [InlineData(5,    599,    100,  20,       0,      Converting,     "재료를 변환하면 자리가 생깁니다.")]
    [InlineData(5,    600,    100,  20,       0,      Buying,         "슬롯 7칸 확장: 보석 200")]
    [InlineData(5,    0,      100,  21,       0,      Buying,         "슬롯 7칸 확장: 보석 200")]    // one essence would keep its slot
    [InlineData(5,    0,      9,    20,       0,      Buying,         "슬롯 7칸 확장: 보석 200")]
    [InlineData(5,    600,    100,  20,       1,      Dismantling,    "필요 없는 아이템을 분해하세요.")]
    [InlineData(5,    0,      100,  0,        1,      Buying,         "슬롯 7칸 확장: 보석 200")]    // the essence would take the slot of the staff
    [InlineData(5,    0,      100,  0,        2,      Dismantling,    "필요 없는 아이템을 분해하세요.")]
    public void A_full_bag_says_what_makes_room(int rows, long jewels, long gold, int essences, int staffs, eWindowType window, string advice)
    {
        const int firstRows = 4;
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = rows - firstRows;
        SetJewels(jewels + ArtifactUI.JewelsSavedForBoots);
        SetGold(gold);

        // Without a party, nobody needs the staffs.
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);
        if (essences > 0)
            Add(Essence, C, essences);
        for (int i = 0; i < staffs; i++)
            Add(Staff, C);
        IEnumerable<ItemInfo> otherMaterials = ItemData.Instance.itemList
            .Where(item => item.IsMaterial() && !item.IsStorageItem() && (item.itemID, item.itemQuality) != (Essence, C));
        foreach (ItemInfo material in otherMaterials.Take(Bag.GetEmptySlotCount()))
            Add(material.itemID, material.itemQuality);
        FillBag(Powder, S);

        Bag.OfferToMakeRoom();
        Assert.Equal(window, WindowType);
        Assert.EndsWith(advice, ShownMessage, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(Captions.Claim)]
    [InlineData(Captions.ClaimAll)]
    public void Whoever_has_no_room_for_a_mail_reads_what_makes_room_and_stays_in_the_mailbox(string caption)
    {
        FillBag(Staff, C);
        Util.SendMail("", GetItem(Sword, S));
        OpenWindow(eWindowType.MailBox);
        World.Current.Step(1f);
        Press(caption);
        Assert.EndsWith("필요 없는 아이템을 분해하세요.", ShownMessage, StringComparison.Ordinal);
        Assert.Equal(eWindowType.MailBox, WindowType);
    }

    [Fact]
    public void Whoever_cant_pay_for_slots_can_make_room_with_the_least_valuable_material()
    {
        Add(Powder, C, 3);
        FillBag(Powder, S);
        SetJewels(0);
        Bag.OfferToMakeRoom();
        Assert.Equal(DismantlingOne, WindowType);
        Press(Captions.DismantleItems);
        Assert.Equal((0, 1), (Bag.GetItemCount(GetItem(Powder, C)), Bag.GetEmptySlotCount()));
    }

    /// <summary>Locked items can't be dismantled, so only more slots would help. The bag has at most 25 rows.</summary>
    [Theory]
    [InlineData(24, Buying)]
    [InlineData(25, Dismantling)]
    public void Whoever_can_neither_pay_nor_dismantle_anything_sees_the_price_of_slots_while_there_are_any(int rows, eWindowType window)
    {
        const int firstRows = 4;
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = rows - firstRows;
        SetJewels(0);
        FillBag(Powder, S);
        Bag.GetItems().ForEach(item => item.itemLock = true);
        Bag.OfferToMakeRoom();
        Assert.Equal(window, WindowType);
    }

    [Fact]
    public void A_full_bag_with_gear_that_a_hero_should_wear_opens_the_equipment_of_the_heroes()
    {
        SetJewels(1000);
        Add(Sword, C);
        FillBag(Powder, S);
        OpenWindow(eWindowType.Achievement);
        Bag.OfferToMakeRoom();
        Assert.True(HeroEquipmentUI.Instance.IsShown());
        Assert.Equal((false, true), (ShellPlay.Windows.IsAnyWindowOpen(), InventoryUI.Instance.Object.IsActive));

        // The player may be taking off that sword now.
        Bag.OfferToMakeRoom();
        Assert.Equal(Buying, WindowType);
    }

    static void Press(string caption) => Captions.FindVisibleButton(Window, caption).Button.Click();
}
