/*
 * Provides a singleton component whose DoHide has no effect.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class SelectArrow : SingletonMono_Destroyable<SelectArrow>
{
    public void DoHide() { }
}
