/*
 * Keeps no progress: updates and loaded data have no effect, counts and levels read as 0, and the
 * saved text is empty.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class ArchivementData
{
    public void Update() { }
    public void IncreaseCount(eArchivementID archivement, long increseCount) { }
    public long GetAccumulateCount(eArchivementID archivement) => 0;
    public int GetLevel(eArchivementID archivement) => 0;
    public string ToJson() => "";
    public void SetData(string? data) { }
}
