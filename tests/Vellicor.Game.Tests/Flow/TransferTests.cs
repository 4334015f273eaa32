/*
 * Checks how an account moves from a main server that closes to another one. The tests of the move
 * start a headless game on the old server and put a TransferServer in front of its web service,
 * which counts the posts and answers the transfer request itself. MoveToNewServer then drives the
 * window and returns when the loading screen is gone. The tests of the button and the popup
 * instead hand StartManager a server list with a closing date before the start runs. Much of the
 * state is read through singletons and World.Current, so the game must exist before a helper is
 * called.
 */
namespace Vellicor.Game.Tests;

/// <summary>Old main servers close. Their players move to a new one, on which they go on.</summary>
public class TransferTests
{
    const int OldServer = 7, NewServer = 1;

    [Fact]
    public void After_the_move_the_next_start_finds_the_account_on_the_new_main_server()
    {
        using Headless game = StartOnOldServer(nickname: "Sandra");

        MoveToNewServer();

        Assert.Equal(eWindowType.SimpleOK, ShownWindow);    // says that the account has moved
        Assert.Equal(NewServer, game.World.Settings.GetInt("MainServer"));
        Assert.Equal(NewServer, game.World.Settings.GetInt("LastMainServer"));
        Assert.Equal("Sandra", Util.GetAccountNickname());
    }

    [Fact]
    public void After_the_move_the_old_account_is_never_saved_again()
    {
        using Headless game = StartOnOldServer();
        MoveToNewServer();
        // Counted after the move, so that its own requests don't matter. The comparison below is
        // for equality, so a request of another kind within the next second would fail the test
        // too.
        int requestsBefore = GetServer(game).RequestCount;

        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);

        Assert.Equal(requestsBefore, GetServer(game).RequestCount);
    }

    [Fact]
    public void After_the_move_the_game_ends_as_soon_as_the_player_has_read_the_message()
    {
        using Headless game = StartOnOldServer();
        MoveToNewServer();
        // Kept from before the touch, to prove that the touch ends the game and not the move
        // itself.
        bool hasEndedBefore = Quitting.IsOver;

        Touch(Captions.OK);

        Assert.False(hasEndedBefore);
        Assert.True(Quitting.IsOver);
    }

    [Theory]
    [InlineData(eServerAPIType.SaveUserData)]
    [InlineData(eServerAPIType.ServerTransfer)]
    public void If_the_server_refuses_the_last_save_or_the_move_the_player_goes_on_where_he_is(eServerAPIType refusedRequest)
    {
        using Headless game = StartOnOldServer();
        GetServer(game).RefusedRequest = refusedRequest;

        MoveToNewServer();
        bool isTold = WaitForMessage(Messages.Error);
        // Once nothing is refused any more, the save below reaches the wrapped server. Its result
        // OK shows that the failed move hasn't blocked saving. In the case of SaveUserData the
        // save would otherwise be refused again.
        GetServer(game).RefusedRequest = null;
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);

        Assert.True(isTold);
        Assert.Equal(OldServer, game.World.Settings.GetInt("MainServer"));
        Assert.Equal(eServerResult.OK, DataManager.Instance.lastSaveResult);
    }

    [Fact]
    public void On_an_old_main_server_a_button_shows_when_it_closes_and_leads_to_the_move()
    {
        using var play = new ShellPlay();

        StartOnServerThatClosesIn(play, hours: 2);
        string remainingTime = TransferButton.Read();
        Touch(TransferButton);

        // The closing date lies 2 hours and 10 seconds after the list was written. The start and
        // the waiting use up some of the ten seconds, so that the button still shows 2 full hours.
        Assert.Equal(Locale.Text("{0}시간", 2), remainingTime);
        Assert.Equal(eWindowType.ServerTransfer, ShownWindow);
    }

    [Fact]
    public void When_the_old_main_server_closes_the_player_is_told_once_even_if_the_game_saves_power()
    {
        using var play = new ShellPlay();
        StartOnServerThatClosesIn(play, hours: 2);
        PowerSavingManager.Instance.StartPowerSaving();
        bool isToldBefore = SystemPopupManager.IsShown();

        // One minute more than the two hours also covers the ten spare seconds of the closing
        // date.
        SkipTime(hours: 2, minutes: 1);
        Wait(seconds: 3f);
        bool isTold = SystemPopupManager.IsShown();
        SystemPopupManager.Instance.ClosePopup();
        // Gives the popup time to come back, so that the last assertion notices if the player is
        // told twice.
        Wait(seconds: 3f);

        Assert.False(isToldBefore);
        Assert.True(isTold);
        Assert.False(PowerSavingManager.Instance.IsPowerSavingMode());    // Otherwise the screen would stay dark.
        Assert.False(SystemPopupManager.IsShown());
    }

    [Fact]
    public void On_a_main_server_that_stays_open_no_button_leads_to_a_move()
    {
        using var play = new ShellPlay();

        StartUp.Run(StartStep.Game);

        Assert.Empty(play.World.Root.GetComponentsInChildren<ServerTransferManager>());
    }

    /// <summary>
    /// Searched anew at each use. Single throws unless the current world has exactly one such
    /// button.
    /// </summary>
    static ServerTransferManager TransferButton => World.Current.Root.GetComponentsInChildren<ServerTransferManager>().Single();

    /// <summary>
    /// The cast works only for a game from StartOnOldServer, which installs the wrapper.
    /// </summary>
    static TransferServer GetServer(Headless game) => (TransferServer)game.World.GetService<IWeb>();

    static Headless StartOnOldServer(string nickname = "Rio")
    {
        Headless game = Headless.NewPlayerWithServer(seed: 1, mainServer: OldServer);
        // The present service is read before it is replaced, so it becomes the inner server that
        // still answers the ordinary requests.
        game.World.SetService<IWeb>(new TransferServer(game.World.GetService<IWeb>()));
        DataManager.Instance.userData.userSaveData.nickName = nickname;
        return game;
    }

    /// <summary>Opens the window for the move, starts and confirms the move, and waits for the server.</summary>
    static void MoveToNewServer()
    {
        ServerTransfer window = OpenWindow(eWindowType.ServerTransfer).GetRequiredComponent<ServerTransfer>();
        window.OnClick_ServerTransfer();
        // The click above only asks for confirmation. This touch gives it.
        Touch(Captions.OK);
        // The loading screen has to be visible by now. Otherwise the wait below would end at once,
        // and the caller would look at the results before the server has answered.
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        WaitUntil(() => !LoadingManager.Instance.Object.ActiveSelf, seconds: 5f);
    }

    static void StartOnServerThatClosesIn(ShellPlay play, int hours)
    {
        play.World.Settings.SetInt("MainServer", OldServer);
        // Ten spare seconds keep the remaining time just above the full number of hours while the
        // game starts.
        string closingDate = TimeManager.serverTime.AddHours(hours).AddSeconds(10).ToStringTime();
        string list = ServerListTests.WriteList(ServerListTests.MainServer(OldServer), ServerListTests.MainServer(NewServer)) + "#" + closingDate;
        // Handed over as if the server had answered, and before the start runs, so that the start
        // already knows the closing date.
        StartManager.Instance.OnResult(eServerAPIType.GetServerList, eServerResult.OK, list);
        StartUp.Run(StartStep.Game);
        Wait(seconds: 3f);
    }

    /// <summary>A server that confirms the move of an account, which the built-in server can't do.</summary>
    sealed class TransferServer(IWeb server) : IWeb
    {
        /// <summary>The kind of request that is refused, or null.</summary>
        public eServerAPIType? RefusedRequest { get; set; }

        /// <summary>
        /// Counts posts, including those that are answered here without the inner server. Get
        /// doesn't change it.
        /// </summary>
        public int RequestCount { get; private set; }

        public WebCall Get(Uri address) => server.Get(address);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            RequestCount++;
            bool isRefused = RefusedRequest is not null && IsFor(form, RefusedRequest.Value);
            // The refusal is tested first, so a refused ServerTransfer fails with 409 instead of
            // being confirmed. With no refusal, only the transfer is answered here, and a save
            // goes on to the inner server.
            if (!isRefused && !IsFor(form, eServerAPIType.ServerTransfer))
                return server.Post(address, form, key);
            var call = new WebCall();
            // The call is already complete when the caller gets it. The text is the same in both
            // cases, and only the error, which is null on success, tells them apart.
            call.Complete(isRefused ? "409" : null, "OK");
            return call;
        }

        /// <summary>
        /// Compares key and value as a pair, so the number of the request must go through ToZip
        /// just as in the form that the game sends.
        /// </summary>
        static bool IsFor(IReadOnlyList<KeyValuePair<string, string>> form, eServerAPIType request) => form.Contains(new("Mode", $"{(int)request}".ToZip()));
    }
}
