/*
 * Reports the guild's main menu as not shown, whatever the state.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class WorldMapGuild : SingletonMono<WorldMapGuild>
{
    public GuildMenuBattle guildMenuBattle = new();

    public void GetAllyData() { }
    public bool IsShowGuildMenuMain() => false;
}
