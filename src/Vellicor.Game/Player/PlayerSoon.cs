namespace Vellicor.Game;

/// <summary>Stand-ins for what the windows of the dungeons bring along: their own members take precedence.</summary>
[NotYet]
static class PlayerSoon
{
    extension(GameManager game)
    {
        public DungeonWindow? worldMapDungeonWindow => null;
        public DungeonWindow? worldMapInfinityDungeonWindow => null;
        public DungeonWindow? worldMapMaterialDungeonWindow => null;
    }
}

[NotYet]
sealed class DungeonWindow
{
    /// <summary>What the chosen potions add to a stat.</summary>
    public float GetCalcPotionStatPlusRate(eStatType stat) => 0f;
}
