namespace Vellicor.Game.Tests;

/// <summary>Counts what comes into the player's purse, whatever goes out of it again.</summary>
sealed class IncomeCounter : Component
{
    static readonly eAssetType[] assets = [eAssetType.Jewel, eAssetType.Gold, eAssetType.HonorPoint];

    readonly long[] held = new long[assets.Length];
    Dictionary<eAssetType, long> earned = [];

    /// <summary>Counts on in this run of the game.</summary>
    public static void StartCounting(World world, Dictionary<eAssetType, long> earned)
    {
        if (world.Root.GetComponent<IncomeCounter>() is not null)
            return;
        IncomeCounter income = world.Root.AddComponent<IncomeCounter>();
        income.earned = earned;
        income.Count(isFirst: true);
    }

    protected override void OnFixedStep() => Count(isFirst: false);

    void Count(bool isFirst)
    {
        for (int i = 0; i < assets.Length; i++)
        {
            long now = DataManager.Instance.GetAssetAmount(assets[i]);
            if (!isFirst && now > held[i])
                earned[assets[i]] = earned.GetValueOrDefault(assets[i]) + now - held[i];
            held[i] = now;
        }
    }
}
