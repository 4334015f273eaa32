using System.Text.RegularExpressions;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Checks that the player gets something for each payment in the same step. Create it before a click, and call <see cref="Check"/> after it.</summary>
sealed partial class PaymentCheck
{
    static readonly eAssetType[] currencies = [eAssetType.Jewel, eAssetType.HonorPoint, eAssetType.RebirthPoint, eAssetType.Gold];

    static readonly eAssetType[] allAssets = [.. Enum.GetValues<eAssetType>().Where(UserData.IsStoredAsset)];

    readonly Dictionary<eAssetType, long> amountsBefore = GetAmounts();
    readonly string stateBefore = GetState();

    static Dictionary<eAssetType, long> GetAmounts() => allAssets.ToDictionary(asset => asset, DataManager.Instance.GetAssetAmount);

    /// <summary>Everything that the player could get for a payment, except other assets: the current battle, and the save without the amounts of assets.</summary>
    static string GetState()
    {
        string save = new SaveData().ToJson();
        return GameManager.Instance.GetCurrentGameType() + AssetAmounts().Replace(save, "");
    }

    public void Check()
    {
        Dictionary<eAssetType, long> amountsNow = GetAmounts();
        foreach (eAssetType currency in currencies)
        {
            long paidAmount = amountsBefore[currency] - amountsNow[currency];
            if (paidAmount <= 0)
                continue;
            bool hasGotAsset = allAssets.Any(asset => amountsNow[asset] > amountsBefore[asset]);
            if (!hasGotAsset && GetState() == stateBefore)
                throw new GameFaultException($"{paidAmount} {currency} are gone, and the player has got nothing for them.");
        }
    }

    [GeneratedRegex(@"\\*""asset\\*"":\[[^\]]*\]")]
    private static partial Regex AssetAmounts();
}
