/*
 * Gives callers a singleton whose Show accepts a log number.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class WorldMapIslandMessage : SingletonMono_Destroyable<WorldMapIslandMessage>
{
    public void Show(int logNo) { }
}
