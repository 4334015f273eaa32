/*
 * Builds the monthly package's goods from the current month and the main server.
 * UpdatePriceAndGoods calls CreateMonthlyPackage on each run and keeps the new list in
 * packageContents. A list built earlier therefore keeps its month's jewel until the next update.
 */
using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>The contents of the monthly package.</summary>
public sealed partial class StoreInfo
{
    static List<AssetInfoClass> CreateMonthlyPackage()
    {
        bool isFirstServer = DataManager.IsFirstMainServer;
        bool isOldServer = !DataManager.IsMainServerFrom21;
        int jewels = isOldServer ? 80_000 : 12_000;
        // The first server's 3000 replaces this value; other old servers keep 2000, and servers
        // from 21 on 1000.
        int honor = isOldServer ? 2000 : 1000;
        if (isFirstServer)
            honor = 3000;
        // Counted in hours, unlike soldAmount, which GetDuration reads as seconds for buffs.
        int goldBuffHours = isFirstServer ? 120 : 72;
        int speedHours = isFirstServer ? 168 : 120;
        return
        [
            GetJewelOfMonth(Util.GetNowMonth()),
            Asset(Jewel, jewels),
            Asset(HonorPoint, honor),
            Asset(GoldBuff, goldBuffHours),
            Asset(Speed3X, speedHours),
        ];
    }

    /// <summary>The socket jewel in the package of a month. Its random seeds are fixed, so that all players get a jewel with the same good values.</summary>
    static AssetInfoClass GetJewelOfMonth(int month)
    {
        (eItemID itemID, int seedOfGoodFirstStat, int seedOfGoodSecondStat) = month switch
        {
            1 or 10 => (eItemID.LegendJewel6, 3636, 8570),
            2 or 7 or 12 => (eItemID.LegendJewel98, 1245, 5735),
            3 or 9 => (eItemID.LegendJewel112, 1368, 1864),
            4 or 11 => (eItemID.LegendJewel126, 4335, 8318),
            5 => (eItemID.LegendJewel8, 3105, 8851),
            6 => (eItemID.LegendJewel10, 2639, 7736),
            _ => (eItemID.LegendJewel13, 9456, 3336),
        };
        // Of months 1 to 12, only 8 reaches the default arm above.
        AssetInfoClass jewel = Reward.Item(itemID, eItemQuality.S);
        // Each seed pair belongs to its itemID, so change them together.
        jewel.randomSeed = seedOfGoodFirstStat;
        jewel.randomSeed2 = seedOfGoodSecondStat;
        return jewel;
    }
}
