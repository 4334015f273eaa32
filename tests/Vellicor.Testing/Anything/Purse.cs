using System.Text.RegularExpressions;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Whoever pays with a touch has something for it in the same step.</summary>
sealed partial class Purse
{
    static readonly eAssetType[] coins = [eAssetType.Jewel, eAssetType.HonorPoint, eAssetType.RebirthPoint, eAssetType.Gold];

    readonly long[] held = Held;
    readonly string goods = Goods;

    static long[] Held => [.. coins.Select(DataManager.Instance.GetAssetAmount)];

    /// <summary>All that is saved, but for the amounts themselves, and what is being fought.</summary>
    static string Goods => GameManager.Instance.GetCurrentGameType() + Amounts().Replace(new SaveData().ToJson(), "");

    public void Look()
    {
        long[] now = Held;
        for (int i = 0; i < coins.Length; i++)
            if (now[i] < held[i] && Goods == goods)
                throw new Trouble($"{held[i] - now[i]} {coins[i]} are gone, and nothing has come for them.");
    }

    [GeneratedRegex(@"\\*""asset\\*"":\[[^\]]*\]")]
    private static partial Regex Amounts();
}
