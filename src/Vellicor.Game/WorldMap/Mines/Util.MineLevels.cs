namespace Vellicor.Game;

/// <summary>The experience that the six mines of the ice kingdom and hellfire need for their levels. Later mines need more.</summary>
public static partial class Util
{
    public const int MaxMineLevel = CommonDefinition.MAX_ICE_KINGDOM_MINE_LEVEL;

    /// <summary>Gets the experience with which a mine rises from a level to the next one.</summary>
    /// <param name="mineLevel">The mine's number, from 1 to 6.</param>
    public static int GetNeedExpForIceKingdomMineLevelUp(int level, int mineLevel) =>
        (int)MathF.Ceiling(MathF.Pow(level, 1.8f) * 10f + 5f) * Math.Max(2 * mineLevel - 2, 1);

    public static int GetIceKingdomMineLevel(int experience, int mineLevel) => GetMineLevel(experience, mineLevel).Level;

    /// <summary>Gets the experience that the mine has got since it reached its level. At the highest level, it is 0.</summary>
    public static int GetIceKingdomMineCurrentExp(int experience, int mineLevel)
    {
        var progress = GetMineLevel(experience, mineLevel);
        return progress.Level < MaxMineLevel ? progress.RemainingExperience : 0;
    }

    public static int GetNeedExpNextIceKingdomMineLevel(int experience, int mineLevel) =>
        GetNeedExpForIceKingdomMineLevelUp(GetIceKingdomMineLevel(experience, mineLevel), mineLevel);

    /// <summary>Gets how far the mine is on the way to the next level, from 0 to 1.</summary>
    public static float GetIceKingdomMineExpProgress(int experience, int mineLevel) =>
        (float)GetIceKingdomMineCurrentExp(experience, mineLevel) / GetNeedExpNextIceKingdomMineLevel(experience, mineLevel);

    /// <summary>Gets a mine's level, and the experience that the mine has got since it reached this level.</summary>
    /// <param name="mineNumber">The mine's number, from 1 to 6, which the public methods call mineLevel.</param>
    static (int Level, int RemainingExperience) GetMineLevel(int experience, int mineNumber)
    {
        int level = 1;
        int remainingExperience = Math.Max(experience, 0);
        while (level < MaxMineLevel)
        {
            int neededExperience = GetNeedExpForIceKingdomMineLevelUp(level, mineNumber);
            if (remainingExperience < neededExperience)
                break;
            remainingExperience -= neededExperience;
            level++;
        }
        return (level, remainingExperience);
    }
}
