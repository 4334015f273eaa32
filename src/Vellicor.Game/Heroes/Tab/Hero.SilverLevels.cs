namespace Vellicor.Game;

/// <summary>The levels of a hero, which cost silver. They have a limit, which an artifact raises.</summary>
public sealed partial class Hero
{
    /// <summary>The highest level that heroes can reach now. An artifact, the hero's book, raises it.</summary>
    public static int GetMaxLevel()
    {
        float levelsFromArtifact = DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.HerosBook);
        return CommonDefinition.MAX_BASE_SILVER_LEVEL_UP + (int)levelsFromArtifact;
    }

    public bool HasMaxLevel() => level >= GetMaxLevel();

    /// <summary>How many of the wanted levels the hero can still get before he reaches the highest possible level.</summary>
    public int GetBuyableLevelCount(int wantedLevels) => Math.Clamp(GetMaxLevel() - level, 0, wantedLevels);

    /// <summary>
    /// Whether the player has the silver for a price. <see cref="long.MaxValue"/> stands for prices that are too high to be computed, and can't be paid.
    /// </summary>
    public static bool CanPayForLevels(long price) => price < long.MaxValue && DataManager.Instance.IsEnoughAsset(eAssetType.Silver, price);

    /// <summary>Buys levels for silver. If the hero would rise above the limit, buys only the levels up to the limit.</summary>
    /// <returns>False when the hero has reached the limit, or the player lacks the silver.</returns>
    public bool TryBuyLevels(int wantedLevels)
    {
        int levels = GetBuyableLevelCount(wantedLevels);
        long price = GetLevelPrice(levels);
        if (levels == 0 || !CanPayForLevels(price))
            return false;
        if (!Payment.TryPay(caller: null, eAssetType.Silver, price))
            return false;
        DoLevelUp(levels);
        return true;
    }
}
