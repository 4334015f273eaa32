namespace Vellicor.Game;

[NotYet]
public sealed class StartManager : SingletonMono_Destroyable<StartManager>
{
    /// <summary>The time at which the title screen started.</summary>
    public string GetServerTime() => "2026-01-01 00:00:00";
}
