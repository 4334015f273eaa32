namespace Vellicor.Game.Tests;

public sealed class SelectArrowTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_arrow_follows_the_item_that_it_was_sent_to()
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.RuneEquip))
            mission.SetDone();
        InventoryManager bag = InventoryManager.Instance;
        ItemInfo rune = ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!.ShallowCopy(needToReset: false);
        bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Bow)!);
        bag.AddNewItem(rune);
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        play.Step(1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(CellOf(rune)));

        bag.RemoveItem(bag.GetItemDataList()[0]);    // the rune moves to another cell
        play.Step(1.5f);
        Assert.True(SelectArrow.Instance.IsPointingAt(CellOf(rune)));

        ChatManager.Instance.SetShow(show: true, tabIndex: 0);    // over the bag
        play.Step(1.5f);
        Assert.False(SelectArrow.Instance.IsShow());
        ChatManager.Instance.SetShow(show: false, tabIndex: 0);
        play.Step(1.5f);
        Assert.True(SelectArrow.Instance.IsPointingAt(CellOf(rune)));

        bag.RemoveItem(rune);
        play.Step(1.5f);
        Assert.False(SelectArrow.Instance.IsShow());
    }

    /// <summary>Below all rows that are in view. Whoever scrolls back isn't fetched again.</summary>
    [Fact]
    public void The_bag_scrolls_to_what_the_arrow_means()
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.RuneEquip))
            mission.SetDone();
        InventoryManager bag = InventoryManager.Instance;
        for (int row = 0; row < 10; row++)
            DataManager.Instance.userData.IncreaseInventoryRowCount();
        while (bag.GetEmptySlotCount() > 1)
            bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Bow)!);
        ItemInfo rune = ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!.ShallowCopy(needToReset: false);
        bag.AddNewItem(rune);
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        play.Step(1.5f);
        Assert.True(SelectArrow.Instance.IsPointingAt(CellOf(rune)));
        ScrollPanel list = CellOf(rune).GetComponentInParents<ScrollPanel>()!;
        list.ResetView();
        play.Step(1.5f);
        Assert.Equal(0f, list.Offset);
    }

    /// <summary>Many have put on all that they found. While the window is open, the party finds nothing new.</summary>
    [Fact]
    public void The_arrow_leads_to_taking_gear_apart_once_there_is_some_that_nobody_needs()
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.ItemExtract))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        SceneObject hammer = InventoryUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("분해")).Object;
        MainMenu.Instance.ShowQuestArrow(eMainManu.Inventory);
        play.Step(1.5f);
        Assert.False(SelectArrow.Instance.IsShow());
        play.Touch(hammer);
        play.Step(1.5f);
        Assert.False(SelectArrow.Instance.IsShow());
        ShellPlay.Windows.CloseMessageBox();
        for (int i = 0; i < 2; i++)
            InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff)!);    // two carry one
        play.Step(1.5f);
        Assert.False(SelectArrow.Instance.IsShow());
        play.Touch(hammer);
        play.Step(1.5f);
        Assert.False(SelectArrow.Instance.IsShow());
        ShellPlay.Windows.CloseMessageBox();
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff)!);
        play.Step(1.5f);
        Assert.True(SelectArrow.Instance.IsPointingAt(hammer));
        play.Touch(hammer);
        Assert.Single(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<SellList>().Single().Items);
    }

    /// <summary>Many have put on every weapon. Any gear counts for the mission.</summary>
    [Fact]
    public void Without_a_weapon_in_the_bag_the_arrow_leads_to_armour_that_can_be_reinforced()
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.ItemReinforce))
            mission.SetDone();
        ItemInfo helmet = ItemData.Instance.GetEquipmentItem(eItemQuality.C).First(item => item.IsArmor()).ShallowCopy(needToReset: false);
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        play.Step(1.5f);
        Assert.False(SelectArrow.Instance.IsShow());
        AddMaterialsFor(helmet);
        InventoryManager.Instance.AddNewItem(helmet);
        play.Step(1.5f);
        Assert.True(SelectArrow.Instance.IsPointingAt(CellOf(helmet)));
    }

    /// <summary>The player has simple gear as well, but no materials for it.</summary>
    [Theory]
    [InlineData(eItemID.Sword, eItemQuality.B)]
    [InlineData(eItemID.RingMage, eItemQuality.B)]
    public void Where_only_other_gear_can_be_reinforced_the_arrow_leads_to_that(eItemID id, eItemQuality grade)
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.ItemReinforce))
            mission.SetDone();
        ItemInfo gear = ItemData.Instance.GetItem(id, grade)!.ShallowCopy(needToReset: false);
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff)!);
        InventoryManager.Instance.AddNewItem(gear);
        AddMaterialsFor(gear);
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        play.Step(1.5f);
        Assert.True(SelectArrow.Instance.IsPointingAt(CellOf(gear)));
    }

    [Fact]
    public void Where_all_gear_is_worn_the_arrow_leads_to_a_hero_and_what_he_wears()
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.ItemReinforce))
            mission.SetDone();
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.LeatherHat)!);
        ItemInfo hat = InventoryManager.Instance.GetItemDataList()[0];
        UserCharacterInfo archer = DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.Marksman)!;
        archer.EquipFromBag(hat, archer.GetEquipmentSlotType(hat));
        AddMaterialsFor(hat);
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        play.Step(1.5f);
        Follow(InventoryUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("영웅 장비")).Object);
        Follow(CharacterInventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>().First(cell => cell.GetItem() == hat).Object);
        Follow(DetailItemInfo.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("강화")).Object);
        Assert.True(ShellPlay.Windows.IsShowMessageBox(eMessageBoxType.ItemReinforce));

        void Follow(SceneObject control)
        {
            Assert.True(SelectArrow.Instance.IsPointingAt(control));
            play.Touch(control);
            play.Step(1f);
        }
    }

    /// <summary>The player has materials for the sword, and none for the rune.</summary>
    [Fact]
    public void The_arrow_points_only_at_buttons_that_work()
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.ItemReinforce))
            mission.SetDone();
        InventoryManager bag = InventoryManager.Instance;
        bag.AddNewItem(ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!);
        bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Sword)!);
        (ItemInfo rune, ItemInfo sword) = (bag.GetItemDataList()[0], bag.GetItemDataList()[1]);
        AddMaterialsFor(sword);
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);

        DetailItemInfo.Instance.Show(rune);
        play.Step(1f);
        Assert.False(SelectArrow.Instance.IsShow());

        DetailItemInfo.Instance.Show(sword);
        play.Step(1f);
        Assert.True(SelectArrow.Instance.IsShow());

        ShellPlay.Windows.Show(DetailItemInfo.Instance, eMessageBoxType.ItemReinforce, sword, false);
        Assert.True(Payment.TryPay(caller: null, Reinforcing.GetMaterials(sword)));
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<ItemReinforceWindow>().OnResult(eMessageBoxType.ItemShop, eMessageBoxResult.Close, DetailItemInfo.Instance.Object);
        play.Step(1f);
        Assert.False(SelectArrow.Instance.IsShow());

        ShellPlay.Windows.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        Assert.True(DataManager.Instance.userData.missionData.GetCurrentMission()!.completed);    // nobody waits for materials
    }

    /// <summary>The islands' team takes only who is free, and doesn't count for the mission.</summary>
    [Fact]
    public void After_auto_deploy_the_arrow_leads_to_the_button_that_saves_the_team_and_a_toast_says_when_nobody_is_free()
    {
        UserData player = DataManager.Instance.userData;
        player.userCharacterData.GetAllCharacterList().Take(5).ToList().ForEach(hero => hero.purchased = true);
        foreach (MissionInfo mission in player.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.HeroFormation))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        play.Step(1f);
        Assert.False(SelectArrow.Instance.IsPointingAt(ButtonOfTeam("저장")));
        play.Touch(ButtonOfTeam("자동 배치"));
        play.Step(0.5f);
        Assert.True(SelectArrow.Instance.IsPointingAt(ButtonOfTeam("저장")));
        play.Touch(ButtonOfTeam("저장"));
        play.Step(5f);

        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Island);
        play.Step(1f);
        play.Touch(ButtonOfTeam("자동 배치"));
        play.Step(0.5f);
        Assert.Equal(Locale.Text("모든 영웅이 일반 팀의 진형에 배치중입니다."), Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text);
    }

    /// <summary>At the edge it would point at another hero.</summary>
    [Fact]
    public void Whoever_scrolls_on_leaves_the_arrow_behind()
    {
        UserData player = DataManager.Instance.userData;
        player.userCharacterData.GetAllCharacterList().Take(25).ToList().ForEach(hero => hero.purchased = true);
        foreach (MissionInfo mission in player.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.HeroFormation))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        play.Step(1f);
        ScrollPanel list = HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementHeroList>().First().Object.GetComponentsInChildren<ScrollPanel>().First();
        Assert.True(SelectArrow.Instance.IsShow());
        float sought = list.Offset;
        list.JumpTo(list.MaxOffset);
        play.Step(1f);
        Assert.Equal((false, list.MaxOffset), (SelectArrow.Instance.IsShow(), list.Offset));
        list.JumpTo(sought);
        play.Step(1f);
        Assert.True(SelectArrow.Instance.IsShow());
    }

    /// <summary>Many automate the first quest before they take the reward for opening it. The next one is still closed.</summary>
    [Fact]
    public void The_arrow_leads_to_a_closed_quest_once_its_silver_is_there_and_then_to_the_offer_for_it()
    {
        UserData player = DataManager.Instance.userData;
        player.questData.questList[0].DoOpen();
        player.questData.questList[0].SetAuto();
        player.missionData.missionList[0].SetDone();
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        play.Step(1f);
        Assert.False(SelectArrow.Instance.IsShow());
        play.GiveAsset(eAssetType.Silver, player.questData.questList[1].GetQuestOpenAmount() + player.questData.questList[1].GetAutoQuestSilverAmount());
        play.Step(1f);
        QuestItem closed = QuestUI.Instance.Object.GetComponentsInChildren<QuestItem>().ElementAt(1);
        Assert.True(SelectArrow.Instance.IsPointingAt(closed.FirstButton));
        play.Touch(closed.FirstButton);
        play.Step(1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(QuestUI.Instance.Object.FindChild("offer")!.GetComponentsInChildren<PriceButton>().First().Object));
    }

    /// <summary>The missions have given the stones of a knight.</summary>
    [Fact]
    public void Where_only_others_can_be_promoted_the_arrow_leads_to_them()
    {
        UserData player = DataManager.Instance.userData;
        UserCharacterInfo knight = player.userCharacterData.GetHero(eUnitID.GrandKnight)!, archer = player.userCharacterData.GetHero(eUnitID.Marksman)!;
        play.GiveAsset(eAssetType.Gold, 100);
        Util.AddItem(Reward.Item(eItemID.Essence, eItemQuality.S, 1));
        Util.AddItem(Reward.Item(eItemID.DragonHeart, eItemQuality.S, 1));
        foreach (MissionInfo mission in player.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.HeroPromote))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        HeroUI.Instance.SetSelect(archer, justSelect: true, setSelect: true);
        HeroUI.Instance.ShowQuestArrow();
        Assert.True(SelectArrow.Instance.IsPointingAt(HeroUI.Instance.Object.GetComponentsInChildren<HeroItem>().First(row => row.hero == knight).Portrait.Object));
        Assert.Contains(MissionManager.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text.Contains(knight.GetHeroName(), StringComparison.Ordinal));

        HeroUI.Instance.ShowHeroInfo(archer);
        play.Step(0.5f);
        SceneObject face = HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroInfoItem>().First(item => item.hero == knight).Object;
        Assert.True(SelectArrow.Instance.IsPointingAt(face));
        ShellPlay.Windows.Show(HeroInfoUI.Instance, eMessageBoxType.HeroPromotion, archer);
        play.Step(1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(face));
        ShellPlay.Windows.CloseMessageBox();
        play.Step(1f);
        play.Touch(face);
        play.Step(0.5f);
        Assert.True(SelectArrow.Instance.IsPointingAt(HeroInfoUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("승급")).Object));
    }

    /// <summary>The buttons of the bag end right above the tabs.</summary>
    [Fact]
    public void The_arrow_to_a_tab_covers_no_caption()
    {
        const float edge = 5f;    // of the arrow's picture
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        Rect[] captions = [.. MainMenu.Instance.Object.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive).Select(button => button.Caption)
            .Concat(MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().Select(tab => tab.Caption)).OfType<Label>().Select(TextBox)];
        for (eMainManu tab = 0; tab < eMainManu.Max; tab++)
        {
            MainMenu.Instance.ShowArrow(tab);
            for (int frame = 0; frame < 60; frame++)
            {
                Assert.DoesNotContain(captions, SelectArrow.Instance.Object.GetComponentsInChildren<Sprite>().First().Object.GetCanvasBounds().Expand(-edge).Overlaps);
                play.Step(0.02f);
            }
        }

        static Rect TextBox(Label caption)
        {
            Rect box = caption.Object.GetCanvasBounds();
            return new(box.Centre.X - caption.TextSize.X / 2f, box.Centre.Y - caption.TextSize.Y / 2f, caption.TextSize.X, caption.TextSize.Y);
        }
    }

    [Fact]
    public void The_arrows_word_waits_until_the_arrow_is_seen_and_no_window_covers_it()
    {
        MissionManager.Instance.UpdateInfo();
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        play.Step(10f);    // without silver there is no arrow yet
        play.GiveAsset(eAssetType.Silver, 1000);
        SceneObject word = SelectArrow.Instance.Object.FindChild("arrow")!.FindChild("touch")!;
        ShellPlay.Windows.Show(null, eMessageBoxType.MailBox);
        play.Step(10f);
        ShellPlay.Windows.CloseMessageBox();
        play.Step(1f);
        Assert.True(word.IsActive);
        play.Step(5f);
        Assert.False(word.IsActive);
    }

    /// <summary>For one attempt to reinforce the item.</summary>
    static void AddMaterialsFor(ItemInfo item) =>
        Array.ForEach(Reinforcing.GetMaterials(item), material => InventoryManager.Instance.AddItem(material.Item, material.Count));

    static SceneObject ButtonOfTeam(string caption) => HeroUI.Instance.Object.GetComponentsInChildren<KitButton>()
        .First(button => button.Object.IsActive && button.Caption?.Text == Locale.Text(caption)).Object;

    static SceneObject CellOf(ItemInfo item) => InventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>().First(cell => cell.GetItem() == item).Object;
}
