using System.Text;
using System.Text.Json;

namespace Vellicor.Engine;

/// <summary>
/// The text of the settings file without its values. A player may edit the file by hand, and his comments and line breaks stay where they are when
/// the game writes new values.
/// </summary>
sealed class SettingsDocument
{
    static readonly JsonReaderOptions optionsForHandEditedJson = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Allow };

    /// <summary>Everything up to the opening brace.</summary>
    readonly string header = "{";

    /// <summary>Comments and blanks between the last value and the closing brace.</summary>
    readonly string textAfterLastValue = "";

    /// <summary>Everything from the closing brace on.</summary>
    readonly string footer = "}";

    readonly Dictionary<string, Entry> entries = new(StringComparer.Ordinal);

    /// <summary>A key as it was written.</summary>
    /// <param name="TextBefore">Comments and blanks before the key.</param>
    /// <param name="KeyText">The key in its quotation marks, and everything up to its value.</param>
    readonly record struct Entry(string TextBefore, string KeyText);

    /// <summary>Creates the document of a file that doesn't exist yet.</summary>
    public SettingsDocument() { }

    /// <summary>Reads the document of an existing file.</summary>
    /// <param name="json">A valid JSON object. Comments and surplus commas are allowed.</param>
    public SettingsDocument(string json)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(json);
        var reader = new Utf8JsonReader(bytes, optionsForHandEditedJson);
        int position = 0;
        string key = "";
        string textBeforeKey = "";
        string pendingText = "";    // Read, but not assigned to any part of the document yet.

        while (reader.Read())
        {
            // Keeps the blanks and colons before the token, but not the commas: GetText writes new ones.
            pendingText += ReadUpTo((int)reader.TokenStartIndex).Replace(",", "", StringComparison.Ordinal);
            switch (reader.TokenType)
            {
                case JsonTokenType.StartObject when reader.CurrentDepth == 0:
                    header = pendingText + ReadUpTo((int)reader.BytesConsumed);
                    pendingText = "";
                    break;

                case JsonTokenType.PropertyName:
                    key = reader.GetString()!;
                    textBeforeKey = pendingText;
                    pendingText = ReadUpTo((int)reader.BytesConsumed);
                    break;

                case JsonTokenType.Comment:
                    pendingText += ReadUpTo((int)reader.BytesConsumed);
                    break;

                case JsonTokenType.EndObject:
                    textAfterLastValue = pendingText;
                    pendingText = ReadUpTo((int)reader.BytesConsumed);
                    break;

                default:
                    // All other tokens are the value that belongs to the latest key. If a player has written the same key twice, the comments before
                    // both are kept.
                    string textBeforeSameKey = entries.GetValueOrDefault(key).TextBefore;
                    entries[key] = new Entry(textBeforeSameKey + textBeforeKey, pendingText);
                    reader.Skip();
                    ReadUpTo((int)reader.BytesConsumed);
                    pendingText = "";
                    break;
            }
        }
        footer = pendingText + ReadUpTo(bytes.Length);

        string ReadUpTo(int end)
        {
            string text = Encoding.UTF8.GetString(bytes, position, end - position);
            position = end;
            return text;
        }
    }

    /// <summary>
    /// The complete text of the file with the given values. New keys come last. Comments that stood before a removed key are moved behind the last of the old
    /// keys.
    /// </summary>
    public string GetText(Dictionary<string, JsonElement> values)
    {
        var members = new List<string>();
        string commentsOfRemovedKeys = "";
        foreach (var (key, entry) in entries)
        {
            if (values.TryGetValue(key, out JsonElement value))
                members.Add(entry.TextBefore + entry.KeyText + value.GetRawText());
            else
                commentsOfRemovedKeys += entry.TextBefore;
        }

        string pendingCommentsBehindOldKeys = textAfterLastValue + commentsOfRemovedKeys;
        foreach (var (key, value) in values)
        {
            bool isNewKey = !entries.ContainsKey(key);
            if (!isNewKey)
                continue;
            members.Add($"{pendingCommentsBehindOldKeys}{JsonSerializer.Serialize(key)}:{value.GetRawText()}");
            pendingCommentsBehindOldKeys = "";
        }
        return header + string.Join(',', members) + pendingCommentsBehindOldKeys + footer;
    }
}
