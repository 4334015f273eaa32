namespace Vellicor.Game.Tests;

/// <summary>Counts the jewels, gold and honour points that the player gets. What the player spends isn't subtracted.</summary>
sealed class IncomeCounter : Component
{
    static readonly eAssetType[] countedAssets = [eAssetType.Jewel, eAssetType.Gold, eAssetType.HonorPoint];

    /// <summary>The player's amount of each counted asset at the previous step.</summary>
    readonly long[] previousAmounts = new long[countedAssets.Length];

    Dictionary<eAssetType, long> earnedAmounts = [];

    /// <summary>Adds a counter to a running game, unless it has one already. It must be called again after each start of the game.</summary>
    /// <param name="earnedAmounts">The amounts to which the counter adds what the player gets.</param>
    public static void StartCounting(World world, Dictionary<eAssetType, long> earnedAmounts)
    {
        if (world.Root.GetComponent<IncomeCounter>() is not null)
            return;
        IncomeCounter counter = world.Root.AddComponent<IncomeCounter>();
        counter.earnedAmounts = earnedAmounts;
        for (int i = 0; i < countedAssets.Length; i++)
            counter.previousAmounts[i] = CountOwned(countedAssets[i]);
    }

    protected override void OnFixedStep()
    {
        for (int i = 0; i < countedAssets.Length; i++)
        {
            eAssetType asset = countedAssets[i];
            long amount = CountOwned(asset);
            if (amount > previousAmounts[i])
                earnedAmounts[asset] = earnedAmounts.GetValueOrDefault(asset) + amount - previousAmounts[i];
            previousAmounts[i] = amount;
        }
    }
}
