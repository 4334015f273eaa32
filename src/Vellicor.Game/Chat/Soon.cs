/*
 * Reports every user number as not blocked; Init does no work.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class BlockListManager : SingletonMono<BlockListManager>
{
    public void Init() { }
    public bool IsInBlockList(int userNo) => false;
}
