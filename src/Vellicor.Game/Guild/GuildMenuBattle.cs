/*
 * A component whose refresh method does nothing when it is called.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class GuildMenuBattle : Component
{
    public void RefreshCurrentBattleInfo() { }
}
