namespace Vellicor.Game.Tests;

/// <summary>What the player does in the tests of the islands' seasons.</summary>
public partial class IslandSeasonTests
{
    /// <summary>Starts the game with a strong party, and waits until the server has sent the day's tickets.</summary>
    static Headless StartWithTickets()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play.StepUntil(() => FreeBattleTickets > 0, seconds: 70f);
        return play;
    }

    /// <summary>Midnight after the first Sunday of the game.</summary>
    static readonly DateTime SeasonEnd = new(2026, 1, 12);

    /// <summary>Starts the game with a strong party shortly before the season ends.</summary>
    static Headless StartBeforeSeasonEnd(int minutes)
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        return Restart(play, GetHoursUntil(SeasonEnd.AddMinutes(-minutes)));
    }

    static void WaitFor(DateTime time) => WaitUntil(() => Now >= time, seconds: 300f);

    /// <summary>Closes the game and starts it again. Windows that open by themselves afterwards are closed.</summary>
    static Headless Restart(Headless play, float hoursLater)
    {
        play.CloseWindow();
        play = play.StartAgain(hoursLater);
        play.TouchToStart();
        play.Step(61f);    // the server sends the number of tickets once a minute
        CloseWindows();
        play.Step(1f);     // the window with the day's gift opens after the one with the rewards of the absence
        CloseWindows();
        return play;
    }

    static float GetHoursUntil(DateTime time) => (float)(time - Now).TotalHours;

    static T GetWindow<T>() where T : Component => Window.GetRequiredComponent<T>();

    /// <summary>Joins the season. If the island team is empty, it gets four strong heroes first.</summary>
    static void JoinSeason(Headless play)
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
        play.Step(1f);
        WorldMapIsland.Instance.OnClick_JoinOrLeave();
        GetWindow<IslandBattleFormation>().OnClick_Apply();
        play.Step(1f);
    }

    static void LeaveSeason(Headless play)
    {
        WorldMapIsland.Instance.AskToLeaveSeason();
        GetWindow<NeedIslandParticipantTicket>().OnClick_Leave();
        play.Step(1f);
    }

    /// <returns>The message about the victory.</returns>
    static string WinAgainstMonsters(Headless play, int islandLevel)
    {
        StartBattleWithMonsters(play, islandLevel);
        return WinBattle(play);
    }

    static void StartBattleWithMonsters(Headless play, int islandLevel)
    {
        WorldMapIsland.Instance.OnClick_Island(islandLevel);
        play.Step(1f);
        GetWindow<WorldMapIslandInformation>().OnClick_FightWithMonster();
    }

    /// <summary>Starts a battle against the first player on an island who has no shield.</summary>
    static void StartBattleWithPlayer(Headless play, int islandLevel)
    {
        WorldMapIsland.Instance.OnClick_Island(islandLevel);
        play.Step(1f);
        SceneObject window = Window;
        window.GetComponentsInChildren<TabControl>().First().OpenTab(1);
        KitButton fightButton = window.GetComponentsInChildren<PersonRow>()
            .SelectMany(row => row.Object.GetComponentsInChildren<KitButton>())
            .First(button => button.Object.IsActive && button.HasCaption(Captions.Battle));
        fightButton.Object.GetRequiredComponent<Button>().Clicked!();

        // The game asks first if the player would lose a better island.
        if (Windows.IsTopWindow(eWindowType.SimpleConfirm))
            Windows.OnClick_Confirm();
        play.StepUntil(() => GameManager.Instance.Kind.Has(eBattleTrait.Island) && UnitManager.Instance.GetEnemyList().Count > 0, seconds: 12f);
    }

    /// <summary>Wins the battle and closes the message with the result. It opens after the return to the stage ladder, so that it doesn't delay this return.</summary>
    /// <returns>The text of the message.</returns>
    static string WinBattle(Headless play)
    {
        KillEnemies(play);
        play.StepUntil(() => Windows.IsTopWindow(eWindowType.SimpleOK), seconds: 12f);
        Assert.Equal(eGameType.Stage, GameManager.Instance.GetCurrentGameType());
        play.Step(0.6f);
        string message = PeoplePlay.WindowText;
        KitButton okButton = Window.GetComponentsInChildren<KitButton>().Single();
        play.World.PressOn(okButton.Object);
        play.World.Pointer.Release();
        Assert.False(Windows.IsAnyWindowOpen());
        play.Step(2f);
        return message;
    }

    /// <summary>Waits until the battle has begun, and kills the enemies until it is won.</summary>
    static void KillEnemies(Headless play)
    {
        UnitManager units = UnitManager.Instance;
        play.StepUntil(() => GameManager.Instance.Kind.Has(eBattleTrait.Island) && units.GetEnemyList().Count > 0 && units.HaveAllUnitsAppeared(), seconds: 12f);
        play.StepUntil(() =>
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

    /// <summary>Takes everything out of the islands' storage.</summary>
    /// <returns>The gold that was in it.</returns>
    static long EmptyStorage()
    {
        // The materials need room in the player's storage.
        foreach (ItemInfo item in StorageManager.Instance.GetItems().ToList())
            StorageManager.Instance.RemoveItem(item);
        long goldBefore = CountOwned(eAssetType.Gold);
        OpenWindow(eWindowType.IslandTempStorage);
        GetWindow<TempStorage>().OnClick_ClaimAll();
        CloseWindows();
        Assert.Equal(0, StoredEntries);
        return CountOwned(eAssetType.Gold) - goldBefore;
    }

    /// <summary>Gets the attacks on the place that the player holds or held last, from the first to the last.</summary>
    static List<(DateTime Time, bool IsLost)> GetAttacks(Headless play)
    {
        var request = new AwaitedAnswer();
        WWWManager.Instance.CallServerAPI(request, eServerAPIType.IslandBattleLogList);
        play.StepUntil(() => request.Data is not null, seconds: 2f);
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
        play.Step(2f);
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
