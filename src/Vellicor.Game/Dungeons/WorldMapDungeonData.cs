namespace Vellicor.Game;

/// <summary>The dungeons on the map of the forest, sorted by level, with the player's progress in them.</summary>
public sealed class WorldMapDungeonData
{
    public List<WorldMapDungeonInfo> dungeonList { get; } =
        [.. Enumerable.Range(1, WorldMapDungeonDefinition.Count).Select(level => new WorldMapDungeonInfo(level))];

    /// <summary>
    /// The name of the monster that stands in front of the dungeon with this level. The chat calls this for the news of other players, which may name a level
    /// that doesn't exist. Then the result is empty.
    /// </summary>
    public string GetNameOfMonsterOnMap(int dungeonLevel)
    {
        WorldMapDungeonInfo? dungeon = dungeonList.ElementAtOrDefault(dungeonLevel - 1);
        return dungeon is null ? "" : UnitManager.GetUnitName(dungeon.MonsterOnMap);
    }

    public string ToJson() => Json.Write(dungeonList);

    public void LoadSave(string? data)
    {
        foreach (var (dungeon, saved) in SavePart.PairWithSavedRecords<WorldMapDungeonInfo, WorldMapDungeonInfoClass>(data, dungeonList))
            dungeon.LoadSave(saved);
    }
}
