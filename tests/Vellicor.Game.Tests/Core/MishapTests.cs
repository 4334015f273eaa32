using Roveru77;

namespace Vellicor.Game.Tests;

public class MishapTests
{
    sealed class Broken : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("broken");
    }

    sealed class Lines : ILog
    {
        public List<LogLevel> Levels { get; } = [];
        public void Write(LogLevel level, string text) => Levels.Add(level);
    }

    /// <summary>It fails in each frame, but the player hears of it once, and the game is saved.</summary>
    [Fact]
    public void An_unexpected_error_saves_the_game_and_tells_the_player_once()
    {
        using var play = new ShellPlay();
        var log = new Lines();
        play.World.Provide<ILog>(log);
        play.World.Failed = Mishap.Catch;
        DataManager.Instance.userData.initLoadUserDataResult = eLoadingDataResult.Done;
        new SceneObject("broken", play.World.Root).Add<Broken>();
        play.Server.Requests.Clear();
        play.Step(3f);
        Assert.Single(log.Levels, LogLevel.Error);
        Assert.Single(play.Server.Requests, request => request.Form.Any(field => field.Key == "Mode" && field.Value.ToUnZip() == $"{(int)eServerAPIType.JustCheckConnect}"));
        Assert.Contains(Toast.Instance.Object.GetBelow<Label>(), label => label.Text.StartsWith("예상하지 못한 오류", StringComparison.Ordinal));
    }
}
