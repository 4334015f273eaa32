namespace Vellicor.Game;

[NotYet]
public sealed class IslandData
{
    public void CheckUpdateSeason(int currentSeason) { }
}
