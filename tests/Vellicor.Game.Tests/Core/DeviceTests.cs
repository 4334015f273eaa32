using System.Numerics;

namespace Vellicor.Game.Tests;

public sealed class DeviceTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 3);
    readonly HeadlessDesktop window = new();
    readonly TimeServer server = new();

    public DeviceTests()
    {
        play.World.SetService<IWindow>(window);
        play.World.SetService<IWeb>(server);
        DeviceManager.Instance.ApplyOptions();
    }

    public void Dispose() => play.Dispose();

    [Fact]
    public void After_a_minimise_the_game_waits_for_the_servers_time()
    {
        TimeManager.serverTime = "2020-01-01 00:00:00".ToDateTime();
        window.IsMinimised = true;
        play.Step(0.1f);
        Assert.False(WindowManager.Instance.IsAnyWindowOpen());
        window.IsMinimised = false;
        play.Step(0.1f);
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.SyncToServer));
        Assert.True(GameManager.Instance.IsPause());
        LoadingManager.Instance.SetShowIndicator(true, this);    // something else is on its way, too
        play.Step(2f);
        Assert.False(WindowManager.Instance.IsAnyWindowOpen());
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        Assert.False(GameManager.Instance.IsPause());
        Assert.Equal(2026, Util.GetNowDateTime().Year);
    }

    /// <summary>The window that pauses the game has no button. It must also go when the player has opened another one above it.</summary>
    [Fact]
    public void The_game_goes_on_when_the_window_above_the_pause_is_closed()
    {
        TimeManager.Instance.RequestTime(pausesGame: true);
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, "글");
        play.Step(2f);
        WindowManager.Instance.OnClick_Confirm();
        play.Step(2f);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Theory]
    [InlineData(1, true, true)]
    [InlineData(1, false, true)]    // beside the other program's window
    [InlineData(0, true, false)]
    [InlineData(0, false, false)]
    public void While_the_player_is_in_another_program_the_game_waits_if_he_wants_it(int choice, bool isMinimised, bool waits)
    {
        GameOption.SetOptionValue(eOptionType.SwitchAppOnPause, choice);
        window.HasFocus = false;
        window.IsMinimised = isMinimised;
        play.Step(0.1f);
        Assert.Equal(waits, GameManager.Instance.IsPause());
        window.HasFocus = true;
        window.IsMinimised = false;
        play.Step(3f);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void Frames_are_counted_once_the_game_has_begun()
    {
        Label counter = DeviceManager.Instance.Object.GetComponentsInChildren<FPSDisplay>().Single().Object.GetRequiredComponent<Label>();
        Assert.False(counter.Object.IsActive);
        GameManager.HasGameBegun = false;
        GameOption.SetOptionValue(eOptionType.ShowFPS, 1);
        DeviceManager.Instance.ApplyOptions();
        Assert.True(counter.Object.IsActive);
        play.Step(1f);
        Assert.Equal("", counter.Text);
        GameManager.HasGameBegun = true;
        play.Step(1f);
        Assert.Equal("Cur: 30, Avg: 30 fps", counter.Text);

        // Whenever the options are applied, a new average begins.
        DeviceManager.Instance.ApplyOptions();
        play.Step(1f);
        Assert.Equal("Cur: 30, Avg: 30 fps", counter.Text);

        // When the game becomes slower, the average follows later.
        for (int slowFrame = 0; slowFrame < 10; slowFrame++)
            play.World.Step(0.1f);
        int[] rates = [.. counter.Text.Split(' ', ',').Where(word => word.All(char.IsDigit) && word.Length > 0).Select(int.Parse)];
        Assert.InRange(rates[0], 10, 20);
        Assert.InRange(rates[1], 21, 29);
    }

    /// <summary>An answer may arrive late, so that a time slightly before the clock's is no reason to set it back.</summary>
    [Theory]
    [InlineData("2026-04-01 12:00:20", "2026-04-01 12:00:20")]
    [InlineData("2026-04-01 12:00:50", "2026-04-01 12:00:00")]
    [InlineData("2026-04-01 11:59:55", "2026-04-01 12:00:00")]
    public void The_clock_follows_the_server_unless_the_answer_was_late(string clock, string expectedClock)
    {
        TimeManager.serverTime = clock.ToDateTime();
        TimeManager.Instance.RequestTime(pausesGame: false);
        play.Step(0.5f);
        Assert.Equal(expectedClock, Util.Now());
    }

    [Fact]
    public void A_failed_answer_is_asked_for_again()
    {
        server.IsOnline = false;
        TimeManager.Instance.RequestTime(pausesGame: false);
        play.Step(2f);
        Assert.Equal(eLoadingDataResult.Loading, TimeManager.Instance.RequestState);
        Assert.Equal(Toast.GetMessage(eToastMessage.NeedToConnect), ShownMessage);
        server.IsOnline = true;
        play.Step(4f);
        Assert.Equal(eLoadingDataResult.Done, TimeManager.Instance.RequestState);
    }

    /// <summary>Every answer of the server has a time. It is less exact, but better than none. The player's next ticket mustn't wait for the wrong clock.</summary>
    [Fact]
    public void While_the_exact_time_is_missing_any_other_answer_sets_the_clock()
    {
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.pvpTicketCrateTime = "2030-01-01 00:00:00";
        server.IsOnline = false;
        TimeManager.Instance.RequestTime(pausesGame: false);
        play.Step(2f);
        TimeManager.Instance.CompareClock("2026-05-01 12:00:00");
        Assert.Equal(("2026-05-01 12:00:00", "2026-05-01 12:00:00"), (Util.Now(), player.pvpTicketCrateTime));
    }

    /// <summary>Whoever comes back while the server is away isn't kept waiting, and the server isn't besieged.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_the_servers_time_the_game_goes_on(bool isSilent)
    {
        const int minutes = 10;
        server.IsOnline = false;
        server.IsSilent = isSilent;
        TimeManager.Instance.RequestTime(pausesGame: true);
        Assert.True(GameManager.Instance.IsPause());
        play.Step(7f);
        Assert.False(GameManager.Instance.IsPause());
        play.Step(minutes * 60f);
        Assert.InRange(server.Asked, minutes, 2 * minutes + 2);
    }

    [Fact]
    public void The_back_key_closes_the_window_and_at_last_asks_whether_to_end()
    {
        WindowManager windows = WindowManager.Instance;
        windows.Show(null, eWindowType.SimpleOK, "글");
        Back();
        Assert.False(windows.IsAnyWindowOpen());
        Back();    // too soon after the last one
        Assert.False(windows.IsAnyWindowOpen());
        play.Step(0.6f);
        Back();
        Assert.True(windows.IsTopWindow(eWindowType.SimpleConfirm));
    }

    [Theory]
    [InlineData(-30f, 0f, eSwipeDirection.Right)]
    [InlineData(30f, 5f, eSwipeDirection.Left)]
    [InlineData(0f, 30f, eSwipeDirection.Up)]
    [InlineData(5f, -30f, eSwipeDirection.Down)]
    public void A_swipe_is_told_once(float x, float y, eSwipeDirection direction)
    {
        var told = new List<eSwipeDirection>();
        DeviceManager.Instance.Swiped += told.Add;
        var place = new Vector2(360f, 900f);
        play.World.Pointer.Press(place);
        for (int frame = 0; frame < 8; frame++)
        {
            play.World.Pointer.Move(place += new Vector2(x, y));
            play.Step(play.World.FixedStepTime);
        }
        Assert.Equal([direction], told);
    }

    [Fact]
    public void Quick_clicks_here_and_there_are_no_swipe()
    {
        var told = new List<eSwipeDirection>();
        DeviceManager.Instance.Swiped += told.Add;
        foreach (Vector2 place in new Vector2[] { new(200f, 900f), new(500f, 900f), new(200f, 600f) })
        {
            play.World.Pointer.Move(place);
            play.Step(play.World.FixedStepTime);
            play.World.Pointer.Press(place);
            play.Step(play.World.FixedStepTime);
            play.World.Pointer.Release();
        }
        Assert.Empty(told);
    }

    [Fact]
    public void The_back_key_reaches_nothing_below_a_system_popup_the_loading_indicator_or_an_explanation()
    {
        WindowManager windows = WindowManager.Instance;
        windows.Show(null, eWindowType.SimpleOK, "글");
        LoadingManager.Instance.SetShowIndicator(true, this);
        Back();
        LoadingManager.Instance.SetShowIndicator(false, this);
        SystemPopupManager.Instance.ShowPopup(new SystemNotice(Vellicor.Protocol.eSystemPopupType.Notice));
        Back();
        SystemPopupManager.Instance.ClosePopup();
        ToolTip.Instance.Show(windows.GetTopWindow()!, "글");
        Back();
        Assert.True(windows.IsAnyWindowOpen());
        play.Step(0.6f);
        Back();
        Assert.False(windows.IsAnyWindowOpen());
    }

    [Fact]
    public void The_back_key_turns_the_guides_pages()
    {
        GuideManager.Instance.Show(eGuideStep.StageClear2);
        Back();
        Assert.True(GuideManager.Instance.IsShown());    // all of the text now
        play.Step(0.6f);
        Back();
        Assert.False(GuideManager.Instance.IsShown());
        Assert.False(WindowManager.Instance.IsAnyWindowOpen());
    }

    void Back()
    {
        play.World.PressBack();
        play.Step(play.World.FixedStepTime);
    }

    sealed class TimeServer : IWeb
    {
        public bool IsOnline { get; set; } = true;
        public bool IsSilent { get; set; }
        public int Asked { get; private set; }

        public WebCall Get(Uri address) => Post(address, [], key: null);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            Asked += form.Contains(new("Mode", $"{(int)eServerAPIType.GetServerTime}".ToZip())) ? 1 : 0;
            var call = new WebCall();
            if (!IsSilent)
                call.Complete(IsOnline ? null : "no answer", $$"""{"ServerTime":"{{"2026-04-01 12:00:00".ToZip()}}"}""");
            return call;
        }
    }
}
