namespace Vellicor.Game.Tests;

public class TransferTests
{
    const int OldServer = 7;
    const int NewServer = 1;

    /// <summary>After the player's confirmation, the game sends two saves (requests 0 and 1) and then the transfer (request 2).</summary>
    [Theory]
    [InlineData(1, false)]               // the second save fails, so the transfer isn't requested
    [InlineData(2, false)]               // the server refuses the transfer
    [InlineData(int.MaxValue, true)]     // nothing fails
    public void An_account_moves_after_its_last_save_and_is_never_saved_again(int failingRequest, bool isMoved)
    {
        using Headless game = Headless.NewPlayerWithServer(seed: 1, mainServer: OldServer);
        var server = new TransferServer(game.World.GetService<IWeb>(), failingRequest);
        game.World.SetService<IWeb>(server);
        DataManager.Instance.userData.userSaveData.nickName = "Sandra";
        WindowManager windows = WindowManager.Instance;
        windows.Show(null, eWindowType.ServerTransfer);
        ServerTransfer window = windows.GetTopWindow()!.GetRequiredComponent<ServerTransfer>();
        window.OnClick_ServerTransfer();
        windows.OnClick_Confirm();
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        game.StepUntil(() => !window.IsBusy || windows.IsTopWindow(eWindowType.SimpleOK), seconds: 5f);

        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Equal(isMoved, windows.IsTopWindow(eWindowType.SimpleOK));
        if (!isMoved)
            game.StepUntil(() => ShownMessage == Toast.GetMessage(eToastMessage.OccurError), seconds: 2f);
        Settings settings = game.World.Settings;
        int expectedServer = isMoved ? NewServer : OldServer;
        Assert.Equal((expectedServer, expectedServer), (settings.GetInt("MainServer"), settings.GetInt("LastMainServer", OldServer)));
        Assert.Equal(isMoved, Util.GetAccountNickname() == "Sandra");    // by this name the next start finds the account
        int previousRequestCount = server.RequestCount;
        DataManager.Instance.SaveNow();
        game.Step(1f);
        bool wasSaved = server.RequestCount != previousRequestCount;
        Assert.Equal(!isMoved, wasSaved);
        windows.OnClick_Confirm();
        Assert.Equal(isMoved, Quitting.IsOver);
    }

    /// <summary>On an old main server, a button counts down until the server closes. Then the player must start the game again.</summary>
    [Fact]
    public void The_player_sees_when_his_old_main_server_closes()
    {
        using var play = new ShellPlay();
        play.World.Settings.SetInt("MainServer", OldServer);
        StartManager.Instance.OnResult(eServerAPIType.GetServerList, eServerResult.OK, "7,0,0,1|1,0,0,0#2026-03-01 14:00:00");
        StartUp.Run(StartStep.Game);
        ServerTransferManager button = play.World.Root.GetComponentsInChildren<ServerTransferManager>().Single();
        Label countdown = button.Object.GetComponentsInChildren<Label>().Single();
        play.Step(3f);
        Assert.Equal("1시간", countdown.Text);
        play.Touch(button.Object);
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.ServerTransfer));

        CloseWindows();
        TimeManager.serverTime = new DateTime(2026, 3, 1, 13, 59, 50);
        play.Step(3f);
        Assert.False(SystemPopupManager.IsShown());
        PowerSavingManager.Instance.StartPowerSaving();
        play.Step(15f);
        Assert.Equal((true, false), (SystemPopupManager.IsShown(), PowerSavingManager.Instance.IsPowerSavingMode()));
        SystemPopupManager.Instance.ClosePopup();
        play.Step(3f);
        Assert.False(SystemPopupManager.IsShown());    // the player is told once
    }

    [Fact]
    public void Nobody_is_asked_to_leave_a_main_server_that_stays_open()
    {
        using var play = new ShellPlay();
        StartUp.Run(StartStep.Game);
        Assert.Empty(play.World.Root.GetComponentsInChildren<ServerTransferManager>());
    }

    /// <summary>A server that confirms the transfer of an account. One request fails.</summary>
    sealed class TransferServer(IWeb server, int failingRequest) : IWeb
    {
        const int TransferRequest = 2;

        public int RequestCount { get; private set; }

        public WebCall Get(Uri address) => server.Get(address);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            int index = RequestCount;
            RequestCount++;
            bool fails = index == failingRequest;
            if (!fails && index != TransferRequest)
                return server.Post(address, form, key);
            var call = new WebCall();
            call.Complete(fails ? "409" : null, "OK");
            return call;
        }
    }
}
