using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>A resource island. Players who hold a place on it get its yield every hour.</summary>
public sealed class IslandInfo : IslandInfoClass
{
    /// <summary>
    /// The battle power of the monsters that guard the islands of level 1 to 6: a team with this power wins half of its battles against them. It was measured
    /// in battles of many different teams. The monsters' stats can't be compared with those of heroes, because nearly all of them is stamina.
    /// </summary>
    static readonly long[] guardPowers = [200_000, 11_000_000, 105_000_000, 500_000_000, 4_000_000_000, 50_000_000_000];

    /// <summary>The power of these monsters on main servers 1 to 10, where they evade, resist and land critical hits more often.</summary>
    static readonly long[] guardPowersOnServers1To10 = [230_000, 11_000_000, 160_000_000, 1_000_000_000, 17_000_000_000, 100_000_000_000];

    /// <summary>What the islands yield. The amounts are those for an hour, on the islands of level 1 to 6.</summary>
    static readonly (eAssetType Asset, eItemID Item, int[] Amounts)[] yields =
    [
        (eAssetType.Silver, None,       [50_000, 150_000, 300_000, 450_000, 600_000, 750_000]),
        (eAssetType.Gold, None,         [50_000, 120_000, 210_000, 300_000, 450_000, 600_000]),
        (eAssetType.Item, Lumber1,      [1, 2, 2, 3, 3, 4]),
        (eAssetType.Item, Lumber2,      [1, 2, 2, 3, 3, 4]),
        (eAssetType.Item, Lumber3,      [1, 1, 2, 2, 3, 1]),
        (eAssetType.Item, Flower1,      [1, 2, 2, 3, 3, 4]),
        (eAssetType.Item, Flower2,      [1, 2, 2, 3, 3, 4]),
        (eAssetType.Item, Flower3,      [1, 2, 2, 3, 3, 4]),
        (eAssetType.Item, Flower4,      [1, 1, 2, 3, 3, 4]),
        (eAssetType.Item, Flower5,      [1, 1, 2, 2, 3, 3]),
        (eAssetType.Item, Ore4,         [1, 2, 2, 3, 3, 4]),
        (eAssetType.Item, Ore2,         [1, 2, 2, 3, 3, 4]),
        (eAssetType.Item, Ore3,         [0, 1, 1, 3, 3, 4]),
        (eAssetType.Item, Ore5,         [1, 1, 2, 2, 3, 4]),
        (eAssetType.Item, Ore1,         [0, 0, 1, 2, 3, 3]),
        (eAssetType.Item, MagicPowder,  [0, 0, 0, 2, 3, 3]),
        (eAssetType.Item, IceCrystal,   [0, 0, 0, 0, 2, 2]),
        (eAssetType.Item, SmudgedCrystal, [0, 0, 0, 0, 0, 2]),
    ];

    /// <param name="level">The island's level, from 1 to 6. An island with another level yields nothing.</param>
    public IslandInfo(int level = 0)
    {
        this.level = level;
        foreach (var (asset, item, amounts) in yields)
        {
            int amount = amounts.ElementAtOrDefault(level - 1);
            if (amount == 0)
                continue;
            if (asset == eAssetType.Gold && DataManager.IsMainServerFrom21)
                amount /= 2;
            yieldWithoutBonus.Add(new IslandYield(asset, item, amount));
        }
    }

    public int level { get; }
    public List<IslandYield> yieldWithoutBonus { get; } = [];

    /// <summary>The battle power of the monsters that guard the free places on the island.</summary>
    public long GuardPower => (DataManager.IsMainServer1To10 ? guardPowersOnServers1To10 : guardPowers)[level - 1];

    /// <summary>Gets what the island yields in an hour. The player's guild may increase the gold.</summary>
    public AssetInfoClass[] GetHourlyYield() => [.. yieldWithoutBonus.Select(CreateYieldWithGuildBonus)];

    static AssetInfoClass CreateYieldWithGuildBonus(IslandYield yield)
    {
        long amount = yield.amount;
        if (yield.assetType == eAssetType.Gold)
        {
            float guildRatio = DataManager.Instance.userData.userGuildData.guildInfo.GetIslandGoldIncrease();
            amount += Util.ToLong(yield.amount * guildRatio);
        }
        return new AssetInfoClass
        {
            assetType = yield.assetType,
            amount = amount,
            itemID = yield.itemID,
            itemQuility = ItemData.Instance.GetItem(yield.itemID)?.itemQuality ?? default,
        };
    }
}
