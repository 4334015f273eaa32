namespace Vellicor.Game;

[NotYet]
public sealed class DungeonData
{
    public string ToJson() => "";
    public void SetData(string? data) { }
}
