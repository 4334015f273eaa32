namespace Vellicor.Game.Tests;

/// <summary>Tests how the game gets its time from the server. The clock of the player's computer is never used.</summary>
public sealed class ServerTimeTests : IDisposable
{
    /// <summary>The time in all answers of this server.</summary>
    const string TimeOfServer = "2026-04-01 12:00:00";

    readonly Headless play = Headless.NewPlayer(seed: 3);
    readonly HeadlessDesktop window = new();
    readonly TimeServer server = new();

    public ServerTimeTests()
    {
        play.World.SetService<IWindow>(window);
        play.World.SetService<IWeb>(server);
        DeviceManager.Instance.ApplyOptions();
    }

    public void Dispose() => play.Dispose();

    static bool IsPaused => GameManager.Instance.IsPause();

    /// <summary>The computer may have slept for days.</summary>
    [Fact]
    public void When_the_player_comes_back_to_the_minimised_game_it_waits_until_the_server_has_told_the_time()
    {
        SetClock("2020-01-01 00:00:00");
        window.IsMinimised = true;
        Wait(seconds: 0.1f);

        window.IsMinimised = false;
        Wait(seconds: 0.1f);
        bool isWaiting = IsPaused && ShownWindow == eWindowType.SyncToServer;
        Wait(seconds: 2f);

        Assert.True(isWaiting);
        Assert.False(IsPaused);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.StartsWith("2026-04-01 12:00", Util.Now());
    }

    [Fact]
    public void The_game_goes_on_waiting_for_other_answers_when_the_server_has_told_the_time()
    {
        TimeManager.Instance.RequestTime(pausesGame: true);
        LoadingManager.Instance.SetShowIndicator(true, this);    // waits for something else

        Wait(seconds: 2f);

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>The window that pauses the game has no button, so the player couldn't close it himself.</summary>
    [Fact]
    public void The_game_doesnt_stay_paused_if_another_window_lay_over_the_pause_when_the_server_told_the_time()
    {
        TimeManager.Instance.RequestTime(pausesGame: true);
        OpenWindow(eWindowType.SimpleOK, "A message");
        Wait(seconds: 2f);

        Touch(Captions.OK);
        Wait(seconds: 2f);

        Assert.False(IsPaused);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>An answer may arrive late, so a time slightly before that of the clock is no reason to set the clock back.</summary>
    [Theory]
    //          clock                  clock after the answer
    [InlineData("2026-04-01 12:00:20", "2026-04-01 12:00:20")]
    [InlineData("2026-04-01 12:00:50", TimeOfServer)]
    [InlineData("2026-04-01 11:59:55", TimeOfServer)]
    public void The_clock_takes_over_the_time_of_the_server_unless_the_answer_looks_late(string clock, string clockAfterAnswer)
    {
        SetClock(clock);

        TimeManager.Instance.RequestTime(pausesGame: false);
        Wait(seconds: 0.5f);

        Assert.Equal(clockAfterAnswer, Util.Now());
    }

    [Fact]
    public void If_the_server_cant_tell_the_time_the_player_reads_so_and_the_game_asks_again()
    {
        server.IsOnline = false;
        TimeManager.Instance.RequestTime(pausesGame: false);
        Wait(seconds: 2f);
        string message = ShownMessage;
        eLoadingDataResult stateWithoutServer = TimeManager.Instance.RequestState;

        server.IsOnline = true;
        Wait(seconds: 4f);

        Assert.Equal(Toast.GetMessage(eToastMessage.NeedToConnect), message);
        Assert.Equal(eLoadingDataResult.Loading, stateWithoutServer);
        Assert.Equal(eLoadingDataResult.Done, TimeManager.Instance.RequestState);
    }

    /// <summary>Every answer of the server contains a time. It is less exact, but better than none.</summary>
    [Fact]
    public void If_the_server_cant_tell_the_exact_time_any_other_answer_sets_the_clock()
    {
        FailToGetTime();

        TimeManager.Instance.CompareClock("2026-05-01 12:00:00");

        Assert.Equal("2026-05-01 12:00:00", Util.Now());
    }

    /// <summary>Without a correction, the player would wait for years.</summary>
    [Fact]
    public void A_ticket_that_began_to_refill_while_the_clock_was_wrong_refills_from_now_on()
    {
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.pvpTicketCrateTime = "2030-01-01 00:00:00";
        FailToGetTime();

        TimeManager.Instance.CompareClock("2026-05-01 12:00:00");

        Assert.Equal("2026-05-01 12:00:00", player.pvpTicketCrateTime);
    }

    [Theory]
    [InlineData("refuses")]
    [InlineData("doesn't answer at all")]
    public void Without_the_time_of_the_server_the_game_goes_on_after_a_few_seconds(string whatServerDoes)
    {
        server.IsOnline = false;
        server.IsSilent = whatServerDoes == "doesn't answer at all";

        TimeManager.Instance.RequestTime(pausesGame: true);
        bool isPausedAtFirst = IsPaused;
        Wait(seconds: 7f);

        Assert.True(isPausedAtFirst);
        Assert.False(IsPaused);
    }

    /// <summary>All players ask at once when a server is in trouble.</summary>
    [Theory]
    [InlineData("refuses")]
    [InlineData("doesn't answer at all")]
    public void A_server_that_cant_tell_the_time_is_asked_again_once_or_twice_a_minute(string whatServerDoes)
    {
        const int minutes = 10;
        server.IsOnline = false;
        server.IsSilent = whatServerDoes == "doesn't answer at all";

        TimeManager.Instance.RequestTime(pausesGame: true);
        Wait(minutes * 60f);

        Assert.InRange(server.RequestCount, minutes, 2 * minutes + 2);    // The first attempts follow sooner.
    }

    static void SetClock(string time) => TimeManager.serverTime = time.ToDateTime();

    void FailToGetTime()
    {
        server.IsOnline = false;
        TimeManager.Instance.RequestTime(pausesGame: false);
        Wait(seconds: 2f);
    }

    sealed class TimeServer : IWeb
    {
        public bool IsOnline { get; set; } = true;

        /// <summary>Whether the server doesn't answer at all.</summary>
        public bool IsSilent { get; set; }

        /// <summary>How often the game has asked for the time.</summary>
        public int RequestCount { get; private set; }

        public WebCall Get(Uri address) => Post(address, [], key: null);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            RequestCount += form.Contains(new("Mode", $"{(int)eServerAPIType.GetServerTime}".ToZip())) ? 1 : 0;
            var call = new WebCall();
            if (!IsSilent)
                call.Complete(IsOnline ? null : "no answer", $$"""{"ServerTime":"{{TimeOfServer.ToZip()}}"}""");
            return call;
        }
    }
}
