using System.Text.Json;

namespace Vellicor.Game;

/// <summary>Records that lie as texts in the settings of this machine.</summary>
static class StoredRecord
{
    /// <summary>Null when there is none, and when it can't be read: a damaged text costs only itself.</summary>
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
