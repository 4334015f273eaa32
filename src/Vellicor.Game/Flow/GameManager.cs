namespace Vellicor.Game;

[NotYet]
public sealed class GameManager : SingletonMono_Destroyable<GameManager>
{
    sealed class Shared
    {
        public bool inited;
    }

    /// <summary>The start is complete: battles, timers and the heartbeat run.</summary>
    public static bool inited
    {
        get => World.Current.Shared<Shared>().inited;
        set => World.Current.Shared<Shared>().inited = value;
    }
}
