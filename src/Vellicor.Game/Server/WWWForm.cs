namespace Vellicor.Game;

/// <summary>The fields of a request in the order in which they are posted.</summary>
sealed class WWWForm
{
    readonly List<KeyValuePair<string, string>> fields = [];

    public IReadOnlyList<KeyValuePair<string, string>> Fields => fields;

    public void AddField(string name, string value) => fields.Add(new(name, value));

    /// <summary>The length of the posted form in bytes.</summary>
    public long Length
    {
        get
        {
            using var body = new FormUrlEncodedContent(fields);
            return body.Headers.ContentLength ?? 0;
        }
    }
}
