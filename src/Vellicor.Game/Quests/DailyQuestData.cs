/*
 * Accepts updates, counts and saved data but keeps none of them.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class DailyQuestData
{
    public void Update() { }
    public void IncreaseCount(eDailyQuestID dailyQuestID, int amount) { }
    public string ToJson() => "";
    public void SetData(string? data) { }
}
