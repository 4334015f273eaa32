using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>A resource island. Whoever holds it gets its yield every hour.</summary>
public sealed class IslandInfo : IslandInfoClass
{
    /// <summary>Main servers from this group on yield half the gold.</summary>
    const int GroupWithLessGold = 5;

    /// <summary>Amounts an hour on the islands of level 1 to 6.</summary>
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

    /// <param name="level">From 1 to 6. Other islands yield nothing.</param>
    public IslandInfo(int level = 0)
    {
        this.level = level;
        int goldPart = DataManager.GetServerGroup() >= GroupWithLessGold ? 2 : 1;
        foreach (var (asset, item, amounts) in yields)
            if (amounts.ElementAtOrDefault(level - 1) is > 0 and var amount)
                itemList.Add(new(asset, item, asset == eAssetType.Gold ? amount / goldPart : amount));
    }

    public int level { get; }
    public List<IslandItemInfo> itemList { get; } = [];

    /// <summary>The yield of one hour. The player's guild may add to the gold.</summary>
    public AssetInfoClass[] GetItemList() => [.. itemList.Select(row => new AssetInfoClass
    {
        assetType = row.assetType,
        amount = row.assetType == eAssetType.Gold ? row.amount + Util.ToLong(row.amount * GuildShare) : row.amount,
        itemID = row.itemID,
        itemQuility = ItemData.Instance.GetItem(row.itemID)?.itemQuality ?? default,
    })];

    static float GuildShare => DataManager.Instance.userData.userGuildData.guildInfo.GetIslandGoldIncrease();
}
