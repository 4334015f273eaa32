namespace Vellicor.Game;

/// <summary>The experience that the six mines of the ice kingdom and hellfire need for their levels. Later mines need more.</summary>
public static partial class Util
{
    public const int MaxMineLevel = CommonDefinition.MAX_ICE_KINGDOM_MINE_LEVEL;

    /// <summary>Gets the experience with which a mine rises from a level to the next one.</summary>
    /// <param name="mineNumber">The mine's number, from 1 to 6.</param>
    public static int GetNeedExpForIceKingdomMineLevelUp(int level, int mineNumber) =>
        (int)MathF.Ceiling(MathF.Pow(level, 1.8f) * 10f + 5f) * Math.Max(2 * mineNumber - 2, 1);

    public static int GetIceKingdomMineLevel(int experience, int mineNumber) => GetMineLevel(experience, mineNumber).Level;

    /// <summary>Gets the experience that the mine has got since it reached its level. At the highest level, it is 0.</summary>
    public static int GetIceKingdomMineCurrentExp(int experience, int mineNumber)
    {
        var progress = GetMineLevel(experience, mineNumber);
        return progress.Level < MaxMineLevel ? progress.RemainingExperience : 0;
    }

    public static int GetNeedExpNextIceKingdomMineLevel(int experience, int mineNumber) =>
        GetNeedExpForIceKingdomMineLevelUp(GetIceKingdomMineLevel(experience, mineNumber), mineNumber);

    /// <summary>Gets how far the mine is on the way to the next level, from 0 to 1.</summary>
    public static float GetIceKingdomMineExpProgress(int experience, int mineNumber) =>
        (float)GetIceKingdomMineCurrentExp(experience, mineNumber) / GetNeedExpNextIceKingdomMineLevel(experience, mineNumber);

    /// <summary>Gets a mine's level, and the experience that the mine has got since it reached this level.</summary>
    /// <param name="mineNumber">The mine's number, from 1 to 6.</param>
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
