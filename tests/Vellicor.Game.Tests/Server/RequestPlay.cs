namespace Vellicor.Game.Tests;

/// <summary>A base for tests of single requests. The game sends them, and the test answers in place of the server.</summary>
public abstract class RequestPlay : IDisposable
{
    /// <summary>What a proxy answers when it can't reach the server.</summary>
    protected const string WebPage = "<html>hello</html>";

    private protected readonly ServerPlay play = new();

    public void Dispose()
    {
        play.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Sends a request. What its sender is told gets into <see cref="ServerPlay.Results"/>.</summary>
    protected ServerPlay.SentRequest Send(eServerAPIType mode, string? data = null)
    {
        play.SendRequest(mode, data);
        return play.Requests[^1];
    }

    /// <param name="error">The number of an HTTP error, or null if there is none.</param>
    protected void Answer(ServerPlay.SentRequest request, string text, string? error = null) => play.Answer(text, error, play.Requests.IndexOf(request));

    protected void LoseAnswer(ServerPlay.SentRequest request) => Answer(request, WebPage);
}
