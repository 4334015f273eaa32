using System.Numerics;

namespace Vellicor.Game.Tests;

public class MishapTests
{
    sealed class Broken : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("broken");
    }

    sealed class Lost : Component
    {
        protected override void OnFrame() => throw new ArgumentNullException("Sandra");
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
        play.World.SetService<ILog>(log);
        play.World.ExceptionHandler = UnhandledFailure.Handle;
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        new SceneObject("broken", play.World.Root).AddComponent<Broken>();
        play.Server.Requests.Clear();
        play.Step(3f);
        Assert.Single(log.Levels, LogLevel.Error);
        Assert.Single(play.Server.Requests, request => request.IsFor(eServerAPIType.JustCheckConnect));
        Assert.Contains(Toast.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text.StartsWith("예상하지 못한 오류", StringComparison.Ordinal));
        Assert.Empty(Reports(play));
    }

    /// <summary>With the place in the code, but not the player's words or folders.</summary>
    [Fact]
    public void The_server_hears_once_of_something_that_was_not_there()
    {
        using var play = new ShellPlay();
        play.World.SetService<ILog>(new Lines());
        play.World.ExceptionHandler = UnhandledFailure.Handle;
        new SceneObject("lost", play.World.Root).AddComponent<Lost>();
        play.Step(3f);
        string report = Json.Read<RequestSendErrorClass>(Assert.Single(Reports(play))).errorMsg!;
        Assert.StartsWith("ArgumentNullException<br>", report);
        Assert.Contains("Lost.OnFrame", report);
        Assert.DoesNotContain("Sandra", report);
        Assert.DoesNotContain(".cs", report);
    }

    /// <summary>One look serves all marks.</summary>
    [Fact]
    public void A_mark_that_fails_leaves_the_others_their_turn()
    {
        using var play = new ShellPlay();
        play.World.ExceptionHandler = _ => { };
        var place = new SceneObject("marked", play.World.Root);
        Mark.Add(place, Vector2.Zero, () => throw new InvalidOperationException("broken"));
        Mark next = Mark.Add(place, Vector2.Zero, () => true);
        play.Step(1f);
        Assert.True(next.IsShown);
    }

    static IEnumerable<string> Reports(ShellPlay play) =>
        from request in play.Server.Requests
        where request.Form[0].Value.ToUnZip() == $"{(int)eServerAPIType.RequestSendError}"
        select request.Form.Single(field => field.Key == "Data").Value.ToUnZip();
}
