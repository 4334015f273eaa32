using System.Collections;

namespace Vellicor.Engine;

/// <summary>
/// A method that runs in several parts, usually one each frame. What it yields says when it continues: null means in the next frame, a <see
/// cref="Wait"/> or another routine when that has ended. An enumerator that it yields runs first, as a part of this routine.
/// </summary>
public sealed class Routine
{
    /// <summary>The methods that have begun and not ended. The topmost one runs; the others wait for the one above them.</summary>
    readonly Stack<IEnumerator> methods = new();

    /// <summary>The <see cref="Wait"/> or <see cref="Routine"/> that has to end before this routine continues, or null.</summary>
    object? awaited;

    internal Routine(IEnumerator method, Component owner)
    {
        methods.Push(method);
        Owner = owner;
    }

    /// <summary>The component that started the routine.</summary>
    internal Component Owner { get; }

    public bool IsRunning { get; private set; } = true;

    public void Stop() => IsRunning = false;

    /// <summary>Runs the next part, unless the routine still waits for something.</summary>
    internal void Resume(float frameTime)
    {
        if (IsStillWaiting(frameTime))
            return;

        awaited = null;
        while (IsRunning)
        {
            IEnumerator method = methods.Peek();
            if (!method.MoveNext())
            {
                methods.Pop();
                if (methods.Count == 0)
                    IsRunning = false;
            }
            else if (method.Current is IEnumerator innerMethod)
            {
                methods.Push(innerMethod);
            }
            else
            {
                awaited = method.Current;
                return;
            }
        }
    }

    bool IsStillWaiting(float frameTime) => awaited switch
    {
        Wait wait => !wait.TryFinish(frameTime),
        Routine routine => routine.IsRunning,
        _ => false,
    };
}
