using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A dungeon on the map of the forest, with the player's progress in it. After a victory it is closed for a day. Every few weeks it can convert a basic
/// item of the player into one of its own items.
/// </summary>
public sealed partial class WorldMapDungeonInfo : WorldMapDungeonInfoClass
{
    /// <summary>The dungeon tickets that a battle costs.</summary>
    public const int TicketPrice = 1;

    /// <summary>The chance of each of the dungeon's own items, from 0 to 1.</summary>
    public const float ItemDropRate = 0.056f;

    /// <summary>A victory gives a random number of souls between these two numbers, multiplied by the dungeon's level.</summary>
    const int MinSoulsPerLevel = 5, MaxSoulsPerLevel = 10;

    public int level { get; }

    /// <summary>The monsters that fight in the dungeon.</summary>
    public List<eUnitID> unitList { get; }

    /// <summary>The monster that stands in front of the dungeon on the map.</summary>
    public eUnitID MonsterOnMap => unitList.FirstOrDefault();

    /// <summary>The dungeon's rewards. Its own items come first, followed by those that each victory gives.</summary>
    public List<WorldMapDungeonRewardInfo> rewardList { get; } = [];

    public List<WorldMapDungeonConversion> conversionList { get; } = [];

    /// <summary>The distance between the dungeon's position on the map and the badge with the time until it opens.</summary>
    public Vector2 BadgeOffset { get; }

    /// <summary>The dungeon's position on the land of the map. The map sets it, because it is stored in the walk grid.</summary>
    public Vector3 pos { get; private set; }

    public WorldMapDungeonInfo(int level)
    {
        this.level = level;
        WorldMapDungeonDefinition row = WorldMapDungeonDefinition.Get(level);
        unitList = [.. row.Units];
        BadgeOffset = row.BadgeOffset;

        foreach (eItemID itemID in row.Items)
        {
            AssetInfoClass item = Reward.Item(itemID, eItemQuality.S);
            rewardList.Add(new WorldMapDungeonRewardInfo(item, ItemDropRate));
            conversionList.Add(CreateConversionTo(item));
        }

        if (row.MaxJewels > 0)
        {
            AssetInfoClass blessingJewels = Reward.Item(eItemID.BlessingJewel, eItemQuality.A);
            rewardList.Add(new WorldMapDungeonRewardInfo(blessingJewels, maxDropCount: row.MaxJewels));
        }
        eItemQuality soulQuality = ItemData.Instance.GetItem(eItemID.DustOfSoul)?.itemQuality ?? default;
        AssetInfoClass souls = Reward.Item(eItemID.DustOfSoul, soulQuality);
        rewardList.Add(new WorldMapDungeonRewardInfo(souls, minDropCount: MinSoulsPerLevel * level, maxDropCount: MaxSoulsPerLevel * level));
    }

    /// <summary>Describes how the player gets one of the dungeon's own items: in exchange for one basic item, or for either of two.</summary>
    static WorldMapDungeonConversion CreateConversionTo(AssetInfoClass item)
    {
        (eItemID basicItem, eItemID otherBasicItem) = WorldMapDungeonDefinition.GetSources(item.itemID);
        bool acceptsOther = otherBasicItem != eItemID.None;
        return new(item, Reward.Item(basicItem, eItemQuality.S), acceptsOther ? Reward.Item(otherBasicItem, eItemQuality.S) : null);
    }

    public void SetPos(Vector3 pos) => this.pos = pos;

    public bool IsCleared() => clearedCount > 0;

    /// <summary>Counts a victory and closes the dungeon for a day.</summary>
    public void CountVictory()
    {
        clearedCount++;
        lastClearedTime = Util.Now();
        StartWaitForFirstConversion();
    }

    /// <summary>Copies the player's progress from a save.</summary>
    public void LoadSave(WorldMapDungeonInfoClass saved)
    {
        clearedCount = saved.clearedCount;
        lastClearedTime = SavePart.GetValidTime(saved.lastClearedTime);
        canConvertTime = SavePart.GetValidTime(saved.canConvertTime);
        StartWaitForFirstConversion();
    }
}
