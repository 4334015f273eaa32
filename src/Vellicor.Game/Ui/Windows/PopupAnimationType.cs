/*
 * Tells WindowManager's Animate whether a window opens or shrinks away.
 */
namespace Vellicor.Game;

public enum PopupAnimationType
{
    Open = 0,
    Close = 1,
}
