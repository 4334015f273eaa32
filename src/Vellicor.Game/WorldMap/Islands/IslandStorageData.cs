namespace Vellicor.Game;

[NotYet]
public sealed class IslandStorageData
{
    public void Update() { }
    public string ToJson() => "";
    public void SetData(string? data) { }
}
