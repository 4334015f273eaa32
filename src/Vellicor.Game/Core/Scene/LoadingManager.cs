namespace Vellicor.Game;

[NotYet]
public sealed class LoadingManager : SingletonMono<LoadingManager>
{
    /// <summary>While it shows, it takes every touch.</summary>
    public void SetShowIndicator(bool show) { }
}
