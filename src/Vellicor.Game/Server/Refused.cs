namespace Vellicor.Game;

/// <summary>What comes with ERROR when the server understood a request and said no. After every other failure it may be asked again.</summary>
/// <param name="Reason">For the log; no text for players.</param>
public sealed record Refused(string Reason)
{
    public eRefusal Refusal => Enum.TryParse(Reason, out eRefusal why) ? why : eRefusal.Other;
}
