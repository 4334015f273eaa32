using System.Text.RegularExpressions;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Whoever pays with a touch has something for it in the same step.</summary>
sealed partial class Purse
{
    static readonly eAssetType[] coins = [eAssetType.Jewel, eAssetType.HonorPoint, eAssetType.RebirthPoint, eAssetType.Gold];

    static readonly eAssetType[] all = [.. Enum.GetValues<eAssetType>().Where(UserData.IsStoredAsset)];

    readonly Dictionary<eAssetType, long> held = Held;
    readonly string goods = Goods;

    static Dictionary<eAssetType, long> Held => all.ToDictionary(asset => asset, DataManager.Instance.GetAssetAmount);

    /// <summary>All that is saved, but for the amounts themselves, and what is being fought.</summary>
    static string Goods => GameManager.Instance.GetCurrentGameType() + Amounts().Replace(new SaveData().ToJson(), "");

    public void Look()
    {
        Dictionary<eAssetType, long> now = Held;
        foreach (eAssetType coin in coins)
            if (now[coin] < held[coin] && !all.Any(asset => now[asset] > held[asset]) && Goods == goods)    // tickets count, too
                throw new Trouble($"{held[coin] - now[coin]} {coin} are gone, and nothing has come for them.");
    }

    [GeneratedRegex(@"\\*""asset\\*"":\[[^\]]*\]")]
    private static partial Regex Amounts();
}
