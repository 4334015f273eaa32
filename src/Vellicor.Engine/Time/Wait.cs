namespace Vellicor.Engine;

/// <summary>A wait that a routine can yield: for some seconds, or until a condition holds.</summary>
public sealed class Wait
{
    /// <summary>The condition that ends the wait, or null if the wait ends after a number of seconds.</summary>
    readonly Func<bool>? condition;

    float remainingSeconds;

    Wait(float seconds, Func<bool>? condition)
    {
        remainingSeconds = seconds;
        this.condition = condition;
    }

    public static Wait Seconds(float seconds) => new(seconds, condition: null);

    /// <summary>Waits until a condition holds. It is tested once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new(seconds: 0f, condition);

    /// <summary>Lets the time of a frame pass. Returns whether the wait is over.</summary>
    internal bool TryFinish(float frameTime)
    {
        if (condition is not null)
            return condition();
        remainingSeconds -= frameTime;
        return remainingSeconds <= 0f;
    }
}
