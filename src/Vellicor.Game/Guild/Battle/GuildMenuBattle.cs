namespace Vellicor.Game;

/// <summary>The battles in the guild's home.</summary>
public sealed class GuildMenuBattle : Component, iGuildMenu
{
    GuildBattleBoard board = null!;    // bound by Build

    [GuildMenu(eGuildMenu.Battle)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(GuildMenuBattle));
        root.AddComponent<GuildMenuBattle>().board = GuildBattleBoard.Build(root, WorldMapGuild.Page, eWhereFromBattleData.GuildBattleMenu);
        return root;
    }

    public void Show() => board.Show(asksForStanding: true);
}
