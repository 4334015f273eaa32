using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Models take over by name what was saved of them; there a new field is easily forgotten.</summary>
public class SavedFieldTests
{
    static readonly string[] partsOfTwoLists = [nameof(SaveDataClass._userRuneInventoryData), nameof(SaveDataClass._archivementData)];

    /// <summary>The game knows these by itself.</summary>
    static readonly string[] knownAnyway =
        ["_dungeonData[].clearDate", "_specialMarketData.savedDay", "_worldMapMinerData[].mineLevel", "_iceKingdomMineData[].mineLevel"];

    [Fact]
    public void Each_number_mark_and_time_that_is_saved_is_taken_over()
    {
        using var play = Headless.NewPlayer(seed: 11);
        string save = FullSave.Play(play);
        var lost = from part in typeof(SaveDataClass).GetFields()
                   where !partsOfTwoLists.Contains(part.Name) && part.GetValue(Json.Read<SaveDataClass>(save)) is string { Length: > 0 }
                   from field in Leaves(Read(save, part)).DistinctBy(leaf => leaf.Path)
                   where !knownAnyway.Contains(part.Name + field.Path) && !Others(field.Value).Any(other => IsTakenOver(save, part, field.Path, other))
                   select $"{part.Name}{field.Path} is saved but not taken over: see SetData of that part.";
        Assert.Empty(lost);
    }

    static bool IsTakenOver(string save, FieldInfo part, string path, JsonNode other)
    {
        JsonNode changed = Read(save, part);
        foreach (JsonValue value in Values(changed, path).ToList())
            value.ReplaceWith(other.DeepClone());
        var next = Json.Read<SaveDataClass>(save);
        part.SetValue(next, changed.ToJsonString());
        var player = new UserData();
        Assert.True(SaveData.TryRead(player, next));
        DataManager.Instance.userData = player;
        return Values(Read(save, part), path).Zip(Values(Read(player.GetSaveData().ToJson(), part), path))
            .Any(value => !JsonNode.DeepEquals(value.First, other) && JsonNode.DeepEquals(value.Second, other));
    }

    static JsonNode[] Others(JsonValue value) => value.GetValueKind() switch
    {
        JsonValueKind.Number => [1, 2],
        JsonValueKind.String => [Util.GetAddTime(-60)],
        _ => [true, false],
    };

    static JsonNode Read(string save, FieldInfo part) => JsonNode.Parse((string)part.GetValue(Json.Read<SaveDataClass>(save))!)!;

    static IEnumerable<JsonValue> Values(JsonNode part, string path) => Leaves(part).Where(leaf => leaf.Path == path).Select(leaf => leaf.Value);

    static IEnumerable<(string Path, JsonValue Value)> Leaves(JsonNode? node, string path = "") => node switch
    {
        JsonValue value when value.TryGetValue(out string? text) && text.Length > 0 && !text.Contains(':') => [],    // a name
        JsonValue value => [(path, value)],
        JsonArray rows => rows.SelectMany(row => Leaves(row, path + "[]")),
        JsonObject record => record.SelectMany(member => Leaves(member.Value, $"{path}.{member.Key}")),
        _ => [],
    };
}
