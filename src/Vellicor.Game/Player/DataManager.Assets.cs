namespace Vellicor.Game;

/// <summary>The player's currencies and tickets. All changes go through <see cref="UpdateAsset"/>, which also updates the counters on the screen.</summary>
public sealed partial class DataManager
{
    /// <summary>Increases with each change of an asset, so that windows notice whether any amount has changed.</summary>
    public int AssetVersion { get; private set; }

    public long GetAssetAmount(eAssetType assetType) => userData.GetAssetAmount(assetType);

    public bool IsEnoughAsset(eAssetType assetType, long amount) => GetAssetAmount(assetType) >= amount;

    /// <param name="change">The amount to add, or a negative amount to subtract. The result is never below 0.</param>
    public void UpdateAsset(eAssetType assetType, long change)
    {
        long previousAmount = GetAssetAmount(assetType);
        userData.ChangeAssetAmount(assetType, change);
        AssetVersion++;
        AssetUI.Instance.ShowChange(assetType, previousAmount, change);
        TopAssetUI.Instance.UpdateHiddenCounter(assetType);
    }
}
