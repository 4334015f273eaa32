namespace Vellicor.LocalServer;

/// <summary>A rule says no. The game gets an error, never an answer that could be taken for a success.</summary>
sealed class Refusal(string reason) : Exception(reason)
{
    public Refusal(eRefusal why) : this(why.ToString()) { }

    /// <summary>What was changed before it stays, such as a ticket that was given back.</summary>
    public bool KeepsChanges { get; init; }
}
