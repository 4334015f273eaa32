using static Vellicor.Game.eAchievementID;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Tests the red marks that lead the player, touch by touch, to something useful. A mark stays until the player has done what it leads to.
/// To have opened the screen isn't enough.
/// </summary>
public class WaitingMarkTests
{
    /// <summary>The number of touches by which the marks must have led the player to their end.</summary>
    const int MaxTouches = 6;

    /// <summary>Seconds of play after which all marks are up to date.</summary>
    const float MarkDelay = 10f;

    static UserData Player => DataManager.Instance.userData;

    static DailyQuestInfo Quest => Player.dailyQuestData.dailyQuestInfo;

    static WindowManager Windows => WindowManager.Instance;

    /// <summary>The player opens the screens with the rewards again and again, and takes nothing.</summary>
    [Fact]
    public void Marks_for_rewards_stay_until_the_player_takes_them()
    {
        Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        Player.missionData.SkipAllMissions();
        MissionManager.Instance.UpdateCurrentMission();
        while (!Quest.CanGetReward())
            Player.dailyQuestData.IncreaseCount(Quest.GetDailyQuestID(), 1);
        Player.materialStorageData.AddBoxIfRoom([new AssetInfoClass { assetType = Gold, amount = 1 }]);
        Player.islandStorageData.LoadSave("""[{"season":6,"islandLevel":1,"remainTime":"2027-01-01 00:00:00","assets":[{"assetType":"Gold"}]}]""");
        play.Step(MarkDelay);
        play.CloseWindow();

        play = play.StartAgain(hoursLater: 0.1f);
        play.TouchToStart();
        UIManager.Instance.OnClick_Menu();
        OpenTab(eMainMenu.WorldMap);
        foreach (eMapRegion region in (ReadOnlySpan<eMapRegion>)[eMapRegion.Island, eMapRegion.IceKingdom])
            WorldMap.Instance.ShowRegion(region);
        for (int look = 0; look < 2; look++)
        {
            play.Step(MarkDelay);
            Assert.True(IsMarked(eMarkedButton.Achievement));
            Assert.True(IsMarked(WorldMapIsland.Instance.Object));
            Assert.True(IsMarked(FindBuilding("storehouse").Object));
            UIManager.Instance.OnClick_Achievement();
            CloseWindows();
            OpenTab(eMainMenu.Hero);
        }

        Quest.FinishStep();
        play.Step(MarkDelay);
        Assert.False(IsMarked(eMarkedButton.Achievement));
        play.Dispose();
    }

    /// <summary>
    /// Small rewards get a mark only when many have come together: 5 jewels for every 10 stages, or 1,000 gold for every 10 victories.
    /// Rebirths are counted, but not in the list, and the list of main server 5 lacks the reinforcement limit.
    /// </summary>
    [Theory]
    [InlineData(ClearStage, 990, false)]
    [InlineData(ClearStage, 1000, true)]
    [InlineData(NormalPvPWin, 490, false)]
    [InlineData(NormalPvPWin, 500, true)]
    [InlineData(ArtifactList, 1, true)]
    [InlineData(RebirthCount, 9999, false)]
    [InlineData(IncreaseLimitReinforceLevel, 9, true)]
    [InlineData(IncreaseLimitReinforceLevel, 9, false, 5)]
    public void The_achievements_have_a_mark_when_their_rewards_are_worth_a_look(eAchievementID id, long count, bool isMarked, int mainServer = 20)
    {
        using Headless play = Headless.NewPlayer(seed: 4, mainServer);
        Player.achievementData.IncreaseCount(id, count);
        Assert.Equal(isMarked, Player.achievementData.HasMark());
    }

    /// <summary>The reward for clearing stage 50 is a sword.</summary>
    [Fact]
    public void A_reward_without_room_in_the_bag_has_no_mark()
    {
        using Headless play = Veteran.Start(stage: 60, strength: 100);
        InventoryManager bag = InventoryManager.Instance;
        Assert.True(Player.achievementData.HasMark());
        while (bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff, eItemQuality.S)!)) { }
        Assert.False(Player.achievementData.HasMark());
        bag.RemoveItem(bag.GetItems()[0]);
        Assert.True(Player.achievementData.HasMark());
    }

    [Fact]
    public void The_chat_has_a_mark_only_when_the_player_waits_for_an_answer()
    {
        using Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        SceneObject chatButton = UIManager.Instance.Object.FindChild("right")!.GetChild(2);
        UIManager.Instance.ResetNewMessageCount();
        UIManager.Instance.CountNewMessage(eChatType.Normal);
        play.Step(1f);
        Assert.False(IsMarked(chatButton));

        UIManager.Instance.MarkChatAtNextMessage();
        SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK, new CheckConnectClass { lastChatNo = 1_000_000 });
        play.Step(1f);
        Assert.True(IsMarked(chatButton));

        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        ChatManager.Instance.OnClick_Close();
        play.Step(1f);
        Assert.False(IsMarked(chatButton));
    }

    [Theory]
    [InlineData(eMainMenu.PvP, eGameType.Dungeon)]
    [InlineData(eMainMenu.WorldMap, eGameType.InfinityDungeon)]
    public void Marks_lead_touch_by_touch_into_a_battle(eMainMenu tab, eGameType expectedBattle)
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        FollowMarks(play, tab, isDone: () => GameManager.Instance.GetCurrentGameType() != eGameType.Stage);
        Assert.Equal(expectedBattle, GameManager.Instance.GetCurrentGameType());
    }

    /// <summary>The level below has been cleared before, so the game clears it without a battle.</summary>
    [Fact]
    public void Marks_lead_past_a_level_of_a_dungeon_that_the_party_would_lose_to_the_one_below()
    {
        const int tooHardLevel = 300;
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        Player.dungeonData.GetDungeonList().ForEach(dungeon => dungeon.maxClearLevel = tooHardLevel);

        FollowMarks(play, eMainMenu.PvP, isDone: () => Player.mailData.mailList.Exists(mail => mail.title == "던전 클리어 보상"));

        Assert.Equal(tooHardLevel - 1, GameManager.Instance.GetDungeonLevel());
        Assert.True(GameManager.Instance.IsOnLadder);
    }

    /// <summary>
    /// The player has 50 coins at first, and gets 30 on each day. One offer that is sold only once costs 100 coins, the other 500.
    /// When the player has bought both, no mark says what to do with further coins.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    [InlineData(30, 2)]
    public void Marks_lead_to_the_offers_for_coins_that_are_sold_only_once(int elapsedDays, int expectedPurchases)
    {
        const float secondsAfterTouch = 2f;

        Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        MissionManager.Instance.SkipAllMissions();
        Player.userSaveData.settingNickname = true;
        play.Step(MarkDelay);
        play = play.StartAgain(hoursLater: 24f * elapsedDays);
        play.TouchToStart();
        play.Step(MarkDelay);
        var newcomer = new Newcomer(play);
        for (int touches = 0; Windows.IsAnyWindowOpen(); touches++)
        {
            Assert.True(touches < MaxTouches);
            newcomer.DoNextStep();
        }

        StoreUI.Open(eStoreType.FreeShop);
        play.Step(secondsAfterTouch);
        SceneObject coinTab = StoreUI.Instance.Object.GetComponentsInChildren<TabControl>().First().GetTabObject((int)eStoreType.CashShop);
        Assert.Equal(expectedPurchases > 0, IsMarked(coinTab));

        StoreUI.Open(eStoreType.CashShop);
        play.Step(secondsAfterTouch);
        SceneObject offers = StoreUI.Instance.Object.GetComponentsInChildren<ListPanel>().Last().Object;
        int touchesInShop = 0;
        while (FindMarked(Windows.GetTopWindow() ?? offers) is { } markedPanel)
        {
            Assert.True(touchesInShop < MaxTouches);
            newcomer.Touch(markedPanel, secondsAfterTouch);
            touchesInShop++;
        }
        Assert.Equal(expectedPurchases, Player.storeData.offers.Where(offer => offer.IsSoldOnce).Sum(offer => offer.purchaseCount));
        play.Dispose();
    }

    /// <summary>
    /// The map has two storages, which collect rewards: one for a conquered island, the other for dungeons. The player has lost the island,
    /// and has been in all dungeons of the day, so that no more rewards will come.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Marks_lead_to_a_storage_when_no_more_rewards_will_come(bool isIslandStorage)
    {
        using Headless play = Veteran.Start(stage: 3100, strength: 100);
        UserSaveData save = Player.userSaveData;
        save.dailyInfinityDungeonDate = Util.GetAddDayTime(1);
        save.dailyMaterialDungeonDate = Util.GetAddDayTime(1);
        save.dailyBasementDungeonDate = Util.GetAddDayTime(1);
        play.Step(MarkDelay);
        Assert.False(WorldMap.Instance.HasMark());

        if (isIslandStorage)
            Player.islandStorageData.LoadSave("""[{"season":6,"islandLevel":1,"assets":[{"assetType":"Gold","amount":50000}]}]""");
        else
            Player.materialStorageData.TryAddRewardForFloor(floor: 1, amountFactor: 1);
        FollowMarks(play, eMainMenu.WorldMap, AreStoragesEmpty);
        Assert.False(WorldMap.Instance.HasMark());

        save.dailyBasementDungeonDate = Util.GetAddDayTime(-1);
        Assert.True(WorldMap.Instance.HasMark());

        // With a full storage, the rewards of the dungeon would be lost.
        while (!Player.materialStorageData.IsFull)
            Player.materialStorageData.AddBoxIfRoom([]);
        Assert.False(WorldMap.Instance.HasMark());

        static bool AreStoragesEmpty() => Player.islandStorageData.GetBoxesFromNewest().Count + Player.materialStorageData.GetBoxesFromNewest().Count == 0;
    }

    [Fact]
    public void Marks_lead_to_the_guilds_research_and_later_to_the_material_dungeon()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        Player.userSaveData.dailyInfinityDungeonDate = Util.GetAddDayTime(1);
        Player.userStorageData.GetItemList().Clear();    // a full storage would have a mark too
        FollowMarks(play, eMainMenu.WorldMap, Player.userGuildData.IsPlayerResearching);
        play.Step(MarkDelay);
        Assert.False(WorldMap.Instance.HasMark());

        OpenTab(eMainMenu.Hero);
        play.SleepUntilTabsCallAgain();
        CloseWindows();
        Player.SetHighestStageEver(eStageMode.Forest, CommonDefinition.CAN_ENTER_ICE_KINGDOM);
        Player.userSaveData.dailyBasementDungeonDate = Util.GetAddDayTime(1);
        foreach (var mine in Player.iceKingdomMineData.mines)
            mine.lastGetDate = Util.Now();    // a full mine would have a mark too
        FollowMarks(play, eMainMenu.WorldMap, isDone: () => GameManager.Instance.GetCurrentGameType() == eGameType.MaterialDungeon);
    }

    /// <summary>The tickets for this battle expire at midnight. All other tickets get a mark only when the player has the maximum.</summary>
    [Fact]
    public void Marks_lead_to_the_guilds_battle()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        foreach (eAssetType ticket in (ReadOnlySpan<eAssetType>)[PvPTicket, DungeonTicket])
            DataManager.Instance.UpdateAsset(ticket, -1);
        FollowMarks(play, eMainMenu.PvP, isDone: () => GameManager.Instance.GetCurrentGameType() != eGameType.Stage);
        Assert.Equal(eGameType.GuildHeadHeroBattle, GameManager.Instance.GetCurrentGameType());
        Assert.True(PvPUI.Instance.HasMark());    // the player still has to choose who fights the elite battles

        Player.userGuildData.guildInfo.eliteSquad = [DataManager.GetUserNo()];
        Assert.False(PvPUI.Instance.HasMark());
    }

    /// <summary>The boots skip stages, which is worth their price to every player. They work only in a slot, so that they have no mark while all slots are taken.</summary>
    [Fact]
    public void Marks_lead_to_the_artifact_that_skips_stages_and_to_its_slot()
    {
        using Headless play = Veteran.Start(stage: 500, strength: 100);
        UserArtifactInfo boots = Player.userArtifactData.GetArtifact(eArtifactType.StageJump);
        DataManager.Instance.UpdateAsset(Jewel, boots.GetAmountForPurchase() - CountOwned(Jewel));
        FollowMarks(play, eMainMenu.Artifact, isDone: () => boots.purchased);
        CloseWindows();
        OpenTab(eMainMenu.Hero);
        play.SleepUntilTabsCallAgain();
        FollowMarks(play, eMainMenu.Artifact, isDone: () => boots.allocated);

        // The player could buy other artifacts now.
        DataManager.Instance.UpdateAsset(Jewel, 10_000);
        Assert.False(ArtifactUI.Instance.HasMark());

        boots.purchased = false;
        boots.allocated = false;
        Assert.True(ArtifactUI.Instance.HasMark());
        foreach (UserArtifactInfo artifact in Player.userArtifactData.GetUnPurchasedArtifactList().Take(Player.GetArtifactSlotCount()))
        {
            artifact.purchased = true;
            artifact.allocated = true;
        }
        Assert.False(ArtifactUI.Instance.HasMark());
    }

    /// <summary>Opens a tab that must have a mark, and touches one mark after the other. Fails if that takes too many touches.</summary>
    static void FollowMarks(Headless play, eMainMenu tab, Func<bool> isDone)
    {
        play.Step(MarkDelay);
        Assert.True(TabMarks.IsMarked(tab));
        var newcomer = new Newcomer(play);
        newcomer.Touch(tab);
        for (int touches = 0; !isDone(); touches++)
        {
            Assert.True(touches < MaxTouches);
            play.Step(2f);
            SceneObject screen = Windows.GetTopWindow() ?? MainMenu.Instance.Object.FindChild("screens")!;
            newcomer.Touch(FindMarked(screen)!);
        }
    }

    /// <summary>Finds the first button or other panel that has a mark, or null.</summary>
    static Panel? FindMarked(SceneObject screen)
    {
        Badge? mark = screen.GetComponentsInChildren<Badge>().FirstOrDefault(mark => mark.Object.IsActive);
        return mark?.Object.Parent!.GetComponentInParents<Panel>();
    }

    /// <summary>Finds the first building with a name on the map.</summary>
    static Panel FindBuilding(string name) => World.Current.Root.GetComponentsInChildren<Panel>().First(panel => panel.Object.Name == name);

    static void FillTickets(eAssetType ticket) =>
        DataManager.Instance.UpdateAsset(ticket, Player.userSaveData.GetMaxTicketCount(ticket) - CountOwned(ticket));

    static void OpenTab(eMainMenu tab) => MainMenu.Instance.ShowMenu(tab, reload: false);

    static bool IsMarked(eMarkedButton icon) => IsMarked(UIManager.Instance.MarkedButtons[icon].Object);

    static bool IsMarked(SceneObject sceneObject) => sceneObject.GetComponentsInChildren<Badge>().Any(mark => mark.Object.ActiveSelf);
}
