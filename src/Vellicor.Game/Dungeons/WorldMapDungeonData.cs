namespace Vellicor.Game;

/// <summary>The dungeons of the world map's forest, by level.</summary>
public sealed class WorldMapDungeonData
{
    public List<WorldMapDungeonInfo> dungeonList { get; } =
        [.. Enumerable.Range(1, WorldMapDungeonRow.Count).Select(level => new WorldMapDungeonInfo(level))];

    /// <summary>Empty for a level that doesn't exist: news of other players may name one.</summary>
    public string GetRepresentationUnitName(int dungeonLevel) =>
        dungeonList.ElementAtOrDefault(dungeonLevel - 1) is { } dungeon ? UnitManager.GetUnitName(dungeon.representationUnit) : "";

    public string ToJson() => Json.Write(dungeonList);

    public void SetData(string? data)
    {
        foreach (var (dungeon, saved) in SavePart.Rows<WorldMapDungeonInfo, WorldMapDungeonInfoClass>(data, dungeonList))
            dungeon.SetData(saved);
    }
}
