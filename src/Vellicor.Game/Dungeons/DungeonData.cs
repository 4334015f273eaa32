namespace Vellicor.Game;

/// <summary>The three dungeons and the personal raid of the battle menu, with the player's progress in them.</summary>
public sealed class DungeonData
{
    public List<DungeonInfo> dungeonList { get; } = [.. Enum.GetValues<eDungeonType>().Select(type => new DungeonInfo(type))];

    public List<DungeonInfo> GetDungeonList() => dungeonList.FindAll(entry => entry.isDungeon);
    public List<DungeonInfo> GetRaidList() => dungeonList.FindAll(entry => !entry.isDungeon);

    public string ToJson() => Json.Write(dungeonList);

    public void LoadSave(string? data)
    {
        foreach (var (dungeon, saved) in SavePart.PairWithSavedRecords<DungeonInfo, DungeonInfoClass>(data, dungeonList))
        {
            dungeon.maxClearLevel = Math.Max(1, saved.maxClearLevel);
            dungeon.neededStrength = saved.neededStrength;
        }
    }
}
