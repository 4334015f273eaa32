/*
 * Picks how strong a monster is from the kind of battle, its progress (stage, floor, island or
 * dungeon level), the monster's rank and the server group. GetDifficulty checks the prologue
 * first, then the game type, and leaves game types without their own rule to GetDifficultyOfRank.
 * Nothing is stored here: CalculateStats calls GetDifficulty anew each time, so game and rank must
 * be set before. The factors aren't final, because MultiplyAmountsByRank later raises the amounts
 * of some ranks again.
 */
using static Vellicor.Game.eUnitRank;

namespace Vellicor.Game;

/// <summary>This part of the class decides how strong monsters are in each kind of battle.</summary>
public abstract partial class Unit
{
    /// <summary>The difficulty of a monster: its level, a factor for attack, stamina and both defences, and another factor only for stamina.</summary>
    (int Level, float StrengthFactor, float StaminaFactor) GetDifficulty()
    {
        // The player has only four heroes of level 1 in the prologue, so its monsters are weak.
        if (GameManager.IsInPrologue())
            return rank == Elite
                ? (Level: 4, StrengthFactor: 0.6f, StaminaFactor: 5f)
                : (Level: 2, StrengthFactor: 0.3f, StaminaFactor: 1f);

        // Stage 10 gives level 20. Bosses of dungeons, the world map and raids ignore this value
        // and take their level from their own dungeon or raid.
        int levelForStage = 2 * game.GetCurrentStage();
        return game.GetCurrentGameType() switch
        {
            eGameType.InfinityDungeon => GetInfinityDungeonDifficulty(game.GetCurrentFloor()),
            eGameType.MaterialDungeon => (levelForStage, 4.3f, 130f),
            eGameType.ResourcesIslandVSCom => GetIslandDifficulty(game.GetIslandMonsterLevel()),
            _ => GetDifficultyOfRank(levelForStage),
        };
    }

    (int Level, float StrengthFactor, float StaminaFactor) GetInfinityDungeonDifficulty(int floor)
    {
        int steadyGrowth = 250 * floor;
        // The floor has to be at least 1, because a negative base with a fractional power gives
        // NaN. Floor 2 gives 80 ^ 1.2, rounded to 192, so the level is 500 + 192 = 692.
        int growthThatAccelerates = RoundToInt(MathF.Pow(80f * floor - 80f, 1.2f));    // 0 on the first floor
        int level = steadyGrowth + growthThatAccelerates;
        bool isOnServers1To5 = DataManager.IsMainServer1To5;
        switch (rank)
        {
            // Stamina is multiplied by both factors: 4.5 * 160 = 720 here, against 5.3 * 150 = 795
            // on the other servers.
            case InfinityDungeonBoss: return isOnServers1To5 ? (level, 4.5f, 160f) : (level, 5.3f, 150f);
            case Elite: return isOnServers1To5 ? (level, 2.6f, 50f) : (level, 2.8f, 60f);
            default: return (level, 0.6f, 1f);
        }
    }

    (int Level, float StrengthFactor, float StaminaFactor) GetIslandDifficulty(int islandMonsterLevel)
    {
        const int levelOnFirstIsland = 100;
        bool isFirstIsland = islandMonsterLevel == 1;
        int steadyGrowth = 180 * islandMonsterLevel;
        int growthThatAccelerates = RoundToInt(MathF.Pow(50f * islandMonsterLevel - 50f, 1.1f));    // 0 on the first island
        // The formula would give 180 on the first island, so level 100 makes it easier. Island 2
        // has 360 + 74 = 434.
        int level = isFirstIsland ? levelOnFirstIsland : steadyGrowth + growthThatAccelerates;
        return rank switch
        {
            InfinityDungeonBoss => (level, 4.3f, 130f),
            Elite => (level, 2.4f, 45f),
            _ => (level, 0.6f, 1f),
        };
    }

    (int Level, float StrengthFactor, float StaminaFactor) GetDifficultyOfRank(int levelForStage)
    {
        switch (rank)
        {
            // Barely above an ordinary monster, but MultiplyAmountsByRank then doubles an elite's
            // attack and defences and quadruples its stamina.
            case Elite: return (levelForStage, 0.605f, 1.2f);
            // MultiplyAmountsByRank leaves this rank out, so these factors have to carry the
            // boss's whole advantage.
            case StageBoss: return DataManager.IsMainServer1To5 ? (levelForStage, 1.25f, 40.5f) : (levelForStage, 1.18f, 28f);
            case DungeonBoss: return GetDungeonBossDifficulty(game.GetDungeonLevel());
            // Without dungeon info, the boss counts as one of dungeon level 1.
            case WorldMapDungeonBoss: return GetWorldMapBossDifficulty(unitManager.GetWorldMapDungeonInfo()?.level ?? 1);
            case RaidBoss: return GetRaidBossDifficulty(Raid.Instance.level);
            default: return (levelForStage, 0.6f, 1f);
        }
    }

    /// <summary>
    /// The first matching arm wins, so the order matters: "&lt;= 5" only covers levels 2 to 5.
    /// Dungeon level 10 gives monster level 40 and strength 13 on servers 1 to 5, but 50 and 13.5
    /// on others.
    /// </summary>
    static (int Level, float StrengthFactor, float StaminaFactor) GetDungeonBossDifficulty(int dungeonLevel) => (dungeonLevel, DataManager.IsMainServer1To5) switch
    {
        (<= 1, _) => (1, 2f, 15f),
        (<= 5, _) => (4 * dungeonLevel, dungeonLevel + 3f, 20f),
        (<= 19, true) => (4 * dungeonLevel, dungeonLevel + 3f, 25f),
        (<= 19, false) => (5 * dungeonLevel, dungeonLevel + 3.5f, 25f),
        (_, true) => (5 * dungeonLevel, dungeonLevel + 4.1f, 28f),
        _ => (6 * dungeonLevel, dungeonLevel + 4.3f, 38f),
    };

    (int Level, float StrengthFactor, float StaminaFactor) GetWorldMapBossDifficulty(int dungeonLevel) => (dungeonLevel, DataManager.IsMainServer1To5) switch
    {
        (<= 4, true) => (280 * dungeonLevel + 20, 1.15f * dungeonLevel, 700f),
        (_, true) => (280 * dungeonLevel + 20, 1.5f * dungeonLevel, IsMelee() ? 1350f : 900f),
        (<= 4, false) => (200 * dungeonLevel - 50, 1.1f * dungeonLevel, 300f),
        _ => (200 * dungeonLevel - 50, 1.5f * dungeonLevel, IsMelee() ? 750f : 500f),
    };

    (int Level, float StrengthFactor, float StaminaFactor) GetRaidBossDifficulty(int raidLevel) => (raidLevel, DataManager.IsMainServer1To5) switch
    {
        (<= 5, true) => (250 * raidLevel + 50, 1.05f * raidLevel, 1200f),
        (_, true) => (250 * raidLevel + 50, 1.3f * raidLevel, IsMelee() ? 2250f : 1500f),
        (<= 5, false) => (110 * raidLevel + 40, 1.1f * raidLevel, 300f),
        _ => (110 * raidLevel + 40, 1.4f * raidLevel, IsMelee() ? 520f : 400f),
    };

    /// <summary>
    /// A cast alone would cut off the fraction and turn 73.9 into 73. Halves go to the even
    /// neighbour.
    /// </summary>
    static int RoundToInt(float value) => (int)MathF.Round(value);
}
