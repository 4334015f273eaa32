using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A dungeon on the map of the forest, with the player's progress in it. After a victory it is closed for a day. Every few weeks it can convert a basic
/// item of the player into one of its own items.
/// </summary>
public sealed partial class WorldMapDungeonInfo : WorldMapDungeonInfoClass
{
    public const int TicketPrice = 1;

    /// <summary>The chance that a victory gives a certain one of the dungeon's own items, from 0 to 1.</summary>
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

    /// <summary>How far the badge with the time until the dungeon opens is moved away from its usual position below the monster.</summary>
    public Vector2 BadgeOffset { get; }

    /// <summary>The dungeon's position on the land of the map. It is 0 until the map has read its files, which contain the position.</summary>
    public Vector3 pos { get; private set; }

    public WorldMapDungeonInfo(int level)
    {
        this.level = level;
        WorldMapDungeonDefinition definition = WorldMapDungeonDefinition.Get(level);
        unitList = [.. definition.Units];
        BadgeOffset = definition.BadgeOffset;

        foreach (eItemID itemID in definition.Items)
        {
            AssetInfoClass item = Reward.Item(itemID, eItemQuality.S);
            rewardList.Add(new WorldMapDungeonRewardInfo(item, ItemDropRate));
            conversionList.Add(CreateConversionTo(item));
        }

        if (definition.MaxJewels > 0)
        {
            AssetInfoClass blessingJewels = Reward.Item(eItemID.BlessingJewel, eItemQuality.A);
            rewardList.Add(new WorldMapDungeonRewardInfo(blessingJewels, maxDropCount: definition.MaxJewels));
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
