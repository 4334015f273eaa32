/*
 * Makes one part of a running game throw and checks what the player, the log and the server learn
 * of it. The constructor installs a LogKeeper and UnhandledFailure.Handle; each test then adds a
 * FailingPart, or a red dot whose condition throws, and lets time pass. The kind of exception
 * matters: ArgumentNullException leads to a report to the server, InvalidOperationException to
 * none.
 */
using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Tests what happens when a part of the game has a mistake and fails.</summary>
public sealed class MishapTests : IDisposable
{
    const string UnexpectedError = "예상하지 못한 오류가 발생했습니다. 게임을 저장했습니다.";

    readonly ShellPlay play = new();
    readonly LogKeeper log = new();

    public MishapTests()
    {
        play.World.SetService<ILog>(log);
        play.World.ExceptionHandler = UnhandledFailure.Handle;
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
    }

    public void Dispose() => play.Dispose();

    /// <summary>What the game has told the server about failures.</summary>
    IEnumerable<string> Reports =>
        play.Server.Requests.Where(request => request.IsFor(eServerAPIType.RequestSendError)).Select(request => Json.Read<RequestSendErrorClass>(request.Data).errorMsg!);

    /// <summary>The message also says that the game was saved.</summary>
    [Fact]
    public void When_something_fails_unexpectedly_the_game_is_saved_and_the_player_reads_so()
    {
        // Earlier requests would count too, and the test expects exactly one connection check
        // after the failure.
        play.Server.Requests.Clear();

        AddPartThatFailsInEachFrame(new InvalidOperationException("broken"));
        Wait(seconds: 1f);

        Assert.Equal(Locale.Text(UnexpectedError), ShownMessage);
        Assert.Equal(1, play.Server.CountRequests(eServerAPIType.JustCheckConnect));    // A save begins with this request.
    }

    [Fact]
    public void A_part_of_the_game_that_fails_again_and_again_is_logged_once()
    {
        AddPartThatFailsInEachFrame(new InvalidOperationException("broken"));

        // The part throws in each frame of these three seconds, so a log that didn't recognise
        // repeats would hold many entries.
        Wait(seconds: 3f);

        Assert.Single(log.Errors);
    }

    /// <summary>Something that is missing is the most frequent mistake of programmers. The report tells them where it is.</summary>
    [Fact]
    public void The_server_gets_one_report_when_something_is_missing_that_the_game_has_expected()
    {
        AddPartThatFailsInEachFrame(new ArgumentNullException());

        Wait(seconds: 3f);

        string report = Assert.Single(Reports);
        Assert.StartsWith(nameof(ArgumentNullException), report);
        Assert.Contains($"{nameof(FailingPart)}.OnFrame", report);
    }

    [Fact]
    public void A_report_contains_no_names_that_the_player_has_typed_and_no_files_of_a_computer()
    {
        // The single string argument is the parameter name, which .NET puts into the exception's
        // message, so a report that copied the message would contain it.
        AddPartThatFailsInEachFrame(new ArgumentNullException("Sandra"));

        Wait(seconds: 3f);

        // Assert.Single also demands that there is a report; without one, the missing name would
        // prove nothing.
        Assert.DoesNotContain("Sandra", Assert.Single(Reports));
        Assert.DoesNotContain(".cs", Assert.Single(Reports));
    }

    [Fact]
    public void The_server_gets_no_report_of_other_failures()
    {
        AddPartThatFailsInEachFrame(new InvalidOperationException("broken"));

        Wait(seconds: 3f);

        Assert.Empty(Reports);
    }

    /// <summary>All red dots are updated together.</summary>
    [Fact]
    public void A_red_dot_that_fails_doesnt_keep_others_from_appearing()
    {
        var button = new SceneObject("button", play.World.Root);
        // Added before the working dot, so that a failure that broke off the common update could
        // leave the next one hidden.
        Mark.Add(button, Vector2.Zero, () => throw new InvalidOperationException("broken"));
        Mark nextRedDot = Mark.Add(button, Vector2.Zero, () => true);

        Wait(seconds: 1f);

        Assert.True(nextRedDot.IsShown);
    }

    /// <summary>
    /// Failure is null until AddComponent has returned, so it must be set before the first frame
    /// calls OnFrame.
    /// </summary>
    void AddPartThatFailsInEachFrame(Exception failure) => new SceneObject("part", play.World.Root).AddComponent<FailingPart>().Failure = failure;

    sealed class FailingPart : Component
    {
        public Exception Failure { get; set; } = null!;

        protected override void OnFrame() => throw Failure;
    }
}
