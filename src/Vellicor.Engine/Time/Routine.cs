using System.Collections;

namespace Vellicor.Engine;

/// <summary>
/// Work in several steps, resumed once a frame. What it yields says when it goes on: null, the next frame;
/// a <see cref="Wait"/>, when that is over; another routine or its steps, when those have ended.
/// </summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> steps = new();
    object? waiting;

    internal Routine(IEnumerator first, Component owner)
    {
        steps.Push(first);
        Owner = owner;
    }

    internal Component Owner { get; }

    public bool IsRunning { get; private set; } = true;

    public void Stop() => IsRunning = false;

    internal void Resume(float frameTime)
    {
        if (waiting is Wait wait && !wait.IsOver(frameTime) || waiting is Routine { IsRunning: true })
            return;
        waiting = null;
        while (IsRunning)
        {
            if (!steps.Peek().MoveNext())
            {
                steps.Pop();
                if (steps.Count > 0)
                    continue;
                IsRunning = false;
                return;
            }
            if (steps.Peek().Current is IEnumerator inner)
            {
                steps.Push(inner);
                continue;
            }
            waiting = steps.Peek().Current;
            return;
        }
    }
}

/// <summary>What a routine can wait for.</summary>
public sealed class Wait
{
    readonly Func<bool>? condition;
    float left;

    Wait(float seconds, Func<bool>? condition) => (left, this.condition) = (seconds, condition);

    public static Wait Seconds(float seconds) => new(seconds, condition: null);
    public static Wait Until(Func<bool> condition) => new(0f, condition);

    internal bool IsOver(float frameTime) => condition?.Invoke() ?? (left -= frameTime) <= 0f;
}
