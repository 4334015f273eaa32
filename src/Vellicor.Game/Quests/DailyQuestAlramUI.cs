/*
 * Gives callers a singleton whose methods do nothing when called.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class DailyQuestAlramUI : SingletonMono_Destroyable<DailyQuestAlramUI>
{
    public void Show() { }
    public void UpdateInfo() { }
}
