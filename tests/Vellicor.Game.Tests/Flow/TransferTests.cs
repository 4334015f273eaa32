using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class TransferTests
{
    /// <summary>Of the requests that follow the player's yes, the first two save, the third moves the account.</summary>
    [Theory]
    [InlineData(1, false)]    // not saved: nothing is sent
    [InlineData(2, false)]    // the server refuses
    [InlineData(int.MaxValue, true)]
    public void An_account_moves_after_its_last_save_and_is_never_saved_again(int failing, bool moves)
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 1, mainServer: 7);
        var web = new MovingWeb(play.World.GetService<IWeb>(), failing);
        play.World.SetService<IWeb>(web);
        MessageBoxManager windows = MessageBoxManager.Instance;
        windows.Show(null, eMessageBoxType.ServerTransfer);
        ServerTransfer window = windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<ServerTransfer>();
        window.OnClick_ServerTransfer();
        windows.OnClick_Confirm();
        play.StepUntil(() => !window.IsBusy || windows.IsShowMessageBox(eMessageBoxType.SimpleOK), seconds: 5f);

        Assert.Equal(moves, windows.IsShowMessageBox(eMessageBoxType.SimpleOK));
        Assert.Equal(moves ? 1 : 7, play.World.Settings.GetInt("MainServer"));
        int asked = web.Asked;
        DataManager.Instance.SaveNow();
        play.Step(1f);
        Assert.Equal(moves, web.Asked == asked);
    }

    /// <summary>Its third answer is that the account has moved.</summary>
    sealed class MovingWeb(IWeb server, int failing) : IWeb
    {
        public int Asked { get; private set; }

        public WebCall Get(Uri address) => server.Get(address);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            int number = Asked++;
            if (number != failing && number != 2)
                return server.Post(address, form, key);
            var call = new WebCall();
            call.Complete(number == failing ? "409" : null, "OK");
            return call;
        }
    }
}
