/*
 * Provides a component whose Show method has no effect.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class StageTreasureBox : Component
{
    public void Show() { }
}
