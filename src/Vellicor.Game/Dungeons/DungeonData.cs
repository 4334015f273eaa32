namespace Vellicor.Game;

/// <summary>The three dungeons and the raid of the battle menu.</summary>
public sealed class DungeonData
{
    public List<DungeonInfo> dungeonList { get; } = [.. Enum.GetValues<eDungeonType>().Select(type => new DungeonInfo(type))];

    public List<DungeonInfo> GetDungeonList() => dungeonList.FindAll(entry => entry.isDungeon);
    public List<DungeonInfo> GetRaidList() => dungeonList.FindAll(entry => !entry.isDungeon);

    public string ToJson() => Json.Write(dungeonList);

    public void SetData(string? data)
    {
        foreach (var (dungeon, saved) in SavePart.Rows<DungeonInfo, DungeonInfoClass>(data, dungeonList))
            (dungeon.maxClearLevel, dungeon.neededStrength) = (Math.Max(1, saved.maxClearLevel), saved.neededStrength);
    }
}
