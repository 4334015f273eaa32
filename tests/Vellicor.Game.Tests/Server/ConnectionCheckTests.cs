namespace Vellicor.Game.Tests;

public class ConnectionCheckTests
{
    /// <summary>The player collects the items of the mines, which the server must know at once.</summary>
    /// <param name="answer">The server's answer to the question whether it is there, or null if it is silent.</param>
    [Theory]
    [InlineData("OK", false)]
    [InlineData("<html>", true)]
    [InlineData(null, true)]
    public void Without_the_server_the_player_is_told_to_check_the_connection(string? answer, bool isTold)
    {
        using var play = new ShellPlay();
        KitButton button = Kit.SquareButton(play.World.Root, new Rect(0f, 0f, 60f, 60f), "gift", () => { });
        WorldMapIceKingdom.Instance.CollectItems(button, []);
        Assert.True(button.IsLocked);

        if (answer is not null)
            play.Server.Answer(eServerAPIType.JustCheckConnect, answer);
        const float timeLimit = 5f;
        play.Step(answer is null ? timeLimit + 0.1f : 0.1f);
        bool isToastShown = ShownMessage == Toast.GetMessage(eToastMessage.NeedToConnect);
        Assert.Equal((false, isTold), (button.IsLocked, isToastShown));
    }
}
