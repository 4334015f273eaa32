using System.Numerics;
using static Vellicor.Game.Tests.Gifts;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>The buttons of the window with a hero's equipment.</summary>
public sealed class EquipmentWindowTests : IDisposable
{
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);
    static HeroEquipmentUI Equipment => HeroEquipmentUI.Instance;
    static Hero ShownHero => Equipment.gearPanel.GetHero()!;
    static IEnumerable<EquipmentHeroPortrait> Portraits => Equipment.Object.GetComponentsInChildren<EquipmentHeroPortrait>();

    public void Dispose() => play.Dispose();

    [Fact]
    public void Arrows_and_swipes_lead_to_the_neighbours_up_to_the_ends_of_the_list()
    {
        var onItems = new Vector2(360f, 200f);
        var onHeroList = new Vector2(360f, 500f);
        Equipment.Init();
        Open(Party[0]);
        TouchIcon("left");
        Assert.Same(Party[0], ShownHero);
        TouchIcon("right");
        TouchIcon("right");
        Assert.Same(Party[2], ShownHero);
        TouchIcon("left");
        Assert.Same(Party[1], ShownHero);

        Swipe(onItems, movement: -30f);
        Assert.Same(Party[2], ShownHero);
        Swipe(onItems, movement: 30f);
        Swipe(onItems, movement: 30f);
        Assert.Same(Party[0], ShownHero);
        Swipe(onHeroList, movement: -30f);    // scrolls the list
        Assert.Same(Party[0], ShownHero);
    }

    [Fact]
    public void The_list_shows_who_fights_in_the_party_and_who_on_the_islands()
    {
        Hero islander = SendNewHeroToIslands();

        Open(Party[0]);

        Assert.Equal([islander], FindHeroesWithIcon("island"));
        Assert.Equal(Party.ToHashSet(), FindHeroesWithIcon("check").ToHashSet());
    }

    /// <summary>He stands behind the last hero of the party.</summary>
    [Fact]
    public void The_arrows_dont_lead_to_a_hero_on_the_islands()
    {
        SendNewHeroToIslands();
        Hero lastOfParty = Party[^1];
        Open(lastOfParty);

        TouchIcon("right");
        Hero heroToTheRight = ShownHero;
        TouchIcon("left");
        Hero heroToTheLeft = ShownHero;

        Assert.Same(lastOfParty, heroToTheRight);
        Assert.Same(Party[^2], heroToTheLeft);
    }

    [Fact]
    public void Before_the_gear_of_a_hero_on_the_islands_can_be_changed_the_player_must_leave_the_season()
    {
        Hero islander = SendNewHeroToIslands();
        Open(Party[0]);

        play.Touch(Portraits.Single(portrait => portrait.Hero == islander).Object);

        Assert.Same(Party[0], ShownHero);
        Assert.Equal(eWindowType.NeedIslandParticipantTicket, ShownWindow);    // offers to leave the season for a ticket
    }

    [Fact]
    public void When_the_player_leaves_the_season_his_heroes_come_back_from_the_islands()
    {
        SendNewHeroToIslands();
        Open(Party[0]);

        Player.userSaveData.participateIsland = false;
        Equipment.UpdateWindow();

        Assert.Empty(FindHeroesWithIcon("island"));
    }

    [Fact]
    public void All_items_are_taken_off_as_far_as_the_bag_has_room_and_a_window_offers_more_room()
    {
        Hero hero = Party[0];
        hero.EquipFromBag(AddToBag(PlateHat), eEquipSlotType.Helmet);
        hero.EquipFromBag(AddToBag(PlateArmor), eEquipSlotType.Armor);
        FillBag(Bow, eItemQuality.C);
        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);
        Open(hero);
        Touch(Captions.Unequip);
        Assert.Single(hero.GetWornItems().OfType<ItemInfo>());
        Assert.True(ShellPlay.Windows.IsAnyWindowOpen());

        CloseWindows();
        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);
        Touch(Captions.Unequip);
        Assert.All(hero.GetWornItems(), Assert.Null);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    [Fact]
    public void If_the_bag_contains_no_better_gear_a_message_says_so()
    {
        Hero knight = Player.heroData.GetHero(eUnitID.GrandKnight)!;
        knight.EquipItem(GearSetup.CreateGear("SwordC0")[0]);
        GearSetup.SetBag(GearSetup.CreateGear("BowS5"));
        Open(knight);

        Touch(Captions.EquipAutomatically);

        Assert.Equal("인벤토리에 더 좋은 장비가 없습니다.", ShownMessage);
    }

    /// <summary>Nine heroes fit into the list. The tenth is only partly visible at first.</summary>
    [Fact]
    public void The_list_scrolls_until_a_hero_beyond_its_edge_is_in_the_middle()
    {
        Player.heroData.GetHeroList().ForEach(hero => hero.purchased = true);
        Open(Party[0]);
        EquipmentHeroPortrait[] portraits = [.. Portraits];
        Assert.Equal(Party, portraits.Take(Party.Count).Select(portrait => portrait.Hero!));
        Rect list = Equipment.Object.GetComponentsInChildren<EquipmentHeroList>().Single().Object.GetCanvasBounds();
        Show(8);
        Assert.InRange(GetCentre(0), list.X, list.Centre.X);
        foreach (int heroBeyondEdge in (int[])[9, 20, 10])
        {
            Show(heroBeyondEdge);
            Assert.Equal(list.Centre.X, GetCentre(heroBeyondEdge), tolerance: 10f);
        }
        Show(12);
        Assert.Equal(list.Centre.X, GetCentre(10), tolerance: 10f);
        Show(portraits.Length - 1);
        Assert.InRange(GetCentre(portraits.Length - 1), list.Centre.X, list.Right);

        void Show(int index)
        {
            Equipment.SetHero(portraits[index].Hero);
            play.Step(0.5f);
            Assert.Same(portraits[index], Assert.Single(portraits, portrait => portrait.Object.GetRequiredComponent<KitButton>().IsChosen));
        }

        float GetCentre(int index) => portraits[index].Object.GetCanvasBounds().Centre.X;
    }

    /// <summary>In the information about another player, nothing can be taken off.</summary>
    [Fact]
    public void The_gear_of_another_player_is_only_explained()
    {
        ItemInfo hat = AddToBag(PlateHat);
        Party[0].EquipFromBag(hat, eEquipSlotType.Helmet);
        Open(Party[0]);
        Equipment.gearPanel.SetHero(Party[0], canChangeGear: false, eUserInfoType.Normal);
        play.Touch(Equipment.gearPanel.FindItemSlot(hat)!);
        Assert.False(ItemDetails.Instance.IsShown());
        Assert.True(ToolTip.Instance.IsShown());
    }

    [Fact]
    public void The_window_shows_every_change_of_the_gear_at_once()
    {
        Hero knight = Player.heroData.GetHero(eUnitID.GrandKnight)!;
        ItemInfo sword = AddToBag(Sword);
        AddToBag(PlateHat);
        Open(knight);
        CheckAfter(() => PutOnOrOff(sword));
        CheckAfter(() => PutOnOrOff(sword));
        CheckAfter(() =>
        {
            Click(Locale.Text(Captions.EquipAutomatically));
            ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<AutoEquipItemWindow>().OnClick_Equip();
        });
        CheckAfter(() => Click("2"));    // the other set of equipment
        CheckAfter(() => Click("1"));
        CheckAfter(() => Click(Locale.Text(Captions.Unequip)));

        AddToBag(Sword, eItemQuality.S);    // comes by mail, for example
        play.Step(1.1f);
        Assert.True(Captions.FindButton(Equipment.Object, Captions.EquipAutomatically).IsEnabled);

        static void Click(string caption) => Equipment.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == caption).Button.Click();

        static void PutOnOrOff(ItemInfo item)
        {
            ItemDetails.Instance.Show(item);
            Captions.FindVisibleButton(ItemDetails.Instance.Object, item.equipped ? Captions.Unequip : Captions.Equip).Button.Click();
        }

        void CheckAfter(Action change)
        {
            string previousContent = Describe();
            change();
            string shownContent = Describe();
            Equipment.SetHero(knight);
            Assert.Equal(Describe(), shownContent);
            Assert.NotEqual(previousContent, shownContent);
        }

        static string Describe()
        {
            IEnumerable<string> texts = Equipment.Object.GetComponentsInChildren<Label>().Select(label => label.Text);
            IEnumerable<string?> items = Equipment.Object.GetComponentsInChildren<ItemSlot>().Select(slot => slot.GetItem()?.itemID.ToString());
            IEnumerable<string> buttons = Equipment.Object.GetComponentsInChildren<KitButton>().Select(button => $"{button.IsEnabled} {button.IsChosen}");
            return string.Join(", ", [.. texts, .. items, .. buttons]);
        }
    }

    [Fact]
    public void During_the_mission_for_better_gear_the_arrow_returns_when_a_window_is_closed()
    {
        AddToBag(Sword);
        MissionProgress.StartMission(eMissionID.AutoEquipItem);
        OpenTab(eMainMenu.Inventory);
        SceneObject bagButton = Captions.FindVisibleButton(InventoryUI.Instance.Object, Captions.HeroEquipment).Object;
        FollowArrowTo(bagButton);
        SceneObject equipButton = Captions.FindVisibleButton(Equipment.Object, Captions.EquipAutomatically).Object;
        FollowArrowTo(equipButton);
        Assert.False(SelectArrow.Instance.IsPointingAt(equipButton));
        ShellPlay.Windows.OnClick_Cancel();
        play.Step(1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(equipButton));
        Equipment.Hide();
        play.Step(1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(bagButton));

        void FollowArrowTo(SceneObject control)
        {
            play.Step(0.5f);
            Assert.True(SelectArrow.Instance.IsPointingAt(control));
            play.Touch(control);
            play.Step(1f);
        }
    }

    /// <param name="wornSet">The set that contains an item, counted from 1. 0 if the hero wears nothing.</param>
    [Theory]
    [InlineData(true, false, 0, "일반에 배치 중입니다.")]
    [InlineData(false, true, 0, "자원섬에 배치 중입니다.")]
    [InlineData(false, false, 1, "먼저 {0}번 장비 슬롯에 장착한 장비를 모두 장착 해제해주세요.")]
    [InlineData(false, false, 2, "먼저 {0}번 장비 슬롯에 장착한 장비를 모두 장착 해제해주세요.")]
    public void Who_is_needed_or_wears_something_cannot_be_deleted(bool isInParty, bool isOnIslands, int wornSet, string reason)
    {
        Hero hero = isInParty ? Party[0] : BuyHero();
        if (isOnIslands)
        {
            hero.islandPosition = eUnitPosition.A;
            Player.userSaveData.participateIsland = true;
        }
        if (wornSet > 0)
        {
            hero.SetActiveSlotIndex(wornSet - 1);
            hero.EquipFromBag(AddToBag(RingMage, eItemQuality.S), eEquipSlotType.Ring1);
            hero.SetActiveSlotIndex(2 - wornSet);
        }
        Open(hero);
        Touch(Captions.Remove);
        Assert.Equal(Locale.Text(reason, wornSet), ShownMessage);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    [Theory]
    [InlineData(Captions.Cancel, true, 70)]
    [InlineData(Captions.OK, false, 1)]
    public void A_hero_is_deleted_after_a_question_and_loses_levels_and_positions(string answer, bool isKept, int expectedLevel)
    {
        Hero hero = BuyHero();
        hero.SetLevel(70);
        hero.pvpPosition = eUnitPosition.C;
        Open(hero);
        Touch(Captions.Remove);
        Captions.FindButton(ShellPlay.Windows.GetTopWindow()!, answer).Button.Click();
        play.Step(0.5f);
        Assert.Equal((isKept, expectedLevel), (hero.purchased, hero.level));
        Assert.Equal(isKept ? eUnitPosition.C : eUnitPosition.None, hero.pvpPosition);
        Assert.Equal(isKept, Equipment.IsShown());
        Assert.Equal(isKept, HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>().Any(portrait => portrait.hero == hero));
        if (!isKept)
            Open(Party[0]);
        Assert.Equal(Party.Count + (isKept ? 1 : 0), Portraits.Count(portrait => portrait.Object.IsActive));
    }

    /// <summary>Only items of the best quality count. The first hero wears two of them with the levels 4 and 2, the second one with level 5.</summary>
    [Fact]
    public void On_some_main_servers_buttons_show_the_sums_of_reinforce_levels_and_explain_them()
    {
        OnServer.Choose(21);
        Open(Party[0]);
        Assert.Equal((true, false), (IsTitleShown(), Equipment.Object.FindChild("equipment")!.FindChild("levels")!.IsActive));
        Equipment.Hide();

        OnServer.Choose(20);
        Wear(Party[0], RingMage, eEquipSlotType.Ring1, eItemQuality.S, level: 4);
        Wear(Party[0], RingMage, eEquipSlotType.Ring2, eItemQuality.S, level: 2);
        Wear(Party[0], PlateHat, eEquipSlotType.Helmet, eItemQuality.A, level: 7);
        Wear(Party[1], RingMage, eEquipSlotType.Ring1, eItemQuality.S, level: 5);
        Open(Party[0]);
        Assert.False(IsTitleShown());
        foreach (int sum in new[] { 6, 11 })
        {
            TouchButton(button => button.Caption?.Text == Phrase.Level(sum));
            Assert.Contains(ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<Label>(),
                label => label.Text.Contains($": {sum}", StringComparison.Ordinal));
            CloseWindows();
        }
    }

    /// <summary>The option for regular saves has 30 seconds at first.</summary>
    [Fact]
    public void The_game_is_saved_regularly_while_the_window_pauses_the_battle()
    {
        Player.loadingState = eLoadingDataResult.Done;
        Open(Party[0]);
        play.Server.Requests.Clear();
        play.Step(31f);
        Assert.Equal(1, play.Server.CountRequests(eServerAPIType.JustCheckConnect));    // Each save begins with this request.
    }

    /// <summary>While the window is open, it covers the place of the frame counter.</summary>
    [Fact]
    public void The_closed_window_disappears_and_battle_and_frame_counter_come_back()
    {
        GameOption.SetOptionValue(eOptionType.ShowFPS, 1);
        SceneObject frameCounter = DeviceManager.Instance.Object.GetComponentsInChildren<FPSDisplay>().Single().Object;
        Open(Party[0]);
        Assert.Equal((true, false), (GameManager.Instance.IsPause(), frameCounter.IsActive));
        TouchIcon("close");
        play.Step(0.5f);
        Assert.Equal((false, true), (GameManager.Instance.IsPause(), frameCounter.IsActive));
        Assert.DoesNotContain(Equipment.Object.GetComponentsInChildren<KitButton>(), button => button.Object.IsActive);
    }

    void Open(Hero hero)
    {
        OpenTab(eMainMenu.Inventory);
        Equipment.ShowOrHide();
        Equipment.SetHero(hero);
        play.Step(0.5f);
    }

    /// <summary>Whether the window shows its title, and not the sums of reinforce levels.</summary>
    static bool IsTitleShown() =>
        Equipment.Object.GetVisibleTexts().Contains(Locale.Text("캐릭터 정보"));

    void Touch(string caption) => TouchButton(button => button.HasCaption(caption));

    void TouchIcon(string icon) => TouchButton(button => button.Icon?.SpriteName == icon);

    void TouchButton(Func<KitButton, bool> isWanted) =>
        play.Touch(Equipment.Object.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && isWanted(button)).Object);

    /// <param name="movement">How far the pointer moves in each frame, in units of the canvas. Below 0, it moves to the left.</param>
    void Swipe(Vector2 position, float movement)
    {
        play.World.Pointer.Press(position);
        for (int frame = 0; frame < 4; frame++)
        {
            position.X += movement;
            play.World.Pointer.Move(position);
            play.Step(0.01f);
        }
        play.World.Pointer.Release();
        play.Step(0.1f);
    }

    /// <summary>Gives the player a hero who isn't in the party.</summary>
    static Hero BuyHero()
    {
        Hero hero = Player.heroData.GetHeroList().Find(hero => !hero.purchased)!;
        hero.purchased = true;
        HeroInfoUI.Instance.UpdateHeroList();
        return hero;
    }

    static void Wear(Hero hero, eItemID id, eEquipSlotType slot, eItemQuality quality, int level)
    {
        ItemInfo item = AddToBag(id, quality);
        item.reinforceLevel = level;
        hero.EquipFromBag(item, slot);
    }

    /// <summary>Gives the player a hero who isn't in the party, and lets him fight in the islands' season.</summary>
    static Hero SendNewHeroToIslands()
    {
        Hero hero = BuyHero();
        hero.islandPosition = eUnitPosition.A;
        Player.userSaveData.participateIsland = true;
        return hero;
    }

    static IEnumerable<Hero> FindHeroesWithIcon(string icon) =>
        Portraits.Where(portrait => portrait.Object.ShowsSprite(icon)).Select(portrait => portrait.Hero!);
}
