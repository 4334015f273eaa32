using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The buttons in the window with an item's details, and those for the runes.</summary>
public sealed class ItemDetailsTests : ItemWindowPlay
{
    static RuneInventoryManager Runes => RuneInventoryManager.Instance;

    static SceneObject Details => ItemDetails.Instance.Object;

    static void Press(SceneObject screen, string caption) => Captions.FindVisibleButton(screen, caption).Button.Click();

    static IEnumerable<string> GetVisibleTexts(SceneObject screen) =>
        screen.GetComponentsInChildren<Label>().Where(label => label.Object.IsActive).Select(label => Markup.Strip(label.Text));

    /// <param name="situation">What else is true while the player looks at the item.</param>
    [Theory]
    [InlineData(Sword, C, 5, "", Captions.Reinforce, "강화 레벨이 최대치입니다.\n승급 혹은 합성을 통해 다음 등급으로 업그레이드하세요.")]
    [InlineData(Sword, S, 0, "", Captions.Promote, "더 이상 승급할 수 없습니다.")]
    [InlineData(Sword, C, 4, "", Captions.Promote, "승급하기 위한 강화 레벨이 부족합니다.(강화 레벨 +5 필요)")]
    [InlineData(Sword, C, 4, "", Captions.Synthesize, "합성하기 위한 강화 레벨이 부족합니다.(강화 레벨 +5 필요)")]
    [InlineData(Sword, C, 0, "", Captions.Equip, "영웅 장비를 열고 장착할 영웅을 선택하세요.")]
    [InlineData(Bow, C, 0, "a knight is chosen", Captions.Equip, "이 영웅이 장착할 수 없는 장비입니다.")]
    [InlineData(LegendRune0, S, 0, "all slots for runes are taken", Captions.Equip, "비어있는 룬 슬롯이 없습니다.")]
    [InlineData(Sword, C, 0, "a hero wears it", Captions.Dismantle, "먼저 장착을 해제해주세요.")]
    public void A_button_that_cant_do_its_deed_says_why(eItemID id, eItemQuality quality, int level, string situation, string caption, string expectedToast)
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        ItemInfo item = Add(id, quality, level: level);
        Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
        if (situation == "a knight is chosen")
        {
            OpenTab(eMainMenu.Inventory);
            HeroEquipmentUI.Instance.ShowOrHide();
            HeroEquipmentUI.Instance.SetHero(knight);
        }
        else if (situation == "a hero wears it")
        {
            knight.EquipFromBag(item, eEquipSlotType.Weapon);
        }
        while (situation == "all slots for runes are taken" && !Runes.IsFull())
            Runes.AddItem(GetItem(LegendRune0, S));

        ItemDetails.Instance.Show(item);
        Press(Details, caption);
        Assert.Equal(expectedToast, ShownMessage);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    [Fact]
    public void Each_button_opens_its_window()
    {
        ItemInfo sword = Add(Sword, C, level: 5);
        sword.MakeSocket();
        sword.SetSocketItem(GetItem(LegendJewel0, S));
        (ItemInfo Item, string Caption, eWindowType Window)[] buttons =
        [
            (sword, Captions.Promote, eWindowType.ItemPromotion),
            (sword, Captions.Synthesize, eWindowType.ItemSynthesis),
            (sword, "마법 부여@버튼", eWindowType.SelectEnchantScroll),
            (sword, "보석 강화", eWindowType.ItemReinforce),
            (sword, "업그레이드 정보", eWindowType.ItemUpgradeInfo),
            (Add(Bow, C), Captions.Reinforce, eWindowType.ItemReinforce),
            (Add(Essence, C), Captions.Convert, eWindowType.ItemConvert),
        ];
        foreach (var (item, caption, window) in buttons)
        {
            ItemDetails.Instance.Show(item);
            bool needsMaterials = window is eWindowType.ItemPromotion or eWindowType.ItemSynthesis || caption == Captions.Reinforce;
            Assert.Equal(!needsMaterials, Captions.FindVisibleButton(Details, caption).IsEnabled);
            Press(Details, caption);
            Assert.Equal(window, WindowType);
            CloseWindows();
        }
        Assert.DoesNotContain(GetVisibleTexts(Details), text => text.Contains("공격력", StringComparison.Ordinal));    // The essence has no stats.
    }

    [Fact]
    public void The_button_of_the_socket_does_what_comes_next()
    {
        SetJewels(500);
        Add(LegendJewel0, S);
        ItemDetails.Instance.Show(Add(Sword, C));
        Press(Details, Captions.CreateSocket);
        Press(Window, Captions.CreateSocket);
        Press(Details, Captions.InsertJewel);
        Press(Window, Captions.Choose);
        Assert.Single(Bag.GetItems());
        Press(Details, Captions.RemoveJewel);
        Assert.Equal(2, Bag.GetItemCount());
        Press(Details, Captions.InsertJewel);
        Assert.Equal(eWindowType.SocketItemSelect, WindowType);
    }

    /// <summary>The details of an item have prices, so the player sees what he owns.</summary>
    [Fact]
    public void The_currencies_are_shown_as_long_as_the_details_are_open()
    {
        OpenTab(eMainMenu.Inventory);
        ItemDetails.Instance.Show(Add(Sword, C));
        Assert.True(TopAssetUI.Instance.IsShown());
        ShellPlay.Windows.Show(play, eWindowType.ItemShop, GetItem(Essence, C));
        CloseWindows();
        play.Step(0.5f);
        Assert.True(TopAssetUI.Instance.IsShown());
        Captions.FindIconButton(Details, "close").Button.Click();
        Assert.Equal((false, false), (ItemDetails.Instance.IsShown(), TopAssetUI.Instance.IsShown()));

        ItemDetails.Instance.Show(Bag.GetItems()[0]);
        OpenTab(eMainMenu.Quest);
        play.Step(0.5f);
        Assert.Equal((false, false), (ItemDetails.Instance.IsShown(), TopAssetUI.Instance.IsShown()));
    }

    /// <summary>Two runes fit at first. A third slot costs 200 jewels, and a fourth one 400.</summary>
    [Fact]
    public void The_player_buys_a_slot_for_a_third_rune_and_sees_what_all_runes_give_him()
    {
        SetJewels(1000);
        OpenTab(eMainMenu.Inventory);
        ItemInfo[] runes = [Add(RareRune0, B), Add(RareRune0, B), Add(RareRune0, B)];
        RuneRow row = InventoryUI.Instance.Object.GetComponentsInChildren<RuneRow>().Single();
        foreach (ItemInfo rune in runes)
        {
            if (Runes.IsFull())
            {
                row.Object.GetComponentsInChildren<KitButton>().Single(button => button.Icon is null && button.Caption is null).Button.Click();
                Press(Window, Captions.AddSlots);
            }
            ItemDetails.Instance.Show(rune);
            Press(Details, Captions.Equip);
            Assert.False(ItemDetails.Instance.IsShown());
        }
        play.Step(0.1f);
        Assert.Equal(800, Jewels);
        Assert.Contains("400", GetVisibleTexts(row.Object));
        Assert.Empty(Bag.GetItems());
        Assert.Equal(runes, row.Object.GetComponentsInChildren<ItemSlot>().Where(slot => !slot.IsEmpty()).Select(slot => slot.GetItem()));

        // Each of these runes adds 15 to the attack of all heroes.
        row.Object.GetComponentsInChildren<KitButton>().First().Button.Click();
        ListRow attackRow = Window.GetComponentsInChildren<ListRow>().ElementAt(1);
        Assert.Equal(2, GetVisibleTexts(attackRow.Object).Count(text => text == "45"));
        play.Touch(attackRow.Object);
        Assert.Equal(eWindowType.SimpleOK, WindowType);
        CloseWindows();

        ItemDetails.Instance.Show(runes[0]);
        Press(Details, Captions.Unequip);
        Assert.False(Assert.Single(Bag.GetItems()).equipped);
        Assert.Equal(runes[1..], Runes.GetItems());
        Assert.False(ItemDetails.Instance.IsShown());
    }
}
