namespace Vellicor.Game.Tests;

/// <summary>
/// A simulated player who returns day after day: claims the mails, does what a <see cref="Newcomer"/> does, dismantles items when the bag is full,
/// and begins the stage ladder again (a rebirth) when the party is stuck. After each return, the loaded data are compared with the last save.
/// </summary>
sealed class DailyPlayer : IDisposable
{
    /// <summary>The longest time in seconds for each step of the game's start.</summary>
    const float MaxStartTime = 20f;

    /// <summary>Seconds without a new stage after which the party counts as stuck.</summary>
    const double TimeUntilStuck = 600.0;

    /// <summary>Seconds between two actions of a player who has completed the beginner's missions.</summary>
    const float ActionInterval = 10f;

    /// <summary>Seconds between two calls of <see cref="UseFeatures"/>.</summary>
    const double FeatureInterval = 300.0;

    Headless game;

    /// <summary>The player's data in the last save of the previous visit. Empty before the first return.</summary>
    string[] savedState = [];

    int lastClearedStage;

    /// <summary>
    /// Seconds of the running game at which the party reached <see cref="lastClearedStage"/>. Each start counts from 0 again, so the value is negative when
    /// that was before the start.
    /// </summary>
    double timeOfLastStage;

    public DailyPlayer(ulong seed)
    {
        game = Headless.NewGame(seed);
        StartGame();
    }

    /// <summary>Creates a player who continues a game that is running already.</summary>
    public DailyPlayer(Headless game) => this.game = game;

    /// <summary>How often the player has begun the stage ladder again.</summary>
    public int Rebirths { get; private set; }

    /// <summary>What the player does every five minutes besides the usual actions. Null for a player who only does these.</summary>
    public Action<Headless>? UseFeatures { get; init; }

    public void Play(float minutes)
    {
        DateTime endTime = Util.GetNowDateTime().AddMinutes(minutes);
        ClaimMails();
        double nextFeatureTime = 0.0;
        var newcomer = new Newcomer(game);
        while (Util.GetNowDateTime() < endTime)
        {
            if (UseFeatures is not null && game.World.ElapsedTime.TotalSeconds > nextFeatureTime)
            {
                UseFeatures(game);
                ClaimMails();
                nextFeatureTime = game.World.ElapsedTime.TotalSeconds + FeatureInterval;
            }
            else if (InventoryManager.Instance.IsFull())
                MakeRoomInBag();
            else if (IsStuck())
                Rebirth();
            else if (UseFeatures is not null && MissionManager.Instance.AreAllMissionsDone())
                game.Step(ActionInterval);
            newcomer.DoNextStep();
        }
    }

    /// <summary>Lets the game run without the player, and checks that its clock is still right.</summary>
    public void LetGameRun(float hours)
    {
        DateTime expectedTime = Util.GetNowDateTime().AddHours(hours);
        game.Step(hours * 3600f);
        Assert.InRange((Util.GetNowDateTime() - expectedTime).TotalSeconds, -1.0, 1.0);
    }

    /// <summary>Closes the game and starts it again some hours later. The loaded data must be equal to the last save.</summary>
    public void CloseAndReturn(float hours)
    {
        var saveObserver = new SaveObserver(game.World.GetService<IWeb>());
        game.World.SetService<IWeb>(saveObserver);
        game.CloseWindow();
        savedState = saveObserver.LastSave;
        timeOfLastStage -= game.World.ElapsedTime.TotalSeconds;
        game = game.StartAgain(hours);
        StartGame();
    }

    /// <summary>Saves the player under a name, so that other tests can continue the game.</summary>
    public SavedPlayer Save(string name) => game.SavePlayer(name);

    public void Dispose() => game.Dispose();

    void StartGame()
    {
        game.StepUntil(StartManager.Instance.CanGoBackToMainServers, MaxStartTime);
        StartManager.Instance.OnClick_TouchToStart();
        game.StepUntil(() => DataManager.Instance.userData?.loadingState is eLoadingDataResult.Done, MaxStartTime);
        if (savedState.Length > 0)
            Assert.Equal(savedState, SaveObserver.CurrentState);
        game.StepUntil(() => GameManager.HasFirstBattleBegun, MaxStartTime);
    }

    void ClaimMails() => UseWindow<MailBox>(eWindowType.MailBox, mailBox => mailBox.OnClick_TakeAll());

    /// <summary>Dismantles items of low quality, and then claims the items that were mailed because the bag was full.</summary>
    void MakeRoomInBag()
    {
        ChooseKindsToDismantle(FilterKinds.AllButMaterials);
        bool wearsOnlyGoodItems = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse)
            .TrueForAll(hero => hero.GetWornItems().OfType<ItemInfo>().All(item => item.itemQuality >= eItemQuality.A));
        ChooseGradesToDismantle(wearsOnlyGoodItems ? [eItemQuality.C, eItemQuality.B, eItemQuality.A] : [eItemQuality.C, eItemQuality.B]);
        UseWindow<BagDismantling>(eWindowType.BagDismantling, window =>
        {
            window.OnClick_Dismantle();
            // The game asks when a hero should wear one of the items.
            if (WindowManager.Instance.IsTopWindow(eWindowType.SimpleConfirm))
                WindowManager.Instance.OnClick_Confirm();
        });
        ClaimMails();
    }

    /// <summary>
    /// Whether the party hasn't cleared a new stage for a while and the player can begin the ladder again. A player who uses all features never does so:
    /// the short visits would need weeks to reach the same stage again, and each night brings two fifths of a rebirth's points anyway.
    /// </summary>
    bool IsStuck()
    {
        double currentTime = game.World.ElapsedTime.TotalSeconds;
        int clearedStage = DataManager.Instance.userData.GetHighestStageSinceRebirth(eStageMode.Forest);
        if (clearedStage != lastClearedStage)
        {
            lastClearedStage = clearedStage;
            timeOfLastStage = currentTime;
        }
        return UseFeatures is null && currentTime > timeOfLastStage + TimeUntilStuck && DataManager.Instance.userData.CanRebirth();
    }

    /// <summary>Begins the stage ladder again. The player gets rebirth points for it.</summary>
    public void Rebirth()
    {
        UseWindow<RebirthConfirm>(eWindowType.RebirthConfirm, window => window.OnClick_Rebirth());
        Rebirths++;
    }

    void UseWindow<T>(eWindowType windowType, Action<T> use) where T : Component
    {
        CloseWindows();
        WindowManager.Instance.Show(null, windowType);
        game.Step(1f);
        use(Window.GetRequiredComponent<T>());
        CloseWindows();
    }
}
