namespace Vellicor.Game;

/// <summary>A form as it is posted.</summary>
sealed class WWWForm
{
    readonly List<KeyValuePair<string, string>> fields = [];

    public IReadOnlyList<KeyValuePair<string, string>> Fields => fields;

    public void AddField(string name, string value) => fields.Add(new(name, value));

    /// <summary>Length of the form's body in bytes: names and packed values only have letters that take one.</summary>
    public long Length
    {
        get
        {
            using var body = new FormUrlEncodedContent(fields);
            return body.Headers.ContentLength ?? 0;
        }
    }
}
