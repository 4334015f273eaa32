/*
 * Calls to SetEnable have no effect, because its body is empty.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class BuffItem : Component
{
    public void SetEnable(bool enable, bool showMessage) { }
}
