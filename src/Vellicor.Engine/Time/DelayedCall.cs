namespace Vellicor.Engine;

/// <summary>A call that waits for its time.</summary>
public sealed class DelayedCall
{
    internal DelayedCall(Component owner, Action call, float seconds) => (Owner, Call, Left) = (owner, call, seconds);

    internal Component Owner { get; }
    internal Action Call { get; }
    internal float Left { get; set; }
    internal long Since { get; init; }

    public bool IsWaiting { get; private set; } = true;

    public void Cancel() => IsWaiting = false;
}
