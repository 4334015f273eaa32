namespace Vellicor.Game;

/// <summary>The tab of the guild's home with the guild battles.</summary>
public sealed class GuildMenuBattle : Component, iGuildMenu
{
    GuildBattleBoard board = null!;    // assigned by Build

    [GuildMenu(eGuildMenu.Battle)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(GuildMenuBattle));
        root.AddComponent<GuildMenuBattle>().board = GuildBattleBoard.Build(root, WorldMapGuild.TabArea, eGuildBattleScreen.GuildHome);
        return root;
    }

    public void Show() => board.Show(requestsStanding: true);
}
