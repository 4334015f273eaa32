using static Vellicor.Game.Tests.DungeonScenes;

namespace Vellicor.Game.Tests;

/// <summary>Runs through the dungeon with five floors, on each of which another player's heroes wait. It can be entered once a day.</summary>
public sealed class BasementDungeonTests : IDisposable
{
    const int Floors = 5;

    const string SearchingOpponent = "다음 상대를 찾고 있습니다.";
    const string FightIsPossible = "지하 던전 전투가 가능합니다.";
    const string NumberOfHeroes = "현재 배치된 영웅 수";

    Headless? play;
    FaultyServer? server;

    static GameManager Game => GameManager.Instance;
    static UserData Player => DataManager.Instance.userData;
    static int Boxes => Player.materialStorageData.GetBoxesFromNewest().Count;

    public void Dispose() => play?.Dispose();

    /// <summary>On the first floor, the fight only begins when the opponent for the second one is known.</summary>
    [Theory]
    //          while                       the player
    [InlineData("the screen gets dark",     "closes the game")]
    [InlineData("the first floor appears",  "gives up")]
    [InlineData("the game seeks opponents", "gives up")]
    [InlineData("the game seeks opponents", "closes the game")]
    public void Who_leaves_the_basement_dungeon_before_the_first_fight_can_enter_again_today(string moment, string deed)
    {
        StartGame();
        EnterAndWaitUntil(moment);

        if (deed == "closes the game")
            play!.CloseWindow();
        else
        {
            GiveUp();
            Wait(seconds: 1f);
        }
        play = play!.StartAgainAtOnce();

        Assert.True(Player.CanEnterBasementDungeon());
    }

    /// <summary>Who could enter again would look at one opponent after another until he finds a weak one.</summary>
    [Fact]
    public void Who_leaves_the_basement_dungeon_after_the_first_fight_has_begun_cannot_enter_again_today()
    {
        StartGame();
        BeginFirstFight();

        GiveUp();

        Assert.False(Player.CanEnterBasementDungeon());
    }

    [Fact]
    public void In_the_basement_dungeon_a_button_shows_the_profile_of_the_opponent()
    {
        StartGame();
        BeginFirstFight();

        Touch(FloorRunDisplay.Instance.Object.GetComponentsInChildren<KitButton>().Single());

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
        Assert.Contains(DataManager.Instance.otherUserData!.GetNickName(), WindowText);
    }

    [Fact]
    public void The_opponents_in_the_basement_dungeon_begin_with_full_health()
    {
        StartGame();
        EnterBasement();

        WaitForFight(eGameType.BasementDungeon);
        Wait(seconds: 0.1f);

        Assert.All(UnitManager.Instance.GetEnemyList(), enemy => Assert.True(enemy.IsMaxHp()));
    }

    [Fact]
    public void While_the_basement_dungeon_is_open_its_window_says_so_and_has_a_button_to_start()
    {
        StartGame();

        OpenWindow(eWindowType.WorldMapBasementDungeon);

        Assert.Contains(Locale.Text(FightIsPossible), WindowText);
        Assert.True(Window.FindButton(Captions.StartBattle).IsEnabled);
        Assert.False(FindTimeUntilOpen().Object.IsActive);
    }

    /// <summary>The bar is full at midnight, and empty when the dungeon opens at the next one.</summary>
    [Fact]
    public void After_todays_run_the_window_of_the_basement_dungeon_shows_how_much_of_the_day_is_left_in_place_of_the_button()
    {
        StartGame();
        OpenWindow(eWindowType.WorldMapBasementDungeon);
        TimeManager.serverTime = TimeManager.serverTime.Date.AddHours(18);

        Player.userSaveData.dailyBasementDungeonDate = Util.GetStartOfDay(1);    // closed until the next midnight
        Wait(seconds: 3f);

        Assert.DoesNotContain(Locale.Text(FightIsPossible), WindowText);
        Assert.DoesNotContain(Locale.Text(Captions.StartBattle), Window.GetVisibleTexts());
        Assert.True(FindTimeUntilOpen().Object.IsActive);
        Assert.Equal(0.25, FindTimeUntilOpen().Value, tolerance: 0.01);
    }

    /// <summary>The player has touched another tab, for example.</summary>
    [Fact]
    public void If_the_window_is_closed_while_the_game_seeks_an_opponent_the_next_one_can_start_anew()
    {
        StartGame();
        OpenWindow(eWindowType.WorldMapBasementDungeon).GetRequiredComponent<WorldMapBasementDungeon>().OnClick_BattleStart();
        bool isLoading = LoadingManager.Instance.Object.IsActive;

        CloseWindows();
        OpenWindow(eWindowType.WorldMapBasementDungeon);

        Assert.True(isLoading);
        Assert.False(Window.GetRequiredComponent<WorldMapBasementDungeon>().IsBusy);
        Assert.False(Window.FindButton(Captions.StartBattle).IsLocked);
    }

    /// <summary>The dungeon needs at least five heroes. With nine, "9/5" would look as if there were too many.</summary>
    [Fact]
    public void The_window_of_the_basement_dungeon_shows_the_number_of_heroes_without_the_needed_number()
    {
        StartGame();

        OpenWindow(eWindowType.WorldMapBasementDungeon);

        Assert.Contains($"* {Phrase.NameAndValue(Locale.Text(NumberOfHeroes), "9")}", Window.GetVisibleTexts());
    }

    /// <summary>A run brings up to four boxes.</summary>
    [Theory]
    //          freeBoxes  isWarned
    [InlineData(4,         false)]
    [InlineData(3,         true)]
    [InlineData(0,         true)]
    public void Before_the_basement_dungeon_the_player_is_warned_if_the_storage_has_too_little_room_and_can_start_anyway(int freeBoxes, bool isWarned)
    {
        StartGame();
        FillStorage(freeBoxes);

        EnterBasement();
        bool isAsked = ShownWindow == eWindowType.SimpleConfirm;
        if (isAsked)
            Touch(Captions.OK);

        Assert.Equal(isWarned, isAsked);
        WaitForFight(eGameType.BasementDungeon);
    }

    [Fact]
    public void Each_floor_of_the_basement_dungeon_but_the_last_gives_a_box_as_soon_as_it_is_cleared()
    {
        StartGame();
        EnterBasement();

        int[] boxesAfterFloors = OnEachFloor(whenCleared: () => Boxes);

        Assert.Equal([1, 2, 3, 4, 4], boxesAfterFloors);
    }

    [Fact]
    public void On_each_floor_of_the_basement_dungeon_the_opponents_heroes_are_weakened_less()
    {
        StartGame();
        EnterBasement();

        string[] changesOfStats = OnEachFloor(atStart: () => BattleHints.Instance.Object.GetVisibleTexts().Single(text => text.StartsWith('-')));

        Assert.Equal(["-70%", "-65%", "-60%", "-55%", "-50%"], changesOfStats);
    }

    [Fact]
    public void On_each_floor_of_the_basement_dungeon_the_player_has_another_opponent_and_sees_his_name()
    {
        StartGame();
        EnterBasement();

        var opponents = OnEachFloor(atStart: () =>
            (Name: DataManager.Instance.otherUserData!.GetNickName(), ShownText: FloorRunDisplay.Instance.Object.Read()));

        Assert.Equal(Floors, opponents.DistinctBy(opponent => opponent.Name).Count());
        Assert.All(opponents, opponent => Assert.Contains(opponent.Name, opponent.ShownText));
    }

    [Fact]
    public void A_counter_shows_how_many_boxes_the_basement_dungeon_has_brought_so_far()
    {
        StartGame();
        EnterBasement();

        string[] shownBoxes = OnEachFloor(floors: 2, atStart: () => FloorRunDisplay.Instance.Object.GetVisibleTexts().First());

        Assert.Equal(["0", "1"], shownBoxes);
    }

    [Fact]
    public void On_each_floor_of_the_basement_dungeon_three_heroes_of_the_player_fight()
    {
        StartGame();
        EnterBasement();

        int[] heroes = OnEachFloor(floors: 2, atStart: () => UnitManager.Instance.CountUnitsOnField(eUnitTeam.Ally));

        Assert.Equal([3, 3], heroes);
    }

    [Fact]
    public void On_each_floor_of_the_basement_dungeon_the_skill_buttons_belong_to_a_hero_who_fights_there()
    {
        StartGame();
        EnterBasement();

        Unit?[] unitsOfHeroWithButtons = OnEachFloor(floors: 2, atStart: () =>
        {
            Wait(seconds: 0.1f);
            return UnitManager.Instance.GetUnitOf(HeroSkillUI.Instance.Hero!);
        });

        Assert.All(unitsOfHeroWithButtons, Assert.NotNull);
    }

    [Fact]
    public void The_result_of_the_basement_dungeon_shows_all_that_its_boxes_contain()
    {
        StartGame();
        EnterBasement();

        ClearFloors(2);
        GiveUp();
        WaitForResult();

        long storedAmount = Player.materialStorageData.GetBoxesFromNewest().Sum(box => box.assets!.Sum(asset => asset.amount));
        IEnumerable<RewardCell> shownRewards = BattleResult.GetComponentsInChildren<RewardCell>().Where(cell => cell.Object.IsActive);
        Assert.Equal(storedAmount, shownRewards.Sum(cell => cell.GetAsset().amount));
    }

    [Fact]
    public void When_the_player_comes_back_after_the_basement_dungeon_he_has_its_box_and_it_is_closed_for_today()
    {
        StartGame();
        EnterBasement();
        ClearFloors(1);
        Wait(seconds: 0.5f);    // The game saves the box.

        play = play!.StartAgainAtOnce();

        Assert.Equal(1, Boxes);
        Assert.False(Player.CanEnterBasementDungeon());
    }

    [Fact]
    public void A_message_says_that_the_game_seeks_the_next_opponent_only_if_that_takes_long()
    {
        StartGame();
        BeginFirstFight();
        bool isShownAfterQuickSearch = HasMessageAppeared(SearchingOpponent);

        server!.SetFault(eServerAPIType.RequestBasementDungeonEnemy, eAnswerFault.Late);
        DefeatAllEnemies();
        Wait(seconds: 12f);

        Assert.False(isShownAfterQuickSearch);
        Assert.True(HasMessageAppeared(SearchingOpponent));
    }

    /// <summary>All units deal more damage after forty seconds of a fight. The search for the next opponent can take as long, and nobody fights meanwhile.</summary>
    [Fact]
    public void The_search_for_the_next_opponent_does_not_count_as_battle_time()
    {
        StartGame();
        EnterAndWaitUntil("the screen gets dark");
        server!.SetFault(eServerAPIType.RequestBasementDungeonEnemy, eAnswerFault.Late);

        Wait(seconds: 30f);
        server.DeliverLateAnswers();
        Wait(seconds: 1f);

        Assert.True(IsFighting(eGameType.BasementDungeon));
        float secondsOfFight = Game.GetBattleTime() / Game.GetGameSpeed();
        Assert.InRange(secondsOfFight, 0f, 2f);
    }

    /// <summary>The game seeks the first opponent before the start, and the second one when the heroes stand on the first floor.</summary>
    [Theory]
    //          lost while the game seeks the  window afterwards
    [InlineData("first opponent",              eWindowType.WorldMapBasementDungeon)]
    [InlineData("second opponent",             eWindowType.None)]
    public void A_connection_that_is_lost_before_the_first_fight_in_the_basement_dungeon_costs_neither_the_run_nor_a_potion(string soughtMeanwhile,
        eWindowType windowAfterwards)
    {
        StartGame();
        OwnPotions(2);
        SceneObject window = OpenWindow(eWindowType.WorldMapBasementDungeon);
        Touch(Captions.SelectAutomatically);

        LoseConnectionWhileSeeking(soughtMeanwhile);
        Touch(Captions.StartBattle);
        WaitUntil(() => ShownMessage == Locale.Text(Messages.Error), seconds: 10f);
        Wait(seconds: 8f);

        Assert.True(IsOnStageLadder);
        Assert.True(Player.CanEnterBasementDungeon());
        Assert.Equal(2, CountPotions());
        Assert.Equal(windowAfterwards, ShownWindow);
        Assert.False(window.GetRequiredComponent<WorldMapBasementDungeon>().IsBusy);    // The player can start again.
    }

    /// <summary>Some saves contain no heroes that can fight. The game asks three times, but not forever.</summary>
    [Theory]
    //          without heroes  isFound
    [InlineData(2,              true)]
    [InlineData(3,              false)]
    public void If_an_opponent_has_no_heroes_the_game_asks_for_somebody_else(int opponentsWithoutHeroes, bool isFound)
    {
        const eServerAPIType search = eServerAPIType.RequestBasementDungeonEnemy;
        using var shellPlay = new ShellPlay();
        SearchPvPResultClass opponentWithHeroes = CopyPlayerAsOpponent();
        TakeHeroesAway();
        SearchPvPResultClass opponentWithoutHeroes = CopyPlayerAsOpponent();

        List<UserData?> results = [];
        BasementOpponentSearch.Start(floor: 1, results.Add);
        for (int i = 0; i < opponentsWithoutHeroes; i++)
            shellPlay.Server.Answer(search, opponentWithoutHeroes);
        if (isFound)
            shellPlay.Server.Answer(search, opponentWithHeroes);

        UserData? opponent = Assert.Single(results);
        Assert.Equal(isFound, opponent is not null);
        Assert.Equal(3, shellPlay.Server.CountRequests(search));
    }

    /// <summary>In one of three cases, the player can't enter again today. Otherwise he could cut the connection whenever an opponent is too strong.</summary>
    [Theory]
    //          randomValue  canEnterAgain
    [InlineData(0.3f,        false)]
    [InlineData(0.4f,        true)]
    [InlineData(0.9f,        true)]
    public void If_no_opponent_is_found_after_a_victory_in_the_basement_dungeon_the_run_is_sometimes_used_up(float randomValue, bool canEnterAgain)
    {
        StartGame();
        BeginFirstFight();
        server!.SetFault(eServerAPIType.RequestBasementDungeonEnemy, eAnswerFault.Refused);

        DefeatAllEnemies();
        WaitUntil(() => server.RequestCount > 0, seconds: 12f);
        play!.World.Random.QueueValues(randomValue);
        WaitForResult(seconds: 5f);

        Assert.Equal(1, Boxes);
        Assert.Equal(canEnterAgain, Player.CanEnterBasementDungeon());
    }

    /// <summary>Starts a game whose server can fail to send opponents.</summary>
    void StartGame()
    {
        play = Veteran.Start(stage: 3000, strength: 1000);
        server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
    }

    static void EnterBasement()
    {
        OpenWindow(eWindowType.WorldMapBasementDungeon);
        Touch(Captions.StartBattle);
    }

    static void BeginFirstFight()
    {
        EnterBasement();
        WaitForFight(eGameType.BasementDungeon);
        Wait(seconds: 1f);    // The opponent for the second floor is found.
    }

    /// <summary>Enters the dungeon, and lets the server send no opponent for the second floor.</summary>
    void EnterAndWaitUntil(string moment)
    {
        EnterBasement();
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.BasementDungeon, seconds: 3f);
        server!.SetFault(eServerAPIType.RequestBasementDungeonEnemy, eAnswerFault.Never);
        Wait(seconds: moment switch
        {
            "the screen gets dark" => 0.1f,
            "the first floor appears" => 1.2f,
            "the game seeks opponents" => 6f,
            _ => throw new ArgumentException(moment),
        });
        bool isFirstFloorShown = moment != "the screen gets dark";
        Assert.Equal(isFirstFloorShown, Game.IsBattleModeRunning);
    }

    /// <summary>Clears the first floors or all of them, and returns what could be seen on each of them when its fight began, or when it was cleared.</summary>
    static T[] OnEachFloor<T>(Func<T>? atStart = null, Func<T>? whenCleared = null, int floors = Floors)
    {
        List<T> results = [];
        for (int floor = 1; floor <= floors; floor++)
        {
            WaitUntil(() => Game.GetCurrentStage() == floor && IsFighting(eGameType.BasementDungeon), seconds: 12f);
            Game.SetGameSpeed(5f);    // so that the next floor follows sooner
            if (atStart is not null)
                results.Add(atStart());
            DefeatAllEnemies();
            WaitUntil(Game.IsBattleOver, seconds: 3f);
            if (whenCleared is not null)
                results.Add(whenCleared());
        }
        return [.. results];
    }

    static void ClearFloors(int floors) => OnEachFloor(floors: floors, atStart: () => 0);

    static ProgressBar FindTimeUntilOpen() => Window.GetComponentsInChildren<ProgressBar>().Single();

    static void FillStorage(int freeBoxes)
    {
        while (Player.materialStorageData.FreeBoxCount > freeBoxes)
            Player.materialStorageData.TryAddRewardForFloor(floor: 1, amountFactor: 1);
    }

    /// <summary>Whether a short message is shown, or was the last one.</summary>
    static bool HasMessageAppeared(string text) => Toast.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Locale.Text(text));

    void LoseConnectionWhileSeeking(string opponent)
    {
        int answeredRequests = opponent == "first opponent" ? 0 : 1;
        play!.World.SetService<IWeb>(new FailingWeb(server!, requests => requests >= answeredRequests, eServerAPIType.RequestBasementDungeonEnemy));
    }

    static void TakeHeroesAway()
    {
        foreach (Hero hero in Player.heroData.GetHeroList())
        {
            hero.purchased = false;
            hero.allPosition = eUnitPosition.None;
        }
    }

    /// <summary>What the server sends if it has chosen a player with the same heroes as this one.</summary>
    static SearchPvPResultClass CopyPlayerAsOpponent() => new() { opponent = Json.Read<SaveDataClass>(new SaveData().ToJson()) };
}
