/*
 * Accepts requests to mark something as new, and ignores them.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class AlramManager : SingletonMono_Destroyable<AlramManager>
{
    public void SetShowNew(eAlramType alramType) { }
}
