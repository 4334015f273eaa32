namespace Vellicor.Game.Tests;

/// <summary>What the player does in the tests of the islands' seasons.</summary>
public partial class IslandSeasonTests
{
    const string Shield = "쉴드", FreeShield = "무료 쉴드 12시간";

    /// <summary>The game asks for news every six seconds. They contain the number of tickets, and whether the island was lost.</summary>
    const float SecondsUntilNews = 7f;

    /// <summary>Midnight after the first Sunday of the game.</summary>
    static readonly DateTime SeasonEnd = new(2026, 1, 12);

    /// <summary>Starts the game with a strong party, and waits until the server has sent the day's tickets.</summary>
    static Headless StartWithTickets()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        WaitUntil(() => BattleTickets > 0, SecondsUntilNews);
        return play;
    }

    /// <summary>Starts the game for a player who takes part in the season and has tickets for battles.</summary>
    /// <param name="ownIsland">The level of the island that he has just won from its monsters, or 0 for none.</param>
    static Headless StartInSeason(int ownIsland = 0)
    {
        Headless play = StartWithTickets();
        JoinSeason();
        Assert.True(User.IsParticipantIslandNow());
        if (ownIsland > 0)
            WinAgainstMonsters(ownIsland);
        return play;
    }

    /// <summary>Starts the game with a strong party shortly before the season ends.</summary>
    static Headless StartBeforeSeasonEnd(int minutes)
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        return Restart(play, GetHoursUntil(SeasonEnd.AddMinutes(-minutes)));
    }

    /// <summary>Starts the game for a player who has an island, and waits until others have taken it.</summary>
    static Headless LoseIsland()
    {
        Headless play = StartInSeason(ownIsland: 2);

        // Strong heroes would hold the island for the whole week.
        foreach (Hero hero in User.heroData.GetAllocatedHeroList(Formation.Island))
            hero.reinforceLevel = 0;
        while (OwnIsland is not null)
            play = Restart(play, hoursLater: 13f);
        return play;
    }

    static void WaitFor(DateTime time) => WaitUntil(() => Now >= time, seconds: 300f);

    static void WaitForNextSeason()
    {
        int season = User.islandData.GetCurrentSeason();
        WaitUntil(() => User.islandData.GetCurrentSeason() != season, seconds: 900f);
        CloseWindows();
    }

    /// <summary>Closes the game and starts it again. Windows that open by themselves afterwards are closed.</summary>
    static Headless Restart(Headless play, float hoursLater)
    {
        play.CloseWindow();
        return KillAndRestart(play, hoursLater);
    }

    /// <summary>Ends the game without a save, and starts it again.</summary>
    static Headless KillAndRestart(Headless play, float hoursLater)
    {
        play = play.StartAgain(hoursLater);
        play.TouchToStart();
        Wait(SecondsUntilNews);
        CloseWindows();
        Wait(seconds: 1f);     // the window with the day's gift opens after the one with the rewards of the absence
        CloseWindows();
        return play;
    }

    static float GetHoursUntil(DateTime time) => (float)(time - Now).TotalHours;

    static T GetWindow<T>() where T : Component => Window.GetRequiredComponent<T>();

    /// <summary>Joins the season. If the island team is empty, it gets four strong heroes first.</summary>
    static void JoinSeason()
    {
        if (User.heroData.GetAllocatedHeroList(Formation.Island).Count == 0)
        {
            IEnumerable<Hero> newHeroes = User.heroData.GetHeroList().Where(hero => !hero.purchased).Take(4);
            foreach (var (index, hero) in newHeroes.Index())
            {
                hero.purchased = true;
                hero.reinforceLevel = 1000;
                hero.islandPosition = (eUnitPosition)(index + 1);
            }
        }

        // The server chooses opponents that fit the party in the last save.
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);
        WorldMapIsland.Instance.OnClick_JoinOrLeave();
        GetWindow<IslandBattleFormation>().OnClick_Apply();
        Wait(seconds: 1f);
    }

    static void LeaveSeason()
    {
        WorldMapIsland.Instance.AskToLeaveSeason();
        GetWindow<NeedIslandParticipantTicket>().OnClick_Leave();
        Wait(seconds: 1f);
    }

    /// <returns>The message about the victory.</returns>
    static string WinAgainstMonsters(int islandLevel)
    {
        StartBattleWithMonsters(islandLevel);
        return WinBattle();
    }

    static void StartBattleWithMonsters(int islandLevel)
    {
        WorldMapIsland.Instance.OnClick_Island(islandLevel);
        Wait(seconds: 1f);
        GetWindow<WorldMapIslandInformation>().OnClick_FightWithMonster();
    }

    /// <summary>Starts a battle against the first player on an island who has no shield.</summary>
    static void StartBattleWithPlayer(int islandLevel)
    {
        WorldMapIsland.Instance.OnClick_Island(islandLevel);
        Wait(seconds: 1f);
        SceneObject window = Window;
        window.GetComponentsInChildren<TabControl>().First().OpenTab(1);
        KitButton fightButton = window.GetComponentsInChildren<PersonRow>()
            .SelectMany(row => row.Object.GetComponentsInChildren<KitButton>())
            .First(button => button.Object.IsActive && button.HasCaption(Captions.Battle));
        fightButton.Object.GetRequiredComponent<Button>().Clicked!();

        // The game asks first if the player would lose a better island.
        if (ShownWindow == eWindowType.SimpleConfirm)
            WindowManager.Instance.OnClick_Confirm();
        WaitUntil(() => GameManager.Instance.Kind.Has(eBattleTrait.Island) && UnitManager.Instance.GetEnemyList().Count > 0, seconds: 12f);
    }

    /// <summary>Wins the battle and closes the message with the result. It opens after the return to the stage ladder, so that it doesn't delay this return.</summary>
    /// <returns>The text of the message.</returns>
    static string WinBattle()
    {
        KillEnemies();
        WaitUntil(() => ShownWindow == eWindowType.SimpleOK, seconds: 12f);
        Assert.Equal(eGameType.Stage, GameManager.Instance.GetCurrentGameType());
        Wait(seconds: 0.6f);
        string message = WindowText;
        Touch(Captions.OK);
        Assert.Equal(eWindowType.None, ShownWindow);
        Wait(seconds: 2f);
        return message;
    }

    /// <summary>Wins a battle on the island of level 2 while the victory can't be reported. The game asks whether to try again.</summary>
    static void WinBattleWithoutServer(Headless play)
    {
        BreakRequests(play, eServerAPIType.RequestIslandDomination);
        StartBattleWithMonsters(islandLevel: 2);
        KillEnemies();
        WaitUntil(() => ShownWindow == eWindowType.SimpleConfirm, seconds: 12f);
        Assert.Null(OwnIsland);
    }

    /// <summary>Closes the message about the new island, after which the party goes on with its stage.</summary>
    static void CloseResultAndReturnToStage()
    {
        WaitUntil(() => ShownWindow == eWindowType.SimpleOK, seconds: 12f);
        CloseWindows();
        WaitUntil(() => !GameManager.Instance.IsPause(), seconds: 3f);
    }

    static void AssertPlayerHasIslandUnlessSomebodyHasTakenIt()
    {
        bool wasTaken = User.islandData.GetMyIslandInfo().finishedDominationTime.Length > 0;
        Assert.Equal(!wasTaken, OwnIsland is not null);
    }

    /// <summary>Waits until the battle has begun, and kills the enemies until it is won.</summary>
    static void KillEnemies()
    {
        UnitManager units = UnitManager.Instance;
        WaitUntil(() => GameManager.Instance.Kind.Has(eBattleTrait.Island) && units.GetEnemyList().Count > 0 && units.HaveAllUnitsAppeared(), seconds: 12f);
        WaitUntil(() =>
        {
            // Some enemies are revived once, so they have to be killed again.
            foreach (Unit enemy in units.GetEnemyList().ToList())
                enemy.DieAtOnce();
            return GameManager.Instance.IsBattleOver();
        }, seconds: 12f);
        Assert.False(GameManager.Instance.IsBattleModeRunning);

        // After a battle against monsters, the field is empty. After one against a player, the winners stay behind the result.
        bool isAgainstMonsters = GameManager.Instance.GetCurrentGameType() == eGameType.ResourcesIslandVSCom;
        Assert.Equal(isAgainstMonsters, units.GetUnitList().Count == 0);
    }

    /// <summary>The end of the player's shield, as the server tells it to all who look at an island.</summary>
    static string ReadShieldAsOthers(Headless play, int island)
    {
        string request = new RequestIslandInfo { level = island, page = 1 }.ToJson();
        return play.Request<IslandDetailInfoClass>(eServerAPIType.GetIslandDetailInfo, request).userList![0].finishedShieldTime;
    }

    /// <summary>Checks that the storage, the island and the tickets are as the ledger calculates them.</summary>
    static void AssertStorageAndTicketsAreAsIn(IslandLedger ledger)
    {
        int newBoxes = ledger.CountNewBoxes(Now, GetAttacks());
        ledger.UpdateTickets(Now);
        Assert.True(newBoxes == BoxesInStorage, $"{Now}: There are {BoxesInStorage} boxes in place of {newBoxes}.");
        Assert.Equal(ledger.HasIsland, OwnIsland is not null);
        Assert.Equal(ledger.BattleTickets, BattleTickets);
        Assert.Equal(ledger.TicketsForLeaving, TicketsForLeaving);
        if (newBoxes > 0)
            Assert.All(User.islandStorageData.GetBoxesFromNewest(), box => Assert.Equal(ledger.GoldPerBox, GetGold(box)));
    }

    static long GetGold(IslandStorageInfoClass box) => box.assets!.Single(asset => asset.assetType == eAssetType.Gold).amount;

    /// <summary>Wins a place on an island if the player has none. Otherwise, he may leave the season, if he has a ticket for that.</summary>
    static void TakeIslandOrLeaveSeason(IslandLedger ledger, bool leavesSeason)
    {
        if (!User.IsParticipantIslandNow())
            JoinSeason();
        if (!ledger.HasIsland)
        {
            int islandLevel = ledger.VictoryCount % 4 + 1;
            WinAgainstMonsters(islandLevel);
            ledger.AddVictory(islandLevel, User.userSaveData.islandLastGetItemTime.ToDateTime());
        }
        else if (leavesSeason && ledger.TicketsForLeaving > 0)
        {
            LeaveSeason();
            ledger.AddCancellation();
        }
    }

    /// <summary>Takes everything out of the islands' storage, and checks that the player gets all its gold.</summary>
    static void EmptyStorage()
    {
        // The materials need room in the player's storage.
        foreach (ItemInfo item in StorageManager.Instance.GetItems().ToList())
            StorageManager.Instance.RemoveItem(item);
        long storedGold = User.islandStorageData.GetBoxesFromNewest().Sum(GetGold);
        long goldBefore = CountOwned(eAssetType.Gold);
        OpenWindow(eWindowType.IslandTempStorage);
        GetWindow<TempStorage>().OnClick_ClaimAll();
        CloseWindows();
        Assert.Equal(0, BoxesInStorage);
        Assert.Equal(storedGold, CountOwned(eAssetType.Gold) - goldBefore);
    }

    /// <summary>Gets the attacks on the place that the player holds or held last, from the first to the last.</summary>
    static List<(DateTime Time, bool IsLost)> GetAttacks()
    {
        var request = new AwaitedAnswer();
        WWWManager.Instance.CallServerAPI(request, eServerAPIType.IslandBattleLogList);
        WaitUntil(() => request.Data is not null, seconds: 2f);
        string takenText = User.islandData.GetMyIslandInfo().dominationTime ?? "";
        DateTime takenTime = takenText.Length > 0 ? takenText.ToDateTime() : DateTime.MaxValue;

        IslandBattleLogInfoClass[] log = ((IslandBattleLogDataClass)request.Data!).battleLogList!;
        return
        [
            .. log.Select(attack => (Time: attack.date!.ToDateTime(), IsLost: attack.result == eBattleResult.Lose))
                .Where(attack => attack.Time > takenTime)
                .OrderBy(attack => attack.Time),
        ];
    }

    /// <summary>Lets all requests of a kind fail before they reach the server.</summary>
    static void BreakRequests(Headless play, eServerAPIType apiType) =>
        play.World.SetService<IWeb>(new FailingWeb(play.World.GetService<IWeb>(), _ => true, apiType));

    /// <summary>Runs an action whose request reaches the server, while the server's answer doesn't reach the game.</summary>
    static FaultyServer LoseAnswer(Headless play, eServerAPIType apiType, Action sendRequest)
    {
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(apiType, eAnswerFault.WebPage);
        sendRequest();
        Wait(seconds: 2f);
        CloseWindows();
        Assert.Equal(1, server.RequestCount);
        return server;
    }

    sealed class AwaitedAnswer : iWWWResult
    {
        public object? Data { get; private set; }
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => Data = data;
    }
}
