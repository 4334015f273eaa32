namespace Vellicor.Game;

/// <summary>
/// The data that a caller gets with ERROR when the server has understood the request and refused it. After any other failure the request may be sent again.
/// </summary>
/// <param name="Reason">The server's word for the reason. It is written to the log and not shown to players.</param>
public sealed record Refused(string Reason)
{
    public eRefusal Refusal => Enum.TryParse(Reason, out eRefusal refusal) ? refusal : eRefusal.Other;
}
