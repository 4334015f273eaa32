/*
 * Holds no state: ToJson returns a constant and SetData ignores its argument, even null.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class WorldMapNPCData
{
    public string ToJson() => "";
    public void SetData(string? data) { }
}
