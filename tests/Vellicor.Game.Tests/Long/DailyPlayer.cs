using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>
/// Somebody who comes back day after day: takes the mails, does what <see cref="Newcomer"/> does, takes apart what fills the bag,
/// and begins the ladder anew when the party is stuck.
/// </summary>
sealed class DailyPlayer : IDisposable
{
    const float LongestStart = 20f;

    /// <summary>Played seconds without a new stage.</summary>
    const double Patience = 600.0;

    /// <summary>Seconds from one look at the silver to the next, for somebody who has learned all.</summary>
    const float Look = 10f;

    /// <summary>Seconds from one round of errands to the next.</summary>
    const double Round = 300.0;

    Headless play;
    /// <summary>As the last visit left it.</summary>
    string[] saved = [];
    int best;
    /// <summary>By the clock of the run, which begins at 0 each time: it may lie before it.</summary>
    double timeOfBest;

    public DailyPlayer(ulong seed)
    {
        play = Headless.NewGame(seed);
        Start();
    }

    /// <summary>Goes on with a game that has been started already.</summary>
    public DailyPlayer(Headless play) => this.play = play;

    public int Rebirths { get; private set; }

    /// <summary>What else the player does, every few minutes; given the running game.</summary>
    public Action<Headless>? Errands { get; init; }

    public void Play(float minutes)
    {
        DateTime end = Util.GetNowDateTime().AddMinutes(minutes);
        TakeMails();
        double nextErrands = 0.0;
        for (var player = new Newcomer(play); Util.GetNowDateTime() < end; player.DoNextStep())
            if (Errands is not null && play.World.ElapsedTime.TotalSeconds > nextErrands)
            {
                Errands(play);
                TakeMails();
                nextErrands = play.World.ElapsedTime.TotalSeconds + Round;
            }
            else if (InventoryManager.Instance.IsFullInventory())
                MakeRoom();
            else if (IsStuck())
                Rebirth();
            else if (Errands is not null && MissionManager.Instance.CompletedAllMission())
                play.Step(Look);
    }

    /// <summary>The game runs on by itself, and its clock doesn't go astray.</summary>
    public void LetGameRun(float hours)
    {
        DateTime end = Util.GetNowDateTime().AddHours(hours);
        play.Step(hours * 3600f);
        Assert.InRange((Util.GetNowDateTime() - end).TotalSeconds, -1.0, 1.0);
    }

    /// <summary>Closes the game and starts it again later: all must be as it was.</summary>
    public void CloseAndReturn(float hours)
    {
        var witness = new SaveObserver(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(witness);
        play.CloseWindow();
        saved = witness.LastSave;    // what miners find later is paid with the time away
        timeOfBest -= play.World.ElapsedTime.TotalSeconds;
        play = play.StartAgain(hours);
        Start();
    }

    /// <summary>The machine loses its power, and starts again an hour later.</summary>
    public void KillAndRestart()
    {
        saved = [];
        timeOfBest -= play.World.ElapsedTime.TotalSeconds;
        play = play.StartAgain(hoursLater: 1f);
        Start();
    }

    /// <summary>The player stops here; others may go on.</summary>
    public SavedPlayer Save(string name) => play.SavePlayer(name);

    public void Dispose() => play.Dispose();

    void Start()
    {
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, LongestStart);
        StartManager.Instance.OnClick_TouchToStart();
        play.StepUntil(() => DataManager.Instance.userData?.initLoadUserDataResult is eLoadingDataResult.Done, LongestStart);
        if (saved.Length > 0)
            Assert.Equal(saved, SaveObserver.CurrentState);
        play.StepUntil(() => GameManager.allInited, LongestStart);
    }

    void TakeMails() => Use<MailBox>(eMessageBoxType.MailBox, box => box.OnClick_GetAll());

    /// <summary>Keeps what is rare; what was mailed for lack of room comes next.</summary>
    void MakeRoom()
    {
        DataManager.SaveItemSellOption([true, true, true, true, true, false]);
        bool wearsBetter = DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse)
            .TrueForAll(hero => hero.GetCharacterItemList().OfType<ItemInfo>().All(item => item.itemQuality >= eItemQuality.A));
        DataManager.SaveItemSellSimpleQualityOption([true, true, wearsBetter, false]);
        Use<ItemSell>(eMessageBoxType.ItemSell, items =>
        {
            items.OnClick_Sell();
            if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm))
                MessageBoxManager.Instance.OnClick_Confirm();    // some of it would have served a hero
        });
        TakeMails();
    }

    /// <summary>
    /// The party hasn't come any further for a while. Whoever does errands comes for short visits only: he would need weeks to get back,
    /// and each night brings him two fifths of a rebirth's points anyway.
    /// </summary>
    bool IsStuck()
    {
        double now = play.World.ElapsedTime.TotalSeconds;
        int cleared = DataManager.Instance.userData.GetClearedMaxStageLevel(eStageMode.Forest);
        if (cleared != best)
            (best, timeOfBest) = (cleared, now);
        return Errands is null && now > timeOfBest + Patience && DataManager.Instance.userData.CanRebirth();
    }

    public void Rebirth()
    {
        Use<RebirthConfirm>(eMessageBoxType.RebirthConfirm, offer => offer.OnClick_Rebirth());
        Rebirths++;
    }

    void Use<T>(eMessageBoxType window, Action<T> use) where T : Component
    {
        MessageBoxManager.Instance.CloseAll();
        MessageBoxManager.Instance.Show(null, window);
        play.Step(1f);
        use(MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<T>());
        MessageBoxManager.Instance.CloseAll();
    }
}
