global using Vellicor.Game.SoonForMap;

// Stand-ins for screens that don't exist yet. Their own classes and members take precedence.
namespace Vellicor.Game.SoonForMap;

/// <summary>Its object belongs below `WorldMap.worldMapMineContainer`.</summary>
[NotYet]
public sealed class WorldMapMine : SingletonMono_Destroyable<WorldMapMine>
{
    public void Show(int mineLevel) { }
}
