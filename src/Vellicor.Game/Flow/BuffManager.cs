/*
 * AddBuff does nothing, and GetBuffItem returns null for each type, so callers must handle null.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class BuffManager : SingletonMono_Destroyable<BuffManager>
{
    public void AddBuff(eBuffMenuType type, int durationSec, bool is3xSpeed) { }
    public BuffItem? GetBuffItem(eBuffMenuType type) => null;
}
