namespace Vellicor.Game;

[NotYet]
public sealed class SpecialMarketData
{
    public string ToJson() => "";
    public void SetData(string? data) { }
}
