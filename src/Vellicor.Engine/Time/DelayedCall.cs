namespace Vellicor.Engine;

/// <summary>A method that a component calls after some seconds.</summary>
public sealed class DelayedCall
{
    internal DelayedCall(Component owner, Action method, float seconds, long startFrame)
    {
        Owner = owner;
        Method = method;
        RemainingSeconds = seconds;
        StartFrame = startFrame;
    }

    internal Component Owner { get; }
    internal Action Method { get; }
    internal float RemainingSeconds { get; set; }

    /// <summary>The frame in which the wait began. The time starts to count in the frame after it.</summary>
    internal long StartFrame { get; }

    /// <summary>Whether the method is still going to be called: it has neither run nor been cancelled.</summary>
    public bool IsWaiting { get; internal set; } = true;

    /// <summary>Keeps the method from being called.</summary>
    public void Cancel() => IsWaiting = false;
}
