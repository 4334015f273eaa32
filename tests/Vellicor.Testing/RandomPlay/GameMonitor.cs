using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>Checks the rules that must hold at every moment of a game, and that the next start loads what was saved.</summary>
sealed class GameMonitor
{
    /// <summary>The longest time that a save can take: a lost answer is noticed after half a minute, and then the save is repeated.</summary>
    static readonly TimeSpan maxSaveTime = TimeSpan.FromSeconds(45.0);

    readonly World world;
    readonly SaveObserver saveObserver;

    /// <summary>The last saved state of each player, by main server and player number.</summary>
    readonly Dictionary<(int MainServer, int UserNo), string[]> savedStates;

    readonly List<OpenQuestion> questions = [];
    int questionCount;
    TicketCheck? ticketCheck;

    /// <summary>
    /// Whether an answer of the server was lost. Then the server may have taken a ticket without the game knowing it. The player gets the battle for it
    /// with the next attempt.
    /// </summary>
    bool isServerInDoubt;

    /// <summary>How long the server has been reachable, and the player hasn't been asked about a failed save.</summary>
    TimeSpan timeWithoutProblems;

    TimeSpan lastCheckTime;

    public GameMonitor(World world) : this(world, savedStates: []) { }

    GameMonitor(World world, Dictionary<(int, int), string[]> savedStates)
    {
        this.world = world;
        this.savedStates = savedStates;
        saveObserver = new SaveObserver(world.GetService<IWeb>());
        Server = new UnreliableServer(world, saveObserver);
        world.SetService<IWeb>(Server);
    }

    public UnreliableServer Server { get; }

    /// <summary>Whether the player's data has been loaded.</summary>
    public bool HasPlayer { get; private set; }

    static (int, int) CurrentPlayer => (DataManager.GetMainServer(), DataManager.GetUserNo());

    /// <summary>Creates the monitor for the next start of the game. It knows all saved states, and the server answers as before.</summary>
    public GameMonitor CreateNext(World world) => new(world, savedStates) { Server = { State = Server.State } };

    /// <summary>Remembers the last save of the current player. It must be called before the world is disposed.</summary>
    public void RememberSave()
    {
        if (saveObserver.LastSave.Length > 0)
            savedStates[CurrentPlayer] = saveObserver.LastSave;
    }

    public void AskQuestion() => questions.Add(new OpenQuestion(++questionCount));

    public void Check()
    {
        questions.RemoveAll(question => !question.Check());
        if (!HasPlayer && DataManager.Instance.userData?.loadingState is eLoadingDataResult.Done)
        {
            HasPlayer = true;
            CompareWithLastSave();
        }
        isServerInDoubt |= Server.State is eServerState.AnswersLost or eServerState.ConnectionCut;
        CheckSaves();
        if (!GameManager.HasFirstBattleBegun)
            return;

        ticketCheck ??= new TicketCheck();
        ticketCheck.Check(isServerInDoubt);
        CheckScreen();
    }

    static void CheckScreen()
    {
        bool mustShowDamageMeter = GameManager.Instance is { IsBattleModeRunning: true, Kind.Meter: not eMeter.None };
        if (mustShowDamageMeter && MainMenu.Instance.GetCurrentMenu() != eMainMenu.Hero)
            throw new GameFaultException($"Another tab than the one with the damage meter is open in a battle: {MainMenu.Instance.GetCurrentMenu()}.");

        bool canPause = GameManager.Instance.Kind.Has(eBattleTrait.Boosters);
        if (UIManager.Instance.IsPaused() && !canPause)
            throw new GameFaultException("The player has paused the game, but this battle has no button that continues it.");

        if (HeroEquipmentUI.Instance.IsShown() && !GameManager.Instance.IsPause())
            throw new GameFaultException("The battle goes on behind the heroes' equipment.");
    }

    /// <summary>Fails when the game says that it couldn't be saved, although the server was reachable for long enough.</summary>
    void CheckSaves()
    {
        bool hasSaveFailed = SceneSearch.IsQuestionOpen("게임을 저장하지 못했습니다.\r\n저장하지 않고 종료할까요?");
        TimeSpan elapsedTime = world.ElapsedTime - lastCheckTime;
        lastCheckTime = world.ElapsedTime;
        // A longer time means that the computer was asleep. Nothing is saved then.
        if (elapsedTime < maxSaveTime)
            timeWithoutProblems += elapsedTime;

        bool isServerReachable = Server.State is eServerState.Normal or eServerState.Slow;
        if (!isServerReachable || hasSaveFailed && timeWithoutProblems <= maxSaveTime)
            timeWithoutProblems = TimeSpan.Zero;
        else if (hasSaveFailed)
            throw new GameFaultException("The game says that it couldn't be saved, but the server was reachable.");
    }

    void CompareWithLastSave()
    {
        if (!savedStates.TryGetValue(CurrentPlayer, out string[]? savedState))
            return;
        foreach (var (savedPart, loadedPart) in savedState.Zip(SaveObserver.CurrentState))
        {
            if (savedPart != loadedPart)
                throw new GameFaultException($"What was saved is loaded as something else: {DescribeDifference(savedPart, loadedPart)}");
        }
    }

    /// <summary>Shows the first difference of two texts, with some letters before and after it.</summary>
    static string DescribeDifference(string savedText, string loadedText)
    {
        const int contextLength = 60;
        int firstDifference = savedText.Zip(loadedText).TakeWhile(letters => letters.First == letters.Second).Count();
        int start = Math.Max(0, firstDifference - contextLength);
        int end = firstDifference + contextLength;
        return $"…{savedText[start..Math.Min(savedText.Length, end)]}… is now …{loadedText[start..Math.Min(loadedText.Length, end)]}…";
    }
}
