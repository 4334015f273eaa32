namespace Vellicor.Game;

/// <summary>The level curve of the six mines. The later the mine, the more each level needs.</summary>
public static partial class Util
{
    public const int MaxMineLevel = CommonDefinition.MAX_ICE_KINGDOM_MINE_LEVEL;

    /// <param name="mineLevel">The mine's number.</param>
    public static int GetNeedExpForIceKingdomMineLevelUp(int level, int mineLevel) =>
        (int)MathF.Ceiling(MathF.Pow(level, 1.8f) * 10f + 5f) * Math.Max(2 * mineLevel - 2, 1);

    public static int GetIceKingdomMineLevel(int experience, int mineLevel) => GetMineLevel(experience, mineLevel).Level;

    /// <summary>What has been gathered inside the level; nothing counts at the highest one.</summary>
    public static int GetIceKingdomMineCurrentExp(int experience, int mineLevel) =>
        GetMineLevel(experience, mineLevel) is { Level: < MaxMineLevel } reached ? reached.Left : 0;

    public static int GetNeedExpNextIceKingdomMineLevel(int experience, int mineLevel) =>
        GetNeedExpForIceKingdomMineLevelUp(GetIceKingdomMineLevel(experience, mineLevel), mineLevel);

    public static float GetIceKingdomMineExpProgress(int experience, int mineLevel) =>
        (float)GetIceKingdomMineCurrentExp(experience, mineLevel) / GetNeedExpNextIceKingdomMineLevel(experience, mineLevel);

    static (int Level, int Left) GetMineLevel(int experience, int mineLevel)
    {
        int level = 1, left = Math.Max(experience, 0);
        while (level < MaxMineLevel && left >= GetNeedExpForIceKingdomMineLevelUp(level, mineLevel))
            left -= GetNeedExpForIceKingdomMineLevelUp(level++, mineLevel);
        return (level, left);
    }
}
