namespace Vellicor.Game;

[NotYet]
public sealed class IceKingdomMineData
{
    public string ToJson() => "";
    public void SetData(string? data) { }
}
