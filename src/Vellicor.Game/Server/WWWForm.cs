namespace Vellicor.Game;

/// <summary>A form as it is posted.</summary>
sealed class WWWForm
{
    readonly List<KeyValuePair<string, string>> fields = [];

    public IReadOnlyList<KeyValuePair<string, string>> Fields => fields;

    public void AddField(string name, string value) => fields.Add(new(name, value));
}
