namespace Vellicor.Game;

[NotYet]
public sealed class WorldMapMiner : Component
{
    public void ShowMiningGold(long amount) { }
}
