namespace Vellicor.Game;

[NotYet]
public sealed class WorldMapMinerData
{
    public void Update() { }
    public string ToJson() => "";
    public void SetData(string? data) { }
}
