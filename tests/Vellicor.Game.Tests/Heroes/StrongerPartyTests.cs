using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Whoever touches nothing but marks finds what makes the party stronger at once, and sees none when it is done.</summary>
public class StrongerPartyTests
{
    static readonly Dictionary<string, (Action Give, Func<bool> IsDone)> deeds = new()
    {
        ["points"] = (() => Give(eAssetType.RebirthPoint, 100), () => Party.TrueForAll(hero => hero.reinforceLevel > 0)),
        ["promotion"] = (() =>
        {
            Give(eAssetType.Gold, 300_000);    // a small part of it buys the last essence
            InventoryManager.Instance.AddItem(Hero.GetUpgradeEssence(), Hero.GetUpgradeEssenceCount() - 1);
            Give(eAssetType.Jewel, 1000 + ArtifactUI.JewelsSavedForBoots);    // and these the stones
        }, () => Party.Exists(hero => hero.GetGrade() > 1)),
        ["promotion, with the stones in a mail that was left"] = (() =>
        {
            Give(eAssetType.Gold, 20_000);
            InventoryManager.Instance.AddItem(Hero.GetUpgradeEssence(), Hero.GetUpgradeEssenceCount());
            ItemInfo stones = ItemData.Instance.GetItem(Hero.GetUpgradeMaterialItemID())!;
            stones.SetItemCount(Hero.GetUpgradeMaterialCount());
            Util.SendMail("", stones);
            DataManager.Instance.userData.mailData.OnMailBoxClosed();
        }, () => Party.Exists(hero => hero.GetGrade() > 1)),
        ["promotion, with the stones in a mail for a full bag"] = (() =>
        {
            deeds!["promotion, with the stones in a mail that was left"].Give();
            Fill(InventoryManager.Instance.AddNewItem, ItemData.Instance.GetItem(eItemID.Staff, eItemQuality.C)!);
        }, () => Party.Exists(hero => hero.GetGrade() > 1)),
        ["base stats"] = (() =>
        {
            Party.ForEach(hero => hero.grade = UserCharacterInfo.GetMaxHeroGrade());
            Give(eAssetType.Jewel, Hero.GetAmountForMaxStat() + ArtifactUI.JewelsSavedForBoots);
        }, () => Party.Exists(hero => hero.GetAmountForMaxStat() == 0)),
        ["skills"] = (() => Give(eAssetType.Gold, 2_000_000), () => Party.Exists(hero => hero.GetSkillList()[0].level >= 10)),
        ["power"] = (() =>
        {
            Give(eAssetType.HonorPoint, 114);
            Give(eAssetType.Gold, 120_000);
        }, () => DataManager.Instance.userData.GetLevelUpPower() == 2),
        ["power, with a full bag"] = (() =>
        {
            deeds!["power"].Give();
            while (!InventoryManager.Instance.IsFullInventory())
                Find(eItemID.Staff);    // nobody carries one
        }, () => DataManager.Instance.userData.GetLevelUpPower() == 2),
        ["gear in the bag"] = (() => Find(eItemID.Sword), () => Party.Exists(hero => hero.GetItem(eEquipSlotType.Weapon) is not null)),
        ["gear in a mail, just after a look into the bag"] = (() =>
        {
            MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
            MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
            Util.SendMail("", ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!);
        }, () => Party.Exists(hero => hero.GetItem(eEquipSlotType.Weapon) is not null)),
        ["gear in a mail for a full bag, just after a look into it"] = (() =>
        {
            Fill(InventoryManager.Instance.AddNewItem, ItemData.Instance.GetItem(eItemID.Powder, eItemQuality.S)!);
            MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
            MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
            Util.SendMail("", ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!);
            Give(eAssetType.Jewel, 300 + ArtifactUI.JewelsSavedForBoots);
        }, () => Party.Exists(hero => hero.GetItem(eEquipSlotType.Weapon) is not null)),
        ["gear in a mail for a bag in which jewels of grade A lie"] = (() =>
        {
            ItemInfo jewel = ItemData.Instance.itemList.Find(item => item.IsJewel() && item.itemQuality == eItemQuality.A)!;
            for (int i = 0; i < 12; i++)
                InventoryManager.Instance.AddNewItem(jewel.ShallowCopy(needToReset: false));
            Fill(InventoryManager.Instance.AddNewItem, ItemData.Instance.GetItem(eItemID.Powder, eItemQuality.S)!);
            Util.SendMail("", ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C)!);
        }, () => Party.Exists(hero => hero.GetItem(eEquipSlotType.Weapon) is not null)),
        ["worn gear"] = (() =>
        {
            Give(eAssetType.Gold, 30_000);    // the next star costs most of it
            Hero.EquipFromBag(Find(eItemID.Sword), eEquipSlotType.Weapon);
        }, () => Hero.GetItem(eEquipSlotType.Weapon)?.reinforceLevel == 5),
        ["equal pieces"] = (() =>
        {
            Give(eAssetType.Gold, 100_000);
            foreach (UserCharacterInfo other in DataManager.Instance.userData.userCharacterData.GetAllCharacterList().Where(hero => hero != Hero))
                other.EquipItem(ItemData.Instance.GetItem(eItemID.PlateArmor, eItemQuality.S)!);    // nobody else needs the other one
            ItemInfo worn = Find(eItemID.PlateArmor, eItemQuality.B), equal = Find(eItemID.PlateArmor, eItemQuality.B);
            worn.reinforceLevel = equal.reinforceLevel = 5;
            Hero.EquipFromBag(worn, eEquipSlotType.Armor);
        }, () => Hero.GetItem(eEquipSlotType.Armor) is { itemQuality: eItemQuality.A, reinforceLevel: 5 }),
        ["worn gear at the player's limit"] = (() =>
        {
            foreach (UserCharacterInfo hero in Party)
                for (eEquipSlotType slot = eEquipSlotType.Weapon; slot < eEquipSlotType.Max; slot++)
                {
                    ItemInfo piece = ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.S)!;
                    piece.reinforceLevel = DataManager.Instance.userData.GetReinforceLimitLevel();
                    hero.EquipItem(piece, slot);
                }
        }, () => DataManager.Instance.userData.userSaveData.limitReinforceLevel > 0),
        ["rune"] = (() => InventoryManager.Instance.AddNewItem(ItemData.Instance.itemList.Find(item => item.IsRune())!.ShallowCopy(needToReset: false)),
            () => RuneInventoryManager.Instance.GetItemCount() == 1),
        ["full bag of useless runes"] = (() =>
        {
            ItemInfo rune = ItemData.Instance.itemList.Find(item => item.IsRune() && item.itemQuality == eItemQuality.B)!;
            Fill(RuneInventoryManager.Instance.AddItem, rune);
            Fill(InventoryManager.Instance.AddNewItem, rune);
        }, () => InventoryManager.Instance.GetRune() is null),
        ["full bag of rings that nobody wears"] = (() => Fill(InventoryManager.Instance.AddNewItem, ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.B)!), () => !InventoryManager.Instance.IsFullInventory()),
        ["quest"] = (() => Give(eAssetType.Silver, 100), () => DataManager.Instance.userData.questData.questList[0].isAuto),
    };

    static List<UserCharacterInfo> Party => DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse);
    static UserCharacterInfo Hero => DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!;

    public static TheoryData<string> Deeds => [.. deeds.Keys];

    [Theory, MemberData(nameof(Deeds))]
    public void A_mark_leads_to_the_deed_and_goes_with_it(string name)
    {
        using var player = new Newcomer();
        DataManager.Instance.userData.missionData.missionList.ForEach(mission => mission.SetDone());
        deeds[name].Give();
        player.Wait(seconds: 10f);
        player.TakeRewards();    // ends when no mark is left
        Assert.True(deeds[name].IsDone());
    }

    [Fact]
    public void A_party_that_falls_again_and_again_is_led_to_a_rebirth()
    {
        const int tooHigh = 100;
        using var player = new Newcomer();
        DataManager.Instance.userData.missionData.missionList.ForEach(mission => mission.SetDone());
        DataManager.Instance.userData.SetClearedMaxStageLevel(eStageMode.Forest, tooHigh);
        GameManager.Instance.StartPrevMaxStage(1);
        player.Wait(seconds: 300f);
        Assert.True(GameManager.Instance.IsStuck);
        Party.ForEach(hero => Array.ForEach([eItemID.RingMage, eItemID.Sword, eItemID.Staff, eItemID.Bow], item => hero.EquipItem(ItemData.Instance.GetItem(item, eItemQuality.S)!)));
        Assert.False(DataManager.Instance.userData.IsRebirthDue);    // beside good gear, the points of a low stage are next to nothing
        Party.ForEach(hero => Array.Clear(hero.GetCharacterItemList()));
        player.TakeRewards();
        Assert.InRange(DataManager.Instance.userData.GetClearedMaxStageLevel(eStageMode.Forest), 1, tooHigh - 1);
    }

    /// <summary>Held for ten seconds, the button would buy 200.</summary>
    [Fact]
    public void A_hold_to_which_a_mark_has_led_ends_with_the_mark()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 1000);
        Give(eAssetType.Gold, 5_000_000);
        HeroUI.Instance.ShowHeroInfo(Hero);
        play.Step(1f);
        play.World.Pointer.Press(HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroInfoSkillItem>().First(row => row.IsDue).LevelUpButton.GetCanvasBounds().Centre);
        play.Step(10f);
        play.World.Pointer.Release();
        Assert.InRange(Hero.GetSkillList().Max(skill => skill.level), 10, 25);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1000, false)]    // a hundredth more
    public void Points_call_only_heroes_whom_they_make_clearly_stronger(int strength, bool isCalled)
    {
        using Headless play = Veteran.Start(stage: 1284, strength);
        Give(eAssetType.RebirthPoint, Formation.PositionCount * Hero.GetAmountHonorForReinforce(10));
        Assert.Equal(isCalled, HeroUI.Instance.HasMark());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_list_stays_where_it_is_unless_a_mark_has_led_there(bool isMarked)
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 1000);
        HeroUI.Instance.UpdateHeroList();
        Rows.Last().hero.reinforceLevel = 0;
        Give(eAssetType.RebirthPoint, isMarked ? 100 : 0);
        MainMenu.Instance.ShowMenu(eMainManu.Store, reload: false);
        play.Step(10f);
        Give(eAssetType.RebirthPoint, 100);    // the tab that was left without a mark rests
        new Newcomer(play).Touch(eMainManu.Hero);
        Assert.Equal(isMarked, IsInView(Rows.Last()));
    }

    /// <summary>It is built anew after a look at the team.</summary>
    [Fact]
    public void The_list_opens_where_the_marked_hero_stands()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 1000);
        HeroUI.Instance.UpdateHeroList();
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        Rows.Last().hero.reinforceLevel = 0;
        Give(eAssetType.RebirthPoint, 100);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: true);
        play.Step(0.1f);
        HeroItem marked = Assert.Single(Rows, row => row.Object.GetComponentsInChildren<Badge>().Any(mark => mark.Object.IsActive));
        Assert.Equal(0, marked.hero.reinforceLevel);
        Assert.True(IsInView(marked));
    }

    /// <summary>It has to be reinforced before it is put on, and lies below all that is seen at first.</summary>
    [Fact]
    public void The_bag_opens_where_the_marked_piece_lies()
    {
        using var player = new Newcomer();
        MissionManager.Instance.PassAllMission();
        Give(eAssetType.Gold, 500_000);
        ItemInfo worn = Find(eItemID.Sword, eItemQuality.A);
        worn.reinforceLevel = 5;
        Hero.EquipFromBag(worn, eEquipSlotType.Weapon);
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = 5;
        while (InventoryManager.Instance.GetEmptySlotCount() > 2)
            Find(eItemID.Staff);
        ItemInfo better = Find(eItemID.Sword, eItemQuality.S);
        player.Wait(seconds: 5f);
        player.Touch(eMainManu.Inventory);
        Assert.NotNull(InventoryUI.Instance.Object.GetComponentsInChildren<ItemGrid>().Single().Find(better));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_mark_leads_to_where_the_missing_silver_waits(bool isSeen)
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 1000);
        GameManager.Instance.SetPause(ePauseReason.Mode, pause: true);
        List<QuestInfo> quests = DataManager.Instance.userData.questData.questList;
        for (int i = 0; i < 8; i++)
            (quests[i].isOpen, quests[i].isAuto) = (true, i < 7);
        quests[7].sumTime = 1000f;
        Give(eAssetType.Silver, quests[7].GetAutoQuestSilverAmount() - 1 - DataManager.Instance.GetAssetAmount(eAssetType.Silver));
        play.Step(isSeen ? 1f : 0f);
        new Newcomer(play).Touch(eMainManu.Quest);
        QuestItem marked = Assert.Single(QuestUI.Instance.Object.GetComponentsInChildren<QuestItem>(), row => row.Object.GetComponentsInChildren<Badge>().Any(mark => mark.Object.IsActive));
        Assert.Equal((quests[7], isSeen), (marked.GetQuestInfo(), IsInView(marked)));
    }

    /// <summary>The bag hasn't changed: finds go to the mail box while it is full. And each battle brings gold.</summary>
    [Fact]
    public void No_mark_leads_to_gear_for_which_the_gold_is_gone_nor_at_once_for_a_little_more()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        GameManager.Instance.SetPause(ePauseReason.Mode, pause: true);
        play.Step(5f);
        InventoryManager.Instance.GetItemDataList().Clear();    // the first battle has left something
        Party.ForEach(hero => hero.EquipItem(ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.A)!, eEquipSlotType.Weapon));    // finds for bare hands call at once
        Hero.EquipItem(ItemData.Instance.GetItem(eItemID.PlateArmor, eItemQuality.A)!);
        Give(eAssetType.Gold, 100_000);
        Assert.True(IsCalled(after: 10f));
        long gold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        Give(eAssetType.Gold, -gold);
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        Assert.False(InventoryUI.Instance.HasMark());
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        Give(eAssetType.Gold, gold);
        Assert.False(IsCalled(after: 60f));
        Assert.True(IsCalled(after: 900f));

        bool IsCalled(float after)
        {
            play.Step(after);
            return MainMenu.Instance.Object.FindChild("bag")!.GetComponentsInChildren<Badge>().Any(mark => mark.Object.IsActive);
        }
    }

    /// <summary>Their tab was left with nothing to do a moment before.</summary>
    [Fact]
    public void After_a_rebirth_the_quests_call_as_soon_as_they_can_be_opened()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        DataManager.Instance.userData.questData.questList.ForEach(quest => (quest.isOpen, quest.isAuto) = (true, true));
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.RebirthConfirm);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<RebirthConfirm>().OnClick_Rebirth();
        play.Step(60f);
        Assert.Contains(MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().ElementAt((int)eMainManu.Quest).Object.GetComponentsInChildren<Badge>(), mark => mark.Object.IsActive);
    }

    /// <summary>The filter's marks know only the simple options.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void A_full_bag_calls_nobody_who_has_chosen_for_each_kind_what_stays(int mode, bool isCalled)
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 1000);
        Fill(InventoryManager.Instance.AddNewItem, ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.B)!);
        DataManager.SaveItemSellMode(mode);
        Assert.Equal(isCalled, InventoryManager.Instance.FindItemForFilter() is not null);
    }

    [Fact]
    public void The_filter_opens_the_lowest_grade_first()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 1000);
        DataManager.SaveItemSellMode(0);
        DataManager.SaveItemSellSimpleQualityOption([false, false, false, false]);
        for (int i = 0; i < 20; i++)
            Find(eItemID.RingMage, eItemQuality.B);
        Fill(InventoryManager.Instance.AddNewItem, ItemData.Instance.GetItem(eItemID.Staff, eItemQuality.C)!);
        Assert.Equal(eItemQuality.C, InventoryManager.Instance.FindItemForFilter()?.itemQuality);
    }

    /// <summary>They cost 100, 200, 400, 600, 800 and 1000 jewels.</summary>
    [Theory]
    [InlineData(2, 1200, true)]
    [InlineData(3, 1200, false)]
    [InlineData(9, 3000, true)]
    public void A_full_bag_calls_for_a_row_that_costs_a_small_part_of_the_jewels(int bought, long jewels, bool isCalled)
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 1000);
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = bought;
        Fill(InventoryManager.Instance.AddNewItem, ItemData.Instance.GetItem(eItemID.Powder, eItemQuality.S)!);
        Give(eAssetType.Jewel, jewels + ArtifactUI.JewelsSavedForBoots - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        Assert.Equal(isCalled, InventoryUI.Instance.HasMark());
    }

    static bool IsInView(Component row) => row.Object.GetComponentInParents<ScrollPanel>()!.Object.GetCanvasBounds().Contains(row.Object.GetCanvasBounds().Centre);

    static IEnumerable<HeroItem> Rows => HeroUI.Instance.Object.GetComponentsInChildren<HeroItem>();

    static void Give(eAssetType asset, long amount) => DataManager.Instance.UpdateAsset(asset, amount);

    static void Fill(Func<ItemInfo, bool> add, ItemInfo item)
    {
        while (add(item.ShallowCopy(needToReset: false))) { }
    }

    static ItemInfo Find(eItemID id, eItemQuality quality = eItemQuality.C)
    {
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(id, quality)!);
        return InventoryManager.Instance.GetItemDataList()[^1];
    }
}
