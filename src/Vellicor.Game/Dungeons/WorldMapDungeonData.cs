namespace Vellicor.Game;

[NotYet]
public sealed class WorldMapDungeonData
{
    public string ToJson() => "";
    public void SetData(string? data) { }
}
