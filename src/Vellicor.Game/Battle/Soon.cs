global using Vellicor.Game.SoonForBattle;

// Stand-ins for what other rooms don't have yet. Their own classes and methods take precedence.
namespace Vellicor.Game.SoonForBattle;

[NotYet]
public sealed class WorldMapUnit
{
    public WorldMapDungeonInfo? GetDungeonInfo() => null;
}

[NotYet]
static class Soon
{
    extension(GameManager game)
    {
        public WorldMapUnit? GetWorldMapDungeonUnit() => null;
    }
}
