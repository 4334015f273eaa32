using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>What the package of the month holds.</summary>
public sealed partial class StoreInfo
{
    static List<AssetInfoClass> MakeMonthlyPackageItem()
    {
        bool isFirstServer = DataManager.GetMainServer() == 1, isOlderServer = DataManager.GetServerGroup() <= 4;
        return
        [
            JewelOfMonth(Util.GetNowMonth()),
            Asset(Jewel, isFirstServer || isOlderServer ? 80_000 : 12_000),
            Asset(HonorPoint, isFirstServer ? 3000 : isOlderServer ? 2000 : 1000),
            // In hours.
            Asset(GoldBuff, isFirstServer ? 120 : 72),
            Asset(Speed3X, isFirstServer ? 168 : 120),
        ];
    }

    /// <summary>A socket jewel whose values have been chosen: its seeds fix them.</summary>
    static AssetInfoClass JewelOfMonth(int month)
    {
        (eItemID itemID, int randomSeed, int randomSeed2) = month switch
        {
            1 or 10 => (eItemID.LegendJewel6, 3636, 8570),
            2 or 7 or 12 => (eItemID.LegendJewel98, 1245, 5735),
            3 or 9 => (eItemID.LegendJewel112, 1368, 1864),
            4 or 11 => (eItemID.LegendJewel126, 4335, 8318),
            5 => (eItemID.LegendJewel8, 3105, 8851),
            6 => (eItemID.LegendJewel10, 2639, 7736),
            _ => (eItemID.LegendJewel13, 9456, 3336),
        };
        AssetInfoClass jewel = Reward.Item(itemID, eItemQuality.S);
        (jewel.randomSeed, jewel.randomSeed2) = (randomSeed, randomSeed2);
        return jewel;
    }
}
