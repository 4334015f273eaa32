using static Vellicor.Testing.Captions;
using static Vellicor.Game.Tests.MissionProgress;

namespace Vellicor.Game.Tests;

/// <summary>Tests the arrow, which shows new players what to touch for the current mission.</summary>
public sealed class SelectArrowTests : IDisposable
{
    /// <summary>Seconds after which the arrow has certainly moved to its new target, or has disappeared.</summary>
    const float ArrowDelay = 1.5f;

    readonly ShellPlay play = new();

    static SelectArrow Arrow => SelectArrow.Instance;

    static InventoryManager Bag => InventoryManager.Instance;

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_arrow_follows_an_item_to_another_cell_and_disappears_while_the_chat_covers_it()
    {
        FinishMissionsBefore(eMissionID.RuneEquip);
        ItemInfo rune = CreateRune();
        Bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Bow)!);
        Bag.AddNewItem(rune);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Inventory);
        play.Step(1f);
        Assert.True(Arrow.IsPointingAt(FindCell(rune)));

        // Without the bow, the rune moves to the first cell.
        Bag.RemoveItem(Bag.GetItems()[0]);
        play.Step(ArrowDelay);
        Assert.True(Arrow.IsPointingAt(FindCell(rune)));

        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        play.Step(ArrowDelay);
        Assert.False(Arrow.IsShown());
        ChatManager.Instance.ShowOrHide(show: false, tabIndex: 0);
        play.Step(ArrowDelay);
        Assert.True(Arrow.IsPointingAt(FindCell(rune)));

        Bag.RemoveItem(rune);
        play.Step(ArrowDelay);
        Assert.False(Arrow.IsShown());
    }

    /// <summary>The guide has told the player that she shows him the way when he touches the mission.</summary>
    [Fact]
    public void A_touch_on_the_mission_makes_the_arrow_larger_for_a_moment()
    {
        StartMission(eMissionID.ArtifactPurchase);
        OpenTab(eMainMenu.Artifact);
        Wait(seconds: 10f);
        float usualWidth = GetArrowWidth();

        MissionManager.Instance.OnClick_Card();

        Wait(seconds: 0.1f);
        Assert.True(GetArrowWidth() > 1.5f * usualWidth);
        Wait(seconds: 1f);
        Assert.Equal(usualWidth, GetArrowWidth());

        static float GetArrowWidth() => Arrow.Object.GetComponentsInChildren<Sprite>().First(icon => icon.SpriteName == "arrow").Object.GetCanvasBounds().Width;
    }

    [Fact]
    public void The_arrow_for_skill_levels_passes_a_skill_whose_effect_only_gets_a_little_longer()
    {
        StartMission(eMissionID.HeroSkillLevelUp);
        Own(eAssetType.Gold, 10_000);
        Hero warrior = Player.heroData.GetHeroList().First(hero => hero.GetSkillList()[0].skillID == eSkillID.RageOfBlood);

        HeroUI.Instance.ShowHeroInfo(warrior);
        Wait(ArrowDelay);

        HeroSkillRow[] skills = [.. HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroSkillRow>()];
        Assert.True(Arrow.IsPointingAt(skills[1].LevelUpButton));
    }

    /// <summary>The rune is below all visible rows. When the player scrolls back to the top, the list stays there.</summary>
    [Fact]
    public void The_bag_scrolls_once_to_the_item_at_which_the_arrow_points()
    {
        const int addedRows = 10;

        FinishMissionsBefore(eMissionID.RuneEquip);
        for (int row = 0; row < addedRows; row++)
            Player.IncreaseInventoryRowCount();
        while (Bag.GetEmptySlotCount() > 1)
            Bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Bow)!);
        ItemInfo rune = CreateRune();
        Bag.AddNewItem(rune);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Inventory);
        play.Step(ArrowDelay);
        Assert.True(Arrow.IsPointingAt(FindCell(rune)));

        ScrollPanel list = FindCell(rune).GetComponentInParents<ScrollPanel>()!;
        list.ResetView();
        play.Step(ArrowDelay);
        Assert.Equal(0f, list.Offset);
    }

    /// <summary>
    /// The mission asks the player to dismantle an item, but many players have equipped everything they own. Two heroes can use a staff, so that only
    /// the third staff is superfluous. While the window for dismantling is open, the party finds no new items.
    /// </summary>
    [Fact]
    public void The_arrow_points_at_the_button_for_dismantling_only_when_an_item_is_superfluous()
    {
        StartMission(eMissionID.ItemExtract);
        OpenTab(eMainMenu.Inventory);
        SceneObject dismantleButton = FindButton(InventoryUI.Instance.Object, Dismantle).Object;
        MainMenu.Instance.ShowMissionArrow(eMainMenu.Inventory);
        CheckThatArrowStaysAway();

        for (int i = 0; i < 2; i++)
            AddStaff();
        CheckThatArrowStaysAway();

        AddStaff();
        play.Step(ArrowDelay);
        Assert.True(Arrow.IsPointingAt(dismantleButton));
        play.Touch(dismantleButton);
        Assert.Single(ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<DismantlingList>().Single().Items);

        static void AddStaff() => Bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff)!);

        // Looks in the tab and in the window, and closes the window again.
        void CheckThatArrowStaysAway()
        {
            play.Step(ArrowDelay);
            Assert.False(Arrow.IsShown());
            play.Touch(dismantleButton);
            play.Step(ArrowDelay);
            Assert.False(Arrow.IsShown());
            ShellPlay.Windows.CloseWindow();
        }
    }

    /// <summary>The mission asks the player to reinforce an item. Many players have equipped all their weapons, and armour counts as well.</summary>
    [Fact]
    public void Without_a_weapon_in_the_bag_the_arrow_leads_to_armour_that_can_be_reinforced()
    {
        FinishMissionsBefore(eMissionID.ItemReinforce);
        ItemInfo helmet = ItemData.Instance.GetEquipmentItems(eItemQuality.C).First(item => item.IsArmor()).Copy();
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Inventory);
        play.Step(ArrowDelay);
        Assert.False(Arrow.IsShown());

        AddMaterialsToReinforce(helmet);
        Bag.AddNewItem(helmet);
        play.Step(ArrowDelay);
        Assert.True(Arrow.IsPointingAt(FindCell(helmet)));
    }

    /// <summary>The bag also contains a simple staff, but the player has no materials for it.</summary>
    [Theory]
    [InlineData(eItemID.Sword, eItemQuality.B)]
    [InlineData(eItemID.RingMage, eItemQuality.B)]
    public void The_arrow_leads_to_a_better_item_when_only_that_can_be_reinforced(eItemID id, eItemQuality quality)
    {
        FinishMissionsBefore(eMissionID.ItemReinforce);
        ItemInfo betterItem = ItemData.Instance.GetItem(id, quality)!.Copy();
        Bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff)!);
        Bag.AddNewItem(betterItem);
        AddMaterialsToReinforce(betterItem);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Inventory);
        play.Step(ArrowDelay);
        Assert.True(Arrow.IsPointingAt(FindCell(betterItem)));
    }

    [Fact]
    public void Without_an_item_in_the_bag_the_arrow_leads_to_the_item_that_a_hero_wears()
    {
        FinishMissionsBefore(eMissionID.ItemReinforce);
        Bag.AddNewItem(ItemData.Instance.GetItem(eItemID.LeatherHat)!);
        ItemInfo hat = Bag.GetItems()[0];
        Hero archer = Player.heroData.GetHero(eUnitID.Marksman)!;
        archer.EquipFromBag(hat, archer.GetEquipmentSlotType(hat));
        AddMaterialsToReinforce(hat);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Inventory);
        play.Step(ArrowDelay);

        FollowArrowTo(FindButton(InventoryUI.Instance.Object, HeroEquipment).Object);
        FollowArrowTo(HeroEquipmentUI.Instance.Object.GetComponentsInChildren<ItemSlot>().First(cell => cell.GetItem() == hat).Object);
        FollowArrowTo(FindButton(ItemDetails.Instance.Object, Reinforce).Object);
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.ItemReinforce));

        void FollowArrowTo(SceneObject control)
        {
            Assert.True(Arrow.IsPointingAt(control));
            play.Touch(control);
            play.Step(1f);
        }
    }

    /// <summary>The player has the materials to reinforce the sword, but none for the rune.</summary>
    [Fact]
    public void The_arrow_doesnt_point_at_a_button_for_which_material_is_missing()
    {
        FinishMissionsBefore(eMissionID.ItemReinforce);
        Bag.AddNewItem(ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!);
        Bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Sword)!);
        ItemInfo rune = Bag.GetItems()[0];
        ItemInfo sword = Bag.GetItems()[1];
        AddMaterialsToReinforce(sword);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Inventory);

        ItemDetails.Instance.Show(rune);
        play.Step(1f);
        Assert.False(Arrow.IsShown());

        ItemDetails.Instance.Show(sword);
        play.Step(1f);
        Assert.True(Arrow.IsShown());

        // The materials disappear while the window for the sword is open. The window notices that when the shop closes.
        ShellPlay.Windows.Show(ItemDetails.Instance, eWindowType.ItemReinforce, sword, false);
        Assert.True(Payment.TryPay(caller: null, Reinforcing.GetMaterials(sword)));
        ItemReinforceWindow window = ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<ItemReinforceWindow>();
        window.OnResult(eWindowType.ItemShop, eWindowResult.Close, ItemDetails.Instance.Object);
        play.Step(1f);
        Assert.False(Arrow.IsShown());

        // A player without materials needn't wait for new ones: the mission counts as completed.
        CloseWindows();
        OpenTab(eMainMenu.Inventory);
        Assert.True(Player.missionData.GetCurrentMission()!.completed);
    }

    /// <summary>The team for the islands takes only heroes who aren't in the main team, and doesn't count for the mission.</summary>
    [Fact]
    public void After_auto_deploy_the_arrow_leads_to_the_button_that_saves_the_team_and_a_toast_says_when_nobody_is_free()
    {
        BuyHeroes(count: 5);
        StartMission(eMissionID.HeroFormation);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        play.Step(1f);
        Assert.False(Arrow.IsPointingAt(FindTeamButton(Save)));

        play.Touch(FindTeamButton(PlaceAutomatically));
        play.Step(0.5f);
        Assert.True(Arrow.IsPointingAt(FindTeamButton(Save)));
        play.Touch(FindTeamButton(Save));
        play.Step(5f);

        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Island);
        play.Step(1f);
        play.Touch(FindTeamButton(PlaceAutomatically));
        play.Step(0.5f);
        string allHeroesAreInMainTeam = Locale.Text("모든 영웅이 일반 팀의 진형에 배치 중입니다.");
        Assert.StartsWith(allHeroesAreInMainTeam, ShownMessage);
    }

    /// <summary>If the arrow stopped at the edge of the list, it would point at another hero.</summary>
    [Fact]
    public void The_arrow_is_hidden_while_the_player_has_scrolled_away_from_its_target()
    {
        BuyHeroes(count: 25);
        StartMission(eMissionID.HeroFormation);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        play.Step(1f);
        TeamManagementHeroList heroes = HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementHeroList>().First();
        ScrollPanel list = heroes.Object.GetComponentsInChildren<ScrollPanel>().First();
        Assert.True(Arrow.IsShown());

        float offsetOfTarget = list.Offset;
        list.JumpTo(list.MaxOffset);
        play.Step(1f);
        Assert.Equal((false, list.MaxOffset), (Arrow.IsShown(), list.Offset));

        list.JumpTo(offsetOfTarget);
        play.Step(1f);
        Assert.True(Arrow.IsShown());
    }

    /// <summary>
    /// The mission asks for an automatic quest. Many players automate the first quest before they collect the reward of the mission before,
    /// so that only the second quest, which is still closed, is left for this mission.
    /// </summary>
    [Fact]
    public void The_arrow_leads_to_a_closed_quest_once_its_silver_is_there_and_then_to_the_offer_for_it()
    {
        QuestInfo firstQuest = Player.questData.questList[0];
        QuestInfo secondQuest = Player.questData.questList[1];
        firstQuest.Open();
        firstQuest.SetAuto();
        Player.missionData.missionList[0].SetDone();
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Quest);
        play.Step(1f);
        Assert.False(Arrow.IsShown());

        play.GiveAsset(eAssetType.Silver, secondQuest.GetOpenPrice() + secondQuest.GetAutomationPriceInSilver());
        play.Step(1f);
        QuestRow secondRow = QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().ElementAt(1);
        Assert.True(Arrow.IsPointingAt(secondRow.FirstButton));

        play.Touch(secondRow.FirstButton);
        play.Step(1f);
        PriceButton automationOffer = QuestUI.Instance.Object.FindChild("offer")!.GetComponentsInChildren<PriceButton>().First();
        Assert.True(Arrow.IsPointingAt(automationOffer.Object));
    }

    /// <summary>The list shows about four of the eleven quests.</summary>
    /// <param name="openQuestCount">The arrow points at the first closed quest.</param>
    /// <param name="isScrolledToEnd">Where the player has left the list.</param>
    [Theory]
    [InlineData(8, false)]
    [InlineData(3, true)]
    public void The_list_scrolls_to_the_button_at_which_the_arrow_points(int openQuestCount, bool isScrolledToEnd)
    {
        Player.questData.questList.Take(openQuestCount).ToList().ForEach(quest => quest.Open());
        MissionManager.Instance.UpdateCurrentMission();
        play.GiveAsset(eAssetType.Silver, Player.questData.questList[openQuestCount].GetOpenPrice());
        ScrollPanel list = QuestUI.Instance.Object.GetComponentsInChildren<ScrollPanel>().First();
        list.JumpTo(isScrolledToEnd ? list.MaxOffset : 0f);
        OpenTab(eMainMenu.Quest);
        play.Step(ArrowDelay);
        Assert.True(Arrow.IsPointingAt(QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().ElementAt(openQuestCount).FirstButton));
        Assert.InRange(Arrow.PointedBox.Y, list.Object.GetCanvasBounds().Y, list.Object.GetCanvasBounds().Bottom - Arrow.PointedBox.Height);
    }

    /// <summary>The rewards of the missions include the stones that promote a knight. The player looks at an archer, who can't be promoted.</summary>
    [Fact]
    public void The_arrow_leads_from_another_hero_to_the_one_who_can_be_promoted()
    {
        Hero knight = Player.heroData.GetHero(eUnitID.GrandKnight)!;
        Hero archer = Player.heroData.GetHero(eUnitID.Marksman)!;
        play.GiveAsset(eAssetType.Gold, 100);
        Util.TryGiveReward(Reward.Item(eItemID.Essence, eItemQuality.S, 1));
        Util.TryGiveReward(Reward.Item(eItemID.DragonHeart, eItemQuality.S, 1));
        StartMission(eMissionID.HeroPromote);

        HeroUI.Instance.SelectHero(archer, opensPageIfSelected: false);
        HeroUI.Instance.ShowMissionArrow();
        HeroRow knightRow = HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First(row => row.hero == knight);
        Assert.True(Arrow.IsPointingAt(knightRow.Portrait.Object));
        IEnumerable<Label> missionTexts = MissionManager.Instance.Object.GetComponentsInChildren<Label>();
        Assert.Contains(missionTexts, label => label.Text.Contains(knight.GetHeroName(), StringComparison.Ordinal));

        // The archer's page has a row with the portraits of all heroes.
        HeroUI.Instance.ShowHeroInfo(archer);
        play.Step(0.5f);
        SceneObject knightPortrait = HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>().First(portrait => portrait.hero == knight).Object;
        Assert.True(Arrow.IsPointingAt(knightPortrait));
        ShellPlay.Windows.Show(HeroInfoUI.Instance, eWindowType.HeroPromotion, archer);
        play.Step(1f);
        Assert.True(Arrow.IsPointingAt(knightPortrait));

        ShellPlay.Windows.CloseWindow();
        play.Step(1f);
        play.Touch(knightPortrait);
        play.Step(0.5f);
        Assert.True(Arrow.IsPointingAt(FindButton(HeroInfoUI.Instance.Object, Promote).Object));
    }

    /// <summary>The buttons of the bag are right above the tabs, so that an arrow to a tab could cover them.</summary>
    [Fact]
    public void The_arrow_to_a_tab_covers_no_caption()
    {
        const float transparentEdge = 5f;    // of the arrow's picture
        const int frameCount = 60;

        OpenTab(eMainMenu.Inventory);
        IEnumerable<Label?> buttonCaptions = MainMenu.Instance.Object.GetComponentsInChildren<KitButton>()
            .Where(button => button.Object.IsActive).Select(button => button.Caption);
        IEnumerable<Label?> tabCaptions = MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().Select(tab => tab.Caption);
        Rect[] captionBoxes = [.. buttonCaptions.Concat(tabCaptions).OfType<Label>().Select(GetTextBox)];

        for (eMainMenu tab = 0; tab < eMainMenu.Max; tab++)
        {
            MainMenu.Instance.ShowArrow(tab);
            for (int frame = 0; frame < frameCount; frame++)
            {
                Rect picture = Arrow.Object.GetComponentsInChildren<Sprite>().First().Object.GetCanvasBounds();
                Assert.DoesNotContain(captionBoxes, picture.Expand(-transparentEdge).Overlaps);
                play.Step(0.02f);
            }
        }

        // The label can be larger than its text, which is in the middle.
        static Rect GetTextBox(Label caption)
        {
            Rect box = caption.Object.GetCanvasBounds();
            return new(box.Centre.X - caption.TextSize.X / 2f, box.Centre.Y - caption.TextSize.Y / 2f, caption.TextSize.X, caption.TextSize.Y);
        }
    }

    /// <summary>For some seconds, the word "touch" appears beside the arrow. Without silver there is no arrow yet, and the mailbox covers the arrow.</summary>
    [Fact]
    public void The_arrows_word_waits_until_the_arrow_is_seen_and_no_window_covers_it()
    {
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Quest);
        play.Step(10f);
        play.GiveAsset(eAssetType.Silver, 1000);
        SceneObject word = Arrow.Object.FindChild("arrow")!.FindChild("touch")!;
        OpenWindow(eWindowType.MailBox);
        play.Step(10f);
        ShellPlay.Windows.CloseWindow();

        play.Step(1f);
        Assert.True(word.IsActive);
        play.Step(5f);
        Assert.False(word.IsActive);
    }

    /// <summary>
    /// The word changes to the arrow's other side when a red dot appears below it, and is hidden when there is one on both sides. An empty label doesn't matter.
    /// </summary>
    [Fact]
    public void The_arrows_word_covers_no_red_dot()
    {
        play.GiveAsset(eAssetType.Silver, 1000);
        MissionManager.Instance.UpdateCurrentMission();
        OpenTab(eMainMenu.Quest);
        SceneObject word = Arrow.Object.FindChild("arrow")!.FindChild("touch")!;
        play.Step(0.5f);
        SceneObject screen = Arrow.Object.Parent!;
        Kit.Label(screen, word.GetCanvasBounds() with { X = word.Position.X - screen.Position.X, Y = word.Position.Y - screen.Position.Y }, "", Theme.Value);
        foreach (int side in (int[])[1, -1])
        {
            play.Step(0.5f);
            Assert.Equal((true, side), (word.IsActive, MathF.Sign(word.X)));
            Kit.Badge(screen, word.Position - screen.Position);
        }
        play.Step(0.5f);
        Assert.False(word.IsActive);
    }

    /// <summary>The list of heroes ends right above the tabs. The texts of a row that it cuts off would lie below the word.</summary>
    [Fact]
    public void Texts_that_a_list_cuts_off_dont_hide_the_arrows_word()
    {
        OpenTab(eMainMenu.Hero);

        MainMenu.Instance.ShowArrow(eMainMenu.Quest);
        play.Step(1f);

        Assert.True(Arrow.Object.FindChild("arrow")!.FindChild("touch")!.IsActive);
    }

    /// <summary>A line of text is right above the button of this window.</summary>
    [Fact]
    public void The_arrow_covers_no_text_in_the_window_for_promotions()
    {
        Hero hero = Player.heroData.GetHeroList()[0];
        foreach (var (material, count) in hero.GetPromotionMaterials())
            Bag.AddItem(material, count);
        play.GiveAsset(eAssetType.Gold, hero.GetPromotionPrice());
        StartMission(eMissionID.HeroPromote);

        ShellPlay.Windows.Show(null, eWindowType.HeroPromotion, hero);
        play.Step(ArrowDelay);

        Assert.True(Arrow.IsShown());
        Rect picture = Arrow.Object.GetComponentsInChildren<Sprite>().First().Object.GetCanvasBounds();
        Label lineAboveButton = ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<Label>().Single(label => label.Text == Locale.Text("영웅 승급 후 강화 레벨은 그대로 유지됩니다."));
        Assert.False(lineAboveButton.Object.GetCanvasBounds().Overlaps(picture));
    }

    static void OpenTab(eMainMenu tab) => MainMenu.Instance.ShowMenu(tab, reload: false);

    static void BuyHeroes(int count) => Player.heroData.GetAllHeroList().Take(count).ToList().ForEach(hero => hero.purchased = true);

    static ItemInfo CreateRune() => ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!.Copy();

    /// <summary>Adds the materials for one attempt to reinforce an item.</summary>
    static void AddMaterialsToReinforce(ItemInfo item)
    {
        foreach (var (material, count) in Reinforcing.GetMaterials(item))
            Bag.AddItem(material, count);
    }

    static SceneObject FindTeamButton(string caption) => FindVisibleButton(HeroUI.Instance.Object, caption).Object;

    static SceneObject FindCell(ItemInfo item) => InventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>().First(cell => cell.GetItem() == item).Object;
}
