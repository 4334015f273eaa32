using System.Numerics;

namespace Vellicor.Game;

/// <summary>A dungeon of the world map: after a win it is closed for a day. Now and then it turns a basic item into one of its own.</summary>
public sealed partial class WorldMapDungeonInfo : WorldMapDungeonInfoClass
{
    /// <summary>In dungeon tickets.</summary>
    public const int TicketPrice = 1;

    const float ItemDropRate = 0.056f;

    public int level { get; }
    public List<eUnitID> unitList { get; }
    public eUnitID representationUnit => unitList.FirstOrDefault();
    public List<WorldMapDungeonRewardInfo> worldMapDungeonRewardList { get; } = [];
    public List<WorldMapDungeonItemConvertInfo> worldMapDungeonConvertItemList { get; } = [];
    public Vector2 remainTimeUIOffsetPos { get; }

    /// <summary>Its place on the map, which the walk grid tells.</summary>
    public Vector3 pos { get; private set; }

    public WorldMapDungeonInfo(int level)
    {
        var row = WorldMapDungeonRow.Get(level);
        (this.level, unitList, remainTimeUIOffsetPos) = (level, [.. row.Units], row.Badge);
        foreach (eItemID itemID in row.Items)
        {
            AssetInfoClass item = Reward.Item(itemID, eItemQuality.S);
            var (first, second) = WorldMapDungeonRow.GetSources(itemID);
            worldMapDungeonRewardList.Add(new(item, ItemDropRate));
            worldMapDungeonConvertItemList.Add(new(item, Reward.Item(first, eItemQuality.S), second == eItemID.None ? null : Reward.Item(second, eItemQuality.S)));
        }
        if (row.Jewels > 0)
            worldMapDungeonRewardList.Add(new(Reward.Item(eItemID.BlessingJewel, eItemQuality.A), maxDropCount: row.Jewels));
        eItemQuality dustQuality = ItemData.Instance.GetItem(eItemID.DustOfSoul)?.itemQuality ?? default;
        worldMapDungeonRewardList.Add(new(Reward.Item(eItemID.DustOfSoul, dustQuality), minDropCount: 5 * level, maxDropCount: 10 * level));
    }

    public void SetPos(Vector3 pos) => this.pos = pos;

    public bool IsCleared() => clearedCount > 0;

    public void SetCleared()
    {
        clearedCount++;
        lastClearedTime = Util.Now();
        CheckCanConvert();
    }

    /// <summary>Takes over how far the player has come.</summary>
    public void SetData(WorldMapDungeonInfoClass saved)
    {
        (clearedCount, lastClearedTime, canConvertTime) = (saved.clearedCount, SavePart.Time(saved.lastClearedTime), SavePart.Time(saved.canConvertTime));
        CheckCanConvert();
    }
}
