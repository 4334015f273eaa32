namespace Vellicor.Game;

/// <summary>The player's currencies and tickets. All changes go through UpdateAsset, which also updates the counters on the screen.</summary>
public sealed partial class DataManager
{
    /// <summary>Increases with each change of an asset, so that windows notice whether any amount has changed.</summary>
    public int AssetVersion { get; private set; }

    public long GetAssetAmount(eAssetType assetType) => userData.GetAssetAmount(assetType);

    public bool IsEnoughAsset(eAssetType assetType, long amount) => GetAssetAmount(assetType) >= amount;

    /// <summary>Adds an amount, or subtracts it when it is negative. The result is never below 0.</summary>
    public void UpdateAsset(eAssetType assetType, long amount)
    {
        long previousAmount = GetAssetAmount(assetType);
        long limitedAmount = Math.Clamp(amount, -UserData.MaxAssetAmount, UserData.MaxAssetAmount);
        userData.AddStoredAmount(assetType, doubledAmount: 2 * limitedAmount);
        AssetVersion++;
        AssetUI.Instance.UpdateAsset(assetType, previousAmount, amount);
        TopAssetUI.Instance.UpdateAsset(assetType);
    }
}
