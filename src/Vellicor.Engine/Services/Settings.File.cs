using System.Text.Json;
using Microsoft.Win32.SafeHandles;

namespace Vellicor.Engine;

// Besides the settings file there are up to two copies: the previous version, which is read when the file is damaged, and the damaged file itself,
// in which a player may find what he has written by hand.
public sealed partial class Settings
{
    static readonly JsonSerializerOptions optionsForHandEditedJson = new() { AllowTrailingCommas = true, ReadCommentHandling = JsonCommentHandling.Skip };

    /// <summary>
    /// Path of the settings file. If the given path was a symbolic link, this is the path of the file to which it leads. Null if the values are only kept in
    /// memory.
    /// </summary>
    readonly string? path;

    /// <summary>The folder in which the file or the link to it lies.</summary>
    readonly string? folderOfFileOrLink;

    SettingsDocument document = new();

    /// <summary>Whether the file can't be opened, for example because another user of the system owns it. It is then never written.</summary>
    bool isInaccessible;

    /// <summary>Whether the file contains something that can't be read. The next save then keeps the damaged file under another name.</summary>
    bool isDamaged;

    bool hasSaveFailed;

    /// <summary>The task that moves the saved file from the system's memory to the disk. It is complete if nothing is left to move.</summary>
    Task flushToDisk = Task.CompletedTask;

    string PreviousVersionPath => path + ".before";
    string DamagedFilePath => path + ".damaged";

    /// <summary>Whether the last save is still on its way to the disk. Another <see cref="Save"/> would have to wait for it.</summary>
    public bool IsWriting => !flushToDisk.IsCompleted;

    /// <summary>
    /// Writes the file if any value has changed. The world does this about once a second and when it ends. If it fails, for example because the disk
    /// is full, the next call tries again.
    /// </summary>
    public void Save()
    {
        if (!hasUnsavedChanges || path is null || !mayWriteFile || isInaccessible)
            return;
        try
        {
            WriteFile(path);
            hasUnsavedChanges = false;
            hasSaveFailed = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (!hasSaveFailed)
                Log.Warning($"The settings can't be written now and wait for the next time: {exception.Message}");
            hasSaveFailed = true;
        }
    }

    /// <summary>Writes a new file beside the old one and then replaces it, so that a complete version exists at any time.</summary>
    void WriteFile(string path)
    {
        // Waits until the current file has reached the disk, because it is about to become the backup. If the power failed before that, the backup would be
        // empty.
        WaitForFlush();

        // If a symbolic link leads to the file, this creates the folder of the link, but never that of the file. If the latter is missing, its disk
        // isn't connected at the moment.
        Directory.CreateDirectory(folderOfFileOrLink!);

        string newPath = path + ".new";
        using (var writer = new StreamWriter(PrivateFile.OpenForWriting(newPath)))
            writer.Write(document.GetText(values));

        string backupPath = isDamaged ? DamagedFilePath : PreviousVersionPath;
        if (File.Exists(path))
            File.Replace(newPath, path, backupPath);
        else
            File.Move(newPath, path);
        isDamaged = false;
        flushToDisk = Task.Run(() => TryFlushToDisk(path));
    }

    /// <summary>Waits until the file that was written last has reached the disk.</summary>
    void WaitForFlush()
    {
        Task previousFlush = flushToDisk;
        flushToDisk = Task.CompletedTask;
        previousFlush.GetAwaiter().GetResult();
    }

    static void TryFlushToDisk(string path)
    {
        try
        {
            using SafeFileHandle file = File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // This error can be ignored: the file is completely written, and the system brings it to the disk later by itself.
        }
    }

    /// <summary>Replaces all values by those of the file, or of its previous version if the file is damaged.</summary>
    void Load()
    {
        hasUnsavedChanges = false;
        isInaccessible = false;
        isDamaged = false;
        values.Clear();
        document = new SettingsDocument();
        if (path is not null && !TryReadFile(path))
            TryReadFile(PreviousVersionPath);
    }

    /// <summary>Reads one version of the file. Returns false if it is missing or can't be read.</summary>
    bool TryReadFile(string pathOfFileOrBackup)
    {
        if (!File.Exists(pathOfFileOrBackup))
            return false;
        try
        {
            // The file is shared, because another running copy of the game may still have it open to flush it to the disk.
            using var reader = new StreamReader(new FileStream(pathOfFileOrBackup, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
            ReadValues(reader.ReadToEnd(), pathOfFileOrBackup);
            return true;
        }
        catch (JsonException exception)
        {
            MarkAsDamagedUnlessBackup(pathOfFileOrBackup);
            // The exception's own message isn't logged, because it contains the key, and some keys contain the id of this installation.
            Log.Warning($"The settings in {pathOfFileOrBackup} can't be read from line {exception.LineNumber + 1}, letter {exception.BytePositionInLine + 1} on.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            isInaccessible = true;
            Log.Warning($"The settings in {pathOfFileOrBackup} can't be read: {exception.Message}");
        }
        return false;
    }

    /// <summary>
    /// Remembers that the settings file contains something unreadable. If the damaged file is only the backup, nothing is remembered, because a
    /// damaged backup needn't be kept.
    /// </summary>
    void MarkAsDamagedUnlessBackup(string pathOfFileOrBackup)
    {
        bool isCurrentVersion = pathOfFileOrBackup == path;
        if (isCurrentVersion)
            isDamaged = true;
    }

    void ReadValues(string json, string pathOfFileOrBackup)
    {
        Dictionary<string, JsonElement>? fileValues = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(json, optionsForHandEditedJson);
        if (fileValues is null)
            return;

        document = new SettingsDocument(json);
        foreach (var (key, value) in fileValues)
        {
            if (!HasUnpairedSurrogate(value))
            {
                values[key] = value;
                continue;
            }
            MarkAsDamagedUnlessBackup(pathOfFileOrBackup);
            Log.Warning($"A text of the settings in {pathOfFileOrBackup} has half a character and is left out.");
        }
    }

    /// <summary>Whether a value is a text with half a character, such as "\ud800". This is valid JSON, but can't be converted to a string.</summary>
    static bool HasUnpairedSurrogate(JsonElement value)
    {
        if (value.ValueKind != JsonValueKind.String)
            return false;
        try
        {
            _ = value.GetString();
            return false;
        }
        catch (InvalidOperationException)
        {
            return true;
        }
    }
}
