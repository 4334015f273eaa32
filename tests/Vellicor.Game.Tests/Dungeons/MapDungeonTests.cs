using System.Numerics;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>The dungeons on the map, in which other players fight beside the player.</summary>
public class MapDungeonTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static InventoryManager Bag => InventoryManager.Instance;
    static List<WorldMapDungeonInfo> Dungeons => Data.userData.worldMapDungeonData.dungeonList;
    static long Tickets => Data.GetAssetAmount(DungeonTicket);
    static int RewardMails => Data.userData.mailData.mailList.Count(mail => mail.title == "던전 클리어 보상");

    /// <summary>Opens the window of a dungeon. The player has two tickets then.</summary>
    static WorldMapDungeon OpenWindow(Headless play, int level)
    {
        OpenTab(eMainMenu.WorldMap);
        play.StepUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        Data.UpdateAsset(DungeonTicket, 2 - Tickets);
        DungeonOnMap unit = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>().First(unit => unit.Dungeon.level == level);
        WindowManager.Instance.Show(unit, eWindowType.WorldMapDungeon, unit);
        return Window.GetRequiredComponent<WorldMapDungeon>();
    }

    /// <summary>
    /// The player is just strong enough for his stage and is accompanied by three others who have come as far. Whether the dungeons between the last beaten and
    /// the first unbeaten one can be won depends on the companions, so these aren't tried.
    /// </summary>
    [Theory]
    //          stage   strength  lastBeaten  firstUnbeaten
    [InlineData(230,    40,       0,          1)]
    [InlineData(1700,   1900,     3,          6)]
    [InlineData(7000,   14_000,   6,          10)]
    [InlineData(25_000, 150_000,  13,         14)]
    public void The_further_a_player_has_come_the_more_dungeons_he_can_win(int stage, int strength, int lastBeaten, int firstUnbeaten)
    {
        Headless firstDay = Veteran.Start(stage, strength);
        Data.SaveNow();
        firstDay.Step(1f);
        using Headless play = firstDay.StartAgain(hoursLater: 24f);    // On the next day, the map shows players who have come as far.
        play.TouchToStart();
        play.PlayUntil(() => WindowManager.Instance.IsAnyWindowOpen(), seconds: 5f);
        CloseWindows();

        foreach (WorldMapDungeonInfo dungeon in Dungeons)
        {
            if (dungeon.level > lastBeaten && dungeon.level < firstUnbeaten)
                continue;
            int mailsBefore = RewardMails;
            int victories = dungeon.level <= lastBeaten ? 1 : 0;
            OpenWindow(play, dungeon.level).OnClick_BattleStart();
            play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 200f);
            Assert.Equal((dungeon.level, victories, victories == 0, 1, mailsBefore + victories),
                (dungeon.level, dungeon.clearedCount, dungeon.CanEnter(), Tickets, RewardMails));
            BattleResultBanner.Instance.Close();
            play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 3f);
        }
    }

    /// <summary>Each of the dungeon's own items has a chance of 5.6 %, and respect from other players adds 3 percentage points at most.</summary>
    /// <param name="luck">The random number that decides which of the items comes.</param>
    /// <param name="item">The item that comes, or none.</param>
    [Theory]
    //          respect luck    item
    [InlineData(0,      0.055f, eItemID.Excalibur)]
    [InlineData(0,      0.167f, eItemID.DungeonChainGlove)]
    [InlineData(0,      0.169f, eItemID.None)]
    [InlineData(3000,   0.197f, eItemID.DungeonChainGlove)]
    [InlineData(90_000, 0.257f, eItemID.DungeonChainGlove)]
    [InlineData(90_000, 0.259f, eItemID.None)]
    public void A_victory_gives_souls_and_jewels_and_with_luck_an_item_of_the_dungeon(int respect, float luck, eItemID item)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        Data.userData.userSaveData.respectCount = respect;
        var news = new FailingWeb(new NoServer(), _ => false, eServerAPIType.SendEventInfo);
        play.World.SetService<IWeb>(news);
        Game.StartWorldMapDungeon(DungeonOnMap.Build(new SceneObject("land"), Dungeons[10]));
        play.StepUntil(() => Game.IsBattleModeRunning, seconds: 2f);
        const float highestAmount = 0.999f;
        play.World.Random.QueueValues(luck, highestAmount, highestAmount, highestAmount);
        Game.FinishBattle(eBattleResult.Win);

        Assert.Empty(UnitManager.Instance.GetUnitList());
        play.Step(0.1f);
        Assert.Equal(1, news.RequestCount);    // other players read about the victory

        List<AssetInfoClass> rewards = Data.userData.mailData.mailList.Single(mail => mail.title == "던전 클리어 보상").assetList;
        (eItemID, long)[] certainRewards = [(eItemID.BlessingJewel, 2), (eItemID.DustOfSoul, 10 * 11)];
        Assert.Equal(item == eItemID.None ? certainRewards : [(item, 1), .. certainRewards], rewards.Select(reward => (reward.itemID, reward.amount)));
    }

    /// <summary>Some windows open by themselves, even while the server is answering a start.</summary>
    [Theory]
    [InlineData(eWindowType.SyncToServer)]
    [InlineData(eWindowType.AttendanceReward)]
    public void A_window_that_opens_during_a_start_does_not_prevent_the_battle(eWindowType openingWindow)
    {
        using Headless play = Veteran.Start(stage: 600, strength: 300);
        Camera camera = UIManager.Instance.GetMainCamera();
        float usualWidth = camera.OrthographicSize;
        OpenWindow(play, level: 1).OnClick_BattleStart();
        WindowManager.Instance.Show(null, openingWindow);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.WorldMapDungeon && !Game.IsPause(), seconds: 5f);
        Assert.Equal((1, false), (Tickets, WindowManager.Instance.IsAnyWindowOpen()));
        Assert.True(camera.OrthographicSize > usualWidth);    // four parties need more room than one
        Assert.Equal(Locale.Text("WORLDMAP DUNGEON"), UIManager.Instance.StageLabel.Text);
    }

    [Fact]
    public void A_dungeon_opens_with_a_touch_on_its_monster_its_cave_or_its_icon()
    {
        Vector2 monster = new(0f, -30f);
        Vector2 cave = new(-45f, -40f);
        Vector2 icon = new(0f, -118f);
        using Headless play = Veteran.Start(stage: 600, strength: 300);
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.ScrollForestTo(Dungeons[1].pos);
        play.Step(0.1f);
        foreach (Vector2 touchedPoint in new[] { monster, cave, icon })
        {
            play.World.Pointer.Press(WorldMap.Instance.ToCanvas(Dungeons[1].pos) + touchedPoint);
            play.World.Pointer.Release();
            Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.WorldMapDungeon), $"{touchedPoint}");
            CloseWindows();
            play.Step(1f);
        }
    }

    [Fact]
    public void Monsters_cannot_be_touched_during_a_pause()
    {
        using Headless play = Veteran.Start(stage: 600, strength: 300);
        OpenTab(eMainMenu.WorldMap);
        Button monster = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>().First().Object.GetComponentsInChildren<Button>().First();
        foreach (bool isPaused in new[] { true, false })
        {
            UIManager.Instance.SetPause(isPaused);
            monster.Click();
            Assert.Equal(!isPaused, WindowManager.Instance.IsAnyWindowOpen());
        }
    }

    [Fact]
    public void A_dungeon_that_has_just_opened_by_itself_takes_no_reset_tickets()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 100);
        Data.UpdateAsset(ResetTicket, 50 - Data.GetAssetAmount(ResetTicket));
        Dungeons[4].lastClearedTime = Util.GetAddTime(-6 * 3600);    // a quarter of the day for which the dungeon is closed
        WorldMapDungeon window = OpenWindow(play, level: 5);
        ProgressBar remainingTime = window.Object.GetComponentsInChildren<ProgressBar>().Single();
        Assert.Equal(["던전 리셋 2"], GetVisiblePriceButtons());
        Assert.Equal((true, 0.75f), (remainingTime.Object.IsActive, MathF.Round(remainingTime.Value, 2)));
        Dungeons[4].lastClearedTime = "";
        window.OnClick_DungeonReset();
        Assert.Equal(50, Data.GetAssetAmount(ResetTicket));

        Dungeons[4].CountVictory();
        window.OnClick_DungeonReset();
        Assert.Equal((true, 48), (Dungeons[4].CanEnter(), Data.GetAssetAmount(ResetTicket)));
        Assert.False(remainingTime.Object.IsActive);
        play.Step(2f);
        Assert.Equal(["전투 시작 1"], GetVisiblePriceButtons());

        PriceButton startButton = Window.GetComponentsInChildren<PriceButton>().Single(button => button.Object.IsActive);
        Assert.True(startButton.IsPayable);
        Data.UpdateAsset(DungeonTicket, -Tickets);
        Assert.False(startButton.IsPayable);

        static IEnumerable<string> GetVisiblePriceButtons() =>
            Window.GetComponentsInChildren<PriceButton>().Where(button => button.Object.IsActive).Select(button => $"{button.KitButton.Caption!.Text} {button.Price}");
    }

    /// <summary>The server can't be reached, or the connection is lost before the server has sent the companions.</summary>
    [Fact]
    public void A_start_that_fails_costs_nothing_and_can_be_tried_again()
    {
        using Headless play = Veteran.Start(stage: 1000, strength: 1000);
        WorldMapDungeon window = OpenWindow(play, level: 1);
        Game.GetWorldMapDungeon()!.Companions.Add(new UserData());    // from an earlier battle
        IWeb server = play.World.GetService<IWeb>();
        (eServerAPIType, string)[] failures =
        [
            (eServerAPIType.JustCheckConnect, Messages.CheckConnection),
            (eServerAPIType.RequestWorldMapBattleFriendList, Messages.Error),
        ];
        foreach (var (failingRequest, message) in failures)
        {
            play.World.SetService<IWeb>(new FailingWeb(server, _ => true, failingRequest));
            window.OnClick_BattleStart();
            Assert.True(LoadingManager.Instance.Object.IsActive);
            play.StepUntil(() => !window.IsBusy, seconds: 40f);
            Assert.Equal((2, true), (Tickets, WindowManager.Instance.IsTopWindow(eWindowType.WorldMapDungeon)));
            Assert.Equal((message, false), (ShownMessage, LoadingManager.Instance.Object.IsActive));
            play.Step(3f);    // until the message has disappeared
        }

        play.World.SetService(server);
        window.OnClick_BattleStart();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.WorldMapDungeon, seconds: 2f);
        play.Step(2f);
        Assert.Equal(1, Tickets);
        Assert.Equal(3, Game.GetWorldMapDungeon()!.Companions.Count);
    }

    /// <summary>The connection is lost while the screen is dark.</summary>
    [Fact]
    public void A_start_without_a_connection_costs_neither_ticket_nor_potion()
    {
        using Headless play = Veteran.Start(stage: 1000, strength: 1000);
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.PortionDefence)!;
        StorageManager.Instance.AddItem(potion, 2);
        WorldMapDungeon window = OpenWindow(play, level: 1);
        window.Object.GetComponentsInChildren<PotionSlots>().Single().FillSlotsWithBestPotions();
        window.OnClick_BattleStart();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.WorldMapDungeon, seconds: 2f);

        ((HeadlessDesktop)play.World.GetService<IMachine>()).IsOnline = false;
        DataManager.SwitchServer("https://game.test", replacesEarlierAddress: false, hasServerFailed: false);
        play.StepUntil(() => ShownMessage == Messages.CheckConnection, seconds: 5f);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 5f);
        Assert.Equal((2, 2), (Tickets, StorageManager.Instance.GetItemCount(potion)));
    }

    /// <summary>The strongest three are chosen at first.</summary>
    [Fact]
    public void A_battle_needs_exactly_three_companions()
    {
        using Headless play = Veteran.Start(stage: 1000, strength: 1000);
        WorldMapDungeon window = OpenWindow(play, level: 1);
        Toggle[] switches = [.. window.Object.GetComponentsInChildren<CompanionRow>().Select(row => row.Object.GetComponentsInChildren<Toggle>().Single())];
        switches[3].IsOn = true;
        CheckStart(isPossible: false);
        switches[0].IsOn = false;
        switches[1].IsOn = false;
        CheckStart(isPossible: false);
        switches[0].IsOn = true;
        CheckStart(isPossible: true);

        void CheckStart(bool isPossible)
        {
            window.OnClick_BattleStart();
            Assert.Equal((isPossible, !isPossible), (window.IsBusy, Toast.Instance.Object.GetComponentsInChildren<Label>().First().Object.IsActive));
            if (!isPossible)
                play.Step(2.5f);    // until the message has disappeared
        }
    }

    [Theory]
    //          ownStage  stages of the others                                    stages of those who are offered
    [InlineData(1000,     new[] { 995, 1005, 1012, 1200, 1300, 2000 },          new[] { 1300, 1200, 1012, 1005, 995 })]
    [InlineData(150,      new[] { 100, 199, 200, 150, 160, 201, 170 },          new[] { 200, 199, 170, 160, 150, 100 })]
    [InlineData(400,      new[] { 5000, 90 },                                   new[] { 5000, 90 })]
    [InlineData(1000,     new[] { 1011, 1010, 900, 910, 920, 930, 940 },        new[] { 1010, 940, 930, 920, 910, 900 })]
    public void The_offered_companions_have_come_about_as_far_as_the_player(int ownStage, int[] otherStages, int[] offeredStages)
    {
        List<ArmyUserInfoClass> others = [.. otherStages.Select(stage => new ArmyUserInfoClass { realMaxStage = stage })];
        Assert.Equal(offeredStages, CompanionRow.SelectCandidates(others, ownStage).Select(user => user.realMaxStage));
    }

    /// <summary>A slow server sends the list of other players when the window is open already.</summary>
    [Fact]
    public void Companions_who_are_received_late_are_offered()
    {
        using Headless play = Veteran.Start(stage: 1000, strength: 1000);
        WorldMapDungeon window = OpenWindow(play, level: 1);
        List<ArmyUserInfoClass> others = WorldMap.Instance.PossibleCompanions;
        ArmyUserInfoClass[] receivedLater = [.. others];
        PotionSlots potions = window.Object.GetComponentsInChildren<PotionSlots>().Single();
        StorageManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.PortionDefence)!, 1);
        potions.FillSlotsWithBestPotions();
        window.OnClick_BattleStart();
        window.Show(Game.GetWorldMapDungeon()!);
        Assert.False(window.IsBusy);                 // the start is forgotten
        Assert.Empty(potions.GetChosenPotions());    // the player chooses anew each time

        others.Clear();
        window.Show(Game.GetWorldMapDungeon()!);
        Assert.Empty(window.Object.GetComponentsInChildren<CompanionRow>());
        others.AddRange(receivedLater);
        play.Step(2f);
        Assert.Equal(3, window.Object.GetComponentsInChildren<CompanionRow>().Count(friend => friend.IsChosen));
    }

    /// <summary>The first conversion is possible two weeks after the first victory, and each of them closes the others for a month.</summary>
    [Theory]
    //          victories  text
    [InlineData(0,         "이 던전을 처음 클리어하고 14일이 지나면 장비 아이템을 변환할 수 있습니다.")]
    [InlineData(1,         "변환에 사용할 아이템을 선택해주세요.\r\n이 던전에서는 30일마다 아이템 1개만 변환할 수 있습니다.")]
    public void The_window_names_the_dungeons_level_and_how_often_it_converts_an_item(int victories, string text)
    {
        using Headless play = StartWithConversion(out _);
        Dungeons[10].clearedCount = victories;
        string[] texts = [.. OpenWindow(play, level: 11).Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Contains(text, texts);
        Assert.Contains("월드맵 던전 Lv.11", texts);
    }

    /// <summary>Respect from other players adds a percentage point.</summary>
    [Fact]
    public void The_window_lists_monsters_and_rewards_of_the_dungeon()
    {
        using Headless play = Veteran.Start(stage: 1000, strength: 1000);
        Data.userData.userSaveData.respectCount = 3000;
        string[] texts = [.. OpenWindow(play, level: 11).Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Equal(3, Window.GetComponentsInChildren<DungeonMonsterRow>().Count());
        Assert.Equal(3, texts.Count(text => text == "드롭 확률: 5.6%(+1.0%), 드롭량: 1개"));
        Assert.Contains("드롭 확률: 100%, 드롭량: 1~2개", texts);
        Assert.Contains("드롭 확률: 100%, 드롭량: 55~110개", texts);
    }

    [Fact]
    public void A_conversion_says_which_item_it_needs_and_asks_before_a_locked_one_is_used_up()
    {
        using Headless play = StartWithConversion(out ItemInfo sword);
        ItemInfo weakSword = sword.Copy();
        weakSword.reinforceLevel = 29;
        Assert.True(Bag.AddNewItem(weakSword));
        sword.itemLock = true;
        Assert.True(Bag.AddNewItem(sword));
        WorldMapConversionRow row = OpenWindow(play, level: 11).Object.GetComponentsInChildren<WorldMapConversionRow>().First();
        row.OnClick_Convert();    // opens the choice first
        Assert.Single(Window.GetComponentsInChildren<ListRow>());
        Assert.True(WindowSays("변환에 사용할 아이템을 선택해주세요."));
        Assert.True(WindowSays("(30강 이상 무기-검)"));

        Window.GetComponentsInChildren<ListRow>().Single().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        play.Step(0.5f);
        row.OnClick_Convert();
        Assert.True(WindowSays("잠금이 설정된 아이템입니다.") && WindowSays("+30"));
        Assert.Contains(sword, Bag.GetItems());

        static bool WindowSays(string text) => Window.GetComponentsInChildren<Label>().Any(label => label.Text.Contains(text, StringComparison.Ordinal));
    }

    /// <summary>The dungeon accepts two kinds of swords.</summary>
    [Fact]
    public void The_chosen_item_for_a_conversion_can_be_exchanged_for_another()
    {
        using Headless play = StartWithConversion(out ItemInfo sword);
        ItemInfo strongerSword = ItemData.Instance.GetItem(eItemID.AssassinSword, eItemQuality.S)!;
        strongerSword.reinforceLevel = 45;
        Assert.True(Bag.AddNewItem(sword) && Bag.AddNewItem(strongerSword));
        WorldMapConversionRow row = OpenWindow(play, level: 11).Object.GetComponentsInChildren<WorldMapConversionRow>().First();
        Assert.True(HasPlus());
        row.SetSourceItem(strongerSword);
        Assert.False(HasPlus());
        row.OnClick_Select();
        Assert.Equal(2, Window.GetComponentsInChildren<ListRow>().Count());
        Window.GetComponentsInChildren<ListRow>().First().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        play.Step(0.5f);
        Assert.Contains(row.Object.GetComponentsInChildren<Label>(), label => label.Text == "+30");

        // A plus asks for an item.
        bool HasPlus() => row.Object.GetComponentsInChildren<Sprite>().Any(sprite => sprite.SpriteName == "plus" && sprite.Object.ActiveSelf);
    }

    /// <summary>The bag is full, and the game ends right after the conversion without a chance to save.</summary>
    [Fact]
    public void A_conversion_saves_items_price_and_waiting_time_together()
    {
        Headless play = StartWithConversion(out ItemInfo sword);
        while (Bag.AddNewItem(sword.Copy())) { }
        int itemsBefore = Bag.GetItems().Count;
        WorldMapConversionRow row = OpenWindow(play, level: 11).Object.GetComponentsInChildren<WorldMapConversionRow>().First();
        row.SetSourceItem(Bag.GetItems()[0]);
        row.OnClick_Convert();
        WindowManager.Instance.OnClick_Confirm();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.WorldMapItemConvertProgress));
        Assert.DoesNotContain(row.Object.GetComponentsInChildren<Label>(), label => label.Text == "+30");    // the sword is used up
        play.Step(0.5f);

        using Headless restartedPlay = play.StartAgain(hoursLater: 0f);
        restartedPlay.TouchToStart();
        Assert.Equal((2000, false, itemsBefore), (Data.GetAssetAmount(Jewel), Dungeons[10].CanConvert(), Bag.GetItems().Count));
        ItemInfo convertedItem = Assert.Single(Bag.GetItems(), item => item.itemID == eItemID.Excalibur);
        Assert.Equal((eItemQuality.S, 0), (convertedItem.itemQuality, convertedItem.reinforceLevel));
    }

    /// <summary>Starts a game in which the eleventh dungeon can convert an item. The player has enough jewels for it.</summary>
    /// <param name="sword">An item that the dungeon accepts. It isn't in the bag yet.</param>
    static Headless StartWithConversion(out ItemInfo sword)
    {
        Headless play = Veteran.Start(stage: 1000, strength: 1000);
        Data.UpdateAsset(Jewel, 12_000 - Data.GetAssetAmount(Jewel));
        Dungeons[10].clearedCount = 1;
        Dungeons[10].canConvertTime = Util.GetAddTime(-60);
        sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        sword.reinforceLevel = 30;
        return play;
    }
}
