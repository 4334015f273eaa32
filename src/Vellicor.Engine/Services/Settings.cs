using System.Text.Json;

namespace Vellicor.Engine;

/// <summary>
/// Numbers and texts that are kept between two runs of the program, each with a key. They are stored in a JSON file, which a player may edit by hand.
/// </summary>
public sealed partial class Settings
{
    readonly Dictionary<string, JsonElement> values = new(StringComparer.Ordinal);

    bool hasUnsavedChanges;

    /// <summary>
    /// Whether this program may write the file. When the game is started a second time, the first copy may still be running and owns the file.
    /// </summary>
    bool mayWriteFile;

    /// <param name="file">Path of the file. Null keeps the values only as long as the program runs.</param>
    /// <param name="mayWriteFile">Whether this program may write the file. Otherwise it only reads it until <see cref="AllowWriting"/> is called.</param>
    public Settings(string? file = null, bool mayWriteFile = true)
    {
        this.mayWriteFile = mayWriteFile;
        if (file is not null)
        {
            path = SymbolicLinks.Resolve(file);
            folderOfFileOrLink = Path.GetDirectoryName(Path.GetFullPath(file));
        }
        Load();
    }

    public IEnumerable<string> Keys => values.Keys;

    /// <summary>Lets this program write the file from now on. The values are read again, because another program may have changed them.</summary>
    public void AllowWriting()
    {
        if (mayWriteFile)
            return;
        mayWriteFile = true;
        Load();
    }

    public bool HasKey(string key) => values.ContainsKey(key);

    /// <summary>The value of a key, or the default value if there is none or it is no integer.</summary>
    public int GetInt(string key, int defaultValue = 0)
    {
        bool isNumber = values.TryGetValue(key, out JsonElement value) && value.ValueKind == JsonValueKind.Number;
        return isNumber && value.TryGetInt32(out int number) ? number : defaultValue;
    }

    /// <summary>The value of a key, or the default value if there is none or it is no number.</summary>
    public float GetFloat(string key, float defaultValue = 0f)
    {
        bool isNumber = values.TryGetValue(key, out JsonElement value) && value.ValueKind == JsonValueKind.Number;
        return isNumber && value.TryGetSingle(out float number) ? number : defaultValue;
    }

    /// <summary>The value of a key, or the default value if there is none or it is no text.</summary>
    public string GetText(string key, string defaultValue = "")
    {
        bool isText = values.TryGetValue(key, out JsonElement value) && value.ValueKind == JsonValueKind.String;
        return isText ? value.GetString()! : defaultValue;
    }

    public void SetInt(string key, int value) => SetValue(key, JsonSerializer.SerializeToElement(value));
    public void SetFloat(string key, float value) => SetValue(key, JsonSerializer.SerializeToElement(value));
    public void SetText(string key, string value) => SetValue(key, JsonSerializer.SerializeToElement(value));

    public void Delete(string key)
    {
        if (values.Remove(key))
            hasUnsavedChanges = true;
    }

    void SetValue(string key, JsonElement value)
    {
        bool isUnchanged = values.TryGetValue(key, out JsonElement oldValue) && JsonElement.DeepEquals(oldValue, value);
        if (!isUnchanged)
            hasUnsavedChanges = true;
        values[key] = value;
    }
}
