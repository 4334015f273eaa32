using System.Text.Json;
using Microsoft.Win32.SafeHandles;

namespace Vellicor.Engine;

/// <summary>
/// Small values that outlive the program, by key. The file is written whole beside the old one and then put in its place;
/// the one before is kept, and read when the newest is damaged. That one is kept, too: perhaps a player has changed it by hand.
/// </summary>
public sealed class Settings
{
    /// <summary>What slips in when a file is written by hand.</summary>
    static readonly JsonSerializerOptions byHand = new() { AllowTrailingCommas = true, ReadCommentHandling = JsonCommentHandling.Skip };

    readonly string? file, folder;
    readonly Dictionary<string, JsonElement> values = new(StringComparer.Ordinal);
    SettingsText text = new();
    bool changed, hasFailed, isOwned, isClosed, isDamaged;
    Task arrival = Task.CompletedTask;

    /// <param name="file">Null keeps the settings in memory alone.</param>
    /// <param name="isOwned">False while another program may be at work with the file: it is only read until <see cref="TakeOwnership"/>.</param>
    public Settings(string? file = null, bool isOwned = true)
    {
        this.isOwned = isOwned;
        if (file is not null)
            (this.file, folder) = (SymbolicLinks.Resolve(file), Path.GetDirectoryName(Path.GetFullPath(file)));
        Read();
    }

    string Previous => file + ".before";
    string Damaged => file + ".damaged";

    /// <summary>The file is still on its way to the disk; to write it again would take waiting.</summary>
    public bool IsWriting => !arrival.IsCompleted;

    /// <summary>Nobody else writes the file from now on. What has been written until now counts.</summary>
    public void TakeOwnership()
    {
        if (isOwned)
            return;
        isOwned = true;
        Read();
    }

    public IEnumerable<string> Keys => values.Keys;

    public bool HasKey(string key) => values.ContainsKey(key);

    public int GetInt(string key, int otherwise = 0) =>
        values.TryGetValue(key, out JsonElement value) && value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out int number) ? number : otherwise;

    public float GetFloat(string key, float otherwise = 0f) =>
        values.TryGetValue(key, out JsonElement value) && value.ValueKind == JsonValueKind.Number && value.TryGetSingle(out float number) ? number : otherwise;

    public string GetText(string key, string otherwise = "") =>
        values.TryGetValue(key, out JsonElement value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : otherwise;

    public void SetInt(string key, int value) => Set(key, JsonSerializer.SerializeToElement(value));
    public void SetFloat(string key, float value) => Set(key, JsonSerializer.SerializeToElement(value));
    public void SetText(string key, string value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void Delete(string key) => changed |= values.Remove(key);

    /// <summary>
    /// Writes the values if any has changed. The world does it once a second and at its end. A full disk, or a program that holds the file,
    /// costs nothing: they are written as soon as it goes.
    /// </summary>
    public void Save()
    {
        if (!changed || file is null || !isOwned || isClosed)
            return;
        try
        {
            Write(file);
            changed = hasFailed = false;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            if (!hasFailed)
                Log.Warning($"The settings can't be written now and wait for the next time: {failure.Message}");
            hasFailed = true;
        }
    }

    void Write(string file)
    {
        // A power cut empties files that the disk doesn't have yet. One of the two must always be there.
        (Task latest, arrival) = (arrival, Task.CompletedTask);
        latest.GetAwaiter().GetResult();
        Directory.CreateDirectory(folder!);    // never one behind a link: its disk will be there again
        string next = file + ".new";
        using (var writer = new StreamWriter(PrivateFile.OpenForWriting(next)))
            writer.Write(text.With(values));
        if (File.Exists(file))
            File.Replace(next, file, isDamaged ? Damaged : Previous);
        else
            File.Move(next, file);
        isDamaged = false;
        arrival = Task.Run(() => BringToDisk(file));
    }

    static void BringToDisk(string file)
    {
        try
        {
            using SafeFileHandle written = File.OpenHandle(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(written);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // It is written, and the system brings it there in its own time. The next save must not fail for it.
        }
    }

    void Set(string key, JsonElement value)
    {
        changed |= !values.TryGetValue(key, out JsonElement old) || !JsonElement.DeepEquals(old, value);
        values[key] = value;
    }

    void Read()
    {
        changed = isClosed = isDamaged = false;
        values.Clear();
        text = new SettingsText();
        if (file is not null && !Read(file))
            Read(Previous);
    }

    bool Read(string path)
    {
        if (!File.Exists(path))
            return false;
        try
        {
            // Another start may just be bringing it to the disk.
            using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
            string written = reader.ReadToEnd();
            if (JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(written, byHand) is not { } read)
                return true;
            text = new SettingsText(written);
            foreach (var (key, value) in read)
                if (IsWhole(value))
                    values[key] = value;
                else
                {
                    isDamaged |= path == file;
                    Log.Warning($"A text of the settings in {path} has half a character and is left out.");
                }
            return true;
        }
        catch (JsonException damage)
        {
            isDamaged |= path == file;
            // Its message has the key, and in some of them stands the machine's id.
            Log.Warning($"The settings in {path} can't be read from line {damage.LineNumber + 1}, letter {damage.BytePositionInLine + 1} on.");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // A file that can't be had now is no damaged one: it stays as it is.
            isClosed = true;
            Log.Warning($"The settings in {path} can't be read: {failure.Message}");
        }
        return false;
    }

    /// <summary>What is written as "\ud800" passes for JSON until somebody wants to read it.</summary>
    static bool IsWhole(JsonElement value)
    {
        try
        {
            return value.ValueKind != JsonValueKind.String || value.GetString() is not null;
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }
}
