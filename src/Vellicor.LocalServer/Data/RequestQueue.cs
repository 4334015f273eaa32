using System.Collections.Concurrent;

namespace Vellicor.LocalServer;

/// <summary>Runs the work of all requests one after the other on a thread of its own. So no two requests ever change the world at the same time.</summary>
sealed class RequestQueue : IDisposable
{
    readonly BlockingCollection<Action> waitingActions = [];
    readonly Thread thread;

    public RequestQueue()
    {
        thread = new Thread(RunActions) { IsBackground = true, Name = "Local game server" };
        thread.Start();
    }

    public void Add(Action action) => waitingActions.Add(action);

    /// <summary>Waits until all actions in the queue have ended.</summary>
    public void Dispose()
    {
        waitingActions.CompleteAdding();
        thread.Join();
        waitingActions.Dispose();
    }

    void RunActions()
    {
        // The game's rules need a game world. The server has one of its own, so that it never touches that of the player.
        using var world = new World();
        foreach (Action action in waitingActions.GetConsumingEnumerable())
            action();
    }
}
