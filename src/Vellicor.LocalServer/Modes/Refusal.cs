namespace Vellicor.LocalServer;

/// <summary>A rule says no. The game gets an error, never an answer that could be taken for a success.</summary>
sealed class Refusal(string reason) : Exception(reason)
{
    public Refusal(eRefusal why) : this(why.ToString()) { }
}
