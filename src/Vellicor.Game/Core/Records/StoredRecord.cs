using System.Text.Json;

namespace Vellicor.Game;

/// <summary>Reads and writes records as JSON texts in the settings of this machine.</summary>
static class StoredRecord
{
    /// <summary>The record with this key, or null when it is missing or can't be read.</summary>
    public static T? Read<T>(string key) where T : class
    {
        string text = World.Current.Settings.GetText(key);
        try
        {
            return text.Length == 0 ? null : Json.Read<T>(text);
        }
        catch (JsonException failure)
        {
            Log.Warning($"The setting {typeof(T).Name} can't be read and starts anew: {failure.Message}");
            return null;
        }
    }

    public static void Write<T>(string key, T record) => World.Current.Settings.SetText(key, Json.Write(record));
}
