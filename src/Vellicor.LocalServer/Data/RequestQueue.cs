using System.Collections.Concurrent;

namespace Vellicor.LocalServer;

/// <summary>Does one request after the other, on a thread of its own: no two ever meet in the data.</summary>
sealed class RequestQueue : IDisposable
{
    readonly BlockingCollection<Action> waiting = [];
    readonly Thread thread;

    public RequestQueue()
    {
        thread = new Thread(Work) { IsBackground = true, Name = "Local game server" };
        thread.Start();
    }

    public Task<T> Run<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Add(() =>
        {
            try
            {
                done.SetResult(work());
            }
            catch (Exception failure)
            {
                done.SetException(failure);
            }
        });
        return done.Task;
    }

    /// <summary>Waits for what has been begun.</summary>
    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
        waiting.Dispose();
    }

    void Work()
    {
        // The game's rules run in a world. This one is the server's own, so that the player's is never touched.
        using var world = new World();
        foreach (Action work in waiting.GetConsumingEnumerable())
            work();
    }
}
