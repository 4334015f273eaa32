using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vellicor.Game.Tests;

/// <summary>
/// Tests that the game loads every field that it saves. The game's classes copy the fields one by one from the loaded records,
/// where a new field is easily forgotten.
/// </summary>
public class SavedFieldTests
{
    /// <summary>These parts of a save contain two lists each, and aren't valid JSON.</summary>
    static readonly string[] partsWithTwoLists = [nameof(SaveDataClass._userRuneInventoryData), nameof(SaveDataClass._archivementData)];

    /// <summary>Fields that the game needn't load, because it computes them.</summary>
    static readonly string[] computedFields =
        ["_dungeonData[].clearDate", "_specialMarketData.savedDay", "_worldMapMinerData[].mineLevel", "_iceKingdomMineData[].mineLevel"];

    /// <summary>Changes each number, each time and each true or false in a save, and checks that the change is there after loading and saving.</summary>
    [Fact]
    public void Each_saved_field_is_loaded()
    {
        using var play = Headless.NewPlayer(seed: 11);
        string save = FullSave.Create(play);

        IEnumerable<string> unloadedFields = typeof(SaveDataClass).GetFields().SelectMany(part => FindUnloadedFields(save, part));

        Assert.Empty(unloadedFields);
    }

    /// <summary>Finds the fields of one part of a save that are lost when the player is loaded, and says where to look.</summary>
    static IEnumerable<string> FindUnloadedFields(string save, FieldInfo part)
    {
        bool hasText = part.GetValue(Json.Read<SaveDataClass>(save)) is string { Length: > 0 };
        if (partsWithTwoLists.Contains(part.Name) || !hasText)
            yield break;

        foreach (var (path, value) in FindValues(ReadPart(save, part)).DistinctBy(field => field.Path))
        {
            bool isComputed = computedFields.Contains(part.Name + path);
            if (!isComputed && !GetOtherValues(value).Any(otherValue => IsLoaded(save, part, path, otherValue)))
                yield return $"{part.Name}{path} is saved but not loaded: see SetData of that part.";
        }
    }

    /// <summary>Replaces a field's value, loads the player, and looks whether the next save has the new value. In lists, one entry with the new value is enough.</summary>
    static bool IsLoaded(string save, FieldInfo part, string path, JsonNode newValue)
    {
        JsonNode changedPart = ReadPart(save, part);
        foreach (JsonValue value in FindValuesAt(changedPart, path).ToList())
            value.ReplaceWith(newValue.DeepClone());
        var changedSave = Json.Read<SaveDataClass>(save);
        part.SetValue(changedSave, changedPart.ToJsonString());

        var player = new UserData();
        Assert.True(SaveData.TryRead(player, changedSave));
        DataManager.Instance.userData = player;
        string nextSave = player.GetSaveData().ToJson();

        IEnumerable<JsonValue> previousValues = FindValuesAt(ReadPart(save, part), path);
        IEnumerable<JsonValue> nextValues = FindValuesAt(ReadPart(nextSave, part), path);
        return previousValues.Zip(nextValues).Any(pair => !JsonNode.DeepEquals(pair.First, newValue) && JsonNode.DeepEquals(pair.Second, newValue));
    }

    /// <summary>Values that a field could have instead. There are two, because the field may already have the first.</summary>
    static JsonNode[] GetOtherValues(JsonValue value) => value.GetValueKind() switch
    {
        JsonValueKind.Number => [1, 2],
        JsonValueKind.String => [Util.GetAddTime(-60)],
        _ => [true, false],
    };

    static JsonNode ReadPart(string save, FieldInfo part) => JsonNode.Parse((string)part.GetValue(Json.Read<SaveDataClass>(save))!)!;

    static IEnumerable<JsonValue> FindValuesAt(JsonNode part, string path) => FindValues(part).Where(field => field.Path == path).Select(field => field.Value);

    /// <summary>Finds all values with their paths, such as "[].level". All entries of a list have the same path. Leaves out texts that are names and not times.</summary>
    static IEnumerable<(string Path, JsonValue Value)> FindValues(JsonNode? node, string path = "") => node switch
    {
        JsonValue value when IsName(value) => [],
        JsonValue value => [(path, value)],
        JsonArray list => list.SelectMany(entry => FindValues(entry, path + "[]")),
        JsonObject record => record.SelectMany(field => FindValues(field.Value, $"{path}.{field.Key}")),
        _ => [],
    };

    static bool IsName(JsonValue value) => value.TryGetValue(out string? text) && text.Length > 0 && !text.Contains(':');
}
