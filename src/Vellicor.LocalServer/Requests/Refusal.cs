namespace Vellicor.LocalServer;

/// <summary>
/// Thrown when a rule forbids what the game has requested. The game gets an HTTP error, because many of its requests only look at the status.
/// </summary>
sealed class Refusal(string reason) : Exception(reason)
{
    /// <param name="reason">A reason that the game knows and can explain to the player.</param>
    public Refusal(eRefusal reason) : this(reason.ToString()) { }
}
