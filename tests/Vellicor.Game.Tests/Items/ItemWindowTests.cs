using Vellicor.Testing;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

public sealed class ItemWindowTests : IDisposable
{
    readonly ShellPlay play = new();

    static InventoryManager bag => InventoryManager.Instance;

    public void Dispose() => play.Dispose();

    static ItemInfo Add(eItemID id, eItemQuality quality, int count = 1)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.SetItemCount(count);
        Assert.True(bag.AddNewItem(item));
        return item;
    }

    static void AddMaterials(eItemQuality quality, int count)
    {
        foreach (eItemID material in (eItemID[])[Essence, Metal, Fabric])
            Add(material, quality, count);
    }

    T Open<T, T1, T2>(eMessageBoxType kind, T1 first, T2 second) where T : class
    {
        ShellPlay.Windows.Show(play, kind, first, second);
        return ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<T>();
    }

    [Fact]
    public void An_attempt_takes_its_materials_and_changes_the_item_in_one_step()
    {
        ItemInfo staff = Add(Staff, B);
        (staff.reinforceLevel, staff.failedCount) = (2, 1);
        Assert.Null(Reinforcing.TryReinforce(staff, jewels: 0));
        Assert.Equal((2, 1), (staff.reinforceLevel, staff.failedCount));

        AddMaterials(B, 100);
        Add(BlessingJewel, A, 3);
        (ItemInfo Item, int Count)[] need = Reinforcing.GetMaterials(staff);
        play.World.Random.QueueValues(0.999f, 0f);
        Assert.False(Reinforcing.TryReinforce(staff, jewels: 0));
        Assert.Equal((2, 2), (staff.reinforceLevel, staff.failedCount));
        Assert.All(need, material => Assert.Equal(100 - material.Count, bag.GetItemCount(material.Item)));
        Assert.True(Reinforcing.TryReinforce(staff, jewels: 5));    // more than there are
        Assert.Equal((3, 0, 0), (staff.reinforceLevel, staff.failedCount, bag.GetItemCount(BlessingJewel)));
    }

    /// <summary>In a full bag, the shop opens what clears it, for whoever can pay.</summary>
    [Fact]
    public void Whoever_makes_room_for_a_material_keeps_the_piece_that_it_is_for()
    {
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.allPosition = eUnitPosition.None);
        ItemInfo staff = Add(Staff, C);
        while (!bag.IsFullInventory())
            Add(Staff, C);
        DetailItemInfo.Instance.Show(staff);
        ShellPlay.Windows.Show(play, Kind.ItemShop, Reinforcing.GetMaterials(staff)[0].Item, 10);
        ItemShopItem offer = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ItemShopItem>().First();
        offer.OnClick_Purchase();
        Assert.True(ShellPlay.Windows.IsShowMessageBox(Kind.NotEnoughAssetConfirm));
        ShellPlay.Windows.CloseMessageBox();
        play.Give(eAssetType.Gold, 100_000);
        offer.OnClick_Purchase();
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<ItemSell>().OnClick_Sell();
        Assert.Equal([staff], bag.GetItemDataList().FindAll(item => item.IsWeapon()));
    }

    /// <summary>Up to its half an attempt can be called off, and then nothing has changed.</summary>
    [Fact]
    public void An_attempt_is_called_off_or_played_to_its_end()
    {
        ItemInfo staff = Add(Staff, A);
        staff.reinforceLevel = 3;
        AddMaterials(A, 100);
        var attempt = new ReinforceAttempt(staff, staff, BlessingJewelCount: 0);
        ShellPlay.Windows.Show(play, Kind.ReinforceProgress, attempt);
        play.Step(0.3f);
        ShellPlay.Windows.CloseMessageBox();    // the back key doesn't close it
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<ReinforceProgress>().OnClick_Cancel();
        play.Step(2f);
        Assert.Equal((Kind.ReinforceProgress, eMessageBoxResult.Cancel), Assert.Single(play.Told));
        Assert.Equal((3, 0, 100), (staff.reinforceLevel, staff.failedCount, bag.GetItemCount(Essence)));

        play.World.Random.QueueValues(0f);
        ShellPlay.Windows.Show(play, Kind.ReinforceProgress, attempt);
        play.Step(1.2f);
        Assert.Equal(4, staff.reinforceLevel);
        ShellPlay.Windows.CloseMessageBox();
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
    }

    [Fact]
    public void A_run_goes_on_until_the_materials_or_the_levels_are_at_their_end()
    {
        ItemInfo staff = Add(Staff, B);
        AddMaterials(B, 200);
        ContinuityReinforce window = Open<ContinuityReinforce, ItemInfo, bool>(Kind.ContinuityReinforce, staff, second: false);
        play.World.Random.QueueValues(0f, 0.999f, 0f, 0f, 0f, 0f);
        window.OnClick_Button();
        play.Step(12f);
        Assert.Equal((5, false), (staff.reinforceLevel, window.IsRunning));

        staff.reinforceLevel = 4;
        foreach (ItemInfo essence in bag.GetItemDataList().FindAll(item => item.itemID == Essence))
            bag.RemoveItem(essence);
        Add(Essence, B, Reinforcing.GetMaterials(staff)[0].Count);
        play.World.Random.QueueValues(0.999f);
        window.Show(staff, reinforceSocket: false);
        window.OnClick_Button();
        play.Step(4f);
        Assert.Equal((4, 1, 0, false), (staff.reinforceLevel, staff.failedCount, bag.GetItemCount(Essence), window.IsRunning));
    }

    /// <summary>It is decided, but not told yet. The back key stops the run as its button does; the cross leaves no window to tell it in.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_leaves_a_run_hears_how_the_last_attempt_ended_and_it_counts_for_the_mission(bool byKey)
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.ItemReinforce))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        ItemInfo staff = Add(Staff, B);
        AddMaterials(B, 200);
        ContinuityReinforce window = Open<ContinuityReinforce, ItemInfo, bool>(Kind.ContinuityReinforce, staff, second: false);
        play.World.Random.QueueValues(0f, 0f);
        window.OnClick_Button();
        while (staff.reinforceLevel == 0)
            play.Step(0.03f);
        if (byKey)
            DeviceManager.Instance.CloseActivePopup();
        else
            ShellPlay.Windows.CloseMessageBox();
        play.Step(2f);    // the mission's end is told first
        Assert.Equal((1, false, byKey), (staff.reinforceLevel, window.IsRunning, ShellPlay.Windows.IsShowMessageBox(Kind.ContinuityReinforce)));
        Assert.Equal(eMissionID.Max, MissionManager.Instance.GetCurrentMissionID());
        Assert.Contains((byKey ? window.Object : Toast.Instance.Object).GetComponentsInChildren<Label>(),
            label => label.Text.Contains(byKey ? "[00FF00]" : Locale.Text("아이템 강화가 성공했습니다."), StringComparison.Ordinal));
        DeviceManager.Instance.CloseActivePopup();
        Assert.False(ShellPlay.Windows.IsShowMessageBox(Kind.ContinuityReinforce));
    }

    /// <summary>The attempt would be decided while the window is still closing.</summary>
    [Fact]
    public void A_closed_run_takes_nothing_any_more()
    {
        ItemInfo staff = Add(Staff, B);
        AddMaterials(B, 200);
        Open<ContinuityReinforce, ItemInfo, bool>(Kind.ContinuityReinforce, staff, second: false).OnClick_Button();
        play.Step(0.6f);
        ShellPlay.Windows.CloseMessageBox();
        play.Step(1f);
        Assert.Equal((0, 0, 200), (staff.reinforceLevel, staff.failedCount, bag.GetItemCount(Essence)));
    }

    /// <summary>A valuable item needs the server. Without it the run ends by itself, and nothing was taken.</summary>
    [Fact]
    public void A_lost_connection_ends_the_run()
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 20;
        ItemInfo staff = Add(Staff, S);
        staff.reinforceLevel = 6;
        AddMaterials(S, 500);
        ContinuityReinforce window = Open<ContinuityReinforce, ItemInfo, bool>(Kind.ContinuityReinforce, staff, second: false);
        play.World.SetService<IWeb>(new Line(play.World, play.World.GetService<IWeb>()) { State = eLine.Lost });
        window.OnClick_Button();
        play.Step(3f);
        Assert.True(window.IsRunning);
        play.Step(4f);
        Assert.Equal((6, 500, false), (staff.reinforceLevel, bag.GetItemCount(Essence), window.IsRunning));
    }

    /// <summary>The place of what was sold counts. Beyond that, an item whose essences find no room stays.</summary>
    [Fact]
    public void Dismantling_never_loses_essences()
    {
        ItemInfo sword = Add(Sword, B), metal = Add(Metal, C, 30);
        sword.reinforceLevel = 9;
        while (!bag.IsFullInventory())
            Add(Bow, S);
        bag.GetItemDataList().Add(ItemData.Instance.GetItem(Bow, S)!);    // a saved bag may hold more than it has room for
        Assert.Equal((0, 1), bag.Dismantle([sword]));
        Assert.Contains(sword, bag.GetItemDataList());
        Assert.Equal((30, 0), bag.Dismantle([metal, sword]));
        Assert.Equal(30, bag.GetItemCount(ItemData.Instance.GetItem(Essence, B)!));
        Assert.DoesNotContain(sword, bag.GetItemDataList());
    }

    /// <summary>Simple settings hold for all kinds, advanced ones for each by itself.</summary>
    [Fact]
    public void The_filter_chooses_by_kind_and_grade()
    {
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.allPosition = eUnitPosition.None);
        foreach (var (id, quality) in ((eItemID, eItemQuality)[])[(Sword, B), (Sword, C), (ClothHat, B), (ClothHat, C), (RingMage, B)])
            Add(id, quality);
        DataManager.SaveItemSellSimpleQualityOption([false, true, false, false]);
        DataManager.SaveItemSellQualityOption([.. Enumerable.Range(0, 6).Select(kind => (bool[])[kind == 2, kind == 3, false, false])]);
        ShellPlay.Windows.Show(play, Kind.ItemSellFilter);
        ItemSellFilter filter = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<ItemSellFilter>();
        Assert.Equal([(ClothHat, B), (Sword, B)], Sold());
        filter.OnChangedTab(0, tabIndex: 1);
        Assert.Equal([(ClothHat, B), (Sword, B)], Sold());    // not before the button is pressed
        filter.OnClick_Save();
        Assert.Equal([(ClothHat, B), (Sword, C)], Sold());

        static IEnumerable<(eItemID, eItemQuality)> Sold() => bag.GetSellItemList().Select(item => (item.itemID, item.itemQuality));
    }

    /// <summary>The simple settings would take the bow apart, the advanced ones keep it.</summary>
    [Fact]
    public void Which_settings_hold_is_up_to_each_account_on_the_machine()
    {
        Add(Bow, S);
        DataManager.SaveItemSellSimpleQualityOption([true, true, true, true]);
        DataManager.SaveItemSellMode(1);
        DataManager.Instance.userData.userSaveData.no++;
        DataManager.SaveItemSellMode(0);
        DataManager.Instance.userData.userSaveData.no--;
        Assert.Empty(bag.GetSellItemList());
    }

    /// <summary>By touches alone: the heroes' screen over the bag, an item of the bag, its main button.</summary>
    [Fact]
    public void A_touched_item_is_put_on_and_taken_off_again()
    {
        ItemInfo sword = Add(Sword, S);
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        CharacterInventoryUI.Instance.ShowOrHide();
        play.Step(0.5f);
        Assert.True(GameManager.Instance.IsPause());
        UserCharacterInfo hero = CharacterInventoryUI.Instance.characterInfoItem.GetHero()!;
        Press(InventoryUI.Instance.Object);
        Assert.Same(sword, hero.GetItem(eEquipSlotType.Weapon));
        Assert.Empty(bag.GetItemDataList());
        Press(CharacterInventoryUI.Instance.Object);
        Assert.Null(hero.GetItem(eEquipSlotType.Weapon));
        Assert.Single(bag.GetItemDataList());

        void Press(SceneObject screen)
        {
            play.Touch(screen.GetComponentsInChildren<ItemSlot>().First(slot => slot.GetItem()?.itemID == Sword).Object);
            play.Step(0.5f);
            play.Touch(new System.Numerics.Vector2(464f, 1044f));    // the gold button
            play.Step(0.5f);
        }
    }

    /// <summary>The marks try it on all heroes meanwhile, and most have no ring at all.</summary>
    [Fact]
    public void A_ring_goes_to_the_finger_for_which_it_was_proposed()
    {
        ItemInfo worn = Add(RingMage, S), found = Add(RingMage, B);
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        CharacterInventoryUI.Instance.ShowOrHide();
        UserCharacterInfo hero = CharacterInventoryUI.Instance.characterInfoItem.GetHero()!;
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(other => other.allPosition = other == hero ? eUnitPosition.B : eUnitPosition.None);
        hero.EquipFromBag(worn, eEquipSlotType.Ring1);
        play.Step(1f);
        Press(CharacterInventoryUI.Instance.Object, "자동 장착");
        Press(ShellPlay.Windows.GetCurrentMessageBoxObject()!, "장착");
        Assert.Equal((worn, found), (hero.GetItem(eEquipSlotType.Ring1), hero.GetItem(eEquipSlotType.Ring2)));

        void Press(SceneObject screen, string caption)
        {
            play.Touch(screen.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text(caption)).Object);
            play.Step(1f);
        }
    }

    [Fact]
    public void A_long_bag_is_shown_with_few_cells()
    {
        for (int i = 0; i < 1000; i++)
        {
            ItemInfo item = ItemData.Instance.GetItem(i % 2 == 0 ? Sword : Bow, B)!;
            item.reinforceLevel = i;
            bag.GetItemDataList().Add(item);
        }
        bag.UpdateItem();
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        play.Step(0.1f);
        ItemGrid grid = InventoryUI.Instance.Object.GetComponentsInChildren<ItemGrid>().Single();
        grid.Scroll.JumpTo(grid.Scroll.MaxOffset);
        play.Step(0.1f);
        Assert.NotNull(grid.Find(bag.GetItemDataList()[^1]));
        Assert.Null(grid.Find(bag.GetItemDataList()[0]));
        Assert.InRange(grid.Object.GetComponentsInChildren<ItemSlot>().Count(), 35, 49);
    }

    /// <summary>The player's own limit holds the item back: no attempt is played that could never succeed.</summary>
    [Fact]
    public void At_the_limit_nothing_is_tried()
    {
        ItemInfo staff = Add(Staff, S);
        staff.reinforceLevel = staff.GetReinforceMaxLevelForUpgrade(applyLimitLevel: true);
        AddMaterials(S, 200);
        Open<ItemReinforceWindow, ItemInfo, bool>(Kind.ItemReinforce, staff, second: false);
        play.Step(0.4f);
        play.Touch(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().Last(button => button.Caption?.Text == Locale.Text("강화")).Object);
        Assert.Equal(Kind.ItemReinforce, ShellPlay.Windows.GetCurrentMessageBoxType());
    }

    /// <summary>Nothing has to be closed between two attempts, and at its highest level the item promises no higher one.</summary>
    [Fact]
    public void Each_attempt_is_one_touch_at_the_same_place()
    {
        ItemInfo staff = Add(Staff, A);
        AddMaterials(A, 200);
        play.World.Random.QueueValues(new float[100]);
        Open<ItemReinforceWindow, ItemInfo, bool>(Kind.ItemReinforce, staff, second: false);
        play.Step(0.4f);
        System.Numerics.Vector2 place = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>()
            .First(button => button.Caption?.Text == Locale.Text("강화")).Object.GetCanvasBounds().Centre;
        for (int level = 1; level <= 5; level++)
        {
            Assert.Equal(Kind.ItemReinforce, ShellPlay.Windows.GetCurrentMessageBoxType());
            play.Touch(place);
            play.Step(2.6f);
            Assert.Equal(level, staff.reinforceLevel);
        }
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
        Open<ContinuityReinforce, ItemInfo, bool>(Kind.ContinuityReinforce, staff, second: false);
        Assert.DoesNotContain(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ItemSlot>(), slot => slot.GetItem()?.reinforceLevel > 5);
    }

    [Theory]
    [InlineData(Staff, "분해", "아이템 분해")]
    [InlineData(Essence, "분해", "아이템 분해")]
    [InlineData(MagicScrollSplash, "버리기", "확인")]
    public void What_gives_an_item_away_does_not_lie_where_its_question_has_the_yes(eItemID id, string removal, string yes)
    {
        InventoryUI.Instance.ShowItemInfo(Add(id, S));
        play.Step(0.5f);
        KitButton remove = Button(DetailItemInfo.Instance.Object, removal);
        remove.Button.Click();
        play.Step(0.5f);
        Assert.False(remove.Object.GetCanvasBounds().Overlaps(Button(ShellPlay.Windows.GetCurrentMessageBoxObject()!, yes).Object.GetCanvasBounds()));

        static KitButton Button(SceneObject around, string caption) =>
            around.GetComponentsInChildren<KitButton>().Single(button => button.Object.IsActive && button.Caption?.Text == Locale.Text(caption));
    }

    [Fact]
    public void What_comes_of_dismantling_is_written_out()
    {
        ShellPlay.Windows.Show(play, Kind.SingleItemSell, Add(Metal, S, 1692));
        Assert.Contains(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>(), label => label.Text == "16,920");
    }

    /// <summary>The game is closed with the window open.</summary>
    [Fact]
    public void An_exception_from_dismantling_is_kept_at_once()
    {
        ShellPlay.Windows.Show(play, Kind.ExcludeItemSetting);
        Touch();
        Assert.True(Util.IsExcludeItem(Sword, C));
        Touch();
        Assert.False(Util.IsExcludeItem(Sword, C));

        void Touch()
        {
            ExcludeItemSettingItem row = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ExcludeItemSettingItem>()
                .First(row => row.Object.IsActive && row.Object.GetComponentsInChildren<ItemSlot>().Single().GetItem()?.itemID == Sword);
            row.Object.GetComponentsInChildren<KitButton>().Single().Button.Click();
            DataManager.Instance.InitPrefabOption();    // reads them as the next start does
        }
    }
}
