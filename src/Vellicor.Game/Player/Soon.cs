// Stand-ins until the ice kingdom and the windows of the dungeons have landed: their own classes and members take precedence.
namespace Vellicor.Game.Soon
{
    public sealed class WorldMapIceKingdom : SingletonMono_Destroyable<WorldMapIceKingdom>
    {
        public void SetShowStorageNew() { }
    }

    public sealed class DungeonWindow
    {
        public float GetCalcPotionStatPlusRate(eStatType stat) => 0f;
    }
}

namespace Vellicor.Game
{
    static class PlayerSoon
    {
        extension(AssetUI bars)
        {
            public void UpdateAsset(ItemInfo item, long prevAmount, long updateAmount) { }
        }

        extension(GameManager game)
        {
            public DungeonWindow? worldMapDungeonWindow => null;
            public DungeonWindow? worldMapInfinityDungeonWindow => null;
            public DungeonWindow? worldMapMaterialDungeonWindow => null;
        }
    }
}
