namespace Vellicor.Game.Tests;

/// <summary>Before the player gets something that the server must know at once, the game asks whether the server is there.</summary>
public sealed class ConnectionCheckTests : IDisposable
{
    readonly ShellPlay play = new();

    static bool IsToldToCheckConnection => ShownMessage == Toast.GetMessage(eToastMessage.NeedToConnect);

    public void Dispose() => play.Dispose();

    [Theory]
    //          the server's answer  player is told
    [InlineData("OK",                false)]
    [InlineData("<html>",            true)]     // A proxy says that it can't reach the server.
    public void Without_the_server_the_player_is_told_to_check_the_connection(string answer, bool isTold)
    {
        CollectItemsOfMines();

        play.Server.Answer(eServerAPIType.JustCheckConnect, answer);
        Wait(seconds: 0.1f);

        Assert.Equal(isTold, IsToldToCheckConnection);
    }

    [Fact]
    public void While_the_game_waits_for_the_server_the_button_is_locked()
    {
        KitButton button = CollectItemsOfMines();
        bool isLockedBefore = button.IsLocked;

        play.Server.Answer(eServerAPIType.JustCheckConnect, "OK");
        Wait(seconds: 0.1f);

        Assert.True(isLockedBefore);
        Assert.False(button.IsLocked);
    }

    [Fact]
    public void When_the_server_is_silent_the_player_is_told_after_five_seconds_and_can_try_again()
    {
        KitButton button = CollectItemsOfMines();

        Wait(seconds: 5.1f);

        Assert.True(IsToldToCheckConnection);
        Assert.False(button.IsLocked);
    }

    /// <returns>The button with which the player collects them.</returns>
    KitButton CollectItemsOfMines()
    {
        KitButton button = Kit.SquareButton(play.World.Root, new Rect(0f, 0f, 60f, 60f), "gift", () => { });
        WorldMapIceKingdom.Instance.CollectItems(button, []);
        return button;
    }
}
