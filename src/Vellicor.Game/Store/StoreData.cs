namespace Vellicor.Game;

[NotYet]
public sealed class StoreData
{
    public string ToJson() => "";
    public void SetData(string? data) { }
}
