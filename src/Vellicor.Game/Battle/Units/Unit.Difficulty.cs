using static Vellicor.Game.eUnitLevelType;

namespace Vellicor.Game;

public abstract partial class Unit
{
    /// <summary>The difficulty from the way of playing, and what the rank makes of attack and stamina.</summary>
    (int Level, float Attack, float Stamina) GetDifficulty()
    {
        // Players who meet it have just begun.
        if (GameManager.IsInPrologue())
            return unitLevelType == Elite ? (4, 0.6f, 5f) : (2, 0.3f, 1f);
        int level = 2 * game.GetCurrentStage();
        switch (game.GetCurrentGameType())
        {
            case eGameType.InfinityDungeon:
                int floor = game.GetCurrentInfinityDungeonStage();
                level = RoundToInt(MathF.Pow(80f * floor - 80f, 1.2f)) + 250 * floor;
                return unitLevelType switch
                {
                    InfinityDungeonBoss => IsFirstGroup ? (level, 4.5f, 160f) : (level, 5.3f, 150f),
                    Elite => IsFirstGroup ? (level, 2.6f, 50f) : (level, 2.8f, 60f),
                    _ => (level, 0.6f, 1f),
                };
            case eGameType.MaterialDungeon:
                return (level, 4.3f, 130f);
            case eGameType.ResourcesIslandVSCom:
                int island = game.GetCurrentIslandLevel();
                level = island == 1 ? 100 : RoundToInt(MathF.Pow(50f * island - 50f, 1.1f)) + 180 * island;
                return unitLevelType switch
                {
                    InfinityDungeonBoss => (level, 4.3f, 130f),
                    Elite => (level, 2.4f, 45f),
                    _ => (level, 0.6f, 1f),
                };
            default:
                return unitLevelType switch
                {
                    Elite => (level, 0.605f, 1.2f),
                    StageBoss => IsFirstGroup ? (level, 1.25f, 40.5f) : (level, 1.18f, 28f),
                    DungeonBoss => GetDungeonBossDifficulty(game.GetDungeonLevel()),
                    WorldMapDungeonBoss => GetWorldMapBossDifficulty(unitManager.GetWorldMapDungeonInfo()?.level ?? 1),
                    RaidBoss => GetRaidBossDifficulty(Raid.Instance.GetRaidLevel()),
                    _ => (level, 0.6f, 1f),
                };
        }
    }

    static (int, float, float) GetDungeonBossDifficulty(int dungeon) => (dungeon, IsFirstGroup) switch
    {
        (<= 1, _) => (1, 2f, 15f),
        (<= 5, _) => (4 * dungeon, dungeon + 3f, 20f),
        (<= 19, true) => (4 * dungeon, dungeon + 3f, 25f),
        (<= 19, false) => (5 * dungeon, dungeon + 3.5f, 25f),
        (_, true) => (5 * dungeon, dungeon + 4.1f, 28f),
        _ => (6 * dungeon, dungeon + 4.3f, 38f),
    };

    (int, float, float) GetWorldMapBossDifficulty(int dungeon) => (dungeon, IsFirstGroup) switch
    {
        (<= 4, true) => (280 * dungeon + 20, 1.15f * dungeon, 700f),
        (_, true) => (280 * dungeon + 20, 1.5f * dungeon, IsMelee() ? 1350f : 900f),
        (<= 4, false) => (200 * dungeon - 50, 1.1f * dungeon, 300f),
        _ => (200 * dungeon - 50, 1.5f * dungeon, IsMelee() ? 750f : 500f),
    };

    (int, float, float) GetRaidBossDifficulty(int raid) => (raid, IsFirstGroup) switch
    {
        (<= 5, true) => (250 * raid + 50, 1.05f * raid, 1200f),
        (_, true) => (250 * raid + 50, 1.3f * raid, IsMelee() ? 2250f : 1500f),
        (<= 5, false) => (110 * raid + 40, 1.1f * raid, 300f),
        _ => (110 * raid + 40, 1.4f * raid, IsMelee() ? 520f : 400f),
    };

    static int RoundToInt(float value) => (int)MathF.Round(value);
}
