using Vellicor.Testing;
using static Vellicor.Game.eArchivementID;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>A mark goes with the deed that it leads to, not with a look.</summary>
public class WaitingMarkTests
{
    const int MostTouches = 6;

    static UserData Player => DataManager.Instance.userData;
    static DailyQuestInfo Quest => Player.dailyQuestData.dailyQuestInfo;

    [Fact]
    public void What_waits_stays_marked_until_it_is_taken()
    {
        Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        Player.missionData.PassAllMission();
        MissionManager.Instance.UpdateInfo();
        while (!Quest.CanGetReward())
            Player.dailyQuestData.IncreaseCount(Quest.GetDailyQuestID(), 1);
        Player.materialStorageData.AddItem([new AssetInfoClass { assetType = Gold, amount = 1 }]);
        Player.islandStorageData.SetData("""[{"season":6,"islandLevel":1,"remainTime":"2027-01-01 00:00:00","assets":[{"assetType":"Gold"}]}]""");
        Fill(PvPTicket);
        play.Step(10f);
        play.CloseWindow();
        play = play.StartAgain(hoursLater: 0.1f);
        play.TouchToStart();
        UIManager.Instance.OnClick_MoreInfo();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        foreach (eWorldMapMode region in (ReadOnlySpan<eWorldMapMode>)[eWorldMapMode.Island, eWorldMapMode.IceKingdom])
            WorldMap.Instance.SetWorldMapMode(region);
        for (int look = 0; look < 2; look++)
        {
            play.Step(10f);
            Assert.Equal((true, true, true, true), (
                IsMarked(eAlramType.Archivement), IsMarked(eMainManu.PvP), IsMarked(WorldMapIsland.Instance.Object), IsMarked(Building("storehouse").Object)));
            UIManager.Instance.OnClick_Archivement();
            MessageBoxManager.Instance.CloseAll();
            foreach (eMainManu menu in (ReadOnlySpan<eMainManu>)[eMainManu.PvP, eMainManu.Hero])
                MainMenu.Instance.ShowMenu(menu, reload: false);
        }
        Quest.DoGetReward();
        foreach (eAssetType ticket in (ReadOnlySpan<eAssetType>)[PvPTicket, DungeonTicket])
            DataManager.Instance.UpdateAsset(ticket, -1);
        play.Step(10f);
        Assert.Equal((false, false), (IsMarked(eAlramType.Archivement), IsMarked(eMainManu.PvP)));
        play.Dispose();
    }

    /// <summary>Rebirths are counted without standing in the list.</summary>
    [Theory]
    [InlineData(ClearStage, 990, false)]      // 5 jewels for every 10 stages
    [InlineData(ClearStage, 1000, true)]
    [InlineData(NormalPvPWin, 490, false)]    // 1,000 gold for every 10 wins
    [InlineData(NormalPvPWin, 500, true)]
    [InlineData(ArtifactList, 1, true)]
    [InlineData(RebirthCount, 9999, false)]
    [InlineData(IncreaseLimitReinforceLevel, 9, true)]
    [InlineData(IncreaseLimitReinforceLevel, 9, false, 5)]    // not in this main server's list
    public void Achievements_are_marked_when_they_are_worth_a_look(eArchivementID id, long count, bool isMarked, int mainServer = 20)
    {
        using Headless play = Headless.NewPlayer(seed: 4, mainServer);
        Player.archivementData.IncreaseCount(id, count);
        Assert.Equal(isMarked, Player.archivementData.HasMark());
    }

    /// <summary>The reward for the 50th is a sword.</summary>
    [Fact]
    public void A_reward_without_room_in_the_bag_calls_nobody()
    {
        using Headless play = Veteran.Start(stage: 60, strength: 100);
        InventoryManager bag = InventoryManager.Instance;
        Assert.True(Player.archivementData.HasMark());
        while (bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff, eItemQuality.S)!)) { }
        Assert.False(Player.archivementData.HasMark());
        bag.RemoveItem(bag.GetItemDataList()[0]);
        Assert.True(Player.archivementData.HasMark());
    }

    [Fact]
    public void Others_talk_all_day_and_are_heard_when_they_answer()
    {
        using Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        SceneObject chat = UIManager.Instance.Object.FindChild("right")!.GetChild(2);
        UIManager.Instance.SetShowNewMessageIcon(show: false, eChatType.Normal);
        UIManager.Instance.SetShowNewMessageIcon(show: true, eChatType.Normal);
        play.Step(1f);
        Assert.False(IsMarked(chat));
        UIManager.Instance.ExpectAnswer();
        UIManager.Instance.SetShowNewMessageIcon(show: true, eChatType.Normal);
        play.Step(1f);
        Assert.True(IsMarked(chat));
    }

    [Theory]
    [InlineData(eMainManu.PvP, eGameType.Dungeon)]
    [InlineData(eMainManu.WorldMap, eGameType.InfinityDungeon)]
    public void Marks_lead_touch_by_touch_to_the_deed(eMainManu tab, eGameType deed)
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        Follow(play, tab, () => GameManager.Instance.GetCurrentGameType() != eGameType.Stage);
        Assert.Equal(deed, GameManager.Instance.GetCurrentGameType());
    }

    [Fact]
    public void Marks_lead_to_a_dungeons_next_level_until_the_party_falls_there()
    {
        const int tooHard = 300;
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        GameManager game = GameManager.Instance;
        List<DungeonInfo> dungeons = Player.dungeonData.GetDungeonList();
        dungeons.ForEach(dungeon => dungeon.maxClearLevel = tooHard);
        Follow(play, eMainManu.PvP, () => game.GetCurrentGameType() == eGameType.Dungeon);
        play.StepUntil(() => game.IsOnLadder, seconds: 600f);
        Assert.Equal((tooHard, 0), (game.GetDungeonLevel(), Rewards()));
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        Fill(DungeonTicket);
        Follow(play, eMainManu.PvP, () => Rewards() > 0);
        Assert.Equal((tooHard - 1, true), (game.GetDungeonLevel(), game.IsOnLadder));

        static int Rewards() => Player.mailData.mailList.Count(mail => mail.title == "던전 클리어 보상");
    }

    /// <summary>50 coins at first, and 30 each day. One package costs 100, the other 500; then the player may save for what he likes.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    [InlineData(30, 2)]
    public void Marks_lead_to_what_coins_buy_only_once(int days, int packages)
    {
        Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        MissionManager.Instance.PassAllMission();
        Player.userSaveData.settingNickname = true;
        play.Step(10f);
        play = play.StartAgain(hoursLater: 24f * days);
        play.TouchToStart();
        play.Step(10f);
        var hand = new Newcomer(play);
        for (int touches = 0; MessageBoxManager.Instance.IsActiveMessageBox(); touches++)
        {
            Assert.True(touches < MostTouches);
            hand.DoNextStep();
        }
        StoreUI.Open(eStoreType.FreeShop);
        play.Step(2f);
        Assert.Equal(packages > 0, IsMarked(StoreUI.Instance.Object.GetComponentsInChildren<TabControl>().First().GetTab((int)eStoreType.CashShop)));
        StoreUI.Open(eStoreType.CashShop);
        play.Step(2f);
        SceneObject offers = StoreUI.Instance.Object.GetComponentsInChildren<ListPanel>().Last().Object;
        for (int touches = 0; Marked(MessageBoxManager.Instance.GetCurrentMessageBoxObject() ?? offers) is { } button; touches++)
        {
            Assert.True(touches < MostTouches);
            hand.Touch(button, interval: 2f);
        }
        Assert.Equal(packages, Player.storeData.itemList.Where(offer => offer.IsSoldOnce).Sum(offer => offer.purchaseCount));
        play.Dispose();
    }

    /// <summary>Others have taken the player's island; the day's dungeons are done.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Marks_lead_to_boxes_to_which_nothing_more_comes(bool fromIsland)
    {
        using Headless play = Veteran.Start(stage: 3100, strength: 100);
        UserSaveData save = Player.userSaveData;
        save.dailyInfinityDungeonDate = save.dailyMaterialDungeonDate = save.dailyBasementDungeonDate = Util.GetAddDayTime(1);
        play.Step(10f);
        Assert.False(WorldMap.Instance.HasMark());
        if (fromIsland)
            Player.islandStorageData.SetData("""[{"season":6,"islandLevel":1,"assets":[{"assetType":"Gold","amount":50000}]}]""");
        else
            Player.materialStorageData.AddNewitem(level: 1, factor: 1);
        Follow(play, eMainManu.WorldMap, () => Player.islandStorageData.GetMyStorageList().Count + Player.materialStorageData.GetMyStorageList().Count == 0);
        Assert.False(WorldMap.Instance.HasMark());
        save.dailyBasementDungeonDate = Util.GetAddDayTime(-1);
        Assert.True(WorldMap.Instance.HasMark());
        while (!Player.materialStorageData.IsFull)    // what the run brings would be lost
            Player.materialStorageData.AddItem([]);
        Assert.False(WorldMap.Instance.HasMark());
    }

    [Fact]
    public void Marks_lead_to_the_guilds_research_and_through_the_line_up_to_its_dungeon()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        DataManager.Instance.userData.userSaveData.dailyInfinityDungeonDate = Util.GetAddDayTime(1);
        Player.userStorageData.GetItemList().Clear();    // the worker's home is marked while it is full
        Follow(play, eMainManu.WorldMap, Player.userGuildData.ResearchingNow);
        play.Step(10f);
        Assert.False(WorldMap.Instance.HasMark());

        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        play.Step(900f);    // the tab that was left without a mark rests
        MessageBoxManager.Instance.CloseAll();
        Player.SetClearedRealMaxStageLevel(eStageMode.Forest, CommonDefinition.CAN_ENTER_ICE_KINGDOM);
        Player.userSaveData.dailyBasementDungeonDate = Util.GetAddDayTime(1);
        Array.ForEach(Player.iceKingdomMineData.mines, mine => mine.lastGetDate = Util.Now());    // full ones are marked, too
        Follow(play, eMainManu.WorldMap, () => GameManager.Instance.GetCurrentGameType() == eGameType.MaterialDungeon);
    }

    /// <summary>Other tickets come back; these end at midnight.</summary>
    [Fact]
    public void Marks_lead_to_the_guilds_battle()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        foreach (eAssetType ticket in (ReadOnlySpan<eAssetType>)[PvPTicket, DungeonTicket])
            DataManager.Instance.UpdateAsset(ticket, -1);
        Follow(play, eMainManu.PvP, () => GameManager.Instance.GetCurrentGameType() != eGameType.Stage);
        Assert.Equal(eGameType.GuildHeadHeroBattle, GameManager.Instance.GetCurrentGameType());
        Assert.False(PvPUI.Instance.HasMark());
    }

    /// <summary>The other artifacts aren't worth it to everybody, and none works without a place.</summary>
    [Fact]
    public void Marks_lead_to_the_boots_and_to_their_place()
    {
        using Headless play = Veteran.Start(stage: 500, strength: 100);
        UserArtifactInfo boots = Player.userArtifactData.GetArtifact(eArtifactType.StageJump);
        DataManager.Instance.UpdateAsset(Jewel, boots.GetAmountForPurchase() - DataManager.Instance.GetAssetAmount(Jewel));
        Follow(play, eMainManu.Artifact, () => boots.purchased);
        MessageBoxManager.Instance.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        Follow(play, eMainManu.Artifact, () => boots.allocated);
        DataManager.Instance.UpdateAsset(Jewel, 10_000);
        Assert.False(ArtifactUI.Instance.HasMark());

        boots.purchased = boots.allocated = false;
        Assert.True(ArtifactUI.Instance.HasMark());
        foreach (UserArtifactInfo artifact in Player.userArtifactData.GetUnPurchasedArtifactList().Take(Player.GetArtifactSlotCount()))
            artifact.purchased = artifact.allocated = true;
        Assert.False(ArtifactUI.Instance.HasMark());
    }

    static void Follow(Headless play, eMainManu tab, Func<bool> isDone)
    {
        play.Step(10f);
        Assert.True(IsMarked(tab));
        var hand = new Newcomer(play);
        hand.Touch(tab);
        for (int touches = 0; !isDone(); touches++)
        {
            Assert.True(touches < MostTouches);
            play.Step(2f);
            SceneObject screen = MessageBoxManager.Instance.GetCurrentMessageBoxObject() ?? MainMenu.Instance.Object.FindChild("screens")!;
            hand.Touch(Marked(screen)!);
        }
    }

    /// <summary>The first thing with a mark.</summary>
    static Panel? Marked(SceneObject screen) => screen.GetComponentsInChildren<Badge>().FirstOrDefault(mark => mark.Object.IsActive)?.Object.Parent!.GetComponentInParents<Panel>();

    /// <summary>The first of this name that the map knows.</summary>
    static Panel Building(string name) => World.Current.Root.GetComponentsInChildren<Panel>().First(place => place.Object.Name == name);

    static void Fill(eAssetType ticket) =>
        DataManager.Instance.UpdateAsset(ticket, Player.userSaveData.GetMaxTicketCount(ticket) - DataManager.Instance.GetAssetAmount(ticket));

    static bool IsMarked(eAlramType type) => IsMarked(UIManager.Instance.AlramIcons[type].Object);
    static bool IsMarked(eMainManu menu) => IsMarked(MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().ElementAt((int)menu).Object);
    static bool IsMarked(SceneObject thing) => thing.GetComponentsInChildren<Badge>().Any(mark => mark.Object.ActiveSelf);
}
