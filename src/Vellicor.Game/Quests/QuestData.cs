/*
 * Keeps no quest state: calls do nothing or return a constant.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class QuestData
{
    public void Update() { }
    public void ResetQuest() { }
    public long GetTotalOfflineSilver(long totalSec) => 0;
    public string ToJson() => "";
    public void SetData(string? data) { }
}
