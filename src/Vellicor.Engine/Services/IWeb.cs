namespace Vellicor.Engine;

/// <summary>Sends HTTP requests, over the network or to a server inside the program.</summary>
public interface IWeb
{
    /// <summary>The HTTP header that contains the key of a request.</summary>
    const string KeyHeader = "Idempotency-Key";

    WebCall Get(Uri address);

    /// <param name="key">
    /// Tells the server that a repeated request is the same one, so that it acts only once. Null for requests that may be repeated without harm.
    /// </param>
    WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key);
}

/// <summary>An HTTP request that has been sent, and later its answer.</summary>
public sealed class WebCall
{
    /// <summary>
    /// Whether the request has ended, with an answer or an error. It changes only at the start of a frame, or by <see cref="Cancel"/>.
    /// </summary>
    public bool IsDone { get; private set; }

    /// <summary>Whether the request was sent but its answer didn't arrive. The server may have done what it was asked for.</summary>
    public bool IsAnswerLost { get; private set; }

    /// <summary>
    /// Why the request failed, or null if it didn't. If the server answered with an error, this is only its status code, such as "409".
    /// </summary>
    public string? Error { get; private set; }

    /// <summary>The text of the answer, also if it describes an error.</summary>
    public string ResponseText { get; private set; } = "";

    /// <summary>Cancelled when the request has ended, so that nothing is transferred any more.</summary>
    internal CancellationTokenSource TransferCancellation { get; } = new();

    /// <summary>Ends the request with an error. A later answer is ignored.</summary>
    public void Cancel() => Complete("cancelled", responseText: "");

    /// <summary>Ends the request. Only the first call has an effect.</summary>
    public void Complete(string? error, string responseText, bool isLost = false)
    {
        if (IsDone)
            return;
        IsDone = true;
        Error = error;
        ResponseText = responseText;
        IsAnswerLost = isLost;
        StopTransferIfStillRunning();
    }

    /// <summary>Stops the transfer of a request that was cancelled or took too long.</summary>
    void StopTransferIfStillRunning() => TransferCancellation.Cancel();
}
