using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>What a win gives: materials in a dungeon, equipment and souls in the raid.</summary>
public sealed partial class DungeonInfo
{
    /// <summary>All that the raid may give.</summary>
    static readonly eItemID[] raidItems = [DustOfSoul, .. Enum.GetValues<eItemID>().Where(ItemInfo.IsRaidItem)];

    List<ItemInfo>? raidDropItemList;

    /// <summary>The material that each win in the dungeon gives, and of which it gives most; none for the raid.</summary>
    public eItemID MainMaterial => row.B;

    /// <summary>Empty for a dungeon.</summary>
    public List<ItemInfo> GetRaidDropItemList() =>
        raidDropItemList ??= isDungeon ? [] : [.. raidItems.Select(id => ItemData.Instance.GetItem(id)).OfType<ItemInfo>()];

    /// <summary>What a level of a dungeon gives: the first always, the others by chance, down to the rarest.</summary>
    internal List<PossibleReward> GetPossibleRewards(int level)
    {
        const float secondOfS = 0.05f, thirdOfS = 0.02f;    // at most
        float rateS = GetDropRate(S, level);
        int countS = GetDropCount(S, level);
        List<PossibleReward> rewards =
        [
            new(GetDropItem(B, 0)!, GetDropCount(B, level), Rate: 1f),
            new(GetDropItem(A, 0)!, GetDropCount(A, level), GetDropRate(A, level)),
            new(GetDropItem(S, 0)!, countS, rateS),
            new(GetDropItem(S, 1)!, Math.Max(countS / 2, 1), Math.Min(rateS / 2f, secondOfS)),
        ];
        if (HasThirdOfS)
            rewards.Add(new(GetDropItem(S, 2)!, 1, Math.Min(rateS / 2f, thirdOfS)));
        return rewards;
    }

    /// <param name="index">Which of the three items of quality S.</param>
    public eItemID GetDropItemID(eItemQuality quality, int index) => quality switch
    {
        B => row.B,
        A => row.A,
        S when row.S.Length > 0 => row.S[index is 0 or 1 ? index : 2],
        _ => None,
    };

    public ItemInfo? GetDropItem(eItemQuality quality, int index)
    {
        ItemInfo? item = ItemData.Instance.GetItem(GetDropItemID(quality, index));
        if (item is not null)
            item.itemQuality = quality;
        return item;
    }

    public float GetDropRate(eItemQuality quality, int level) => quality switch
    {
        S => Math.Clamp(level * 0.0015f, 0f, 0.5f),
        A => Math.Clamp(level * 0.02f, 0f, 0.7f),
        _ => 1f,
    };

    public float GetDropRatePercentage(eItemQuality quality, int level) => GetDropRate(quality, level) * 100f;

    /// <summary>The third item of quality S exists on two main servers only.</summary>
    static bool HasThirdOfS => DataManager.GetMainServer() is 1 or 20;

    /// <summary>The first main server gives more.</summary>
    public int GetDropCount(eItemQuality quality, int level)
    {
        bool isFirst = DataManager.GetMainServer() == 1;
        return (int)MathF.Ceiling(level * quality switch
        {
            A => isFirst ? 0.5f : 0.2f,
            S => isFirst ? 0.1f : 0.03f,
            _ => isFirst ? 3f : 0.5f,
        });
    }

    /// <summary>The chance that the raid gives a piece of equipment.</summary>
    public float GetDungeonItemDropRate(int level) => Math.Clamp(MathF.Pow(level, 0.9f) * 0.00133f, 0f, 0.133f);

    public string GetDungeonItemDropPercentage(int level) => (GetDungeonItemDropRate(level) * 100f).ToAutoDecimalPointFormat();

    /// <summary>How many the raid gives of one of its items.</summary>
    public int GetDropItemCount(int level, eItemID itemID) => itemID == DustOfSoul ? 2 * level : 1;
}
