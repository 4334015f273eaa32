using Vellicor.Testing;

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
        WindowManager windows = WindowManager.Instance;
        windows.Show(null, eWindowType.ServerTransfer);
        ServerTransfer window = windows.GetTopWindow()!.GetRequiredComponent<ServerTransfer>();
        window.OnClick_ServerTransfer();
        windows.OnClick_Confirm();
        game.StepUntil(() => !window.IsBusy || windows.IsTopWindow(eWindowType.SimpleOK), seconds: 5f);

        Assert.Equal(isMoved, windows.IsTopWindow(eWindowType.SimpleOK));
        Assert.Equal(isMoved ? NewServer : OldServer, game.World.Settings.GetInt("MainServer"));
        int previousRequestCount = server.RequestCount;
        DataManager.Instance.SaveNow();
        game.Step(1f);
        bool wasSaved = server.RequestCount != previousRequestCount;
        Assert.Equal(!isMoved, wasSaved);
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
