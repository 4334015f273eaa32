using Roveru77;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>How the server answers.</summary>
public enum eServerState
{
    Normal,

    /// <summary>Every answer takes some seconds.</summary>
    Slow,

    /// <summary>The server does what it is asked to do, but its answers never arrive.</summary>
    AnswersLost,

    /// <summary>The server does what it is asked to do, but the connection breaks before the answer. The game notices that at once.</summary>
    ConnectionCut,

    /// <summary>The server refuses every request.</summary>
    Refusing,

    /// <summary>There is no connection to the server.</summary>
    Unreachable,
}

/// <summary>Passes requests to a server, and lets them fail in different ways.</summary>
public sealed class UnreliableServer(World world, IWeb server) : IWeb
{
    static readonly TimeSpan slowAnswerDelay = TimeSpan.FromSeconds(4.0);

    /// <summary>A field of the request that returns a ticket to the player. No server refuses this request.</summary>
    static readonly KeyValuePair<string, string> ticketReturnField = KeyValuePair.Create("Mode", $"{(int)eServerAPIType.IncreaseIslandTicket}".ToZip());

    public eServerState State { get; set; }

    public WebCall Get(Uri address) => Send(() => server.Get(address), canBeRefused: true);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) =>
        Send(() => server.Post(address, form, key), canBeRefused: !form.Contains(ticketReturnField));

    WebCall Send(Func<WebCall> sendToServer, bool canBeRefused)
    {
        if (State == eServerState.Normal || State == eServerState.Refusing && !canBeRefused)
            return sendToServer();

        var call = new WebCall();
        switch (State)
        {
            case eServerState.Refusing:
                Fail(call, "409");
                break;
            case eServerState.Unreachable:
                Fail(call, "Connection refused");
                break;
            case eServerState.Slow:
                Deliver(call, sendToServer(), world.ElapsedTime + slowAnswerDelay);
                break;
            case eServerState.ConnectionCut:
                sendToServer();
                Fail(call, "The answer broke off.", isLost: true);
                break;
            default:
                sendToServer();
                break;
        }
        return call;
    }

    void Fail(WebCall call, string error, bool isLost = false) => world.RunInNextFrame(() => call.Complete(error, "", isLost));

    /// <summary>Completes the call with the server's answer, but not before this time.</summary>
    void Deliver(WebCall call, WebCall answer, TimeSpan time)
    {
        if (world.ElapsedTime < time)
            world.RunInNextFrame(() => Deliver(call, answer, time));
        else
            call.Complete(answer.Error, answer.ResponseText);
    }
}
