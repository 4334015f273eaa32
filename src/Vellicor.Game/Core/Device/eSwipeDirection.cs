/*
 * Names a swipe against the pointer's horizontal movement: moving left gives Right.
 */
namespace Vellicor.Game;

public enum eSwipeDirection
{
    Left = 0,
    Right = 1,
    /// <summary>
    /// Results from a mainly vertical movement with growing Y.
    /// </summary>
    Up = 2,
    Down = 3,
}
