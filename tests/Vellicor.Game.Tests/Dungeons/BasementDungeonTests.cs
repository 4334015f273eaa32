namespace Vellicor.Game.Tests;

public class BasementDungeonTests
{
    const string SearchMessage = "다음 상대를 찾고 있습니다.";

    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static List<UserMaterialStorageInfoClass> Boxes => Data.userData.materialStorageData.GetBoxesFromNewest();

    static bool IsFighting() => Game.GetCurrentGameType() == eGameType.BasementDungeon && !Game.IsBattleOver()
        && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.HaveAllUnitsAppeared();

    static WorldMapBasementDungeon OpenWindow()
    {
        WindowManager.Instance.Show(null, eWindowType.WorldMapBasementDungeon);
        return Window.GetRequiredComponent<WorldMapBasementDungeon>();
    }

    static void KillAllEnemies()
    {
        foreach (Unit enemy in UnitManager.Instance.GetEnemyList().ToList())
            enemy.DieAtOnce();
    }

    /// <summary>
    /// At first the screen gets dark, and the run hasn't begun yet. After some seconds, the player waits because the server doesn't send the opponent for the
    /// second floor.
    /// </summary>
    [Theory]
    //          seconds  closesGame
    [InlineData(1.2f,    false)]
    [InlineData(6f,      false)]
    [InlineData(6f,      true)]
    [InlineData(0.1f,    true)]
    public void Who_leaves_before_the_first_fight_can_enter_again_today(float seconds, bool closesGame)
    {
        Headless play = Veteran.Start(stage: 3000, strength: 1000);
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        OpenWindow().OnClick_BattleStart();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.BasementDungeon, seconds: 3f);
        server.SetFault(eServerAPIType.RequestBasementDungeonEnemy, eAnswerFault.Never);
        play.Step(seconds);
        bool hasRunBegun = seconds > 1f;
        Assert.Equal(!hasRunBegun, Data.userData.CanEnterBasementDungeon());

        if (closesGame)
            play.CloseWindow();
        else
        {
            Game.GiveUp();
            play.Step(1f);
        }
        using Headless restartedPlay = play.StartAgain(hoursLater: 0f);
        restartedPlay.TouchToStart();
        Assert.True(Data.userData.CanEnterBasementDungeon());
    }

    /// <summary>Otherwise the player could look at one opponent after another until he finds a weak one.</summary>
    [Fact]
    public void Who_leaves_after_the_first_fight_has_begun_cannot_enter_again_today()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        OpenWindow().OnClick_BattleStart();
        play.StepUntil(IsFighting, seconds: 12f);
        play.Step(0.1f);
        Assert.Equal(1f, UnitManager.Instance.GetEnemyList()[0].GetHPRatio());
        FloorRunDisplay.Instance.Object.GetComponentsInChildren<KitButton>().Single().Button.Click();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.PlayerProfile));
        CloseWindows();
        Game.GiveUp();
        Assert.False(Data.userData.CanEnterBasementDungeon());
    }

    [Fact]
    public void The_window_says_that_a_fight_is_possible_only_while_the_dungeon_is_open()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        WorldMapBasementDungeon window = OpenWindow();
        PriceButton startButton = window.Object.GetComponentsInChildren<PriceButton>().Single();
        ProgressBar remainingTime = window.Object.GetComponentsInChildren<ProgressBar>().Single();
        Assert.True(SaysThatFightIsPossible());

        // All windows are closed while the game searches for an opponent, for example because the player has touched another tab.
        window.OnClick_BattleStart();
        Assert.Equal((true, true), (window.IsBusy, LoadingManager.Instance.Object.IsActive));
        CloseWindows();
        OpenWindow();
        Assert.False(window.IsBusy);
        play.Step(0.1f);
        Assert.Equal((true, false), (startButton.Object.IsActive, remainingTime.Object.IsActive));
        Data.userData.userSaveData.dailyBasementDungeonDate = Util.GetStartOfDay(1);
        play.StepUntil(() => !SaysThatFightIsPossible(), seconds: 3f);

        // The bar is full at midnight, and empty when the dungeon opens at the next one.
        Assert.Equal((false, true), (startButton.Object.IsActive, remainingTime.Object.IsActive));
        Assert.Equal(1.0 - TimeManager.serverTime.TimeOfDay.TotalDays, remainingTime.Value, tolerance: 0.01);

        bool SaysThatFightIsPossible()
        {
            string text = Locale.Text("지하 던전 전투가 가능합니다.");
            return window.Object.GetComponentsInChildren<Label>().Any(label => label.Text.EndsWith(text, StringComparison.Ordinal));
        }
    }

    /// <summary>The dungeon needs at least five heroes. With nine, "9/5" would look as if there were too many.</summary>
    [Fact]
    public void The_window_shows_the_number_of_heroes_without_the_needed_number()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        string[] texts = [.. OpenWindow().Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Contains($"* {Phrase.NameAndValue(Locale.Text("현재 배치된 영웅 수"), "9")}", texts);
    }

    /// <summary>A run brings up to four boxes.</summary>
    [Theory]
    //          freeBoxes  isWarned
    [InlineData(4,         false)]
    [InlineData(3,         true)]
    [InlineData(0,         true)]
    public void The_player_is_warned_before_the_start_if_the_storage_has_too_little_room(int freeBoxes, bool isWarned)
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        while (Data.userData.materialStorageData.FreeBoxCount > freeBoxes)
            Data.userData.materialStorageData.TryAddRewardForFloor(floor: 1, amountFactor: 1);
        OpenWindow().OnClick_BattleStart();
        play.Step(12f);
        Assert.Equal(isWarned, Data.userData.CanEnterBasementDungeon());
        if (isWarned)
            WindowManager.Instance.CloseWindow(eWindowResult.Confirm);
        play.StepUntil(IsFighting, seconds: 12f);
    }

    [Fact]
    public void Each_of_the_five_floors_but_the_last_gives_a_box_as_soon_as_it_is_cleared()
    {
        const int floors = 5, boxes = 4, heroesOnFloor = 3;

        // Each floor weakens the opponent's heroes a little less.
        string[] changesOfEnemyStats = ["-70%", "-65%", "-60%", "-55%", "-50%"];
        Headless play = Veteran.Start(stage: 3000, strength: 1000);
        OpenWindow().OnClick_BattleStart();
        HashSet<string> opponents = [];
        for (int floor = 1; floor <= floors; floor++)
        {
            play.StepUntil(() => Game.GetCurrentStage() == floor && IsFighting(), seconds: floor == 1 ? 12f : 6f);
            Game.SetGameSpeed(5f);    // so that the next floor follows sooner
            string[] shownTexts = [.. FloorRunDisplay.Instance.Object.GetVisibleTexts()];
            Assert.Equal([$"{floor - 1}", Data.otherUserData!.GetNickName()], shownTexts);    // boxes so far, and the opponent
            Assert.Contains(
                BattleHints.Instance.Object.GetComponentsInChildren<Label>(),
                label => label.Object.IsActive && label.Text == changesOfEnemyStats[floor - 1]);
            Assert.Equal(heroesOnFloor, UnitManager.Instance.CountUnitsOnField(eUnitTeam.Ally));
            opponents.Add(Data.otherUserData!.GetNickName());
            play.Step(0.1f);
            Assert.NotNull(UnitManager.Instance.GetUnitOf(HeroSkillUI.Instance.Hero!));
            KillAllEnemies();
            play.StepUntil(Game.IsBattleOver, seconds: 3f);
            Assert.Equal(Math.Min(floor, boxes), Boxes.Count);
        }
        Assert.Equal(floors, opponents.Count);

        // The server has found each opponent at once. The toast keeps the text of its last message.
        Assert.DoesNotContain(Toast.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text == SearchMessage);

        IEnumerable<RewardCell> shownRewards = BattleResultBanner.Instance.Object.GetComponentsInChildren<RewardCell>().Where(cell => cell.Object.IsActive);
        Assert.Equal(Boxes.Sum(box => box.assets!.Sum(asset => asset.amount)), shownRewards.Sum(cell => cell.GetAsset().amount));

        using Headless restartedPlay = play.StartAgain(hoursLater: 0f);
        restartedPlay.TouchToStart();
        Assert.Equal((boxes, false), (Boxes.Count, Data.userData.CanEnterBasementDungeon()));
    }

    /// <summary>All units deal more damage after forty seconds of a fight. The search for the next opponent can take as long, and nobody fights meanwhile.</summary>
    [Fact]
    public void The_search_for_the_next_opponent_does_not_count_as_battle_time()
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        OpenWindow().OnClick_BattleStart();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.BasementDungeon, seconds: 3f);
        server.SetFault(eServerAPIType.RequestBasementDungeonEnemy, eAnswerFault.Late);
        play.Step(30f);
        Assert.Contains(SearchMessage, Toast.Instance.Object.GetVisibleTexts());
        server.DeliverLateAnswers();
        play.Step(1f);
        Assert.True(IsFighting());
        Assert.InRange(Game.GetBattleTime(), 0f, 2f * Game.GetGameSpeed());
    }

    /// <summary>The first opponent is requested by the window, and the second one when the units stand on the first floor.</summary>
    /// <param name="answeredRequests">The number of requests for an opponent before the connection is lost.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_lost_connection_before_the_first_fight_costs_neither_the_run_nor_potions(int answeredRequests)
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.PortionDefence)!;
        StorageManager.Instance.AddItem(potion, 2);
        WorldMapBasementDungeon window = OpenWindow();
        window.Object.GetComponentsInChildren<PotionSlots>().Single().FillSlotsWithBestPotions();
        IWeb server = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new FailingWeb(server, requests => requests >= answeredRequests, eServerAPIType.RequestBasementDungeonEnemy));
        window.OnClick_BattleStart();
        play.StepUntil(() => ShownMessage == Messages.Error, seconds: 10f);
        play.Step(8f);    // until the party is back on the stage ladder
        Assert.Equal((true, 2), (Data.userData.CanEnterBasementDungeon(), StorageManager.Instance.GetItemCount(potion)));
        Assert.False(window.IsBusy);
        Assert.Equal(answeredRequests == 0, WindowManager.Instance.IsAnyWindowOpen());
        Assert.NotEqual(eGameType.BasementDungeon, Game.GetCurrentGameType());
    }

    /// <summary>Some saves contain no heroes that can fight. The game then asks for somebody else, but not forever.</summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void Opponents_without_heroes_are_skipped(int emptyParties, bool isFound)
    {
        const eServerAPIType search = eServerAPIType.RequestBasementDungeonEnemy;
        using var play = new ShellPlay();
        string answerWithHeroes = CreateAnswer();
        foreach (Hero hero in Data.userData.heroData.GetHeroList())
        {
            hero.purchased = false;
            hero.allPosition = eUnitPosition.None;
        }
        string answerWithoutHeroes = CreateAnswer();

        List<UserData?> results = [];
        BasementOpponentSearch.Start(floor: 1, results.Add);
        for (int i = 0; i < emptyParties; i++)
            play.Server.Answer(search, answerWithoutHeroes);
        if (isFound)
            play.Server.Answer(search, answerWithHeroes);
        Assert.Equal(isFound, Assert.Single(results) is not null);
        Assert.Equal(3, play.Server.CountRequests(search));

        static string CreateAnswer() =>
            Json.Write(new SearchPvPResultClass { opponent = Json.Read<SaveDataClass>(new SaveData().ToJson()) }).ToZip();
    }

    /// <summary>In two of three cases the player can enter again today.</summary>
    [Theory]
    //          randomValue  canEnterAgain
    [InlineData(0.3f,        false)]
    [InlineData(0.4f,        true)]
    [InlineData(0.9f,        true)]
    public void If_no_opponent_is_found_after_a_victory_the_run_is_sometimes_used_up(float randomValue, bool canEnterAgain)
    {
        using Headless play = Veteran.Start(stage: 3000, strength: 1000);
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        OpenWindow().OnClick_BattleStart();
        play.StepUntil(IsFighting, seconds: 12f);
        KillAllEnemies();
        server.SetFault(eServerAPIType.RequestBasementDungeonEnemy, eAnswerFault.Refused);
        play.StepUntil(() => server.RequestCount > 0, seconds: 12f);
        play.World.Random.QueueValues(randomValue);
        play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 5f);
        Assert.Equal((1, canEnterAgain), (Boxes.Count, Data.userData.CanEnterBasementDungeon()));
    }
}
