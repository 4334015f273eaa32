global using Vellicor.Game.SoonForBattle;
using System.Numerics;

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
        public void SetClearRaid(bool justShow) { }
    }

    extension(Raid raid)
    {
        public Vector2 GetLimitPos(Vector2 pos) => pos;
        public void DoCameraMove(Vector2 pos) { }
        public void SetDead(UserCharacterInfo hero) { }
        public void SetSelectHero(UserCharacterInfo hero) { }
    }
}
