using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>This part of the class knows the rewards of a victory: materials in a dungeon, equipment and souls in the raid.</summary>
public sealed partial class DungeonInfo
{
    static readonly eItemID[] raidItems = [DustOfSoul, .. Enum.GetValues<eItemID>().Where(ItemInfo.IsRaidItem)];

    List<ItemInfo>? raidDropItemList;

    /// <summary>The dungeon's most common material, which each victory gives. None for the raid.</summary>
    public eItemID MainMaterial => row.B;

    /// <summary>All items that the raid can give. Empty for a dungeon.</summary>
    public List<ItemInfo> GetRaidItems() =>
        raidDropItemList ??= isDungeon ? [] : [.. raidItems.Select(id => ItemData.Instance.GetItem(id)).OfType<ItemInfo>()];

    /// <summary>The rewards that a level of a dungeon can give, sorted from the certain one to the rarest.</summary>
    internal List<PossibleReward> GetPossibleRewards(int level)
    {
        const float maxRateOfSecondS = 0.05f, maxRateOfThirdS = 0.02f;

        float rateOfS = GetDropRate(S, level);
        int countOfS = GetDropCount(S, level);
        List<PossibleReward> rewards =
        [
            new(GetDropItem(B, index: 0)!, GetDropCount(B, level), Rate: 1f),
            new(GetDropItem(A, index: 0)!, GetDropCount(A, level), GetDropRate(A, level)),
            new(GetDropItem(S, index: 0)!, countOfS, rateOfS),
            new(GetDropItem(S, index: 1)!, Math.Max(countOfS / 2, 1), Math.Min(rateOfS / 2f, maxRateOfSecondS)),
        ];
        if (HasThirdItemOfS)
            rewards.Add(new(GetDropItem(S, index: 2)!, Count: 1, Math.Min(rateOfS / 2f, maxRateOfThirdS)));
        return rewards;
    }

    /// <summary>The item of this quality that the dungeon can give, or None if there is none.</summary>
    /// <param name="index">Which of the three items of quality S is meant: 0, 1 or 2. The other qualities have only one item.</param>
    public eItemID GetDropItemID(eItemQuality quality, int index) => quality switch
    {
        B => row.B,
        A => row.A,
        S when row.S.Length > 0 => row.S[index is 0 or 1 ? index : 2],
        _ => None,
    };

    /// <summary>The item of this quality that the dungeon can give, or null if there is none.</summary>
    /// <param name="index">Which of the three items of quality S is meant: 0, 1 or 2. The other qualities have only one item.</param>
    public ItemInfo? GetDropItem(eItemQuality quality, int index)
    {
        ItemInfo? item = ItemData.Instance.GetItem(GetDropItemID(quality, index));
        if (item is not null)
            item.itemQuality = quality;
        return item;
    }

    /// <summary>The chance that a victory at this level gives the dungeon's item of this quality, from 0 to 1.</summary>
    public float GetDropRate(eItemQuality quality, int level) => quality switch
    {
        S => GetRisingRate(level, ratePerLevel: 0.0015f, maxRate: 0.5f),
        A => GetRisingRate(level, ratePerLevel: 0.02f, maxRate: 0.7f),
        _ => 1f,
    };

    static float GetRisingRate(int level, float ratePerLevel, float maxRate) => Math.Clamp(level * ratePerLevel, 0f, maxRate);

    public float GetDropRatePercentage(eItemQuality quality, int level) => GetDropRate(quality, level) * 100f;

    /// <summary>Whether dungeons can give a third item of quality S. They do so only on main servers 1 and 20.</summary>
    static bool HasThirdItemOfS => DataManager.GetMainServer() is 1 or 20;

    /// <summary>The number of items of this quality that a reward contains. On the first main server it is higher than on the others.</summary>
    public int GetDropCount(eItemQuality quality, int level)
    {
        bool isFirstServer = DataManager.IsFirstMainServer;
        float countPerLevel = quality switch
        {
            A => isFirstServer ? 0.5f : 0.2f,
            S => isFirstServer ? 0.1f : 0.03f,
            _ => isFirstServer ? 3f : 0.5f,
        };
        return (int)MathF.Ceiling(level * countPerLevel);
    }

    /// <summary>The chance that a victory in the raid gives a piece of equipment, from 0 to 1.</summary>
    public float GetEquipmentDropRate(int level) => Math.Clamp(MathF.Pow(level, 0.9f) * 0.00133f, 0f, 0.133f);

    public string GetEquipmentDropPercentage(int level) => (GetEquipmentDropRate(level) * 100f).ToAutoDecimalPointFormat();

    /// <summary>The number of pieces when the raid gives this item. Souls come in greater numbers, equipment one by one.</summary>
    public int GetRaidDropCount(int level, eItemID itemID) => itemID == DustOfSoul ? 2 * level : 1;
}
