/*
 * Supplies empty update methods and an island check that always answers false.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class IslandData
{
    public void Update() { }
    public void UpdateIslandInfo() { }
    public void CheckUpdateSeason(int currentSeason) { }
    public bool HasMyIsland() => false;
}
