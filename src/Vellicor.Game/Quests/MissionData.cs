/*
 * Stores no progress: writing gives an empty string, and reading discards its argument.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class MissionData
{
    public string ToJson() => "";
    public void SetData(string? data) { }
}
