namespace Vellicor.Game;

/// <summary>The record keeps amounts doubled; nobody outside these methods needs to know.</summary>
public sealed partial class DataManager
{
    /// <summary>Counts the changes.</summary>
    public int AssetVersion { get; private set; }

    public long GetAssetAmount(eAssetType assetType) => userData.GetAssetAmount(assetType);

    public bool IsEnoughAsset(eAssetType assetType, long amount) => GetAssetAmount(assetType) >= amount;

    /// <summary>Adds an amount, or takes it when it is negative; never below 0.</summary>
    public void UpdateAsset(eAssetType assetType, long amount)
    {
        long before = GetAssetAmount(assetType);
        userData.AddHalf(assetType, 2 * Math.Clamp(amount, -UserData.MaxAssetAmount, UserData.MaxAssetAmount));
        AssetVersion++;
        AssetUI.Instance.UpdateAsset(assetType, before, amount);
        TopAssetUI.Instance.UpdateAsset(assetType);
    }
}
