using System.Text;
using System.Text.Json;

namespace Vellicor.Engine;

/// <summary>How the settings are written: all that a player has put between the values, such as comments, stays where it is.</summary>
sealed class SettingsText
{
    static readonly JsonReaderOptions byHand = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Allow };

    readonly string start = "{", last = "", end = "}";

    /// <summary>What stands before each key, and the key as it was written, up to its value.</summary>
    readonly Dictionary<string, (string Before, string Key)> entries = new(StringComparer.Ordinal);

    public SettingsText() { }

    /// <param name="text">An object that can be read.</param>
    public SettingsText(string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes, byHand);
        string key = "", before = "", passed = "";
        int done = 0;
        while (reader.Read())
        {
            passed += Take((int)reader.TokenStartIndex).Replace(",", "", StringComparison.Ordinal);
            switch (reader.TokenType)
            {
                case JsonTokenType.StartObject when reader.CurrentDepth == 0:
                    (start, passed) = (passed + Take((int)reader.BytesConsumed), "");
                    break;
                case JsonTokenType.EndObject:
                    (last, passed) = (passed, Take((int)reader.BytesConsumed));
                    break;
                case JsonTokenType.PropertyName:
                    (key, before, passed) = (reader.GetString()!, passed, Take((int)reader.BytesConsumed));
                    break;
                case JsonTokenType.Comment:
                    passed += Take((int)reader.BytesConsumed);
                    break;
                default:    // a value, with all that is in it
                    entries[key] = (entries.GetValueOrDefault(key).Before + before, passed);    // by hand a key may come twice
                    reader.Skip();
                    Take((int)reader.BytesConsumed);
                    passed = "";
                    break;
            }
        }
        end = passed + Take(bytes.Length);

        // From where the last one ended. Beside the tokens there are only blanks, commas and colons.
        string Take(int until)
        {
            string taken = Encoding.UTF8.GetString(bytes, done, until - done);
            done = until;
            return taken;
        }
    }

    /// <summary>New keys come last. What a player wrote behind the others, or before one that is gone, stands before them.</summary>
    public string With(Dictionary<string, JsonElement> values)
    {
        string rest = last + string.Concat(entries.Where(entry => !values.ContainsKey(entry.Key)).Select(entry => entry.Value.Before));
        string[] added = [.. values.Where(value => !entries.ContainsKey(value.Key)).Select(value => $"{JsonSerializer.Serialize(value.Key)}:{value.Value.GetRawText()}")];
        if (added.Length > 0)
            (added[0], rest) = (rest + added[0], "");
        return start + string.Join(',', entries.Where(entry => values.ContainsKey(entry.Key))
            .Select(entry => entry.Value.Before + entry.Value.Key + values[entry.Key].GetRawText()).Concat(added)) + rest + end;
    }
}
